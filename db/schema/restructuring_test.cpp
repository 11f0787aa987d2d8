#include "db/driver/error_numbers.h"
#include "db/schema/restructuring.h"
#include "testing/db/stations.h"

namespace {

class Restrukturyzacja : public TTestStacji {
protected:
    Restrukturyzacja() {
        UstawPytanieORestrukturyzacje(false);
        UtworzBazeSQLite(Plik);
        Polaczenie.Dostawca = &Dostawca;
        Polaczenie.Ustawienia.Database = Plik;
        Polaczenie.Connect();
    }

    void Zrob(const QString& sql) { WykonajWprost(Polaczenie, sql); }
    void Sprawdz() { SprawdzTabliceWgWzorca(Polaczenie, u"T"_s, &Wzorzec, Zasady); }
    QString Roznice() { return PorownajZWzorcem(CzytajStruktureTablicy(Polaczenie, u"T"_s), Wzorzec).Opis(); }
    QString Dane(const QString& kolumny) {
        QStringList wartosci;
        for (const auto wynik = OtworzWprost(Polaczenie, u"select %1 from T order by id"_s.arg(kolumny)); !wynik->Eof();
             wynik->Next())
            for (const TVariant& wartosc : wynik->Wiersz())
                wartosci += wartosc.Pusty() ? u"NULL"_s : wartosc.JakoTekst();
        return wartosci.join(u',');
    }

    // It differs from the template in every way.
    void UtworzDawna() {
        Zrob(
            u"create table T (id int identity not null, Kod varchar(6) not null, Dane text, Ilosc smallint, Zbedna int,"
            " Nazwa varchar(3), Flaga bit not null, constraint PK_T primary key (id));"
            "create index iKod on T(Kod); create index iZbedny on T(Zbedna); create index QVCI_Moj on T(Nazwa);"
            "create index iFlaga on T(Flaga);"
            "insert into T values ('123456','Żółw',7,1,'abc',1), ('12',null,null,2,null,0)"_s);
    }
    void SprawdzDokonczenie() {
        Dostawca.Sluchaj({});
        Polaczenie.Connect();
        Sprawdz();
        EXPECT_EQ(Roznice(), u"");
        EXPECT_EQ(Dane(u"id,Kod,Dane,Ilosc,Nazwa,Flaga+0,year(Dzien)"_s),
            u"1,1234,Żółw,7,abc,1,1900,2,12,NULL,NULL,NULL,0,1900");
        Zrob(u"drop table T"_s);
    }

    TPolaczenieBazy Polaczenie;
    TZasadyRestrukturyzacji Zasady;
    TWzorzecTablicy Wzorzec{u"T"_s,
        {{u"id"_s, ftAutoInc}, {u"Kod"_s, ftString, 4, faRequired}, {u"Dane"_s, ftMemo}, {u"Ilosc"_s, ftInteger},
            {u"Nazwa"_s, ftString, 9}, {u"Flaga"_s, ftBoolean}, {u"Dzien"_s, ftDate, 0, faRequired}},
        {{{}, u"id"_s, ixPrimary | ixUnique}, {u"iKod"_s, u"Kod"_s}, {u"iFlaga"_s, u"Flaga;Ilosc"_s, ixDescending}}};
};

TEST_F(Restrukturyzacja, RozniceSaOpisane) {
    UtworzDawna();
    EXPECT_EQ(Roznice(),
        u"Różnice pól:\r- zbędne pole Zbedna (Integer,0)\r- inny rozmiar pola Kod (String,6) zamiast (String,4)\r"
        "- inny typ pola Dane (String,0) zamiast (Memo,0)\r- inny typ pola Ilosc (SmallInt,0) zamiast (Integer,0)\r"
        "- inny rozmiar pola Nazwa (String,3) zamiast (String,9)\rFlaga: zmiana wymagalności\r"
        "- brak pola Dzien (Date,0)\r\rRóżnice indeksów:\r- zbędny indeks iZbedny (\"Zbedna\",[])\r"
        "- inne pola indeksu iFlaga: (\"Flaga\",[]) zamiast (\"Flaga;Ilosc\",[Descending])\r");
    Notuj();
    Sprawdz();
    SprawdzDokonczenie();
    EXPECT_EQ(Wyslane.count(u"alter table T rebuild"), 1);
    EXPECT_TRUE(Wyslane.contains(u"UPDATE T SET xxxxxxxxxxx=CAST(Kod AS VARCHAR(4))"));
    EXPECT_TRUE(Wyslane.contains(u"ALTER TABLE T ADD Dzien DATE not null DEFAULT '19000101'"));
    EXPECT_TRUE(WLogu(u"Usunięto indeks QVCI_Moj na tabeli T w bazie danych."_s));
}

TEST_F(Restrukturyzacja, BladKazdejInstrukcjiZostawiaDaneANastepnaProbaKonczy) {
    int instrukcji = 0;
    for (int nieudana = 1; instrukcji >= nieudana - 1; ++nieudana) {
        SCOPED_TRACE(nieudana);
        UtworzDawna();
        instrukcji = 0;
        Dostawca.Sluchaj([&](const QString&) {
            if (++instrukcji == nieudana) throw EBladSterownika(BladBrakMiejsca, u"awaria"_s);
        });
        const QString blad = TrescBledu([&] { Sprawdz(); });
        EXPECT_EQ(blad.endsWith(u"awaria"), instrukcji >= nieudana) << blad.toStdString();
        EXPECT_FALSE(Polaczenie.InTransaction());
        SprawdzDokonczenie();
    }
    EXPECT_GT(instrukcji, 40);
}

TEST_F(Restrukturyzacja, ProcesZabityWSrodkuNiczegoNieGubi) {
    for (const QStringView ostatnia : {u"ALTER TABLE T ADD Kod", u"UPDATE T SET Dane", u"CREATE INDEX", u"COMMIT"}) {
        SCOPED_TRACE(ostatnia);
        UtworzDawna();
        Polaczenie.Disconnect();
        const pid_t proces = WInnymProcesie([&] {
            Dostawca.Sluchaj([&](const QString& sql) {
                if (sql.startsWith(ostatnia)) raise(SIGKILL);
            });
            Polaczenie.Connect();
            Sprawdz();
            return 0;
        });
        EXPECT_EQ(Zakonczenie(proces), -1);
        SprawdzDokonczenie();
    }
}

TEST_F(Restrukturyzacja, KolumnaTymczasowaPoStarszymProgramieOddajeWartosci) {
    Wzorzec = {u"T"_s, {{u"id"_s, ftInteger}, {u"Kod"_s, ftString, 9}, {u"Nowa"_s, ftString, 9}}};
    const QStringList kroki = {u"alter table T add xxxxxxxxxxx varchar(9)"_s, u"update T set xxxxxxxxxxx=Kod"_s,
        u"alter table T drop column Kod"_s, u"alter table T add Kod varchar(9)"_s, u"update T set Kod=xxxxxxxxxxx"_s};
    for (int zrobionych = 1; zrobionych <= kroki.size(); ++zrobionych) {
        Zrob(u"create table T (id int, Kod varchar(3)); insert into T values (1,'abc');"_s
            + kroki.first(zrobionych).join(u';'));
        Sprawdz();
        EXPECT_EQ(Dane(u"*"_s), u"1,abc,NULL") << zrobionych;
        Zrob(u"drop table T"_s);
    }
    Zrob(u"create table T (id int, xxxxxxxxxxx int); insert into T values (1,5)"_s);  // nobody's
    Sprawdz();
    EXPECT_EQ(Dane(u"xxxxxxxxxxx"_s), u"5");
}

TEST_F(Restrukturyzacja, WartoscBezMiejscaWNowymTypieZatrzymujeZmiany) {
    UtworzDawna();
    Wzorzec.FieldDefs[4] = {u"Nazwa"_s, ftInteger};
    EXPECT_TRUE(TrescBledu([&] { Sprawdz(); }).startsWith(u"Błąd restrukturyzacji tablicy T:\r"));
    EXPECT_EQ(Dane(u"Kod,Nazwa,Zbedna"_s), u"123456,abc,1,12,NULL,2");
}

TEST_F(Restrukturyzacja, KolumnaKtoraStajeSieTekstemNieTraciCyfr) {
    const std::tuple<TTypPolaBazy, QString, QStringView, QStringView> przypadki[] = {
        // and in a column of 8 characters
        {ftFloat, u"12345.678e0"_s, u"12345.678", u"12345.7"},
        {ftFloat, u"0.1e0 + 0.2e0"_s, u"0.30000000000000004", u"0.3"},
        {ftFloat, u"-1e-20"_s, u"-1E-20", u"-1E-20"},
        {ftCurrency, u"4.1234"_s, u"4.1234", u"4.1234"},
        {ftCurrency, u"-100"_s, u"-100", u"-100"},
        {ftCurrency, u"12345.6789"_s, u"12345.6789", u"12345.68"},
        {ftTime, u"'10:05:59.007'"_s, u"10:05:59.007", u""},
        {ftTime, u"'10:05:59'"_s, u"10:05:59", u"10:05:59"},
        {ftDateTime, u"'2024-03-01 10:05:59'"_s, u"2024-03-01 10:05:59", u""},
        {ftDateTime, u"'2024-03-01 10:05:59.007'"_s, u"2024-03-01 10:05:59.007", u""},
        {ftDateTime, u"'2024-03-01'"_s, u"2024-03-01", u""},
        {ftDate, u"'2024-03-01'"_s, u"2024-03-01", u""},
        {ftLargeint, u"-9223372036854775807"_s, u"-9223372036854775807", u""},
    };
    for (const auto& [typ, wartosc, tekst, krotki] : przypadki)
        for (const int rozmiar : {30, 8}) {
            SCOPED_TRACE(testing::Message() << wartosc.toStdString() << ' ' << rozmiar);
            Wzorzec = {u"T"_s, {{u"id"_s, ftInteger}, {u"X"_s, typ}}};
            Sprawdz();
            Zrob(u"insert into T values (1, %1), (2, null)"_s.arg(wartosc));
            Wzorzec.FieldDefs[1] = {u"X"_s, ftString, rozmiar};
            const QString blad = TrescBledu([&] { Sprawdz(); });
            if (rozmiar == 8 && krotki.isEmpty())  // nothing is cut
                EXPECT_TRUE(blad.contains(u"za długi tekst")) << blad.toStdString();
            else
                EXPECT_EQ(Dane(u"X"_s), (rozmiar == 8 ? krotki : tekst).toString() + u",NULL"_s) << blad.toStdString();
            Zrob(u"drop table T"_s);
        }
}

// Each value goes into a column of each other type, and back: on the server most of these need their own words.
TEST_F(Restrukturyzacja, KazdyTypZmieniaSieWKazdyInny) {
    const std::pair<TTypPolaBazy, QString> typy[] = {{ftString, u"'1'"_s}, {ftSmallint, u"1"_s}, {ftInteger, u"1"_s},
        {ftBoolean, u"1"_s}, {ftFloat, u"1"_s}, {ftCurrency, u"1"_s}, {ftDate, u"'1900-01-02'"_s},
        {ftTime, u"'00:00'"_s}, {ftDateTime, u"'1900-01-02'"_s}, {ftBlob, u"0x31"_s}, {ftMemo, u"'1'"_s},
        {ftFmtMemo, u"'1'"_s}, {ftLargeint, u"1"_s}};
    for (const auto& [z, wartosc] : typy)
        for (const auto& [na, inna] : typy) {
            const bool zTekstu = z == ftString || z == ftMemo || z == ftFmtMemo || z == ftBlob;
            if (zTekstu && (na == ftDate || na == ftTime || na == ftDateTime)) continue;  // '1' is none
            SCOPED_TRACE(testing::Message() << int(z) << " -> " << int(na));
            Wzorzec = {u"T"_s, {{u"id"_s, ftInteger}, {u"X"_s, z, z == ftString ? 30 : 0}}};
            Sprawdz();
            Zrob(u"insert into T values (1, %1), (2, null)"_s.arg(wartosc));
            Wzorzec.FieldDefs[1] = {u"X"_s, na, na == ftString ? 30 : 0};
            EXPECT_EQ(TrescBledu([&] { Sprawdz(); }), u"bez błędu");
            EXPECT_EQ(WartoscWprost(Polaczenie, u"select count(X) from T"_s).JakoInteger(), 1);
            Zrob(u"drop table T"_s);
        }
}

TEST_F(Restrukturyzacja, TekstPrzechodziPrzezBlobBezZmian) {
    const QString tekst = u"zażółć gęślą jaźń"_s;
    for (const TTypPolaBazy typ : {ftString, ftMemo, ftWideMemo, ftFmtMemo}) {
        const auto zmien = [&](TTypPolaBazy nowy) {
            Wzorzec = {u"T"_s, {{u"id"_s, ftInteger}, {u"X"_s, nowy, nowy == ftString ? 30 : 0}}};
            Sprawdz();
        };
        zmien(typ);
        Zrob(u"insert into T values (1, '%1')"_s.arg(tekst));
        zmien(ftBlob);
        EXPECT_EQ(WartoscWprost(Polaczenie, u"select X from T"_s).JakoBajty(), StringNaPolskiAnsi(tekst)) << int(typ);
        zmien(typ);
        EXPECT_EQ(Dane(u"X"_s), tekst) << int(typ);
        Zrob(u"drop table T"_s);
    }
}

TEST_F(Restrukturyzacja, KazdyTypPrzechodziDrugieSprawdzenieAKluczMoznaZmienic) {
    Wzorzec = {u"T"_s, {{u"id"_s, ftInteger}}, {{{}, u"id"_s, ixPrimary}}};
    Sprawdz();
    Zrob(u"insert into T values (1)"_s);
    for (const TTypPolaBazy typ : {ftString, ftWideString, ftSmallint, ftInteger, ftBoolean, ftFloat, ftCurrency,
             ftDate, ftTime, ftDateTime, ftBlob, ftMemo, ftWideMemo, ftFmtMemo, ftLargeint, ftAutoInc})
        Wzorzec.FieldDefs.push_back({u"P%1"_s.arg(int(typ)), typ, 5, faRequired});
    Sprawdz();
    Wzorzec.IndexDefs = {{{}, u"id;P1"_s, ixPrimary | ixUnique}, {u"iP"_s, u"P1"_s, ixUnique}};
    Wzorzec.FieldDefs[0].DataType = ftLargeint;
    Sprawdz();
    EXPECT_EQ(Roznice(), u"");
    EXPECT_EQ(Dane(u"id"_s), u"1");
    Wzorzec.FieldDefs.push_back({u"Slowo"_s, ftWord});
    EXPECT_TRUE(TrescBledu([&] { Sprawdz(); }).endsWith(u"Nie znaleziono odpowiednika typu: 4"));
}

TEST_F(Restrukturyzacja, PytaUzytkownikaISluchaModulu) {
    UstawPytanieORestrukturyzacje(true);
    Zasady.PokazujKomunikaty = true;
    EXPECT_THROW(Sprawdz(), EBladSterownika);
    EXPECT_EQ(Pytania, QStringList{u"Brak tablicy: T\rCzy mam ją utworzyć?"_s});
    UtworzDawna();
    EXPECT_TRUE(TrescBledu([&] { Sprawdz(); }).endsWith(u"Błąd struktury tablic."));

    Odpowiedz = odpTakDlaWszystkich;
    QStringList zmienione;
    Zasady.PrzedRestrukturyzacja = [](const QString&, TListaZmianPol& pola, TListaZmianInd&) { pola.resize(2); };
    Zasady.PoZmianiePola = [&](const QString&, const TZmianaPola& zmiana) { zmienione += zmiana.NazwaPola; };
    EXPECT_TRUE(TrescBledu([&] { Sprawdz(); }).contains(u":\rRóżnice pól:\r- inny typ pola Dane"));
    EXPECT_EQ(zmienione.join(u' '), u"Zbedna Kod");
    Zasady.PoRestrukturyzacji = [&](const QString&, TListaZmianPol& pola, auto&) { EXPECT_EQ(pola.size(), 3); };
    Sprawdz();
    EXPECT_EQ(Pytania.size(), 3);
}

}  // namespace
