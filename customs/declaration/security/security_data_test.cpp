/*
 * Checks the security data of a declaration: which fields its type, circumstance and mode of
 * transport call for, what clearing leaves behind, how older saved text is completed on reading,
 * and what gets printed. Each test builds or reads a declaration and then works on the object that
 * Bezpieczenstwo() returns, or on the same data of a position. In the printing test the generating
 * calls come before the reads of the texts they prepare.
 */
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/security/security_data.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"

TEST(Bezpieczenstwo, KtorePolaSieWypelnia) {
    // The type, the circumstance, the mode of transport, and the fields from 0 on.
    const std::array<QString, 4> przypadki[] = {
        {u"H"_s, {}, u"1"_s, u"WWWWWWWWWWW?WWWWWWW?"_s},
        {u"H"_s, {}, u"3"_s, u"WWWWWWWWWWW?-WWWWWW?"_s},
        {u"H"_s, u"E"_s, u"1"_s, u"WWW-WWWWWWW?-W--WW-?"_s},
        {u"H"_s, u"A"_s, u"1"_s, u"WW-WWWWWWWW?-WW-WW-?"_s},
        {u"A"_s, u"B"_s, u"1"_s, u"W-WW------W?-----W-?"_s},
        {u"F"_s, u"E"_s, u"1"_s, u"WWWWWWWW---?-WWWW-W?"_s},
        {u"G"_s, {}, u"1"_s, u"W-W----W---?---W--W?"_s},
    };
    for (const auto& [typ, sci, transport, oczekiwane] : przypadki) {
        const auto sad =
            TBudowaSADu(typ).Z({u"Bezpieczenstwo.SCI", u"P21TranspNaGranicy.Rodzaj"}, {sci, transport}).Gotowy();
        QString pola;
        // JakWypelnic gives an index into "?-WM", so 0 shows as ?, 1 as - and 2 as W, and the
        // place in the string is the field number. The first two cases differ only in the mode of
        // transport, 1 or 3, and so only in field 12.
        for (int nrPola = 0; nrPola < oczekiwane.size(); ++nrPola)
            pola += u"?-WM"[sad->Bezpieczenstwo().JakWypelnic(nrPola)];
        EXPECT_EQ(pola, oczekiwane) << typ << sci;
    }
}

TEST(Bezpieczenstwo, ZerowanieZostawiaTylkoWypelniane) {
    const auto sad =
        TBudowaSADu(u"A"_s).Z({u"Bezpieczenstwo.MiejsceZal", u"Bezpieczenstwo.MPOplTransp"}, {u"Koło", u"A"}).Gotowy();
    // The clone is taken before anything is cleared, so it starts with both values. It stands
    // outside the declaration, has no type to go by, and must end up with no value at all.
    const auto bezSADu = Klonuj(sad->Bezpieczenstwo());
    sad->Bezpieczenstwo().ZerujDaneWgDekl();
    bezSADu->ZerujDaneWgDekl();
    // For type A the place of loading goes and MPOplTransp stays, so the joined text is just "A".
    EXPECT_EQ(sad->Bezpieczenstwo().MiejsceZal() + sad->Bezpieczenstwo().MPOplTransp(), u"A"_s);
    EXPECT_FALSE(bezSADu->GetMaWartosc(-1));
}

TEST(Bezpieczenstwo, StarszeDaneFirmySaUzupelnianePrzyOdczycie) {
    const auto stary =
        TBudowaSADu(u"H"_s)
            .Z({u"Bezpieczenstwo.Nadawca.EORI", u"Bezpieczenstwo.Odbiorca.EORI", u"Bezpieczenstwo.OsobaKont.Opis2"},
                {u"PL1", u"DE2", u"Nowak Jan"})
            .Gotowy();
    TSADUE sad;
    // Renaming the key in the saved text imitates older data. Reading it must fill RodzKon of the
    // three firms and move the name out of NazwiskoImie into the printed text.
    sad.WczytajZTekstu(stary->GetJakoQVAnsiString().replace("Opis2", "NazwiskoImie"));
    TSADBezpieczZgl& dane = sad.Bezpieczenstwo();
    EXPECT_EQ(dane.Nadawca().RodzKon() + dane.Odbiorca().RodzKon() + dane.OsobaKont().RodzKon(), u"VCF"_s);
    EXPECT_FALSE(dane.OsobaKont().GetMaWartosc(TFirmaBezp::nrNazwiskoImie));
    EXPECT_EQ(dane.OsobaKont().GetLiniaPola(TFirmaBezp::nrTrescDoDruku, 2), u"Nowak Jan"_s);
}

TEST(Bezpieczenstwo, TekstyDoDruku) {
    const auto sad = NowySAD(u"H"_s, 1);
    TSADBezpieczZgl& dane = sad->Bezpieczenstwo();
    TSADBezpieczTow& towar = sad->PozycjeSADu()[0]->BezpieczTow();
    for (const QString& kod : {u"PL"_s, u"DE"_s, u"FR"_s}) {
        dane.Zamkniecia().Dodaj().SetNumer(kod + u"123456789012"_s);
        dane.Trasa().Kraje().Dodaj().SetKraj(kod);
        dane.UrzKolWprowDane().Dodaj().SetUC(kod + u'1');
        towar.SrodkiTransp().Dodaj().WpiszDane({u"Znaki", u"Kraj"}, {u"W1", kod});
    }
    towar.Nadawca().SetNazwa(u"Huta"_s);
    dane.GenerujDaneDoDruku();
    // The third seal is expected in the second entry, so the seals are split over entries here,
    // while the ESS text further down joins all three with commas.
    EXPECT_EQ(dane.TrescDoDrukuZamk().Wartosc[1], u"FR123456789012"_s);
    EXPECT_EQ(sad->DaneDrukuPolaSSD(1, 8, 1) + u'|' + sad->DaneDrukuPolaSSD(1, 14, 1), u"PL,DE,FR|PL1,DE1,FR1"_s);
    EXPECT_EQ(sad->DaneDrukuPolaSSD(1, 103, 2) + u'|' + sad->DaneDrukuPolaSSD(1, 112), u"Huta|W1 PL; W1 DE; W1 FR"_s);
    dane.GenerujDaneDoDrukuESS();
    EXPECT_EQ(sad->DaneDrukuPolaESS(1, 1, 28, 1), u"PL123456789012, DE123456789012, FR123456789012"_s);

    // Each entry now takes 30 characters: 27 of marks, a space and the country. Three of them with
    // "; " between would need 94, so the text is cut to 59, with "(...)" as its last five.
    for (TICS_ECS_TransportNaGranicyTow& srodek : towar.SrodkiTransp())
        srodek.SetZnaki(QString(27, u'W'));
    towar.GenerujTrescDoDrukuTransp();
    EXPECT_TRUE(towar.TrescDoDrukuSroTran().endsWith(u"(...)"));
    EXPECT_EQ(towar.TrescDoDrukuSroTran().size(), 59);
}
