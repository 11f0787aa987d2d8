#include "base/core/text.h"
#include "base/system/system_version.h"
#include "testing/printing.h"

TEST(WersjaSystemu, Nazwy) {
    constexpr auto Win9x = TFaktySystemu::Win9x;
    constexpr auto WinNt = TFaktySystemu::WinNt;
    struct {
        TFaktySystemu Fakty;
        QStringView Nazwa;
        int Enum;
    } const przypadki[] = {
        {{Win9x, 4, 0, 950}, u"Windows 95", 1},
        {{Win9x, 4, 0, 0x4000457}, u"Windows 95 OSR-2", 2},
        {{Win9x, 4, 10, 1998}, u"Windows 98", 3},
        {{Win9x, 4, 10, 2222}, u"Windows 98 SE", 4},
        {{Win9x, 4, 90, 3000}, u"Windows ME", 5},
        {{Win9x, 3, 11}, u"?", 0},
        {{WinNt, 4}, u"Windows NT 4", 8},
        {{WinNt, 5, 0}, u"Windows 2000", 9},
        {{WinNt, 5, 2}, u"Windows XP", 10},
        {{.Rodzina = WinNt, .Major = 5, .Minor = 2, .Serwer = true, .R2 = true}, u"Windows 2003 R2", 11},
        {{.Rodzina = WinNt, .Major = 5, .Minor = 1, .MediaCenter = true}, u"Windows XP Media Center", 10},
        {{.Rodzina = WinNt, .Major = 6, .Minor = 0, .MediaCenter = true}, u"Windows Vista", 12},
        {{.Rodzina = WinNt, .Major = 6, .Minor = 1, .SpStr = u"Service Pack 1"_s, .X64 = true},
            u"Windows 7 x64 Service Pack 1", 14},
        {{.Rodzina = WinNt, .Major = 6, .Minor = 1, .Serwer = true}, u"Windows 2008 R2", 15},
        {{WinNt, 6, 4}, u"Windows NT New", 21},
        {{.Rodzina = WinNt, .Major = 10, .Serwer = true}, u"Windows 10", 20},
        {{.Rodzina = WinNt, .Major = 7, .Nazwa = u"Inny 7"_s}, u"Inny 7", 21},
    };
    for (const auto& [fakty, nazwa, numer] : przypadki) {
        const TOSVer wersja = OpiszWersjeSystemu(fakty);
        EXPECT_EQ(wersja.FullOsName, nazwa);
        EXPECT_EQ(wersja.Enum, numer);
        EXPECT_EQ(wersja.Win9xEnum, wersja.Win9x ? numer : 0);
        EXPECT_EQ(wersja.WinNtEnum, wersja.WinNt ? numer : 0);
    }
}

TEST(WersjaSystemu, TenSystemLiczySieJakoNajnowszy) {
    const TOSVer& wersja = UstalWersjeSystemu();
    EXPECT_TRUE(wersja.WinNt);
    EXPECT_EQ(wersja.Enum, 21);
    EXPECT_FALSE(wersja.OsName.isEmpty());
}

TEST(AdresyPobierania, HostJestZamienionyWszedzie) {
    const TAdresyPobierania adresy{u"www.example.com"_s, u"update.example.com/pliki"_s};
    EXPECT_TRUE(CzyAdresStronyWWW(u"http://WWW.Example.com/a", adresy));
    EXPECT_FALSE(CzyAdresStronyWWW(u"http://example.com/a", adresy));
    EXPECT_EQ(NaAdresPobierania(u"http://WWW.EXAMPLE.COM/a?z=www.example.com"_s, adresy),
        u"http://update.example.com/pliki/a?z=update.example.com/pliki"_s);
    EXPECT_EQ(NaAdresPobierania(u"http://a"_s, {}), u"http://a"_s);
}
