// The whole layer over a real file: what others see of a transaction, and what is left of it after a crash.
#include "db/driver/sqlite/sqlite_provider.h"
#include "testing/db/connections.h"
#include "testing/threads.h"
#include <csignal>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace {

class BazaWPliku : public TTestWatkow {
protected:
    BazaWPliku() {
        UtworzBazeSQLite(Ustawienia.Database);
        TBazaTestowa baza(Ustawienia);  // its thread ends here: one test forks
        baza.Wykonaj(baza.Polaczenie(), u"create table T (N int not null)"_s);
    }

    void Wstaw(const TRef<IQVDBConnection>& polaczenie, int n) {
        Baza.Wykonaj(polaczenie, u"insert into T (N) values (:0)"_s, {n});
    }
    QString Widac(const QString& sql = u"select N from T order by N"_s) {
        return Reszta(Baza.Otworz(Baza.Polaczenie(), sql));
    }

    [[noreturn]] void PiszBezKonca(int potok, int stanPrzy);

    QTemporaryDir Katalog;
    const TUstawieniaPolaczenia Ustawienia{
        u"sqlite"_s, 0, Katalog.filePath(u"cło.db"_s), {}, {}, {{u"LockTimeout"_s, u"60000"_s}}};
    TBazaTestowa Baza{Ustawienia};
};

TEST_F(BazaWPliku, InniWidzaPraceDopieroPoZewnetrznymZatwierdzeniu) {
    for (const bool punkty : {true, false}) {
        const auto polaczenie = Baza.Polaczenie(punkty);
        TTransakcja zewnetrzna(polaczenie);
        Wstaw(polaczenie, 1);
        {
            TTransakcja zatwierdzona(polaczenie);
            Wstaw(polaczenie, 2);
            zatwierdzona.Commit();
        }
        {
            const TTransakcja porzucona(polaczenie);
            TTransakcja wPorzuconej(polaczenie);
            Wstaw(polaczenie, 3);
            wPorzuconej.Commit();
        }
        Wstaw(polaczenie, 4);
        EXPECT_EQ(Widac(), u"");
        zewnetrzna.Commit();
        EXPECT_EQ(Widac(), punkty ? u"1 2 4"_s : u"1 2 3 4"_s);
        Baza.Wykonaj(polaczenie, u"delete from T"_s);
    }
}

TEST_F(BazaWPliku, PorzuconaNieZostawiaAniWierszyAniBlokad) {
    {
        const auto polaczenie = Baza.Polaczenie(true);
        const TTransakcja zewnetrzna(polaczenie);
        TTransakcja wewnetrzna(polaczenie);
        Wstaw(polaczenie, 1);
        wewnetrzna.Commit();
    }
    const auto inne = Baza.Polaczenie();
    {
        const auto zapomniane = Baza.Polaczenie();
        zapomniane->StartTransaction();
        Wstaw(zapomniane, 2);
    }
    Wstaw(inne, 3);
    EXPECT_EQ(Widac(), u"3");
}

TEST_F(BazaWPliku, CzytanyWynikNieWidziTegoCoDopisanoPoJegoOtwarciu) {
    const auto polaczenie = Baza.Polaczenie();
    for (const int n : {1, 2, 3})
        Wstaw(polaczenie, n);
    for (const auto wynik = Baza.Otworz(polaczenie, u"select N from T"_s); !wynik->JestKoniec(); wynik->Nastepny()) {
        ASSERT_LE(wynik->NrRekordu(), 3);
        Wstaw(polaczenie, wynik->PoleNr(0).AsInteger() * 10);
    }
    EXPECT_EQ(Widac(), u"1 2 3 10 20 30");
}

// Transaction n writes ten rows n. The pipe gets a byte in the middle of each, so all earlier ones are committed.
void BazaWPliku::PiszBezKonca(int potok, int stanPrzy) {
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    WykonajMimoBledow(u"PiszBezKonca", [&] {
        const auto polaczenie = Baza.Polaczenie();
        for (int n = 1;; ++n) {
            TTransakcja transakcja(polaczenie);
            for (int i = 0; i < 10; ++i) {
                Wstaw(polaczenie, n);
                if (i == 5 && write(potok, ".", 1) == 1 && n == stanPrzy) pause();
            }
            transakcja.Commit();
        }
    });
    _exit(1);
}

TEST_F(BazaWPliku, ZabityProcesZostawiaWszystkoZatwierdzoneINicInnego) {
    for (const int stanPrzy : {20, 0}) {  // in the middle of a transaction, or wherever it happens to be
        int potok[2];
        ASSERT_EQ(pipe(potok), 0);
        const pid_t piszacy = fork();
        ASSERT_GE(piszacy, 0);
        if (piszacy == 0) PiszBezKonca(potok[1], stanPrzy);
        close(potok[1]);

        int zaczete = 0, stan = 0;
        for (char znak = 0; read(potok[0], &znak, 1) == 1;)
            if (++zaczete == 20) kill(piszacy, SIGKILL);
        close(potok[0]);
        waitpid(piszacy, &stan, 0);
        ASSERT_TRUE(WIFSIGNALED(stan) && WTERMSIG(stan) == SIGKILL);

        TBazaTestowa baza(Ustawienia);
        const auto polaczenie = baza.Polaczenie();
        const auto wynik = baza.Otworz(polaczenie, u"select N, count(*) from T group by N order by N"_s, {}, false);
        EXPECT_GE(wynik->IleRekordow(), zaczete - 1);
        EXPECT_LE(wynik->IleRekordow(), stanPrzy ? zaczete - 1 : zaczete);
        for (; !wynik->JestKoniec(); wynik->Nastepny()) {
            EXPECT_EQ(wynik->PoleNr(0).AsInteger(), wynik->NrRekordu());
            EXPECT_EQ(wynik->PoleNr(1).AsInteger(), 10);
        }
        baza.Wykonaj(polaczenie, u"delete from T"_s);
    }
}

TEST_F(BazaWPliku, OsiemWatkowDzieliTrzyPolaczenia) {
    constexpr int LimitMs = 60'000;
    Baza.Pula.SetMaxConnections(3);
    Wstaw(Baza.Polaczenie(), 0);
    std::mutex blokada;
    QSet<const TQVDBConnection*> wUzyciu;
    std::atomic<int> zatwierdzone = 0;

    const auto runda = [&](int nr) {
        const auto polaczenie = Baza.Polaczenie(false, LimitMs);  // an error beyond the limit
        const TQVDBConnection* fizyczne = &polaczenie->GetDBConnObj();
        std::unique_lock lista(blokada);
        EXPECT_FALSE(wUzyciu.contains(fizyczne));
        wUzyciu.insert(fizyczne);
        EXPECT_LE(wUzyciu.size(), 3);
        lista.unlock();

        TTransakcja transakcja(polaczenie);
        EXPECT_FALSE(Baza.Otworz(polaczenie, u"select N from T"_s)->JestPusty());
        Baza.Wykonaj(polaczenie, u"update T set N = N + 1"_s);
        if (nr % 4 != 0) {
            transakcja.Commit();
            ++zatwierdzone;
        }
        transakcja.Cancel();

        lista.lock();
        wUzyciu.remove(fizyczne);
        lista.unlock();
        if (nr % 15 == 0) polaczenie->OddajPolaczenie(/*zabij=*/true);
        if (nr % 20 == 0) Baza.Pula.DoGarbageCollection();
    };
    // Those who give up must not hold up the queue behind them.
    const auto niecierpliwie = [&] {
        const QDeadlineTimer limit(1, Qt::PreciseTimer), zZapasem(20'000);
        const QString blad = TrescBledu([&] { Baza.Polaczenie(false, 1); });
        EXPECT_TRUE(blad == u"bez błędu" || (blad.endsWith(u"z puli") && limit.hasExpired())) << QStringView(blad);
        EXPECT_FALSE(zZapasem.hasExpired());
    };
    Baza.Pula.SetConnectionInactivityTimeout(0);
    {
        std::vector<std::jthread> watki(8);
        for (std::jthread& watek : watki)
            watek = std::jthread([&, koniec = QDeadlineTimer(2000)] {
                for (int nr = 1; nr <= 20 || !koniec.hasExpired(); ++nr) {
                    ASSERT_EQ(TrescBledu([&] { runda(nr); }), u"bez błędu");
                    if (nr % 3 == 0) niecierpliwie();
                }
            });
    }

    EXPECT_LE(Baza.Pula.ConnectionCount(), 3);
    Baza.Pula.DoGarbageCollection();
    EXPECT_EQ(Baza.Pula.ConnectionCount(), 0) << "all were given back";
    EXPECT_EQ(Widac(), QString::number(zatwierdzone));
}

}  // namespace
