// Required documents, valuation details, tax references, the control office and seals.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

class TSADDokumWymag : public TObiekt {
    KLASA(TSADDokumWymag, TObiekt);
    POLE(0, KodDokum, TPoleString, .rozmiar = 4);
    POLE(1, NrDokum, TPoleString, .rozmiar = 35);
    POLE(2, OpisKodu, TPoleString, .zapisywane = false);
    POLE(3, JmDokum, TPoleString);
    POLE(4, IloscDokum, TPoleDouble);
    POLE(5, PozIdDokum, TPoleInteger);
};

class TSADListaDokumWymag : public TListaTyp<TSADDokumWymag> {
    LISTA(TSADListaDokumWymag);
};

class TSADSzczegWart : public TObiekt {
    KLASA(TSADSzczegWart, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 5);
    POLE(1, Wszedzie, TPoleBoolean);
    POLE(2, IDSzczeg, TPoleInteger);
    POLE(3, OpisKodu, TPoleString, .zapisywane = false);
};

class TSADListaSzczegWart : public TListaTyp<TSADSzczegWart> {
    LISTA(TSADListaSzczegWart);
};

class TSADOdniesieniePodatkowe : public TObiekt {
    KLASA(TSADOdniesieniePodatkowe, TObiekt);
    POLE(0, Rola, TPoleString);
    POLE(1, NumerVAT, TPoleString);
    POLE(2, WgFaktur, TPoleBoolean);
    POLE(3, Wszedzie, TPoleBoolean);
    POLE(4, IDOdnies, TPoleInteger);
};

class TListaSADOdniesieniePodatkowe : public TListaTyp<TSADOdniesieniePodatkowe> {
    LISTA(TListaSADOdniesieniePodatkowe);
};

class TStawkaKwotaVAT : public TObiekt {
    KLASA(TStawkaKwotaVAT, TObiekt);
    POLE(0, KwotaVAT, TPoleDouble, .etykieta = u"Kwota VAT");
    POLE(1, StawkaVAT, TPoleDouble, .etykieta = u"Stawka VAT");
    POLE(2, PodstawaVAT, TPoleDouble, .etykieta = u"Podstawa VAT");
};

class TSADUCKontrolny : public TObiekt {
    KLASA(TSADUCKontrolny, TObiekt);
    POLE(0, KodUC, TPoleString, .rozmiar = 8);
    POLE(1, Nazwa, TPoleString, .rozmiar = 35);
    POLE(2, UlicaDom, TPoleString, .rozmiar = 35);
    POLE(3, KodPoczt, TPoleString, .rozmiar = 9);
    POLE(4, Miasto, TPoleString, .rozmiar = 35);
    POLE(5, Kraj, TPoleString, .rozmiar = 2);
};

class TSADZamkniecie : public TObiekt {
    KLASA(TSADZamkniecie, TObiekt);
    POLE(0, Numer, TPoleString, .rozmiar = 20);
};

class TSADListaZamkniec : public TListaTyp<TSADZamkniecie> {
    LISTA(TSADListaZamkniec);
};
