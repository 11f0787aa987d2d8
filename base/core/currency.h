// Amounts of money.
#pragma once

#include <QtGlobal>
#include <compare>
#include <concepts>
#include <type_traits>

// A character is no number, and a char literal holds UTF-8 where byte text means Windows-1250.
template<class T>
concept ZnakTekstu = std::same_as<T, char> || std::same_as<T, wchar_t> || std::same_as<T, char8_t> || std::same_as<T,
    char16_t> || std::same_as<T, char32_t>;

template<class T>
concept LiczbaCalkowita = std::integral<T> && !std::same_as<T, bool> && !ZnakTekstu<T>;

template<class T>
concept Wyliczenie = std::is_enum_v<T> && std::convertible_to<T, int>;

// Exact: a whole number of ten-thousandths. What does not fit is an EConvertError, never another amount.
struct Currency {
    constexpr Currency() = default;
    template<LiczbaCalkowita T> constexpr Currency(T calosci) {
        if (__builtin_mul_overflow(calosci, Jednostka, &Skala)) ZglosPozaZakresem();
    }
    static constexpr Currency ZeSkali(qint64 skala) {
        Currency kwota;
        kwota.Skala = skala;
        return kwota;
    }
    static Currency ZDouble(double liczba);  // a half goes to the even neighbour

    constexpr double JakoDouble() const { return double(Skala) / Jednostka; }

    friend constexpr auto operator<=>(Currency, Currency) = default;
    friend constexpr Currency operator-(Currency a) { return Currency() - a; }
    friend constexpr Currency operator+(Currency a, Currency b) {
        if (__builtin_add_overflow(a.Skala, b.Skala, &a.Skala)) ZglosPozaZakresem();
        return a;
    }
    friend constexpr Currency operator-(Currency a, Currency b) {
        if (__builtin_sub_overflow(a.Skala, b.Skala, &a.Skala)) ZglosPozaZakresem();
        return a;
    }
    friend constexpr Currency operator*(Currency a, qint64 ile) {
        if (__builtin_mul_overflow(a.Skala, ile, &a.Skala)) ZglosPozaZakresem();
        return a;
    }
    constexpr Currency& operator+=(Currency b) { return *this = *this + b; }
    constexpr Currency& operator-=(Currency b) { return *this = *this - b; }

    static constexpr qint64 Jednostka = 10'000;
    qint64 Skala = 0;

private:
    [[noreturn]] static void ZglosPozaZakresem();
};
