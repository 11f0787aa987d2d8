#include "db/driver/provider.h"
#include "db/driver/sql_tokens.h"
#include <gtest/gtest.h>

TEST(LeksemySQL, TrescBezCudzyslowowIKomentarzy) {
    const std::pair<QStringView, QStringView> przypadki[] = {
        {u"select a.b,1.5e-3 from[x]]y]", u"select|a|.|b|,|1.5e-3|from|x]y"},
        {u"N'żó''łw'+''<>\"a\"\"b\"", u"żó'łw|+||<>|a\"b"},
        {u"1--2\r3/* a /* b */ c */4", u"1|3|4"},
        {u"@@rowcount>=0x1F or .5!=1else", u"@@rowcount|>=|0x1F|or|.5|!=|1|else"},
    };
    for (const auto& [sql, oczekiwane] : przypadki) {
        QStringList tresci;
        for (const TLeksem& leksem : PodzielSQL(sql))
            tresci.append(leksem.Tresc());
        EXPECT_EQ(tresci.join(u'|').toStdString(), oczekiwane.toString().toStdString());
    }
}

TEST(LeksemySQL, NiezamknieteSaBledem) {
    for (const QStringView sql : {u"'a", u"'a''", u"[a", u"\"", u"/* a /* b */", u"/*"})
        EXPECT_THROW(PodzielSQL(sql), EBladSterownika);
}

TEST(LeksemySQL, ParametryRazKazdyINieWCudzyslowach) {
    const QStringView sql = u"set a=:pu0,b={ts '2024-01-02 10:05:00'},[c:d]=:1 /* :x */ where e=:PU0 and f::g=:0";
    EXPECT_EQ(NazwyParametrow(sql), QStringList({u"pu0"_s, u"1"_s, u"0"_s}));
}
