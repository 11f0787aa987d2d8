// Values there and back through statements and results, in both real drivers.
#include "base/serialization/stream_writers.h"
#include "base/system/streams.h"
#include "db/driver/sqlite/sqlite_provider.h"
#include "example/goods.h"
#include "testing/db/connections.h"
#include "testing/db/odbc_over_sqlite.h"
#include "testing/threads.h"
#include <random>

namespace {

// The parameter chooses the driver, false for SQLite and true for ODBC, and each test runs once
// with each.
class Wartosci : public TTestWatkow, public testing::WithParamInterface<bool> {
protected:
    Wartosci() {
        if (!GetParam()) UtworzBazeSQLite(Plik);
        // Taken here and not in the member's initializer, because for SQLite the file is made just
        // above.
        Polaczenie = Baza.Polaczenie();
        Baza.Wykonaj(Polaczenie,
            u"create table T (Calkowita int, Duza bigint, Flaga bit, Ulamek float, Kwota money, Chwila datetime, "
            "Tekst varchar(300), Memo nvarchar(max), Bajty varbinary(max))"_s);
    }

    // Empties T, sends the value as parameter :0 into one column and returns that column of the
    // single row, so no call sees the values of an earlier one.
    TRef<IQVFieldRO> TamIZPowrotem(const QString& kolumna, const TVariant& wartosc) {
        TTransakcja transakcja(Polaczenie);
        Baza.Wykonaj(Polaczenie, u"delete from T"_s);
        EXPECT_EQ(Baza.Wykonaj(Polaczenie, u"insert into T (%1) values (:0)"_s.arg(kolumna), {wartosc}), 1);
        transakcja.Commit();
        return &Baza.Otworz(Polaczenie, u"select * from T"_s)->PoleONazwie(kolumna);
    }

    // The order of members matters: Plik needs Katalog, Baza gets a pointer to ODBC, and they are
    // destroyed in reverse, the directory last.
    QTemporaryDir Katalog;
    const QString Plik = Katalog.filePath(u"baza"_s);
    TDostawcaODBC ODBC{ProfilODBCDlaSQLite};
    TBazaTestowa Baza{{u"sqlite"_s, 0, Plik, {}, {}, {}}, GetParam() ? &ODBC : nullptr};
    TRef<IQVDBConnection> Polaczenie;
};

INSTANTIATE_TEST_SUITE_P(Sterowniki, Wartosci, testing::Bool(), [](auto& p) { return p.param ? "ODBC" : "SQLite"; });

TEST_P(Wartosci, Liczby) {
    for (const int liczba : {0, INT_MIN, INT_MAX})
        EXPECT_EQ(TamIZPowrotem(u"Calkowita"_s, liczba)->AsInteger(), liczba);
    // 2^53 + 1 has no exact double, so a value passed through floating point would come back one
    // less.
    for (const qint64 liczba : {LLONG_MIN, LLONG_MAX, (1LL << 53) + 1})
        EXPECT_EQ(TamIZPowrotem(u"Duza"_s, liczba)->AsLargeInt(), liczba);
    for (const bool flaga : {true, false})
        EXPECT_EQ(TamIZPowrotem(u"Flaga"_s, flaga)->AsBoolean(), flaga);
    for (const double liczba : {0.1, -1.5e300, 123456789.012345})
        EXPECT_EQ(TamIZPowrotem(u"Ulamek"_s, liczba)->AsFloat(), liczba);
}

TEST_P(Wartosci, KwotyDoCzwartegoMiejsca) {
    const TPolskiUzytkownik zPrzecinkiem;
    // Skala counts ten-thousandths: 1 is 0.0001 and 2'9999 is 2.9999.
    for (const qint64 skala : {0LL, 1LL, -1LL, 2'9999LL, 99'999'999'999'9999LL})
        EXPECT_EQ(TamIZPowrotem(u"Kwota"_s, Currency::ZeSkali(skala))->AsCurrency().Skala, skala);
}

TEST_P(Wartosci, DatyDoMilisekundy) {
    // The last millisecond tried is 997 through ODBC and 999 directly. In TDateTime 30 December
    // 1899 is day zero, so the year 1800 tries a negative day with a time of day.
    for (const TDateTime chwila : {EncodeDate(2024, 2, 29).OGodzinie(EncodeTime(23, 59, 59, GetParam() ? 997 : 999)),
             EncodeDate(9999, 12, 31).OGodzinie(EncodeTime(0, 0, 0, 1)),
             EncodeDate(1800, 1, 2).OGodzinie(EncodeTime(6, 0, 0, 7)), EncodeDate(1899, 12, 30)}) {
        const TDateTime odczytana = TamIZPowrotem(u"Chwila"_s, chwila)->AsDateTime();
        EXPECT_EQ(DecodeDate(odczytana), DecodeDate(chwila));
        EXPECT_EQ(DecodeTime(odczytana), DecodeTime(chwila));
    }
}

TEST_P(Wartosci, PolskieLiteryWKolumnachObuRodzajow) {
    const QString polski = u" Zażółć gęślą jaźń ŁŃĘ "_s, obcy = polski + u"я中😀"_s;
    EXPECT_EQ(TamIZPowrotem(u"Tekst"_s, polski)->AsString(), polski);
    // In Windows-1250 ą is B9, and a letter outside that code page turns into a question mark.
    EXPECT_EQ(TamIZPowrotem(u"Tekst"_s, u"ąя")->AsAnsiString(), "\xB9?");
    EXPECT_EQ(TamIZPowrotem(u"Tekst"_s, ParamTypowanyWideString(obcy))->AsUTF8String(), obcy);
    // 27 UTF-16 units taken 999 times make 26973, far over the 4000 that nvarchar holds without
    // max.
    EXPECT_EQ(TamIZPowrotem(u"Memo"_s, ParamTypowanyMemo(obcy.repeated(999)))->AsString(), obcy.repeated(999));
}

TEST_P(Wartosci, PustyTekstToNieNull) {
    // An empty text stays a text, while empty memo and blob parameters come back as null.
    EXPECT_FALSE(TamIZPowrotem(u"Tekst"_s, u"")->IsNull());
    EXPECT_TRUE(TamIZPowrotem(u"Memo"_s, ParamTypowanyMemo({}))->IsNull());
    EXPECT_TRUE(TamIZPowrotem(u"Bajty"_s, ParamTypowanyBlobZDanych({}))->IsNull());
    for (const QString& kolumna : u"Calkowita Duza Flaga Ulamek Kwota Chwila Tekst Memo Bajty"_s.split(u' '))
        EXPECT_TRUE(TamIZPowrotem(kolumna, TVariant::Null())->IsNull()) << QStringView(kolumna);
}

TEST_P(Wartosci, ObiektZapisujeSieSam) {
    TTowar towar;
    towar.SetKodCN(u"0101"_s);
    // The parameter is made from the object itself, which is stored as JSON; the code must come
    // back inside quotes.
    const QString tekst = TamIZPowrotem(u"Memo"_s, ParamTypowanyObiektZamkniecia(towar, /*json=*/true))->AsString();
    EXPECT_TRUE(tekst.contains(u"\"0101\"")) << QStringView(tekst);
}

TEST_P(Wartosci, Blob50MB) {
    QByteArray bajty(50 << 20, Qt::Uninitialized);
    // Fills 52428800 bytes as 64-bit numbers, so the length must divide by 8. The default seed
    // gives the same bytes in each run.
    std::ranges::generate(std::span(reinterpret_cast<quint64*>(bajty.data()), bajty.size() / 8), std::mt19937_64());
    const auto pole = TamIZPowrotem(u"Bajty"_s, ParamTypowanyBlobZDanych(bajty));
    // Compared inside EXPECT_TRUE, so a failure does not print 50 MB.
    EXPECT_TRUE(pole->DataSet().StrumienBloba(pole->Index())->ReadToEnd() == bajty);
}

TEST_P(Wartosci, ZadenTekstNieZmieniaInstrukcji) {
    for (const QString& tekst : {u"'); drop table T; --"_s, u"x' or '1'='1"_s, u"\\'; delete from T /*"_s, u":1"_s,
             u"?"_s, u"{d '2024-01-01'}"_s, u"%"_s, u"]\"\r\nGO"_s, u"%s %1"_s}) {
        EXPECT_EQ(TamIZPowrotem(u"Tekst"_s, tekst)->AsString(), tekst);
        Baza.Wykonaj(Polaczenie, u"insert into T (Tekst) values (:0)"_s, {u"inny"});
        // If the text became part of the SQL, "x' or '1'='1" would also select "inny".
        EXPECT_EQ(Reszta(Baza.Otworz(Polaczenie, u"select Tekst from T where Tekst = :0"_s, {tekst})), tekst);
        EXPECT_EQ(Baza.Wykonaj(Polaczenie, u"delete from T where Tekst = :0"_s, {tekst}), 1);
        // That "inny" is left shows that the delete took just its own record and that T still
        // exists.
        EXPECT_EQ(Reszta(Baza.Otworz(Polaczenie, u"select Tekst from T"_s)), u"inny");
    }
}

}  // namespace
