// Guarantees of box 52, and the summaries of fees.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/guarantees/guarantees.h"

class TSADGwarWPolu52 : public TSADGwarancja {
    KLASA(TSADGwarWPolu52, TSADGwarancja);
    POLE(10, KwotaWolnaGwar, TPoleDouble);
    POLE(11, WalutaGwar, TPoleString);
    POLE(12, KwotaWolnaPom, TPoleDouble, .zapisywane = false);
};

class TSADListaGwarWPolu52 : public TListaTyp<TSADGwarWPolu52> {
    LISTA(TSADListaGwarWPolu52);
};

class TSADGwarZgloszP52 : public TObiekt {
    KLASA(TSADGwarZgloszP52, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    PODOBIEKT(1, Gwarancje, TSADListaGwarWPolu52);
    PODOBIEKT(2, DaneCALZestawow, TSADListaDaneCALZest, .zapisywane = false);
};

class TKwotaObcGwar : public TObiekt {
    KLASA(TKwotaObcGwar, TObiekt);
    POLE(0, NrGwar, TPoleString);
    POLE(1, Kwota, TPoleDouble);
};

class TListaKwotObcGwar : public TListaTyp<TKwotaObcGwar> {
    LISTA(TListaKwotObcGwar);

    TKwotaObcGwar& DodajKwoteDoGwar(const QString& nrGwar, double kwota);
};

class TSADPodliczeniaBIS : public TObiekt {
    KLASA(TSADPodliczeniaBIS, TObiekt);
    PODOBIEKT(0, Oplaty, TSADListaOplatBIS);
    POLE(1, SumaOplat, TPoleDouble);
};

class TSADOplataBIS : public TObiekt {
    KLASA(TSADOplataBIS, TObiekt);
    POLE(0, Typ, TPoleString, .rozmiar = 3);
    POLE(1, Kwota, TPoleDouble);
    PODOBIEKT(2, KwotyMP, TSADListaKwotMP);
};

class TSADListaOplatBIS : public TListaTyp<TSADOplataBIS> {
    LISTA(TSADListaOplatBIS);
};

class TSADKwotaMP : public TObiekt {
    KLASA(TSADKwotaMP, TObiekt);
    POLE(0, Kwota, TPoleDouble);
    POLE(1, MP, TPoleString);
};

class TSADListaKwotMP : public TListaTyp<TSADKwotaMP> {
    LISTA(TSADListaKwotMP);
};
