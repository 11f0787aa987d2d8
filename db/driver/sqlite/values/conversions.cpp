/*
 * Converts stored values between the server's types and calculates with them. Przeksztalc picks
 * the way by what the variant holds, text, bytes, a whole number or a double, and a Null stays
 * Null. Results of whole types are checked by WZakresie, and amounts are counted in scaled
 * integers, so that no binary fraction creeps in. SposobPrzeksztalcenia only answers whether a
 * conversion is allowed; Przeksztalc does not ask it, so that is up to the caller.
 */
#include "db/driver/sqlite/values/conversions.h"
#include "db/driver/error_numbers.h"
#include <QLocale>
#include <QRegularExpression>
#include <QtEndian>
#include <cmath>

namespace {

// The value stays out of the message: errors are logged.
[[noreturn]] void ZglosBladKonwersji(TTypPolaBazy na) {
    throw EBladSterownika(JestTypemDaty(na) ? BladKonwersjiDaty : BladKonwersji,
        u"nie można przekształcić tekstu na typ "_s + NazwaTypuSerwera(na));
}

[[noreturn]] void ZglosPrzepelnienie(TTypPolaBazy typ) {
    throw EBladSterownika(BladPrzepelnienia, u"wartość nie mieści się w typie "_s + NazwaTypuSerwera(typ));
}

// SQLite may hold a whole amount or date as an integer.
double Ulamek(const TWartoscSQL& liczba) {
    const auto* calkowita = std::get_if<qint64>(&liczba);
    // Null, text or bytes here would end in std::bad_variant_access.
    return calkowita ? double(*calkowita) : std::get<double>(liczba);
}

// WZakresie holds the scaled amount to 64 bits, as ftCurrency falls into its last branch.
double Kwota(__int128_t skala) { return KwotaDoZapisu(Currency::ZeSkali(WZakresie(skala, ftCurrency))); }

// 2024-01-31, 20240131 or 01/31/2024; then, or alone, 10:05, 10:05:00, 10:05:00.5 or 10:05:00:500.
double DataZTekstu(const QString& tekst, TTypPolaBazy typ) {
    // (?| numbers its alternatives alike, so both forms that begin with the year fill groups 1 to
    // 3. The form that ends with it fills 4 to 6, and the time 7 to 11. As each part may be
    // absent, an empty text matches too and gives day zero.
    static const QRegularExpression wzorzec(
        uR"(\A(?:(?|(\d{4})[-/.](\d\d?)[-/.](\d\d?)|(\d{4})(\d\d)(\d\d)))"
        uR"(|(\d\d?)[-/.](\d\d?)[-/.](\d{4}))?)"
        uR"((?:(?:\A| +|T)(\d\d?):(\d\d?)(?::(\d\d?)(?:(\.\d{1,7})|:(\d{1,3}))?)?)?\z)"_s);
    const QRegularExpressionMatch czesci = wzorzec.match(tekst);
    const auto jest = [&](int nr) { return !czesci.capturedView(nr).isEmpty(); };
    const auto liczba = [&](int nr) { return czesci.capturedView(nr).toInt(); };
    // The month comes first in the third form: 01/31/2024 has 1, 31 and 2024 in groups 4 to 6.
    const auto dzien = jest(1) ? TryEncodeDate(liczba(1), liczba(2), liczba(3))
        : jest(4)              ? TryEncodeDate(liczba(6), liczba(4), liczba(5))
                               : TDateTime{DzienZeroSerwera};
    // Group 11 counts milliseconds, group 10 is a fraction: 10:05:00:5 is 5 ms past, 10:05:00.5
    // half a second.
    const auto pora = TryEncodeTime(liczba(7), liczba(8), liczba(9), liczba(11));
    // A failed match has only read zeros above, so it can be refused here together with dates and
    // times out of range.
    if (!czesci.hasMatch() || !dzien || !pora) ZglosBladKonwersji(typ);
    const double ulamekSekundy = std::min(czesci.capturedView(10).toDouble(), 0.999);  // 23:59:59.9999999 ends its day
    return WyrownajDate(dzien->Dni + pora->Dni + ulamekSekundy / 86'400, typ);
}

QString TekstDaty(double dni, TTypPolaBazy typ) {
    const TCzesciDaty data = DecodeDate(DataZZapisu(dni));
    const TCzesciCzasu czas = DecodeTime(DataZZapisu(dni));
    if (typ == ftDate) return QString::asprintf("%04d-%02d-%02d", data.Rok, data.Miesiac, data.Dzien);
    if (typ == ftTime)
        return QString::asprintf("%02d:%02d:%02d.%03d0000", czas.Godzina, czas.Minuta, czas.Sekunda, czas.Milisekunda);
    // Month names come from the C locale, whatever the user's language. The hour runs from 12
    // through 11: 0 gives 12, 13 gives 1.
    return QLocale::c().monthName(data.Miesiac, QLocale::ShortFormat)
        + QString::asprintf(" %2d %04d %2d:%02d%s", data.Dzien, data.Rok, (czas.Godzina + 11) % 12 + 1, czas.Minuta,
            czas.Godzina < 12 ? "AM" : "PM");
}

// The server's default: two places of an amount, six digits of a float.
QString TekstUlamka(double liczba, TTypPolaBazy typ) {
    if (JestTypemDaty(typ)) return TekstDaty(liczba, typ);
    if (typ == ftCurrency) {
        // Rounds half away from zero: 1.2350 is 12350 and gives 124, that is 1.24. The sign is
        // added apart and only when something is left, so -0.004 prints as 0.00.
        const qint64 grosze = (std::abs(KwotaZZapisu(liczba).Skala) + 50) / 100;
        return QString::asprintf("%s%lld.%02lld", liczba < 0 && grosze > 0 ? "-" : "", grosze / 100, grosze % 100);
    }
    QString tekst = QString::number(liczba, 'g', 6);
    // Widens an exponent of two digits to three: 1e+06 becomes 1e+006. The test of the size is for
    // texts like 1.5, where a missing e, -1, would equal 3 - 4.
    if (tekst.indexOf(u'e') == tekst.size() - 4 && tekst.size() > 4) tekst.insert(tekst.size() - 2, u'0');
    return tekst;
}

TWartoscSQL ZUlamka(double liczba, TTypPolaBazy z, TTypPolaBazy na) {
    if (JestTypemTekstu(na)) return TekstUlamka(liczba, z);
    // Numbers count from 1900-01-01 and stored dates from two days earlier, so the number 0
    // becomes 2. The next line goes the other way.
    if (JestTypemDaty(na)) return WyrownajDate(z == ftDate || z == ftDateTime ? liczba : liczba + DzienZeroSerwera, na);
    if (JestTypemDaty(z)) liczba -= DzienZeroSerwera;
    if (na == ftCurrency) return KwotaDoZapisu(KwotaZZapisu(liczba));
    if (na == ftBoolean) return qint64(liczba != 0);
    // Must come before the cast below, which is undefined for infinity or a value too great for
    // the integer. The bound 1e19 is loose; WZakresie checks the exact one.
    if (!std::isfinite(liczba) || (na != ftFloat && std::abs(liczba) > 1e19)) ZglosPrzepelnienie(na);
    if (na == ftFloat) return liczba;
    // A float is cut and an amount or date rounded: 2.7 as a float gives 2, as an amount 3.
    return WZakresie(__int128_t(z == ftFloat ? liczba : std::round(liczba)), na);
}

int BajtowCalkowitej(TTypPolaBazy typ) {
    return typ == ftLargeint ? 8 : typ == ftSmallint ? 2 : typ == ftBoolean ? 1 : 4;
}

TWartoscSQL ZCalkowitej(qint64 liczba, TTypPolaBazy z, TTypPolaBazy na) {
    if (JestTypemTekstu(na)) return QString::number(liczba);
    if (JestTypemCalkowitym(na)) return WZakresie(liczba, na);
    if (na != ftBlob) return ZUlamka(double(liczba), ftFloat, na);
    // The highest byte goes first, and only as many as the source type has: a Smallint 258 gives
    // 01 02.
    QByteArray bajty(sizeof liczba, 0);
    qToBigEndian(liczba, bajty.data());
    return bajty.last(BajtowCalkowitej(z));
}

// By its digits: the double nearest to 1.00005 lies below the half.
double KwotaZTekstu(const QString& liczba) {
    // The place of the fifth decimal, the one that decides the rounding. Without a point it comes
    // to 4, and with an exponent the digits would not be where they seem.
    const qsizetype piata = liczba.indexOf(u'.') + 5;
    if (piata < 5 || piata >= liczba.size() || liczba.contains(u'e', Qt::CaseInsensitive))
        return KwotaDoZapisu(KwotaZZapisu(liczba.toDouble()));
    // The sign is read from the text, as -0.0000 has lost it once it is a number. 1.00005 gives
    // 10000 + 1, that is 1.0001.
    const int reszta = liczba[piata] < u'5' ? 0 : liczba.startsWith(u'-') ? -1 : 1;
    return Kwota(KwotaZZapisu(liczba.first(piata).toDouble()).Skala + reszta);
}

TWartoscSQL LiczbaZTekstu(const QString& tekst, TTypPolaBazy na) {
    if (tekst.isEmpty()) return ZCalkowitej(0, ftInteger, na);
    if (na == ftBoolean && tekst.compare(u"true", Qt::CaseInsensitive) == 0) return qint64(1);
    if (na == ftBoolean && tekst.compare(u"false", Qt::CaseInsensitive) == 0) return qint64(0);
    bool udane = false;
    if (JestTypemCalkowitym(na)) {
        // Takes no fraction or exponent: 1.5 is an error of conversion. So is a number beyond 64
        // bits, while one that merely exceeds the target type is an overflow.
        if (const qint64 liczba = tekst.toLongLong(&udane); udane) return WZakresie(liczba, na);
    } else if (const double liczba = tekst.toDouble(&udane); udane && std::isfinite(liczba)) {
        return na == ftCurrency ? KwotaZTekstu(tekst) : ZUlamka(liczba, ftFloat, na);
    }
    ZglosBladKonwersji(na);
}

TWartoscSQL ZTekstu(const QString& tekst, TTypPolaBazy z, TTypPolaBazy na) {
    if (JestTypemTekstu(na)) return JestTypem8Bitowym(na) ? TekstDo8Bitow(tekst) : tekst;
    if (JestTypemDaty(na)) return DataZTekstu(tekst.trimmed(), na);
    if (na != ftBlob) return LiczbaZTekstu(tekst.trimmed(), na);
    // Bytes of the code page for an 8-bit type, otherwise UTF-16 with the low byte first: ab gives
    // 61 00 62 00.
    if (JestTypem8Bitowym(z)) return StringNaPolskiAnsi(tekst);
    QByteArray bajty(tekst.size() * 2, 0);
    qToLittleEndian<quint16>(tekst.utf16(), tekst.size(), bajty.data());
    return bajty;
}

qint64 CalkowitaZBajtow(const QByteArray& bajty, TTypPolaBazy na) {
    quint64 liczba = 0;
    for (const char bajt : bajty)
        liczba = liczba << 8 | uchar(bajt);
    if (na == ftBoolean) return liczba != 0;
    // The narrowing cast brings back the sign: FF FF is -1 as a Smallint. Bytes missing at the
    // front count as zeros, so a lone FF is 255.
    return na == ftSmallint ? qint16(liczba) : na == ftLargeint ? qint64(liczba) : qint32(liczba);
}

TWartoscSQL ZBajtow(const QByteArray& bajty, TTypPolaBazy na) {
    if (na == ftBlob) return bajty;
    if (JestTypemCalkowitym(na)) return CalkowitaZBajtow(bajty.right(BajtowCalkowitej(na)), na);
    if (JestTypem8Bitowym(na)) return PolskiAnsiNaString(bajty);
    QString tekst((bajty.size() + 1) / 2, QChar());
    qFromLittleEndian<quint16>(bajty.constData(), tekst.size(), tekst.data());  // an odd one ends in the array's zero
    return tekst;
}

template<class T> T Dzialanie(T a, char dzialanie, T b) {
    if (dzialanie == '+') return a + b;
    if (dzialanie == '-') return a - b;
    if (dzialanie == '*') return a * b;
    if (b == 0) throw EBladSterownika(BladDzieleniaPrzezZero, u"dzielenie przez zero"_s);
    // The quotient is cut towards zero, so a remainder has the sign of a: -7 % 3 is -1, and 7.5 %
    // 2 is 1.5.
    return dzialanie == '/' ? a / b : a - T(__int128_t(a / b)) * b;
}

// Exact. As on the server, a product is rounded and a quotient cut.
double ObliczKwote(__int128_t a, char dzialanie, __int128_t b) {
    // Scaling a first keeps the scale of the quotient: 1 / 3 is 10000 * 10000 / 30000 = 3333, or
    // 0.3333.
    const __int128_t wynik = Dzialanie(dzialanie == '/' ? a * Currency::Jednostka : a, dzialanie, b);
    if (dzialanie != '*') return Kwota(wynik);
    // A product carries the scale twice. Half a unit, with the sign of the product, is added
    // before one scale is divided out: 150 * 100 gives 2, not 1.
    return Kwota((wynik + (wynik < 0 ? -1 : 1) * Currency::Jednostka / 2) / Currency::Jednostka);
}

}  // namespace

qint64 WZakresie(__int128_t liczba, TTypPolaBazy typ) {
    if (typ == ftBoolean) return liczba != 0;
    // A number fits when narrowing leaves it unchanged: 40000 as qint16 turns into -25536, so it
    // is refused.
    const bool miesciSie = typ == ftSmallint   ? liczba == qint16(liczba)
        : typ == ftWord                        ? liczba == quint16(liczba)
        : typ == ftInteger || typ == ftAutoInc ? liczba == qint32(liczba)
                                               : liczba == qint64(liczba);
    if (!miesciSie) ZglosPrzepelnienie(typ);
    return qint64(liczba);
}

// The order of the tests matters, as each relies on those above it. The answer depends on
// direction: text becomes an amount by itself, an amount becomes text only when asked.
TSposobPrzeksztalcenia SposobPrzeksztalcenia(TTypPolaBazy z, TTypPolaBazy na) {
    const auto jesli = [](bool mozna, TSposobPrzeksztalcenia sposob = spSamoczynny) {
        return mozna ? sposob : spZaden;
    };
    const bool zTekstu = JestTypemTekstu(z), naTekst = JestTypemTekstu(na);
    if (z == na || z == ftUnknown) return spSamoczynny;
    if (z == ftFmtMemo) return jesli(naTekst || na == ftBlob, spJawny);
    if (na == ftFmtMemo) return jesli(zTekstu || z == ftBlob);
    if (zTekstu) return na == ftBlob ? spJawny : spSamoczynny;
    if (naTekst) return z == ftCurrency ? spJawny : spSamoczynny;
    if (z == ftBlob || na == ftBlob) return jesli(JestTypemCalkowitym(z == ftBlob ? na : z));
    if (z == ftDate || z == ftTime) return jesli(na == ftDateTime);
    if (na == ftDate || na == ftTime) return jesli(z == ftDateTime);
    return z == ftDateTime ? spJawny : spSamoczynny;
}

TWartoscSQL Przeksztalc(const TWartoscSQL& wartosc, TTypPolaBazy z, TTypPolaBazy na) {
    if (std::holds_alternative<std::monostate>(wartosc)) return {};
    if (const auto* tekst = std::get_if<QString>(&wartosc)) return ZTekstu(*tekst, z, na);
    if (const auto* bajty = std::get_if<QByteArray>(&wartosc)) return ZBajtow(*bajty, na);
    // Asks the type, not the variant: an amount or date held as an integer has to go on to Ulamek.
    if (JestTypemCalkowitym(z)) return ZCalkowitej(std::get<qint64>(wartosc), z, na);
    return ZUlamka(Ulamek(wartosc), z, na);
}

TWartoscSQL Oblicz(const TWartoscSQL& a, char dzialanie, const TWartoscSQL& b, TTypPolaBazy typ) {
    // In 128 bits a product of two 64-bit numbers cannot overflow before WZakresie sees it.
    if (JestTypemCalkowitym(typ))
        return WZakresie(Dzialanie<__int128_t>(std::get<qint64>(a), dzialanie, std::get<qint64>(b)), typ);
    const double x = Ulamek(a), y = Ulamek(b);
    if (typ == ftCurrency) return ObliczKwote(KwotaZZapisu(x).Skala, dzialanie, KwotaZZapisu(y).Skala);
    // The second date is turned into a number of days. Dates five days apart give 7, the date that
    // stands for the number 5.
    if (typ == ftDateTime) return WyrownajDate(Dzialanie(x, dzialanie, y - DzienZeroSerwera));
    // Float to float changes nothing, but refuses an infinite result.
    return ZUlamka(Dzialanie(x, dzialanie, y), ftFloat, ftFloat);
}
