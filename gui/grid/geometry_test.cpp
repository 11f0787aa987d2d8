/*
 * Checks the column and row geometry through its visible answers. The column test is one chain of
 * moves, resizes and removals, so each expectation rests on the calls before it. The row test
 * makes random changes to the rows and to a plain array of heights, then compares the two.
 */
#include "gui/grid/geometry.h"
#include <gtest/gtest.h>
#include <random>

// Each position as its column and its width.
static std::vector<std::pair<int, int>> Uklad(const TKolumnySiatki& kolumny) {
    std::vector<std::pair<int, int>> uklad;
    for (int poz = 0; poz < kolumny.Ile(); ++poz)
        uklad.emplace_back(kolumny.KolumnaNa(poz), kolumny.Szerokosc(poz));
    return uklad;
}

TEST(KolumnySiatki, SzerokoscIdzieZKolumna) {
    using TUklad = std::vector<std::pair<int, int>>;
    TKolumnySiatki kolumny;
    kolumny.UstawIle(4, 10);
    kolumny.UstawSzerokosc(1, 25);
    kolumny.UstawSzerokosc(2, 0);
    // The order 0,1,2,3 becomes 0,2,3,1, and the widths 10,0,10,25 put the right edges at 10, 10,
    // 20 and 45.
    kolumny.Przenies(1, 3);
    EXPECT_EQ(Uklad(kolumny), (TUklad{{0, 10}, {2, 0}, {3, 10}, {1, 25}}));
    EXPECT_EQ(kolumny.PozycjaNaX(10), 2) << "a hidden column is never under the mouse";
    EXPECT_EQ(kolumny.PozycjaNaX(45), 4);
    kolumny.Przenies(2, 0);
    kolumny.UstawIle(3, 10);
    EXPECT_EQ(Uklad(kolumny), (TUklad{{0, 10}, {2, 0}, {1, 25}})) << "the last column goes, wherever it stands";
    // Higher columns are renumbered: 2 becomes 1, and 1 becomes 0.
    kolumny.UsunKolumne(0);
    EXPECT_EQ(Uklad(kolumny), (TUklad{{1, 0}, {0, 25}}));
}

TEST(WierszeSiatki, ZgadzajaSieZeZwyklaTablica) {
    std::mt19937 los(1);
    TWierszeSiatki wiersze;
    std::vector<int> wysokosci;
    for (int krok = 0; krok < 300; ++krok) {
        if (krok % 20 == 0) {
            wysokosci.resize(1 + los() % 30, 18);
            wiersze.UstawIle(int(wysokosci.size()));
        }
        const int zmieniany = int(los() % wysokosci.size());
        wiersze.UstawWysokosc(zmieniany, wysokosci[zmieniany] = int(los() % 4) * 9);
        int koniec = 0;
        for (int wiersz = 0; wiersz < wiersze.Ile(); ++wiersz) {
            // Here koniec is still the top of the row, and the next check adds its height.
            ASSERT_TRUE(!wysokosci[wiersz] || wiersze.WierszNaY(koniec) == wiersz);
            ASSERT_EQ(wiersze.Koniec(wiersz), koniec += wysokosci[wiersz]);
        }
        ASSERT_EQ(wiersze.WierszNaY(koniec), wiersze.Ile());
    }
}
