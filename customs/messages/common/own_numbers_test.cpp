#include "customs/messages/common/own_numbers.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"
#include <thread>

TEST(NumeryWlasne, MajaUkladIDlugosc) {
    const auto poczatek = [](const QString& numer, int dlugosc, const QString& oczekiwany) {
        EXPECT_EQ(numer.size(), dlugosc);
        EXPECT_EQ(numer.left(oczekiwany.size()), oczekiwany);
    };
    poczatek(WyznaczNrWlasny14Zn(u"DS", 37, 1, 2024), 14, u"24DS10011"_s);
    poczatek(WyznaczNrWlasny14Zn(u"DS", 36 * 36 * 36 * 36 + 35, 200, 5, 46), 14, u"05DSKA000Z"_s);
    poczatek(WyznaczNrWlasny22Zn(u"PDS", 37, 35, 2024), 22, u"24PDSZ00011"_s);
    EXPECT_EQ(WyznaczNrWlasny14Zn(u"BARDZODLUGI", 1, 7, 2024, 2), u"24BARDZODLUGI20001"_s);
    EXPECT_EQ(WyznaczNrWlasny14Zn(u"SIEDEM7", 1, 7, 2024), u"24SIEDEM770001"_s);
}

TEST(NumeryWlasne, NiePowtarzajaSieMiedzyWatkami) {
    std::array<QStringList, 4> numery;
    {
        std::vector<std::jthread> watki;
        watki.reserve(numery.size());
        for (QStringList& jego : numery) {
            watki.emplace_back([&jego] {
                for (int nr = 0; nr < 2000; ++nr)
                    jego += WyznaczNrWlasny22Zn(u"PDS", 1, 1);
            });
        }
    }
    QStringList razem = numery[0] + numery[1] + numery[2] + numery[3];
    EXPECT_EQ(razem.removeDuplicates(), 0);
}

TEST(NumeryWlasne, NumeryDokumentowPoprzednich) {
    for (const QStringView dobry : {u"10PL351010P0000218/5", u"10PL35101000000218/50", u"10PL351010P0000218/999"})
        EXPECT_TRUE(SprawdzFormatNrDokumPoprz(dobry)) << dobry;
    for (const QStringView zly : {u"", u"10PL351010P0000218", u"10PL351010P0000218/", u"10PL351010P0000218/0",
             u"10PL351010P0000218/05", u"10PL351010P0000218/1000", u"10pl351010P0000218/5"})
        EXPECT_FALSE(SprawdzFormatNrDokumPoprz(zly)) << zly;

    TKartotekiTestowe kartoteki;
    kartoteki.Urzedy[u"PL351010"_s] = u"Kraków"_s;
    EXPECT_TRUE(SprawdzFormatNrDokumPoprz(u"10PL351010P0000218/5"));
    EXPECT_FALSE(SprawdzFormatNrDokumPoprz(u"10PL351011P0000218/5"));

    EXPECT_TRUE(SprawdzFormatNrDokumPoprz25(u"OG1/351010/00/000218/2010"));
    EXPECT_FALSE(SprawdzFormatNrDokumPoprz25(u"OGL/A51010/00/000218/2010"));
    EXPECT_FALSE(SprawdzFormatNrDokumPoprz25(u"OGL/351010/00/000218/201"));
}
