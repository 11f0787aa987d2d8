// A notice as the program keeps it, with its declarations and its customs data.
#pragma once

#include "base/model/lists/lists.h"

class TDaneNCTS;
class TDaneTRO;
class TListaPowiadomUESAD;
class TPWD;
class TPWDListaTowar;
class TPowiadomUEDaneCeliny;
class TSADSumaOplat;

class TPowiadomUE : public TObiekt {
    KLASA(TPowiadomUE, TObiekt);
    POLE(0, dbID, TPoleInteger);
    POLE(1, IDOddzialu, TPoleByte);
    POLE(2, KodOddzialu, TPoleString, .rozmiar = 3);
    POLE(3, Zablokowane, TPoleBoolean);
    PODOBIEKT(4, DaneCeliny, TPowiadomUEDaneCeliny);
    PODOBIEKT(5, DaneNCTS, TDaneNCTS);
    PODOBIEKT(6, PWD, TPWD);
    POLE(7, PozwolAdminObr, TPoleBoolean);
    PODOBIEKT(8, CacheTowarow, TPWDListaTowar, .zapisywane = false);
    POLE(9, dbIDSADu, TPoleInteger, .zapisywane = false);
    POLE(10, NrZestSADu, TPoleByte, .zapisywane = false);
    POLE(11, GenWieluOdbiorcow, TPoleBoolean);
    PODOBIEKT(12, PowiazaneSADy, TListaPowiadomUESAD);
    POLE(13, Zbiorcze, TPoleBoolean);
    POLE(14, Komentarz, TPoleString);
    POLE(15, GUIDPowiadom, TPoleString);
    PODOBIEKT(16, SADSumaOplat, TSADSumaOplat);
    POLE(17, GUIDPoprzPWD, TPoleString);
    POLE(18, GUIDNastPWD, TPoleString);

    QString DajNumerCelny() const;  // the number of the notice and the MRN of its transit
};

class TPowiadomUESAD : public TObiekt {
    KLASA(TPowiadomUESAD, TObiekt);
    POLE(0, IDSAD, TPoleInteger);
    POLE(1, WyroznSAD, TPoleInteger);
    POLE(2, NrZestSAD, TPoleInteger);
};

class TListaPowiadomUESAD : public TListaTyp<TPowiadomUESAD> {
    LISTA(TListaPowiadomUESAD);

    QString OpisTekstowy() const override;  // the identifiers: "1..3,7"
};

class TPowiadomUEDaneCeliny : public TObiekt {
    KLASA(TPowiadomUEDaneCeliny, TObiekt);
    POLE(0, VizovoID, TPoleString);
    POLE(1, VizovoPWD, TPoleString);
    POLE(2, StatusWysylki, TPoleSmallint);
    POLE(3, StatusPWD, TPoleSmallint);
    POLE(4, DataPotwierdzenia, TPoleDateTime);
    POLE(5, NrWyslanegoSprost, TPoleInteger);
    PODOBIEKT(6, DaneTRO, TDaneTRO);
    POLE(7, LoginWysylki, TPoleString);
    POLE(8, HasloWysylki, TPoleString, .zapisywane = false);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);
};
