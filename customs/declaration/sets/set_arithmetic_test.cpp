#include "customs/declaration/positions/position_details.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"

TEST(ArytmetykaZestawow, PozycjeWZestawieWgTypuISystemu) {
    const std::tuple<QString, bool, int, int> przypadki[] = {{u"A"_s, false, 5, 5}, {u"H"_s, false, 5, 5},
        {u"H"_s, true, 5, 7}, {u"F"_s, true, 5, 99}, {u"A"_s, true, 0, 99}, {u"A"_s, true, -3, 99}};
    for (const auto& [typ, doPUESC, liczba, wynik] : przypadki) {
        const auto sad = TBudowaSADu(typ)
                             .Z({u"P1Kontekst.DoPUESC", u"P1Kontekst.LiczbaPozWZest", u"P1Kontekst.LiczbaPozWZestAIS"},
                                 {doPUESC, liczba, 7})
                             .Gotowy();
        EXPECT_EQ(sad->MaxLiczbaPozSADu(), wynik) << typ << liczba;
    }
}

TEST(ArytmetykaZestawow, ZestawyDzielaPozycjeBezReszty) {
    for (const int naZestaw : {1, 3, 99}) {
        for (const int ile : {0, 1, 3, 4, 99, 100}) {
            const auto sad = TBudowaSADu(u"A"_s).Z({u"P1Kontekst.LiczbaPozWZest"}, {naZestaw}).Pozycje(ile).Gotowy();
            const int zestawow = sad->IleZestawowSADu(ile);
            EXPECT_EQ(zestawow, std::max(1, (ile + naZestaw - 1) / naZestaw));
            int kolejna = 0;
            for (int zestaw = 0; zestaw <= zestawow; ++zestaw) {
                int wZestawie = 0;
                for (const TSADPozycjaSADu& pozycja : sad->PozycjeZestawu(zestaw)) {
                    EXPECT_EQ(&pozycja, sad->Pozycje()[kolejna]);
                    EXPECT_EQ(sad->KtoryZestaw(kolejna), zestaw);
                    EXPECT_EQ(sad->KtoraPozWZestawie(kolejna++), wZestawie++);
                }
                EXPECT_EQ(sad->IlePozWZestawie(zestaw), wZestawie);
            }
            EXPECT_EQ(kolejna, ile);
            EXPECT_EQ(sad->KoniecZestawu(WszystkieZestawy), ile - 1);
            for (const int obcy : {-7, NaKoniec})
                EXPECT_FALSE(sad->PozycjeZestawu(obcy) != std::default_sentinel);
        }
    }
}

TEST(ArytmetykaZestawow, PierwszaStronaMaJednaPozycjeDalszePoTrzy) {
    const auto sad = NowySAD(u"A"_s);
    for (const auto& [pozycja, strona] : {std::pair{0, 0}, {1, 1}, {3, 1}, {4, 2}, {6, 2}, {98, 33}, {99, 0}})
        EXPECT_EQ(sad->KtoraStrWZestawie(pozycja), strona) << pozycja;
}

TEST(ArytmetykaZestawow, PozycjaZrodlowaLiczySieOdJednego) {
    const auto sad = TBudowaSADu(u"H"_s).Z({u"P1Kontekst.RodzajSADu"}, {3}).Pozycje(3).Gotowy();
    sad->Pozycje()[1]->PozycjeSADowZrod().Dodaj().WpiszDane({u"IDSADu", u"NrPoz"}, {50, 4});
    int nr = -5;
    EXPECT_FALSE(sad->DajPozWgSADuZrod(nr, 50, 4));
    sad->P1Kontekst().SetZnaWpisyRPU(true);
    EXPECT_FALSE(sad->DajPozWgSADuZrod(nr, 50, 3));
    EXPECT_EQ(nr, -5);
    EXPECT_TRUE(sad->DajPozWgSADuZrod(nr, 50, 4));
    EXPECT_EQ(nr, 2);
}
