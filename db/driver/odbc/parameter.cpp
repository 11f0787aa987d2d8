/*
 * Turns one typed value into an input parameter bound through ODBC. The constructor chooses the C
 * type, SQL type and size and stores the bytes with their length or null mark. Podlacz then gives
 * the driver pointers into this object, so it must neither move nor die before the statement has
 * run. Values above the short limit are only announced when bound, and Wyslij delivers them in
 * pieces during execution.
 */
#include "db/driver/odbc/parameter.h"
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "db/driver/error_numbers.h"

namespace {

// An even number of bytes, so a piece cannot end inside a UTF-16 unit.
constexpr qsizetype Kawalek = 1 << 20;

template<class T> QByteArray Bajty(const T& wartosc) {
    return {reinterpret_cast<const char*>(&wartosc), sizeof wartosc};
}

QByteArray BajtyUTF16(const QString& tekst) { return {reinterpret_cast<const char*>(tekst.data()), tekst.size() * 2}; }

// As digits: no floating-point number holds every amount.
QByteArray CyfryKwoty(Currency kwota) { return FloatToStrF(plStala, kwota, 4, UstawieniaProgramu()).toLatin1(); }

// The server's datetime counts in steps of 1/300 s, and would round the last millisecond of a day to the next midnight.
TDateTime BezPrzejsciaDoby(TDateTime data) {
    // Only 999 ms needs this: 998 ms is 299.4 steps and still rounds down.
    return DecodeTime(data) == TCzesciCzasu{23, 59, 59, 999} ? data.Data().OGodzinie(EncodeTime(23, 59, 59, 997))
                                                             : data;
}

}  // namespace

// Day 0 stands for no date, so 0.25 is just 06:00, while 1 is already a date. A null gives false
// and keeps the timestamp declaration.
bool JestSamaPora(const TParametrBazy& parametr) {
    if (parametr.Typ != ftDateTime || parametr.Wartosc.Pusty()) return false;
    const double dni = parametr.Wartosc.JakoDataCzas().Dni;
    return dni >= 0 && dni < 1;
}

TParametrODBC::TParametrODBC(const TParametrBazy& parametr) {
    const TVariant& wartosc = parametr.Wartosc;
    if (JestSamaPora(parametr)) {
        const TDateTime pora = BezPrzejsciaDoby(wartosc.JakoDataCzas());
        const QString tekst = FormatDateTime(u"yyyy-mm-dd'T'hh:nn:ss.zzz", pora, UstawieniaProgramu());
        UstawCiag(SQL_C_CHAR, SQL_VARCHAR, SQL_LONGVARCHAR, tekst.toLatin1());
        return;
    }
    switch (parametr.Typ) {
    case ftSmallint:
    case ftWord:
    case ftAutoInc:
    case ftInteger: Ustaw({SQL_C_SLONG, SQL_INTEGER}, Bajty(wartosc.JakoInteger())); break;
    case ftBoolean: Ustaw({SQL_C_SLONG, SQL_INTEGER}, Bajty(int(wartosc.JakoBoolean()))); break;
    case ftLargeint: Ustaw({SQL_C_SBIGINT, SQL_BIGINT}, Bajty(wartosc.JakoInt64())); break;
    case ftFloat: Ustaw({SQL_C_DOUBLE, SQL_DOUBLE}, Bajty(wartosc.JakoDouble())); break;
    case ftCurrency: Ustaw({SQL_C_CHAR, SQL_DECIMAL, 19, 4}, CyfryKwoty(wartosc.JakoCurrency())); break;
    case ftDate:
    case ftTime:
    case ftDateTime: UstawDate(parametr.Typ, wartosc.JakoDataCzas()); break;
    case ftString:
    case ftMemo:
    case ftFmtMemo: UstawCiag(SQL_C_CHAR, SQL_VARCHAR, SQL_LONGVARCHAR, wartosc.JakoBajty()); break;
    case ftWideString:
    case ftWideMemo: UstawCiag(SQL_C_WCHAR, SQL_WVARCHAR, SQL_WLONGVARCHAR, BajtyUTF16(wartosc.JakoTekst())); break;
    case ftBlob: UstawCiag(SQL_C_BINARY, SQL_VARBINARY, SQL_LONGVARBINARY, wartosc.JakoBajty()); break;
    default: throw EBladSterownika(BladKonwersji, Format(u"nieobsługiwany typ parametru: %d", {int(parametr.Typ)}));
    }
    // Done last, because Ustaw and UstawCiag set the length themselves. The type chosen above
    // stays, so a null is declared like a value.
    if (wartosc.Pusty()) FDlugosc = SQL_NULL_DATA;
}

void TParametrODBC::Ustaw(TPostac postac, QByteArray bajty) {
    FPostac = postac;
    FBajty = std::move(bajty);
    FDlugosc = FBajty.size();
}

// All short values have one declared size, so that the server keeps one plan for a statement.
void TParametrODBC::UstawCiag(SQLSMALLINT typC, SQLSMALLINT krotki, SQLSMALLINT dlugi, QByteArray bajty) {
    // Three bytes are declared as 8000, and exactly 8000 is still short. For wide text the limit
    // is 4000 units, since the size is halved.
    const qsizetype rozmiar = std::max(bajty.size(), NajdluzszyKrotkiCiag);
    const SQLULEN znakow = typC == SQL_C_WCHAR ? rozmiar / 2 : rozmiar;
    Ustaw({typC, rozmiar == NajdluzszyKrotkiCiag ? krotki : dlugi, znakow}, std::move(bajty));
    // Must follow Ustaw, which would overwrite the mark with the plain length.
    if (rozmiar > NajdluzszyKrotkiCiag) FDlugosc = SQL_LEN_DATA_AT_EXEC(rozmiar);
}

void TParametrODBC::UstawDate(TTypPolaBazy typ, TDateTime data) {
    if (typ == ftTime) {  // the structure for times has no fraction
        const QString pora = FormatDateTime(u"hh:nn:ss.zzz", data, UstawieniaProgramu());
        return UstawCiag(SQL_C_CHAR, SQL_VARCHAR, SQL_LONGVARCHAR, pora.toLatin1());
    }
    const auto [rok, miesiac, dzien] = DecodeDate(data);
    const auto [godzina, minuta, sekunda, ms] = DecodeTime(BezPrzejsciaDoby(data));
    // The first year of the server's datetime. Many older dates FreeTDS would send a day off.
    if (rok < 1753) throw EBladSterownika(BladZakresuDaty, u"data poza zakresem"_s);

    const SQL_DATE_STRUCT doba = {SQLSMALLINT(rok), SQLUSMALLINT(miesiac), SQLUSMALLINT(dzien)};
    if (typ == ftDate) return Ustaw({SQL_C_TYPE_DATE, SQL_TYPE_DATE, 10}, Bajty(doba));
    // The fraction is counted in nanoseconds, so 7 ms becomes 7'000'000.
    const SQL_TIMESTAMP_STRUCT chwila = {doba.year, doba.month, doba.day, SQLUSMALLINT(godzina), SQLUSMALLINT(minuta),
        SQLUSMALLINT(sekunda), SQLUINTEGER(ms) * 1'000'000};
    Ustaw({SQL_C_TYPE_TIMESTAMP, SQL_TYPE_TIMESTAMP, 23, 3}, Bajty(chwila));
}

void TParametrODBC::Podlacz(const TUchwytODBC& instrukcja, int numer) {
    // The announced length of 8001 bytes is -8101, below the offset of -100. SQL_NULL_DATA is -1,
    // so a null takes the direct way.
    const bool wKawalkach = FDlugosc <= SQL_LEN_DATA_AT_EXEC_OFFSET;
    // For a long value the driver hands this pointer back when it wants the data, which tells the
    // caller whose Wyslij to call.
    SQLPOINTER dane = wKawalkach ? this : SQLPOINTER(FBajty.constData());
    instrukcja.Sprawdz(SQLBindParameter(instrukcja, SQLUSMALLINT(numer), SQL_PARAM_INPUT, FPostac.TypC, FPostac.TypSQL,
        FPostac.Rozmiar, FPostac.Skala, dane, FBajty.size(), &FDlugosc));
}

// For 3'000'001 bytes this makes two full pieces and one of 902849. The order matters, as the
// driver simply joins them.
void TParametrODBC::Wyslij(const TUchwytODBC& instrukcja) const {
    for (qsizetype od = 0; od < FBajty.size(); od += Kawalek)
        instrukcja.Sprawdz(
            SQLPutData(instrukcja, SQLPOINTER(FBajty.constData() + od), std::min(Kawalek, FBajty.size() - od)));
}
