// Amounts of money.
#pragma once

#include <QtGlobal>
#include <compare>
#include <concepts>

// Exact: a whole number of ten-thousandths.
struct Currency {
    constexpr Currency() = default;
    template<std::integral T> constexpr Currency(T calosci) : Skala(qint64(calosci) * Jednostka) {}
    static constexpr Currency ZeSkali(qint64 skala) {
        Currency kwota;
        kwota.Skala = skala;
        return kwota;
    }
    static Currency ZDouble(double liczba);  // a half goes to the even neighbour; an error beyond the range

    constexpr double JakoDouble() const { return double(Skala) / Jednostka; }

    friend constexpr auto operator<=>(Currency, Currency) = default;
    friend constexpr Currency operator-(Currency a) { return ZeSkali(-a.Skala); }
    friend constexpr Currency operator+(Currency a, Currency b) { return ZeSkali(a.Skala + b.Skala); }
    friend constexpr Currency operator-(Currency a, Currency b) { return ZeSkali(a.Skala - b.Skala); }
    friend constexpr Currency operator*(Currency a, qint64 ile) { return ZeSkali(a.Skala * ile); }
    constexpr Currency& operator+=(Currency b) { return *this = *this + b; }
    constexpr Currency& operator-=(Currency b) { return *this = *this - b; }

    static constexpr qint64 Jednostka = 10'000;
    qint64 Skala = 0;
};
