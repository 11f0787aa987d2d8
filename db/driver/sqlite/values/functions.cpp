/*
 * Gives an SQLite connection the functions, the aggregate and the collations that translated
 * queries call. SQLite enters through Wywolaj, which answers Null for a Null argument, runs the
 * function found in the user data and hands its result to UstawWynik. Errors leave as exceptions
 * inside, and as a message with a marker and a number outside; BladFunkcji takes that message
 * apart again. The functions must be registered on a connection before a query there uses them.
 */
#include "db/driver/sqlite/values/functions.h"
#include "base/core/number_text.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/values/collation.h"
#include <QRegularExpression>
#include <cmath>
#include <sqlite3.h>

namespace {

constexpr char ZnacznikBledu[] = "qv:";  // then the number, a colon and the text

// The arguments of one call, none of them Null, and each of the type that the translator has given it.
struct TArgumenty {
    sqlite3_context* Kontekst;
    // These belong to SQLite and last only as long as the call.
    std::span<sqlite3_value*> Wartosci;

    qint64 Calkowita(size_t nr) const { return sqlite3_value_int64(Wartosci[nr]); }
    double Ulamek(size_t nr) const { return sqlite3_value_double(Wartosci[nr]); }
    TTypPolaBazy Typ(size_t nr) const { return TTypPolaBazy(Calkowita(nr)); }
    QString Tekst(size_t nr) const { return TekstZZapisu(Bajty(nr)); }
    QByteArrayView Bajty(size_t nr) const { return BajtyZZapisu(Wartosci[nr]); }
    // Goes by how SQLite holds the value, not by its declared type. Null would end up as empty
    // bytes, but Wywolaj has already turned it away.
    TWartoscSQL Wartosc(size_t nr) const {
        switch (sqlite3_value_type(Wartosci[nr])) {
        case SQLITE_INTEGER: return Calkowita(nr);
        case SQLITE_FLOAT: return Ulamek(nr);
        case SQLITE_TEXT: return Tekst(nr);
        default: return Bajty(nr).toByteArray();
        }
    }
};

// value, from, to
TWartoscSQL Convert(const TArgumenty& a) { return Przeksztalc(a.Wartosc(0), a.Typ(1), a.Typ(2)); }

// a, sign, b, type
TWartoscSQL Calc(const TArgumenty& a) { return Oblicz(a.Wartosc(0), a.Bajty(1).front(), a.Wartosc(2), a.Typ(3)); }

// number, places
TWartoscSQL Fixed(const TArgumenty& a) { return QString::number(a.Ulamek(0), 'f', int(a.Calkowita(1))); }
// Goes through the text of Fixed, so a rounded number equals what qv_fixed shows for it. Fixed
// therefore has to return a QString.
TWartoscSQL Round(const TArgumenty& a) { return std::get<QString>(Fixed(a)).toDouble(); }

// value, pattern, type
TWartoscSQL FormatValue(const TArgumenty& a) {
    QString wzor = a.Tekst(1);
    // The first character of a float's pattern is passed over; the rest is the number of
    // significant digits.
    if (a.Typ(2) == ftFloat) return QString::number(a.Ulamek(0), 'g', wzor.sliced(1).toInt()).toUpper();
    if (a.Typ(2) == ftCurrency) {
        static const QRegularExpression zbedne(uR"(\.?0+\z)"_s);
        return FloatToStrF(plStala, KwotaZZapisu(a.Ulamek(0)), 4, UstawieniaProgramu()).remove(zbedne);
    }
    const TDateTime data = DataZZapisu(a.Ulamek(0));
    const auto [rok, miesiac, dzien] = DecodeDate(data);
    const auto [godzina, minuta, sekunda, ms] = DecodeTime(data);
    const std::tuple<QStringView, int> czesci[] = {{u"yyyy", rok}, {u"MM", miesiac}, {u"dd", dzien}, {u"HH", godzina},
        {u"mm", minuta}, {u"ss", sekunda}, {u"fff", ms}};
    // Case tells MM, the month, from mm, the minutes. Only digits are put in, so a later part
    // cannot match what an earlier one has written. May gives 05, and 7 ms gives 007.
    for (const auto& [czesc, liczba] : czesci)
        wzor.replace(czesc.toString(), QString::number(liczba).rightJustified(czesc.size(), u'0'));
    return wzor;
}

// An amount in ten-thousandths, in which sums are exact, and back.
TWartoscSQL Units(const TArgumenty& a) { return KwotaZZapisu(a.Ulamek(0)).Skala; }
TWartoscSQL Money(const TArgumenty& a) { return KwotaDoZapisu(Currency::ZeSkali(a.Calkowita(0))); }

// text, size, whether it is a number
TWartoscSQL Cut(const TArgumenty& a) {
    const QString tekst = a.Tekst(0);
    // Losing the end of a text is allowed, but a number without its last digits would be another
    // number: at size 3, abcd gives abc and 1234 an error.
    if (a.Calkowita(2) && tekst.size() > a.Calkowita(1))
        throw EBladSterownika(
            BladPrzepelnienia, u"liczba nie mieści się w tekście o długości %1"_s.arg(a.Calkowita(1)));
    return tekst.left(a.Calkowita(1));
}

TWartoscSQL Len(const TArgumenty& a) {
    // Counts units of UTF-16, so an emoji counts as two. Only trailing blanks are left out.
    const QString tekst = a.Tekst(0);
    qint64 dlugosc = tekst.size();
    while (dlugosc > 0 && tekst[dlugosc - 1] == u' ')
        --dlugosc;
    return dlugosc;
}

// Places before the first character count into the length.
TWartoscSQL Substring(const TArgumenty& a) {
    if (a.Calkowita(2) < 0) throw EBladSterownika(BladDlugosci, u"ujemna długość w funkcji SUBSTRING"_s);
    const QString tekst = a.Tekst(0);
    // From -1 with length 4, abcdef gives ab: the places -1 and 0 use up two of the four. Both
    // ends are held inside the text, as sliced requires.
    const qint64 od = std::clamp<qint64>(a.Calkowita(1) - 1, 0, tekst.size());
    return tekst.sliced(od, std::clamp<qint64>(a.Calkowita(1) - 1 + a.Calkowita(2), od, tekst.size()) - od);
}

// whether case counts, what, where[, from]
TWartoscSQL Charindex(const TArgumenty& a) {
    // indexOf would find an empty text at the very start and give 1.
    if (a.Bajty(1).isEmpty()) return qint64(0);
    const qint64 od = a.Wartosci.size() > 3 ? std::max<qint64>(a.Calkowita(3) - 1, 0) : 0;
    // Positions count from 1, so the -1 of indexOf becomes 0 for not found.
    return qint64(a.Tekst(2).indexOf(a.Tekst(1), od, a.Calkowita(0) ? Qt::CaseSensitive : Qt::CaseInsensitive) + 1);
}

// text, times, the longest result
TWartoscSQL Replicate(const TArgumenty& a) {
    if (a.Calkowita(1) < 0) return {};
    const QString tekst = a.Tekst(0);
    // Only whole copies fit: abc five times with a limit of 8 gives abcabc. The max avoids
    // dividing by zero for an empty text.
    return tekst.repeated(std::min(a.Calkowita(1), a.Calkowita(2) / std::max<qint64>(tekst.size(), 1)));
}

// Letter for letter: ß stays. So does µ, whose capital Windows-1250 lacks.
template<bool wielkie> TWartoscSQL ChangeCase(const TArgumenty& a) {
    QString tekst = a.Tekst(0);
    for (QChar& znak : tekst)
        if (znak != u'µ') znak = wielkie ? znak.toUpper() : znak.toLower();
    return tekst;
}

// The field of the date is a template argument, so one body serves the year, the month and the
// day.
template<int TCzesciDaty::*czesc> TWartoscSQL DatePart(const TArgumenty& a) {
    return qint64(DecodeDate(DataZZapisu(a.Ulamek(0))).*czesc);
}

// date, number, milliseconds in one, type
TWartoscSQL AddTime(const TArgumenty& a) {
    // The second product is in milliseconds, the sum in days: 90 minutes are 90 * 60,000 /
    // 86,400,000 = 0.0625.
    return WyrownajDate(a.Ulamek(0) + a.Ulamek(1) * a.Ulamek(2) / MsDnia, a.Typ(3));
}

// date, number, months in one
TWartoscSQL AddMonths(const TArgumenty& a) {
    // The time of day is set aside and added again at the end, so only the date moves.
    const double dzien = std::floor(a.Ulamek(0));
    const TCzesciDaty data = DecodeDate(DataZZapisu(dzien));
    // Months are counted from year 0. One month after 2024-01-31 is 24289, which gives year 2024
    // and remainder 1, February; its day is then held to 29.
    const qint64 miesiace = data.Rok * qint64(12) + data.Miesiac - 1 + a.Calkowita(1) * a.Calkowita(2);
    // 12 is January of year 1, the first month accepted.
    if (miesiace < 12 || miesiace / 12 > 9999) throw EBladSterownika(BladZakresuDaty, u"data poza zakresem"_s);
    const int rok = int(miesiace / 12), miesiac = int(miesiace % 12) + 1;
    const TDateTime nowy = EncodeDate(rok, miesiac, std::min(data.Dzien, DaysInAMonth(rok, miesiac)));
    return WyrownajDate(nowy.Dni + (a.Ulamek(0) - dzien));
}

// text, pattern, whether case counts, whether trailing blanks are passed over[, escape]
TWartoscSQL Like(const TArgumenty& a) {
    std::optional<QChar> ucieczka;
    if (a.Wartosci.size() > 4) {
        // Checked on each call, before a kept pattern can be used.
        if (a.Tekst(4).size() != 1) throw EBladSterownika(BladZnakuUcieczki, u"ESCAPE wymaga jednego znaku"_s);
        ucieczka = a.Tekst(4).front();
    }
    // SQLite keeps it from row to row while the pattern is a constant. An escape might change without it.
    if (const auto* znany = static_cast<const TWzorzecLike*>(sqlite3_get_auxdata(a.Kontekst, 1)))
        return qint64(znany->Pasuje(a.Tekst(0), a.Calkowita(3)));
    auto wzorzec = std::make_unique<TWzorzecLike>(a.Tekst(1), ucieczka, a.Calkowita(2));
    // Must run before the pattern is handed over: SQLite may delete it at once, even within
    // sqlite3_set_auxdata.
    const bool pasuje = wzorzec->Pasuje(a.Tekst(0), a.Calkowita(3));
    // From here SQLite owns the pattern and frees it with the given function. With an escape it is
    // not kept, and unique_ptr frees it.
    if (!ucieczka)
        sqlite3_set_auxdata(
            a.Kontekst, 1, wzorzec.release(), [](void* stary) { delete static_cast<TWzorzecLike*>(stary); });
    return qint64(pasuje);
}

struct TFunkcja {
    const char* Nazwa;
    int Argumentow;
    TWartoscSQL (*Oblicz)(const TArgumenty&);
};

// SQLite keeps pointers to these entries as user data, so the table must outlive the connections.
// A function with an optional argument stands here twice, as SQLite tells functions apart by name
// and number of arguments.
constexpr TFunkcja Funkcje[] = {
    {"qv_convert", 3, Convert},
    {"qv_calc", 4, Calc},
    {"qv_fixed", 2, Fixed},
    {"qv_round", 2, Round},
    {"qv_format", 3, FormatValue},
    {"qv_units", 1, Units},
    {"qv_money", 1, Money},
    {"qv_cut", 3, Cut},
    {"qv_len", 1, Len},
    {"qv_substring", 3, Substring},
    {"qv_charindex", 3, Charindex},
    {"qv_charindex", 4, Charindex},
    {"qv_replicate", 3, Replicate},
    {"qv_upper", 1, ChangeCase<true>},
    {"qv_lower", 1, ChangeCase<false>},
    {"qv_year", 1, DatePart<&TCzesciDaty::Rok>},
    {"qv_month", 1, DatePart<&TCzesciDaty::Miesiac>},
    {"qv_day", 1, DatePart<&TCzesciDaty::Dzien>},
    {"qv_add_time", 4, AddTime},
    {"qv_add_months", 3, AddMonths},
    {"qv_like", 4, Like},
    {"qv_like", 5, Like},
};

TWartoscSQL ObliczFunkcje(const TArgumenty& a) {
    return static_cast<const TFunkcja*>(sqlite3_user_data(a.Kontekst))->Oblicz(a);
}

// A session's function gets its arguments as texts, whatever their types.
TWartoscSQL ObliczFunkcjeSesji(const TArgumenty& a) {
    QStringList teksty;
    for (size_t nr = 0; nr < a.Wartosci.size(); ++nr)
        teksty += a.Tekst(nr);
    return (*static_cast<const TFunkcjaSesji*>(sqlite3_user_data(a.Kontekst)))(teksty);
}

// There is no branch for an empty variant: with no result set, SQLite returns Null.
void UstawWynik(sqlite3_context* kontekst, const TWartoscSQL& wynik) {
    if (const auto* calkowita = std::get_if<qint64>(&wynik)) {
        sqlite3_result_int64(kontekst, *calkowita);
    } else if (const auto* ulamek = std::get_if<double>(&wynik)) {
        sqlite3_result_double(kontekst, *ulamek);
    } else if (const auto* tekst = std::get_if<QString>(&wynik)) {
        const QByteArray utf8 = tekst->toUtf8();
        // SQLITE_TRANSIENT makes SQLite copy the bytes, as utf8 is gone when this branch ends.
        sqlite3_result_text64(kontekst, utf8.constData(), utf8.size(), SQLITE_TRANSIENT, SQLITE_UTF8);
    } else if (const auto* bajty = std::get_if<QByteArray>(&wynik)) {
        sqlite3_result_blob64(kontekst, bajty->constData(), bajty->size(), SQLITE_TRANSIENT);
    }
}

void UstawBlad(sqlite3_context* kontekst, int numer, const QString& tekst) {
    const QByteArray komunikat = ZnacznikBledu + QByteArray::number(numer) + ':' + tekst.toUtf8();
    sqlite3_result_error(kontekst, komunikat.constData(), -1);
}

// Null for any Null. No exception may pass through SQLite.
template<TWartoscSQL (*Oblicz)(const TArgumenty&)>
void Wywolaj(sqlite3_context* kontekst, int ile, sqlite3_value** wartosci) noexcept {
    const TArgumenty argumenty{kontekst, {wartosci, size_t(ile)}};
    // Leaving without a result is what yields Null. The functions above rely on this and do not
    // test for it.
    for (sqlite3_value* wartosc : argumenty.Wartosci)
        if (sqlite3_value_type(wartosc) == SQLITE_NULL) return;
    try {
        UstawWynik(kontekst, Oblicz(argumenty));
    } catch (const EBladSterownika& blad) {
        UstawBlad(kontekst, blad.Numer, blad.Message);
    } catch (const std::bad_alloc&) {
        // This handler has to stay before the next one, which would also catch std::bad_alloc.
        sqlite3_result_error_nomem(kontekst);
    } catch (const std::exception& blad) {
        // Exceptions of other kinds have no number of their own and are reported as errors of
        // conversion.
        UstawBlad(kontekst, BladKonwersji, QString::fromUtf8(blad.what()));
    }
}

// The aggregate qv_single: the value of the only row. Of several, SQLite itself would take the first.
struct TJedynyWiersz {
    // A copy owned by the aggregate; nullptr until the first row.
    sqlite3_value* Wartosc;
};

void DodajJedyny(sqlite3_context* kontekst, int, sqlite3_value** wartosci) noexcept {
    // SQLite zeroes this memory when it first hands it out, so the first row finds Wartosc empty.
    auto* wiersz = static_cast<TJedynyWiersz*>(sqlite3_aggregate_context(kontekst, sizeof(TJedynyWiersz)));
    if (wiersz && wiersz->Wartosc)
        return UstawBlad(kontekst, BladWieluWartosci, u"podzapytanie dało więcej niż jedną wartość"_s);
    // The argument itself does not outlast the call. A Null is copied as well, to a pointer that
    // is not null, so a row with Null counts as a row.
    if (wiersz) wiersz->Wartosc = sqlite3_value_dup(wartosci[0]);
    if (!wiersz || !wiersz->Wartosc) sqlite3_result_error_nomem(kontekst);
}

void OddajJedyny(sqlite3_context* kontekst) noexcept {
    // Size 0 asks for the memory without creating it: after no rows there is none, and the result
    // is Null.
    const auto* wiersz = static_cast<TJedynyWiersz*>(sqlite3_aggregate_context(kontekst, 0));
    if (!wiersz || !wiersz->Wartosc) return;
    sqlite3_result_value(kontekst, wiersz->Wartosc);
    // Only after sqlite3_result_value, which has made its own copy.
    sqlite3_value_free(wiersz->Wartosc);
}

// SQLite gives the lengths in bytes, and the texts need not end in a zero.
template<bool rozrozniaWielkosc> int Porownaj(void*, int ileA, const void* a, int ileB, const void* b) noexcept {
    return PorownajJakSerwer(
        {static_cast<const char*>(a), ileA}, {static_cast<const char*>(b), ileB}, rozrozniaWielkosc);
}

void Sprawdz(int wynik) {
    if (wynik != SQLITE_OK) throw EBladSterownika(BladDostepuDoPliku, QString::fromUtf8(sqlite3_errstr(wynik)));
}

}  // namespace

void ZarejestrujFunkcje(sqlite3* baza) {
    // SQLITE_DETERMINISTIC lets SQLite calculate a call with constant arguments just once, so a
    // function added to the table must give the same result for the same arguments.
    constexpr int Cechy = SQLITE_UTF8 | SQLITE_DETERMINISTIC | SQLITE_INNOCUOUS;
    for (const TFunkcja& funkcja : Funkcje)
        Sprawdz(sqlite3_create_function(baza, funkcja.Nazwa, funkcja.Argumentow, Cechy, const_cast<TFunkcja*>(&funkcja),
            Wywolaj<ObliczFunkcje>, nullptr, nullptr));
    Sprawdz(sqlite3_create_function(baza, "qv_single", 1, Cechy, nullptr, nullptr, DodajJedyny, OddajJedyny));
    // The two names differ in whether case counts; accents count in both. Queries and indexes find
    // the order by these names, so they must stay as they are.
    Sprawdz(sqlite3_create_collation(baza, "Polish_CS_AS", SQLITE_UTF8, nullptr, Porownaj<true>));
    Sprawdz(sqlite3_create_collation(baza, "Polish_CI_AS", SQLITE_UTF8, nullptr, Porownaj<false>));
    // SQLite 3.40 puts a filter before such an index that tells texts by their length: a join would lose 'a' = 'a '.
    // After ANALYZE it may do so before any index, so that is never run.
    Sprawdz(sqlite3_exec(baza, "PRAGMA automatic_index = off", nullptr, nullptr, nullptr));
}

void ZarejestrujFunkcjeSesji(sqlite3* baza, const char* nazwa, int argumentow, TFunkcjaSesji funkcja) {
    // SQLite owns the copied function and deletes it when it is replaced, when the connection
    // closes, or when this registration fails. It is not marked as deterministic, so its answer
    // may change during a session.
    Sprawdz(sqlite3_create_function_v2(baza, nazwa, argumentow, SQLITE_UTF8, new TFunkcjaSesji(std::move(funkcja)),
        Wywolaj<ObliczFunkcjeSesji>, nullptr, nullptr, [](void* stara) { delete static_cast<TFunkcjaSesji*>(stara); }));
}

std::optional<EBladSterownika> BladFunkcji(const char* komunikat) {
    const QString tekst = QString::fromUtf8(komunikat);
    // Without the marker the message comes from SQLite itself, and the caller gets nothing.
    if (!tekst.startsWith(QLatin1StringView(ZnacznikBledu))) return {};
    // The last section runs to the end, so colons in the text survive: qv:5:a:b gives 5 and a:b.
    return EBladSterownika(tekst.section(u':', 1, 1).toInt(), tekst.section(u':', 2));
}
