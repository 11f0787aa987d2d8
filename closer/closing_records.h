// What the automatic closer keeps of a declaration, its settings, and the rows of its list.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/records/view_data.h"

// The closing record of one set of a declaration.
class TZorvankniecieSADSklad : public TObiekt {
    KLASA(TZorvankniecieSADSklad, TObiekt);
    POLE(0, GUID, TPoleString, .rozmiar = 22);
    POLE(1, Zestaw, TPoleInteger);
    POLE(2, AkcjaSkladUCZ, TPoleInteger, .etykieta = u"NIE WYPELNIAC W Zorvan", .klucz = u"_AkcjaSkladUCZ");
    POLE(3, NumerEwid, TPoleString, .rozmiar = 35);
    // May have no value, when neither the release nor the register gives a day; the row then shows
    // no date.
    POLE(4, DataEwid, TPoleDateTime);
    // UstawOpcjeList makes this list sorted and free of repeats, and DajGUIDySprawWyw relies on
    // those two settings to add each invoice only once.
    PODOBIEKT(5, ListaGUIDowWyw, TPoleStrList);
    POLE(6, CzyPrzeniescSAD, TPoleBoolean);
    // A code such as 51, or T in both parts for a declaration of type F.
    POLE(7, ProcCz1, TPoleString, .rozmiar = 2);
    POLE(8, ProcCz2, TPoleString, .rozmiar = 2);
    // The warehouse place or permit number that belongs to ProcCz1. It stays unset for type F and
    // is empty when no suitable document is found.
    POLE(9, IdentyfikatorCz1, TPoleString);
    POLE(10, IdentyfikatorCz2, TPoleString);
    POLE(11, PrzetwCz1, TPoleDateTime);
    POLE(12, PrzetwCz2, TPoleDateTime);
    POLE(13, TypSADu, TPoleString, .rozmiar = 1);
    POLE(14, CzyUzupelniajacy, TPoleBoolean);
    POLE(15, CzyIdentyfikator, TPoleBoolean);
    POLE(16, DataDodaniaWpisu, TPoleDateTime);
    POLE(17, CzyIE599, TPoleBoolean);

    void UstawOpcjeList(int nrPola) override;
};

class TZorvanKonfig : public TObiekt {
    KLASA(TZorvanKonfig, TObiekt);
    POLE(0, PrzenosSADyTypuE, TPoleBoolean);
    POLE(1, PrzenosSADyTypuI, TPoleBoolean, .etykieta = u"Automatyczne wczytywanie SAD-ów typu I w Prelux");
    POLE(2, PrzenosSADyTypuJ, TPoleBoolean, .etykieta = u"Automatyczne przenoszenie SADów typu J w Brendol");
    POLE(3, UzyjIdentyfikatora, TPoleBoolean, .etykieta = u"Automatyczne wczytywanie tylko dla składu o zgodnym  identyfikatorze");
};

class TSADGuidTypId : public TObiekt {
    KLASA(TSADGuidTypId, TObiekt);
    POLE(0, Guid, TPoleString);
    POLE(1, Typ, TPoleString);
    POLE(2, IDSad, TPoleInteger);
};

class TSADGuidTypIDLista : public TListaTyp<TSADGuidTypId> {
    LISTA(TSADGuidTypIDLista);
};

// One row of the closer's table.
class TWidokZorvan : public TObiekt {
    KLASA(TWidokZorvan, TObiekt);
    POLE(0, IdZorvan, TPoleInteger);
    // The text form of a TZorvankniecieSADSklad, as GetJakoString gives it.
    POLE(1, Dane, TPoleString);
    // Derived from Dane and not updated with it: after SetDane, UstawDaneWyswietl has to be called
    // again.
    POLE(2, DaneWyswietl, TPoleString);
    POLE(3, ProcCz1, TPoleString, .rozmiar = 2);
    POLE(4, ProcCz2, TPoleString, .rozmiar = 2);
    POLE(5, PrzetwCz1, TPoleDateTime);
    POLE(6, PrzetwCz2, TPoleDateTime);
    // Declared with size 50, while IdentyfikatorCz1 of the closing record has no size and keeps a
    // permit number of 60 characters whole.
    POLE(7, IdentCz1, TPoleString, .rozmiar = 50);
    POLE(8, IdentCz2, TPoleString, .rozmiar = 50);
    POLE(9, CzySadUzup, TPoleSmallint);
    POLE(10, DataDodaniaWpisu, TPoleDateTime);
    POLE(11, Opis, TPoleString);

    void UstawDaneWyswietl();  // from Dane, once the row is read
};

class TListaWidokZorvan : public TListaTyp<TWidokZorvan> {
    LISTA(TListaWidokZorvan);
};

class TDaneWidokuZorvan : public TQVDaneFiltraBazowe {
    KLASA(TDaneWidokuZorvan, TQVDaneFiltraBazowe);
    POLE(17, WpisDataPocz, TPoleDateTime);
    POLE(18, WpisDataKon, TPoleDateTime);
    POLE(19, WpisWgOkresu, TPoleSmallint);
    POLE(20, DaneLike, TPoleString);
    POLE(21, NiePrzetwCz1, TPoleBoolean);
    POLE(22, NiePrzetwCz2, TPoleBoolean);
};
