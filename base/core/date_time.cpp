#include "base/core/date_time.h"
#include "base/core/errors.h"
#include "base/core/text.h"
#include <chrono>
#include <cmath>
#include <ctime>

constexpr int MsDnia = 24 * 60 * 60 * 1000;
constexpr int PierwszyDzien = -693'593;  // 0001-01-01
constexpr int OstatniDzien = 2'958'465;  // 9999-12-31
constexpr int DniEry = 146'097;          // 400 years
constexpr int DniPrzedZerem = 693'899;   // from 0000-03-01 to 1899-12-30

namespace {

struct TChwila {
    int Dzien, Ms;
};

}  // namespace

static TChwila Rozloz(TDateTime data) {
    if (!(data.Dni > PierwszyDzien - 1 && data.Dni < OstatniDzien + 1)) return {PierwszyDzien - 1, 0};
    const qint64 ms = std::llround(data.Dni * MsDnia);
    return {int(ms / MsDnia), int(std::abs(ms) % MsDnia)};
}

TDateTime TDateTime::Data() const { return {std::trunc(Dni)}; }
TDateTime TDateTime::Czas() const { return {std::abs(Dni - std::trunc(Dni))}; }
TDateTime TDateTime::OGodzinie(TDateTime czas) const { return {Dni < 0 ? Dni - czas.Dni : Dni + czas.Dni}; }

TDateTime Now() {
    const auto teraz = std::chrono::system_clock::now();
    const std::time_t sekundy = std::chrono::system_clock::to_time_t(teraz);
    const auto ms = std::chrono::duration_cast<std::chrono::milliseconds>(teraz.time_since_epoch()).count() % 1000;
    std::tm czesci{};
    localtime_r(&sekundy, &czesci);
    return EncodeDate(czesci.tm_year + 1900, czesci.tm_mon + 1, czesci.tm_mday)
        .OGodzinie(EncodeTime(czesci.tm_hour, czesci.tm_min, std::min(czesci.tm_sec, 59), int(ms)));
}

// Years are counted from March here, so that the leap day is the last one and the months before it are regular.
std::optional<TDateTime> TryEncodeDate(int rok, int miesiac, int dzien) {
    if (rok < 1 || rok > 9999 || miesiac < 1 || miesiac > 12 || dzien < 1 || dzien > DaysInAMonth(rok, miesiac))
        return {};
    const int rokOdMarca = miesiac > 2 ? rok : rok - 1;
    const int dzienRoku = (153 * ((miesiac + 9) % 12) + 2) / 5 + dzien - 1;
    const int przestepnych = rokOdMarca / 4 - rokOdMarca / 100 + rokOdMarca / 400;
    return TDateTime{double(rokOdMarca * 365 + przestepnych + dzienRoku - DniPrzedZerem)};
}

std::optional<TDateTime> TryEncodeTime(int godzina, int minuta, int sekunda, int milisekunda) {
    const auto miedzy = [](int liczba, int ile) { return liczba >= 0 && liczba < ile; };
    if (!miedzy(godzina, 24) || !miedzy(minuta, 60) || !miedzy(sekunda, 60) || !miedzy(milisekunda, 1000)) return {};
    return TDateTime{double(((godzina * 60 + minuta) * 60 + sekunda) * 1000 + milisekunda) / MsDnia};
}

TDateTime EncodeDate(int rok, int miesiac, int dzien) {
    const auto data = TryEncodeDate(rok, miesiac, dzien);
    if (!data) throw EConvertError(u"nie ma daty %1-%2-%3"_s.arg(rok).arg(miesiac).arg(dzien));
    return *data;
}

TDateTime EncodeTime(int godzina, int minuta, int sekunda, int milisekunda) {
    const auto czas = TryEncodeTime(godzina, minuta, sekunda, milisekunda);
    if (!czas)
        throw EConvertError(u"nie ma godziny %1:%2:%3.%4"_s.arg(godzina).arg(minuta).arg(sekunda).arg(milisekunda));
    return *czas;
}

TCzesciDaty DecodeDate(TDateTime data) {
    const int dzien = Rozloz(data).Dzien;
    if (dzien < PierwszyDzien || dzien > OstatniDzien) return {0, 0, 0};
    const int dni = dzien + DniPrzedZerem;
    const int dzienEry = dni % DniEry;
    const int rokEry = (dzienEry - dzienEry / 1460 + dzienEry / 36'524 - dzienEry / 146'096) / 365;
    const int dzienRoku = dzienEry - (365 * rokEry + rokEry / 4 - rokEry / 100);
    const int miesiacOdMarca = (5 * dzienRoku + 2) / 153;
    const int miesiac = miesiacOdMarca < 10 ? miesiacOdMarca + 3 : miesiacOdMarca - 9;
    return {dni / DniEry * 400 + rokEry + (miesiac <= 2), miesiac, dzienRoku - (153 * miesiacOdMarca + 2) / 5 + 1};
}

TCzesciCzasu DecodeTime(TDateTime data) {
    const int ms = Rozloz(data).Ms;
    return {ms / 3'600'000, ms / 60'000 % 60, ms / 1000 % 60, ms % 1000};
}

bool IsLeapYear(int rok) { return rok % 4 == 0 && (rok % 100 != 0 || rok % 400 == 0); }

int DaysInAMonth(int rok, int miesiac) {
    if (miesiac == 2) return IsLeapYear(rok) ? 29 : 28;
    return miesiac == 4 || miesiac == 6 || miesiac == 9 || miesiac == 11 ? 30 : 31;
}

int DayOfWeek(TDateTime data) { return ((Rozloz(data).Dzien - 1) % 7 + 7) % 7 + 1; }

TDateTime IncMonth(TDateTime data, int ile) {
    const auto [rok, miesiac, dzien] = DecodeDate(data);
    const int miesiace = rok * 12 + miesiac - 1 + ile;
    const int nowyRok = miesiace / 12;
    const int nowyMiesiac = miesiace % 12 + 1;
    const TDateTime czas{double(Rozloz(data).Ms) / MsDnia};
    return EncodeDate(nowyRok, nowyMiesiac, std::min(dzien, DaysInAMonth(nowyRok, nowyMiesiac))).OGodzinie(czas);
}
