// A set: consecutive positions that are printed and sent under one number.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/sets/set_states.h"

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
    void WyznaczVizovoNrSADu(int nrZestawu);  // stores the first of them

    void OdswiezNrWlasny(
        int nrZestawu);             // by the host if it numbers sets; not before the declaration has an identifier
    QString DajTrescPola7() const;  // the own number and the file number
};

class TSADListaZestawowSAD : public TListaTyp<TSADZestawSAD>, public TStanyZestawow {
    LISTA(TSADListaZestawowSAD);
};
