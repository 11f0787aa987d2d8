// Dates and times as numbers.
#pragma once

#include <compare>
#include <optional>

// Days since 1899-12-30, the time of day as the fraction. Before that day the fraction still counts forward:
// -1.25 is 6 o'clock on 1899-12-29.
struct TDateTime {
    double Dni = 0;

    TDateTime Data() const;  // without the time
    TDateTime Czas() const;  // without the date
    TDateTime OGodzinie(TDateTime czas) const;

    friend constexpr auto operator<=>(TDateTime, TDateTime) = default;
};

struct TCzesciDaty {
    int Rok, Miesiac, Dzien;
    bool operator==(const TCzesciDaty&) const = default;
};
struct TCzesciCzasu {
    int Godzina, Minuta, Sekunda, Milisekunda;
    bool operator==(const TCzesciCzasu&) const = default;
};

TDateTime Now();  // local time

// Years 1 to 9999.
std::optional<TDateTime> TryEncodeDate(int rok, int miesiac, int dzien);
std::optional<TDateTime> TryEncodeTime(int godzina, int minuta, int sekunda, int milisekunda = 0);
TDateTime EncodeDate(int rok, int miesiac, int dzien);  // EConvertError for a day that does not exist
TDateTime EncodeTime(int godzina, int minuta, int sekunda, int milisekunda = 0);

// Rounded to the millisecond, so that a time that was put together comes apart into the same numbers.
// A number outside of the years above has the date 0-0-0.
TCzesciDaty DecodeDate(TDateTime data);
TCzesciCzasu DecodeTime(TDateTime data);

bool IsLeapYear(int rok);
int DaysInAMonth(int rok, int miesiac);
int DayOfWeek(TDateTime data);                    // 1 is Sunday
TDateTime IncMonth(TDateTime data, int ile = 1);  // January 31 plus one month is the last day of February
