// The texts printed on the side forms: WPR1, the notification of an export, the security forms (SSD, ESS) and the
// import system's sheet of a position. The arguments are those of TDrukSADu.
#pragma once

#include "customs/declaration/declaration_part.h"

class TDrukInnychFormularzy : public TCzescSADUE<TDrukInnychFormularzy> {
public:
    // ---- By position.
    QString DaneDrukuPolaWPR1(int nrPozSADu, int nrPola, int nrPodpola = 0, QChar znakPola = {}, bool naEkran = false);
    QString DaneDrukuPolaZawiad(
        int nrPozSADu, int nrPola, int nrPodpola = 0, QChar znakPola = {}, bool naEkran = false);
    // A box that fails stays empty. The user is told of the first one of a form, which begins with its box 1.
    QString DaneDrukuPolaSSD(int nrPozSADu, int nrPola, int nrPodpola = 0, QChar znakPola = {}, bool naEkran = false);
    QString DaneDrukuPolaPozycjeAIS(
        int nrPozSADu, int nrPola, int nrPodpola = 0, QChar znakPola = {}, bool naEkran = false);
    QString DaneDrukuPolaESS(int nrZestawu, int nrPozSADu, int nrPola, int nrPodpola = 0, QChar znakPola = {},
        bool jestPieczatka = false, bool naEkran = false);

    // ---- By set and sheet, for paper.
    QString DaneDrukuWPR1(int nrZestawu, int nrDokum, int nrPola, int podpole = 0, QChar znakPola = {});
    QString DaneDrukuZawiad(int nrZestawu, int nrDokum, int nrPola, int podpole = 0, QChar znakPola = {});
    QString DaneDrukuSSD(int nrZestawu, int nrDokum, int nrPola, int podpole = 0, QChar znakPola = {});
    QString DaneDrukuESS(
        int nrZestawu, int nrDokum, int nrPola, int podpole = 0, QChar znakPola = {}, bool jestPieczatka = false);
};
