// Numbers as texts and back. Nothing here reads the locale of the process.
#pragma once

#include "base/core/currency.h"
#include "base/core/format_settings.h"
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

QString IntToHex(quint64 liczba, int cyfr);  // capitals, at least so many digits

// With the decimal separator of the settings and without thousand separators; blanks around the number are allowed.
// TekstNaFloat and its like are the tolerant ones.
std::optional<double> TryStrToFloat(QStringView tekst, const TFormatSettings& ustawienia);
std::optional<Currency> TryStrToCurr(QStringView tekst, const TFormatSettings& ustawienia);
double StrToFloat(QStringView tekst, const TFormatSettings& ustawienia);
Currency StrToCurr(QStringView tekst, const TFormatSettings& ustawienia);

// The decimal digits of a number: 15 of a floating-point one, so that 0.1 is 0.1, and all of an integer or amount.
// Texts are made and rounded from these digits, a half upwards.
class TCyfry {
public:
    TCyfry(double liczba);
    TCyfry(Currency kwota) : TCyfry(kwota.Skala < 0, Modul(kwota.Skala), 4) {}
    template<LiczbaCalkowita T> TCyfry(T liczba) : TCyfry(liczba < T(0), Modul(liczba), 0) {}

    void Zaokraglij(int ileCyfr);
    void ZaokraglijDoMiejsc(int poPrzecinku) { Zaokraglij(Calkowitych + poPrzecinku); }

    bool Zero() const { return Ile == 0 && !Nazwa; }
    char16_t Cyfra(int ktora) const { return ktora >= 0 && ktora < Ile ? char16_t(FCyfry[ktora]) : u'0'; }

    bool Minus = false;
    int Ile = 0;                      // without zeros at the end
    int Calkowitych = 0;              // so many digits stand before the decimal point; -2 for 0.00123
    const char16_t* Nazwa = nullptr;  // for what is no number

private:
    TCyfry(bool minus, quint64 liczba, int ulamkowych);
    static quint64 Modul(auto liczba) { return liczba < 0 ? 0 - quint64(liczba) : quint64(liczba); }
    void Oczysc();

    char FCyfry[20] = {};
};

enum TPostacLiczby {
    plOgolna,       // precision: digits in all; with an exponent when there are more, or below 0.0001
    plWykladnicza,  // the same, always with an exponent
    plStala,        // precision: decimals
    plTysiace,      // the same with thousand separators
    plWaluta,       // the same with the currency
};
QString FloatToStrF(TPostacLiczby postac, TCyfry liczba, int precyzja, const TFormatSettings& ustawienia);

// The general form, which every stored form and message uses.
QString FloatToStr(double liczba, const TFormatSettings& ustawienia);
QString CurrToStr(Currency kwota, const TFormatSettings& ustawienia);

// Masks: 0 and # digits, "." "," separators, E+ exponent, 'text' or "text", and up to three parts by ";"
// for positive numbers, negative ones and zero.
QString FormatFloat(QStringView maska, TCyfry liczba, const TFormatSettings& ustawienia);
