#include "closer/host_gate.h"
#include "closer/start_up.h"
#include "testing/threads.h"
#include <latch>

namespace {

std::atomic<int> Uruchomione = 0;
bool Startuje = true;

constexpr TKrokStartu Kroki[] = {{u"Krok",
    [] {
        if (!Startuje) throw QVException(u"nie"_s);
        ++Uruchomione;
    },
    [] { --Uruchomione; }}};

void Zakoncz(TBrama& brama) { TBrama::TWywolanie(brama).ZakonczProgram(); }

}  // namespace

// As when the host lets a thread wait for the very one that unloads the library.
TEST(Brama, GdyKtosNieWychodziKonczyOstatni) {
    TStart start(Kroki);
    TBrama brama(start, 1);
    std::latch wSrodku(1), wolnoWyjsc(1);
    std::jthread watek([&] {
        const TBrama::TWywolanie wywolanie(brama);
        wSrodku.count_down();
        wolnoWyjsc.wait();
        EXPECT_TRUE(TBrama::TWywolanie(brama));
    });
    wSrodku.wait();
    Zakoncz(brama);
    EXPECT_EQ(Uruchomione, 1);
    EXPECT_FALSE(TBrama::TWywolanie(brama));

    wolnoWyjsc.count_down();
    watek.join();
    EXPECT_EQ(Uruchomione, 0);
    EXPECT_TRUE(TBrama::TWywolanie(brama));
    Zakoncz(brama);
}

TEST(Brama, CzekajacObslugujeWywolaniaDlaWatkuGlownego) {
    TStart start(Kroki);
    TBrama brama(start, 60'000);
    std::latch wSrodku(1), obsluzony(1);
    const std::jthread watek([&] {
        const TBrama::TWywolanie wywolanie(brama);
        WykonajWWatkuGlownym([&] { obsluzony.count_down(); });
        wSrodku.count_down();
        obsluzony.wait();
    });
    wSrodku.wait();
    Zakoncz(brama);
    EXPECT_EQ(Uruchomione, 0);
}

TEST(Brama, PoNieudanymStarcieKoniecPozwalaSprobowacZnowu) {
    TStart start(Kroki);
    TBrama brama(start, 60'000);
    Startuje = false;
    EXPECT_FALSE(TBrama::TWywolanie(brama));
    Startuje = true;
    EXPECT_FALSE(TBrama::TWywolanie(brama));
    Zakoncz(brama);
    EXPECT_TRUE(TBrama::TWywolanie(brama));
    Zakoncz(brama);
}

TEST(Brama, KoniecProcesuCzekaNaTychCoSaWSrodkuINikogoNieWpuszcza) {
    TStart start(Kroki);
    TBrama brama(start, 60'000);
    std::latch wSrodku(1);
    std::atomic<bool> skonczyl = false;
    const std::jthread watek([&] {
        const TBrama::TWywolanie wywolanie(brama);
        wSrodku.count_down();
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        skonczyl = true;
    });
    wSrodku.wait();
    brama.ZamknijNaKoniecProcesu(60'000);
    EXPECT_TRUE(skonczyl);
    EXPECT_FALSE(TBrama::TWywolanie(brama));
    EXPECT_EQ(Uruchomione, 1);
    start.Zakoncz();
}
