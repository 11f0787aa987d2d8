#include "base/model/date_text.h"
#include "base/model/test_print.h"
#include "db/sql_dialect.h"

namespace {

class DialektSQL : public testing::Test {
protected:
    const TRef<ISQLWgBazy> SQL = Utworz<TSQLWgBazyMSSQL>();
};

TEST_F(DialektSQL, FirstOgraniczaGlowneZapytanie) {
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
    const auto data = [](const QString& maska) { return FormatDateTime(maska, {45293.4375}, UstawieniaProgramu()); };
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
        {SQL->LPad(a, 5, u'0'), u"replicate(0, 5 - len(A)) + cast (A as varchar) as A"},
    };
    for (const auto& [fragment, tekst] : przypadki)
        EXPECT_EQ(fragment, tekst);
}

TEST_F(DialektSQL, NazwaNieWychodziZLiteralu) {
    const QString nazwa = u"ż' or '1'='1"_s;
    for (const QString& zapytanie : {SQL->TabelaIstnieje(nazwa), SQL->WidokIstnieje(nazwa),
             SQL->ProceduraIstnieje(nazwa), SQL->FunkcjaIstnieje(nazwa), SQL->WyzwalaczIstnieje(nazwa)})
        EXPECT_TRUE(zapytanie.endsWith(u"name)='Ż'' OR ''1''=''1'")) << zapytanie;
    EXPECT_EQ(SQL->SekwencjaIstnieje(nazwa), u"SELECT 1 FROM SYS.SEQUENCES WHERE NAME='ż'' or ''1''=''1'"_s);
    EXPECT_EQ(SQL->DajAktId(nazwa), u"SELECT IDENT_CURRENT ('ż'' or ''1''=''1')"_s);
}

}  // namespace
