/*
 * Tests the schema upgrade by opening stations on test databases and looking at what is left
 * behind: rows of Wersjonator, indexes, locks, messages and the SQL that was sent. The test schema
 * writes down each hook call, so a test can check both which steps ran and that none ran at all.
 * The cases cover a first and a repeated opening, competing processes and stations, failed steps,
 * a newer database, shared templates with record versions, and scripts that depend on each other.
 */
#include "services/work_mode.h"
#include "testing/db/stations.h"
#include <QRegularExpression>

namespace {

// Writes down its steps, and fails at the one that it is told.
struct TSchemaZKrokami : TSchemaTestowa {
    using TSchemaTestowa::TSchemaTestowa;
    // The step is noted before it fails, so a failed step is the last entry of Kroki. Data steps
    // carry the version found in the database, such as "1:100", and table hooks the table name,
    // such as "<T" before and ">T" after the restructuring.
    bool Krok(const QString& nazwa) {
        Kroki += nazwa;
        return nazwa != Nieudany;
    }
    bool AktualizujDaneEtap1(IQVDatabase&, int wersja) override { return Krok(u"1:%1"_s.arg(wersja)); }
    bool PrzedRestrukturyzacjaTablicy(IQVDatabase&, int, const QString& t) override { return Krok(u'<' + t); }
    bool PoRestrukturyzacjiTablicy(IQVDatabase&, int, const QString& t) override { return Krok(u'>' + t); }
    bool AktualizujDaneEtap2(IQVDatabase&, int wersja) override { return Krok(u"2:%1"_s.arg(wersja)); }
    QString DajNazwyTablic(const TWzorzecTablicy&) const override { return Tablice; }
    QString DajTabliceZWersjaRekordu() const override { return ZWersja; }

    QStringList Kroki;
    // Tablice is given for any template. Left empty, it makes the upgrade fall back on the
    // template's own table name, T.
    QString Nieudany, Tablice, ZWersja;
};

class AktualizacjaSchemy : public TTestStacji {
protected:
    TRef<TSchemaZKrokami> Schema(const QString& wersja) const {
        return Utworz<TSchemaZKrokami>(u"QVDBVER_Test="_s + wersja, std::vector{Wzorzec});
    }
    // Cuts the description out of each row of sp_helpindex, which leaves the index name and its
    // columns, as in "iKod,Kod;PK_T,id". The match is case-sensitive, so it runs past the words
    // "primary key" to the filegroup PRIMARY.
    static QString Indeksy(const TStacja& stacja, const QString& tablica) {
        return stacja.Wiersze(u"exec sp_helpindex "_s + tablica).remove(QRegularExpression(u",(non)?clus.*?PRIMARY"_s));
    }

    TWzorzecTablicy Wzorzec{u"T"_s, {{u"Kod"_s, ftWideString, 2}}, {{u"iKod"_s, u"Kod"_s}}};
    const QString Wersje = u"select NazwaModulu, Wersja from Wersjonator order by 1"_s;
    const QString WszystkieWersje = u"SCHEMY.QVBLOKADY,101;SCHEMY.TEST,205;SCHEMY.WERSJONATOR,100"_s;
};

TEST_F(AktualizacjaSchemy, PierwszeOtwarcieTworzyWszystkoADrugieTylkoCzyta) {
    const auto schema = Schema(u"2.05"_s);
    Notuj(u" T"_s);
    EXPECT_EQ(Otworz(schema).Wiersze(Wersje), WszystkieWersje);
    // The template has just Kod, a wide text of 2 characters. The key `id` is added in front, and
    // Kod becomes a VARCHAR of 3 bytes for each character, hence 6.
    EXPECT_EQ(Wyslane.filter(QRegularExpression(u"^(CREATE|ALTER).* T\\b"_s)).join(u'\n'),
        u"CREATE TABLE T (id INT IDENTITY (1,1) NOT NULL,Kod VARCHAR(6) COLLATE Polish_CS_AS)\n"
        "ALTER TABLE T ADD CONSTRAINT PK_T PRIMARY KEY (id)\nCREATE INDEX iKod ON T(Kod ASC)");
    Notuj();
    const TStacja druga = Otworz(schema);
    EXPECT_FALSE(druga->LockExists(u"SCHEMY.%"_s));
    EXPECT_EQ(Wyslane.filter(QRegularExpression(u"(?i)^(create|alter|drop|insert|update|exec)"_s)), QStringList());
    // Both openings used the same schema object, so one set of steps shows that the second opening
    // ran none. The zeros are the version of a database that had no row for this schema.
    EXPECT_EQ(schema->Kroki.join(u' '), u"1:0 <T >T 2:0");
}

TEST_F(AktualizacjaSchemy, DwaProcesyNaJednymNowymPlikuNiczegoNiePsuja) {
    // Each round takes a new file, so both processes meet a database without tables. Repeating it
    // gives the race more chances to fall out differently.
    for (int proba = 0; proba < 8; ++proba) {
        Opcje->SetAdresBazy(u"sqlite:wspolna%1.db"_s.arg(proba));
        const auto otworz = [&](const QString& guid) {
            return WInnymProcesie([&] { return Otworz(Schema(u"2.05"_s), guid).Baza ? 0 : 1; });
        };
        const pid_t pierwszy = otworz(u"A"_s), drugi = otworz(u"B"_s);
        // The exit codes are added up: 0 means that both got in and 1 that one was turned away,
        // which is allowed only with the message about the upgrade at another station. A sum of 2
        // fails the test.
        const int odmow = Zakonczenie(pierwszy) + Zakonczenie(drugi);
        EXPECT_TRUE(odmow == 0 || (odmow == 1 && WLogu(u"Trwa aktualizacja bazy danych \"Test\""_s)));
        EXPECT_FALSE(Log().contains(u"błąd", Qt::CaseInsensitive)) << Log().toStdString();
        // A third opening, after both have ended, must find one row for each schema and a single
        // set of indexes.
        const TStacja potem = Otworz(Schema(u"2.05"_s));
        ASSERT_TRUE(potem.Baza);
        EXPECT_EQ(potem.Wiersze(Wersje), WszystkieWersje);
        EXPECT_EQ(Indeksy(potem, u"T"_s), u"iKod,Kod;PK_T,id");
    }
}

TEST_F(AktualizacjaSchemy, NieudanyKrokNieZapisujeWersjiIZwalniaBlokade) {
    const TStacja stacja = Otworz(Schema(u"1.00"_s));
    // One round for each place where an upgrade can be stopped by a hook. The names hold 100 and
    // not 101 because the hooks are told the version in the database. Every round starts from 100
    // again, since the failed one before it recorded nothing.
    for (const QString& krok : {u"1:100"_s, u"<T"_s, u">T"_s, u"2:100"_s}) {
        const auto schema = Schema(u"1.01"_s);
        schema->Nieudany = krok;
        EXPECT_FALSE(stacja->UpdateSchema(*schema));
        EXPECT_EQ(schema->Kroki.last(), krok);
        EXPECT_EQ(stacja->GetSchemaVersion(u"Test"_s), 100);
        // The lock must be gone after a failure too, or the next round would be refused before
        // reaching its step.
        EXPECT_FALSE(stacja->LockExists(u"SCHEMY.TEST"_s));
    }
}

TEST_F(AktualizacjaSchemy, CudzaAktualizacjaNieJestAniPrzerywanaAniPowtarzana) {
    const TStacja a = Otworz(Schema(u"1.00"_s)), b = Otworz({}, u"B"_s);
    const auto schema = Schema(u"1.01"_s);
    // With the lock in other hands the upgrade is refused at once, before any step is run.
    b->AcquireLock(u"SCHEMY.TEST"_s);
    EXPECT_FALSE(a->UpdateSchema(*schema));
    EXPECT_TRUE(Komunikaty.value(0).startsWith(u"Trwa aktualizacja bazy danych \"Test\" na innym stanowisku.\r"));
    b->ReleaseLock(u"SCHEMY.TEST"_s);

    // Station A has read 100 and is inserting its lock when B writes 101. A reads the version
    // again under the lock, sees the change, goes round the loop and finds the schema up to date.
    // It therefore succeeds with no steps.
    Dostawca.Sluchaj([&](const QString& sql) {  // the other one finishes between our look at the version and our lock
        if (sql.startsWith(u"insert into QVBlokady"))
            b->ExecSQL(u"update Wersjonator set Wersja=101 where NazwaModulu='SCHEMY.TEST'"_s);
    });
    EXPECT_TRUE(a->UpdateSchema(*schema));
    EXPECT_EQ(schema->Kroki, QStringList());
}

TEST_F(AktualizacjaSchemy, StarszaSchemaWymagaZgodyINiczegoNieZmienia) {
    // The database gets the field Nowe at version 2.06, while the older schema knows Dawne instead
    // and also has a view. An upgrade or a repair would thus have tables to change and an object
    // to create, and would show up in the statements sent.
    Wzorzec.FieldDefs.push_back({u"Nowe"_s, ftInteger});
    const TStacja stacja = Otworz(Schema(u"2.06"_s));
    Wzorzec.FieldDefs.back() = {u"Dawne"_s, ftInteger};
    const auto starsza = Schema(u"2.05"_s);
    starsza->DodajSkrypt({u"W"_s, u"create view W as select 1 as A"_s});
    EXPECT_FALSE(stacja->UpdateSchema(*starsza));
    EXPECT_EQ(Komunikaty.value(0),
        u"Numer wersji schemy w bazie danych (2.06)\rjest większy niż numer wersji schemy w programie (2.05).\r"
        "Nie można uruchomić starej wersji schemy (Test) na nowszej bazie danych.");
    Odpowiedz = odpTak;
    Notuj();
    for (const bool naprawa : {false, true})
        EXPECT_TRUE(stacja->UpdateSchema(*starsza, naprawa));
    // The pattern picks out statements that begin with neither "select " nor COMMIT. The list must
    // be empty even with a repair asked for, because the check for a newer database comes before
    // the repair flag is looked at.
    EXPECT_EQ(Wyslane.filter(QRegularExpression(u"^(?!select |COMMIT)"_s)), QStringList());
    EXPECT_EQ(starsza->Kroki, QStringList());
}

TEST_F(AktualizacjaSchemy, WspolnyWzorzecWersjaRekorduINaprawa) {
    const auto schema = Schema(u"1.00"_s);
    schema->Tablice = u"T1, T2"_s;
    // The leading space and the small letter check that the names are trimmed and compared without
    // regard to case.
    schema->ZWersja = u" t2"_s;
    const TStacja stacja = Otworz(schema);
    EXPECT_EQ(Indeksy(stacja, u"T1"_s), u"iKod,Kod;PK_T1,id");
    // T2 is the second table of the template, so its `nr` is 1 and its named indexes end with 0:
    // idxRVT2 becomes idxRVT20 and iKod becomes iKod0.
    EXPECT_EQ(Indeksy(stacja, u"T2"_s), u"idxRVT20,recordversion;iKod0,Kod;PK_T2,id");

    UstawZaznaczonoNaprawaTablic(true);
    Notuj(u"alter "_s);
    EXPECT_TRUE(stacja->UpdateSchema(*schema, /*naprawa=*/true));
    InicjujTrybPracy();
    EXPECT_EQ(Wyslane.filter(u" rebuild"_s).size(), 4);
    EXPECT_TRUE(Wyslane.last().startsWith(u"alter trigger trvt2 on t2 after insert,update"));
    stacja->ExecSQL(u"insert into T2 (Kod) values ('a'); update T2 set Kod='b'"_s);
    // One insert and one update must leave the counter at 1.
    EXPECT_EQ(stacja.Wiersze(u"select recordversion from T2"_s), u"1");
}

TEST_F(AktualizacjaSchemy, TabliceONazwachPodobnieZaczetychLiczaWersjeOsobno) {
    // The names share their first 25 characters, more than the 17 that go into the index name.
    // Both give idxRVDokumentyMagazyno, and the second table adds 0 to it. A trigger lost to the
    // other table would leave one of the counters wrong.
    const QString a = u"DokumentyMagazynoweWejscie"_s, b = u"DokumentyMagazynoweWejsciowe"_s;
    const auto schema = [&](const QString& wersja) {
        const auto nowa = Schema(wersja);
        nowa->Tablice = nowa->ZWersja = a + u',' + b;
        return nowa;
    };
    const TStacja stacja = Otworz(schema(u"1.00"_s));
    ASSERT_TRUE(stacja.Baza);
    for (const QString& wersja : {u"1.01"_s, u"1.02"_s}) {  // the second finds the triggers of the first
        EXPECT_TRUE(stacja->UpdateSchema(*schema(wersja)));
        for (const QString& tablica : {a, b}) {
            // The row of the previous round is deleted first, so each count starts from a fresh
            // insert.
            stacja->ExecSQL(u"delete from %1; insert into %1 (Kod) values ('x'); update %1 set Kod='y'"_s.arg(tablica));
            EXPECT_EQ(stacja.Wiersze(u"select recordversion from "_s + tablica), u"1");
        }
    }
}

TEST_F(AktualizacjaSchemy, SkryptyCzekajaNaSiebieIOdmawiajaPoImieniu) {
    const TStacja stacja = Otworz();
    const auto zeSkryptami = [&](const QStringList& skrypty) {
        const auto schema = Schema(u"1.00"_s);
        for (const QString& sql : skrypty)
            schema->DodajSkrypt({u"S"_s, sql});
        Komunikaty.clear();
        // The version stays at 1.00, so without the repair flag the upgrade would return before it
        // reached the scripts.
        return stacja->UpdateSchema(*schema, /*naprawa=*/true) ? QString() : Komunikaty.join(u'|');
    };
    const QString indeks = u"CREATE UNIQUE INDEX\tix_a ON T (Kod, id)"_s;
    // The insert fails in the first pass, because its table is created by the last script, and
    // succeeds in the second.
    EXPECT_EQ(zeSkryptami({u"insert into Inna values (1)"_s, indeks, u"create table Inna (A int)"_s}), u"");
    Notuj(u"drop"_s);
    EXPECT_EQ(zeSkryptami({indeks}), u"");
    EXPECT_EQ(Wyslane, QStringList{u"drop index IX_A ON T"_s});

    // In order: one name used for two kinds of object, an index without a table to drop it from,
    // an error that waiting can't cure, and a missing table that no script ever creates, which
    // uses up the 500 tries.
    const std::pair<QStringList, QStringView> zle[] = {
        {{indeks, u"create view IX_A as select 1"_s}, u"różnych typów\ro tej samej nazwie: IX_A (schema: Test)."},
        {{u"create index B"_s}, u"Błąd usuwania obiektu SQL B (schema: Test): Brak nazwy indeksu: B"},
        {{u"create view W as select 1"_s}, u"Błąd tworzenia obiektu SQL W (schema: Test): "},
        {{u"delete from Brak"_s}, u"przekroczono 500 prób utworzenia obiektu"}};
    for (const auto& [skrypty, blad] : zle)
        EXPECT_TRUE(zeSkryptami(skrypty).contains(blad)) << Komunikaty.join(u'|').toStdString();
}

}  // namespace
