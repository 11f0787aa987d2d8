/*
 * Checks that a handle leads to its object while that lives and to null afterwards, and that a
 * second request gives the same handle.
 */
#include "base/model/test_print.h"
#include "example/goods.h"

TEST(Uchwyty, ZnajaTylkoZyweObiekty) {
    auto towar = std::make_unique<TTowar>();
    const TTowar obcy;
    TTowar* const adres = towar.get();
    EXPECT_FALSE(CzyPoprawnyObiekt(adres));
    const int uchwyt = DajUchwyt(adres);
    EXPECT_EQ(DajUchwyt(adres), uchwyt);
    EXPECT_EQ(ObiektUchwytu(uchwyt), adres);
    EXPECT_TRUE(CzyPoprawnyObiekt(adres));
    // This object is alive too, but no handle was ever asked for it, and that is what counts.
    EXPECT_FALSE(CzyPoprawnyObiekt(&obcy));
    towar.reset();
    // The pointer dangles from here on and must not be dereferenced.
    EXPECT_FALSE(CzyPoprawnyObiekt(adres));
    EXPECT_EQ(ObiektUchwytu(uchwyt), nullptr);
    EXPECT_FALSE(CzyPoprawnyObiekt(nullptr));
}
