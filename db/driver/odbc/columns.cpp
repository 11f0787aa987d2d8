#include "db/driver/odbc/columns.h"
#include "base/model/number_text.h"
#include "db/driver/odbc/statement_texts.h"

namespace {

constexpr SQLSMALLINT TypXML = -152, TypCzas = -154, TypDataZeStrefa = -155;  // the server's own

struct TOpisTypu {
    SQLSMALLINT Typ = 0;
    SQLULEN Rozmiar = 0;
    SQLSMALLINT Skala = 0;
};

TTypPolaBazy TypKolumny(TOpisTypu opis) {
    const bool krotki = opis.Rozmiar > 0 && opis.Rozmiar <= 8000;
    switch (opis.Typ) {
    case SQL_BIT: return ftBoolean;
    case SQL_TINYINT:
    case SQL_SMALLINT: return ftSmallint;
    case SQL_INTEGER: return ftInteger;
    case SQL_BIGINT: return ftLargeint;
    case SQL_REAL:
    case SQL_FLOAT:
    case SQL_DOUBLE: return ftFloat;
    case SQL_NUMERIC:
    case SQL_DECIMAL: return TypDziesietny(opis.Skala);
    case SQL_TYPE_DATE: return ftDate;
    case SQL_TYPE_TIME:
    case TypCzas: return ftTime;
    case SQL_TYPE_TIMESTAMP:
    case TypDataZeStrefa: return ftDateTime;
    case SQL_GUID:
    case SQL_CHAR:
    case SQL_VARCHAR: return krotki ? ftString : ftMemo;
    case SQL_LONGVARCHAR: return ftMemo;
    case SQL_WCHAR:
    case SQL_WVARCHAR: return krotki ? ftWideString : ftWideMemo;
    case SQL_BINARY:
    case SQL_VARBINARY:
    case SQL_LONGVARBINARY: return ftBlob;
    case TypXML:
    default: return ftWideMemo;
    }
}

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
        const qsizetype zero = typC == SQL_C_BINARY ? 0 : typC == SQL_C_CHAR ? 1 : 2;
        QByteArray bajty;
        for (qsizetype odczytane = 0, kawalek = 256;; odczytane += kawalek, kawalek = odczytane) {
            bajty.resize(odczytane + kawalek + zero);
            SQLLEN zostalo = 0;
            const bool jest = FInstrukcja.Sprawdz(
                SQLGetData(FInstrukcja, FNumer, typC, bajty.data() + odczytane, kawalek + zero, &zostalo));
            if (zostalo == SQL_NULL_DATA) return std::nullopt;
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
    return odczyt ? TVariant(zamien(std::move(*odczyt))) : TVariant::Null();
}

QString TekstZUTF16(const QByteArray& bajty) {
    return QString(reinterpret_cast<const QChar*>(bajty.data()), bajty.size() / 2);
}

Currency KwotaZCyfr(const QByteArray& cyfry) { return StrToCurr(QString::fromLatin1(cyfry), UstawieniaProgramu()); }

TDateTime Pora(const SQL_TIMESTAMP_STRUCT& chwila) {
    const int ms = std::min(int((chwila.fraction + 500'000) / 1'000'000), 999);
    return EncodeTime(chwila.hour, chwila.minute, chwila.second, ms);
}

TDateTime Chwila(const SQL_TIMESTAMP_STRUCT& chwila) {
    return EncodeDate(chwila.year, chwila.month, chwila.day).OGodzinie(Pora(chwila));
}

}  // namespace

TKolumnaBazy OpiszKolumneODBC(const TUchwytODBC& instrukcja, SQLUSMALLINT numer) {
    TKolumnaBazy kolumna;
    TOpisTypu opis;
    SQLSMALLINT pusta = SQL_NULLABLE;
    kolumna.Nazwa = CzytajTekstODBC([&](SQLWCHAR* bufor, SQLSMALLINT bajtow) {
        instrukcja.Sprawdz(SQLDescribeColW(instrukcja, numer, bufor, SQLSMALLINT(bajtow / sizeof(SQLWCHAR)), nullptr,
            &opis.Typ, &opis.Rozmiar, &opis.Skala, &pusta));
    });
    kolumna.Typ = TypKolumny(opis);
    kolumna.Rozmiar = kolumna.Typ == ftString || kolumna.Typ == ftWideString ? int(opis.Rozmiar) : 0;
    kolumna.Wymagana = pusta == SQL_NO_NULLS;
    return kolumna;
}

TVariant CzytajKolumneODBC(const TUchwytODBC& instrukcja, SQLUSMALLINT numer, TTypPolaBazy typ) {
    const TCzytnikKolumny kolumna(instrukcja, numer);
    switch (typ) {
    case ftBoolean: return Wartosc(kolumna.Stala<int>(SQL_C_SLONG), [](int bit) { return bit != 0; });
    case ftSmallint:
    case ftInteger: return Wartosc(kolumna.Stala<int>(SQL_C_SLONG));
    case ftLargeint: return Wartosc(kolumna.Stala<qint64>(SQL_C_SBIGINT));
    case ftFloat: return Wartosc(kolumna.Stala<double>(SQL_C_DOUBLE));
    case ftCurrency: return Wartosc(kolumna.Ciag(SQL_C_CHAR), KwotaZCyfr);
    case ftTime: return Wartosc(kolumna.Stala<SQL_TIMESTAMP_STRUCT>(SQL_C_TYPE_TIMESTAMP), Pora);
    case ftDate:
    case ftDateTime: return Wartosc(kolumna.Stala<SQL_TIMESTAMP_STRUCT>(SQL_C_TYPE_TIMESTAMP), Chwila);
    case ftString:
    case ftMemo: return Wartosc(kolumna.Ciag(SQL_C_CHAR), PolskiAnsiNaString);
    case ftBlob: return Wartosc(kolumna.Ciag(SQL_C_BINARY));
    default: return Wartosc(kolumna.Ciag(SQL_C_WCHAR), TekstZUTF16);
    }
}
