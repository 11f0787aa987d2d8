// What each box of the side forms shows of a filled declaration.
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "testing/customs/printed_boxes.h"

using PolaFormularzy = TTestDruku;

TEST_F(PolaFormularzy, WPR1) {
    constexpr auto WPR1 = &TSADUE::DaneDrukuPolaWPR1;
    Sprawdz(u".TypSADu=A; .JestWPR1=1", WPR1,
        {{1, 1, 1, u"01"}, {1, 1, 2, u"U"}, {1, 2, 2, u"nad 2"}, {1, 3, 0, u"1/2", u"1/3"}, {5, 3, 0, u"", u"1/3"},
            {1, 5, 0, u"  4", u"  5"}, {1, 6, 0, u"     17", u"(wg zestawu)"}, {1, 8, 1, u"odb 1"}, {1, 9, 1, u"24"},
            {1, 9, 3, u"W"}, {1, 9, 4, u"CRP7"}, {1, 11, 0, u"UA"}, {1, 14, 1, u"zgł 1"}, {1, 15, 2, u"NO"},
            {1, 16, 0, u"Chiny"}, {1, 17, 2, u"PL"}, {1, 18, 1, u"GD 1"}, {1, 19, 0, u"0"}, {1, 21, 1, u"Wawel"},
            {1, 25, 0, u"1"}, {1, 26, 0, u"30"}, {1, 27, 0, u"rampa"}, {1, 30, 0, u"Terminal"}, {1, 31, 2, u"opis 2"},
            {5, 32, 0, u"1", u"5"}, {1, 33, 0, u"84713000 9100"}, {1, 34, 1, u"CN"}, {1, 35, 0, u"", u"  1 501"},
            {1, 37, 1, u"4000"}, {1, 38, 0, u"  1 200"}, {1, 40, 1, u"Z-740-1"}, {1, 41, 0, u"  1 234,5"},
            {1, 44, 2, u"é"}, {1, 45, 0, u"UE"}, {1, 46, 0, u"1"}, {1, 47, 1, u"17019910 9950 3,50"},
            {1, 47, 1, u"  1,25", {}, u'B'}, {1, 47, 1, u"KGM", {}, u'C'}, {1, 47, 2, u""}, {1, 49, 1, u"", u"MAG"},
            {1, 49, 1, u"C49", {}, u'C'}, {1, 50, 1, u"W zob"}, {1, 53, 0, u"W urząd"}, {1, 54, 2, u"Nowak Ewa"}});
    Sprawdz(u".TypSADu=A; .JestCOM7=1; WPR1.PC1TypWniosku.TypWniosku=07; @P34KrajPochodz=US; "
            u"@DaneWPR1.P38MasaNetto=-1; @DaneWPR1.P44DodInfo.DrukWgWPR=1",
        WPR1,
        {{1, 1, 1, u""}, {1, 9, 3, u"", u"W"}, {1, 16, 0, u""}, {1, 18, 1, u""}, {1, 19, 0, u""}, {1, 21, 1, u""},
            {1, 35, 0, u""}, {1, 38, 0, u""}, {1, 44, 1, u""}, {1, 46, 0, u""}, {1, 49, 1, u"MAG"}});
    Sprawdz(
        u".TypSADu=A; .DrukMasBruttoNaWPR=1; WPR1.P14ZglaszPrzedst.TrescDoDruku=W zgł; WPR1.P16KrajPochodzenia=Peru; "
        u"WPR1.P30Lokalizacja.DaneLokalizacji=W plac; WPR1.P54MiejsceData.Miejsce=Ełk; WPR1.P54MiejsceData.Telefon=9; "
        u"@DaneWPR1.P31ZnakiINumery.DrukWgWPR=1; @DaneWPR1.P31ZnakiINumery.TrescDoDruku=W opis; "
        u"@DaneWPR1.P35MasaBrutto=7000; @DaneWPR1.P38MasaNetto=6000; @DaneWPR1.P40DokumPoprz=W dok; "
        u"@DaneWPR1.P44DodInfo.TrescDoDruku=W 44; @DaneWPR1.PC42KodReceptury=receptura numer 1234",
        WPR1,
        {{1, 14, 1, u"W zgł"}, {1, 16, 0, u"Peru"}, {1, 30, 0, u"W plac"}, {1, 31, 1, u"W opis"},
            {1, 35, 0, u"  7 000"}, {2, 35, 0, u"  1 001"}, {1, 38, 0, u"  6 000"}, {1, 40, 1, u"W dok"},
            {1, 42, 1, u""}, {1, 42, 2, u"receptura numer"}, {1, 42, 3, u"1234"}, {1, 44, 1, u"W 44"},
            {1, 54, 1, u"Ełk"}, {1, 54, 3, u"9"}, {1, 54, 4, u""}});
}

TEST_F(PolaFormularzy, Zawiadomienie) {
    constexpr auto Zawiadomienie = &TSADUE::DaneDrukuPolaZawiad;
    Sprawdz(u".TypSADu=A", Zawiadomienie,
        {{1, 1, 1, u"      7/24       "}, {1, 1, 2, u"2024-03-04"}, {1, 2, 1, u"N urząd"}, {2, 3, 0, u"2/2", u"1/3"},
            {1, 4, 0, u"  4", u"  5"}, {1, 5, 1, u"N kto"}, {1, 6, 1, u"Terminal"}, {1, 6, 2, u"2024-12-31"},
            {1, 7, 2, u"opis 2"}, {1, 7, 11, u"Kod receptury : R1"}, {2, 8, 0, u"2"},
            {1, 11, 0, u"         2 godz.         "}, {2, 12, 0, u""}, {2, 13, 0, u""}, {1, 15, 1, u"Polska"},
            {1, 17, 1, u"N uwagi"}, {1, 18, 0, u"           Nowak Ewa           "}});
    Sprawdz(u"WPR1.P17InneDane=statek; WPR1.P54MiejsceData.Miejsce=Ełk", Zawiadomienie,
        {{1, 15, 1, u"statek"}, {1, 15, 2, u""}, {1, 18, 0, u""}});
}

TEST_F(PolaFormularzy, SSD) {
    constexpr auto SSD = &TSADUE::DaneDrukuPolaSSD;
    Sprawdz(u"", SSD,
        {{1, 1, 1, u"IM"}, {1, 1, 2, u"E"}, {1, 2, 2, u"prz 2"}, {2, 3, 1, u"2"}, {2, 3, 2, u"5"}, {1, 4, 0, u"    5"},
            {1, 5, 1, u""}, {1, 6, 0, u"24S1/akta", u"(wg zestawu)"}, {1, 7, 2, u"CY"}, {1, 8, 2, u"SE"},
            {1, 9, 0, u"10"}, {1, 10, 0, u"123456789 123456789 12345678"}, {1, 11, 1, u"2024-03-07 13:04"},
            {1, 11, 2, u"PL1"}, {1, 12, 0, u"PL321030"}, {1, 13, 0, u"Terminal"}, {1, 14, 2, u"uc 2"}, {1, 15, 1, u""},
            {1, 16, 1, u"Z odb"}, {1, 17, 1, u"Z kont"}, {1, 18, 1, u"Z nad"}, {1, 19, 0, u"Z zał"},
            {1, 20, 0, u"Z wył"}, {1, 21, 2, u"reszta"}, {1, 22, 1, u""}, {1, 23, 1, u"Z zamk"},
            {1, 24, 0, u"  2 500,250"}, {1, 25, 0, u"H"}, {1, 30, 1, u"Z skł"}, {1, 31, 1, u"Z przedst"},
            {1, 101, 1, u"T odb"}, {1, 102, 1, u"T kont"}, {1, 103, 1, u"T nad"}, {1, 104, 0, u"T zał"},
            {1, 105, 0, u"T wył"}, {1, 106, 1, u"T ref"}, {1, 107, 2, u"kont 2"}, {1, 108, 1, u"T zamk"},
            {1, 109, 0, u"  1 500,500"}, {1, 110, 0, u"Y"}, {1, 111, 2, u"opak 2"}, {1, 112, 0, u"T tran"},
            {1, 113, 1, u"T uwagi"}, {1, 114, 2, u"tow 2"}, {1, 115, 0, u"8471"}, {1, 116, 0, u"1090"},
            {1, 118, 0, u"T przewóz"}, {1, 119, 2, u"Nowak Ewa"}, {6, 117, 0, u""}});
    Sprawdz(u"SADdlaPDSK=1", SSD,
        {{1, 5, 1, u"24PL9"}, {1, 15, 1, u"PDS znaki"}, {1, 22, 1, u"PDS kont"}, {1, 115, 0, u"84713000"}});
    const auto sad = WypelnionySAD();
    sad->PozycjeSADu().SkrocListe(1);
    Sprawdz(*sad, SSD, {{1, 22, 2, u"kont 2"}});
}

TEST_F(PolaFormularzy, PozycjaSystemuImportowego) {
    const auto sad = WypelnionySAD();
    sad->PozycjeSADu()[0]->DaneAIS().SetEksporterTow(sad->P8Odbiorca().Firmy()[0]);
    const QString nip = u"PL1234563218"_s.rightJustified(26), regon = u"12345678500000"_s.rightJustified(59);
    Sprawdz(*sad, &TSADUE::DaneDrukuPolaPozycjeAIS,
        {{1, 1, 0, u"2024-01-02"}, {1, 2, 0, u"2024-02-03"}, {1, 3, 0, u"US"}, {1, 4, 0, u"DE"}, {1, 5, 0, u"09"},
            {1, 6, 1, nip}, {1, 6, 2, u"Młyn Żytni sp. z o.o."}, {1, 6, 3, u"Długa 12"}, {1, 6, 4, u"80-001 Gdańsk"},
            {1, 6, 5, u""}, {1, 6, 6, regon}, {1, 7, 0, u"CRN1"}, {2, 1, 0, u""}, {2, 6, 1, u""}, {0, 7, 0, u""}});
}

TEST_F(PolaFormularzy, ESS) {
    struct TPrzypadek {
        int NrPola, Podpole;
        QStringView JednaPozycja;
        std::optional<QStringView> Piec = {};  // the same
    };
    const TPrzypadek przypadki[] = {{1, 1, u"IM"}, {1, 3, u"E"}, {3, 1, u"", u"1"}, {3, 2, u"", u"2"}, {8, 1, u"odb 1"},
        {13, 0, u"NO, SE"}, {15, 1, u"H"}, {15, 2, u"NO"}, {28, 1, u"ESS zamk"}, {31, 2, u"opis 2", u""},
        {32, 0, u"1", u""}, {35, 0, u"  2 500,250"}, {38, 0, u"  1 200,123", u""}, {50, 1, u"zob 1", u""},
        {54, 2, u"Nowak Ewa"}, {NrPolaA, 2, u""}, {128, 0, u"T7", u""}};
    const auto jedna = WypelnionySAD(u".TypSADu=A"), piec = WypelnionySAD(u".TypSADu=A");
    jedna->PozycjeSADu().SkrocListe(1);
    for (const auto& [pole, podpole, tekst, tekstPieciu] : przypadki) {
        EXPECT_EQ(jedna->DaneDrukuESS(1, 1, pole, podpole), tekst) << pole << '.' << podpole;
        EXPECT_EQ(piec->DaneDrukuESS(1, 1, pole, podpole), tekstPieciu.value_or(tekst)) << pole << '.' << podpole;
    }
    EXPECT_EQ(piec->DaneDrukuESS(2, 1, 35), u"  1 000,000"_s);
    piec->P1Kontekst().SetNrWpisuWRej(40);
    EXPECT_EQ(piec->DaneDrukuESS(1, 1, NrPolaA, 2), u"   000040-000043"_s);
}
