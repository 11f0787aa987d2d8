// The texts of the declaration's own form, on paper and on the screen. A template asks for them box by box.
#pragma once

#include "customs/declaration/declaration_part.h"
#include <map>

// Positions, sets, sheets and lines count from 1; the position 0 means none. Missing data give an empty text.
class TDrukSADu : public TCzescSADUE<TDrukSADu> {
public:
    // `nrPodpola` is a line or a part of the box, and `znakPola` its column.
    QString DaneDrukuPola(int nrPozSADu, int nrPola, int nrPodpola = 0, QChar znakPola = {}, bool naEkran = false);
    // The hundreds of `nrPola` tell which of the three positions of a continuation sheet is meant.
    QString DaneDrukuSAD(
        int nrZestawu, int nrDokum, int nrPola, int podpole = 0, QChar znakPola = {}, bool naEkran = false);
    QString DaneDrukuPolaWide(
        int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola = {}) const;  // box 31 in a foreign language
};

// The same for a whole print, during which the declaration must not change. It asks only once for the rules that
// look at all positions, so the time grows no faster than the declaration.
class TWydrukSADu {
public:
    explicit TWydrukSADu(TSADUE& sad) : FSAD(sad) {}

    QString DaneDrukuPola(int nrPozSADu, int nrPola, int nrPodpola = 0, QChar znakPola = {}, bool naEkran = false);
    QString DaneDrukuSAD(
        int nrZestawu, int nrDokum, int nrPola, int podpole = 0, QChar znakPola = {}, bool naEkran = false);

private:
    friend struct TPytanieOPole;

    bool Wypelniane(int nrPola, int czesc, QChar kolumna);
    bool BezDruku(int nrPola);

    TSADUE& FSAD;
    std::map<std::tuple<int, int, QChar>, bool> FWypelniane;
    std::map<int, bool> FBezDruku;
};
