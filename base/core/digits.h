// Digits, bits and rounding.
#pragma once

#include <QByteArray>
#include <QString>

constexpr int DlugoscLiczby(qint64 liczba) {  // in characters, with the minus sign
    int dlugosc = liczba < 0 ? 2 : 1;
    while (liczba /= 10)
        ++dlugosc;
    return dlugosc;
}

constexpr uint BrakCyfry = 255;
constexpr uint CyfraSzesnastkowa(QChar znak) {  // in both cases of a letter
    const char16_t kod = znak.unicode();
    if (kod >= u'0' && kod <= u'9') return kod - u'0';
    const char16_t mala = kod | 0x20;
    return mala >= u'a' && mala <= u'f' ? mala - u'a' + 10 : BrakCyfry;
}

// A half goes away from zero, and so does what lies below it only because decimal fractions are not exact.
double ZaokraglijLiczbe(int miejsca, double liczba);

QString OpisRozmiaru(qint64 bajty, bool bezDokladnej = false);  // "1 536 (1,5 kB)" as the user writes numbers

void UstawBitWTablicy(QByteArray& tablica, int bit, bool wartosc);  // grows for a bit that is set
