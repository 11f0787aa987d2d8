// Means of transport and delivery terms of a declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/rules/fill_mode.h"

// How the three parts of box 18 or 21 are filled.
struct TWypelnienieTransportu {
    TSposobWypelnienia Rodzaj = MoznaWypelniac;
    TSposobWypelnienia Znaki = MoznaWypelniac;
    TSposobWypelnienia Kraj = MoznaWypelniac;
    int DlugoscRodzaju = 2;
    int DlugoscZnakow = 27;
    int KontekstSlownika = 0;
};

class TSADTransport : public TTransportZOznacz {
    KLASA(TSADTransport, TTransportZOznacz);
    CECHY_POLA(Znaki, cechy.rozmiar = 31);
    POLE(4, NrPolaSAD, TPoleByte, .zapisywane = false);
    POLE(5, Licznik, TPoleSmallint, .zapisywane = false);

    // The systems write the modes of transport differently; this is where the dictionary keeps those of a declaration.
    static int DajKontekstSlownikaTransportu(const TSADUE* sad);
    bool SkorygujDaneWgECS(bool doECS);  // to the other form of the code, if the dictionary says that it means the same
    QString DajNumerSamochodu() const;   // empty unless it goes by road
    TWypelnienieTransportu JakWypelnicPola(int nrPolaSAD) const;

    bool MoznaCzytacDaneTypu(QStringView nazwaTypu) const override;
};

class TSADWarDostawy : public TWarDostawy {
    KLASA(TSADWarDostawy, TWarDostawy);
    PODOBIEKT(3, SkladWarDostPom, TListaWartMiejscaDost, .zapisywane = false);

    TDateTime DajDateWazn() const override;
};
