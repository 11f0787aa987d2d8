// The texts that the program puts together, blank for blank, in the order in which it sends them.
#include "base/text/sql_conditions.h"
#include "db/driver/sqlite/handles.h"
#include "testing/db/embedded_file.h"

namespace {

TDateTime Chwila(int miesiac, int dzien, int godzina = 0, int ms = 0) {
    return EncodeDate(2024, miesiac, dzien).OGodzinie(EncodeTime(godzina, 0, 0, ms));
}

TParametrBazy Data(TDateTime data) { return Par(ftDateTime, data); }
TParametrBazy Tekst(QStringView tekst) { return Par(ftWideString, tekst.toString()); }
QString Varchar(int rozmiar) { return u"VARCHAR(%1) COLLATE Polish_CS_AS"_s.arg(rozmiar); }

class TekstyProgramu : public TTestBazyWbudowanej {
protected:
    void UtworzTabele(const QString& tabela, const QString& klucz, const QStringList& kolumny) {
        EXPECT_EQ(Blad(u"select * from %1 where 0=1"_s.arg(tabela)), 208);
        Sesja->StartTransaction(QVTILReadCommited);
        Zrob(u"select 0 where 0=1");
        Zrob(u"CREATE TABLE %1 (%2 INT IDENTITY (1,1) NOT NULL,%3)"_s.arg(tabela, klucz, kolumny.join(u',')));
        Zrob(u"ALTER TABLE %1 ADD CONSTRAINT PK_%1 PRIMARY KEY (%2)"_s.arg(tabela, klucz));
        Sesja->Commit();
        EXPECT_EQ(Wynik(u"select * from %1 where %2=-1"_s.arg(tabela, klucz)), u"");
    }

    void ZmienTyp(const QString& tabela, const QString& kolumna, const QString& typ, const QString& odczyt = {}) {
        Zrob(u"ALTER TABLE %1 ADD xxxxxxxxxxx %2"_s.arg(tabela, typ));
        Zrob(u"UPDATE %1 SET xxxxxxxxxxx=%2"_s.arg(tabela, odczyt.isEmpty() ? kolumna : odczyt));
        Zrob(u"ALTER TABLE %1 DROP COLUMN %2"_s.arg(tabela, kolumna));
        Zrob(u"ALTER TABLE %1 ADD %2 %3"_s.arg(tabela, kolumna, typ));
        Zrob(u"UPDATE %1 SET %2=xxxxxxxxxxx"_s.arg(tabela, kolumna));
        Zrob(u"ALTER TABLE %1 DROP COLUMN xxxxxxxxxxx"_s.arg(tabela));
    }

    void UtworzTabeleWspolne() {
        UtworzTabele(u"Wersjonator"_s, u"Id_Wersjonatora"_s,
            {u"NazwaModulu "_s + Varchar(79), u"Wersja INT"_s, u"AplikWersj "_s + Varchar(40)});
        Zrob(u"CREATE UNIQUE INDEX iNazwa ON Wersjonator(NazwaModulu ASC)");
        UtworzTabele(u"QVBlokady"_s, u"id"_s,
            {u"GUID "_s + Varchar(60), u"IDBlokady "_s + Varchar(40), u"BlokadaDo DATETIME"_s});
        Zrob(u"CREATE UNIQUE INDEX iQVBlokadyID ON QVBlokady(IDBlokady ASC)");
        Zrob(u"CREATE INDEX iQVBlokadyGUID ON QVBlokady(GUID ASC)");
        Zrob(u"CREATE INDEX iQVBlokadyDo ON QVBlokady(BlokadaDo ASC)");
    }

    // With rows 1 to 3; the fourth, which had the highest key, is processed and goes with the upgrade.
    void UtworzDawnyZorvan() {
        UtworzTabele(u"Zorvan"_s, u"ID_ZORVAN"_s,
            {u"Dane text"_s, u"Data_Przetworzenia_Sklad DATETIME"_s, u"Proc_Cz1 "_s + Varchar(4),
                u"Proc_Cz2 "_s + Varchar(2), u"Przetw_Cz1 DATETIME"_s, u"Przetw_Cz2 DATETIME"_s,
                u"Ident_Cz1 "_s + Varchar(20), u"Ident_Cz2 "_s + Varchar(50), u"Czy_SAD_Uzup BIT"_s, u"Zbedna INT"_s});
        Zrob(IndeksZorvan);
        Zrob(u"insert into Zorvan (Dane,Proc_Cz1,Proc_Cz2,Ident_Cz1,Czy_SAD_Uzup,Data_Przetworzenia_Sklad) values"
             " ('Żółw','4000','71','0123',1,null), (null,'71','00','Przeterminowany',0,null),"
             " ('','71',null,'Ł',null,null), ('x','40','00',null,0,'20200101')");
        Zrob(u"insert into Wersjonator (NazwaModulu,Wersja) values (:0,:1)", {Modul, Par(ftInteger, 201)});
    }

    void AktualizujZorvan() {
        const QString zorvan = u"Zorvan"_s;
        Zrob(u"DELETE FROM Zorvan WHERE Data_Przetworzenia_Sklad IS NOT NULL");
        Zrob(u"UPDATE Zorvan SET Ident_Cz2 = Ident_Cz1 WHERE Proc_Cz2 = '71' AND Ident_Cz1 IS NOT NULL AND "
             "(Ident_Cz1 <> '')");
        Zrob(u"UPDATE Zorvan SET Ident_Cz1 = '' WHERE Proc_Cz1 <> '71' AND Ident_Cz1 IS NOT NULL AND "
             "(Ident_Cz1 <> '')");
        Zrob(u"alter table Zorvan rebuild");
        Zrob(u"ALTER TABLE Zorvan DROP COLUMN Zbedna");
        ZmienTyp(zorvan, u"Dane"_s, u"NVARCHAR(MAX) COLLATE Polish_CI_AS"_s);
        Zrob(u"DROP INDEX Zorvan.idx_zorvan_przet");
        ZmienTyp(zorvan, u"Proc_Cz1"_s, Varchar(2), u"CAST(Proc_Cz1 AS VARCHAR(2))"_s);
        ZmienTyp(zorvan, u"Ident_Cz1"_s, Varchar(50));
        ZmienTyp(zorvan, u"Czy_SAD_Uzup"_s, u"SMALLINT"_s);
        Zrob(u"ALTER TABLE Zorvan ADD DataDodaniaWpisu DATETIME");
        Zrob(u"ALTER TABLE Zorvan ADD Opis "_s + Varchar(1000));
        Zrob(IndeksZorvan);
        Zrob(u"UPDATE Zorvan SET DataDodaniaWpisu = :0", {Data(Chwila(1, 31, 10, 1))});
        Zrob(u"UPDATE Zorvan SET Opis = :0, Ident_Cz1 = NULL WHERE Ident_Cz1 = :1",
            {Tekst(u"Przeterminowany"), Tekst(u"Przeterminowany")});
        EXPECT_EQ(Zrob(u"update Wersjonator set Wersja=:0 where NazwaModulu=:1", {Par(ftInteger, 205), Modul}), 1);
    }

    int ZapiszZamkniecie(TDateTime kiedy) {
        TParametry parametry{Par(ftWideMemo, u"Dane 50%"), Tekst(u"T"), Tekst(u""), Tekst(u"A"), Tekst(u"B"),
            Par(ftInteger, 1), Data(kiedy), {u"qvpgenid"_s, ftInteger, ptOutput}};
        const auto wstaw = Sesja->UtworzInstrukcje(
            u"insert into Zorvan (Dane, Proc_Cz1, Proc_Cz2, Ident_Cz1, Ident_Cz2, Czy_Sad_Uzup, DataDodaniaWpisu) "
            "values (:0,:1,:2,:3,:4,:5,:6);\r\nset :qvpgenid=scope_identity()"_s);
        wstaw->Wykonaj(parametry);
        return parametry.back().Wartosc.JakoInteger();
    }

    int ZalozBlokade(TSesjaSterownika& sesja, QStringView kto, QStringView co) {
        sesja.StartTransaction(QVTILReadCommited);
        const int blad = NumerBledu([&] {
            Wykonaj(sesja,
                u"insert into QVBlokady (GUID,IDBlokady,BlokadaDo) values (:0,:1,CURRENT_TIMESTAMP + "
                "0.00277777777777778)"_s,
                {Tekst(kto), Tekst(co)});
        });
        sesja.Commit();
        return blad;
    }

    static constexpr QStringView IndeksZorvan =
        u"CREATE INDEX idx_zorvan_przet ON Zorvan(Przetw_cz1 ASC,Przetw_cz2 ASC,proc_cz1 ASC)";
    const TParametrBazy Modul = Tekst(u"SCHEMY.ZORVAN");
};

TEST_F(TekstyProgramu, AktualizacjaZachowujeDaneKluczeIIndeksy) {
    UtworzTabeleWspolne();
    UtworzDawnyZorvan();
    const auto stan = [&] { return Wynik(u"select * from Zorvan") + Wynik(u"exec sp_helpindex \"Zorvan\""); };
    const QString dawny = stan();
    Sesja->StartTransaction(QVTILReadCommited);
    AktualizujZorvan();
    EXPECT_EQ(ZalozBlokade(*Polacz(), u"G", u"SCHEMY.ZORVAN"), -1);
    Sesja->Rollback();
    EXPECT_EQ(stan(), dawny);

    AktualizujZorvan();
    EXPECT_EQ(Wynik(u"select Wersja from Wersjonator where NazwaModulu=:0", {Modul}), u"205");
    EXPECT_EQ(Wynik(u"select Id_Zorvan, Dane, Proc_Cz1, Ident_Cz1, Ident_Cz2, Czy_Sad_Uzup, Opis from Zorvan"
                    " order by 1"),
        u"1,Żółw,40,,0123,1,NULL;2,NULL,71,NULL,NULL,0,Przeterminowany;3,,71,Ł,NULL,NULL,NULL");
    EXPECT_TRUE(stan().contains(u"idx_zorvan_przet,nonclustered located on PRIMARY,Przetw_Cz1, Przetw_Cz2, Proc_Cz1"));
    EXPECT_EQ(ZapiszZamkniecie(Chwila(3, 1)), 5);
    EXPECT_EQ(
        TUchwytSQLite(Plik).Wartosc(u"SELECT count(*) FROM sqlite_sequence WHERE name LIKE 'Zorvan%'"_s).JakoInteger(),
        1);
}

TEST_F(TekstyProgramu, ZamknieciaZyjaIPrzeterminowujaSie) {
    UtworzTabeleWspolne();
    UtworzDawnyZorvan();
    AktualizujZorvan();
    ZapiszZamkniecie(Chwila(1, 31, 10, 2));
    const TParametrBazy teraz = Data(Chwila(2, 21, 10, 2)), granica = Data({Chwila(2, 21, 10, 2).Dni - 21});
    EXPECT_EQ(Zrob(u"UPDATE Zorvan SET Opis = :0 + Opis, Przetw_Cz1 = :1, Przetw_Cz2 = :2 WHERE Przetw_Cz1 is null and "
                   "Przetw_Cz2 is null AND DataDodaniaWpisu < :3 and Opis is not null",
                  {Tekst(u"(Przeterminowany) "), teraz, teraz, granica}),
        1);
    EXPECT_EQ(Zrob(u"UPDATE Zorvan SET Opis = :0 , Przetw_Cz1 = :1, Przetw_Cz2 = :2 WHERE Przetw_Cz1 is null and "
                   "Przetw_Cz2 is null AND DataDodaniaWpisu < :3 and Opis is null",
                  {Tekst(u"(Przeterminowany)"), teraz, teraz, granica}),
        2);  // not the one that is a millisecond younger
    EXPECT_EQ(Wynik(u"SELECT Opis FROM Zorvan WHERE Id_Zorvan = :0", {Par(ftInteger, 2)}),
        u"(Przeterminowany) Przeterminowany");
    Zrob(u"UPDATE Zorvan SET Opis = NULL, Przetw_Cz1 = NULL, Przetw_Cz2 = NULL WHERE Id_Zorvan = :0",
        {Par(ftInteger, 1)});

    const QString widok = u"select Top 200  a.Id_Zorvan, a.Opis FROM Zorvan a  WHERE %1(a.Przetw_Cz1 IS NULL) AND "
                          "((a.DataDodaniaWpisu >= :parDataOd AND a.DataDodaniaWpisu <= :parDataDo) OR "
                          "a.DataDodaniaWpisu IS NULL)  ORDER BY a.Id_Zorvan DESC"_s;
    EXPECT_EQ(Wynik(widok.arg(u""), {Data(Chwila(1, 31)), granica}), u"5,NULL;1,NULL");
    EXPECT_EQ(Wynik(widok.arg(u"a.Dane Like  :0 AND "), {Tekst(u"%żÓŁ%"), Data(Chwila(1, 31)), granica}), u"1,NULL");

    UtworzTabele(u"Sadue"_s, u"IdSadue"_s, {u"GuidSadu "_s + Varchar(38), u"TypSadu "_s + Varchar(2)});
    UtworzTabele(u"RejWpisy"_s, u"id"_s, {u"IdSadu INT"_s, u"IdSaduUzup INT"_s});
    Zrob(u"insert into Sadue values ('g1','A'), ('g2','F'); insert into RejWpisy values (2,7), (1,8), (3,7)");
    EXPECT_EQ(Wynik(u"SELECT s.GuidSadu, s.TypSadu, rw.IdSadu FROM RejWpisy rw INNER JOIN Sadue s ON s.IdSadue = "
                    "rw.IdSadu WHERE IdSaduUzup = :0",
                  {Par(ftInteger, 7)}),
        u"g2,F,2");

    EXPECT_EQ(Zrob(u"DELETE FROM Zorvan WHERE Id_Zorvan = :0", {Par(ftInteger, 3)}), 1);
    EXPECT_EQ(Zrob(u"DELETE FROM Zorvan WHERE DataDodaniaWpisu <= :0", {Data(Chwila(1, 31, 10, 1))}), 2);
    EXPECT_EQ(Wynik(u"Select + Id_Zorvan from Zorvan where (Id_Zorvan > 0)"), u"5");
}

TEST_F(TekstyProgramu, BlokadyZyjaObokOtwartejTransakcji) {
    UtworzTabeleWspolne();
    const auto wolajacy = Polacz();
    wolajacy->StartTransaction(QVTILReadCommited);
    Wykonaj(*wolajacy, u"insert into Wersjonator (Wersja) values (1)"_s);

    Sesja = Polacz();
    EXPECT_EQ(ZalozBlokade(*Sesja, u"G", u"SAD.1"), -1);
    EXPECT_EQ(ZalozBlokade(*Sesja, u"H", u"SAD.1"), 2627);
    EXPECT_EQ(ZalozBlokade(*Sesja, u"H", u"sad.1"), -1);
    EXPECT_EQ(ZalozBlokade(*Sesja, u"H", QString(41, u'x')), 8152);
    EXPECT_EQ(Wynik(u"select count(*) from QVBlokady where BlokadaDo between dateadd(minute,3,getdate()) and "
                    "dateadd(minute,4,getdate())"),
        u"2");
    Zrob(u"update QVBlokady set BlokadaDo=CURRENT_TIMESTAMP - 0.0001");

    Sesja->StartTransaction(QVTILReadCommited);
    EXPECT_EQ(Zrob(u"update QVBlokady set BlokadaDo=CURRENT_TIMESTAMP + 0.00277777777777778 where GUID=:0 and "
                   "IDBlokady in ('SAD.1','sad.1')",
                  {Tekst(u"G")}),
        1);
    wolajacy->Commit();
    EXPECT_EQ(Zrob(u"delete from QVBlokady where BlokadaDo < CURRENT_TIMESTAMP"), 1);
    EXPECT_EQ(Zrob(u"delete from QVBlokady where GUID=:0", {Tekst(u"H")}), 0);
    Sesja->Commit();
    EXPECT_EQ(Wynik(u"select id from QVBlokady where IDBlokady like :0", {Tekst(u"SAD%")}), u"1");
    EXPECT_EQ(Zrob(u"delete from QVBlokady where IDBlokady=:0 and GUID=:1", {Tekst(u"SAD.1"), Tekst(u"G")}), 1);
    EXPECT_EQ(Wynik(u"select id from QVBlokady where IDBlokady=:0", {Tekst(u"SAD.1")}), u"");
}

TEST_F(TekstyProgramu, FiltryWybierajaToCoSerwer) {
    UtworzTabele(u"T"_s, u"Id"_s,
        {u"Kod "_s + Varchar(10), u"Kwota MONEY"_s, u"Masa FLOAT"_s, u"Dzien DATE"_s, u"Pora TIME"_s,
            u"Kiedy DATETIME"_s, u"Flaga BIT"_s});
    const auto wstaw = [&](QStringView kod, qint64 kwota, double masa, TDateTime kiedy) {
        Zrob(u"insert into T (Kod,Kwota,Masa,Dzien,Pora,Kiedy,Flaga) values (:0,:1,:2,:3,:4,:5,:6)",
            {Tekst(kod), Par(ftCurrency, Currency::ZeSkali(kwota)), Par(ftFloat, masa), Data(kiedy), Data(kiedy.Czas()),
                Data(kiedy), Par(ftInteger, int(masa > 1))});
    };
    wstaw(u"O'Łoś", 1000, 0.1, Chwila(1, 31, 10));
    wstaw(u"a_b ", 2000, 1.1, Chwila(2, 1, 0, 1));
    wstaw(u"", 123'456'789'0123, 1e-5, Chwila(2, 29, 23));
    Zrob(u"insert into T (Flaga) values (null)");

    const std::tuple<QString, QStringView, TParametry> przypadki[] = {
        {u"Upper (a.Kod) =  :0"_s, u"1", {Tekst(u"O'ŁOŚ")}},
        {u"a.Kod <>  :0"_s, u"1;3", {Tekst(u"a_b")}},
        {u"(a.Kod =  :0 OR (a.Kod is null or a.Kod = ''))"_s, u"3;4", {Tekst(u"o'łoś")}},
        {u"a.Kod like 'O''Ł%'"_s, u"1", {}},
        {u"Upper(a.Kod) like '%A[_]B%'"_s, u"2", {}},
        {u"not (Upper (a.Kod) in ('A_B','X'))"_s, u"1;3", {}},
        {u"a.Id in (:0,:1)"_s, u"2;4", {Par(ftInteger, 2), Par(ftLargeint, 4)}},
        {u"not ("_s + WarunekSQLDlaListyLiczb(u"a.Id", {-5, 2, 3, 4, 5, 6, 7, 8, 9, 20}, 1000) + u')', u"1", {}},
        {u"(a.Dzien >=  :0 AND a.Dzien <  :1)"_s, u"2", {Data(Chwila(2, 1)), Data(Chwila(2, 29))}},
        {u"a.Kiedy <=  :0"_s, u"1", {Data({Chwila(2, 1).Dni - 1.0 / 86'400'000})}},
        {u"a.Kwota >=  :0 AND a.Kwota <=  :1"_s, u"3", {Par(ftFloat, 123456789.0123), Par(ftFloat, 123456789.0123)}},
        {u"(a.Kwota + 0.1 = 0.3 or a.Masa = 1E-5)"_s, u"2;3", {}},
        {u"(a.Masa = 1.1 and a.Id / 3 = 0 and a.Id - -1 = 3 and a.Flaga = 1)"_s, u"2", {}},
        {u"(upper ( a.Kod ) like :0 and not a.Id in ( 1 , 3 ))"_s, u"2", {Par(ftString, u"%")}},
        {u"(a.Pora = {t '10:00:00'} and a.Kiedy = {ts '2024-01-31 10:00:00'})"_s, u"1", {}},
        {u"a.Pora >  :0"_s, u"3", {Data(EncodeTime(10, 0, 0))}},
        {u"(Dzien >= {d '2024-02-29'} or Dzien is NULL)"_s, u"3;4", {}},
        {u"(Id like '2') and (UPPER (Kod) <> 'X' or Kod is NULL) and (UPPER (Id) = 2)"_s, u"2", {}},
        {u"(Dzien between '02/01/2024' and '02/28/2024')\rand (Kwota = '0.2')\rand (Masa = '1.1')"_s, u"2", {}},
        {u"(Pora = '12/30/1899 00:00:00:001')\rand (Kiedy = '02/01/2024 00:00:00:001')"_s, u"2", {}},
        {u"Pora = {ts '1899-12-30 23:00:00.000'} and Flaga = 'False'"_s, u"3", {}},
        {u"Year(Dzien) = 2024 and Month(Kiedy) = 1 and Dzien < dateadd(month,-1,CAST (getdate() AS DATE))"_s, u"1", {}},
    };
    for (const auto& [warunek, wynik, parametry] : przypadki)
        EXPECT_EQ(
            Wynik(u"select distinct TOP 9  a.Id From T a  WHERE %1 Order by a.Id"_s.arg(warunek), parametry), wynik)
            << warunek.toStdString();

    EXPECT_EQ(Zrob(u"Update T set Kod = :pu0, Kwota = :pu1  Where Id = :0",
                  {Tekst(u"7"), Par(ftFloat, 0.7), Par(ftInteger, 3)}),
        1);
    EXPECT_EQ(Wynik(u"select count(*) from (select * from T where Kwota < 1) as ile"), u"3");
    EXPECT_EQ(Wynik(u"select sum(Kwota) from T"), u"1");
    EXPECT_EQ(Zrob(u"Delete From T  WHERE Id =  :0", {Par(ftInteger, 4)}), 1);
}

}  // namespace
