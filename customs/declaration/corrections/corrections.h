// Corrections of the value, their splits over positions, and transport invoices.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

class TSADKorektaBazowa : public TObiekt {
    KLASA(TSADKorektaBazowa, TObiekt);
    POLE(0, KodKorekty, TPoleString, .rozmiar = 5);
    POLE(1, WalutaKorekty, TPoleString, .rozmiar = 3);
    POLE(2, RozbijWg, TPoleSmallint);
};

class TListaSADKorektaBazowa : public TListaTyp<TSADKorektaBazowa> {
    LISTA(TListaSADKorektaBazowa);
};

class TSADKorekta : public TSADKorektaBazowa {
    KLASA(TSADKorekta, TSADKorektaBazowa);
    POLE(3, WartKorekty, TPoleDouble);
    POLE(4, KorWgFakt, TPoleBoolean);
    POLE(5, OpisKodu, TPoleString, .zapisywane = false);
    PODOBIEKT(6, PolaDodKor, TListaPolDod);
    POLE_REF(7, RefKorZbiorcza, TSADRozbicie);
    POLE(8, IleObejmuje, TPoleInteger, .zapisywane = false);
};

class TSADListaKorekt : public TListaTyp<TSADKorekta> {
    LISTA(TSADListaKorekt);
};

class TSADListaRefKorekt : public TListaTyp<TSADKorekta, TListaRefObiektow> {
    LISTA(TSADListaRefKorekt);
};

class TSADRozbicie : public TSADKorekta {
    KLASA(TSADRozbicie, TSADKorekta);
    PODOBIEKT(9, KorektySkojarzone, TSADListaRefKorekt, .zapisywane = false);
    POLE(10, Agregowana, TPoleBoolean);
    POLE(11, RozbitoWgKraju, TPoleString);
    POLE_REF(12, RefFakturaTransp, TSADFakturaTransp);
    POLE(13, Czesciowe, TPoleBoolean);
};

class TSADListaRozbic : public TListaTyp<TSADRozbicie, TSADListaKorekt> {
    LISTA(TSADListaRozbic);
};

class TSADListaWskSADRozbicie : public TListaTyp<TSADRozbicie, TListaWskObiektow> {
    LISTA(TSADListaWskSADRozbicie);
};

class TSADFakturaTransp : public TObiekt {
    KLASA(TSADFakturaTransp, TObiekt);
    POLE(0, NrFaktury, TPoleString, .rozmiar = 40);
    PODOBIEKT(1, Przewoznik, TFirma);
    POLE(2, KodDokWym, TPoleString);
    POLE(3, KodDokWPT, TPoleString);
};

class TSADListaFakturTransp : public TListaTyp<TSADFakturaTransp> {
    LISTA(TSADListaFakturTransp);
};
