#include "base/core/errors.h"
#include "base/system/process.h"
#include "closer/start_up.h"
#include <gtest/gtest.h>
#include <thread>

namespace {

std::string Slady;
bool SiecDziala = true;

constexpr TKrokStartu TrzyKroki[] = {
    {u"Dziennik", [] { Slady += "+dziennik "; }, [] { Slady += "-dziennik "; }},
    {u"Zegar", [] { Slady += "+zegar "; }},
    {u"Sieć",
        [] {
            if (!SiecDziala) throw QVException(u"brak sieci"_s);
            Slady += "+siec ";
        },
        [] {
            Slady += "-siec ";
            throw QVException(u"kabel"_s);
        }},
};

struct Start : testing::Test {
    Start() {
        Slady.clear();
        SiecDziala = true;
        UstawPlikRaportow({});  // a real start may have named it
    }
    TStart Program{TrzyKroki};
};

}  // namespace

TEST_F(Start, ZaczynaRazIKonczyOdTylu) {
    EXPECT_TRUE(Program.Uruchom());
    EXPECT_TRUE(Program.Uruchom());
    Program.Zakoncz();
    Program.Zakoncz();
    EXPECT_EQ(Slady, "+dziennik +zegar +siec -siec -dziennik ");

    Slady.clear();
    EXPECT_TRUE(Program.Uruchom());
    EXPECT_EQ(Slady, "+dziennik +zegar +siec ");
}

TEST_F(Start, BladCofaZrobioneKrokiIPodajeNazwe) {
    SiecDziala = false;
    testing::internal::CaptureStderr();
    EXPECT_FALSE(Program.Uruchom());
    EXPECT_FALSE(Program.Uruchom());
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "Sieć: brak sieci\n");
    EXPECT_EQ(Slady, "+dziennik +zegar -dziennik ");

    SiecDziala = true;
    Program.Zakoncz();
    EXPECT_TRUE(Program.Uruchom());
}

TEST_F(Start, WatkiCzekajaNaCalyStart) {
    std::array<std::jthread, 8> watki;
    for (std::jthread& watek : watki)
        watek = std::jthread([this] {
            EXPECT_TRUE(Program.Uruchom());
            EXPECT_EQ(Slady, "+dziennik +zegar +siec ");
        });
}
