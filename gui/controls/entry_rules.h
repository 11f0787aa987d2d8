// What may be typed or pasted into a number, and how the arrows step a date or a time. A limit of 0 is none.
#pragma once

#include "base/core/text.h"
#include <optional>

class TWalidacja;

struct TTekstZZaznaczeniem {
    QString Tekst;
    int Poczatek = 0, Dlugosc = 0;

    QString Z(const QString& wstawiany) const { return QString(Tekst).replace(Poczatek, Dlugosc, wstawiany); }
};

// A number that is too short for its limits, and may still grow into them, passes.
bool MoznaWpisacDoCalkowitej(const TTekstZZaznaczeniem& pole, QChar znak, const TWalidacja& opcje);
bool MoznaWpisacDoLiczby(const TTekstZZaznaczeniem& pole, QChar znak, const TWalidacja& opcje);

// The new text, with the caret behind what was inserted; none when the paste is refused. For numbers and CN codes.
std::optional<TTekstZZaznaczeniem> PoWklejeniu(
    const TTekstZZaznaczeniem& pole, const QString& schowek, const TWalidacja& opcje);

// Steps the field at the caret of "HH:MM:SS" or of "YYYY-MM-DD HH:MM:SS" by 1 or -1, without a carry.
QString PrzestawGodzine(const QString& tekst, int kursor, int krok);
QString PrzestawDate(const QString& tekst, int kursor, int krok);
