// A short declaration as the program keeps it, with its customs data.
#pragma once

#include "base/model/lists/lists.h"

class TDS;
class TDeklSkrocUEDaneCeliny;

enum TDeklSkrocOdswDaneZest { odzWszystkoDS = 1, odzVizovoNrDS = 2 };
using TDeklSkrocOdswPowiadomCo = QFlags<TDeklSkrocOdswDaneZest>;

class TDeklSkrocUE : public TObiekt {
    KLASA(TDeklSkrocUE, TObiekt);
    POLE(0, dbID, TPoleInteger);
    POLE(1, IDOddzialu, TPoleByte);
    POLE(2, KodOddzialu, TPoleString, .rozmiar = 3);
    POLE(3, GUIDDekl, TPoleString);
    POLE(4, Zablokowane, TPoleBoolean);
    POLE(5, AdresatDanych, TPoleByte);
    POLE(6, Obsluzone, TPoleByte);
    PODOBIEKT(7, DaneCeliny, TDeklSkrocUEDaneCeliny);
    PODOBIEKT(8, DS, TDS);

    // The correction -1 means the one that was sent last.
    QString WyznaczNrWlasnyDeklaracji(int dlaNruSprost);
    bool NrWlasnyDoZmiany(int dlaNruSprost);                 // it is not a number of this correction
    void OdswiezDane(TDeklSkrocOdswPowiadomCo coOdswiezyc);  // gives it a new own number

    bool StatusNiePozwalaNaBlokade();
    bool DajMRNyTranzytowe(TStringList* lista);  // of its previous documents; whether there are any
    void ZerujDaneWKopii();
    void WypelnijDaneNowegoWydruku();  // the fields that only the printed form has

private:
    int NrSprostowania(int nr);
};

class TDeklSkrocUEDaneCeliny : public TObiekt {
    KLASA(TDeklSkrocUEDaneCeliny, TObiekt);
    POLE(0, VizovoID, TPoleString);
    POLE(1, VizovoDS, TPoleString);
    POLE(2, StatusWysylki, TPoleSmallint);
    POLE(3, StatusDS, TPoleSmallint);
    POLE(4, NrWyslanegoSprost, TPoleInteger);
    POLE(5, DataPrzyjecia, TPoleDateTime);
    POLE(6, LoginWysylki, TPoleString);
    POLE(7, HasloWysylki, TPoleString, .zapisywane = false);
    POLE(8, TrescBledu, TPoleWideString);
};
