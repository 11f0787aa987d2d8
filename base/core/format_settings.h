// How numbers, amounts, dates and times look in texts.
#pragma once

#include "base/core/text.h"
#include <array>

// A new record holds the program's own settings.
struct TFormatSettings {
    int CurrencyFormat = 3;  // amount, blank, currency
    int NegCurrFormat = 8;   // minus sign, amount, blank, currency
    QChar ThousandSeparator = u' ';
    QChar DecimalSeparator = u'.';
    int CurrencyDecimals = 2;
    QChar DateSeparator = u'-';
    QChar TimeSeparator = u':';
    QChar ListSeparator = u';';
    QString CurrencyString = u"zł"_s;
    QString ShortDateFormat = u"yyyy-MM-dd"_s;
    QString LongDateFormat = u"d MMMM yyyy"_s;
    QString TimeAMString;
    QString TimePMString;
    QString ShortTimeFormat = u"hh:mm"_s;
    QString LongTimeFormat = u"hh:mm:ss"_s;
    std::array<QString, 12> ShortMonthNames = {u"sty"_s, u"lut"_s, u"mar"_s, u"kwi"_s, u"maj"_s, u"cze"_s, u"lip"_s,
        u"sie"_s, u"wrz"_s, u"paź"_s, u"lis"_s, u"gru"_s};
    std::array<QString, 12> LongMonthNames = {u"styczeń"_s, u"luty"_s, u"marzec"_s, u"kwiecień"_s, u"maj"_s,
        u"czerwiec"_s, u"lipiec"_s, u"sierpień"_s, u"wrzesień"_s, u"październik"_s, u"listopad"_s, u"grudzień"_s};
    std::array<QString, 7> ShortDayNames = {
        u"Nie"_s, u"Pon"_s, u"Wto"_s, u"Śro"_s, u"Czw"_s, u"Pt"_s, u"Sob"_s};  // Sunday first
    std::array<QString, 7> LongDayNames = {
        u"niedziela"_s, u"poniedziałek"_s, u"wtorek"_s, u"środa"_s, u"czwartek"_s, u"piątek"_s, u"sobota"_s};
    int TwoDigitYearCenturyWindow = 50;

    bool operator==(const TFormatSettings&) const = default;
};

// For stored forms and messages to other systems. Never changes.
const TFormatSettings& UstawieniaProgramu();

// For what the user reads and types: the same with the decimal separator of the user's system.
// Changed by the start-up only, while there is one thread.
const TFormatSettings& UstawieniaUzytkownika();
void ZmienUstawieniaUzytkownika(const TFormatSettings& ustawienia);

// For CSV files; equal to the program's until somebody changes them.
TFormatSettings DefFormatDatyCSV();
void UstawDefFormatDatyCSV(const TFormatSettings& ustawienia = {});
