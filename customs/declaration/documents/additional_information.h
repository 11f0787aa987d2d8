// Additional information of box 44.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

class TSADInfoDod : public TObiekt {
    KLASA(TSADInfoDod, TObiekt);
    POLE(0, KodInfo, TPoleString, .rozmiar = 5);
    POLE(1, OpisKoduInfo, TPoleString, .zapisywane = false);
    POLE(2, TekstInfo, TPoleString, .rozmiar = 70);
    POLE(3, Wszedzie, TPoleBoolean);
    POLE(4, IDInfo, TPoleInteger);
    POLE(5, DrukujNa, TPoleByte);
    POLE(6, WgFaktur, TPoleBoolean);
};

class TSADListaInfoDod : public TListaTyp<TSADInfoDod> {
    LISTA(TSADListaInfoDod);

    virtual bool KodPowtarzalny(QStringView kod) const;  // whether it may stand in the list more than once
};

class TSADListaWskInfoDod : public TListaTyp<TSADInfoDod, TListaWskObiektow> {
    LISTA(TSADListaWskInfoDod);
};

class TSADInfoDodWPT : public TObiekt {
    KLASA(TSADInfoDodWPT, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 5);
    POLE(1, WywozZUE, TPoleBoolean);
    POLE(2, KrajWywozu, TPoleString, .rozmiar = 2);
    POLE(3, Tekst, TPoleString, .rozmiar = 70);
    POLE(4, WszedzieWPT, TPoleBoolean);
    POLE(5, IDInfoWPT, TPoleInteger);
    PODOBIEKT(6, DaneCAL, TSADDaneCAL);
    POLE(7, WgFaktur, TPoleBoolean);
    POLE(8, OpisKoduInfoWPT, TPoleString, .zapisywane = false);
};

class TSADListaInfoDodWPT : public TListaTyp<TSADInfoDodWPT> {
    LISTA(TSADListaInfoDodWPT);
};
