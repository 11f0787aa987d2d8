#include "platform/lock_time.h"
#include "testing/station.h"

using CzasBlokady = TStanowisko;

TEST_F(CzasBlokady, ZPlikuWGranicach) {
    for (const auto& [tekst, sekundy] : {std::pair{" 300\r\n", 300}, {"5", 240}, {"5000", 900}, {"długo", 240}}) {
        Zapisz(Katalog + u"NaIleSekBlokada"_s, tekst);
        WczytajCzasBlokady();
        EXPECT_EQ(CzasBlokadyWSek(), sekundy) << tekst;
    }
}
