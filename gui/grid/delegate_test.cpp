/*
 * Checks the order of calls, the returned indexes and what happens when handlers change the list
 * while it is being called.
 */
#include "gui/grid/delegate.h"
#include <gtest/gtest.h>

TEST(Delegat, KolejnoscWetoIOdpinanieWTrakcie) {
    using TPytanie = TZdarzenie<bool(std::string&)>;
    TQVDelegate<TPytanie> delegat;
    TPytanie a;
    a = [&](std::string& slad) { return slad += 'a', delegat.Remove(a), true; };
    const TPytanie b = [](std::string& slad) { return slad += 'b', false; };
    const TPytanie c = [](std::string& slad) { return slad += 'c', true; };
    EXPECT_FALSE(delegat.Hooked());
    EXPECT_EQ((std::vector{delegat.Add(a), delegat.Add(b), delegat.Add(c), delegat.Add(b)}), (std::vector{0, 1, 2, 1}));
    std::string slad;
    // The first handler removes itself, yet the others still run, and the false from b is ignored:
    // "abc".
    delegat.Wywolaj(slad);
    // Now b comes first and its false stops the round before c, which adds just one "b".
    EXPECT_FALSE(delegat.WszyscySieZgadzaja(slad));
    EXPECT_EQ(slad, "abcb");
    EXPECT_EQ((std::vector{delegat.Remove(c), delegat.Remove(b), delegat.Remove(b)}), (std::vector{1, 0, -1}));
    EXPECT_FALSE(delegat.Hooked());
}

TEST(Delegat, PrzypinajacySieOdNowaNieUciszaInnych) {
    using TPytanie = TZdarzenie<void(std::string&)>;
    TQVDelegate<TPytanie> delegat;
    std::array<TPytanie, 3> obslugi;
    for (std::size_t nr = 0; nr < obslugi.size(); ++nr) {
        obslugi[nr] = [&, nr](std::string& slad) {
            slad += char('a' + nr);
            delegat.Remove(obslugi[nr]);
            // The handler returns at the end of the list, but the round goes over a copy, so it
            // isn't called twice.
            delegat.Add(obslugi[nr]);
        };
        delegat.Add(obslugi[nr]);
    }
    std::string slad;
    delegat.Wywolaj(slad);
    EXPECT_EQ(slad, "abc");
}
