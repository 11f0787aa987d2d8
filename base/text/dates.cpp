#include "base/text/dates.h"
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "base/text/numbers.h"
#include <QDateTime>
#include <chrono>

constexpr qint64 MsWDniu = 24LL * 60 * 60 * 1000;

quint64 DajCzasMs64() {
    using namespace std::chrono;
    return quint64(duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count());
}

bool CzyJestData(TDateTime chwila) { return std::trunc(chwila.Dni) != 0; }
bool CzyJestCzas(TDateTime chwila) { return std::trunc(chwila.Dni) != chwila.Dni; }

TDateTime DzienWgReguly(int rok, int miesiac, int tydzien, int dzienTygodnia) {
    if (tydzien < 1 || tydzien > 5) return {};
    const TDateTime pierwszy = EncodeDate(rok, miesiac, 1);
    if (tydzien < 5) return {pierwszy.Dni + (dzienTygodnia - DayOfWeek(pierwszy) + 7) % 7 + 7 * (tydzien - 1)};
    const TDateTime ostatni{pierwszy.Dni + DaysInAMonth(rok, miesiac) - 1};
    return {ostatni.Dni - (DayOfWeek(ostatni) - dzienTygodnia + 7) % 7};
}

TDateTime DataPrzejscia(const TPrzejscieCzasu& przejscie, int rok) {
    if (przejscie.Miesiac == 0 || (przejscie.Rok != 0 && przejscie.Rok != rok)) return {};
    const TDateTime dzien = przejscie.Rok == 0
        ? DzienWgReguly(rok, przejscie.Miesiac, przejscie.Dzien, przejscie.DzienTygodnia + 1)
        : EncodeDate(rok, przejscie.Miesiac, przejscie.Dzien);
    const TDateTime pora = EncodeTime(przejscie.Godzina, przejscie.Minuta, przejscie.Sekunda, przejscie.Milisekunda);
    return {dzien.Dni + pora.Dni};
}

TDateTime CzasLokalnyNaUTC(TDateTime lokalny, const QTimeZone& strefa) {
    const auto zegar = qint64(std::round((lokalny.Dni - EncodeDate(1970, 1, 1).Dni) * MsWDniu));
    const auto przesuniecie = [&strefa](qint64 utc) {
        return strefa.offsetFromUtc(QDateTime::fromMSecsSinceEpoch(utc, Qt::UTC)) * 1000;
    };
    const int dzienWczesniej = przesuniecie(zegar - MsWDniu);
    return {lokalny.Dni - przesuniecie(zegar - dzienWczesniej) / double(MsWDniu)};
}

namespace {

// By grammatical case.
struct TSlowo {
    std::array<QStringView, 7> Pojedyncze;
    std::array<QStringView, 7> Mnogie;

    QStringView DlaLiczby(int liczba, TPrzypadekRzeczownika przypadek) const {
        const bool jakDopelniacz = przypadek == pMianownik || przypadek == pBiernik;  // 5 godzin, but 5 godzinom
        return OdmianaWgLiczby(
            liczba, Pojedyncze[przypadek], Mnogie[przypadek], Mnogie[jakDopelniacz ? pDopelniacz : przypadek]);
    }
    QString ZLiczba(int liczba, TPrzypadekRzeczownika przypadek) const {
        return Format(u"%d %s", {liczba, DlaLiczby(liczba, przypadek)});
    }
};

constexpr TSlowo Godzina = {{u"godzina", u"godziny", u"godzinie", u"godzinę", u"godziną", u"godzinie", u"godzino"},
    {u"godziny", u"godzin", u"godzinom", u"godziny", u"godzinami", u"godzinach", u"godziny"}};
constexpr TSlowo Minuta = {{u"minuta", u"minuty", u"minucie", u"minutę", u"minutą", u"minucie", u"minuto"},
    {u"minuty", u"minut", u"minutom", u"minuty", u"minutami", u"minutach", u"minuty"}};
constexpr TSlowo Dzien = {{u"dzień", u"dnia", u"dniowi", u"dzień", u"dniem", u"dniu", u"dniu"},
    {u"dni", u"dni", u"dniom", u"dni", u"dniami", u"dniach", u"dni"}};
constexpr TSlowo Tydzien = {
    {u"tydzień", u"tygodnia", u"tygodniowi", u"tydzień", u"tygodniem", u"tygodniu", u"tygodniu"},
    {u"tygodnie", u"tygodni", u"tygodniom", u"tygodnie", u"tygodniami", u"tygodniach", u"tygodnie"}};
constexpr TSlowo Miesiac = {
    {u"miesiąc", u"miesiąca", u"miesiącowi", u"miesiąc", u"miesiącem", u"miesiącu", u"miesiącu"},
    {u"miesiące", u"miesięcy", u"miesiącom", u"miesiące", u"miesiącami", u"miesiącach", u"miesiące"}};
constexpr TSlowo Rok = {{u"rok", u"roku", u"rokowi", u"rok", u"rokiem", u"roku", u"roku"},
    {u"lata", u"lat", u"latom", u"lata", u"latami", u"latach", u"lata"}};

}  // namespace

QString OpisCzasuTrwania(TPrzypadekRzeczownika przypadek, double dni) {
    if (dni < 0) return u"???"_s;
    const auto wszystkieMs = qint64(std::round(dni * MsWDniu));
    const TOpisDni opisDni = OpisLiczbyDni(int(wszystkieMs / MsWDniu), przypadek);
    const int reszta = int(wszystkieMs % MsWDniu);
    if (opisDni.BezCzasu || reszta == 0) return opisDni.Tekst;

    const int godziny = reszta / 3'600'000;
    const int minuty = reszta / 60'000 % 60;
    const int sekundy = reszta / 1000 % 60;
    const int ms = reszta % 1000;
    QStringList czesci;
    if (!opisDni.Tekst.isEmpty()) czesci += opisDni.Tekst;
    if (godziny > 0) czesci += minuty > 0 ? u"%1 godz."_s.arg(godziny) : Godzina.ZLiczba(godziny, przypadek);
    if (minuty > 0) czesci += godziny > 0 ? u"%1 min."_s.arg(minuty) : Minuta.ZLiczba(minuty, przypadek);
    if (opisDni.Tekst.isEmpty() && godziny == 0 && (sekundy > 0 || ms > 100)) {
        const double dokladne = sekundy + ms / 1000.0;
        czesci += (minuty > 0 ? QString::number(sekundy) : FormatFloat(u"0.0", dokladne, UstawieniaUzytkownika()))
            + u" sek."_s;
    }
    if (czesci.isEmpty()) czesci += u"%1 msek."_s.arg(ms);
    return czesci.join(u' ');
}

QString FormatujCzasMs(quint32 milisekundy, TPrzypadekRzeczownika przypadek) {
    return OpisCzasuTrwania(przypadek, milisekundy / double(MsWDniu));
}

TOpisDni OpisLiczbyDni(int dni, TPrzypadekRzeczownika przypadek) {
    if (dni == 0) return {};
    if (dni == 7) return {Tydzien.Pojedyncze[przypadek].toString()};
    if (dni < 14) return {Dzien.ZLiczba(dni, przypadek)};
    if (dni < 30) return {Tydzien.ZLiczba(dni / 7, przypadek), dni % 7 != 0};
    if (dni <= 365) {
        const int miesiace = qRound(dni / 30.5);
        if (miesiace == 1) return {Miesiac.Pojedyncze[przypadek].toString(), true};
        return {Miesiac.ZLiczba(miesiace, przypadek) + u' ', true};
    }
    const QString lata = Rok.ZLiczba(dni / 365, przypadek);
    if (dni % 365 <= 20) return {lata};
    const TOpisDni reszta = OpisLiczbyDni(dni % 365, pMianownik);
    return {Format(u"%s i %s", {lata, reszta.Tekst}), reszta.BezCzasu};
}

QString DwieCyfryRoku(int rok) { return QString::number(quint16(rok)).mid(2, 2); }

std::optional<TRozpoznanaData> RozpoznajDate(QStringView tekst, const TFormatSettings& ustawienia) {
    if (const std::optional<TDateTime> data = TryStrToDate(tekst, ustawienia)) {
        if (data->Dni < 0) return std::nullopt;
        return TRozpoznanaData{*data};
    }
    const auto separator = std::ranges::find_if_not(tekst, JestCyfra);
    if (separator == tekst.end()) return std::nullopt;
    const bool odRoku = separator - tekst.begin() == 4;
    const auto liczba = [tekst](int pozycja, int ileCyfr) {
        const QStringView cyfry = tekst.mid(pozycja, ileCyfr);
        return SameCyfry(cyfry) ? cyfry.toInt() : -1;
    };

    int rok = -1;
    int miesiac = -1;
    int dzien = 1;
    switch (tekst.size()) {
    case 4:
    case 5:
        rok = liczba(0, 2);
        if (rok >= 0) rok += rok < 50 ? 2000 : 1900;
        miesiac = liczba(3, 2);
        break;
    case 6:
    case 7:
        rok = odRoku ? liczba(0, 4) : liczba(3, 4);
        miesiac = odRoku ? liczba(5, 2) : liczba(0, 2);
        break;
    case 10:
        rok = odRoku ? liczba(0, 4) : liczba(6, 4);
        miesiac = odRoku ? liczba(5, 2) : liczba(3, 2);
        dzien = odRoku ? liczba(8, 2) : liczba(0, 2);
        break;
    }
    if (rok < 1950 || rok > 2100) return std::nullopt;
    const std::optional<TDateTime> data = TryEncodeDate(rok, miesiac, dzien);
    if (!data) return std::nullopt;
    return TRozpoznanaData{*data, tekst.size() < 10};
}

void PrzesunOkres(TDateTime& dataOd, TDateTime& dataDo, bool wPrzod) {
    const TDateTime nastepny{dataDo.Dni + 1};
    if (DecodeDate(dataOd).Dzien != 1 || nastepny != IncMonth(dataOd)) {
        const double dni = wPrzod ? nastepny.Dni - dataOd.Dni : dataOd.Dni - nastepny.Dni;
        dataOd.Dni += dni;
        dataDo.Dni += dni;
    } else if (wPrzod) {
        dataOd = nastepny;
        dataDo = {IncMonth(nastepny).Dni - 1};
    } else {
        dataDo = {dataOd.Dni - 1};
        dataOd = IncMonth(dataOd, -1);
    }
}
