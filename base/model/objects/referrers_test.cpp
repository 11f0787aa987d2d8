#include "base/model/fields/reference.h"
#include "base/model/objects/object.h"
#include "example/goods.h"
#include <gtest/gtest.h>

// The first few referrers stand in the object and the others outside of it. Every other one leaves, on both
// sides, and the rest come a second time.
TEST(Wskazujacy, KazdyJestRazIRazSlyszyOKoncu) {
    struct TLiczacy : TWskazujacy {
        void ZerujRefDo(TObiektBazowy&) override { ++IleRazy; }
        int IleRazy = 0;
    };
    for (const int ilu : {1, 3, 4, 5, 100}) {
        SCOPED_TRACE(ilu);
        std::vector<TLiczacy> wskazujacy(ilu);
        auto towar = std::make_unique<TTowar>();
        for (TLiczacy& kto : wskazujacy)
            EXPECT_TRUE(towar->DodajReferencje(kto));
        for (int nr = 0; nr < ilu; nr += 2)
            towar->UsunReferencje(wskazujacy[nr]);
        for (int nr = 1; nr < ilu; nr += 2)
            EXPECT_FALSE(towar->DodajReferencje(wskazujacy[nr]));
        for (int nr = 0; nr < ilu; ++nr)
            EXPECT_EQ(towar->MaRefOd(wskazujacy[nr]), nr % 2 == 1);
        EXPECT_EQ(towar->MaJakiesRef(), ilu > 1);
        towar.reset();
        for (int nr = 0; nr < ilu; ++nr)
            EXPECT_EQ(wskazujacy[nr].IleRazy, nr % 2);
    }
}
