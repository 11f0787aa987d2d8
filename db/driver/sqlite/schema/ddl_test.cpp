/*
 * Sends DDL through a session to an embedded database file and checks what is left: rows, the
 * index list and error numbers. The tests share the table T built by the fixture, and many
 * expected values depend on its two rows and on its used identity 3. Failures are judged by
 * number, or by a word of the message where callers or users rely on it.
 */
#include "db/driver/sqlite/handles.h"
#include "testing/db/embedded_file.h"

class StrukturaSQLite : public TTestBazyWbudowanej {
protected:
    // Leaves rows (1, 'żółw', 1) and (2, 'ab', NULL). The third row is deleted on purpose: 3 stays
    // used, so the next identity has to be 4.
    StrukturaSQLite() {
        Sesja->StartTransaction(QVTILReadCommited);
        Zrob(u"CREATE TABLE T (id INT IDENTITY (1,1) NOT NULL,Kod VARCHAR(30) COLLATE Polish_CS_AS,Ile INT)");
        Zrob(u"ALTER TABLE T ADD CONSTRAINT PK_T PRIMARY KEY (id)");
        // Written as kod and ile, while the table has Kod and Ile: the index list must show the
        // table's spelling.
        Zrob(u"CREATE UNIQUE INDEX iKod ON T(kod DESC,ile DESC)");
        Sesja->Commit();
        Zrob(u"insert into T values ('żółw', 1), ('ab', null), ('c', 3); delete from T where id = 3");
    }

    QString Indeksy() { return Wynik(u"exec sp_helpindex \"T\""); }

    // Builds the DROP CONSTRAINT from the system views, as a client that does not know the
    // constraint's name would. Without a default @cmd stays null and nothing is executed.
    void UsunDomyslna(QStringView kolumna) {
        Zrob(
            u"declare @cmd nvarchar(255)\rselect @cmd = 'alter table [' + t.name + '] drop constraint [' + d.name + ']'"
            "from sys.all_columns c\rinner join sys.tables t on c.object_id = t.object_id and t.name = 'T' and "
            "c.name = '%1'\rinner join sys.default_constraints d on c.default_object_id = d.object_id\r"
            "if @cmd is not null exec sp_executesql @cmd"_s.arg(kolumna));
    }

    // The uneven spaces and lower case are deliberate: the pattern is matched by tokens, so the
    // layout must not matter.
    static QString Wyzwalacz(QStringView czasownik) {
        return Format(u"%s trigger %s on %2:s after insert,update as begin if not exists(select 1 from deleted)  "
                      "update %2:s set %3:s=0 where %4:s in   (select %4:s from inserted) else update u set "
                      "u.%3:s=coalesce(d.%3:s + 1, 0) from %2:s u       inner join deleted d on u.%4:s=d.%4:s end",
            {czasownik, u"trvt", u"t", u"recordversion", u"id"});
    }
};

TEST_F(StrukturaSQLite, IndeksyWracajaJakZadeklarowane) {
    EXPECT_EQ(Indeksy(),
        u"iKod,nonclustered, unique located on PRIMARY,Kod(-), Ile(-);"
        "PK_T,clustered, unique, primary key located on PRIMARY,id");
    Zrob(u"create table U (Kod int); CREATE INDEX iKod ON U(Kod ASC)");  // names of indexes belong to their table
    Zrob(u"drop index iKod ON T; ALTER TABLE T DROP CONSTRAINT PK_T; alter table T rebuild");
    // U.iKod has to be found after the index of the same name on T is gone.
    Zrob(u"alter index all on T rebuild; DROP INDEX U.iKod");
    EXPECT_EQ(Indeksy(), u"");
    // Both rows repeat pairs of Kod and Ile that T already holds, so they go in only if the unique
    // index is really gone.
    EXPECT_EQ(Zrob(u"insert into T values ('żółw', 1), ('ab', null)"), 2);
}

TEST_F(StrukturaSQLite, ZmianaRozmiaruPrzezKolumneTymczasowa) {
    // Kod cannot be dropped while iKod uses it.
    Zrob(u"DROP INDEX T.iKod");
    UsunDomyslna(u"Kod");
    Zrob(u"ALTER TABLE T ADD xxxxxxxxxxx VARCHAR(3) COLLATE Polish_CS_AS");
    Zrob(u"UPDATE T SET xxxxxxxxxxx=CAST(Kod AS VARCHAR(3))");
    Zrob(u"ALTER TABLE T DROP COLUMN Kod");
    Zrob(u"ALTER TABLE T ADD Kod VARCHAR(3) COLLATE Polish_CS_AS not null DEFAULT ''");
    Zrob(u"UPDATE T SET Kod=xxxxxxxxxxx");
    UsunDomyslna(u"xxxxxxxxxxx");
    Zrob(u"ALTER TABLE T DROP COLUMN xxxxxxxxxxx");
    Zrob(u"insert into T (Ile) values (4)");
    // Kod was dropped and added again, so it now stands last: row 1 reads id 1, Ile 1 and 'żółw'
    // cut to 'żół'. The new row got the default ''.
    EXPECT_EQ(Wynik(u"select * from T order by id"), u"1,1,żół;2,NULL,ab;4,4,");  // 3 was used
    EXPECT_EQ(Blad(u"update T set Kod = 'abcd'"), 8152);
    // Five characters for a column of three, yet accepted, because the surplus is only trailing
    // blanks.
    EXPECT_EQ(Zrob(u"update T set Kod = 'abc  '"), 3);
}

TEST_F(StrukturaSQLite, NoweKolumnyWypelniajaStareWiersze) {
    EXPECT_EQ(Blad(u"ALTER TABLE T ADD n DATE not null DEFAULT 0"), 206);
    for (const QStringView typ : {u"SMALLINT", u"BIT", u"FLOAT", u"MONEY", u"DATE", u"TIME", u"DATETIME", u"BIGINT",
             u"VARBINARY(MAX)", u"NVARCHAR(MAX) COLLATE Polish_CI_AS", u"XML"}) {
        // The types that take '' as their default here; the others take 0.
        const bool tekst = typ.startsWith(u'N') || typ == u"XML" || typ == u"DATE" || typ == u"TIME";
        Zrob(u"ALTER TABLE T ADD n %1 not null DEFAULT %2"_s.arg(typ, tekst ? u"''" : u"0"));
        // Both old rows must have received the default, since the column does not allow NULL.
        EXPECT_EQ(Wynik(u"select count(*) from T where n is not null"), u"2") << typ;
        Zrob(u"ALTER TABLE T DROP COLUMN n");
    }
    Zrob(u"alter table T drop constraint PK_T; alter table T drop column id");
    Zrob(u"alter table T add d int default 7, nr INT IDENTITY (1,1); insert into T (Ile) values (5)");
    // A nullable column leaves NULL in the old rows, so its default 7 shows only in the new one.
    // The new identity numbers the old rows 1 and 2 and goes on with 3.
    EXPECT_EQ(Wynik(u"select Ile, d, nr from T order by nr"), u"1,NULL,1;NULL,NULL,2;5,7,3");
}

TEST_F(StrukturaSQLite, ZmianaKolumnyZachowujeDaneIIndeksy) {
    Zrob(u"ALTER TABLE T ALTER COLUMN Kod VARCHAR(30) COLLATE Polish_CS_AS not null");
    // The identity column accepts its own type again and keeps counting, as the 4 at the end
    // shows.
    Zrob(u"ALTER TABLE T ALTER COLUMN id INT NOT NULL");
    EXPECT_EQ(Blad(u"insert into T (Ile) values (1)"), 515);
    // The pair ('ab', NULL) is there already: the unique index survived the rewriting, and two
    // NULLs count as equal in it.
    EXPECT_EQ(Blad(u"insert into T values ('ab', null)"), 2627);
    Zrob(u"ALTER TABLE T ALTER COLUMN Kod VARCHAR(30) COLLATE Polish_CS_AS ");
    Zrob(u"insert into T (Ile) values (1)");
    EXPECT_EQ(Wynik(u"select * from T order by id"), u"1,żółw,1;2,ab,NULL;4,NULL,1");
}

TEST_F(StrukturaSQLite, NieudanaZmianaNicNieZostawia) {
    Zrob(u"create sequence S start with 0 increment by 1; alter table T add Pusta int, Opis nvarchar(max)");
    // S, Pusta and Opis exist for these cases: S holds a name that a table then cannot take, Opis
    // is too long a type for an index, and Pusta is NULL in both rows, which breaks a unique
    // index. In the case with Nowa and KOD the first column succeeds before the second fails, so
    // there is something to undo.
    const std::pair<QStringView, int> przypadki[] = {
        {u"create table t (a int)", 2714},
        {u"create table S (a int)", 2714},
        {u"create table N (a int, A int)", 2705},
        {u"create table N (a int primary key, b int primary key)", 1779},
        {u"create table N (a int identity, b int identity)", 2744},
        {u"alter table T add Nowa int, KOD int", 2705},
        {u"alter table T add Nowa int not null", 515},
        {u"alter table Brak add a int", 4902},
        {u"alter table T alter column Ile int not null", 515},
        {u"alter table T alter column Kod varchar(3)", 8152},
        {u"alter table T alter column Kod int", 5074},
        {u"alter table T drop column Kod", 5074},
        {u"alter table T drop column Brak", 4924},
        {u"alter table T drop constraint iKod", 3728},
        {u"alter table T add constraint PK_T unique (Kod)", 2714},
        {u"create index IKOD on T(Ile)", 1913},
        {u"create index i on T(Brak)", 1911},
        {u"create index i on T(Opis)", 1919},
        {u"create unique index i on T(Pusta)", 1505},
        {u"drop index T.PK_T", 3723},
        {u"drop index Brak on T", 3701},
        {u"drop table N", 3701},
        {u"drop view T", 3701},
        {u"drop procedure P", 3701},
        {u"drop function F", 3701},
        {u"drop trigger W", 3701},
        {u"drop sequence T", 3701},
    };
    const auto stan = [&] { return Indeksy() + Wynik(u"select * from T"); };
    const QString przed = stan();
    // Runs on its own and inside an open transaction. In the second round a failed statement may
    // undo only itself, and the transaction must still be able to commit.
    for (const bool wTransakcji : {false, true}) {
        if (wTransakcji) Sesja->StartTransaction(QVTILReadCommited);
        Zrob(u"update T set Pusta = null");
        for (const auto& [sql, numer] : przypadki)
            EXPECT_EQ(Blad(sql), numer) << sql;
        if (wTransakcji) Sesja->Commit();
        EXPECT_EQ(stan(), przed);
    }
    // Callers take the name of the index out of this text, so its wording matters.
    EXPECT_TRUE(TrescBledu([&] { Zrob(u"alter table T drop column Ile"); }).contains(u"index 'iKod'"));

    Sesja->StartTransaction(QVTILReadCommited);
    Zrob(u"drop table T; create table T (b int)");
    // The new T has no rows and no indexes, hence the empty state; the rollback must bring back
    // the old ones.
    EXPECT_EQ(stan(), u"");
    Sesja->Rollback();
    EXPECT_EQ(stan(), przed);
}

TEST_F(StrukturaSQLite, NieznaneKonstrukcjeSaOdrzucanePoNazwie) {
    // The second value is the word the message has to name. The trigger does not fit the version
    // pattern and is refused at "trigger", and the filtered index is read up to WHERE before it is
    // refused.
    const std::pair<QStringView, QStringView> przypadki[] = {
        {u"create table N (a decimal(9,2))", u"decimal"},
        {u"create table N (a int references T (id))", u"references"},
        {u"create table N (a int, foreign key (a) references T (id))", u"foreign"},
        {u"create table N (a int check (a > 0))", u"check"},
        {u"create table N (a int identity (5,1))", u"IDENTITY"},
        {u"create table N (a varchar(5) collate Latin1_General_BIN)", u"Latin1_General_BIN"},
        {u"create table [T$iKod] (a int)", u"T$iKod"},
        {u"create table inny.N (a int)", u"inny.N"},
        {u"create index i on T(Ile) where Ile > 0", u"where"},
        {u"create view V as select 1", u"view"},
        {u"create trigger W on T after delete as delete from T", u"trigger"},
        {u"set identity_insert T on", u"identity_insert"},
        {u"attach 'x' as y", u"attach"},
    };
    for (const auto& przypadek : przypadki)
        EXPECT_TRUE(TrescBledu([&] { Zrob(przypadek.first); }).contains(przypadek.second)) << przypadek.first;
}

TEST_F(StrukturaSQLite, NazwyNieZmieniajaInstrukcji) {
    // Quotes, a closing parenthesis, a comment sign and placeholders of arg() in one name. It
    // serves as table and column, and through the unnamed UNIQUE it also enters a generated index
    // name.
    const QString nazwa = u"[Żółw`'\"); drop table T; -- %1 %2]"_s;
    Zrob(u"create table %1 (id int identity, %1 varchar(2) unique)"_s.arg(nazwa));
    Zrob(u"insert into %1 values ('a'); alter table %1 add b int not null default 3"_s.arg(nazwa));
    // Names are found regardless of case, Polish letters included.
    EXPECT_EQ(Wynik(u"select * from "_s + nazwa.toUpper()), u"1,a,3");
    EXPECT_EQ(Wynik(u"select count(*) from T"), u"2");
}

TEST_F(StrukturaSQLite, WyzwalaczLiczyWersjeRekordu) {
    const auto istnieje = [&] {
        return Wynik(u"select 1 from sysobjects tg INNER JOIN sys.tables t ON tg.parent_obj = t.object_id INNER JOIN "
                     "sys.schemas s ON t.schema_id = s.schema_id WHERE tg.xtype = 'TR' and s.name = schema_name() and "
                     "Upper(tg.name)='TRVT'");
    };
    EXPECT_EQ(Blad(Wyzwalacz(u"create")), 207);
    Zrob(u"ALTER TABLE T ADD recordversion INT");
    EXPECT_EQ(Blad(Wyzwalacz(u"alter")), 208);
    Zrob(Wyzwalacz(u"create"));
    EXPECT_EQ(Blad(Wyzwalacz(u"create")), 2714);
    Zrob(Wyzwalacz(u"alter"));
    EXPECT_EQ(istnieje(), u"1");

    // The trigger puts 0 over the given NULL and 50, and its own updates must not enter the count
    // of 2.
    EXPECT_EQ(Zrob(u"insert into T values ('x', 1, null), ('y', 1, 50)"), 2);
    EXPECT_EQ(Wynik(u"select scope_identity()"), u"5");
    Zrob(u"alter table T add b int not null default 0");  // the rows move, the versions stay
    EXPECT_EQ(Zrob(u"update T set recordversion = 9 where id in (1, 4)"), 2);
    EXPECT_EQ(Zrob(u"update T set Ile = Ile where id = 4"), 1);
    // Row 1 had NULL, so coalesce gives 0 and the written 9 is lost. Row 4 goes from 0 to 1 and
    // then to 2. Row 2 was not touched, and row 5 keeps the 0 from its insert.
    EXPECT_EQ(Wynik(u"select recordversion from T order by id"), u"0;NULL;2;0");

    Zrob(u"drop trigger trvt; update T set Ile = Ile");
    EXPECT_EQ(Wynik(u"select recordversion from T order by id"), u"0;NULL;2;0");
    EXPECT_EQ(istnieje(), u"");
}

TEST_F(StrukturaSQLite, ZwykleTabeleInnegoProgramuMoznaCzytac) {
    // Created straight through the SQLite handle, so the driver's own catalogue knows nothing of
    // these tables.
    TUchwytSQLite(Plik).Wykonaj(
        u"create table Sadue (IdSadue integer primary key, GuidSadu varchar(22), TypSadu, Kiedy datetime, Masa real);"
        "create index iGuid on Sadue(GuidSadu); create virtual table Szukaj using fts5(Tekst);"
        "insert into Sadue values (7, 'G7', 5, '2024-03-01 10:05:59', 1.5), (5000000000, 'Ż', null, 45292.5, 2)"_s);
    const QString istnieje = u"select 1 from information_schema.tables where table_schema=schema_name() and "
                             "table_type='BASE TABLE' and Upper(table_name)='SADUE'"_s;
    EXPECT_EQ(Wynik(istnieje), u"1");
    // TypSadu 5 - 4 = 1 joins row 1 of T, and 'g7 ' finds 'G7' despite the case and the trailing
    // blank.
    EXPECT_EQ(Wynik(u"select t.Ile, s.* from sadue s left join T t on t.id = s.TypSadu - 4 where s.GuidSadu = 'g7 '"),
        u"1,7,G7,5,2024-03-01 10:05:59,1.5");
    // Kiedy holds a text in one row and a number in the other, and both must compare as dates.
    EXPECT_EQ(Wynik(u"select IdSadue, year(Kiedy), Masa from Sadue where Kiedy < '20240201'"), u"5000000000,2024,2");
    for (const QStringView sql : {u"insert into Sadue (TypSadu) values ('x')", u"update Sadue set Masa = 1",
             u"update s set Masa = T.Ile from Sadue s join T on 0 = 0", u"delete from Sadue"})
        EXPECT_EQ(Blad(sql), 3906) << sql;
    // Such tables can be read but not changed or dropped, though their names still count as taken.
    // The virtual table and the driver's own table are not visible at all.
    EXPECT_EQ(Blad(u"drop table Sadue"), 3701);
    EXPECT_EQ(Blad(u"create table sadue (a int)"), 2714);
    EXPECT_EQ(Blad(u"select * from Szukaj"), 208);
    EXPECT_EQ(Blad(u"select * from qv$tabele"), 208);
}
