#include "base/text/cases.h"
#include "base/text/sql_conditions.h"
#include "testing/printing.h"

TEST(WarunkiSQL, ListaLiczb) {
    struct TPrzypadek {
        std::vector<int> Liczby;
        QStringView Warunek;
        int Najwiecej = 1000;
    };
    constexpr int najwieksza = std::numeric_limits<int>::max();
    const TPrzypadek przypadki[] = {
        {{}, u""},
        {{4}, u"f=4"},
        {{9, 3, 5}, u"f in(3,5,9)"},
        {{10, 7, 6, 5, 4, 3, 2, 1}, u"(f between 1 and 7 or f=10)"},
        {{1, 3, 5}, u"(f in(1,3) or f=5)", 2},
        {{1, 2, 3, 4, 5}, u"f in(1,2,3,4,5)"},
        {{1, 2, 3, 4, 5, 6}, u"f between 1 and 6"},  // shorter than a list
        {{1, 3, 4, 5, 6, 7, 8}, u"f in(1,3,4,5,6,7,8)"},
        {{2000, 2001, 2002, 2003}, u"f between 2000 and 2003"},
        {{1, 100, 101, 102, 103, 104, 105, 106, 200}, u"(f between 100 and 106 or f in(1,200))"},
        {{najwieksza - 1, najwieksza, -1, -2}, u"f in(-2,-1,2147483646,2147483647)"},
    };
    for (const auto& [liczby, warunek, najwiecej] : przypadki)
        EXPECT_EQ(WarunekSQLDlaListyLiczb(u"f", liczby, najwiecej), warunek);
}

// An embedded database refuses a condition more than 1000 deep, and each "or" is a level.
TEST(WarunkiSQL, DlugieNieSaGlebokie) {
    std::vector<int> liczby;
    for (int nr = 0; nr < 20'000; ++nr)
        liczby.push_back(nr + nr / 10);
    const QString warunek = WarunekSQLDlaListyLiczb(u"f", liczby, 1000);
    int najdluzszy = 0;
    for (const QString& czesc : warunek.split(u')'))
        najdluzszy = std::max(najdluzszy, int(czesc.section(u'(', -1).count(u" or ")));
    EXPECT_LT(najdluzszy, 500);
    EXPECT_EQ(warunek.count(u"between"), 2000);
}
