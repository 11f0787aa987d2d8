/*
 * Runs the database layer against a real SQLite file: transactions, pooled connections, batched
 * lists, retries, server time, read-only mode, sessions and the wait for a missing database. Tests
 * of BazaDanych begin with one open station, Stacja, and open more when they need another pool or
 * changed options. Clock and sleep are the counters Takt and Drzemki, so the tests move time
 * forward and count pauses. After Notuj, statements that contain the given text are gathered in
 * Wyslane. The last test opens no station beforehand, because it chooses which computer comes
 * first.
 */
#include "base/model/class_kernel.h"
#include "base/text/unique_ids.h"
#include "db/connection_pool.h"
#include "db/transaction.h"
#include "services/interfaces/program_config.h"
#include "testing/db/stations.h"
#include <QScopeGuard>

namespace {

class BazaDanych : public TTestStacji {
protected:
    // Opened while the fixture is constructed, so a test body starts with an empty Towary. The
    // version 1.02 comes back as the integer 102 in the read-only test.
    TStacja Stacja = Otworz(NowaSchema(u"QVDBVER_Test=1.02", {{u"Towary"_s, {{u"Kod"_s, ftString, 20}}}}));
    const QString Wstaw = u"insert into Towary (Kod) values (:0)"_s, Kody = u"select Kod from Towary order by id"_s;
};

TEST_F(BazaDanych, BezPolaczeniaZatwierdzaSamaAZPolaczeniemZostawiaToWolajacemu) {
    // Without a connection the insert commits by itself, so this row outlives the block below.
    EXPECT_EQ(Stacja->InsertReturningId(u"Towary"_s, u"Kod"_s, BezLimituCzasu, {}, {u"A"}), 1);
    {
        const TTransakcja transakcja(Stacja->GetDBConnection());
        // B is written on the transaction's own connection and Commit is not called, so the end of
        // the block rolls it back and only A is left.
        Stacja->ExecSQL(Wstaw, {u"B"}, BezLimituCzasu, transakcja.Polaczenie());
        EXPECT_EQ(Stacja->OpenSQL(Kody, {}, 1, false, WszystkieWiersze, transakcja.Polaczenie())->IleRekordow(), 2);
        // The fifth argument limits the rows: two are visible on this connection, one is fetched.
        EXPECT_EQ(Stacja->OpenSQL(Kody, {}, 1, false, 1, transakcja.Polaczenie())->IleRekordow(), 1);
    }
    EXPECT_EQ(Stacja.Wiersze(Kody), u"A");
}

TEST_F(BazaDanych, KazdaOperacjaOddajePolaczenieTakzePoBledzie) {
    // Inside the procedure parameters count from 1, input first. The caller's GetParams counts the
    // outputs from 0, so 21 goes in as p[1] and 42 comes back as GetParams(0).
    Dostawca.RejestrujProcedure(u"Podwoj"_s, {{{u"a"_s, ftInteger}, {u"b"_s, ftInteger, ptOutput}}, [](auto&, auto p) {
                                                  p[2].Wartosc = p[1].Wartosc.JakoInteger() * 2;
                                              }});
    const TStacja nowa = Otworz({}, u"B"_s);
    // With a single connection allowed, any operation below that kept it would leave none for the
    // next one.
    nowa.Pula->SetMaxConnections(1);
    const auto wyniki = nowa->ExecStoredProc(u"Podwoj"_s, {21});
    EXPECT_EQ(wyniki->GetParams(0).AsInteger(), 42);
    // Starts out filled, so that the check after the failed query proves that the old result has
    // been cleared.
    TRef<IInterface> wynik = wyniki;
    EXPECT_THROW(nowa->OpenSQLIntf(wynik, u"select * from Brak"_s), QVException);
    EXPECT_FALSE(wynik);
    EXPECT_THROW(nowa->ExecSQL(u"delete from Brak"_s), QVException);
    EXPECT_EQ(nowa->ExecSQL(Wstaw, {u"A"}, 0), 1);
    EXPECT_EQ(Log().count(u"otwartą transakcją"), 0);
}

TEST_F(BazaDanych, ListaWartosciIdziePorcjamiWJednejTransakcjiINieZmieniaInstrukcji) {
    for (const QString& kod : {u"A"_s, u"O'Łoś"_s, u"B"_s, u"C"_s})
        Stacja->ExecSQL(Wstaw, {kod});
    // The list condition is appended after the closing "and"; the 2 before the list is the size of
    // a portion.
    const auto usun = [&](const QStringList& kody) {
        return Stacja->ExecSQLInList(u"delete from Towary where id>:0 and"_s, {0}, 1, {}, 2, kody, u"Kod"_s);
    };
    Notuj(u"delete"_s);
    EXPECT_EQ(usun({}), 0);
    // Three codes in portions of two make two statements, the second with A alone. The first code
    // is quoted as one literal and matches no row, hence two deletions.
    EXPECT_EQ(usun({u"x') or ('1'='1"_s, u"O'Łoś"_s, u"A"_s}), 2);
    EXPECT_EQ(Wyslane.size(), 2);
    EXPECT_EQ(Wyslane.last(), u"delete from Towary where id>:0 and Kod in ('A')");

    // B and C go in the first portion, Z in the second. The failure of the second must also undo
    // the first, so both rows are still there afterwards.
    Dostawca.Sluchaj([](const QString& sql) {
        if (sql.contains(u"'Z'")) ZglosBlad(u"awaria"_s);
    });
    EXPECT_THROW(usun({u"B"_s, u"C"_s, u"Z"_s}), QVException);
    EXPECT_EQ(Stacja.Wiersze(Kody), u"B;C");
}

TEST_F(BazaDanych, PonawianaInstrukcjaZbieraBledyISpiTylkoMiedzyProbami) {
    const auto probuj = [&](int przerwa, int prob) {
        return TrescBledu([&] { Stacja->TryExecSQLQuery(u"delete from Brak"_s, {}, 1, {}, przerwa, prob); });
    };
    // Two attempts and a pause of 10 are the smallest values accepted: one attempt or a pause of 9
    // is refused.
    EXPECT_TRUE(probuj(10, 1).contains(u"p_MaxRetryCount"));
    EXPECT_TRUE(probuj(9, 2).contains(u"p_MinSleepTime"));
    const QString blad = probuj(10, 2);
    EXPECT_TRUE(blad.startsWith(u"TryExecSQLQuery:\rpróba nr: 1, błąd: "));
    EXPECT_EQ(blad.count(u"próba nr"), 2);
    // Two attempts have one pause between them, and none follows the last failure.
    EXPECT_EQ(Drzemki, 1);
}

TEST_F(BazaDanych, CzasSerweraJestCzytanyNajwyzejCoPolMinuty) {
    Notuj(u"CURRENT_TIMESTAMP"_s);
    const TDateTime pierwszy = Stacja->GetServerDateTime();
    // Exactly 30 seconds later the time is still derived from the first answer plus the elapsed
    // ticks; one more millisecond brings a second query.
    Takt += 30'000;
    EXPECT_NEAR(Stacja->GetServerDateTime().Dni - pierwszy.Dni, 30.0 / 86'400, 1e-9);
    EXPECT_EQ(Wyslane.size(), 1);
    ++Takt;
    Stacja->GetServerDateTime();
    EXPECT_EQ(Wyslane.size(), 2);
}

TEST_F(BazaDanych, OdpowiadaOSwojejStrukturzeIRozmiarze) {
    const auto struktura = Stacja->GetStructure();
    EXPECT_TRUE(struktura->TableIsEmpty(u"Towary"_s));
    struktura->CreateSequence(u"Nr"_s);
    EXPECT_TRUE(struktura->SequenceExists(u"Nr"_s));
    {
        const TTransakcja transakcja(Stacja->GetDBConnection());
        Stacja->ExecSQL(Wstaw, {u"A"}, 1, transakcja.Polaczenie());
        // The uncommitted row is seen only through the transaction's connection, so that has to be
        // passed along.
        EXPECT_FALSE(struktura->TableIsEmpty(u"Towary"_s, transakcja.Polaczenie()));
        EXPECT_EQ(struktura->NextSequenceValue(u"Nr"_s), 0);
        EXPECT_EQ(struktura->NextSequenceValue(u"Nr"_s), 1);
    }
    EXPECT_EQ(struktura->DropTable(u"Towary"_s), wuUsuniety);
    EXPECT_EQ(struktura->DropTable(u"Towary"_s), wuNieIstnieje);
    EXPECT_FALSE(struktura->TableExists(u"Towary"_s));

    const auto statystyki = Stacja->GetStatistics();
    EXPECT_GT(statystyki->FreeSpaceMB(), 0);
    EXPECT_EQ(statystyki->DatabaseSizeMBFor(*Opcje), 0);
    // No such file is created here, and -1 keeps this answer apart from a size of 0.
    EXPECT_EQ(statystyki->FreeSpaceMBFor(*OpcjeBazyWbudowanej(Katalog + u"brak.db"_s)), -1);
    Opcje->SetAdresBazy(u"sqlite:%1łoś Жук.db"_s.arg(Katalog));
    EXPECT_GT(Otworz({}, u"B"_s)->GetStatistics()->FreeSpaceMB(), 0);
}

TEST_F(BazaDanych, TylkoDoOdczytuNiczegoNieZapisuje) {
    // Stacja was opened before this and stays writable; only the station opened next is read-only.
    Opcje->SetTylkoDoOdczytu(true);
    const TStacja czytelnik = Otworz({}, u"B"_s);
    EXPECT_EQ(czytelnik->GetSchemaVersion(u"test"_s), 102);
    // P is registered nowhere and TryExecSQLQuery adds no list of attempts, so the refusal comes
    // before any lookup or retry.
    const std::function<void()> zapisy[] = {[&] { czytelnik->ExecSQL(Wstaw, {u"A"}); }, [&] { czytelnik->CreateSQL(); },
        [&] { czytelnik->TryExecSQLQuery(Wstaw, {u"A"}, 1, {}, 10, 2); }, [&] { czytelnik->AcquireLock(u"A"_s); },
        [&] { czytelnik->GetStructure()->DropTable(u"Towary"_s); }, [&] { czytelnik->ExecStoredProc(u"P"_s); },
        [&] { czytelnik->UpdateSchema(*NowaSchema(u"QVDBVER_Inna=1.00", {})); }};
    for (const auto& zapis : zapisy)
        EXPECT_EQ(TrescBledu(zapis), u"baza tylko do odczytu");
}

TEST_F(BazaDanych, PolaczeniaOddajeSieTylkoWlasneIBezAutomatu) {
    TRef<IQVDBConnection> samo = Stacja->GetDBConnection(), reczne = Stacja->GetDBConnection(1, false);
    EXPECT_TRUE(TrescBledu([&] { Stacja->ReleaseDBConnection(samo); }).contains(u"GetAutoRelease = True"));
    EXPECT_TRUE(TrescBledu([&] { Otworz({}, u"B"_s)->ReleaseDBConnection(reczne); }).contains(u"z innej bazy"));
    TQVDBConnectionPool& polaczenia = dynamic_cast<IQVDatabaseEx&>(*Stacja.Baza).GetConnectionPool();
    const int bylo = polaczenia.ConnectionCount();
    // Killing closes the connection instead of returning it to the pool, so the count falls by
    // one.
    Stacja->ReleaseDBConnection(reczne, /*zabij=*/true);
    EXPECT_FALSE(reczne);
    EXPECT_EQ(polaczenia.ConnectionCount(), bylo - 1);

    const QString id = Stacja->RegisterConnection(samo);
    EXPECT_EQ(Stacja->GetRegisteredConnection(id).Wsk(), samo.Wsk());
    samo = {};
    // The registration still holds the connection after samo is cleared, which is what the pool
    // reports on its way out.
    Stacja.Pula = {};
    EXPECT_TRUE(WLogu(u"niezwolnione transakcje w bazie danych:"_s));
    EXPECT_TRUE(TrescBledu([&] { Stacja->AcquireLock(u"A"_s); }).contains(u"już nie istnieje"));
}

TEST_F(BazaDanych, SesjeDzielaBazeIOdchodzaTylkoNieuzywane) {
    IQVDatabasePool& pula = *Stacja.Pula;
    TRef<IQVDatabase> druga = pula.GetDatabase(nullptr, nullptr, u"Aneks"_s);
    EXPECT_EQ(pula.GetSessionIntf(u"aNEKS"_s).Wsk(), druga.Wsk());
    // Two sessions, one physical database. ASSERT, because the next line reads element 0.
    ASSERT_EQ(pula.DajBazyDanych().size(), 1);
    EXPECT_EQ(pula.DajBazyDanych()[0].Wsk(), Stacja.Baza.Wsk());
    EXPECT_THROW(pula.RegisterSession(*Opcje, u"aneks"_s), QVException);

    // A known session asked for with other login options gives an empty reference and a message,
    // not an exception.
    EXPECT_FALSE(pula.GetDatabase(nullptr, OpcjeBazyWbudowanej(u"inna.db"_s).get(), u"Aneks"_s));
    EXPECT_TRUE(Komunikaty.value(0).endsWith(u"sesja: ANEKS, schema: , wersja: -1:\rniezgodne opcje logowania"));

    EXPECT_TRUE(TrescBledu([&] { pula.ReleaseDatabase(Stacja.Baza); }).contains(u"domyślnej sesji"));
    EXPECT_EQ(TrescBledu([&] { pula.UnregisterSession(u"Aneks"_s); }),
        u"InternalReleaseDatabase (ANEKS): nie można zwolnić interfejsu IQVDatabase, ponieważ jest używany");
    pula.ReleaseDatabase(druga);
    EXPECT_EQ(TrescBledu([&] { pula.GetSession(u"Aneks"_s); }), u"nie znaleziono sesji: Aneks");
}

TEST_F(BazaDanych, UslugaCzekaNaBazeAProgramZOknamiNie) {
    struct TKonfig : IKonfigProgramu, TNieliczony {
        QString OdczytajParametr(const QString&) override { return Tryb; }
        void ZapiszParametr(const QString&, const QString&) override {}
        QString Tryb = u"tpAplikacja"_s;
    } konfig;
    JadroKlas().RejestrujInterfejs(konfig);
    // konfig is a local object, so it must leave the registry before it is destroyed, also when
    // the test ends early.
    const auto wyrejestruj = qScopeGuard([&] { JadroKlas().WyrejestrujInterfejs(konfig); });
    const QString plik = Katalog + u"pozna.db"_s;
    // Beyond the 60 pauses of one wait, so the file does not appear during the first two attempts.
    int gotowaPo = 1000;
    Otoczenie.Spij = [&](int) {
        if (++Drzemki == gotowaPo) UtworzBazeSQLite(plik);
    };
    const auto otworz = [&] {
        return bool(NowaPulaBaz(u"B"_s, Otoczenie)->RegisterSession(*OpcjeBazyWbudowanej(plik), u"S"_s, false, false));
    };
    EXPECT_FALSE(otworz());
    EXPECT_EQ(Drzemki, 0);
    konfig.Tryb = u"tpUsluga"_s;
    EXPECT_FALSE(otworz());
    EXPECT_EQ(Drzemki, 60);
    EXPECT_TRUE(WLogu(u"próba nr: 60"_s));
    // The counter already stands at 60, so the file appears in the third pause of the new wait.
    gotowaPo = 63;
    EXPECT_TRUE(otworz());
    EXPECT_EQ(Drzemki, 63);
}

using PlikNaDyskuSieciowym = TTestStacji;

TEST_F(PlikNaDyskuSieciowym, MaJedenKomputerPokiPracujeTamKtorysProgram) {
    struct TKomputer : TDostawcaSQLite {
        explicit TKomputer(QString nazwa) : Nazwa(std::move(nazwa)) {}
        QString KomputerNaDyskuSieciowym(const QString&) const override { return Nazwa; }
        const QString Nazwa;
    } biuro(u"BIURO\n1"_s), magazyn(u"MAGAZYN\n2"_s);
    const auto otworz = [&](TKomputer& komputer) {
        Otoczenie.Dostawca = &komputer;
        return Otworz({}, NowyIdentyfikator());
    };
    // SIGKILL leaves the child no chance to clean up, so its mark stays beside the database. A
    // failed opening would return 0 and fail the check below.
    const pid_t zabity = WInnymProcesie([&] { return otworz(biuro).Baza ? raise(SIGKILL) : 0; });
    EXPECT_EQ(Zakonczenie(zabity), -1);
    EXPECT_FALSE(otworz(magazyn).Baza);
    EXPECT_TRUE(WLogu(u"korzysta komputer BIURO;"_s));
    EXPECT_TRUE(WLogu(u"usuń plik %1-komputer)"_s.arg(Plik)));

    TStacja pierwszy = otworz(biuro), drugi = otworz(biuro);
    pierwszy = {};
    // Closes the idle connections: the mark has to hold for as long as the pool lives, not just
    // while a connection is open.
    drugi.Pula->SetConnectionInactivityTimeout(0);
    dynamic_cast<IQVDatabaseEx&>(*drugi.Baza).GetConnectionPool().DoGarbageCollection();
    EXPECT_FALSE(otworz(magazyn).Baza);
    drugi = {};
    EXPECT_TRUE(otworz(magazyn).Baza);
    EXPECT_FALSE(QFile::exists(Plik + u"-komputer"_s));

    pierwszy = otworz(biuro);
    QFile::remove(Plik + u"-komputer"_s);  // a user has believed that nobody works there
    const TStacja nastepny = otworz(magazyn);
    // By now the mark belongs to the other computer, and the leaving pool must not take it away.
    pierwszy = {};
    EXPECT_FALSE(otworz(biuro).Baza);
}

}  // namespace
