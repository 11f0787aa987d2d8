/*
 * Drives real threads through starting, stopping, handing over calls and the end of the program,
 * with the test itself acting as the main thread. TWatek turns a closure into a thread, so a test
 * writes its worker's part in place and shares locals with it by reference; the thread has to end
 * before those locals go. WatkiOLE adds a record of end notices, "E=" for an ordinary end and "K="
 * for a killed one.
 */
#include "services/ole_thread.h"
#include "testing/threads.h"
#include <future>

namespace {

class TWatek : public TQVOLEThread {
public:
    explicit TWatek(std::function<void(TWatek&)> praca) : TQVOLEThread(u"próbny"_s), FPraca(std::move(praca)) {}
    // Here and not only in the base: FPraca is destroyed before ~TThread runs, and Execute may
    // still be using it.
    ~TWatek() override { Zatrzymaj(); }
    bool MimoBleduOLE = false;

private:
    void Execute() override { FPraca(*this); }
    void CoInitializeFail(bool& wykonac) override { wykonac = MimoBleduOLE; }
    const std::function<void(TWatek&)> FPraca;
};

void DoPrzerwania(TWatek& watek) {
    Doczekaj([&] { return watek.Terminated(); });
}

using Watki = TTestWatkow;

class WatkiOLE : public TTestWatkow {
protected:
    WatkiOLE() {
        UstawPowiadomienieOKoncuWatku(
            [this](qint64 id, bool zabity) { Konce.Dodaj((zabity ? u"K=%1"_s : u"E=%1"_s).arg(id)); });
    }
    ~WatkiOLE() override {
        // The notice captures this fixture and must go before Konce does.
        UstawPowiadomienieOKoncuWatku({});
        UstawInicjacjeOLE(nullptr);
    }
    TZapiski Konce;
};

}  // namespace

TEST_F(Watki, NumerNiePowtarzaSieIWiadomoKiedyWatekSieSkonczyl) {
    qint64 pierwszy = 0, drugi = 0;
    // Joined before the next one starts, so the system is free to give both the same number; ours
    // must still differ.
    std::thread([&] { pierwszy = IDBiezacegoWatku(); }).join();
    std::thread([&] { drugi = IDBiezacegoWatku(); }).join();
    EXPECT_NE(pierwszy, drugi);
    EXPECT_TRUE(CzyWatekZakonczony(pierwszy));
    EXPECT_FALSE(CzyWatekZakonczony(IDBiezacegoWatku()));
}

TEST_F(Watki, SynchronizeBiegnieNaGlownymIOddajeBlad) {
    QString blad;
    TWatek watek([&](TWatek& ja) {
        // The text of the error tells which thread ran the call, and catching it here shows that
        // Synchronize carried it back to the worker.
        blad = TrescBledu([&] { ja.Synchronize([] { ZglosBlad(JestWatekGlowny() ? u"główny"_s : u"inny"_s); }); });
    });
    watek.Start();
    EXPECT_TRUE(watek.WaitFor());
    EXPECT_EQ(blad, u"główny"_s);
}

TEST_F(Watki, PrzerwanieKonczyCzekanieNaZajetyWatekGlowny) {
    std::promise<bool> wynik;
    TWatek watek([&](TWatek& ja) { wynik.set_value(ja.Synchronize([] { ADD_FAILURE(); })); });
    watek.Start();
    watek.Terminate();
    // The wait for the result serves no calls, so Terminate alone can end the Synchronize.
    EXPECT_FALSE(wynik.get_future().get());
    EXPECT_FALSE(CheckSynchronize());
}

TEST_F(Watki, WywolanieZwiazaneZnikaZWatkiem) {
    TZapiski wykonane;
    // The thread object is a temporary that dies with this statement, never started, and takes its
    // queued call along.
    TWatek([](TWatek&) {}).Queue([&] { wykonane.Dodaj(u"związane"_s); });
    WykonajWWatkuGlownym([] { ZglosBlad(u"nie przeszkadza następnemu"_s); });
    WykonajWWatkuGlownym([&] { wykonane.Dodaj(u"wolne"_s); });
    std::thread([] { EXPECT_FALSE(CheckSynchronize()); }).join();
    EXPECT_TRUE(CheckSynchronize());
    EXPECT_EQ(wykonane.Tekst(), u"wolne"_s);
}

TEST_F(Watki, KoniecProgramuPrzerywaBezpanskieIZglaszaZawieszony) {
    auto posluszny = std::make_unique<TWatek>(DoPrzerwania);
    const qint64 id = posluszny->ThreadID();
    posluszny->Start();
    TThread::ZwolnijPoZakonczeniu(std::move(posluszny));
    TQVOLEThread::CreateAnonymousThread([] {}, u"nigdy nie ruszył"_s);
    ZakonczWatki();
    EXPECT_TRUE(CzyWatekZakonczony(id));
    EXPECT_EQ(Log(), QString());

    std::promise<void> pusc;
    TQVOLEThread::CreateAnonymousThread([&] { pusc.get_future().wait(); }, u"uparty"_s).Start();
    ZakonczWatkiWCzasie(20);
    EXPECT_TRUE(Log().contains(u"wątek uparty nie kończy pracy"));
    // The thread refers to pusc, so it is let go and waited for before the promise leaves the
    // scope.
    pusc.set_value();
    ZakonczWatki();
}

TEST_F(Watki, KoniecProgramuCzekaTezNaPorzuconeWJegoTrakcie) {
    auto drugi = std::make_unique<TWatek>(DoPrzerwania);
    const qint64 id = drugi->ThreadID();
    drugi->Start();
    auto pierwszy = std::make_unique<TWatek>([&](TWatek& ja) {
        DoPrzerwania(ja);
        // Handed over only after pierwszy is told to end, so the first round has already copied
        // its list without drugi, and a second round has to find it.
        TThread::ZwolnijPoZakonczeniu(std::move(drugi));
    });
    pierwszy->Start();
    TThread::ZwolnijPoZakonczeniu(std::move(pierwszy));
    ZakonczWatki();
    EXPECT_TRUE(CzyWatekZakonczony(id));
}

TEST_F(WatkiOLE, AnonimowySamSieZwalniaIZglaszaKoniec) {
    auto trzymane = std::make_shared<int>();
    const std::weak_ptr<int> slad = trzymane;
    auto& watek = TQVOLEThread::CreateAnonymousThread(
        [trzymane = std::move(trzymane)] { EXPECT_EQ(IleInicjacjiOLE(), 1); }, u"anonimowy"_s);
    // Read before Start: afterwards the object may be freed at any moment, and the reference with
    // it.
    const qint64 id = watek.ThreadID();
    watek.Start();
    Doczekaj([&] { return slad.expired(); });
    EXPECT_EQ(Konce.Tekst(), u"E=%1"_s.arg(id));
    EXPECT_EQ(IleInicjacjiOLE(), 0);
}

TEST_F(WatkiOLE, BladWatkuOddajeOLEIZostajeZapisany) {
    TWatek watek([](TWatek&) { ZglosBlad(u"awaria"_s); });
    watek.Start();
    watek.WaitFor();
    EXPECT_EQ(IleInicjacjiOLE(), 0);
    EXPECT_TRUE(Log().contains(u"wyjątek w wątku próbny: awaria"));
}

TEST_F(WatkiOLE, BezOLEPracujeTylkoNaZyczenie) {
    UstawInicjacjeOLE([] { return -5; });
    for (const bool mimoBledu : {false, true}) {
        bool wykonano = false;
        TWatek watek([&](TWatek&) { wykonano = true; });
        watek.MimoBleduOLE = mimoBledu;
        watek.Start();
        watek.WaitFor();
        EXPECT_EQ(wykonano, mimoBledu);
    }
    EXPECT_TRUE(Log().contains(u"Błąd CoInitialize : -5"));
    // A failed start must not be paired with a release.
    EXPECT_FALSE(Log().contains(u"CoUninitialize"));
}

TEST_F(WatkiOLE, ZabityLiczySieRaz) {
    RozpocznijOLE();
    TWatek watek(DoPrzerwania);
    watek.Start();
    Doczekaj([] { return IleInicjacjiOLE() == 2; });
    watek.ZabijWatek();
    watek.WaitFor();
    // RozpocznijOLE gave one count and the worker the second; killing it and its later end take
    // back one together.
    EXPECT_EQ(IleInicjacjiOLE(), 1);
    EXPECT_EQ(Konce.Tekst(), u"K=%1"_s.arg(watek.ThreadID()));
    ZakonczOLE();
}

TEST_F(WatkiOLE, ZleParyWywolanSaZglaszane) {
    ZwolnijOLE();
    EXPECT_TRUE(Log().contains(u"Błąd CoUninitialize : nadmiarowe wywołanie\rSkontaktuj"));
    InicjujOLE();
    std::thread(ZwolnijOLE).join();
    EXPECT_TRUE(Log().contains(u"nadmiarowe wywołanie w wątku"));
    EXPECT_TRUE(Log().contains(u"błędny wątek zamykający"));
    EXPECT_EQ(IleInicjacjiOLE(), 0);

    RozpocznijOLE();
    InicjujOLE();
    ZakonczOLE();
    EXPECT_TRUE(Pokazane.Tekst().endsWith(u"niezwolnione OLE - 1 raz(y)"));
    // Takes back the count that ZakonczOLE reported as left.
    ZwolnijOLE();
}
