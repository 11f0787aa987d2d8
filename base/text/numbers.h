// Choices by a flag, Polish forms of counted words, rounding, texts of numbers.
#pragma once

#include "base/core/digits.h"
#include "base/core/text_cuts.h"
#include "base/core/values.h"
#include "base/text/text_queries.h"
#include <cmath>
#include <optional>

inline QString WybierzTekst(bool warunek, const QString& tak, const QString& nie = {}) { return warunek ? tak : nie; }
inline QByteArray WybierzTekstAnsi(bool warunek, const QByteArray& tak, const QByteArray& nie) {
    return warunek ? tak : nie;
}
inline int WybierzLiczbe(bool warunek, int tak, int nie) { return warunek ? tak : nie; }
inline double WybierzLiczbeRzeczywista(bool warunek, double tak, double nie) { return warunek ? tak : nie; }
inline TVariant WybierzVariant(bool warunek, const TVariant& tak, const TVariant& nie) { return warunek ? tak : nie; }

inline int Wiekszy(int a, int b) { return std::max(a, b); }
inline int Mniejszy(int a, int b) { return std::min(a, b); }
inline bool RowneLiczby(double a, double b) { return std::abs(a - b) < 1e-8; }

// The form of a word behind a number, one of those passed: 1 plik, 2 pliki, 5 plików.
QStringView TekstWgLiczby(int liczba, QStringView pojedyncza, QStringView mnoga);
QStringView OdmianaWgLiczby(int liczba, QStringView jeden, QStringView kilka, QStringView wiele);
QStringView TekstWgLiczbyZTablicy(int liczba, TTeksty formy);  // two forms or three; without a third the second serves

// Halves go away from zero. What lies less than 1e-8 below a half counts as one: 2.675 has no exact double.
inline double ZaokraglijDoMiejsc(int miejsca, double x) { return ZaokraglijLiczbe(miejsca, x); }
inline double ZaokraglijDoCalych(double x) { return ZaokraglijLiczbe(0, x); }
inline double ZaokraglijDoDziesiatych(double x) { return ZaokraglijLiczbe(1, x); }
inline double ZaokraglijDoGroszy(double x) { return ZaokraglijLiczbe(2, x); }
// Equal to ZaokraglijDoCalych: the system has both names. The day would matter if the law changed.
inline double ZaokraglijDoPelnychZlotych(TDateTime /*dzien*/, double kwota) { return ZaokraglijDoCalych(kwota); }

// Both write as the user does. A width below 0 groups the digits by blanks, 0 does not; a positive one groups them
// while there is room and fills up with blanks in front.
QString FormatujLiczbeZSeparatorem(QStringView wzor, int szerokosc, QChar znakDziesietny, double x);
QString FormatujZaokraglona(int miejsca, QStringView wzor, double x);  // without a pattern: all the decimals

int HexNaLiczbe(QStringView tekst);
std::optional<quint16> TekstNaWord(QStringView tekst);

// A version is one number: major * 100 + minor.
QString WersjaNaTekst(int wersja);
int TekstNaWersje(QStringView tekst);
