#include "base/text/cases.h"
#include "base/text/sql_conditions.h"
#include "db/driver/sqlite/translator/translator.h"
#include "db/driver/sqlite/values/conversions.h"
#include "db/driver/sqlite/values/functions.h"
#include "testing/printing.h"
#include <QLocale>
#include <QScopeGuard>
#include <cmath>
#include <sqlite3.h>

namespace {

struct TWartoscParametru {
    TTypPolaBazy Typ;
    TWartoscSQL Wartosc;
};
using TWartosciParametrow = std::vector<TWartoscParametru>;

struct TPrzypadekSQL {
    QStringView Sql;
    QStringView Wynik;  // "a,b;c,d" for two rows, the number of changed rows, or "błąd" and its number
    TWartosciParametrow Parametry = {};
};

TWartoscParametru TekstParametru(QStringView tekst) { return {ftString, tekst.toString()}; }
TWartoscParametru DataParametru(int rok, int miesiac, int dzien, int godzina = 0) {
    return {ftDateTime, DataDoZapisu(EncodeDate(rok, miesiac, dzien).OGodzinie(EncodeTime(godzina, 0, 0)))};
}

// The translator alone, on a database in memory.
class Tlumacz : public testing::Test, public TKatalogTabel {
protected:
    Tlumacz() {
        sqlite3_open(":memory:", &FBaza);
        ZarejestrujFunkcje(FBaza);
        UtworzTabele(u"Sad"_s,
            {{{u"Id"_s, ftAutoInc, 0, true}}, {{u"Kod"_s, ftString, 10}, true}, {{u"Dane"_s, ftWideMemo}},
                {{u"Kwota"_s, ftCurrency}}, {{u"Kiedy"_s, ftDateTime}}, {{u"Ile"_s, ftInteger}}});
        UtworzTabele(u"Poz"_s,
            {{{u"Id"_s, ftAutoInc, 0, true}}, {{u"IdSad"_s, ftInteger}}, {{u"Kod"_s, ftString, 10}, true},
                {{u"Masa"_s, ftFloat}}});
        UtworzTabele(u"Inne"_s,
            {{{u"Dzien"_s, ftDate}}, {{u"Pora"_s, ftTime}}, {{u"Flaga"_s, ftBoolean}}, {{u"Mala"_s, ftSmallint}},
                {{u"Bajty"_s, ftBlob}}});
        Natywnie(u"create index SadKod on Sad (Kod); create index SadKiedy on Sad (Kiedy)"_s);
        Sprawdz({{u"insert into Sad values ('ab', N'Żółw', 0.1, '2024-01-31 10:05', 7), ('AB', 'x_[y', 0.2, "
                  u"'2024-02-29', -7), ('ąb ', null, 12.3456, null, 2), (null, '', null, '20231231', null)",
                     u"4"},
            {u"insert Poz (IdSad, Kod, Masa) values (1, 'ab  ', 1.5), (1, '10', 2), (2, '9', null), (9, 'ąb', 4)",
                u"4"},
            {u"insert into Inne values ('2024-03-01 10:00', '10:05:00', 5, 3, 0x4142)", u"1"}});
    }
    ~Tlumacz() override { sqlite3_close(FBaza); }

    std::optional<TOpisTabeli> OpiszTabele(const QString& nazwa) override {
        const auto tabela = FTabele.find(nazwa.toLower());
        return tabela == FTabele.end() ? std::nullopt : std::optional(*tabela);
    }

    void UtworzTabele(const QString& nazwa, const std::vector<TKolumnaTabeli>& kolumny) {
        constexpr QStringView Typy[] = {u"", u" integer", u" real", u" text collate Polish_CI_AS", u" blob"};
        QStringList definicje;
        for (const TKolumnaTabeli& kolumna : kolumny) {
            definicje += kolumna.Nazwa + Typy[KlasaZapisu(kolumna.Typ)].toString();
            if (kolumna.RozrozniaWielkosc) definicje.back().replace(u"_CI_"_s, u"_CS_"_s);
            if (kolumna.Typ == ftAutoInc) definicje.back() += u" primary key"_s;
        }
        Natywnie(u"create table %1 (%2) strict"_s.arg(nazwa, definicje.join(u',')));
        FTabele[nazwa.toLower()] = {u"main."_s + CytujNazwe(nazwa), kolumny};
    }

    void Natywnie(const QString& sql) {
        ASSERT_EQ(sqlite3_exec(FBaza, sql.toUtf8().constData(), nullptr, nullptr, nullptr), SQLITE_OK)
            << sqlite3_errmsg(FBaza);
    }

    TPrzeklad Przeklad(QStringView sql, const TWartosciParametrow& parametry = {}) {
        std::vector<TTypPolaBazy> typy;
        for (const TWartoscParametru& parametr : parametry)
            typy.push_back(parametr.Typ);
        return Przetlumacz(PodzielSQL(sql), NazwyParametrow(sql), typy, *this);
    }

    void Sprawdz(std::initializer_list<TPrzypadekSQL> przypadki) {
        for (const auto& [sql, wynik, parametry] : przypadki)
            EXPECT_EQ(Wynik(sql, parametry), wynik) << sql.left(300);
    }

    // Each case is what follows this beginning.
    void Sprawdz(const QString& poczatek, std::initializer_list<TPrzypadekSQL> przypadki) {
        for (const auto& [sql, wynik, parametry] : przypadki)
            Sprawdz({{poczatek + sql.toString(), wynik, parametry}});
    }

    QString Wynik(QStringView sql, const TWartosciParametrow& parametry = {}) {
        try {
            return Wykonaj(Przeklad(sql, parametry), parametry);
        } catch (const EBladSterownika& blad) {
            return u"błąd %1"_s.arg(blad.Numer);
        }
    }

    QString Wykonaj(const TPrzeklad& przeklad, const TWartosciParametrow& parametry = {}) {
        sqlite3_stmt* instrukcja = nullptr;
        int stan = sqlite3_prepare_v2(FBaza, przeklad.Sql.toUtf8().constData(), -1, &instrukcja, nullptr);
        const auto zwolnij = qScopeGuard([&] { sqlite3_finalize(instrukcja); });
        for (int nr = 0; const TWartoscParametru& parametr : parametry)
            Zwiaz(instrukcja, ++nr, parametr.Wartosc);
        QStringList wiersze;
        while (instrukcja && (stan = sqlite3_step(instrukcja)) == SQLITE_ROW) {
            QStringList pola;
            for (const TKolumnaTabeli& kolumna : przeklad.Kolumny)
                pola += Pole(instrukcja, int(pola.size()), kolumna.Typ);
            wiersze += pola.join(u',');
        }
        if (stan == SQLITE_DONE)
            return przeklad.Zapisuje ? QString::number(sqlite3_changes(FBaza)) : wiersze.join(u';');
        if (const auto blad = BladFunkcji(sqlite3_errmsg(FBaza))) return u"błąd %1"_s.arg(blad->Numer);
        return QString::fromUtf8(sqlite3_errmsg(FBaza)) + u": "_s + przeklad.Sql.left(1000);
    }

private:
    static void Zwiaz(sqlite3_stmt* instrukcja, int nr, const TWartoscSQL& wartosc) {
        if (const auto* calkowita = std::get_if<qint64>(&wartosc)) sqlite3_bind_int64(instrukcja, nr, *calkowita);
        if (const auto* ulamek = std::get_if<double>(&wartosc)) sqlite3_bind_double(instrukcja, nr, *ulamek);
        if (const auto* tekst = std::get_if<QString>(&wartosc))
            sqlite3_bind_text(instrukcja, nr, tekst->toUtf8().constData(), -1, SQLITE_TRANSIENT);
    }

    // Numbers with all their digits, so that an error in the last one shows.
    static QString Pole(sqlite3_stmt* instrukcja, int nr, TTypPolaBazy typ) {
        if (sqlite3_column_type(instrukcja, nr) == SQLITE_NULL) return u"null"_s;
        if (KlasaZapisu(typ) != kzUlamek)
            return QString::fromUtf8(reinterpret_cast<const char*>(sqlite3_column_text(instrukcja, nr)));
        const double liczba = sqlite3_column_double(instrukcja, nr);
        if (!JestTypemDaty(typ)) return QString::number(liczba, 'g', QLocale::FloatingPointShortest);
        const auto tekst = [&](TTypPolaBazy czesc) { return std::get<QString>(Przeksztalc(liczba, czesc, ftString)); };
        if (typ == ftTime && liczba < 1) return tekst(ftTime).left(12);
        return liczba == std::floor(liczba) ? tekst(ftDate) : tekst(ftDate) + u' ' + tekst(ftTime).left(12);
    }

    sqlite3* FBaza = nullptr;
    QMap<QString, TOpisTabeli> FTabele;
};

TEST_F(Tlumacz, LiczyJakSerwer) {
    Sprawdz(u"select "_s,
        {{u"1 + 2 * 3 - 4, 7 / 2, -7 / 2, -7 % 4, 7 / 2.0", u"3,3,-3,-3,3.5"},
            {u"100 / -2 * 5, 1 - -1, - - 1", u"-10,2,1"},
            {u"0.1 + 0.2, 1.1 * 1.1, 0.1e0 + 0.2e0", u"0.3,1.21,0.30000000000000004"},
            {u"'1' + 2, '1' + '2', 1 + null, 'a' + null, null / 0", u"3,12,null,null,null"}, {u"'a' + 1", u"błąd 245"},
            {u"1 + 2 + '3', '1' + '2' + 3", u"6,15"}, {u"1 / 0", u"błąd 8134"}, {u"1.5 / 0", u"błąd 8134"},
            {u"1 % 0", u"błąd 8134"}, {u"2147483647 + 1", u"błąd 8115"}, {u"2147483648 + 1", u"2147483649"},
            {u"9223372036854775807 + 1", u"błąd 8115"}, {u"1e308 * 10", u"błąd 8115"}, {u"'a' - 'b'", u"błąd 8117"},
            {u"Kwota * 3, Kwota + 0.2, Kwota / 3, Kwota * 1.23, -Kwota from Sad where Id = 1",
                u"0.3,0.3,0.0333,0.123,-0.1"},
            {u"Kwota * Kwota from Sad where Id = 3", u"152.4138"}, {u"Masa / 4 from Poz where Id = 2", u"0.5"},
            {u"coalesce(Ile, 0.5) / 2, abs(-Ile) from Sad where Id = 1", u"3.5,7"},
            {u":0 + :1", u"ab", {TekstParametru(u"a"), TekstParametru(u"b")}},
            {u":0 + :1", u"3", {TekstParametru(u"1"), {ftInteger, qint64(2)}}},
            {u":0 + 'a'", u"null", {{ftUnknown, {}}}},
            {u":b + :a + :B", u"xyx", {TekstParametru(u"x"), TekstParametru(u"y")}}});
}

TEST_F(Tlumacz, FunkcjeTekstow) {
    Sprawdz(u"select "_s,
        {{u"Len (' żó  '), len(''), len(null), len(123)", u"3,0,null,3"},
            {u"SubString ('żółwie',2,3), substring('abc', 0, 2), substring('abc', -5, 2), substring('abc', 9, 1)",
                u"ółw,a,,"},
            {u"SubString (Kod,2,Len (Kod)) from Sad where Id = 3", u"b "}, {u"substring('abc', 1, -1)", u"błąd 537"},
            {u"CHARINDEX ('Ó','żółó'), charindex('ó', 'żółó', 3), charindex('', 'a'), charindex('a', 'a', 9)",
                u"2,4,0,0"},
            {u"charindex('B', Kod), charindex('Ł', Dane) from Sad where Id = 1", u"0,3"},
            {u"replicate(0, 5 - len(Ile)) + cast (Ile as varchar) as Ile from Sad where Id = 1", u"00007"},
            {u"replicate('a', -1), replicate('', 5), len(replicate('ab', 2000000000))", u"null,,8000"},
            {u"Upper ('zażółć ß'), lower('GĘŚLĄ'), ltrim(' a ') + rtrim(' b ')", u"ZAŻÓŁĆ ß,gęślą,a  b"},
            {u"'Жł', N'Жł', 'it''s %1 ?1 :0'", u"?ł,Жł,it's %1 ?1 :0"},
            {u"isnull(Kod, 'dłuższy niż kolumna'), coalesce(Kod, null, 'dłuższy niż kolumna') from Sad where Id = 4",
                u"dłuższy ni,dłuższy niż kolumna"},
            {u"isnull(Ile, 2.7), coalesce(Ile, 2.7), isnull(null, 'a') from Sad where Id = 4", u"2,2.7,a"},
            {u"nullif('a ', 'A'), nullif(1, 2)", u"null,1"}});
}

TEST_F(Tlumacz, Daty) {
    Sprawdz(u"select "_s,
        {{u"{d '2024-01-02'}, {ts '2024-01-02 10:05:00'}, {t '10:05:00'}",
             u"2024-01-02,2024-01-02 10:05:00.000,10:05:00.000"},
            {u"cast('01/02/2024 10:05:00:7' as datetime), cast('2024-01-02T10:05:00.7' as datetime)",
                u"2024-01-02 10:05:00.007,2024-01-02 10:05:00.700"},
            {u"cast('' as datetime), cast(0 as datetime), cast({d '1900-01-03'} as int)", u"1900-01-01,1900-01-01,2"},
            {u"cast('2024-01-02 23:59:59.9999999' as date), cast('23:59:59.9999999' as time)",
                u"2024-01-02,23:59:59.999"},
            {u"{d '2023-02-29'}", u"błąd 241"}, {u"cast('jutro' as date)", u"błąd 241"},
            {u"cast('2024-01-02 24:00' as date)", u"błąd 241"},
            {u"Kiedy + 0.00277777777777778, Kiedy - 1, 1 + Kiedy, CAST (Kiedy AS DATE) from Sad where Id = 1",
                u"2024-01-31 10:09:00.000,2024-01-30 10:05:00.000,2024-02-01 10:05:00.000,2024-01-31"},
            {u"dateadd(month,1,Kiedy), dateadd(month,-24,Kiedy), dateadd(day,-31,Kiedy) from Sad where Id = 1",
                u"2024-02-29 10:05:00.000,2022-01-31 10:05:00.000,2023-12-31 10:05:00.000"},
            {u"dateadd(yy, 1, '20240229'), dateadd(hour, 15, Pora) from Inne", u"2025-02-28,01:05:00.000"},
            {u"dateadd(month, 1, {ts '1899-11-29 06:00:00'})", u"1899-12-29 06:00:00.000"},
            {u"dateadd(year, 2000000000, getdate())", u"błąd 242"},
            {u"dateadd(day, 2000000000, getdate())", u"błąd 242"},
            {u"Year(Kiedy), Month(Kiedy), day(Kiedy), year('20200101') from Sad where Id = 2", u"2024,2,29,2020"},
            {u"Dzien + 1 from Inne", u"błąd 8117"}, {u"cast(Dzien as int) from Inne", u"błąd 206"},
            {u"1 from Inne where Dzien = '03/01/2024' and Dzien = {d '2024-03-01'} and Dzien < :0", u"1",
                {DataParametru(2024, 3, 1, 1)}},
            {u"1 from Inne where Pora = {t '10:05:00'} and Pora = '12/30/1899 10:05:00:000' and Pora < :0", u"1",
                {DataParametru(1899, 12, 30, 11)}},
            {u"1 from Inne where Pora < :0", u"", {DataParametru(2024, 1, 1, 9)}}});
}

TEST_F(Tlumacz, ZegarJestMiejscowy) {
    const double przed = DataDoZapisu(Now());
    const QStringList czasy = Wynik(u"select CURRENT_TIMESTAMP , getdate()").split(u',');
    const double teraz = std::get<double>(Przeksztalc(czasy[0], ftString, ftDateTime));
    EXPECT_EQ(czasy[0], czasy[1]);
    EXPECT_LE(przed, teraz);
    EXPECT_LE(teraz, DataDoZapisu(Now()));
}

TEST_F(Tlumacz, Rzutowania) {
    Sprawdz(u"select "_s,
        {{u"cast(-2.7 as int), cast(cast(2.5 as money) as int), convert(int, ' 12 '), cast('' as int)", u"-2,3,12,0"},
            {u"cast('1.5' as int)", u"błąd 245"}, {u"cast('1,5' as float)", u"błąd 245"},
            {u"cast('inf' as float)", u"błąd 245"}, {u"cast(40000 as smallint)", u"błąd 8115"},
            {u"cast(1e30 as bigint)", u"błąd 8115"},
            {u"cast(0.5 as bit), cast('false' as bit), cast('1.23456' as money)", u"1,0,1.2346"},
            {u"CAST('żółwie' AS VARCHAR(3)), len(cast(replicate('a', 40) as varchar)), cast(N'Ж' as varchar(max))",
                u"żół,30,?"},
            {u"cast(1234 as varchar(3))", u"błąd 8115"},
            {u"cast(1.50 as varchar), cast(1234567e0 as varchar), cast(Kwota as varchar) from Sad where Id = 3",
                u"1.50,1.23457e+006,12.35"},
            {u"cast(Kiedy as varchar) from Sad where Id = 2", u"Feb 29 2024 12:00AM"},
            {u"cast(Dzien as varchar), cast(Bajty as varchar), Flaga from Inne", u"2024-03-01,AB,1"},
            {u"cast(cast(N'żЖ' as varbinary(max)) as nvarchar)", u"żЖ"},
            {u"cast(0x31 as int), cast(0xffff as smallint), cast(0x0102030405 as int)", u"49,-1,33752069"},
            {u"format(12345.678e0, 'G15', 'en-US'), format(Kwota, '0.####', 'en-US'), "
             u"format(Kiedy, 'yyyy-MM-dd HH:mm', 'en-US') from Sad where Id = 1",
                u"12345.678,0.1,2024-01-31 10:05"}});
}

TEST_F(Tlumacz, BezCastPrzeksztalcaTylkoToCoSerwer) {
    Sprawdz({{u"update Inne set Bajty = 'a'", u"błąd 257"}, {u"update Sad set Ile = Kiedy", u"błąd 257"},
        {u"update Sad set Kod = Kwota", u"błąd 257"}, {u"update Inne set Dzien = 5", u"błąd 206"},
        {u"update Inne set Pora = Dzien", u"błąd 206"},
        {u"update Sad set Ile = :0", u"błąd 257", {DataParametru(2024, 1, 1)}},
        {u"update Inne set Bajty = cast('a' as varbinary(max)), Mala = 0x05", u"1"},
        {u"update Sad set Kiedy = Ile, Kwota = '1.5', Ile = cast(Kiedy as int) where Id = 1", u"1"}});
}

TEST_F(Tlumacz, Warunki) {
    Sprawdz(u"select Id from Sad where "_s,
        {{u"Kod = 'ab   '", u"1"}, {u"'AB' = Kod", u"2"}, {u"Kod =  :0", u"3", {TekstParametru(u"ąb")}},
            {u"Dane = 'żÓŁW'", u"1"}, {u"Upper (Kod) = 'AB'", u"1;2"}, {u"Upper (Kod) = 'ab'", u""},
            {u"'x' + Kod = 'XAB'", u""}, {u"'a' = 'A ' and Id = 1", u"1"}, {u"(Dane is null or Dane='')", u"3;4"},
            {u"(Dane is not null and Dane<>'')", u"1;2"}, {u"Kod in ('AB ', 'x')", u"2"}, {u"Ile in ('7', 2) ", u"1;3"},
            {u"Ile not in (7, null)", u""}, {u"Kod between 'ac' and 'b'", u"3"}, {u"Ile not between -7 and 2", u"1"},
            {u"Id = 1 or Id = 2 and Ile = 0", u"1"}, {u"(Id = 1 or Id = 2) and Ile < 0", u"2"},
            {u"not Id = 1 and Id < 3", u"2"}, {u"not (Id = 1 or Id > 2)", u"2"}, {u"not not (Id + 1) * 2 = 4", u"1"},
            {u"Id !< 2 and Id !> 3 and Id != 2", u"3"}, {u"Kiedy = '2024-02-29'", u"2"},
            {u"Kiedy < :0", u"4", {TekstParametru(u"2024-01-01")}}, {u"Kiedy = {ts '2024-01-31 10:05:00'}", u"1"},
            {u"Kiedy between '01/31/2024 00:00:00:000' and '01/31/2024 23:59:59:999'", u"1"},
            {u"Kiedy > 'wczoraj'", u"błąd 241"}, {u"Kod = 5", u"błąd 245"}, {u"Kwota = '12.3456'", u"3"},
            {u"Kwota = 12.3456", u"3"}, {u"Kwota + 0.2 = 0.3", u"1"}, {u"Ile > 6.5", u"1"},
            {u"Ile = :0", u"", {{ftUnknown, {}}}}, {u"[Kod] = \"Kod\" and dbo.Sad.Ile = 2", u"3"},
            {u"Kod = \"ab\"", u"błąd 207"}, {u"rowid = 1", u"błąd 207"}, {u"true = 1", u"błąd 207"}});
    Sprawdz({{u"select Id from Poz where Id in (2, 3) and Kod > 9", u"2"}, {u"select 0 where 0=1", u""}});
}

TEST_F(Tlumacz, Like) {
    Sprawdz(u"select Id from Sad where "_s,
        {{u"Kod like 'a%'", u"1"}, {u"Kod not like 'a%'", u"2;3"}, {u"Kod like 'ąb'", u"3"}, {u"Kod like 'ąb %'", u"3"},
            {u"Kod like 'ab '", u""}, {u"Upper (Kod) Like  :0", u"1;2;3", {TekstParametru(u"%B%")}},
            {u"Dane like 'ŻÓ_w'", u"1"}, {u"Dane like 'x[_][[]y'", u"2"}, {u"Dane like '%!_%' escape '!'", u"2"},
            {u"Dane like '%'", u"1;2;4"}, {u"Dane like 'a' escape '!!'", u"błąd 506"}, {u"Ile like '-%'", u"2"},
            {u"Kod like Kod", u"1;2;3"}, {u"Kod like null", u""}, {u"Id = 1 and N'a ' like N'a'", u""}});
}

TEST_F(Tlumacz, Zapytania) {
    Sprawdz({{u"select Top 1  1 from Sad", u"1"}, {u"select top (0) * from Sad;", u""},
        {u"select distinct TOP 2  IdSad from Poz with (NOLOCK) order by IdSad desc", u"9;2"},
        {u"Select a.Kod From dbo.Sad a with (rowlock,updlock,holdlock)  Order by a.Kod", u"null;ab;AB;ąb "},
        {u"select Id, -Id as Ile from Sad where Ile > 0 order by Ile", u"3,-3;1,-1"},
        {u"select Id from Sad order by Ile + 0 desc, 1", u"1;3;2;4"}, {u"select x = Id, Ile 'y' from Sad", u"błąd 102"},
        {u"select Id as x from Sad where x = 1", u"błąd 207"}, {u"select Sad.Id from Sad a", u"błąd 207"},
        {u"select 1 from Brak", u"błąd 208"}, {u"select Kod from Sad, Poz", u"błąd 209"},
        {u"select 1 from Sad, Sad", u"błąd 209"},
        {u"SELECT s.Kod, p.Id FROM Poz p INNER JOIN Sad s ON s.Id = p.IdSad WHERE Masa = :0", u"ab,2",
            {{ftFloat, 2.0}}},
        {u"select s.Id, p.* from Sad s left outer join Poz p on p.IdSad = s.Id where s.Id in (2, 3)",
            u"2,3,2,9,null;3,null,null,null,null"},
        {u"select count(*) from Sad s full join Poz p on p.IdSad = s.Id cross join Inne", u"6"},
        {u"select s.Id, p.Id from Sad s left join Poz p on p.Kod = s.Kod order by 1", u"1,1;2,null;3,4;4,null"},
        {u"select count(*) from (select * from Sad where Kod = 'ab') as ile", u"1"},
        {u"select n from (select Kod from Sad) x (n) where n = 'AB'", u"AB"},
        {u"select Id from Sad s where not exists (select 1 from Poz where IdSad = s.Id)", u"3;4"},
        {u"select Id from Sad where Id in (select top 2 IdSad from Poz order by Id desc)", u"2"},
        {u"select Id from Sad where Kod in (select 'AB ')", u"2"},
        {u"select 1 where 'AB' in (select Kod from Poz)", u""},
        {u"select Id from Sad where Kiedy in (select '20240229')", u"2"},
        {u"select (select Kod from Poz where IdSad = s.Id) from Sad s where Id in (2, 3)", u"9;null"},
        {u"select (select Kod from Poz)", u"błąd 512"},
        {u"select case when Ile > 0 then 'tak' when Ile < 0 then 'nie' end from Sad", u"tak;nie;tak;null"},
        {u"select case Kod when 'AB ' then '05' else 0 end from Sad order by Id", u"0;5;0;0"},
        {u"select case when Id = 0 then 1 / 0 else 1 end from Sad where Id = 1", u"1"},
        {u"WITH a AS (SELECT Id, Kod FROM Sad), Poz (n) AS (SELECT Id FROM a where Kod <> 'ab') SELECT Top 1 n FROM "
         u"Poz "
         u"order by n desc",
            u"3"}});
}

TEST_F(Tlumacz, GrupyISumyZapytan) {
    Sprawdz({{u"select count(*), count(Kod), sum(Ile), min(Kod), max(Kod), max(Kiedy) from Sad",
                 u"4,3,2,ab,ąb ,2024-02-29"},
        {u"select sum(Kwota), avg(Kwota), sum(Kwota * 1.0) from Sad where Id < 3", u"0.3,0.15,0.3"},
        {u"select avg(Id), avg(Masa), sum(distinct IdSad), count(distinct IdSad) from Poz", u"2,2.5,12,3"},
        {u"select sum(Kwota), avg(Ile), count(*) from Sad where 0 = 1", u"null,null,0"},
        {u"select sum(2147483647) from Sad", u"błąd 8115"}, {u"select sum(Kod) from Sad", u"błąd 8117"},
        {u"select IdSad, count(*) from Poz group by IdSad having sum(Masa) > 0 order by count(*), max(Id)", u"9,1;1,2"},
        {u"select year(Kiedy) + 1, count(*) from Sad group by year(Kiedy) order by 1", u"null,1;2024,1;2025,2"},
        {u"select count(*) from Sad group by upper(Kod) order by 1 desc", u"2;1;1"},
        {u"select Kod, count(*) from Sad", u"błąd 8120"}, {u"select * from Poz group by Id", u"błąd 8120"},
        {u"select Kiedy from Sad group by year(Kiedy)", u"błąd 8120"},
        {u"select IdSad from Poz group by IdSad order by Masa", u"błąd 8120"},
        {u"select count(*) from (select Kod from Sad union select Kod from Poz) x", u"6"},
        {u"select count(*) from (select 'a' k union select 'A ') x", u"1"},
        {u"select '02' as n union all select 10 union all select top 1 1 from Sad order by n desc", u"10;2;1"},
        {u"(select top 1 Id from Sad order by Id desc) union (select 1) order by 1", u"1;4"},
        {u"select Id from Sad except select IdSad from Poz", u"3;4"}, {u"select 1 union select 1, 2", u"błąd 205"}});
}

TEST_F(Tlumacz, Zmiany) {
    Sprawdz({{u"UPDATE Sad SET Kod = :0 + Kod, Kiedy = :1 WHERE Kiedy < :2 and Kod is not null", u"1",
                 {TekstParametru(u"(P) "), DataParametru(2025, 1, 1), DataParametru(2024, 2, 1)}},
        {u"select Kod, Kiedy from Sad where Id = 1", u"(P) ab,2025-01-01"},
        {u"Update a set a.Ile = 2.9, Kwota = :0, Kod = :1, Kiedy = '20200101' from Sad a where a.Id = 2", u"1",
            {{ftFloat, 1.00006}, {ftWideString, u"Жł"_s}}},
        {u"select Ile, Kwota, Kod, Kiedy from Sad where Id = 2", u"2,1.0001,?ł,2020-01-01"},
        {u"update s set Ile = coalesce(p.Id + 1, 0) from Sad s inner join Poz p on p.IdSad = s.Id where p.Id = 3 or 0 "
         u"= 1",
            u"1"},
        {u"update Sad set Ile = Poz.Id from Poz where IdSad = Sad.Id and Masa = 1.5", u"1"},
        {u"select Ile from Sad", u"1;4;2;null"},
        {u"update Sad set Ile = (select sum(Ile) from Sad x where x.Id <= Sad.Id)", u"4"},
        {u"select Ile from Sad", u"1;5;7;7"},
        {u"update Inne set Mala = :0", u"błąd 8115", {{ftInteger, qint64(40'000)}}},
        {u"update Inne set Dzien = :0, Pora = :0", u"1", {DataParametru(2024, 5, 6, 7)}},
        {u"select Dzien, Pora from Inne", u"2024-05-06,07:00:00.000"},
        {u"insert into Poz (Kod, Masa) select top 2 Ile, '0.5' from Sad order by Id desc", u"2"},
        {u"insert into Poz default values", u"1"},
        {u"select Kod, Masa from Poz where Id > 4", u"7,0.5;7,0.5;null,null"},
        {u"insert into Poz (Id) values (9)", u"błąd 544"}, {u"insert into Poz (Kod) values (1, 2)", u"błąd 213"},
        {u"insert into Poz (Kod) values (Kod)", u"błąd 207"}, {u"update Poz set Kod = 1, kod = 2", u"błąd 264"},
        {u"update Poz set Brak = 1", u"błąd 207"}, {u"Delete a from Poz a where a.Id = 7", u"1"},
        {u"delete p from Sad s join Poz p on p.IdSad = s.Id where s.Ile = 1", u"2"},
        {u"with x as (select 3 n) delete Poz where Id in (select n from x)", u"1"}, {u"select Id from Poz", u"4;5;6"},
        {u"delete from Poz where exists (select 1 from Poz x where x.Id = Poz.Id - 1)", u"2"},
        {u"Delete From Poz ", u"1"}, {u"select count(*) from Sad", u"4"}});
}

TEST_F(Tlumacz, OpisujeKolumnyWyniku) {
    const auto opis = [this](QStringView sql) {
        QStringList kolumny;
        for (const TKolumnaTabeli& k : Przeklad(sql, {DataParametru(2024, 1, 1)}).Kolumny)
            kolumny += u"%1:%2/%3"_s.arg(k.Nazwa).arg(k.Typ).arg(k.Rozmiar) + (k.Wymagana ? u"!"_s : QString());
        return kolumny.join(u' ');
    };
    EXPECT_EQ(opis(u"select * from Poz"), u"Id:14/0! IdSad:3/0 Kod:1/10 Masa:6/0");
    EXPECT_EQ(opis(u"select + Id, KOD, x = Kod + 'ab', Dane + Kod [y z] from Sad"), u":3/0 KOD:1/10 x:1/12 y z:39/0");
    EXPECT_EQ(opis(u"select max(Kiedy), sum(Kwota), count(*), max(Id) as 'n' from Sad"), u":11/0 :7/0 :3/0 n:3/0");
    EXPECT_EQ(
        opis(u"select CURRENT_TIMESTAMP, dateadd(day,1,CAST (getdate() AS DATE)), :0, null"), u":11/0 :9/0 :11/0 :0/0");
    EXPECT_EQ(opis(u"select p.Id from Sad s left join Poz p on 0 = 1"), u"Id:14/0");
    EXPECT_EQ(opis(u"select Ile from Sad union select Kwota from Sad"), u"Ile:7/0");
    EXPECT_EQ(Przeklad(u"delete a from Sad a").Tabela, u"main.`Sad`");
}

TEST_F(Tlumacz, PorownaniaKorzystajaZIndeksow) {
    const std::pair<QStringView, QStringView> przypadki[] = {{u"select * from Sad where Kod = :0", u"SadKod (Kod=?)"},
        {u"select * from Sad where 'a' = Kod", u"SadKod (Kod=?)"}, {u"select * from Sad where Id = :0", u"(rowid=?)"},
        {u"select * from Sad where Kod in ('a', N'b')", u"SadKod (Kod=?)"},
        {u"select * from Sad where Kod like 'ab%'", u"SadKod (Kod>? AND Kod<?)"},
        {u"select * from Sad where Kiedy between :0 and {d '2024-01-01'}", u"SadKiedy (Kiedy>? AND Kiedy<?)"},
        {u"delete from Sad where Kiedy < CURRENT_TIMESTAMP", u"SadKiedy (Kiedy<?)"},
        {u"update Sad set Ile = 1 where Kod = :0", u"SadKod (Kod=?)"},
        {u"select top 5 Kod, Ile from Sad order by Kod desc", u"USING INDEX SadKod"},
        {u"select * from Poz p join Sad s on p.Kod = s.Kod", u"SadKod (Kod=?)"}};
    for (const auto& [sql, indeks] : przypadki) {
        const TPrzeklad plan{
            u"explain query plan "_s + Przeklad(sql, {TekstParametru(u"")}).Sql, false, {}, {{}, {}, {}, {}}};
        EXPECT_TRUE(Wykonaj(plan).contains(indeks)) << sql << ": " << QStringView(Wykonaj(plan));
    }
}

TEST_F(Tlumacz, ZlaczenieBezIndeksuPomijaKoncoweSpacje) {
    Sprawdz({{u"update Poz set Kod = 'ab       '", u"4"},
        {u"select count(p.Id) from Sad s left join Poz p on p.Kod = s.Kod", u"4"}});
}

TEST_F(Tlumacz, PrzyjmujeTysiaceZakresow) {
    std::vector<int> liczby;
    for (int liczba = 3; liczba < 30'000; ++liczba)
        if (liczba % 10 != 0) liczby.push_back(liczba);
    Sprawdz(
        {{u"select Id from Sad where "_s + WarunekSQLDlaListyLiczb(u"Id", liczby, 1000) + u" order by Id"_s, u"3;4"}});
}

TEST_F(Tlumacz, OgraniczaGlebokosc) {
    for (const QString& krok : {u"("_s, u"not "_s, u"- "_s, u"1 + "_s, u"len("_s, u"exists (select 1 where "_s,
             u"case when "_s, u"1 in (select 1 from (select 1 where "_s})
        Sprawdz({{u"select 1 where "_s + krok.repeated(2000), u"błąd 191"}});
    Sprawdz({{u"select 1 where "_s + u"("_s.repeated(40) + u"1 = 1"_s + u")"_s.repeated(40), u"1"}});
}

TEST_F(Tlumacz, OdmawiaINazywaKonstrukcje) {
    const std::pair<QStringView, QStringView> przypadki[] = {{u"merge Sad using Poz", u"merge"},
        {u"truncate table Sad", u"truncate"}, {u"pragma journal_mode", u"pragma"},
        {u"select 1; delete from Sad", u"delete"}, {u"select 1 select 2", u"select"}, {u"select 'a' || 'b'", u"|"},
        {u"select 1 where 1 == 1", u"="}, {u"select 1 where 1 & 1 = 1", u"&"},
        {u"select 1 from Sad where Ile", u"wartość w miejscu warunku"},
        {u"select (1 = 1)", u"warunek w miejscu wartości"}, {u"select 1 where 1 < 2 < 3", u"<"},
        {u"select 1 where 1 is 1", u"is"}, {u"select load_extension('x')", u"load_extension"},
        {u"select dbo.Funkcja(1)", u"Funkcja"}, {u"select len(1, 2)", u"len"}, {u"select @@rowcount", u"@@rowcount"},
        {u"select * from #tmp", u"#tmp"}, {u"select * into Nowa from Sad", u"into"},
        {u"select top 5 percent * from Sad", u"percent"}, {u"select top 5 with ties * from Sad", u"WITH TIES"},
        {u"select * from Sad order by Id limit 1", u"limit"},
        {u"select * from Sad order by Id offset 1 rows", u"offset"}, {u"select count(*) over () from Sad", u"over"},
        {u"select * from Sad for xml auto", u"for"}, {u"select * from Sad cross apply f(Id)", u"APPLY"},
        {u"select * from Sad with (readpast)", u"readpast"},
        {u"select 1 from Inne, Sad right join Poz on 1 = 1", u"RIGHT JOIN"},
        {u"select 1 intersect select 1", u"intersect"}, {u"select 1 where 1 = any (select 1)", u"any"},
        {u"select Kod collate Latin1_General_BIN from Sad", u"collate"},
        {u"select cast(1 as decimal(9, 2))", u"decimal"},
        {u"select convert(varchar, getdate(), 120)", u"convert ze stylem"},
        {u"select format(1e0, 'C', 'en-US')", u"format"}, {u"select dateadd(weekday, 1, getdate())", u"weekday"},
        {u"select {fn now()}", u"fn"}, {u"select max(count(*)) from Sad", u"max z agregatu"},
        {u"select 1 from Sad group by 1", u"GROUP BY"}, {u"select Id from Sad order by 2", u"ORDER BY"},
        {u"select distinct Kod from Sad order by Id", u"DISTINCT"},
        {u"with r as (select 1 n union all select n from r) select * from r", u"rekurencyjne WITH"},
        {u"with x as (select * from Sad) delete from x", u"zapis do podzapytania"},
        {u"delete top (1) from Sad", u"top"}, {u"update Sad set Ile += 1", u"+"},
        {u"insert into Poz (Kod) output inserted.Id values ('a')", u"output"}, {u"select 1 +", u"niedokończona"}};
    for (const auto& [sql, konstrukcja] : przypadki) {
        const QString blad = TrescBledu([this, tekst = sql] { Przeklad(tekst); });
        EXPECT_TRUE(blad.contains(konstrukcja)) << sql << ": " << QStringView(blad);
        EXPECT_EQ(Wynik(sql), u"błąd 102") << sql;
    }
}

TEST_F(Tlumacz, WartoscDomyslnaMaTypKolumny) {
    const std::tuple<QStringView, TTypPolaBazy, QStringView> przypadki[] = {{u"0.5 not null", ftDateTime, u"2.5"},
        {u"-1.5", ftCurrency, u"-1.5"}, {u"('')", ftWideMemo, u"''"}, {u"0", ftBlob, u"X'00000000'"}};
    for (int nr = 0; const auto& [sql, typ, wynik] : przypadki) {
        const std::vector<TLeksem> leksemy = PodzielSQL(sql);
        TCzytnikLeksemow czytnik(leksemy);
        Natywnie(u"alter table Inne add k%1 any not null default %2"_s.arg(++nr).arg(PrzetlumaczWartosc(czytnik, typ)));
        EXPECT_EQ(Wykonaj({u"select quote(k%1) from Inne"_s.arg(nr), false, {}, {{}}}), wynik);
        EXPECT_TRUE(czytnik.Koniec() || czytnik.Jest(u"not null"));
    }
}

}  // namespace
