// Values as texts and back, by the program's settings unless others are given; tolerant where people or
// other systems have written the text.
#pragma once

#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "base/core/values.h"

QString FloatNaTekst(double liczba);
QString CurrencyNaTekst(Currency kwota, const TFormatSettings& ustawienia = UstawieniaProgramu());
QString DataNaTekst(TDateTime data);
QString CzasNaTekst(TDateTime data);
QString DataCzasNaTekst(TDateTime data);
QString VariantNaTekst(const TVariant& wartosc);
QString BooleanNaZnak(bool wartosc);  // "T" or "N"
QByteArray BooleanNaZnakAnsi(bool wartosc);

// Numbers with either separator and with blanks: "1 234,56", "1.234,56" and "1,234.56" are the same.
std::optional<double> ProbujTekstNaDouble(QStringView tekst);
std::optional<Currency> ProbujTekstNaCurrency(QStringView tekst);
double TekstNaFloat(QStringView tekst);
Currency TekstNaCurrency(QStringView tekst);

// Dates also with other separators, as 05-JAN-2024 and, unless settings are given, as 20240105 and 05.01.2024.
std::optional<TDateTime> ProbujTekstNaDate(QStringView tekst, const TFormatSettings* ustawienia = nullptr);
TDateTime TekstNaDate(QStringView tekst, const TFormatSettings* ustawienia = nullptr);

// These take only the formats of the settings.
TDateTime TekstNaCzas(QStringView tekst, const TFormatSettings& ustawienia = UstawieniaProgramu());
TDateTime TekstNaDataCzas(QStringView tekst, const TFormatSettings& ustawienia = UstawieniaProgramu());
std::optional<TDateTime> ProbujTekstNaDataCzas(QStringView tekst);

// "T", "1", "true", "yes", "tak" ... An empty text is false. TekstNaBoolean takes numbers as well.
std::optional<bool> ProbujTekstNaBoolean(QStringView tekst);
bool TekstNaBoolean(QStringView tekst);

// Nothing for a type that has no text form.
std::optional<TVariant> TekstNaVariant(QStringView tekst, TTypVar typ);

// By a mask (see FormatFloat, FormatDateTime), or without one when it is empty. "?zero;jeden" lists the texts for
// 0, 1 and so on; "tak;nie" those for true and false.
QString IntegerWgFormatu(int liczba, QStringView maska, const TFormatSettings& ustawienia = UstawieniaUzytkownika());
QString CardinalWgFormatu(uint liczba, QStringView maska, const TFormatSettings& ustawienia = UstawieniaUzytkownika());
QString Int64WgFormatu(qint64 liczba, QStringView maska, const TFormatSettings& ustawienia = UstawieniaUzytkownika());
QString DoubleWgFormatu(double liczba, QStringView maska, const TFormatSettings& ustawienia = UstawieniaUzytkownika());
QString BooleanWgFormatu(QStringView maska, bool wartosc);
QString FormatujVariant(QStringView maska, const TVariant& wartosc);
