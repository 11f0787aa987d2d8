// The questions of text_queries.h and the changes of text_changes.h for texts in Windows-1250.
#pragma once

#include "base/text/text_changes.h"
#include "base/text/text_queries.h"

inline bool JestPolskaLiteraAnsi(char znak) { return JestPolskaLitera(ZnakPolskiAnsi(znak)); }
inline bool ZnakWTablicyAnsi(QByteArrayView tekst, QByteArrayView znaki) {
    return tekst.size() == 1 && znaki.contains(tekst);
}
inline bool ZawieraTekstAnsi(QByteArrayView fragment, QByteArrayView tekst) {
    return !fragment.isEmpty() && tekst.contains(fragment);
}
inline bool ZaczynaSieOdAnsi(
    QByteArrayView tekst, QByteArrayView poczatek, TZgodnoscLiter litery = zlDokladna, bool pominBiale = false) {
    return TekstZaczynaSieOd(PolskiAnsiNaString(tekst), PolskiAnsiNaString(poczatek), litery, pominBiale);
}

// Latin-1 gives each byte a character and takes it back.
inline QByteArray ZamienTekstAnsi(
    QByteArrayView tekst, QByteArrayView szukany, QByteArrayView nowy, bool doSkutku = false) {
    return ZamienTekst(QString::fromLatin1(tekst), QString::fromLatin1(szukany), QString::fromLatin1(nowy), doSkutku)
        .toLatin1();
}
inline QByteArray ObnizKodyZnakowAnsi(QByteArrayView tekst) {
    return ObnizKodyZnakow(QString::fromLatin1(tekst)).toLatin1();
}
inline void ZamienZnakAnsi(QByteArray& tekst, char znak, char nowy) { tekst.replace(znak, nowy); }
inline QString UsunZnakiAnsi(QByteArrayView tekst, QStringView zbedne) {
    return UsunZnaki(PolskiAnsiNaString(tekst), zbedne);
}
