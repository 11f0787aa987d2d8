#include "base/component/data_modules.h"
#include "testing/printing.h"

TEST(ModulyDanych, ZnajdowaneSaPoNazwieDoKoncaZycia) {
    auto& pierwszy = Nowy<TDataModule>(nullptr);
    auto& drugi = Nowy<TDataModule>(nullptr);
    pierwszy.Name = drugi.Name = u"dtmBaza"_s;
    EXPECT_EQ(QVDataModuleManager().Znajdz(u"DTMBAZA"), &pierwszy);
    Zwolnij(pierwszy);
    EXPECT_EQ(QVDataModuleManager().Znajdz(u"dtmBaza"), &drugi);
    Zwolnij(drugi);
    EXPECT_EQ(QVDataModuleManager().Znajdz(u"dtmBaza"), nullptr);
    EXPECT_TRUE(QVDataModuleManager().Moduly().empty());
}

TEST(ModulyDanych, NieZostajaPoBledzieKoncowym) {
    struct TWadliwy : TDataModule {
        using TDataModule::TDataModule;
        void BeforeDestruction() override { throw QVException(u"nie dał się zamknąć"_s); }
    };
    Zwolnij(Nowy<TWadliwy>(nullptr));
    EXPECT_TRUE(QVDataModuleManager().Moduly().empty());
}
