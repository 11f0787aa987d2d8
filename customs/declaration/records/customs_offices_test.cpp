/*
 * Checks the roles of an office against dates and hours, the merging of received seasons, and the
 * codes and descriptions. DodajSezon builds the seasons for the first two tests, each with one
 * period and one role.
 */
#include "customs/declaration/records/customs_offices.h"
#include "testing/printing.h"

// The period runs from Monday to Friday, 7:30 to 12:00, with road transport. It is returned so
// that a test can add a second span to it.
static TCUSOFFTIMLIN111& DodajSezon(TListaCUSOFFTIM110& sezony, QStringView od, QStringView doDnia, QStringView rola) {
    TCUSOFFTIM110& sezon = sezony.Dodaj();
    sezon.WpiszDane({u"SeaStaDat60", u"SeaEndDat61"}, {od, doDnia});
    TCUSOFFTIMLIN111& okres = sezon.CUSOFFTIMLIN111().Dodaj();
    okres.WpiszDane({0, 3, 1, 2}, {1, 5, u"0730", u"1200"});
    okres.CUSOFFROLCOM112().Dodaj().WpiszDane({0, 1}, {rola, u"R"});
    return okres;
}

TEST(UrzadCelny, PelniRoleWSwoichDniachIGodzinach) {
    TUrzadCelny urzad;
    TListaCUSOFFTIM110& sezony = urzad.DaneIE931().CUSOFFTIM110();
    TCUSOFFTIMLIN111& okres = DodajSezon(sezony, u"20230101", u"20231231", u"EIN");
    const auto o = [](int godzina, int minuta) {
        // 6 March 2023 is a Monday, so only the hours decide in the checks below.
        return EncodeDate(2023, 3, 6).OGodzinie(EncodeTime(godzina, minuta, 0));
    };
    EXPECT_TRUE(urzad.WGodzinachPracyUC(o(7, 30)) && urzad.WGodzinachPracyUC(o(12, 0)));
    // The second span is still empty here; read as 0 to 0 it would wrongly match midnight.
    EXPECT_FALSE(urzad.WGodzinachPracyUC(o(0, 0)));
    okres.WpiszDane({4, 5}, {u"1300", u"2400"});
    EXPECT_FALSE(urzad.WGodzinachPracyUC(o(12, 30)));
    EXPECT_TRUE(urzad.WGodzinachPracyUC(o(23, 59)));

    const auto wyprowadza = [&](TDateTime dzien) { return urzad.UrzadWyprowadzenia(false, tucDrogowy, dzien); };
    // 10 March is a Friday, the last working day. 4 January 2024 is the fourth day after the
    // season and a Thursday.
    EXPECT_TRUE(wyprowadza({}) && wyprowadza(EncodeDate(2023, 3, 10)) && wyprowadza(EncodeDate(2024, 1, 4)));
    // 12 March is a Sunday. The other two days are Fridays, so it is the dates that refuse them:
    // the fifth day after the season and a day before it.
    EXPECT_FALSE(wyprowadza(EncodeDate(2023, 3, 12)) || wyprowadza(EncodeDate(2024, 1, 5))
        || wyprowadza(EncodeDate(2022, 12, 30)));
    EXPECT_FALSE(urzad.UrzadWyprowadzenia(false, tucMorski, {}) || urzad.UrzadWywozu(false, tucDowolny, {}));
    DodajSezon(sezony, u"20220101", u"20240630", u"DEP");  // in force, so the other is not extended
    // The 2023 season starts later than the added one and so remains the latest. Its extension
    // fails only because another season is in force.
    EXPECT_FALSE(wyprowadza(EncodeDate(2024, 1, 4)));
}

TEST(UrzadCelny, NoweSezonyZastepujaTeSame) {
    TListaCUSOFFTIM110 sezony, nowe;
    DodajSezon(sezony, u"20240101", u"20241231", u"DEP");
    DodajSezon(sezony, u"20150101", u"20161231", u"DEP");
    DodajSezon(nowe, u"20240101", u"20241231", u"DES");
    DodajSezon(nowe, u"20230101", u"20231231", u"TRA");
    sezony.PolaczDaneCUSOFFTIM110(nowe);
    // The merged list is sorted by dates, so 2023 has to come first here too. The 2015 season is
    // expected to be gone.
    nowe.ZamienObiekty(0, 1);
    EXPECT_EQ(sezony.GetJakoString(), nowe.GetJakoString());
}

TEST(UrzadCelny, KodyIOpisy) {
    for (const auto& [kod, typ] : {std::pair(u"PL301000", typUCPL), {u"PL300000", typICPL}, {u"PL301010", typOCPL},
             {u"PL301001", typInnyUCPL}, {u"DE004056", typInnyUC}, {u"pl301000", typZlyKodUC}})
        EXPECT_EQ(TUrzadCelny::TypUC(kod), typ) << QStringView(kod);
    EXPECT_EQ(TUrzadCelny::SkrocOpisUrzCelnego(u"Posterunek Celny w Kole"_s), u"PC w Kole"_s);
    EXPECT_EQ(TUrzadCelny::RozwinOpisUrzCelnego(u" OC w Kole"_s), u"Oddział Celny w Kole"_s);
    TUrzadCelny urzad;
    urzad.WpiszDane({u"NazwaUC", u"Miasto", u"KodPoczt", u"Ulica"}, {u"KOŁO", u"Koło", u"62-600", u"Długa 1"});
    // The city differs from the name only in case and is left out.
    EXPECT_EQ(urzad.OpisUC(u", "), u"KOŁO 62-600, Długa 1"_s);
    urzad.WpiszDane({u"NazwaUC", u"KodPoczt"}, {u"N/A", u"N/A"});
    EXPECT_EQ(urzad.OpisUC(u", "), u"Koło, Długa 1"_s);
}
