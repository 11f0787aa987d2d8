// Duties and taxes of box 47, with the tariff measures behind them.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/value_lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/small_records.h"

class TSADOplataPola47 : public TSADOplataBaz {
    KLASA(TSADOplataPola47, TSADOplataBaz);
    POLE(5, DoPodstVAT, TPoleBoolean);
    PODOBIEKT(6, SrodekTar, TSADSrodekTar);
    POLE(7, OpisTypu, TPoleString, .zapisywane = false);
    POLE(8, NrEdytPola, TPoleSmallint, .zapisywane = false);
    POLE(9, Automatycznie, TPoleBoolean);
    POLE(10, Wyrazenie, TPoleString, .zapisywane = false);
    POLE(11, KwotaSur, TPoleDouble);
    POLE(12, UkryjStawke, TPoleBoolean);
    PODOBIEKT(13, OIDySrodkowI3, TPoleInt64List);
    PODOBIEKT(14, NrWyrDlaOIDI3, TPoleIntList);
    PODOBIEKT(15, IlosciTowarow, TListaRefSADIloscTow);
};

class TSADListaOplatPola47 : public TListaTyp<TSADOplataPola47, TSADListaOplatBaz> {
    LISTA(TSADListaOplatPola47);
};

class TSADSrodekTar : public TObiekt {
    KLASA(TSADSrodekTar, TObiekt);
    POLE(0, TypSrodka, TPoleString, .rozmiar = 3);
    PODOBIEKT(1, KompWyrStawek, TSADListaKompWyrStawki);
};

class TSADKompWyrStawki : public TObiekt {
    KLASA(TSADKompWyrStawki, TObiekt);
    POLE(0, KodOper, TPoleString, .rozmiar = 2);
    POLE(1, LiczbaIlosc, TPoleDouble);
    POLE(2, JednMiary, TPoleString, .rozmiar = 3);
    POLE(3, JednMonet, TPoleString, .rozmiar = 3);
    POLE(4, KwalJednMiary, TPoleString, .rozmiar = 1);
};

class TSADListaKompWyrStawki : public TListaTyp<TSADKompWyrStawki> {
    LISTA(TSADListaKompWyrStawki);
};
