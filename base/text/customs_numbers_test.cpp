#include "base/core/format_settings.h"
#include "base/text/customs_numbers.h"
#include "testing/good_and_bad.h"

TEST(NumeryCelne, NumeryVAT) {
    Sprawdz(CzyPoprawnyNumerVAT,
        {u"NATURAL PERSON", u"PL5260250274", u"ATU12345678", u"BG1", u"RO12", u"XI123456789", u"BE0123456789",
            u"BE123456789", u"CY12345678X", u"CZ1234567890", u"DE123456789", u"DK12345678", u"EE123456789",
            u"EL123456789", u"ESX12345678", u"ES12345678X", u"ESX1234567X", u"FI12345678", u"FR12345678901",
            u"FRX2345678901", u"FR1X345678901", u"FRXX345678901", u"GB123456789", u"GB123456789012", u"GBGD123",
            u"GBHA500", u"HR12345678901", u"HU12345678", u"IE1234567T", u"IE1A23456B", u"IE1+23456B", u"IE1*23456B",
            u"IE1234567FA", u"IE1234567TW", u"IT12345678901", u"LT123456789", u"LT123456789012", u"LU12345678",
            u"LV12345678901", u"MT12345678", u"NL123456789B01", u"PT123456789", u"SE123456789012", u"SI12345678",
            u"SK1234567890"},
        {u"", u"D", u"DE", u"PL5260250275", u"de123456789", u"DE1234567890", u"DE12345678X", u"ES123456789",
            u"FRI2345678901", u"FR1O345678901", u"GBGD12", u"IE1234567GA", u"IE1234567FJ", u"IE1-23456B",
            u"NL123456789B00", u"NL123456789A01", u"XX123", u"natural person"});
    EXPECT_THROW(ZnakKontrolnyIE(u"1234567XA"), Exception);
}

TEST(NumeryCelne, IdentyfikatorOsoby) {
    Sprawdz(CzyBlednyIdentyfikatorOsoby, {u"PL", u"", u"P1234", u"PL12a", u"PL 12"},
        {u"NATURAL PERSON", u"PL526-025", u"DEABC"});
}

TEST(NumeryCelne, MRN) {
    const auto krotki = [](QStringView numer) { return CzyPoprawnyMRN(numer); };
    Sprawdz(krotki, {u"24PL301010E0123456", u"24DE12345678901234"},
        {u"24PL301010E012345", u"24PL301010e0123456", u"2APL301010E0123456", u"24P1301010E0123456", u"",
            u"24PL301010E01234567890123456789ABCD"});
    EXPECT_TRUE(CzyPoprawnyMRN(u"24PL301010E01234567890123456789ABCD", true));
    EXPECT_FALSE(CzyPoprawnyMRN(u"24PL301010E01234567890123456789aBCD", true));
    EXPECT_TRUE(CzyMRNLubNumerA(u"A/123456/24/123456"));
    EXPECT_FALSE(CzyMRNLubNumerA(u"B/123456/24/123456"));
    EXPECT_EQ(RodzajZnakuMRN(u"24PL301010E0123456"), 4);
    EXPECT_EQ(RodzajZnakuMRN(u"24PL301010X0123456"), 6);
    EXPECT_EQ(RodzajZnakuMRN(u"24PL301010"), 6);
}

TEST(NumeryCelne, KodyIDlugosci) {
    const auto kodCN = [](QStringView kod) { return CzyKodTowarowy(kod, 8); };
    Sprawdz(kodCN, {u"84", u"8471", u"847130", u"84713000"}, {u"", u"847", u"8471300000", u"84713O00"});
    EXPECT_TRUE(CzyKodTowarowy(u"8471300000", 10));
    EXPECT_FALSE(CzyKodTowarowy(u"847130000012", 20));
    EXPECT_TRUE(CzyCyfryDlugosci(u"0123", 4));
    EXPECT_FALSE(CzyCyfryDlugosci(u"012", 4));
}

TEST(NumeryCelne, NumeryZRokiem) {
    Sprawdz(CzyNumerOGL, {u"OGL/123456/12/123456/2024", u"OGL/123456/123456/2024"},
        {u"OGL/123456/123456/2040", u"PWD/123456/123456/2024", u"24"});
    Sprawdz(CzyNumerPWD, {u"PWD/123456/12/123456/1999"}, {u"PWD/123456/12/123456/1969"});

    const TDateTime rok2024 = EncodeDate(2024, 5, 17);
    const auto wit = [&](QStringView numer) { return CzyPoprawnyNumerWIT(numer, rok2024); };
    Sprawdz(wit, {u"PLWIT202412345", u"PLBTIWIT2024123456", u"DE12A"},
        {u"PLWIT202312345", u"PLBTIWIT2023123456", u"PLWIT2024", u"PL12345", u"DE12", u"de123"});
    EXPECT_TRUE(CzyPoprawnyNumerWIT(u"PLWIT202312345", {}));

    const auto boi = [&](QStringView numer) { return CzyPoprawnyNumerBOI(numer, rok2024); };
    Sprawdz(boi, {u"PLBOI440000240001", u"DEBOI1"}, {u"PLBOI440000230001", u"PLBOI1", u"DEBOI", u"DEXXX1"});
    EXPECT_TRUE(CzyPoprawnyNumerBOI(u"PLBOI440000230001", {}));
    EXPECT_TRUE(CzyPoprawnyNumerBOI(u"PL1", EncodeDate(2016, 4, 30)));
}

TEST(NumeryCelne, RejestrPrzewozu) {
    Sprawdz(CzyNumerSENT, {u"SENT20240517123456", u"nr SENT20240517123456."},
        {u"SENT2024051712345", u"sent20240517123456"});
    Sprawdz(CzyNumerSENTZB, {u"SENTZB20240517123456"}, {u"SENT20240517123456"});
    Sprawdz(CzyNumerKRSD, {u"KR-12XL", u"KS-99AN", u"KD-11WK"}, {u"KX-12XL", u"KR-10XL", u"KR-12XB"});
    Sprawdz(CzyNumerKS, {u"KS-12XL"}, {u"KR-12XL"});
    Sprawdz(CzyNumerKD, {u"KD-12XL"}, {u"KR-12XL"});
    Sprawdz(CzyNumerKR, {u"KR-12XL"}, {u"KS-12XL"});
    Sprawdz(CzyNumerZSL, {u"ZSL-ABCE-1"}, {u"ZSL-ABCE-12", u"ZSL-ABCD-1"});
    Sprawdz(CzyNumerZAUM, {u"Z12-AB12CE-3", u"M12-AB12CE-3"}, {u"S12-AB12CE-3", u"Z12-AB12CE-34"});
    Sprawdz(CzyNumerAMU, {u"M12-AB12CE-3"}, {u"Z12-AB12CE-3"});
    Sprawdz(CzyNumerXX000000, {u"AB123456"}, {u"A1234567", u"AB12345"});
    Sprawdz(CzyNumerXX, {u"PLA1234567890"}, {u"PLA123456789", u"1LA1234567890"});
}

TEST(WartosciPol, Liczby) {
    const QChar przecinek = UstawieniaUzytkownika().DecimalSeparator;
    const struct {
        QString Tekst;
        int MaksCyfr, MaksMiejsc;
        bool Ujemna, Poprawna;
    } przypadki[] = {
        {u"12%1345"_s, 5, 2, false, false},
        {u"12%1345"_s, 5, 3, false, true},
        {u"12%1345"_s, 4, 3, false, false},
        {u"12%1345"_s, 0, -1, false, true},
        {u"12%1"_s, 5, 0, false, false},
        {u"12"_s, 5, 0, false, true},
        {u"12"_s, -1, -1, false, false},
        {u"-1"_s, 5, 0, false, false},
        {u"-1"_s, 5, 0, true, true},
        {u"1x"_s, 0, -1, true, false},
        {u""_s, 0, -1, true, false},
    };
    for (auto [tekst, maksCyfr, maksMiejsc, ujemna, poprawna] : przypadki) {
        tekst.replace(u"%1"_s, przecinek);
        EXPECT_EQ(CzyPoprawnaLiczbaTekst(tekst, maksCyfr, maksMiejsc, ujemna), poprawna) << tekst.toStdString();
    }
    EXPECT_TRUE(CzyPoprawnaLiczbaTekst(u"123456", 2, 0, false, true));
    EXPECT_TRUE(CzyPoprawnaLiczba(11, 3, true, -12345678.125));
    EXPECT_FALSE(CzyPoprawnaLiczba(11, 2, true, 0.125));
}

TEST(WartosciPol, DlugoscIZnaki) {
    const std::pair<QStringView, QStringView> przypadki[] = {
        {u"Żółć 12", u""}, {u"1234567890123", u"- jest za długi o 3 znaki"},
        {u"12345678901", u"- jest za długi o 1 znak"}, {u"123456789012345", u"- jest za długi o 5 znaków"},
        {u"a\tb", u"- zawiera niedozwolony znak o kodzie 9"}, {u"a%b", u"- zawiera niedozwolony znak %"},
        {u"Ж", u" - zawiera niepolskie znaki"}, {u"a?", u""}, {u"o\u0301", u""},  // ó, as some systems write it
    };
    for (const auto& [tekst, komunikat] : przypadki)
        EXPECT_EQ(SprawdzDlugoscIZnaki(tekst, 10), komunikat);
}

TEST(WartosciPol, Adresy) {
    Sprawdz(CzyPoprawneAdresyEmail, {u"jan@firma.pl", u"j.k+x@firma.pl;a@b.c", u"a@b.c,d@e.f"},
        {u"", u"jan@firma", u"@.a@", u"jan@firma.pl.", u"j..k@firma.pl", u"a@b@c.d", u"jan.k@", u"a@b.c; d@e.f",
            u"a@b.c;", u"a@b.c;d@e.f,g@h.i", u"żona@firma.pl"});
    Sprawdz(
        CzyPoprawnyAdresIP, {u"192.168.1.1", u"192.168.1.*", u"10.*"}, {u"256.1.1.1", u"1.2.3", u"10.*.1", u"*", u""});
}

TEST(WartosciPol, NazwyPlikow) {
    Sprawdz(
        CzyPoprawnaNazwaPliku, {u"con.txt", u"Zgłoszenie 12.xml"}, {u"nul", u"Com1", u"a:b", u"a/b", u"a?", u"a|b"});
    Sprawdz(CzyPoprawnaSciezkaPliku, {u"C:\\Dane\\a.xml", u"/home/a"}, {u"C:\\D:\\a", u"a*", u"\"a\""});
}
