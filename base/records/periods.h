// Ranges of dates and numbers, and the periods from which the user chooses: "ostatni tydzień", "3 ost. miesiące".
#pragma once

#include "base/model/lists/value_lists.h"

// The numbers are stored in settings. Those below 0 are the units of the user's own periods.
enum TDefOkresyWg : qint16 {
    owRok = -5,
    owKwartal = -4,
    owMiesiac = -3,
    owTydzien = -2,
    owDzien = -1,
    owSeparator = 1,  // these two are entries of the chooser, no periods
    owKonfiguracja = 2,
    owOstTydzien = 5,
    owOstDwaTygodnie = 6,
    owOstMiesiac = 7,
    owOstKwartal = 8,
    owWgZakresuDat = 9,
    owWszystko = 10,
    owDzisiaj = 100,
};

// The first day of `ile` such periods that end on a day; 0 for none.
TDateTime CofnijDateOOkresy(int ile, int okres, TDateTime doDnia);

// The unit in the form that goes with the number: 3 "miesiące". Empty for what is no unit.
QStringView OpisLiczbyOkresow(int ile, int jednostka);

class TDaneZakresDat : public TObiekt {
    KLASA(TDaneZakresDat, TObiekt);
    POLE(0, DataOd, TPoleDateTime);
    POLE(1, DataDo, TPoleDateTime);
    POLE(2, WgOkresu, TPoleSmallint);
};

class TZakresNum : public TObiekt {
    KLASA(TZakresNum, TObiekt);
    POLE(0, NumerOd, TPoleInteger);
    POLE(1, NumerDo, TPoleInteger);
};

class TUzytOkresWg : public TObiekt {
    KLASA(TUzytOkresWg, TObiekt);
    POLE(0, Ile, TPoleInteger);
    POLE(1, Czego, TPoleSmallint);
};

class TListaUzytOkresWg : public TListaTyp<TUzytOkresWg> {
    LISTA(TListaUzytOkresWg);
};

// The settings of one chooser.
class TOkresWg : public TObiekt {
    KLASA(TOkresWg, TObiekt);
    PODOBIEKT(0, ListaUzytOkresWg, TListaUzytOkresWg);
    PODOBIEKT(1, BezStalych, TPoleIntList);  // periods that it does not offer
    POLE(2, NazwaZakres, TPoleString);
    POLE(3, Wybrany, TPoleSmallint);
    POLE(4, DataOdDef, TPoleDateTime);
    POLE(5, DataDoDef, TPoleDateTime);
    POLE(6, GodzinaOdDef, TPoleDateTime);
    POLE(7, GodzinaDoDef, TPoleDateTime);

    // The entries of the chooser, each with its TDefOkresyWg.
    void WczytajListeOkresow(TStringList& lista, bool konfigDostep) const;
};

class TListaOkresWg : public TListaTyp<TOkresWg> {
    LISTA(TListaOkresWg);
};
