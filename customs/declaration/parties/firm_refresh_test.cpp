#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/guarantees/guarantees.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/sets/import_data.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

TEST(FirmySADu, OdswiezajaSieWgIdentyfikatoraAlboSkrotu) {
    const auto sad = TBudowaSADu::Import().Odbiorca({.Nazwa = u"Spoza kartoteki"_s}).Faktura(u"1"_s, {}).Gotowy();
    TSADFirma2lub8 &nadawca = *sad->P2Nadawca().Firmy()[0], &odbiorca = *sad->P8Odbiorca().Firmy()[0];
    nadawca.WpiszDane({u"GUIDFirmy", u"Skrot", u"WgFaktur"}, {u"g1", u"B", true});
    odbiorca.SetSkrot(u"B"_s);
    sad->FakturySADu()[0]->Kontrahent().SetGUIDFirmy(u"g3"_s);
    EXPECT_FALSE(sad->OdswiezDaneFirm());

    TKartotekiTestowe kartoteki;
    for (const auto& [guid, skrot] : {std::pair{u"g1"_s, u"A"_s}, {u"g2"_s, u"B"_s}, {u"g3"_s, u"C"_s}})
        kartoteki.Firmy.Dodaj().WpiszDane({u"GUIDFirmy", u"Skrot", u"Nazwa"}, {guid, skrot, skrot.repeated(70)});
    EXPECT_TRUE(sad->OdswiezDaneFirm(true, true, false));
    EXPECT_EQ(nadawca.Nazwa(), QString(60, u'A'));
    EXPECT_TRUE(nadawca.WgFaktur());
    EXPECT_TRUE(sad->P2Nadawca().TrescDoDruku().Wartosc[1].startsWith(u"AAA"));
    EXPECT_EQ(odbiorca.GUIDFirmy() + sad->FakturySADu()[0]->Kontrahent().Skrot(), QString());

    EXPECT_TRUE(sad->OdswiezDaneFirm());
    EXPECT_EQ(odbiorca.GUIDFirmy() + sad->FakturySADu()[0]->Kontrahent().Skrot(), u"g2C"_s);
    EXPECT_EQ(sad->P8Odbiorca().Firmy()[1]->Nazwa(), u"Spoza kartoteki"_s);
    EXPECT_EQ(sad->P8Odbiorca().TrescDoDruku().Wartosc[3].trimmed(), u"Różni - 00200"_s);
}

TEST(FirmySADu, TrescPolaMaSzescLinii) {
    const auto sad = TBudowaSADu::Import().Gotowy();
    TStringList linie;
    TSADUE::DajTrescFirmy(*sad->P8Odbiorca().Firmy()[0], linie);
    ASSERT_EQ(linie.Count(), 6);
    EXPECT_EQ(linie[0], u"         PL123456321800000"_s);
    EXPECT_EQ(linie[1], u"Młyn Żytni sp. z o.o."_s);
    EXPECT_TRUE(linie[2].startsWith(u"Długa 12"));
    EXPECT_EQ(linie[5], QString(42, u' ') + u"12345678500000"_s);

    TFirma& obca = *sad->P2Nadawca().Firmy()[0];
    TSADUE::DajTrescFirmy(obca, linie);
    EXPECT_EQ(linie[0].trimmed() + linie[5].trimmed(), u"BNBR"_s);
    obca.WpiszDane({u"RodzKon", u"Kraj", u"PESEL"}, {u"F", u"PL", u"44051401359"});
    TSADUE::DajTrescFirmy(obca, linie);
    EXPECT_EQ(linie[0].trimmed(), u"44051401359"_s);

    EXPECT_EQ(TSADUE::DajLinieOpisuFirmy(&obca, 4), u"0155 Oslo"_s);
    obca.SetOpis1(u"Oddział"_s);
    EXPECT_EQ(TSADUE::DajLinieOpisuFirmy(&obca, 4), u"Storgata 1"_s);
}

TEST(FirmySADu, CertyfikatyAEOWgRodzajuZglaszajacego) {
    const std::array<QString, 3> przypadki[] = {{u"A"_s, u"00400"_s, u"Y022-N Y024-N "_s},
        {u"H"_s, u"2"_s, u"Y023-O Y025-Z "_s}, {u"H"_s, u"3"_s, u"Y023-O Y024-Z Y025-Z "_s},
        {u"G"_s, u"00500"_s, u"Y024-O "_s}, {u"F"_s, u"3"_s, u""_s}};
    for (const auto& [typ, rodzaj, kody] : przypadki) {
        const auto sad = TBudowaSADu(typ)
                             .Nadawca({.NrSwiadAEO = u"N"_s})
                             .Odbiorca({.NrSwiadAEO = u"O"_s})
                             .Odbiorca({.NrSwiadAEO = u" "_s})
                             .Z({u"P14ZglaszPrzedst.RodzajZglasz", u"P14ZglaszPrzedst.NrSwiadAEO"}, {rodzaj, u"Z"})
                             .Gotowy();
        TSADListaDokumPola44 dokumenty;
        sad->UstalPotrzebneDokAEO(dokumenty);
        QString opis;
        for (const TSADDokumPola44& dokument : dokumenty)
            opis += dokument.KodDokum() + (dokument.Wszedzie() ? u'-' : u'!') + dokument.NrDokum() + u' ';
        EXPECT_EQ(opis, kody);
    }
}

TEST(DaneZZestawow, NajwczesniejszeZgloszenieINajpozniejszaDecyzja) {
    const auto sad = TBudowaSADu::Import().Zestawy(4).Gotowy();
    const auto o = [](int godzina) { return TBudowaSADu::DzienSADu().OGodzinie(EncodeTime(godzina, 0, 0)); };
    for (const auto& [nr, godzina] : {std::pair{0, 12}, {1, 6}, {2, 18}}) {  // the fourth has not been lodged
        TDaneTRO& dane = sad->ZestawySADu()[nr]->DaneCeliny().DaneTRO();
        dane.Zgloszenie().RozpakujDateICzas(o(godzina));
        dane.DecyzjaUC().RozpakujDateICzas(o(godzina + 3));
    }
    sad->OdswiezDaneTROSADu();
    EXPECT_EQ(sad->P1Kontekst().DaneTRO().Zgloszenie().DataIGodz(), o(6));
    EXPECT_EQ(sad->P1Kontekst().DaneTRO().DecyzjaUC().DataIGodz(), o(21));
}

TEST(DaneZZestawow, TekstyDlaBazySaPrzyciete) {
    const TNumeratorTestowy numerator;
    const auto sad =
        TBudowaSADu::Import().Kontekst({u"IDSADu=1"_s, u"^P14ZglaszPrzedst.RodzajZglasz=00500"_s}).Zestawy(2).Gotowy();
    sad->ZestawySADu()[1]->SetP7NrAkt(u"12345"_s);
    EXPECT_EQ(sad->NrAktDlaBazy(12), u"H1, H2/12345"_s);
    EXPECT_EQ(sad->NrAktDlaBazy(11), u"H1, H2(...)"_s);
    EXPECT_EQ(sad->NazwaZglaszDlaBazy(40), u"Odbiorca - 00500"_s);
}
