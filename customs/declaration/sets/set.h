// A set: consecutive positions that are printed and sent under one number.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/sets/set_states.h"

// What is to be refreshed in a set. These are bits: odzP22WartoscZestawu | odzSumyOplatZestawu.
enum TSADOdswDaneZest {
    odzWszystkoSAD = 1 << 0,
    odzVizovoNrSADu = 1 << 1,
    odzP6LiczbaOpakowan = 1 << 2,
    odzP22WartoscZestawu = 1 << 3,
    odzP35BruttoZestawu = 1 << 4,
    odzWPR1PoleC49 = 1 << 5,
    odzSumyOplatZestawu = 1 << 6,
    odzListaPWDPoleB = 1 << 7,
    odzP46WartStatZestawu = 1 << 8,
};
using TSADOdswZestawyCo = int;

class TSADZestawSAD : public TObiekt, public TStanyZestawu {
    KLASA(TSADZestawSAD, TObiekt);
    POLE(0, P6LiczbaOpakowan, TPoleInteger);
    POLE(1, P7NrAkt, TPoleString, .rozmiar = 25);
    POLE(2, P22WartoscZestawu, TPoleDouble);
    POLE(3, P35BruttoZestawu, TPoleDouble);
    POLE(4, SumaClaZestawu, TPoleDouble);
    POLE(5, SumaVATZestawu, TPoleDouble);
    POLE(6, SumaAkcZestawu, TPoleDouble);
    PODOBIEKT(7, DaneCeliny, TSADZestawCeliny);
    PODOBIEKT(8, DaneNCTS, TSADZestawNCTS);
    POLE(9, IstnWyliczOWartStand, TPoleBoolean);
    PODOBIEKT(10, DW1, TDW1);
    PODOBIEKT(11, DaneECS, TSADZestawECS);
    PODOBIEKT(12, ListaPWDPoleBPom, TPoleStrList, .zapisywane = false);
    POLE(13, P46WartStatZestawu, TPoleDouble);
    PODOBIEKT(14, RozliczVAT, TRozliczVAT);
    POLE(15, CzyZwolniony, TPoleByte);
    PODOBIEKT(16, Platnosci, TDanePlatnosci);
    POLE(17, IDWysylkiSysCel, TPoleString);
    PODOBIEKT(18, StatusCelnyAIS, TStatusCelnyZestawuAIS);
    POLE(19, SumaPodstVATZestawu, TPoleDouble);
    POLE(20, StatusEZalaczniki, TPoleInteger);
    PODOBIEKT(21, DodOplatyPotwierdzone, TListaPotwierdzoneOplaty);
    POLE(22, DataPowstaniaObowPodatk, TPoleDateTime);

    // The own number under which the set is sent; each correction of the declaration has another.
    QString ZbudujNrWlasnyZestawu(int nrZestawu, int nrSprostowania);
    void WyznaczVizovoNrSADu(int nrZestawu);  // stores the one before any correction

    // By the host if it numbers sets; not before the declaration has an identifier.
    void OdswiezNrWlasny(int nrZestawu);
    void DajNrWlasneSprost(TStringList& lista);  // appends those under which it was sent, the latest first
    QString DajTrescPola7() const;               // the own number and the file number
    QString DajNumerCelny() const;               // all numbers that customs have given it
    QString MRNZestawu() const { return DajMRN(); }

    // ---- Its place in the declaration. Outside of one these answer false, 0 or -1.
    bool DajNrZestawuWSAD(int& nrZestawu) const;
    bool DajPozycjeZestawuSAD(TSADListaWskPozSADu& listaWskPoz) const;
    int DajLiczbePozZestawu() const;
    int DajNrPierwszejPozZest() const;

    // ---- The boxes that follow from its positions.
    void OdswiezDane(TSADOdswZestawyCo coOdswiezyc, int nrZestawu);
    void WyznaczP6LiczbaOpakowan(int nrZestawu);
    void WyznaczP22WartoscZestawu(int nrZestawu);
    void WyznaczP35BruttoZestawu(int nrZestawu);
    void WyznaczP46WartStatZestawu(int nrZestawu);
    void WyznaczSumyOplatZestawu(int nrZestawu);
    void OdswiezWPR1PoleC49Zestawu(int nrZestawu);
    void WyznaczListePWDPoleBZestawu(int nrZestawu);  // the prior notifications of a supplementary import
    int IleLiniiPWDWPoluB() const;
};

class TSADListaZestawowSAD : public TListaTyp<TSADZestawSAD>, public TStanyZestawow {
    LISTA(TSADListaZestawowSAD);

    void OdswiezDane(TSADOdswZestawyCo coOdswiezyc, int odTejPozycji = 0);  // from the set of that position on

    int SumaP6LiczbaOpak() const;
    double SumaP22Wartosc() const;  // rounded to two decimals
    double SumaP35Brutto() const;
    double SumaNalCelnych() const;  // duty, excise and VAT

    // Also knows the mask "SumaP22Wartosc".
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;
};
