/*
 * Checks the SQL pieces twice: first as text, letter by letter, then by running them on an
 * embedded SQLite database. The first fixture needs just the dialect object. The second derives
 * from it and adds a file with a small table, so that a piece which reads well but means something
 * else is caught by its result. Most tests are tables of cases run in a loop, and the failing SQL
 * is printed where the result alone would not tell which case it was.
 */
#include "base/core/date_text.h"
#include "db/driver/sqlite/sqlite_provider.h"
#include "db/sql_dialect.h"
#include "testing/db/driver_calls.h"
#include "testing/printing.h"
#include <QTemporaryDir>

namespace {

class DialektSQL : public testing::Test {
protected:
    // Held by the interface, so default arguments left out in the calls are those that ISQLWgBazy
    // declares, not those of the class.
    const TRef<ISQLWgBazy> SQL = Utworz<TSQLWgBazyMSSQL>();
};

TEST_F(DialektSQL, FirstOgraniczaGlowneZapytanie) {
    // The near misses matter here: distinctive and WithVat merely begin like keywords, and the ')'
    // in quotes must not close the table expression. In the union the limit goes to the first
    // select alone. Doubled spaces are expected, as the query's own space follows the one that Top
    // brings.
    const std::pair<QStringView, QStringView> przypadki[] = {
        {u"select distinct a from t", u"select distinct TOP 5  a from t"},
        {u"Select  DISTINCT a from t", u"Select  DISTINCT TOP 5  a from t"},
        {u"SELECT * FROM t", u"select Top 5  * FROM t"},
        {u" select distinctive from t", u"select Top 5  distinctive from t"},
        {u"a from t", u"select Top 5 a from t"},
        {u"WithVat from t", u"select Top 5 WithVat from t"},
        {u" WITH x AS (SELECT a FROM t) SELECT a FROM x", u" WITH x AS (SELECT a FROM t) SELECT Top 5 a FROM x"},
        {u"with x1(a) as (select ')' from t), y as (select 1) select distinct\na from y where a in (1) union select 2",
            u"with x1(a) as (select ')' from t), y as (select 1) select distinct\nTop 5 a from y where a in (1) union "
            u"select 2"},
        {u"with x as (select a from t) select* from x", u"with x as (select a from t) select Top 5 * from x"},
        {u"with x", u"Top 5 with x"},
    };
    for (const auto& [zapytanie, wynik] : przypadki)
        EXPECT_EQ(SQL->First(zapytanie.toString(), 5), wynik);
}

TEST_F(DialektSQL, InsertIntoLaczyKluczZnacznikiIWartosci) {
    // A key value of 7 without a key column is ignored, and a key column with 0 leaves the key
    // out. The quoted '%1,=' holds a placeholder, a comma and an equals sign, none of which may be
    // acted on.
    const std::tuple<QString, int, QString, QStringView> przypadki[] = {
        {u"A,B, C"_s, 0, {}, u"(A,B, C) values (:0,:1,:2)"},
        {u"A"_s, 7, {}, u"(A) values (:0)"},
        {u"A,B"_s, 0, u"Id"_s, u"(A,B) values (:0,:1)"},
        {u"A,B"_s, 7, u"Id"_s, u"(Id,A,B) values (7,:0,:1)"},
        {u"A,B=getdate(),C"_s, 0, {}, u"(A, B, C) values (:0,getdate(),:1)"},
        {u"B=1,A,C"_s, 0, {}, u"(B, A, C) values (1,:1,:2)"},
        {u"A,B=1"_s, 7, u"Id"_s, u"(Id,A, B) values (7,:1,1)"},
        {u"A=dateadd(day,1,X),B='%1,=',C"_s, 0, {}, u"(A, B, C) values (dateadd(day,1,X),'%1,=',:1)"},
    };
    for (const auto& [pola, wartoscPK, polePK, wynik] : przypadki)
        EXPECT_EQ(SQL->InsertInto(u"T"_s, pola, wartoscPK, polePK), u"insert into T %1"_s.arg(wynik));
}

TEST_F(DialektSQL, FragmentyMajaSwojeTeksty) {
    const QString a = u"A"_s;
    // 45293.4375 counts days from 30 December 1899: it is 2 January 2024, and 0.4375 of a day is
    // 10:30.
    const auto data = [](const QString& maska) { return FormatDateTime(maska, {45293.4375}, UstawieniaProgramu()); };
    // The quoted '%2' has to come through unchanged, which it would not if the arguments were
    // filled in one after another. A blank of one space counts as no argument at all.
    const std::pair<QString, QStringView> przypadki[] = {
        {SQL->SubString(a, 2, 3), u"SubString (A,2,3)"},
        {SQL->SubString(a, 2, 0), u"SubString (A,2,Len (A))"},
        {SQL->SubStringOdDo(a, u"B"_s, u" "_s), u"SubString (A,B,Len (A))"},
        {SQL->SubStringPos(u"'%2'"_s, a, u" "_s), u"CHARINDEX ('%2',A)"},
        {SQL->SubStringPos(u"B"_s, a, u"3"_s), u"CHARINDEX (B,A,3)"},
        {data(SQL->MaskaDaty()), u"{d '2024-01-02'}"},
        {data(SQL->MaskaDatyGodz()), u"{ts '2024-01-02 10:30:00'}"},
        {data(SQL->MaskaCzasu()), u"{t '10:30:00'}"},
        {SQL->DodajMiesiaceDoAktDaty(-2), u"dateadd(month,-2,CAST (getdate() AS DATE))"},
        {SQL->DodajDniDoAktDatyCzas(3), u"dateadd(day,3,CURRENT_TIMESTAMP)"},
        {SQL->GenId(a) + SQL->DajNowyID(a) + SQL->DefFrom(), u""},
        {SQL->UpdateAlias(u"T"_s, a, u"B=1"_s), u"Update A set B=1 from T A"},
        {SQL->DeleteAlias(u"T"_s, a), u"Delete A from T A"},
        {SQL->PodmienZnakiSpecWar(u":0"_s, a), u":0"},
        {SQL->PodmienZnakiSpecPar(u"a_[b%'"_s), u"a[_][[]b%'"},
        {SQL->NormalizujWartoscLike(u"a_[b%'"_s), u"a_[[]b%''"},
        {SQL->TabelaJestPusta(u"T"_s), u"select Top 1  1 from T"},
        {SQL->LPad(a, 5, u'0'), u"isnull(replicate(0, 5 - len(A)), '') + cast (A as varchar) as A"},
    };
    for (const auto& [fragment, tekst] : przypadki)
        EXPECT_EQ(fragment, tekst);
}

TEST_F(DialektSQL, NazwaNieWychodziZLiteralu) {
    // The name tries to close the literal and add a condition of its own. Its ż also shows that
    // letters outside ASCII are turned to capitals.
    const QString nazwa = u"ż' or '1'='1"_s;
    for (const QString& zapytanie : {SQL->TabelaIstnieje(nazwa), SQL->WidokIstnieje(nazwa),
             SQL->ProceduraIstnieje(nazwa), SQL->FunkcjaIstnieje(nazwa), SQL->WyzwalaczIstnieje(nazwa)})
        EXPECT_TRUE(zapytanie.endsWith(u"name)='Ż'' OR ''1''=''1'")) << zapytanie;
    // Sequences and identity lookups keep the case of the name, so the expected text has a small ż
    // and or.
    EXPECT_EQ(SQL->SekwencjaIstnieje(nazwa), u"SELECT 1 FROM SYS.SEQUENCES WHERE NAME='ż'' or ''1''=''1'"_s);
    EXPECT_EQ(SQL->DajAktId(nazwa), u"SELECT IDENT_CURRENT ('ż'' or ''1''=''1')"_s);
}

class DialektWBazieWbudowanej : public DialektSQL {
protected:
    DialektWBazieWbudowanej() {
        const QString plik = Folder.filePath(u"baza.db"_s);
        UtworzBazeSQLite(plik);
        // Gives the query for procedures something to find; the catalogue test looks for it as
        // suma.
        Dostawca.RejestrujProcedure(u"Suma"_s, {});
        Sesja = Dostawca.Polacz({u"sqlite"_s, 0, plik, {}, {}, {}});

        Wykonaj(
            *Sesja, u"create table Towary (Id int identity (1,1) primary key, A varchar(20), D datetime, G time)"_s);
        // The column D brings its value as a timestamp literal within the list, so two markers
        // remain, :0 for A and :1 for G, matching the two parameters below.
        const QString wstaw = SQL->InsertInto(u"Towary"_s, u"A,D=%1,G"_s.arg(Literal(SQL->MaskaDatyGodz())));
        // The identity numbers these rows 1 to 4, and the tests refer to them so: special
        // characters, a plain word, an empty text and null.
        for (const TVariant& tekst : {TVariant(u"żó_[w]'"), TVariant(u"żółw"), TVariant(u""), TVariant::Null()})
            Wykonaj(*Sesja, wstaw, {Par(ftString, tekst), Par(ftTime, Chwila)});
    }

    QString Literal(const QString& maska) const { return FormatDateTime(maska, Chwila, UstawieniaProgramu()); }
    QString Wynik(const QString& sql) const { return Tabela(*Sesja, sql); }

    // Month, day, hour, minute and second all differ, so parts swapped in a mask would show up in
    // the comparison.
    const TDateTime Chwila = EncodeDate(2024, 3, 2).OGodzinie(EncodeTime(10, 5, 7));
    const QTemporaryDir Folder;
    TDostawcaSQLite Dostawca;
    // Declared last and therefore destroyed first: the session closes before its provider goes and
    // before the folder with the file is removed.
    std::unique_ptr<TSesjaSterownika> Sesja;
};

TEST_F(DialektWBazieWbudowanej, WyrazeniaIWarunki) {
    const QString a = u"A"_s, d = u"D"_s;
    // All are evaluated on row 2, where A is żółw. Searching for ż from position 2 gives 0, since
    // it stands at 1. The length of A with a space added stays 4, because Len ignores trailing
    // spaces. A width of 0 leaves the number 2 uncut.
    const std::pair<QString, QStringView> wyrazenia[] = {
        {SQL->SubString(a, 2, 2), u"ół"},
        {SQL->SubString(a, 3), u"łw"},
        {SQL->SubStringOdDo(a, u"Id"_s, u"1"_s), u"ó"},
        {SQL->SubStringPos(u"'ł'"_s, a), u"3"},
        {SQL->SubStringPos(u"'ż'"_s, a, u"2"_s), u"0"},
        {a + SQL->ZlaczTekst() + u"'1'"_s, u"żółw1"},
        {SQL->RokZDaty(d), u"2024"},
        {SQL->MiesiacZDaty(d), u"3"},
        {SQL->DlugoscTekstu() + u"(A+' ')"_s, u"4"},
        {SQL->LPad(u"Id"_s, 4, u'0'), u"0002"},
        {SQL->LPad(u"Id"_s, 0, u'0'), u"2"},
    };
    // The NOLOCK hint goes along in each query, which shows that the embedded database accepts it.
    for (const auto& [wyrazenie, wynik] : wyrazenia)
        EXPECT_EQ(Wynik(u"select %1 from Towary %2 where Id=2"_s.arg(wyrazenie, SQL->NoLock())), wynik) << wyrazenie;

    // Row 3 is empty and row 4 null, and both count as empty. Escaped, "%[w]'" finds the literal
    // brackets of row 1; as a set it would ask for w before the apostrophe and find nothing. The
    // escaped underscore likewise keeps żółw from matching "żó_%".
    const std::pair<QString, QStringView> warunki[] = {
        {SQL->PustePoleTekstowe(a), u"3;4"},
        {SQL->NiepustePoleTekstowe(a), u"1;2"},
        {u"A like '%1'"_s.arg(SQL->NormalizujWartoscLike(u"%[w]'"_s)), u"1"},
        {u"A like '%1'"_s.arg(SQL->PodmienZnakiSpecPar(u"żó_%"_s)), u"1"},
        {u"D="_s + Literal(SQL->MaskaDatyGodz()), u"1;2;3;4"},
        {u"cast(D as date)="_s + Literal(SQL->MaskaDaty()), u"1;2;3;4"},
        {u"G="_s + Literal(SQL->MaskaCzasu()), u"1;2;3;4"},
    };
    for (const auto& [warunek, wynik] : warunki)
        EXPECT_EQ(Wynik(u"select Id from Towary where %1 order by Id"_s.arg(warunek)), wynik) << warunek;
}

TEST_F(DialektWBazieWbudowanej, DatyLiczoneOdTeraz) {
    const std::tuple<QString, bool, int, int> przypadki[] = {// with the time? months, days
        {SQL->AktData(), false, 0, 0}, {SQL->AktCzas(), true, 0, 0}, {SQL->AktDataCzas(), true, 0, 0},
        {SQL->DodajMiesiaceDoAktDaty(-13), false, -13, 0}, {SQL->DodajMiesiaceDoAktDatyCzas(1), true, 1, 0},
        {SQL->DodajDniDoAktDaty(40), false, 0, 40}, {SQL->DodajDniDoAktDatyCzas(-1), true, 0, -1}};
    for (const auto& [wyrazenie, zCzasem, miesiace, dni] : przypadki) {
        // The clock is read before and after the query, and the result must lie between the two.
        // Pieces without the time are compared with whole dates, so a midnight that falls between
        // the readings does no harm. A second is allowed on either side for differences in
        // precision.
        const TDateTime przed = Now();
        const double wynik = Wiersze(*Sesja, u"select "_s + wyrazenie + SQL->DefFrom()).at(0).at(0).JakoDataCzas().Dni;
        const TDateTime po = Now();
        constexpr double Sekunda = 1.0 / 86400;
        EXPECT_GE(wynik, IncMonth(zCzasem ? przed : przed.Data(), miesiace).Dni + dni - Sekunda) << wyrazenie;
        EXPECT_LE(wynik, IncMonth(zCzasem ? po : po.Data(), miesiace).Dni + dni + Sekunda) << wyrazenie;
    }
}

TEST_F(DialektWBazieWbudowanej, InstrukcjeIPytaniaOKatalog) {
    // Affects rows 1 and 2, and the next line deletes row 4. What remains for the cases below is
    // x, x and an empty text.
    EXPECT_EQ(Wykonaj(*Sesja, SQL->UpdateAlias(u"Towary"_s, u"a"_s, u"A='x'"_s) + u" where a.Id<3"_s), 2);
    EXPECT_EQ(Wykonaj(*Sesja, SQL->DeleteAlias(u"Towary"_s, u"a"_s) + u" where a.Id=4"_s), 1);
    Wykonaj(*Sesja, SQL->TworzSekwencje(u"Numery"_s));

    // The order of the cases counts, because the two draws from the sequence must give 0 and then
    // 1. The identity is still 4 although row 4 has been deleted. A table's name is not found
    // among views, triggers or sequences, nor the procedure's among functions.
    const std::pair<QString, QStringView> przypadki[] = {
        {SQL->First(u"select Id from Towary order by Id desc"_s, 2), u"3;2"},
        {SQL->First(u"select distinct A from Towary order by A desc"_s, 2), u"x;"},
        {SQL->First(u"with X as (select Id from Towary) select Id from X order by Id"_s, 1), u"1"},
        {SQL->TabelaJestPusta(u"Towary"_s), u"1"},
        {SQL->DajAktId(u"Towary"_s), u"4"},
        {SQL->TabelaIstnieje(u"towary"_s), u"1"},
        {SQL->TabelaIstnieje(u"x' or ''='"_s), u""},
        {SQL->WidokIstnieje(u"Towary"_s), u""},
        {SQL->ProceduraIstnieje(u"suma"_s), u"1"},
        {SQL->FunkcjaIstnieje(u"suma"_s), u""},
        {SQL->WyzwalaczIstnieje(u"Towary"_s), u""},
        {SQL->SekwencjaIstnieje(u"Numery"_s), u"1"},
        {SQL->SekwencjaIstnieje(u"Towary"_s), u""},
        {SQL->DajNastepnaWartoscSekwencji(u"Numery"_s), u"0"},
        {SQL->DajNastepnaWartoscSekwencji(u"Numery"_s), u"1"},
    };
    for (const auto& [sql, wynik] : przypadki)
        EXPECT_NO_THROW(EXPECT_EQ(Wynik(sql), wynik) << sql) << sql;
}

}  // namespace
