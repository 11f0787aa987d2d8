// Payments of a set, and what it charges to guarantees.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/value_lists.h"
#include "customs/declaration/declaration_fwd.h"

enum TRodzajPrzelewu { rprzBrak, rprzCloIVAT, rprzAkcyza };

class TPlatnosc : public TObiekt {
    KLASA(TPlatnosc, TObiekt);
    POLE(0, Termin, TPoleDateTime);
    POLE(1, Kwota, TPoleDouble);
    POLE(2, Waluta, TPoleString);
    POLE(3, KwotaZaplacono, TPoleDouble, .etykieta = u"Zapłacono");
    POLE(4, Typ, TPoleString);
    POLE(5, Status, TPoleSmallint);
    POLE(6, Platnik, TPoleSmallint);
    POLE(7, DataPrzel, TPoleDate, .etykieta = u"Data przelewu");
    POLE(8, MP, TPoleString);

    TRodzajPrzelewu DajRodzajPrzelewu() const;
};

class TListaPlatnosci : public TListaTyp<TPlatnosc> {
    LISTA(TListaPlatnosci);
};

class TStatusPlatnosci : public TObiekt {
    KLASA(TStatusPlatnosci, TObiekt);
    POLE(0, Status, TPoleSmallint);
    POLE(1, SumaPozostalo, TPoleDouble);
    POLE(2, Kwota, TPoleDouble);
    POLE(3, Waluta, TPoleString);
    POLE(4, NajblizszyTermin, TPoleDateTime, .etykieta = u"Najbliższy termin");
    POLE(5, Platnik, TPoleSmallint);

    static constexpr qint16 Rozne = -1;                                  // as Status or Platnik of several payments
    void WpiszWspolna(int nrPola, const std::vector<qint16>& wartosci);  // one of those two, from those of the payments
    void UwzglednijTermin(TDateTime termin);                             // the earliest stays
};

class TDanePlatnosci : public TObiekt {
    KLASA(TDanePlatnosci, TObiekt);
    PODOBIEKT(0, StatusPlatnosci, TStatusPlatnosci);
    PODOBIEKT(1, Platnosci, TListaPlatnosci);
    PODOBIEKT(2, StatusPlatnosciNoty, TStatusPlatnosci);
    PODOBIEKT(3, PlatnosciNoty, TListaPlatnosci);
    POLE(4, SaPlatnosciDlaWszystkichPoz, TPoleBoolean);

    void OdswiezStatusPlatnosci();  // from the payments
    bool CzyBylWysylanyPrzelew() const;
};

class TStatusPlatnosciNoty : public TObiekt {
    KLASA(TStatusPlatnosciNoty, TObiekt);
    POLE(0, NajblizszyTermin, TPoleDateTime, .etykieta = u"Najbliższy termin");
    POLE(1, Kwota, TPoleDouble);
    POLE(2, SumaPozostalo, TPoleDouble);
    POLE(3, Status, TPoleSmallint);
};

class TDaneCALZestawu : public TObiekt {
    KLASA(TDaneCALZestawu, TObiekt);
    POLE(0, SumaNalCelPLN, TPoleDouble);
    PODOBIEKT(1, BrakiNalCel, TPoleIntList);
    PODOBIEKT(2, DaneCAL, TSADListaDaneCAL);
};

class TSADListaDaneCALZest : public TListaTyp<TDaneCALZestawu> {
    LISTA(TSADListaDaneCALZest);

    bool SaZabezpReczne() const;
};
