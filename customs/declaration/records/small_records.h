// Small records of a declaration: wagons, quantities, vehicles, basic fees, customary units.
#pragma once

#include "base/model/lists/lists.h"
#include "base/records/database_object.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/everywhere.h"

enum TTypOplaty { toClo, toAkcyza, toVAT, toInne };
TTypOplaty RodzajOplatyWgKodu(QStringView kod);

class TDaneTRO : public TObiekt {
    KLASA(TDaneTRO, TObiekt);
    PODOBIEKT(0, Zgloszenie, TAutoDataGodzina);
    PODOBIEKT(1, DecyzjaUC, TAutoDataGodzina);
};

class TICS_ECS_TransportNaGranicyTow : public TObiekt {
    KLASA(TICS_ECS_TransportNaGranicyTow, TObiekt);
    POLE(0, Znaki, TPoleString, .rozmiar = 27, .etykieta = u"Znaki");
    POLE(1, Kraj, TPoleString, .rozmiar = 2);

    QString AliasXMLPolaNr(int nrPola) const override;
};

class TListaICS_ECSTransportNaGranicyTow : public TListaTyp<TICS_ECS_TransportNaGranicyTow> {
    LISTA(TListaICS_ECSTransportNaGranicyTow);
};

class TSADWagon : public TObiekt {
    KLASA(TSADWagon, TObiekt);
    POLE(0, Numer, TPoleString);
    POLE(1, WgFaktur, TPoleBoolean);
    POLE(2, Wszedzie, TPoleBoolean);
    POLE(3, IDWagonu, TPoleInteger);

    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by number, in any letter case.
class TSADListaWagonow : public TListaTyp<TSADWagon> {
    LISTA(TSADListaWagonow);

    TZnalezione JestWagon(const QString& numer) const;
    TSADWagon& DajWagon(const QString& numer);              // adds a missing one
    void DolaczWagon(const TSADWagon& wagon, bool wgFakt);  // clears `Wszedzie` of a wagon that is there
    void DodajWagonyZFakt(const TSADListaWagonow& wagonyZFakt);
    void PosortujWagony();
    bool ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany);
    QString DajOpisWagonowNCTS() const;
};

class TSADIloscTow : public TObiekt {
    KLASA(TSADIloscTow, TObiekt);
    POLE(0, Jm, TPoleString, .rozmiar = 3);
    POLE(1, KwalifJm, TPoleString, .rozmiar = 1);
    POLE(2, Ilosc, TPoleDouble);
    POLE(3, WgFaktur, TPoleBoolean);
    POLE(4, OpisJm, TPoleString, .zapisywane = false);
    POLE(5, OpisKwalif, TPoleString, .zapisywane = false);
    POLE(6, NieEksportuj, TPoleBoolean);
    PODOBIEKT(7, ListaSADIloscEksportTow, TListaSADIloscEksportTow);
    POLE(8, PozIdDokumWymag, TPoleSmallint);
};

// Ordered by unit and qualifier.
class TSADListaIloscTow : public TListaTyp<TSADIloscTow> {
    LISTA(TSADListaIloscTow);

    TZnalezione JestIlosc(const QString& jm, const QString& kwalifJm = {}) const;
    void UsunIlosc(const QString& jm, const QString& kwalifJm = {});
    void UstawNieEksportuj(const QString& jm, const QString& kwalifJm = {});
    void PosortujIlosci();
    // Adds up by unit. What comes from invoices replaces a quantity that was entered by hand.
    void DodajListeIlosci(const TSADListaIloscTow& listaIlosci, bool wgFaktur);
    QString SumyIlosciWgJedn() const;  // "2.5 KGM; 3 NAR"
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};

class TListaRefSADIloscTow : public TListaTyp<TSADIloscTow, TListaRefObiektow> {
    LISTA(TListaRefSADIloscTow);
};

class TSADIloscEksportTow : public TObiekt {
    KLASA(TSADIloscEksportTow, TObiekt);
    POLE(0, IloscTow, TPoleDouble);
    POLE_REF(1, RefDokumPola44, TSADDokumPola44);
};

class TListaSADIloscEksportTow : public TListaTyp<TSADIloscEksportTow> {
    LISTA(TListaSADIloscEksportTow);
};

class TSADDaneSamoch : public TObiekt {
    KLASA(TSADDaneSamoch, TObiekt);
    POLE(0, Marka, TPoleString, .rozmiar = 3);
    POLE(1, NrNadwozia, TPoleString, .rozmiar = 35);
    POLE(2, NrSilnika, TPoleString, .rozmiar = 35);
    POLE(3, Pojemnosc, TPoleInteger);
    POLE(4, RodzPaliwa, TPoleString, .rozmiar = 2);
    POLE(5, RokProd, TPoleWord);
    POLE(6, Model, TPoleString, .rozmiar = 35);
};

class TOpisTowFakt : public TObiekt {
    KLASA(TOpisTowFakt, TObiekt);
    POLE(0, Opis, TPoleWideString);
};

class TListaOpisowTow : public TListaTyp<TOpisTowFakt> {
    LISTA(TListaOpisowTow);
};

class TDaneMilitarne : public TObiekt {
    KLASA(TDaneMilitarne, TObiekt);
    POLE(0, KodMilitarnyUE1, TPoleString, .rozmiar = 12);
    POLE(1, KodMilitarnyUE2, TPoleString, .rozmiar = 12);
    POLE(2, KodMilitarnyUS1, TPoleString, .rozmiar = 12);
    POLE(3, KodMilitarnyUS2, TPoleString, .rozmiar = 12);
};

class TSADOplataBaz : public TObiekt {
    KLASA(TSADOplataBaz, TObiekt);
    POLE(0, Typ, TPoleString, .rozmiar = 3);
    POLE(1, Podstawa, TPoleDouble);
    POLE(2, Stawka, TPoleDouble);
    POLE(3, Kwota, TPoleDouble);
    POLE(4, MP, TPoleString, .rozmiar = 1);
};

// Ordered by type, rate and method of payment.
class TSADListaOplatBaz : public TListaTyp<TSADOplataBaz> {
    LISTA(TSADListaOplatBaz);

    void DolaczOplaty(const TSADListaOplatBaz& oplaty);  // adds up the bases and amounts of equal lines
    void ScalZeroweOplaty();  // a line without an amount gives its base to a neighbour of the same type and rate
};

class TSADDaneOplat : public TObiekt {
    KLASA(TSADDaneOplat, TObiekt);
    PODOBIEKT(0, Oplaty, TSADListaOplatBaz);

    double SumaCla() const;
    double SumaVAT() const;
    double SumaAkcyzy() const;
};

// A customary unit of measure.
class TJednZwycz : public TObiektDB {
    KLASA(TJednZwycz, TObiektDB);
    POLE(3, JednZwycz, TPoleString, .rozmiar = 16);
    POLE(4, JednSAD, TPoleString, .rozmiar = 3);
    POLE(5, JednGUS, TPoleString, .rozmiar = 5);
    POLE(6, Przelicznik, TPoleDouble);
    POLE(7, Opis, TPoleString, .rozmiar = 128);
    POLE(8, Rodzaj, TPoleSmallint);
    POLE(9, Nowa, TPoleBoolean);
    POLE(10, Wybrana, TPoleSmallint);
    POLE(11, KwalJM, TPoleString, .rozmiar = 1);
    PODOBIEKT(12, NazwyObce, TListaNazwObcych);

    // Appends its complaints to `bledy`. When that is empty afterwards, the unit is tidied up and the answer is true.
    static bool SprawdzDaneJednZwycz(TJednZwycz& jednZwycz, QString& bledy);
};
