// What every provider promises, tried on real files.
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/sqlite_provider.h"
#include "testing/db/driver_calls.h"
#include "testing/db/odbc_over_sqlite.h"
#include "testing/printing.h"
#include <QTemporaryDir>

namespace {

enum TDroga : quint8 { Wbudowana, ODBC };

class Dostawcy : public testing::TestWithParam<TDroga> {
protected:
    Dostawcy() {
        if (GetParam() == Wbudowana) UtworzBazeSQLite(Plik());
        Sesja = Polacz();
        Wykonaj(*Sesja, u"create table T (Id int not null primary key, A varchar(50))"_s);
    }

    QString Plik() const { return Folder.filePath(u"baza.db"_s); }

    std::unique_ptr<TSesjaSterownika> Polacz() {
        TDostawcaBazy& dostawca = GetParam() == ODBC ? static_cast<TDostawcaBazy&>(DostawcaODBC) : DostawcaSQLite;
        return dostawca.Polacz({u"sqlite"_s, 0, Plik(), {}, {}, {}});
    }

    void Wstaw(int id) { Wykonaj(*Sesja, u"insert into T (Id) values (:0)"_s, {Par(ftInteger, id)}); }
    QString Zatwierdzone() { return Tabela(*Polacz(), u"select Id from T order by Id"_s); }

    // Through a column of that type, and Null as well. Read, they are the same unless `odczytane` says otherwise.
    void TamIZPowrotem(
        QStringView kolumna, TTypPolaBazy typ, TArrayOfVariant wartosci, TArrayOfVariant odczytane = {}) {
        SCOPED_TRACE(kolumna);
        if (odczytane.empty()) odczytane = wartosci;
        wartosci.push_back(TVariant::Null());
        odczytane.push_back(TVariant::Null());
        Wykonaj(*Sesja, u"create table W (Nr int, A %1)"_s.arg(kolumna));
        auto instrukcja = Sesja->UtworzInstrukcje(u"insert into W (Nr,A) values (:0,:1)"_s);
        instrukcja->Przygotuj();
        for (size_t nr = 0; nr < wartosci.size(); ++nr) {
            TParametrBazy parametry[] = {Par(ftInteger, int(nr)), Par(typ, wartosci[nr])};
            EXPECT_EQ(instrukcja->Wykonaj(parametry), 1);
        }

        instrukcja = Sesja->UtworzInstrukcje(u"select A from W order by Nr"_s);
        EXPECT_EQ(instrukcja->Otworz({}).at(0).Typ, typ);
        TVariant wiersz[1];
        for (const TVariant& wartosc : odczytane) {
            EXPECT_TRUE(instrukcja->CzytajWiersz(wiersz));
            EXPECT_TRUE(TeSame(wiersz[0], wartosc));
        }
        EXPECT_FALSE(instrukcja->CzytajWiersz(wiersz));
        Wykonaj(*Sesja, u"drop table W"_s);
    }

    const QTemporaryDir Folder;
    TDostawcaSQLite DostawcaSQLite;
    TDostawcaODBC DostawcaODBC{ProfilODBCDlaSQLite};
    std::unique_ptr<TSesjaSterownika> Sesja;
};

INSTANTIATE_TEST_SUITE_P(, Dostawcy, testing::Values(Wbudowana, ODBC),
    [](const auto& droga) { return droga.param == ODBC ? "ODBC" : "Wbudowana"; });

template<class T> using Granice = std::numeric_limits<T>;
constexpr QStringView PolskieLitery = u"ąćęłńóśźżĄĆĘŁŃÓŚŹŻ";

TEST_P(Dostawcy, LiczbyWracajaTakieSame) {
    const TPolskiUzytkownik uzytkownik;
    TamIZPowrotem(u"bit", ftBoolean, {true, false});
    TamIZPowrotem(u"smallint", ftSmallint, {-32768, 0, 32767});
    TamIZPowrotem(u"int", ftInteger, {Granice<int>::min(), 0, Granice<int>::max()});
    TamIZPowrotem(u"bigint", ftLargeint, {Granice<qint64>::min(), qint64(0), Granice<qint64>::max()});
    TamIZPowrotem(u"float", ftFloat, {0.0, 0.1, -123456.789012345, 1e300});
}

TEST_P(Dostawcy, KwotaWracaDokladnieAlboNieJestPrzyjmowana) {
    const TPolskiUzytkownik uzytkownik;
    TArrayOfVariant kwoty;
    for (const qint64 skala :
        {0LL, 1LL, -1LL, 10'000LL, 1'234'567'891LL, 5'497'558'138'879'999LL, -999'999'999'999'999LL})
        kwoty.emplace_back(Currency::ZeSkali(skala));
    TamIZPowrotem(u"money", ftCurrency, kwoty);

    const TArrayOfVariant skrajne = {
        Currency::ZeSkali(Granice<qint64>::min()), Currency::ZeSkali(Granice<qint64>::max())};
    if (GetParam() == ODBC) return TamIZPowrotem(u"money", ftCurrency, skrajne);
    for (const TVariant& kwota : skrajne)
        EXPECT_EQ(NumerBledu([&] { Wiersze(*Sesja, u"select :0"_s, {Par(ftCurrency, kwota)}); }), BladPrzepelnienia);
}

TEST_P(Dostawcy, DatyWracajaCoDoMilisekundy) {
    const TDateTime koniecDnia = EncodeTime(23, 59, 59, 999), rano = EncodeTime(6, 0, 0, 1);
    const TDateTime pierwszy = EncodeDate(1753, 1, 1), przestepny = EncodeDate(2024, 2, 29),
                    ostatni = EncodeDate(9999, 12, 31);
    const TDateTime ostatniaChwila = EncodeTime(23, 59, 59, GetParam() == ODBC ? 997 : 999);  // of a datetime
    TamIZPowrotem(u"datetime", ftDateTime,
        {TDateTime{0}, rano, pierwszy.OGodzinie(rano), przestepny.OGodzinie(ostatniaChwila),
            ostatni.OGodzinie(ostatniaChwila)});
    TamIZPowrotem(u"date", ftDate, {pierwszy, przestepny.OGodzinie(koniecDnia)}, {pierwszy, przestepny});
    TamIZPowrotem(
        u"time", ftTime, {TDateTime{0}, przestepny.OGodzinie(rano), koniecDnia}, {TDateTime{0}, rano, koniecDnia});
}

TEST_P(Dostawcy, Kolumna8BitowaNiesieKazdyBajt) {
    const QByteArray bajty = WszystkieBajty().mid(GetParam() == ODBC ? 1 : 0);  // the stand-in ends a text at a zero
    const QString wszystkie = PolskiAnsiNaString(bajty), utf8 = PolskiAnsiNaString(u"\uFEFFŁŃĘ Ж😀"_s.toUtf8());
    const TArrayOfVariant teksty = {PolskieLitery, wszystkie, utf8, u"", u" a ", u"0123"};
    TamIZPowrotem(u"varchar(256)", ftString, teksty);
    TamIZPowrotem(u"varchar(max)", ftMemo, teksty);
    TamIZPowrotem(u"varchar(max)", ftMemo, {wszystkie.repeated(5000)});
    TamIZPowrotem(u"varchar(256)", ftString, {bajty, u"aЖ"}, {wszystkie, u"a?"});
}

TEST_P(Dostawcy, KolumnaUnicodeNiesieKazdyZnak) {
    const TArrayOfVariant teksty = {PolskieLitery, u"\uFEFFЖ€\u0081", u"", u" a\r\n", u"0123"};
    TamIZPowrotem(u"nvarchar(20)", ftWideString, teksty);
    TamIZPowrotem(u"nvarchar(max)", ftWideMemo, teksty);
    TamIZPowrotem(u"nvarchar(max)", ftWideMemo, {u"żЖ😀a"_s.repeated(300'000)});
}

TEST_P(Dostawcy, BlobWracaCalyTakzePustyI50MB) {
    TamIZPowrotem(
        u"varbinary(max)", ftBlob, {QByteArray(), WszystkieBajty(), QByteArray("X'00'"), WszystkieBajty(50 << 20)});
}

TEST_P(Dostawcy, WartoscNigdyNieZmieniaInstrukcji) {
    const QString tekst = u"ż'); drop table T; -- :0 ? {d '"_s;
    Wykonaj(*Sesja, u"insert into T (Id,A) values (:id,:a)"_s, {Par(ftInteger, 1), Par(ftString, tekst)});
    Wykonaj(*Sesja, u"insert into T (Id,A) values (2,'ż:a?')"_s);
    Wykonaj(*Sesja, u"insert into T (Id,A) values (3,:0)"_s, {Par(ftUnknown, TVariant::Null())});

    EXPECT_EQ(Tabela(*Sesja, u"select A from T order by Id"_s), tekst + u";ż:a?;NULL"_s);
    EXPECT_EQ(Tabela(*Sesja, u"select Id from T where Id>=:x and A=:a and Id<=:X"_s,
                  {Par(ftInteger, 2), Par(ftString, u"ż:a?")}),
        u"2"_s);
}

TEST_P(Dostawcy, LiczyDopasowaneWierszeIDajeNowyIdentyfikator) {
    for (const int id : {1, 2, 3})
        Wstaw(id);
    EXPECT_EQ(Wykonaj(*Sesja, u"update T set A=A where Id>1"_s), 2);
    EXPECT_EQ(Wykonaj(*Sesja, u"update T set A=:0 where Id>3"_s, {Par(ftString, u"a")}), 0);
    EXPECT_EQ(Wykonaj(*Sesja, u"delete from T"_s), 3);

    Wykonaj(*Sesja, u"create table N (Id int identity (1,1) primary key, A int)"_s);
    const auto wstaw = Sesja->UtworzInstrukcje(u"insert into N (A) values (:0);\r\nset :qvpgenid=scope_identity()"_s);
    TParametrBazy parametry[] = {Par(ftInteger, 7), {u"qvpgenid"_s, ftInteger, ptOutput}};
    for (const int id : {1, 2}) {
        EXPECT_EQ(wstaw->Wykonaj(parametry), 1);
        EXPECT_TRUE(TeSame(parametry[1].Wartosc, id));
    }
    EXPECT_EQ(Tabela(*Sesja, u"select Id,A from N order by Id"_s), u"1,7;2,7"_s);
}

TEST_P(Dostawcy, WynikMoznaPorzucicIOtworzycOdNowa) {
    for (const int id : {1, 2, 3})
        Wstaw(id);
    const auto zapytanie = Sesja->UtworzInstrukcje(u"select Id, A as Opis from T where Id>:0 order by Id"_s);
    TVariant wiersz[2];
    for (const int od : {0, 1}) {
        const std::vector<TKolumnaBazy> kolumny = zapytanie->Otworz(std::array{Par(ftInteger, od)});
        ASSERT_EQ(kolumny.size(), 2U);
        EXPECT_EQ(
            std::tie(kolumny[1].Nazwa, kolumny[1].Rozmiar, kolumny[1].Wymagana), std::tuple(u"Opis"_s, 50, false));
        ASSERT_TRUE(zapytanie->CzytajWiersz(wiersz));
        EXPECT_TRUE(TeSame(wiersz[0], od + 1));
        zapytanie->Zamknij();
        EXPECT_FALSE(zapytanie->CzytajWiersz(wiersz));
        Wstaw(10 + od);
    }
    EXPECT_EQ(Zatwierdzone(), u"1;2;3;10;11"_s);
}

TEST_P(Dostawcy, BladCofaTylkoSwojaInstrukcje) {
    const std::tuple<QString, int, int> przypadki[] = {
        {u"insert into T (Id) values (2),(1)"_s, BladPowtorzonyKlucz, 19},
        {u"insert into T (Id) values (null)"_s, BladBrakWartosci, 19},
        {u"delete from Brak"_s, BladBrakTabeli, 1},
        {u"delete from T where"_s, BladSkladni, 1},
    };
    Sesja->StartTransaction(QVTILReadCommited);
    Wstaw(1);
    for (const auto& [sql, serwera, zastepcy] : przypadki)
        EXPECT_EQ(NumerBledu([&, &sql = sql] { Wykonaj(*Sesja, sql); }), GetParam() == ODBC ? zastepcy : serwera)
            << sql;
    EXPECT_THROW(Wykonaj(*Sesja, u"insert into T (Id) values (:0)"_s), EBladSterownika);
    const QString blad = TrescBledu([&] { Wiersze(*Sesja, u"delete from T where Id=0"_s); });
    EXPECT_TRUE(blad.contains(u"sql statement doesn't return rows", Qt::CaseInsensitive)) << blad;
    Wstaw(3);
    Sesja->Commit();

    EXPECT_EQ(Zatwierdzone(), u"1;3"_s);
}

TEST_P(Dostawcy, InniWidzaTylkoToCoZatwierdzone) {
    for (const TQVTransIsolationLevel poziom : {QVTILReadCommited, QVTILSnapshot, QVTILReadUncommited}) {
        Sesja->StartTransaction(poziom);
        Wstaw(1);
        EXPECT_EQ(Tabela(*Sesja, u"select Id from T"_s), u"1"_s);
        EXPECT_EQ(Zatwierdzone(), u""_s);
        Sesja->Rollback();
    }
    Wstaw(2);
    Sesja->StartTransaction(QVTILReadCommited);
    Wstaw(3);
    Sesja.reset();

    Wykonaj(*Polacz(), u"insert into T (Id) values (4)"_s);  // no lock is left
    EXPECT_EQ(Zatwierdzone(), u"2;4"_s);
}

TEST_P(Dostawcy, PowtorzonaNazwaPunktuZnaczyNowszeMiejsce) {
    Sesja->StartTransaction(QVTILReadCommited);
    Sesja->Savepoint(u"T1"_s);  // before the first write
    Wstaw(1);
    Sesja->RollbackToSavepoint(u"T1"_s);
    Wstaw(2);
    Sesja->Savepoint(u"T1"_s);
    Wstaw(3);
    Sesja->Savepoint(u"T2"_s);
    Wstaw(4);
    Sesja->RollbackToSavepoint(u"T1"_s);
    EXPECT_THROW(Sesja->RollbackToSavepoint(u"T2"_s), EBladSterownika);
    Wstaw(5);
    Sesja->Commit();

    EXPECT_EQ(Zatwierdzone(), u"2;5"_s);
}

}  // namespace
