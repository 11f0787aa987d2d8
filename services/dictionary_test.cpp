/*
 * Checks the validity and context of dictionary entries, the cleaning of their descriptions, the
 * membership of countries and reading from XML, with fresh objects in each test and no state
 * shared between them.
 */
#include "services/dictionary.h"
#include "testing/printing.h"

TEST(Slownik, WaznoscIKontekstPozycji) {
    const TDateTime dzien = EncodeDate(2024, 3, 5);
    TPozycja pozycja;
    pozycja.SetWaznyDo(dzien);
    EXPECT_TRUE(pozycja.WaznaNa({}) && pozycja.ZgodnaPozycja(dzien, 7));
    // The end date is midnight, so 10:00 on the same day is already too late.
    EXPECT_FALSE(pozycja.WaznaNa(dzien.OGodzinie(EncodeTime(10, 0, 0))));
    EXPECT_FALSE(pozycja.ZgodnaPozycja(dzien, 7, [](auto&) { return false; }));
    pozycja.SetKontekst(2);
    // A context of -1 matches the entry's 2, but 0 does not.
    EXPECT_TRUE(
        pozycja.ZgodnaPozycja(dzien, 2) && pozycja.ZgodnaPozycja(dzien, -1) && !pozycja.ZgodnaPozycja(dzien, 0));
}

TEST(Slownik, OpisyTracaZnakiSpozaStronyKodowej) {
    TSlownik slownik;
    slownik.Pozycja().Dodaj().SetOpis(u"Łoś? ≥ 5 Ω"_s);
    slownik.Pozycja().Dodaj().SetOpisEN(u"αb"_s);
    EXPECT_TRUE(slownik.PoprawTrescPolPozycji());
    // ≥ becomes >=, while Ω and α vanish; the space before Ω stays and ends up before b.
    EXPECT_EQ(slownik.Pozycja()[0]->Opis() + slownik.Pozycja()[1]->OpisEN(), u"Łoś? >= 5 b"_s);
    EXPECT_FALSE(slownik.PoprawTrescPolPozycji());
}

TEST(Slownik, CzlonkostwoKraju) {
    const TDateTime dzien = EncodeDate(2024, 3, 5);
    TPozycjaKraj kraj;
    kraj.SetTypKraju(6);
    kraj.OkresyWPT().Dodaj().SetDataOd(EncodeDate(2004, 1, 1));
    kraj.OkresyUE().Dodaj().SetDataDo(EncodeDate(2020, 12, 31));
    const std::tuple<int, int, bool> maski[] = {{-3, 3, true}, {3, 3, false}, {1, 3, true}, {0, 1, false},
        {2, 2, false}, {-2, 2, true}, {-2, 3, false}, {2, 0, true}};
    for (const auto& [wartosc, maska, wynik] : maski)
        EXPECT_EQ(kraj.SprawdzMaskeKraju(wartosc, maska, dzien), wynik) << wartosc << ' ' << maska;
    // 6 is 4 + 2 and by now reads 5, 4 + 1: on that day the WPT period runs and the UE one has
    // ended.
    EXPECT_EQ(kraj.TypKraju(), 5);
    EXPECT_TRUE(kraj.UE({}) && kraj.UE(EncodeDate(2020, 12, 31)));

    // A period without dates adds nothing to the description.
    kraj.OkresyWPT().Dodaj();
    kraj.OkresyWPT().DopiszDane(kraj.OkresyUE());
    EXPECT_EQ(kraj.OkresyWPT().DajOpisOkresow(), u"od 01-01-2004, do 31-12-2020"_s);
}

TEST(Slownik, OdczytPozycjaPoPozycjiMoznaPrzerwac) {
    TSlownik slownik;
    QString widziane;
    slownik.Pozycja().PoOdczyciePozycji = [&](TPozycja& pozycja) {
        widziane += pozycja.Kod() + pozycja.Opis();
        return pozycja.Kod() != u"C";
    };
    // Reading stops at C, so neither D nor the broken end of the text matters.
    slownik.WczytajZeStringuXML(
        "<Slownik Kod='7'><Pozycja Kod='A' Opis='a'/><Pozycja Kod='B'/><Pozycja Kod='C'/><Pozycja Kod='D'/><<");
    EXPECT_EQ(widziane, u"AaBC"_s);
    EXPECT_EQ(slownik.Kod(), 7);
    EXPECT_EQ(slownik.Pozycja().GetIleObiektow(), 1);
}
