// Numbers as texts and back. Nothing here reads the locale of the process.
#pragma once

#include "base/model/currency.h"
#include "base/model/format_settings.h"
#include <optional>

// Decimal, or hexadecimal behind "$", "x" or "0x". Blanks may stand before the number, nothing behind it.
std::optional<int> TryStrToInt(QStringView tekst);
std::optional<uint> TryStrToUInt(QStringView tekst);
std::optional<qint64> TryStrToInt64(QStringView tekst);
std::optional<quint64> TryStrToUInt64(QStringView tekst);

// EConvertError for a text that is no such number.
int StrToInt(QStringView tekst);
uint StrToUInt(QStringView tekst);
qint64 StrToInt64(QStringView tekst);
quint64 StrToUInt64(QStringView tekst);

// With the decimal separator of the settings and without thousand separators; blanks around the number are allowed.
// TekstNaFloat and its like are the tolerant ones.
std::optional<double> TryStrToFloat(QStringView tekst, const TFormatSettings& ustawienia);
std::optional<Currency> TryStrToCurr(QStringView tekst, const TFormatSettings& ustawienia);
double StrToFloat(QStringView tekst, const TFormatSettings& ustawienia);
Currency StrToCurr(QStringView tekst, const TFormatSettings& ustawienia);

// The general form: 15 significant digits without zeros at the end, with an exponent only from 1E15 and below 0.00001.
QString FloatToStr(double liczba, const TFormatSettings& ustawienia);
QString CurrToStr(Currency kwota, const TFormatSettings& ustawienia);  // all its digits

// Masks: 0 and # digits, "." "," separators, E+ exponent, 'text' or "text", and up to three parts by ";"
// for positive numbers, negative ones and zero.
QString FormatFloat(QStringView maska, double liczba, const TFormatSettings& ustawienia);
