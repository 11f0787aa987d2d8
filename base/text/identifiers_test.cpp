#include "base/text/identifiers.h"
#include "testing/good_and_bad.h"

TEST(Identyfikatory, NIP) {
    // 1234567890: the remainder 10 counts as 0
    Sprawdz(CzyPoprawnyNIP, {u"5260250274", u"526-025-02-74", u"526-02-50-274", u"1234567890"},
        {u"5260250275", u"526-0250-274", u"526025027", u"526025027A", u""});
    EXPECT_EQ(NormalizujNIP(u"PL 526-025-02-74"_s), u"5260250274");
}

TEST(Identyfikatory, REGON) {
    Sprawdz(CzyPoprawnyREGON, {u"123456785", u"P123-456-785", u"12345678512347", u"12345678500000"},
        {u"123456786", u"12345678512348", u"12345678612347", u"-123456785", u"A123456785", u"1234567851", u"P", u""});
}

TEST(Identyfikatory, PESEL) {
    Sprawdz(CzyPoprawnyPESEL, {u"44051401359"}, {u"44051401358", u"4405140135", u"440514013590", u"4405140135A"});
}

TEST(Identyfikatory, EAN) {
    Sprawdz(
        CzyPoprawnyEAN, {u"5901234123457", u"96385074"}, {u"5901234123458", u"96385073", u"590123412345", u"::::::::"});
}

TEST(Identyfikatory, EORI) {
    EXPECT_EQ(UstalEORI(u"PL 526-025-02-74"_s, u"123456785"), u"PL526025027400000");
    EXPECT_EQ(UstalEORI(u"PL5260250274"_s, u"12345678512347"), u"PL526025027412347");
    EXPECT_EQ(UstalEORI(u"PL5260250274"_s, u"12345"), u"");
    EXPECT_EQ(UstalEORI(u"DE5260250274"_s, u"123456785"), u"");
    EXPECT_EQ(UstalEORI(u"5260250274"_s, u"123456785"), u"");
}

TEST(Identyfikatory, RachunekIBAN) {
    const struct {
        QString Numer;
        bool Poprawny, Pelny;
    } przypadki[] = {
        {u"PL61109010140000071219812874"_s, true, true},
        {u"61109010140000071219812874"_s, true, true},
        {u"PL61 1090 1014 0000-0712-1981-2874"_s, true, true},
        {u"PL61109010140000071219812875"_s, false, true},
        {u"16109010140000071219812874"_s, false, true},
        {u"6110901014000007121981287"_s, false, false},
        {u"DE89370400440532013000"_s, true, false},
        {u"GB82WEST12345698765432"_s, true, false},
        {u"MT84MALT011000012345MTLCAST001S"_s, true, false},
        {u"GB82WEST12345698765431"_s, false, false},
        {u"G182WEST12345698765432"_s, false, false},
        {u"PL"_s, false, false},
        {u""_s, false, false},
    };
    for (const auto& [numer, poprawny, pelny] : przypadki) {
        bool wynikPelny = !pelny;
        EXPECT_EQ(CzyPoprawnyIBAN(numer, &wynikPelny), poprawny) << numer.toStdString();
        EXPECT_EQ(wynikPelny, pelny) << numer.toStdString();
    }
    EXPECT_TRUE(CzyPustyLubPoprawnyRachunek(u" \t"_s));
    EXPECT_FALSE(CzyPustyLubPoprawnyRachunek(u"12"_s));
}

TEST(Identyfikatory, Kontener) {
    // MSKU1234740: the remainder 10 counts as 0
    Sprawdz(CzyPoprawnyNumerKontenera, {u"CSQU3054383", u"CSQU 305438-3", u"MSKU1234740"},
        {u"CSQU3054384", u"CSQA3054383", u"csqu3054383", u"CSQU305438"});
    EXPECT_EQ(KomunikatBlednegoNumeruKontenera(u"ABC123"_s),
        u"błędny numer \"ABC123\" kontenera (spodziewany format XXXX0000000)");
    EXPECT_EQ(
        KomunikatBlednegoNumeruKontenera(u"CSQU3054380"_s, u"kontener %s?"_s), u"prawdopodobnie kontener CSQU3054380?");
}

TEST(Identyfikatory, NumerGwarancji) {
    Sprawdz(CzyPoprawnyNumerReferencyjny,
        {u"24PL1234567890120", u"24PL12345AB123451", u"24PL1234GD0000157", u"24PL1234YT1234557", u"24PL1234XD1234507",
            u"24PL123456TAB1238A001017"},
        {u"24PL1234567890121", u"24PL1234GD0000167", u"24PL1234XT1234507", u"24PL123456TAB1237A001017",
            u"24PL123456AAB1238A001017", u"24PL12345678901201", u""});
}
