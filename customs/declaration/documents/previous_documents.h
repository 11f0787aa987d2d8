// Previous documents.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/value_lists.h"
#include "customs/declaration/declaration_fwd.h"

class TSADDokumPoprz : public TObiekt {
    KLASA(TSADDokumPoprz, TObiekt);
    POLE(0, Kategoria, TPoleString, .rozmiar = 1);
    POLE(1, Kod, TPoleString, .rozmiar = 5);
    POLE(2, Typ, TPoleString, .rozmiar = 2);
    POLE(3, Numer, TPoleString, .rozmiar = 35);
    POLE(4, NrVizovo, TPoleString, .rozmiar = 35);
    POLE(5, JestWgFaktur, TPoleBoolean);
    POLE(6, JestWszedzie, TPoleBoolean);
    POLE(7, IDDokPoprz, TPoleInteger);
    POLE(8, ProcGosp, TPoleBoolean, .etykieta = u"Procedura gospodarcza");
    POLE_REF(9, RefDokumPowiaz, TWiazanieSkladDok);
    POLE(10, DataDok, TPoleDateTime);
    PODOBIEKT(11, DaneDokPoprzAIS, TDaneDokumPoprzAIS);
    POLE(12, JM, TPoleString);
    POLE(13, Ilosc, TPoleDouble);
    PODOBIEKT(14, Opakowanie, TSADOpakowanie);
    POLE_REF(15, RefOpakZPola31SAD, TSADOpakowanie);
};

class TSADListaDokumPoprz : public TListaTyp<TSADDokumPoprz> {
    LISTA(TSADListaDokumPoprz);
};

class TListaWskSADDokumPoprz : public TListaTyp<TSADDokumPoprz, TListaWskObiektow> {
    LISTA(TListaWskSADDokumPoprz);
};

class TDaneDokumPoprzAIS : public TObiekt {
    KLASA(TDaneDokumPoprzAIS, TObiekt);
    PODOBIEKT(0, ListaPozycji, TPoleIntList);
    POLE(1, GUIDSADu, TPoleString, .rozmiar = 22);
    POLE(2, NrZestawu, TPoleSmallint);
    POLE(3, Obsluzono, TPoleBoolean);
    PODOBIEKT(4, PoprzListaPoz, TPoleIntList);
};

class TSADDokumPoprzWPT : public TObiekt {
    KLASA(TSADDokumPoprzWPT, TObiekt);
    POLE(0, KodDok, TPoleString, .rozmiar = 6);
    POLE(1, NrDok, TPoleString, .rozmiar = 20);
    POLE(2, JestWszedzieWPT, TPoleBoolean);
    POLE(3, IDDokPoprzWPT, TPoleInteger);
    POLE(4, UwagiDok, TPoleString, .rozmiar = 26);
    POLE(5, WgFakturWPT, TPoleBoolean);
    POLE(6, ATLASNrPozATB, TPoleInteger);
    POLE(7, ATLASIleSztukPozATB, TPoleInteger);
    POLE(8, DataDokWPT, TPoleDateTime);
};

class TSADListaDokPoprzWPT : public TListaTyp<TSADDokumPoprzWPT> {
    LISTA(TSADListaDokPoprzWPT);
};
