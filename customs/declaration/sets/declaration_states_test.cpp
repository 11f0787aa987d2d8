/*
 * Checks the common states of a declaration against those of its sets, and the payments worked out
 * from the fees of its positions. The state tests change one set at a time and read the context
 * afterwards. The payment tests call OdswiezPlatnosci repeatedly: the first call after a change
 * must report it and the next must not, which shows that refreshing settled data alters nothing.
 * OpisPlatnosci turns the payments of a set into one line of text to compare.
 */
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/fees/box47_fees.h"
#include "customs/declaration/records/vat_settlement.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/payments.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"
#include <QStringList>

TEST(StanySADu, RozeslanieWgZestawow) {
    // Each case has the states of three sets and the expected common one. In the first, two sent
    // and one not sent give 3, partly sent.
    const std::pair<std::array<int, 3>, int> przypadki[] = {
        {{1, 1, 0}, 3}, {{0, 2, 0}, 2}, {{1, 1, 1}, 1}, {{0, 0, 0}, 0}, {{2, 2, 1}, 3}};
    for (const auto& [stany, wspolny] : przypadki) {
        const auto sad = TBudowaSADu::Eksport().Zestawy(3).Gotowy();
        for (int nr = 0; nr < 3; ++nr)
            sad->UstawStatusRozeslKom(294, nr, stany[nr]);
        EXPECT_EQ(sad->P1Kontekst().WyslaneKom().IE599(), wspolny);
        // Only sets 0 to 2 exist, so number 3 writes nothing, and the call returns the recounted
        // state unchanged.
        EXPECT_EQ(sad->UstawStatusRozeslKom(294, 3, 1), wspolny);  // there is no such set
    }
}

TEST(StanySADu, KazdyRodzajKomunikatuMaSwojePole) {
    const struct {
        int Rodzaj;
        QStringView PoleSADu, PoleZestawu;
        // Most kinds use the same fields with or without PUESC; the cases with false are those
        // that have another field outside it.
        bool DoPUESC = true;
    } przypadki[] = {
        {9, u"IE09", u"DaneNCTS.StatusWyslKomNCTS.WyslanyIE09"},
        {29, u"IE29", u"DaneNCTS.StatusWyslKomNCTS.WyslanyIE29"},
        {30, u"TDT", u"DaneNCTS.StatusWyslKomNCTS.WyslanyTDT"},
        {-4, u"TranzWpis", u"DaneNCTS.StatusWyslKomNCTS.WyslanyWpisNCTS"},
        {283, u"IE509", u"DaneECS.StatusWyslKomECS.WyslanyIE509"},
        {289, u"IE529", u"DaneECS.StatusWyslKomECS.WyslanyIE529"},
        {294, u"IE599", u"DaneECS.StatusWyslKomECS.WyslanyIE599"},
        {295, u"EAD", u"DaneECS.StatusWyslKomECS.WyslanyEAD"},
        {-3, u"EksWpis", u"DaneECS.StatusWyslKomECS.WyslanyWpisECS"},
        {246, u"POD", u"DaneCeliny.StatusWyslKomImp.WyslanyPOD"},
        {247, u"PZC", u"DaneCeliny.StatusWyslKomImp.WyslanyPZC"},
        {625, u"ZC291", u"StatusCelnyAIS.StatusWyslaniaPowAIS.WyslanyZC291"},
        {941, u"ZC291", u"StatusCelnyAIS.StatusWyslaniaPowAIS.WyslanyZC291"},
        {626, u"ZC299", u"StatusCelnyAIS.StatusWyslaniaPowAIS.WyslanyZC299"},
        {943, u"ZC299", u"StatusCelnyAIS.StatusWyslaniaPowAIS.WyslanyZC299"},
        {-5, u"Uniewaznienie", u"StatusCelnyAIS.StatusWyslaniaPowAIS.WyslanyUniew"},
        {-2, u"ImpWpis", u"StatusCelnyAIS.StatusWyslaniaPowAIS.WyslanyWpisAIS"},
        {-2, u"ImpWpis", u"DaneCeliny.StatusWyslKomImp.WyslanyWpisImp", false},
        {-1, u"Zwolnione", u"StatusCelnyAIS.StatusWyslaniaPowAIS.WyslanyZwol"},
        {77, u"Zwolnione", u"StatusCelnyAIS.StatusWyslaniaPowAIS.WyslanyZwol"},
        {77, u"Importowe", u"DaneCeliny.StatusWyslKomImp.WyslanyImp", false},
    };
    for (const auto& p : przypadki) {
        SCOPED_TRACE(p.Rodzaj);
        const auto sad = TBudowaSADu::Import().Zestawy(1).Z({u"P1Kontekst.DoPUESC"}, {p.DoPUESC}).Gotowy();
        sad->UstawStatusRozeslKom(p.Rodzaj, 0, 1);
        // Recounting all the kinds must neither lose the state just written nor set another. It
        // would show, for instance, if two kinds wrote different states to one field.
        sad->UstawStatusRozeslKomDlaSADu();
        const TSADWyslaneKom& wyslane = sad->P1Kontekst().WyslaneKom();
        // All the fields of the record are read, up to the last one inclusive, so a write to a
        // wrong field is caught as well as a missing one. With a single set its state 1 is also
        // the common state.
        for (int nr = 0; nr <= wyslane.RozmPolaNr(-1); ++nr)
            EXPECT_EQ(wyslane.Czytaj<TPoleByte>(nr), wyslane.NazwaPolaNr(nr) == p.PoleSADu ? 1 : 0) << nr;
        EXPECT_TRUE(sad->ZestawySADu()[0]->MaCechy({p.PoleZestawu}, {1}));
    }
}

TEST(StanySADu, StatusCLNT) {
    // The declaration starts with a status that no set backs, so the first recount removes it and
    // reports a change, and the second has nothing left to do.
    const auto sad = TBudowaSADu::Import().Zestawy(2).Z({u"P1Kontekst.StatusCLNT"}, {1}).Gotowy();
    const TDateTime teraz = TBudowaSADu::DzienSADu();
    EXPECT_TRUE(sad->UstawStatusCLNT(teraz, -1, -1));
    EXPECT_FALSE(sad->Kontekst().GetMaWartosc(TSADKontekst::nrStatusCLNT));
    EXPECT_FALSE(sad->UstawStatusCLNT(teraz, -1, -1));
    EXPECT_TRUE(sad->UstawStatusCLNT(teraz, 0, 1));
    // One of two sets has been sent, which makes 3; once the other follows, the common state
    // becomes 1.
    EXPECT_EQ(sad->Kontekst().StatusCLNT(), 3);
    EXPECT_TRUE(sad->UstawStatusCLNT(teraz, 1, 1));
    EXPECT_EQ(sad->Kontekst().StatusCLNT(), 1);

    sad->UstawStatusCLNT(teraz, 0, 0);
    // Set 1 still has status 1 here, and a passed time matters only at status 0. The next call
    // writes that 0, finds the time a day old and turns the set to 2. With set 0 unsent, the whole
    // counts as failed.
    sad->ZestawySADu()[1]->DaneCeliny().SetStatusCLNTCzas({teraz.Dni - 1});
    sad->UstawStatusCLNT(teraz, 1, 0);
    EXPECT_EQ(sad->Kontekst().StatusCLNT(), 2);
}

TEST(StanySADu, RozliczenieVATRozneWZestawach) {
    const auto sad = TBudowaSADu::Import().Zestawy(2).Gotowy();
    sad->ZestawySADu()[0]->RozliczVAT().SetVATNaDeklarRozlicz(1);
    // The second set has no settlement yet and reads as 0 against 1, hence 2. When both have 1,
    // that value is passed on.
    EXPECT_EQ(sad->DajStatusRozlicVatSADu(), 2);
    sad->ZestawySADu()[1]->RozliczVAT().SetVATNaDeklarRozlicz(1);
    EXPECT_EQ(sad->DajStatusRozlicVatSADu(), 1);
}

static QString OpisPlatnosci(TSADZestawSAD& zestaw) {
    QStringList opisy;
    for (const TPlatnosc& platnosc : zestaw.Platnosci().Platnosci())
        opisy += Format(u"%s/%s %g s%d", {platnosc.Typ(), platnosc.MP(), platnosc.Kwota(), int(platnosc.Status())});
    return opisy.join(u", ");
}

TEST(Platnosci, SumujaOplatyWgTypuIMetodyAZaplaconeZostaja) {
    // With two positions to a set, the three positions make two sets. In the first, A00 by H adds
    // up to 10 + 5 = 15, A00 by R stays apart with 7, and B00 by G is left out.
    const auto sad = TBudowaSADu::Import()
                         .Z({u"P1Kontekst.LiczbaPozWZest"}, {2})
                         .Pozycja()
                         .Oplata(u"A00"_s, 10, u"H"_s)
                         .Oplata(u"B00"_s, 230, u"G"_s)
                         .Pozycja()
                         .Oplata(u"A00"_s, 5, u"H"_s)
                         .Oplata(u"A00"_s, 7, u"R"_s)
                         .Pozycja()
                         .Oplata(u"B00"_s, 100, u"H"_s)
                         .Gotowy();
    TSADZestawSAD &pierwszy = *sad->ZestawySADu()[0], &drugi = *sad->ZestawySADu()[1];
    // Release turns the open payments of this set to status 1, while those of the other stay at 0.
    // The sets then disagree, which the summary shows as -1.
    pierwszy.SetCzyZwolniony(1);
    EXPECT_TRUE(sad->OdswiezPlatnosci());
    EXPECT_EQ(OpisPlatnosci(pierwszy), u"A00/H 15 s1, A00/R 7 s1"_s);
    EXPECT_EQ(OpisPlatnosci(drugi), u"B00/H 100 s0"_s);
    // The remaining sum is 15 + 7 from the first set and 100 from the second.
    EXPECT_EQ(sad->WyliczonyStatPlatn().SumaPozostalo(), 122);
    EXPECT_EQ(sad->WyliczonyStatPlatn().Status(), -1);
    EXPECT_FALSE(sad->OdswiezPlatnosci());

    // Status 2 marks the payment as paid. When the fees of the second position go, the 15 must
    // stay although only 10 is still charged, while the unpaid A00/R disappears.
    pierwszy.Platnosci().Platnosci()[0]->WpiszDane(
        {u"Status", u"KwotaZaplacono", u"Termin"}, {2, 15, EncodeDate(2024, 4, 2)});
    drugi.Platnosci().Platnosci()[0]->SetTermin(EncodeDate(2024, 4, 1));
    sad->Pozycje()[1]->P47Oplaty().ZerujDane();
    EXPECT_TRUE(sad->OdswiezPlatnosci());
    EXPECT_EQ(OpisPlatnosci(pierwszy), u"A00/H 15 s2"_s);
    EXPECT_EQ(sad->WyliczonyStatPlatn().SumaPozostalo(), 100);
    // The first set is paid, so its date of 2 April does not matter and the summary has the date
    // of the second.
    EXPECT_EQ(sad->WyliczonyStatPlatn().NajblizszyTermin(), EncodeDate(2024, 4, 1));

    // This kind of declaration has no payments, so they are dropped together with the summary, and
    // only the first call reports that.
    sad->P1Kontekst().SetRodzajSADu(rsadDoRejestru);
    EXPECT_TRUE(sad->OdswiezPlatnosci());
    EXPECT_FALSE(pierwszy.GetMaWartosc(TSADZestawSAD::nrPlatnosci) || sad->GetMaWartosc(TSADUE::nrWyliczonyStatPlatn));
    EXPECT_FALSE(sad->OdswiezPlatnosci());
}

TEST(Platnosci, ZaplaconeBezMetodyNieWracaPrzyKolejnymOdswiezeniu) {
    const auto sad = TBudowaSADu::Import().Oplata(u"A00"_s, 10, u"H"_s).Oplata(u"B00"_s, 20, u"H"_s).Gotowy();
    // A paid entry without a method makes the whole list go by type alone. The A00 fee finds it
    // and leaves its 10 alone, and B00 joins without its H.
    sad->ZestawySADu()[0]->Platnosci().Platnosci().Dodaj().WpiszDane({u"Typ", u"Kwota", u"Status"}, {u"A00", 10, 4});
    EXPECT_TRUE(sad->OdswiezPlatnosci());
    EXPECT_FALSE(sad->OdswiezPlatnosci());
    EXPECT_EQ(OpisPlatnosci(*sad->ZestawySADu()[0]), u"A00/ 10 s4, B00/ 20 s0"_s);
}

TEST(Platnosci, OplatyBezMetodyNieGina) {
    // Fees without a method are still summed by type over the positions: A00 is 10 + 1 = 11.
    const auto sad = TBudowaSADu::Import()
                         .Oplata(u"A00"_s, 10, {})
                         .Oplata(u"B00"_s, 20, {})
                         .Pozycja()
                         .Oplata(u"A00"_s, 1, {})
                         .Gotowy();
    sad->OdswiezPlatnosci();
    EXPECT_EQ(OpisPlatnosci(*sad->ZestawySADu()[0]), u"A00/ 11 s0, B00/ 20 s0"_s);

    sad->ZestawySADu()[0]->Platnosci().Platnosci()[0]->SetTermin(EncodeDate(2024, 4, 1));
    EXPECT_TRUE(sad->OdswiezPlatnosci());  // the summary names the date
    EXPECT_FALSE(sad->OdswiezPlatnosci());
    // A refresh recalculates the amount in the existing payment instead of creating it anew, so
    // the date entered by hand survives.
    EXPECT_TRUE(sad->ZestawySADu()[0]->Platnosci().Platnosci()[0]->GetMaWartosc(TPlatnosc::nrTermin));

    // Once one without a method is paid, a fee of its type is not asked for again under a method.
    sad->ZestawySADu()[0]->Platnosci().Platnosci()[1]->SetStatus(2);
    sad->Pozycje()[0]->P47Oplaty()[1]->SetMP(u"H"_s);
    sad->OdswiezPlatnosci();
    EXPECT_EQ(OpisPlatnosci(*sad->ZestawySADu()[0]), u"A00/ 11 s0, B00/ 20 s2"_s);
}
