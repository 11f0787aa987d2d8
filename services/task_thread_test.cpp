/*
 * Checks the task thread against real threads: order of running, recognising equal tasks,
 * withdrawing, waiting, pausing, errors and closing down. The fixture owns one running thread and
 * two methods for it, one that records its parameter and one that blocks until the test releases
 * it. Tests plan these, wait for a state instead of guessing times where they can, and compare the
 * recorded texts in order. What was queued for the main thread appears only once the test serves
 * it with CheckSynchronize.
 */
#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "base/records/hints.h"
#include "services/task_thread.h"
#include "services/work_mode.h"
#include "testing/threads.h"

namespace {

// In milliseconds. As a delay it keeps a task waiting for the whole test; as a limit it is reached
// only when something hangs.
constexpr int Dlugo = 60'000;

class Zadania : public TTestWatkow {
protected:
    // A blocked task has to be released before the thread is destroyed, as the destructor waits
    // for it. The work mode is set again because a test may have changed it.
    ~Zadania() override {
        Puszczone = true;
        Watek.reset();
        InicjujTrybPracy();
    }

    void Zapisz(IWatekZadan&, const TVariant& parametr) { Wykonane.Dodaj(parametr.JakoTekst()); }
    // Holds the thread until Puszczone is set, then leaves a record that it got through.
    void Czekaj(IWatekZadan&, const TVariant&) {
        Doczekaj([this] { return Puszczone.load(); });
        Wykonane.Dodaj(u"puszczone"_s);
    }
    void ZajmijWatek() {
        Watek->PlanujMetode(Czekanie, {}, 0);
        // Returns only when the task is running, not merely planned, so what is planned next is
        // sure to wait behind it.
        Doczekaj([this] { return Watek->TrwaWykonanie(Czekanie, {}, true); });
    }
    void DoczekajWykonania(int id) {
        Doczekaj([&] { return Watek->Wykonano(id); });
    }

    const TMetodaObiektu Zapis = Metoda<&Zadania::Zapisz>(this);
    const TMetodaObiektu Czekanie = Metoda<&Zadania::Czekaj>(this);
    TZapiski Wykonane;
    std::atomic<bool> Puszczone = false;
    // Declared last, so the thread starts when the members its tasks use already exist.
    std::unique_ptr<TWatekZadan> Watek = std::make_unique<TWatekZadan>(tpNormal, u"zadań"_s);
};

// Stands in for a host that shows hints and records each as text/flags in hex/seconds. It is
// registered for as long as it lives.
struct TPodpowiedziHosta : IPodpowiedzi, TNieliczony {
    TPodpowiedziHosta() { JadroKlas().RejestrujInterfejs(*this); }
    ~TPodpowiedziHosta() override { JadroKlas().WyrejestrujInterfejs(*this); }
    bool PokazPodpowiedz(const TDanePodpowiedzi& dane) override {
        Pokazane.Dodaj(Format(u"%s/%x/%d", {dane.Podpowiedz(), dane.Flagi(), dane.MaxCzasWSek()}));
        return true;
    }
    void UkryjPodpowiedz(const TDanePodpowiedzi&) override {}
    TZapiski Pokazane;
};

}  // namespace

TEST_F(Zadania, WpisKtoregoHostNiePotwierdzilJestPokazany) {
    struct TGluchyLog : IZapisWyjatku, TNieliczony {
        // Returning 0 leaves the entry unconfirmed, which makes ZapiszWLogu show the text itself.
        int ZapiszWyjatek(const QString&, bool, const QString&, bool) override { return 0; }
        void WyslijPlikBledowDoQV() override {}
    } log;
    TPodpowiedziHosta host;
    JadroKlas().RejestrujInterfejs(log);
    Watek->ZapiszWLogu(u"awaria"_s, true, false);
    JadroKlas().WyrejestrujInterfejs(log);
    CheckSynchronize();
    // Either way of showing will do, a hint or a dialog.
    EXPECT_TRUE((host.Pokazane.Tekst() + Pokazane.Tekst()).contains(u"awaria"));
}

TEST_F(Zadania, NatychmiastoweOdNajnowszegoPotemWgTerminu) {
    // Paused, so that the whole list is built before the first task is taken.
    ASSERT_TRUE(Watek->WstrzymajPrace(Dlugo));
    Watek->PlanujMetode(Zapis, u"późne1", 1000);
    Watek->PlanujMetode(Zapis, u"wczesne", 1);
    const int ostatnie = Watek->PlanujMetode(Zapis, u"późne2", 1000);
    // Each of these delays counts as "at once" and goes to the front, so the last one planned, -2,
    // runs first.
    for (const int opoznienie : {0, -1, -2})
        Watek->PlanujMetode(Zapis, opoznienie, opoznienie);
    // Long enough for "wczesne" to fall due, which shows that a pause holds back due tasks as
    // well.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_EQ(Wykonane.Tekst(), QString());
    Watek->WznowPrace();
    DoczekajWykonania(ostatnie);
    EXPECT_EQ(Wykonane.Tekst(), u"-2 -1 0 wczesne późne1 późne2"_s);
}

TEST_F(Zadania, TeSameZadaniaPoznajeSiePoMetodzieIParametrze) {
    // Chosen so that no two match: a number beside a word, arrays of different length, two
    // separate objects and an empty value.
    const TVariant parametry[] = {1, u"jeden", TArrayOfVariant{1, u"a"}, TArrayOfVariant{1},
        TRef<IInterface>(Utworz<TLiczony>()), TRef<IInterface>(Utworz<TLiczony>()), {}};
    int nr = 0;
    for (const TVariant& parametr : parametry) {
        EXPECT_FALSE(Watek->Zaplanowano(Zapis, parametr, false));
        // The first call adds a task with the next number; the second finds it and returns the
        // same number.
        EXPECT_EQ(Watek->PlanujMetode(Zapis, parametr, Dlugo, true), ++nr);
        EXPECT_EQ(Watek->PlanujMetode(Zapis, parametr, Dlugo, true), nr);
    }
    EXPECT_FALSE(Watek->Zaplanowano(Czekanie, 1, true));
}

TEST_F(Zadania, PrzeplanowaneDostajeNowyNumerIZachowujeParametr) {
    EXPECT_EQ(Watek->Przeplanuj(Zapis, u"a", Dlugo, false), 0);
    const int stare = Watek->Przeplanuj(Zapis, u"a", Dlugo, true);
    EXPECT_FALSE(Watek->Wykonano(stare));
    // The parameter is ignored in the search, so "b" finds the task planned with "a", and "a" is
    // what gets recorded.
    const int nowe = Watek->Przeplanuj(Zapis, u"b", 0, false, true);
    EXPECT_TRUE(Watek->Wykonano(stare));
    DoczekajWykonania(nowe);
    EXPECT_EQ(Wykonane.Tekst(), u"a"_s);
}

TEST_F(Zadania, WycofujeSieJednoNajwczesniejsze) {
    const TProceduraModulu procedura = [](IWatekZadan&, const TVariant&) {};
    const int ids[] = {Watek->PlanujMetode(Zapis, 1, Dlugo), Watek->PlanujMetode(Zapis, 2, Dlugo),
        Watek->PlanujMetode(Zapis, 3, Dlugo), Watek->PlanujProc(procedura, {}, Dlugo)};
    // All three methods match, but only the earliest goes, the one with 1. Then 3 and the
    // procedure are withdrawn by name, which leaves ids[1] waiting.
    EXPECT_TRUE(Watek->WycofajMetode(Zapis, 0));
    EXPECT_TRUE(Watek->WycofajMetodeZParam(Zapis, 3, 0));
    EXPECT_TRUE(Watek->WycofajProc(procedura));
    EXPECT_FALSE(Watek->WycofajProc(procedura));
    for (const int id : ids)
        EXPECT_EQ(Watek->Wykonano(id), id != ids[1]);
}

TEST_F(Zadania, CzekaSieNaKoniecWlasnegoZadaniaANieDowolnego) {
    ZajmijWatek();
    EXPECT_FALSE(Watek->WykonajMetode(Zapis, u"bez czekania", 0));
    const std::jthread puszczajacy([this] {
        // Waits until "moje" is in the list, so that "cudze" is put in front of it and has to run
        // first.
        Doczekaj([this] { return Watek->Zaplanowano(Zapis, u"moje", false); });
        Watek->PlanujMetode(Zapis, u"cudze", 0);
        Puszczone = true;
    });
    EXPECT_TRUE(Watek->WykonajMetode(Zapis, u"moje", Dlugo));
    // Only the beginning is compared: "bez czekania" is still in the list behind "moje" and may or
    // may not have run by now.
    EXPECT_TRUE(Wykonane.Tekst().startsWith(u"puszczone cudze moje"));
}

TEST_F(Zadania, WycofaneNieUchodziZaWykonane) {
    Watek->WstrzymajPrace(Dlugo);
    // Tries again until the main thread has planned the task; the wait then ends early, with false
    // because the task never ran.
    const std::jthread wycofujacy([this] { Doczekaj([this] { return Watek->WycofajMetode(Zapis, 0); }); });
    EXPECT_FALSE(Watek->WykonajMetode(Zapis, {}, Dlugo));
}

TEST_F(Zadania, WycofanieCzekaNaTrwajacaMetode) {
    ZajmijWatek();
    // A second task of the same method, so that one is waiting while the other runs. Its
    // withdrawal is the signal to release the running one.
    const int id = Watek->PlanujMetode(Czekanie, {}, Dlugo);
    const std::jthread puszczajacy([&] {
        DoczekajWykonania(id);
        Puszczone = true;
    });
    EXPECT_TRUE(Watek->WycofajMetode(Czekanie, Dlugo));
    EXPECT_EQ(Wykonane.Tekst(), u"puszczone"_s);
}

TEST_F(Zadania, CzekajacyWatekGlownyObslugujeSynchronizeINicWiecej) {
    const TMetodaObiektu naGlownym = [this](IWatekZadan& watek, const TVariant& tekst) {
        watek.Synchronize([&] { Wykonane.Dodaj(tekst.JakoTekst()); });
    };
    const auto zacznij = [&](QStringView tekst) {
        Watek->PlanujMetode(naGlownym, tekst, 0);
        // Once it runs, the task is held in Synchronize until the main thread waits and serves it.
        Doczekaj([&] { return Watek->TrwaWykonanie(naGlownym, tekst, false); });
    };
    // Queued but not tied to the awaited task, so none of the waits below may run it; it must be
    // missing from the final list.
    WykonajWWatkuGlownym([this] { Wykonane.Dodaj(u"to nie jest pilne"_s); });
    EXPECT_TRUE(Watek->WykonajMetode(naGlownym, u"wykonanie", Dlugo));
    zacznij(u"wycofanie");
    Watek->WycofajMetode(naGlownym, Dlugo);
    EXPECT_FALSE(Watek->TrwaWykonanieZadania());
    zacznij(u"wstrzymanie");
    EXPECT_TRUE(Watek->WstrzymajPrace(Dlugo));
    EXPECT_EQ(Wykonane.Tekst(), u"wykonanie wycofanie wstrzymanie"_s);
}

TEST_F(Zadania, WstrzymaniePoCzasieUstepuje) {
    ZajmijWatek();
    // The blocked task outlasts the 20 ms, so the pause is given up and the thread is left as it
    // was.
    EXPECT_FALSE(Watek->WstrzymajPrace(20));
    EXPECT_FALSE(Watek->CzyWstrzymany());
}

TEST_F(Zadania, BladZadaniaJestZapisanyAWatekPracujeDalej) {
    const TMetodaObiektu awaria = [](IWatekZadan&, const TVariant& tekst) { ZglosBlad(tekst.JakoTekst()); };
    Watek->WykonajMetode(awaria, u"widoczna", Dlugo);
    // In this mode the second error is logged but not shown, which is why Pokazane ends up with
    // the first one alone.
    UstawTrybPracyAplikacji(TrybCichy);
    Watek->WykonajMetode(awaria, u"cicha", Dlugo);
    // Running one more task proves that the two failures did not end the thread.
    EXPECT_TRUE(Watek->WykonajMetode(Zapis, {}, Dlugo));
    CheckSynchronize();
    EXPECT_TRUE(Log().contains(u"widoczna") && Log().contains(u"cicha"));
    EXPECT_EQ(Pokazane.Tekst(), u"widoczna"_s);
}

TEST_F(Zadania, ObcyWyjatekKonczyWatekPorzadnie) {
    // Made suspended, so that both events are set before the thread can call them.
    Watek = std::make_unique<TWatekZadan>(tpHigher, u"kruchy"_s, true);
    Watek->OnPoczatekPracy = [this](IWatekZadan&) { Wykonane.Dodaj(u"początek"_s); };
    Watek->OnKoniecPracy = [this](IWatekZadan&) { Wykonane.Dodaj(u"koniec"_s); };
    const int pozniejsze = Watek->PlanujMetode(Zapis, {}, Dlugo);
    // The deleter runs even for a null pointer and takes the thread's lock through WycofajMetode.
    // If the task were freed under that lock, the test would hang.
    std::shared_ptr<void> trzymane(nullptr, [this](void*) { Watek->WycofajMetode(Czekanie, 0); });
    // An int is not a std::exception, so it passes the handler for tasks and ends the thread.
    Watek->PlanujMetode([trzymane = std::move(trzymane)](IWatekZadan&, const TVariant&) { throw 1; }, {}, 0);
    Watek->Start();
    ASSERT_TRUE(Watek->WaitFor(Dlugo));
    EXPECT_EQ(Wykonane.Tekst(), u"początek koniec"_s);
    EXPECT_TRUE(Watek->Wykonano(pozniejsze));
    EXPECT_FALSE(Watek->TrwaWykonanieZadania());
    EXPECT_TRUE(Log().contains(u"wyjątek w wątku kruchy"));
}

TEST_F(Zadania, ZamykanieNieCzekaNaZablokowaneZadanie) {
    ZajmijWatek();
    Watek->PlanujMetode(Zapis, u"już nie", 0);
    // Kept for the check at the end, when Watek no longer owns the thread.
    const qint64 id = Watek->ThreadID();
    Watek->ZakonczPraceWatku();
    EXPECT_FALSE(Watek->Finished());
    // Returns despite the huge limit, because after Terminated a task that is not running is not
    // waited for.
    EXPECT_FALSE(Watek->WykonajMetode(Zapis, u"ani to", std::numeric_limits<int>::max()));
    TWatekZadan::Autodestrukcja(std::move(Watek));
    ZakonczWatkiWCzasie(20);
    // The running method is named in the log, which tells which task holds up the closing.
    EXPECT_TRUE(Log().contains(u"wątek zadań nie kończy pracy: "_s + OpisAdresuKodu(Czekanie.AdresKodu())));
    Puszczone = true;
    ZakonczWatki();
    EXPECT_TRUE(CzyWatekZakonczony(id));
    EXPECT_EQ(Wykonane.Tekst(), u"puszczone"_s);
}

TEST_F(Zadania, BladPodczasZamykaniaJestZapisany) {
    const TProceduraModulu awaria = [](IWatekZadan& watek, const TVariant&) {
        // Fails only once the thread has been told to end, while the destructor is already
        // waiting.
        Doczekaj([&] { return watek.Terminated(); });
        ZglosBlad(u"w ostatniej chwili"_s);
    };
    Watek->PlanujProc(awaria, {}, 0);
    Doczekaj([this] { return Watek->TrwaWykonanieZadania(); });
    Watek.reset();
    ZakonczWatki();
    EXPECT_TRUE(Log().contains(u"w ostatniej chwili"));
    EXPECT_FALSE(CheckSynchronize());  // nothing is left for a program that is gone
}

TEST_F(Zadania, KomunikatyIKoniecProgramu) {
    TPodpowiedziHosta host;
    Watek->Komunikat(u"na chwilę"_s, 5);
    Watek->Komunikat(u"na stałe"_s, DoZamkniecia);
    Watek->ZakonczProgram(u"brak bazy"_s, 7);
    // Everything sent before this still arrives; "po czasie" comes after it and is dropped.
    Watek->ZakonczPraceWatku();
    Watek->Komunikat(u"po czasie"_s, 5);
    EXPECT_EQ(Pokazane.Tekst(), QString());
    CheckSynchronize();
    // Timed messages go to the host as hints, while the lasting one and the end of the session
    // reach the user's port.
    EXPECT_EQ(host.Pokazane.Tekst(), u"na chwilę/50000000/5 brak bazy/680C0000/7"_s);
    EXPECT_EQ(Pokazane.Tekst(), u"na stałe (koniec sesji)"_s);
    EXPECT_TRUE(Log().contains(u"ZakonczProgram: brak bazy") && Log().contains(u"ZakonczAplikacje:brak bazy"));
}

TEST_F(Zadania, DiagnostykeWlaczaPlik) {
    QFile znacznik(DajKatalogDanych() + u"DiagZadan"_s);
    // Without the file first, then with it, as the log must stay free of traces in the first pass.
    for (const bool jest : {false, true}) {
        ASSERT_TRUE(!jest || znacznik.open(QFile::WriteOnly));
        InicjujDiagnostykeZadan();
        Watek->WykonajMetode(Zapis, {}, Dlugo);
        EXPECT_EQ(Log().contains(u"start ") && Log().contains(u"koniec "), jest);
    }
    // The switch is shared by the whole program, so it is read again without the file to leave it
    // off for other tests.
    znacznik.remove();
    InicjujDiagnostykeZadan();
}
