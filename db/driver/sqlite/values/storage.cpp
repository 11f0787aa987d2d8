#include "db/driver/sqlite/values/storage.h"
#include "db/driver/error_numbers.h"
#include <array>
#include <cmath>
#include <sqlite3.h>

namespace {

constexpr double PierwszyDzien = -693'593;   // 0001-01-01
constexpr double DzienZaKoncem = 2'958'466;  // 10000-01-01

// The range is checked after rounding, or the last half of a millisecond would be stored and never read.
qint64 Milisekundy(double dni) {
    const double ms = std::round(dni * MsDnia);
    if (!(ms >= PierwszyDzien * MsDnia && ms < DzienZaKoncem * MsDnia))
        throw EBladSterownika(BladZakresuDaty, u"data poza zakresem"_s);
    return qint64(ms);
}

qint64 PoraDnia(qint64 ms) { return (ms % MsDnia + MsDnia) % MsDnia; }
double Dni(qint64 ms) { return double(ms) / MsDnia; }

}  // namespace

double DataDoZapisu(TDateTime data) {
    return WyrownajDate(data.Dni >= 0 ? data.Dni : data.Data().Dni + data.Czas().Dni);
}

TDateTime DataZZapisu(double dni) {
    const qint64 ms = Milisekundy(dni), pora = PoraDnia(ms);
    return TDateTime{Dni(ms - pora)}.OGodzinie({Dni(pora)});  // the very number that EncodeDate and EncodeTime give
}

double WyrownajDate(double dni, TTypPolaBazy typ) {
    const qint64 ms = Milisekundy(dni);
    return Dni(typ == ftDate ? ms - PoraDnia(ms) : typ == ftTime ? PoraDnia(ms) : ms);
}

double KwotaDoZapisu(Currency kwota) {
    constexpr qint64 Pewna = 100'000'000'000 * Currency::Jednostka;
    const double liczba = kwota.JakoDouble();
    if ((kwota.Skala > Pewna || kwota.Skala < -Pewna) && KwotaZZapisu(liczba) != kwota)
        throw EBladSterownika(BladPrzepelnienia, u"kwota jest za duża, aby baza wbudowana zapisała ją dokładnie"_s);
    return liczba;
}

Currency KwotaZZapisu(double liczba) {
    constexpr double Najwieksza = 922'337'203'685'477;
    if (!(std::abs(liczba) <= Najwieksza)) throw EBladSterownika(BladPrzepelnienia, u"kwota poza zakresem"_s);
    const double calosci = std::trunc(liczba);  // apart from the fraction, or the product would lose digits
    return Currency::ZeSkali(
        qint64(calosci) * Currency::Jednostka + std::llround((liczba - calosci) * Currency::Jednostka));
}

// The length is asked second: getting the bytes may change it.
QByteArrayView BajtyZZapisu(sqlite3_value* wartosc) {
    const auto* poczatek = static_cast<const char*>(sqlite3_value_blob(wartosc));
    return {poczatek ? poczatek : "", sqlite3_value_bytes(wartosc)};
}

QString TekstDo8Bitow(const QString& tekst) {
    static const auto znane = [] {
        std::array<bool, 0x10000> znaki{};
        for (int bajt = 0; bajt < 256; ++bajt)
            znaki[ZnakPolskiAnsi(char(bajt)).unicode()] = true;
        return znaki;
    }();
    const bool bezZmian = std::all_of(tekst.begin(), tekst.end(), [](QChar znak) { return znane[znak.unicode()]; });
    return bezZmian ? tekst : PolskiAnsiNaString(StringNaPolskiAnsi(tekst));
}

QString TekstZZapisu(QByteArrayView utf8) {
    QString tekst = QString::fromUtf8(utf8);
    if (std::string_view(utf8.data(), utf8.size()).starts_with("\xEF\xBB\xBF"))
        tekst.prepend(QChar::ByteOrderMark);  // Qt has dropped it
    return tekst;
}
