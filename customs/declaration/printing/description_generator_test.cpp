#include "base/text/string_list.h"
#include "customs/declaration/printing/description_generator.h"
#include "testing/printing.h"
#include <QStringList>
#include <random>

TEST(GeneratorOpisu, BierzeNajlagodniejszySposobKtoryWystarcza) {
    const TPolskiUzytkownik uzytkownik;
    const struct {
        QString Tekst;
        std::vector<int> Obszar;
        TAlgorytmRozm Max;
        bool Miesci;
        QString Wynik;
    } przypadki[] = {
        {u"ala ma"_s, {6}, taZachowajUklad, true, u"ala ma"_s},
        {u"ala\r\nma kota"_s, {20, 20}, taNaOkretke, true, u"ala\rma kota"_s},
        {u"ala ma kota"_s, {8, 4}, taNaOkretke, true, u"ala ma\rkota"_s},
        {u"ala\r\rkota"_s, {8}, taPominSpacje, true, u"ala kota"_s},
        {u"ala\rkota"_s, {8}, taPominEntery, false, u"ala(...)"_s},  // the limit itself only sketches
        {u"ala   kota"_s, {8}, taTnijWyrazy, true, u"ala kota"_s},
        {u"ab cdefgh"_s, {5, 5}, taUsunSpacje, true, u"ab cd\refgh"_s},
        {u"a, b, c"_s, {5}, taNaOkretke, true, u"a,b,c"_s},
        {u"abcdefghij"_s, {4, 4, 4}, taZachowajUklad, true, u"abcd\refgh\rij"_s},
        {u"ab 123,45"_s, {5, 6}, taNaOkretke, true, u"ab\r123,45"_s},
        {u"ab 123,45"_s, {5, 5}, taUsunSpacje, false, u"ab\r(...)"_s},
        {u"ab 2024-01-15"_s, {9, 10}, taNaOkretke, true, u"ab\r2024-01-15"_s},
        {u"ab 15.01.24"_s, {7, 7}, taUsunSpacje, false, u"ab\r15(...)"_s},
        {u"ab 45.13.24"_s, {7, 7}, taUsunSpacje, true, u"ab 45.1\r3.24"_s},  // no date, so a word
        {u"aaa bbb ccc ddd eee"_s, {7, 3}, taNaOkretke, false, u"aaa b(.\r..)"_s},
        {u"abc"_s, {}, taNaOkretke, false, {}},
        {{}, {5}, taNaOkretke, true, {}},
    };
    for (const auto& p : przypadki) {
        TGeneratorOpisu generator;
        generator.DodajElement(p.Tekst, eoTekst);
        QString wynik;
        EXPECT_EQ(generator.RozmiescElementy(p.Obszar, -1, p.Max, wynik), p.Miesci) << QStringView(p.Tekst);
        EXPECT_EQ(wynik, p.Wynik);
    }
}

TEST(GeneratorOpisu, SkladaElementyIPomijaSeparatorNaPoczatkuLinii) {
    TGeneratorOpisu generator;
    generator.DodSeparator = u';';
    generator.OdNowejLinii();
    EXPECT_FALSE(generator.CosJuzDodano());
    generator.DodajPoSpacji(u"ab"_s, eoWyraz);
    generator.DodajPoSpacji(u"c "_s, eoWyraz);
    generator.DodajPoSpacji(u"d"_s, eoWyraz);
    generator.DodajElement(u";ef"_s, eoWyraz);
    generator.OdNowejLinii();
    generator.OdNowejLinii();
    generator.DodajElement(u"g"_s);
    TStringList linie;
    EXPECT_TRUE(generator.RozmiescElementy({6}, 2, taZachowajUklad, linie));
    EXPECT_EQ(linie.Text(), u"ab c d\r\nef\r\ng\r\n"_s);
    EXPECT_EQ(std::pair(generator.WynNrLinii, generator.WynNrZnaku), std::pair(2, 1));
}

TEST(GeneratorOpisu, ZalacznikMozeMiecDowolnieWieleLinii) {
    TGeneratorOpisu generator;
    generator.DodajElement(u"wiersz\r"_s.repeated(30'000));
    EXPECT_TRUE(generator.RozmiescElementy({10}, std::numeric_limits<int>::max(), taNaOkretke));
    EXPECT_EQ(generator.WynNrLinii, 30'000);
    EXPECT_FALSE(generator.RozmiescElementy({10, 0}, std::numeric_limits<int>::max(), taNaOkretke));
}

TEST(GeneratorOpisu, NieWychodziPozaPoleINieGubiZnakow) {
    std::mt19937 los(7);
    const QString znaki = u"aaabbb112  ,.-;\r"_s;
    const auto bezOdstepow = [](QString tekst) { return tekst.remove(u' ').remove(u'\r'); };
    for (int proba = 0; proba < 300; ++proba) {
        QString tekst;
        for (auto ile = los() % 45; ile > 0; --ile)
            tekst += znaki[qsizetype(los() % znaki.size())];
        TGeneratorOpisu generator;
        generator.DodajElement(tekst, eoTekst);
        const bool miesci = generator.RozmiescElementy({6, 9}, 3, taNaOkretke);
        const QStringList linie = generator.WynOpis.split(u'\r');
        for (int nr = 0; nr < linie.size(); ++nr)
            ASSERT_LE(linie[nr].size(), nr == 0 ? 6 : nr <= 3 ? 9 : 0) << QStringView(tekst);
        ASSERT_TRUE(miesci ? bezOdstepow(generator.WynOpis) == bezOdstepow(tekst) : generator.WynOpis.endsWith(u')'))
            << QStringView(tekst);
    }
}
