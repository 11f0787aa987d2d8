// What the print texts of boxes 31, 40 and 44 share.
#pragma once

#include "base/model/lists/list_base.h"
#include "customs/declaration/printing/description_generator.h"

constexpr int SzerokoscZalacznika = 93;

// A box of the form squeezes its text by all means; an attachment has as many lines as it needs.
inline bool RozmiescTrescPola(TGeneratorOpisu& generator, TTablica<int> obszar, bool doZalacznika, TStringList& tresc) {
    return doZalacznika ? generator.RozmiescElementy(obszar, NaKoniec, taPominEntery, tresc)
                        : generator.RozmiescElementy(obszar, -1, taNaOkretke, tresc);
}

inline QString NaglowekZalacznikaPola(int nrPozSADu, int nrPola) {
    return nrPozSADu > 0 ? Format(u"\u00A0Pozycja towarowa nr %d. Załącznik do pola %d\r", {nrPozSADu, nrPola})
                         : QString();
}

inline QString BezBialychNaKoncu(QString tekst) {
    while (!tekst.isEmpty() && tekst.back() <= u' ')
        tekst.chop(1);
    return tekst;
}
