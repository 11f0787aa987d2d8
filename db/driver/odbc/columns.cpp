/*
 * Describes the columns of an ODBC result and reads the fields of its current row as variants. The
 * server's type name, the size and the scale choose a field type, and that type later selects the
 * C type in which the value is fetched. Fixed-size values come in one call, the others in pieces;
 * both reads give an empty optional for NULL, which a common step turns into a Null variant.
 */
#include "db/driver/odbc/columns.h"
#include "base/core/number_text.h"
#include "db/driver/server_types.h"
#include <QTime>

namespace {

// Each read answers nothing for NULL.
class TCzytnikKolumny {
public:
    TCzytnikKolumny(const TUchwytODBC& instrukcja, SQLUSMALLINT numer) : FInstrukcja(instrukcja), FNumer(numer) {}

    template<class T> std::optional<T> Stala(SQLSMALLINT typC) const {
        T wartosc = {};
        SQLLEN dlugosc = 0;
        FInstrukcja.Sprawdz(SQLGetData(FInstrukcja, FNumer, typC, &wartosc, sizeof wartosc, &dlugosc));
        return dlugosc == SQL_NULL_DATA ? std::nullopt : std::optional(wartosc);
    }

    // In pieces that grow with what has really come. Each piece of a text is followed by a zero character.
    std::optional<QByteArray> Ciag(SQLSMALLINT typC) const {
        // Bytes taken by the terminator: none for binary data, one for 8-bit text, two for UTF-16.
        // `kawalek` counts data alone, so the next piece starts on the terminator and overwrites
        // it.
        const qsizetype zero = typC == SQL_C_BINARY ? 0 : typC == SQL_C_CHAR ? 1 : 2;
        QByteArray bajty;
        // The room for data doubles: 256, 512, 1024 bytes. For 600 bytes of binary data the calls
        // report 600, 344 and 88 bytes left; 88 fits into the third piece of 512, and the buffer
        // is cut to 512 + 88 = 600.
        for (qsizetype odczytane = 0, kawalek = 256;; odczytane += kawalek, kawalek = odczytane) {
            bajty.resize(odczytane + kawalek + zero);
            SQLLEN zostalo = 0;
            const bool jest = FInstrukcja.Sprawdz(
                SQLGetData(FInstrukcja, FNumer, typC, bajty.data() + odczytane, kawalek + zero, &zostalo));
            // This mark is negative too, so it has to be told apart before the test below, where a
            // negative length means that the driver does not know how much is left.
            if (zostalo == SQL_NULL_DATA) return std::nullopt;
            // With an unknown length, reading goes on until a call finds no more data; what the
            // earlier calls brought is then the whole value.
            if (!jest || (zostalo >= 0 && zostalo <= kawalek)) {
                bajty.resize(odczytane + (jest ? zostalo : 0));
                return bajty;
            }
        }
    }

private:
    const TUchwytODBC& FInstrukcja;
    const SQLUSMALLINT FNumer;
};

template<class T, class TZamiana = std::identity> TVariant Wartosc(std::optional<T> odczyt, TZamiana zamien = {}) {
    // The conversion runs only on a real value, so the converters need no case for NULL.
    return odczyt ? TVariant(zamien(std::move(*odczyt))) : TVariant::Null();
}

QString TekstZUTF16(const QByteArray& bajty) {
    // The length comes from the byte count, two bytes to a unit, so zero characters inside a text
    // are kept.
    return QString(reinterpret_cast<const QChar*>(bajty.data()), bajty.size() / 2);
}

// Fetched as digits, so that the driver does not hand the amount over as a binary floating-point
// number.
Currency KwotaZCyfr(const QByteArray& cyfry) { return StrToCurr(QString::fromLatin1(cyfry), UstawieniaProgramu()); }

TDateTime PoraZTekstu(const QByteArray& tekst) {
    const QTime pora = QTime::fromString(QString::fromLatin1(tekst), Qt::ISODateWithMs);
    return EncodeTime(pora.hour(), pora.minute(), pora.second(), pora.msec());
}

TDateTime Chwila(const SQL_TIMESTAMP_STRUCT& chwila) {
    // The fraction is in nanoseconds and is rounded: 996'666'667 gives 997. 999'700'000 would give
    // 1000, which is held at 999, so that nothing has to be carried into the seconds.
    const int ms = std::min(int((chwila.fraction + 500'000) / 1'000'000), 999);
    const TDateTime pora = EncodeTime(chwila.hour, chwila.minute, chwila.second, ms);
    return EncodeDate(chwila.year, chwila.month, chwila.day).OGodzinie(pora);
}

bool JestTozsamoscia(const TUchwytODBC& instrukcja, SQLUSMALLINT numer) {
    SQLLEN jest = SQL_FALSE;
    instrukcja.Sprawdz(SQLColAttributeW(instrukcja, numer, SQL_DESC_AUTO_UNIQUE_VALUE, nullptr, 0, nullptr, &jest));
    return jest == SQL_TRUE;
}

}  // namespace

TKolumnaBazy OpiszKolumneODBC(const TUchwytODBC& instrukcja, SQLUSMALLINT numer) {
    SQLULEN rozmiar = 0;
    SQLSMALLINT skala = 0, pusta = SQL_NULLABLE;
    const QString nazwa = CzytajTekstODBC([&](SQLWCHAR* bufor, SQLSMALLINT bajtow) {
        const auto znakow = SQLSMALLINT(bajtow / sizeof(SQLWCHAR));
        instrukcja.Sprawdz(
            SQLDescribeColW(instrukcja, numer, bufor, znakow, nullptr, nullptr, &rozmiar, &skala, &pusta));
    });
    const QString nazwaTypu = CzytajTekstODBC([&](SQLWCHAR* bufor, SQLSMALLINT bajtow) {
        SQLSMALLINT dlugosc = 0;
        instrukcja.Sprawdz(SQLColAttributeW(instrukcja, numer, SQL_DESC_TYPE_NAME, bufor, bajtow, &dlugosc, nullptr));
    });

    const bool bezGranicy = rozmiar == 0 || rozmiar > NajdluzszyKrotkiCiag;
    TTypPolaBazy typ = TypPolaSerwera(nazwaTypu.section(u' ', 0, 0).toLower(), bezGranicy, skala);  // "int identity"
    // Only ftInteger can become ftAutoInc; an identity column of another type keeps the type found
    // above.
    if (typ == ftInteger && JestTozsamoscia(instrukcja, numer)) typ = ftAutoInc;
    return {nazwa, typ, typ == ftString || typ == ftWideString ? int(rozmiar) : 0, pusta == SQL_NO_NULLS};
}

TVariant CzytajKolumneODBC(const TUchwytODBC& instrukcja, SQLUSMALLINT numer, TTypPolaBazy typ) {
    const TCzytnikKolumny kolumna(instrukcja, numer);
    switch (typ) {
    case ftBoolean: return Wartosc(kolumna.Stala<int>(SQL_C_SLONG), [](int bit) { return bit != 0; });
    case ftSmallint:
    case ftAutoInc:
    case ftInteger: return Wartosc(kolumna.Stala<int>(SQL_C_SLONG));
    case ftLargeint: return Wartosc(kolumna.Stala<qint64>(SQL_C_SBIGINT));
    case ftFloat: return Wartosc(kolumna.Stala<double>(SQL_C_DOUBLE));
    case ftCurrency: return Wartosc(kolumna.Ciag(SQL_C_CHAR), KwotaZCyfr);
    case ftTime: return Wartosc(kolumna.Ciag(SQL_C_CHAR), PoraZTekstu);
    case ftDate:
    case ftDateTime: return Wartosc(kolumna.Stala<SQL_TIMESTAMP_STRUCT>(SQL_C_TYPE_TIMESTAMP), Chwila);
    case ftString:
    case ftMemo: return Wartosc(kolumna.Ciag(SQL_C_CHAR), PolskiAnsiNaString);
    case ftBlob: return Wartosc(kolumna.Ciag(SQL_C_BINARY));
    case ftFmtMemo:
    case ftWideString:
    case ftWideMemo:
    case ftWord:
    case ftUnknown:
    case ftObject: break;
    }
    // Types that break out of the switch are read as UTF-16 text.
    return Wartosc(kolumna.Ciag(SQL_C_WCHAR), TekstZUTF16);
}
