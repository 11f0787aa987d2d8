#include "testing/db/open_database.h"

namespace {

using BazaDanych = TTestOtwartejBazy;

TEST_F(BazaDanych, OdZera) {
    ASSERT_TRUE(Baza) << Log().toStdString();
    ASSERT_TRUE(Baza->UpdateSchema(*NowaSchema(u"QVDBVER_Test=1.02", {{u"Towary"_s, {{u"Kod"_s, ftString, 10}}}})))
        << Log().toStdString();
    EXPECT_EQ(Wiersze(u"select NazwaModulu, Wersja from Wersjonator order by 1"_s),
        u"SCHEMY.QVBLOKADY,101;SCHEMY.TEST,102;SCHEMY.WERSJONATOR,100");
    EXPECT_EQ(Baza->InsertReturningId(u"Towary"_s, u"Kod"_s, -1, {}, {u"A"}), 1);
    EXPECT_TRUE(Baza->AcquireLock(u"A"_s));
}

}  // namespace
