#include "base/core/number_text.h"
#include "base/core/digits.h"
#include "base/core/errors.h"
#include "base/core/text_cuts.h"
#include <QVarLengthArray>
#include <charconv>
#include <cmath>
#include <limits>

static bool Odstep(QChar znak) { return znak <= u' '; }

static bool Iks(QStringView tekst) { return tekst.startsWith(u'x') || tekst.startsWith(u'X'); }

static qsizetype PrzedrostekSzesnastkowej(QStringView tekst) {
    if (tekst.startsWith(u'$') || Iks(tekst)) return 1;
    return tekst.startsWith(u'0') && Iks(tekst.sliced(1)) ? 2 : 0;
}

template<class T> static std::optional<T> Calkowicie(QStringView tekst) {
    while (!tekst.isEmpty() && Odstep(tekst[0]))
        tekst = tekst.sliced(1);
    const bool minus = tekst.startsWith(u'-');
    if (minus || tekst.startsWith(u'+')) tekst = tekst.sliced(1);

    const qsizetype przedrostek = PrzedrostekSzesnastkowej(tekst);
    const uint podstawa = przedrostek ? 16 : 10;
    tekst = tekst.sliced(przedrostek);

    // A hexadecimal number may use the bit of the sign: $FFFFFFFF is -1.
    using TBezZnaku = std::make_unsigned_t<T>;
    const auto najwieksza = podstawa == 16 ? std::numeric_limits<TBezZnaku>::max()
                                           : TBezZnaku(std::numeric_limits<T>::max()) + (minus && std::is_signed_v<T>);
    TBezZnaku liczba = 0;
    for (const QChar znak : tekst) {
        const uint cyfra = CyfraSzesnastkowa(znak);
        if (cyfra >= podstawa || liczba > (najwieksza - cyfra) / podstawa) return {};
        liczba = liczba * podstawa + cyfra;
    }
    if (tekst.isEmpty() || (minus && std::is_unsigned_v<T> && liczba)) return {};
    return T(minus ? 0 - liczba : liczba);
}

std::optional<int> TryStrToInt(QStringView tekst) { return Calkowicie<int>(tekst); }
std::optional<uint> TryStrToUInt(QStringView tekst) { return Calkowicie<uint>(tekst); }
std::optional<qint64> TryStrToInt64(QStringView tekst) { return Calkowicie<qint64>(tekst); }
std::optional<quint64> TryStrToUInt64(QStringView tekst) { return Calkowicie<quint64>(tekst); }

static QString NieCalkowita() { return u"'%1' is not a valid integer value"_s; }
static QString NieLiczba() { return u"'%1' is not a valid floating point value"_s; }

int StrToInt(QStringView tekst) { return LubBlad(TryStrToInt(tekst), tekst, NieCalkowita()); }
uint StrToUInt(QStringView tekst) { return LubBlad(TryStrToUInt(tekst), tekst, NieCalkowita()); }
qint64 StrToInt64(QStringView tekst) { return LubBlad(TryStrToInt64(tekst), tekst, NieCalkowita()); }
quint64 StrToUInt64(QStringView tekst) { return LubBlad(TryStrToUInt64(tekst), tekst, NieCalkowita()); }

QString IntToHex(quint64 liczba, int cyfr) { return QString::number(liczba, 16).toUpper().rightJustified(cyfr, u'0'); }

// The text as from_chars wants it; empty when it holds a character that no number has.
using TBajtyLiczby = QVarLengthArray<char, 64>;
static TBajtyLiczby BajtyLiczby(QStringView tekst, QChar separator) {
    TBajtyLiczby bajty;
    tekst = tekst.trimmed();
    if (tekst.startsWith(u'+') && !tekst.startsWith(u"+-")) tekst = tekst.sliced(1);
    for (const QChar znak : tekst) {
        if (znak == separator) {
            bajty.append('.');
        } else if ((znak >= u'0' && znak <= u'9') || znak == u'e' || znak == u'E' || znak == u'-' || znak == u'+') {
            bajty.append(char(znak.unicode()));
        } else {
            return {};
        }
    }
    return bajty;
}

static std::optional<double> Zmiennoprzecinkowo(const TBajtyLiczby& bajty) {
    double liczba = 0;
    const auto [koniec, blad] = std::from_chars(bajty.begin(), bajty.end(), liczba);
    if (blad != std::errc() || koniec != bajty.end()) return {};
    return liczba;
}

std::optional<double> TryStrToFloat(QStringView tekst, const TFormatSettings& ustawienia) {
    return Zmiennoprzecinkowo(BajtyLiczby(tekst, ustawienia.DecimalSeparator));
}

static std::optional<Currency> Kwota(double liczba) {
    const double skala = std::nearbyint(liczba * Currency::Jednostka);
    if (!(std::abs(skala) < 0x1p63)) return {};
    return Currency::ZeSkali(qint64(skala));
}

Currency Currency::ZDouble(double liczba) {
    const auto kwota = Kwota(liczba);
    if (!kwota) throw EConvertError(u"kwota poza zakresem: "_s + FloatToStr(liczba, UstawieniaProgramu()));
    return *kwota;
}

void Currency::ZglosPozaZakresem() { throw EConvertError(u"kwota poza zakresem"_s); }

std::optional<Currency> TryStrToCurr(QStringView tekst, const TFormatSettings& ustawienia) {
    const TBajtyLiczby bajty = BajtyLiczby(tekst, ustawienia.DecimalSeparator);
    const auto liczba = Zmiennoprzecinkowo(bajty);
    if (!liczba) return {};

    // Straight from the digits: a double holds only 15 of the 19.
    const bool minus = bajty[0] == '-';
    const quint64 najwieksza = quint64(std::numeric_limits<qint64>::max()) + minus;
    quint64 skala = 0;
    int dalsze = 0;  // of the digits behind the fourth decimal: 1 below a half, 2 a half, 3 above
    const char* const koniec = std::ranges::find_if(bajty, [](char znak) { return znak == 'e' || znak == 'E'; });
    qint64 wykladnik = 0;
    if (koniec != bajty.end()) std::from_chars(koniec + (koniec[1] == '+' ? 2 : 1), bajty.end(), wykladnik);
    // How many decimals were taken before the next digit; below 0 it stands in the whole part.
    const qint64 calych = std::find(bajty.begin(), koniec, '.') - bajty.begin() - minus;
    qint64 ulamkowych = -calych - std::clamp<qint64>(wykladnik, -1'000'000, 1'000'000);
    if (*liczba == 0) return Currency();
    for (const char znak : std::span(bajty.begin(), koniec)) {
        if (znak == '-' || znak == '.') continue;
        const int cyfra = znak - '0';
        if (ulamkowych < 4) {
            if (skala > (najwieksza - cyfra) / 10) return {};
            skala = skala * 10 + cyfra;
        } else if (ulamkowych == 4) {
            dalsze = cyfra > 5 ? 3 : cyfra == 5 ? 2 : cyfra > 0 ? 1 : 0;
        } else if (cyfra > 0 && dalsze % 2 == 0) {
            ++dalsze;
        }
        ++ulamkowych;
    }
    for (; ulamkowych < 4; ++ulamkowych) {
        if (skala > najwieksza / 10) return {};
        skala *= 10;
    }
    if (dalsze == 3 || (dalsze == 2 && skala % 2 == 1)) {
        if (skala == najwieksza) return {};
        ++skala;
    }
    return Currency::ZeSkali(qint64(minus ? 0 - skala : skala));
}

double StrToFloat(QStringView tekst, const TFormatSettings& ustawienia) {
    return LubBlad(TryStrToFloat(tekst, ustawienia), tekst, NieLiczba());
}

Currency StrToCurr(QStringView tekst, const TFormatSettings& ustawienia) {
    return LubBlad(TryStrToCurr(tekst, ustawienia), tekst, NieLiczba());
}

TCyfry::TCyfry(bool minus, quint64 liczba, int ulamkowych) : Minus(minus) {
    Ile = int(std::to_chars(std::begin(FCyfry), std::end(FCyfry), liczba).ptr - FCyfry);
    Calkowitych = Ile - ulamkowych;
    Oczysc();
}

TCyfry::TCyfry(double liczba) : Minus(std::signbit(liczba)) {
    if (!std::isfinite(liczba)) {
        Nazwa = std::isnan(liczba) ? u"NAN" : Minus ? u"-INF" : u"INF";
        return;
    }
    constexpr double Najwieksza = 1.79769313486231e308;  // a larger one would be rounded beyond what can be read
    const double modul = std::min(std::abs(liczba), Najwieksza);
    if (modul < 1e11) {  // most numbers are counts and amounts, whose digits are found quickly
        const double skala = std::nearbyint(modul * Currency::Jednostka);
        if (skala / Currency::Jednostka == modul) {
            *this = TCyfry(Minus, quint64(skala), 4);
            return;
        }
    }
    char tekst[32];  // 1.23456789012345e+67
    const auto koniec = std::to_chars(std::begin(tekst), std::end(tekst), modul, std::chars_format::scientific, 14).ptr;
    FCyfry[0] = tekst[0];
    std::copy_n(tekst + 2, 14, FCyfry + 1);
    Ile = 15;
    int wykladnik = 0;
    std::from_chars(tekst + 18, koniec, wykladnik);
    Calkowitych = (tekst[17] == '-' ? -wykladnik : wykladnik) + 1;
    Oczysc();
}

void TCyfry::Oczysc() {
    while (Ile > 0 && FCyfry[Ile - 1] == '0')
        --Ile;
    if (Ile > 0) return;
    Minus = false;
    Calkowitych = 0;
}

void TCyfry::Zaokraglij(int ileCyfr) {
    if (ileCyfr >= Ile || Nazwa) return;
    const bool wGore = ileCyfr >= 0 && FCyfry[ileCyfr] >= '5';
    Ile = std::max(ileCyfr, 0);
    if (!wGore) return Oczysc();
    while (Ile > 0 && FCyfry[Ile - 1] == '9')
        --Ile;
    if (Ile > 0) {
        ++FCyfry[Ile - 1];
    } else {
        FCyfry[Ile++] = '1';
        ++Calkowitych;
    }
}

namespace {

// Longer than any number in the general form.
class TBuforLiczby {
public:
    void Dopisz(QChar znak) { FZnaki[FIle++] = znak; }
    void DopiszCyfry(const TCyfry& liczba, int od, int przed) {
        for (int i = od; i < przed; ++i)
            Dopisz(liczba.Cyfra(i));
    }
    QString Tekst() const { return QString(FZnaki, FIle); }

private:
    QChar FZnaki[48];
    int FIle = 0;
};

}  // namespace

static QString Ogolnie(const TCyfry& liczba, const TFormatSettings& ustawienia) {
    TBuforLiczby tekst;
    if (liczba.Minus) tekst.Dopisz(u'-');
    const int calkowitych = std::max(liczba.Calkowitych, 0);
    if (calkowitych == 0) tekst.Dopisz(u'0');
    tekst.DopiszCyfry(liczba, 0, calkowitych);
    if (liczba.Ile > liczba.Calkowitych) {
        tekst.Dopisz(ustawienia.DecimalSeparator);
        tekst.DopiszCyfry(liczba, liczba.Calkowitych, liczba.Ile);
    }
    return tekst.Tekst();
}

static QString Wykladniczo(const TCyfry& liczba, int precyzja, int cyfrWykladnika, const TFormatSettings& ustawienia) {
    const int wykladnik = liczba.Zero() ? 0 : liczba.Calkowitych - 1;
    QString tekst = liczba.Minus ? u"-"_s : QString();
    for (int i = 0; i < precyzja; ++i) {
        if (i == 1) tekst += ustawienia.DecimalSeparator;
        tekst += liczba.Cyfra(i);
    }
    tekst += wykladnik < 0 ? u"E-" : cyfrWykladnika > 1 ? u"E+" : u"E";
    return tekst + QString::number(std::abs(wykladnik)).rightJustified(cyfrWykladnika, u'0');
}

// Digits around the decimal point, at least one before it.
static QString Stale(const TCyfry& liczba, int precyzja, bool tysiace, const TFormatSettings& ustawienia) {
    QString tekst;
    const int calkowitych = std::max(liczba.Calkowitych, 1);
    tekst.reserve(calkowitych + calkowitych / 3 + precyzja + 1);
    for (int zostalo = calkowitych; zostalo > 0; --zostalo) {
        tekst += liczba.Cyfra(liczba.Calkowitych - zostalo);
        if (tysiace && zostalo > 1 && zostalo % 3 == 1) tekst += ustawienia.ThousandSeparator;
    }
    if (precyzja > 0) tekst += ustawienia.DecimalSeparator;
    for (int i = 0; i < precyzja; ++i)
        tekst += liczba.Cyfra(liczba.Calkowitych + i);
    return tekst;
}

// 1 stands for the amount, $ for the currency. The settings hold the index.
constexpr const char16_t* WzoryKwot[] = {u"$1", u"1$", u"$ 1", u"1 $"};
constexpr const char16_t* WzoryKwotUjemnych[] = {u"($1)", u"-$1", u"$-1", u"$1-", u"(1$)", u"-1$", u"1-$", u"1$-",
    u"-1 $", u"-$ 1", u"1 $-", u"$ 1-", u"$ -1", u"1- $", u"($ 1)", u"(1 $)"};

static QString ZWaluta(const QString& kwota, bool minus, const TFormatSettings& ustawienia) {
    const QStringView wzor =
        minus ? WzoryKwotUjemnych[ustawienia.NegCurrFormat & 15] : WzoryKwot[ustawienia.CurrencyFormat & 3];
    QString tekst;
    for (const QChar znak : wzor) {
        if (znak == u'1') {
            tekst += kwota;
        } else if (znak == u'$') {
            tekst += ustawienia.CurrencyString;
        } else {
            tekst += znak;
        }
    }
    return tekst;
}

QString FloatToStrF(TPostacLiczby postac, TCyfry liczba, int precyzja, const TFormatSettings& ustawienia) {
    if (liczba.Nazwa) return QStringView(liczba.Nazwa).toString();
    if (postac == plOgolna || postac == plWykladnicza) {
        precyzja = std::clamp(precyzja, 1, 19);
        liczba.Zaokraglij(precyzja);
        if (postac == plWykladnicza) return Wykladniczo(liczba, precyzja, 3, ustawienia);
        if (liczba.Calkowitych > precyzja || liczba.Calkowitych < -3)
            return Wykladniczo(liczba, liczba.Ile, 1, ustawienia);
        return Ogolnie(liczba, ustawienia);
    }
    liczba.ZaokraglijDoMiejsc(precyzja);
    const QString tekst = Stale(liczba, precyzja, postac != plStala, ustawienia);
    if (postac == plWaluta) return ZWaluta(tekst, liczba.Minus, ustawienia);
    return liczba.Minus ? u'-' + tekst : tekst;
}

QString FloatToStr(double liczba, const TFormatSettings& ustawienia) {
    return FloatToStrF(plOgolna, liczba, 15, ustawienia);
}

QString CurrToStr(Currency kwota, const TFormatSettings& ustawienia) {
    return FloatToStrF(plOgolna, kwota, 19, ustawienia);
}
