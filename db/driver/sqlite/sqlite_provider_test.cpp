#include "db/driver/sqlite/handles.h"
#include "testing/db/embedded_file.h"
#include <QFile>

class DostawcaSQLite : public TTestBazyWbudowanej {};

TEST_F(DostawcaSQLite, OtwieraTylkoSwojeIstniejacePliki) {
    const QString tekstowy = Katalog.filePath(u"list.txt"_s), obcy = Katalog.filePath(u"obcy.db"_s);
    QFile list(tekstowy);
    ASSERT_TRUE(list.open(QFile::WriteOnly) && list.write(QByteArray(2000, 'x')) > 0 && list.flush());
    TUchwytSQLite(obcy).Wykonaj(u"CREATE TABLE t(a)"_s);

    const QString brak = Katalog.filePath(u"brak.db"_s);
    for (const QString& nazwa : {brak, Katalog.path(), u":memory:"_s, u"file:"_s + Plik})
        EXPECT_EQ(NumerBledu([&] { Polacz(nazwa); }), 4060) << nazwa.toStdString();
    EXPECT_EQ(NumerBledu([&] { Polacz(tekstowy); }), 824);
    EXPECT_EQ(NumerBledu([&] { Polacz(obcy); }), 5172);
    EXPECT_FALSE(QFile::exists(brak));
    EXPECT_EQ(NumerBledu([&] { UtworzBazeSQLite(tekstowy); }), 1801);
    EXPECT_EQ(list.size(), 2000);
    EXPECT_GE(Sesja->ServerVersion().section(u'.', 0, 0).toInt(), 11);
}

TEST_F(DostawcaSQLite, KolumnyWynikuMajaZadeklarowaneTypy) {
    Zrob(u"CREATE TABLE T (id INT IDENTITY (1,1) NOT NULL,s VARCHAR(7) COLLATE Polish_CS_AS NOT NULL,k SMALLINT,i INT,"
         "b BIT,f FLOAT,m MONEY,d DATE,t TIME,dt DATETIME,v VARBINARY(MAX),n NVARCHAR(MAX) COLLATE Polish_CI_AS,x XML,"
         "l BIGINT)");
    QStringList opisy;
    for (const TKolumnaBazy& k : Sesja->UtworzInstrukcje(u"select * from T where 0=1"_s)->Otworz({}))
        opisy.append(u"%1:%2:%3:%4"_s.arg(k.Nazwa).arg(int(k.Typ)).arg(k.Rozmiar).arg(k.Wymagana));
    EXPECT_EQ(opisy.join(u' '),
        u"id:14:0:1 s:1:7:1 k:2:0:0 i:3:0:0 b:5:0:0 f:6:0:0 m:7:0:0 d:9:0:0 t:10:0:0 dt:11:0:0 v:15:0:0 n:39:0:0 "
        "x:18:0:0 l:25:0:0");
}

TEST_F(DostawcaSQLite, NiewlasciweWartosciSaBledemINicNieZmieniaja) {
    Zrob(u"create table T (id int primary key, s varchar(3) collate Polish_CS_AS unique, m money, f float)");
    Zrob(u"insert into T (id, s) values (1, 'żół'), (2, null), (3, 'ŻÓŁ')");
    const std::tuple<QStringView, TParametry, int> przypadki[] = {
        {u"insert into T (id, s) values (1, 'a')", {}, 2627},
        {u"insert into T (id, s) values (4, 'żół')", {}, 2627},
        {u"insert into T (id, s) values (4, null)", {}, 2627},
        {u"insert into T (s) values ('a')", {}, 515},
        {u"insert into T (id, s) values (4, 'a'), (5, 'abcd')", {}, 8152},
        {u"update T set f = 1 / (id - 3)", {}, 8134},
        {u"update T set m = :0", {Par(ftCurrency, Currency::ZeSkali(9'000'000'000'000'000'001))}, 8115},
        {u"update T set id = :0 where id = 1", {Par(ftInteger, qint64(1) << 31)}, 8115},
        {u"update T set f = :0", {Par(ftFloat, std::nan(""))}, 8115},
        {u"update T set f = :0", {Par(ftUnknown, 1)}, 245},
        {u"update T set f = :0", {}, 8178},
        {u"delete from Brak", {}, 208},
        {u"delete from [qv$tabele]", {}, 208},
        {u"delete from T; truncate table T", {}, 102},
        {u"commit", {}, 102},
    };
    Sesja->StartTransaction(QVTILReadCommited);
    EXPECT_EQ(Zrob(u"update T set m = 1"), 3);
    for (const auto& [sql, parametry, numer] : przypadki)
        EXPECT_EQ(Blad(sql, parametry), numer) << sql;
    Sesja->Commit();
    EXPECT_EQ(Wynik(u"select * from T order by id"), u"1,żół,1,NULL;2,NULL,1,NULL;3,ŻÓŁ,1,NULL");
}

TEST_F(DostawcaSQLite, KwotyLiczaSieJakDziesietne) {
    Zrob(u"create table T (m money, vat money); insert into T (m) values (0.005), (-0.005), (99999999.995)");
    for (int nr = 0; nr < 10; ++nr)
        Zrob(u"insert into T (m) select m + :0 from T", {Par(ftCurrency, Currency::ZeSkali(100 << nr))});
    Zrob(u"update T set vat = m * 0.23");  // each product ends in half of the last place

    qint64 suma = 0;
    for (const TArrayOfVariant& wiersz : Wiersze(*Sesja, u"select m, vat from T"_s)) {
        const qint64 kwota = wiersz[0].JakoCurrency().Skala, vat = (kwota * 23 + (kwota < 0 ? -50 : 50)) / 100;
        ASSERT_EQ(wiersz[1].JakoCurrency().Skala, vat) << kwota;
        suma += vat;
    }
    EXPECT_EQ(Wiersze(*Sesja, u"select sum(vat) from T"_s)[0][0].JakoCurrency().Skala, suma);
}

TEST_F(DostawcaSQLite, WstawienieOddajeTozsamosc) {
    Zrob(u"create table T (id int identity (1,1), a int); create table Bez (a int)");
    EXPECT_EQ(Wynik(u"SELECT IDENT_CURRENT ('T'), IDENT_CURRENT ('Bez'), IDENT_CURRENT ('Brak')"), u"1,NULL,NULL");
    TParametry parametry{Par(ftInteger, 7), {u"qvpgenid"_s, ftInteger, ptOutput}};
    const auto wstaw = [&](const QString& tabela) {
        const QString sql = u"insert into %1 (a) values (:0);\r\nset :qvpgenid=scope_identity()"_s.arg(tabela);
        EXPECT_EQ(Sesja->UtworzInstrukcje(sql)->Wykonaj(parametry), 1);
        return parametry[1].Wartosc;
    };
    EXPECT_EQ(wstaw(u"T"_s).Typ(), varInteger);
    EXPECT_EQ(wstaw(u"T"_s).JakoInteger(), 2);
    EXPECT_EQ(Zrob(u"delete from T"), 2);
    EXPECT_EQ(wstaw(u"T"_s).JakoInteger(), 3);
    EXPECT_TRUE(wstaw(u"Bez"_s).Pusty());
    EXPECT_EQ(Wynik(u"SELECT IDENT_CURRENT ('dbo.t')"), u"3");
}

TEST_F(DostawcaSQLite, PrzekladNadazaZaTypamiParametrow) {
    const auto suma = Sesja->UtworzInstrukcje(u"select :a + :A"_s);
    for (const auto& [parametr, wynik] : {std::pair(Par(ftUnknown, TVariant::Null()), u""), {Par(ftInteger, 2), u"4"},
             {Par(ftString, u"2"), u"22"}, {Par(ftInteger, 3), u"6"}}) {
        TVariant pole;
        suma->Otworz({&parametr, 1});
        ASSERT_TRUE(suma->CzytajWiersz({&pole, 1}));
        EXPECT_EQ(pole.JakoTekst(), QStringView(wynik));
    }
}

TEST_F(DostawcaSQLite, PrzekladNadazaZaZmianamiTabel) {
    const auto inna = Polacz();
    for (TSesjaSterownika* zmieniajaca : {Sesja.get(), inna.get()})
        for (const QString& tabela : {u"T"_s, u"QVBlokady"_s}) {
            const auto kolumn = [&] {
                return Sesja->UtworzInstrukcje(u"select * from %1 where 0=1"_s.arg(tabela))->Otworz({}).size();
            };
            const QString podwojenie = u"update %1 set a = a + a"_s.arg(tabela);
            Wykonaj(*zmieniajaca, u"create table %1 (a int); insert into %1 values (2)"_s.arg(tabela));
            Zrob(podwojenie);
            EXPECT_EQ(kolumn(), 1u);
            Wykonaj(*zmieniajaca, u"alter table %1 alter column a varchar(9)"_s.arg(tabela));
            Zrob(podwojenie);
            EXPECT_EQ(Wynik(u"select a from "_s + tabela), u"44");
            EXPECT_EQ(kolumn(), 1u);
            Wykonaj(*zmieniajaca, u"alter table %1 add b int"_s.arg(tabela));
            EXPECT_EQ(kolumn(), 2u);
            Wykonaj(*zmieniajaca, u"drop table "_s + tabela);
            EXPECT_EQ(NumerBledu(kolumn), 208);
        }
}

TEST_F(DostawcaSQLite, PorzuconyWynikNieZatrzymujeStaregoStanu) {
    Zrob(u"create table T (a int); insert into T values (1), (2)");
    Sesja->UtworzInstrukcje(u"select a from T"_s)->Otworz({});
    Wykonaj(*Polacz(), u"delete from T"_s);
    EXPECT_EQ(Wynik(u"select count(*) from T"), u"0");
    EXPECT_EQ(TrescBledu([&] { Wynik(u"insert into T values (3)"); }), u"SQL statement doesn't return rows");
}

TEST_F(DostawcaSQLite, ProceduryToZarejestrowaneFunkcje) {
    Dostawca.RejestrujProcedure(u"Podwoj"_s,
        {{{u"a"_s, ftInteger}, {u"wynik"_s, ftInteger, ptOutput}}, [](TSesjaSterownika& sesja, auto parametry) {
             parametry[2].Wartosc = Wiersze(sesja, u"select 2 * :0"_s, {parametry[1]})[0][0];
         }});
    Sesja = Polacz();
    TParametry parametry = Sesja->OpiszProcedure(u"DBO.PODWOJ"_s);
    ASSERT_EQ(parametry.size(), 3u);
    EXPECT_EQ(parametry[0].Kierunek, ptResult);
    parametry[1].Wartosc = 21;
    Sesja->WykonajProcedure(u"DBO.PODWOJ"_s, parametry);
    EXPECT_EQ(parametry[0].Wartosc.JakoTekst() + u' ' + parametry[2].Wartosc.JakoTekst(), u"0 42");
    EXPECT_EQ(Wynik(u"select 1 from information_schema.routines where routine_schema=schema_name() and "
                    "routine_type='PROCEDURE' and Upper(routine_name)='PODWOJ'"),
        u"1");

    EXPECT_EQ(NumerBledu([&] { Sesja->WykonajProcedure(u"Podwoj"_s, {}); }), 8178);
    EXPECT_EQ(NumerBledu([&] { Sesja->OpiszProcedure(u"Inna"_s); }), 2812);
    EXPECT_EQ(Blad(u"exec Inna 1"), 2812);
}

TEST_F(DostawcaSQLite, ZamknieciaPrzeterminowujaSieZOpisem) {
    Zrob(u"CREATE TABLE Zorvan (ID_ZORVAN INT IDENTITY (1,1) NOT NULL,Przetw_Cz1 DATETIME,Przetw_Cz2 DATETIME,"
         "DataDodaniaWpisu DATETIME,Opis VARCHAR(1000) COLLATE Polish_CS_AS)");
    const TDateTime teraz = EncodeDate(2024, 5, 30).OGodzinie(EncodeTime(10, 5, 0, 123));
    for (const int dni : {22, 20})
        Zrob(u"insert into Zorvan (DataDodaniaWpisu,Opis) values (:0,:1)",
            {Par(ftDateTime, TDateTime{teraz.Dni - dni}), Par(ftString, u"12")});
    EXPECT_EQ(Zrob(u"UPDATE Zorvan SET Opis = :0 + Opis, Przetw_Cz1 = :1, Przetw_Cz2 = :2 WHERE Przetw_Cz1 is null and "
                   "Przetw_Cz2 is null AND DataDodaniaWpisu < :3 and Opis is not null",
                  {Par(ftString, u"(Przeterminowany) "), Par(ftDateTime, teraz), Par(ftDateTime, teraz),
                      Par(ftDateTime, TDateTime{teraz.Dni - 21})}),
        1);
    EXPECT_EQ(
        Wynik(u"select Top 5  a.Id_Zorvan, a.Opis FROM Zorvan a WHERE a.Przetw_Cz1 = :0 ORDER BY a.Id_Zorvan DESC",
            {Par(ftDateTime, teraz)}),
        u"1,(Przeterminowany) 12");
}
