// How the settings of the channels keep their passwords and codes.
#pragma once

#include "base/model/objects/object.h"

// Every failure is an EDecipherError that quotes nothing of the text, which may be a clear password.
QString DeszyfrujSekret(QStringView szyfr, QByteArrayView klucz);

// A text that is clear in memory and enciphered, by the key of the installation, in every stored form.
// Its object names this kind in TypPolaNr, and calls Odszyfruj in UstawNiepuste, where all ways of reading meet.
// Older clear texts are read as they are. A cipher text of another key stays one, and is stored again unchanged.
class TPoleHasla : public TPoleString {
    KLASA_POLA(TPoleHasla, TPoleString);

    static void Odszyfruj(TObiekt& obiekt, int nrPola);

    void ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const override;
    void ZapiszTekstowo(TZapisywaczTekstu& zapisywacz) const override;
};
