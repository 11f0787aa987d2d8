/*
 * Tests sets within a built declaration: their sums, numbers, common states, and attachments, and
 * after them the summary of payments. Most cases build a small declaration, refresh or fill in
 * some fields, and compare the result as one text, in which Spis separates objects with "|" and
 * fields with spaces. The attachment tests share a fixture that answers the questions put to the
 * user.
 */
#include "base/model/class_kernel.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/vat_settlement.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/payments.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "testing/customs/position_samples.h"
#include "testing/station.h"
#include <QScopeGuard>

namespace {

TEST(Zestaw, SumujeTylkoSwojePozycje) {
    // Two positions to a set, so the third one falls into the second set. The charges 1, 2, 4, and
    // 8 are chosen so that any sum shows which of them went into it.
    const auto sad = TBudowaSADu::Import()
                         .Kontekst({u"LiczbaPozWZest=2"_s})
                         .Pozycja({.Wartosc = 1.002, .MasaBrutto = 2})
                         .Oplata(u"A00"_s, 1, u"H"_s)
                         .Oplata(u"D10"_s, 2, u"H"_s)
                         .Pozycja({.Wartosc = 10, .MasaNetto = 3})
                         .Oplata(u"A30"_s, 4, u"H"_s)
                         .Pozycja({.Wartosc = 100.003})
                         .Oplata(u"B00"_s, 8, u"H"_s)
                         .Gotowy();
    sad->PozycjeSADu()[2]->P31ZnakiINumery().Opakowania().DodajOpakZFakt(7, true, u"CT"_s, {});
    TSADListaZestawowSAD& zestawy = sad->ZestawySADu();
    const auto sumy = [&] {
        return Spis(zestawy,
            {u"P22WartoscZestawu", u"P35BruttoZestawu", u"SumaClaZestawu", u"SumaVATZestawu", u"P6LiczbaOpakowan"});
    };
    // Refreshes one sum for the second set alone; the first set must stay empty.
    zestawy.OdswiezDane(odzP22WartoscZestawu, 2);
    EXPECT_EQ(sumy(), u"|100.003"_s);
    zestawy.OdswiezDane(odzWszystkoSAD);
    // The first set has the value 1.002 + 10, the gross mass 2 + 3, where the second position
    // gives only a net mass, and the duty 1 + 4, without the 2 of D10.
    EXPECT_EQ(sumy(), u"11.002 5 5|100.003   8 7"_s);
    // The exact sum is 111.005. Rounding each set before adding would give 111.00.
    EXPECT_EQ(zestawy.WartWgMaski(u"sumap22wartosc"_s), u"111.01"_s);
    // 1 + 4 + 8; D10 is left out here as well.
    EXPECT_EQ(zestawy.SumaNalCelnych(), 13);
    EXPECT_EQ(std::pair(zestawy[1]->DajNrPierwszejPozZest(), zestawy[1]->DajLiczbePozZestawu()), std::pair(2, 1));
    // A set outside a declaration has no first position.
    EXPECT_EQ(TSADZestawSAD().DajNrPierwszejPozZest(), -1);
}

TEST(Zestaw, SumaBezNieznanejKwotyNieUchodziZaZnana) {
    const TKursyTestowe kursy;
    const auto sad = TBudowaSADu::Import()
                         .Waluta(u"EUR"_s, 4)
                         .Faktura(u"1"_s, u"EUR"_s)
                         .Towar({.KodCN = u"1"_s, .Wartosc = 100})
                         .Faktura(u"2"_s, u"XTS"_s)
                         .Towar({.KodCN = u"2"_s, .Wartosc = 100})
                         .Gotowy();
    sad->PogrupujWgFaktur();
    for (TSADPozycjaSADu& pozycja : sad->PozycjeSADu())
        Stawka(pozycja, u"A00"_s, 10);
    const auto sumy = [&] {
        sad->OdswiezObliczenia();
        return Spis(sad->ZestawySADu(), {u"P22WartoscZestawu", u"P46WartStatZestawu", u"SumaClaZestawu"});
    };
    // The second invoice is in a currency without a rate. All three sums must stay empty instead
    // of showing the part that is known.
    EXPECT_EQ(sumy(), QString());
    sad->P22KursyWalut().DopiszKurs(u"XTS"_s, 2, 1);
    // 100 XTS at 2 are 200, or 50 EUR at 4. Together with the other invoice that makes 150 EUR, a
    // statistical value of 600, and at 10% a duty of 60.
    EXPECT_EQ(sumy(), u"150 600 60"_s);
}

TEST(Zestaw, WartoscPrzyB05ZalezyOdKolejnosci) {
    const auto wartosc = [](const QStringList& szczegoly) {
        TBudowaSADu budowa = TBudowaSADu::Import();
        for (const QString& szczegol : szczegoly)
            budowa.Pozycja({.ProceduraPoprz = u"21"_s, .Szczegol = szczegol, .Wartosc = 100});
        const auto sad = budowa.Procedura(u"61"_s).Gotowy();
        for (TSADPozycjaSADu& pozycja : sad->PozycjeSADu())
            pozycja.P44DodInfo().KorektyZrodlowe().DodajNowaKorekte(u"080B"_s, u"PLN"_s, 30);
        sad->ZestawySADu().OdswiezDane(odzP22WartoscZestawu);
        return Spis(sad->ZestawySADu(), {u"P22WartoscZestawu"});
    };
    // With B05 in both positions the correction of 30 comes off each: 70 + 70.
    EXPECT_EQ(wartosc({u"B05"_s, u"B05"_s}), u"140"_s);
    // The same two positions in a different order: B05 first leaves the value unknown, B05 second
    // gives the full 200 without corrections.
    EXPECT_EQ(wartosc({u"B05"_s, {}}), QString());
    EXPECT_EQ(wartosc({{}, u"B05"_s}), u"200"_s);
    EXPECT_EQ(wartosc({}), u"0"_s);
}

TEST(Zestaw, PowiadomieniaWPoluB) {
    const auto sad = TBudowaSADu::Import().Kontekst({u"RodzajSADu=3"_s}).Pozycje(1).Gotowy();
    int nr = 0;
    // Entries with spaces around them, a repeat that differs in case, and a blank one.
    for (const QString& numer : {u"c"_s, u" b "_s, u"C"_s, u"a"_s, u" "_s})
        sad->PozycjeSADu()[0]->P40DokumPoprz().DokumPoprz().WpiszDokumCLE(QString::number(++nr), numer, 0);
    TSADZestawSAD& zestaw = *sad->ZestawySADu()[0];
    zestaw.WyznaczListePWDPoleBZestawu(0);
    // Trimmed, sorted, without the blank and the repeat. As long as VizovoOGL is empty the list
    // breaks after the first number; once it is set, everything stands on one line.
    EXPECT_EQ(Linie(zestaw.ListaPWDPoleBPom()), u"a,|b, c"_s);
    zestaw.DaneCeliny().SetVizovoOGL(u"OGL"_s);
    zestaw.WyznaczListePWDPoleBZestawu(0);
    EXPECT_EQ(Linie(zestaw.ListaPWDPoleBPom()), u"a, b, c"_s);
}

TEST(Zestaw, NumeryWlasneSprostowan) {
    // IDLosowy is given, so that the numbers do not depend on a random draw.
    const auto sad = TBudowaSADu::Import().Kontekst({u"IDSADu=35"_s, u"IDLosowy=35"_s}).Pozycje(1).Gotowy();
    TSADZestawSAD& zestaw = *sad->ZestawySADu()[0];
    zestaw.DaneCeliny().WpiszDane({u"NrWyslanegoSprost", u"VizovoNrPowiad"}, {1, u"PWD"});
    TStringList numery;
    zestaw.DajNrWlasneSprost(numery);
    // One correction has been sent, so the list holds its number first, then that of the original,
    // and the notification last.
    EXPECT_EQ(numery.CommaText(),
        QString(u"%1,%2,PWD"_s).arg(zestaw.ZbudujNrWlasnyZestawu(0, 1), zestaw.ZbudujNrWlasnyZestawu(0, 0)));
    EXPECT_NE(numery[0], numery[1]);
}

TEST(Zestaw, MRNTrafiaDoSwojegoSystemu) {
    const QString mrn = u"24PL301010E0000123"_s, ogl = u"OGL/301010/000123/2024"_s;
    const struct {
        QString Typ, DoPUESC;
        QStringView Pole;
    } przypadki[] = {{u"H"_s, u"0"_s, u"DaneCeliny.VizovoOGL"}, {u"H"_s, u"1"_s, u"StatusCelnyAIS.MRNAIS"},
        {u"A"_s, u"1"_s, u"DaneECS.MRN"}, {u"G"_s, u"0"_s, u"DaneECS.MRN"}, {u"F"_s, u"0"_s, u"DaneNCTS.MRN"}};
    for (const auto& p : przypadki) {
        const auto sad = TBudowaSADu(p.Typ).Kontekst({u"DoPUESC="_s + p.DoPUESC}).Gotowy();
        TSADZestawSAD& zestaw = *sad->ZestawySADu()[0];
        // Only the first row goes to the system with the other form of number, so it must take ogl
        // and refuse mrn; the remaining rows do the reverse.
        const bool vizovo = &p == przypadki;
        EXPECT_TRUE(zestaw.UstawMRN(vizovo ? ogl : mrn)) << p.Pole;
        EXPECT_FALSE(zestaw.UstawMRN(vizovo ? mrn : ogl)) << p.Pole;
        // Read after the refused attempt, which shows that a malformed number does not replace the
        // stored one.
        EXPECT_EQ(zestaw.GetTekstowoWgSciezki(p.Pole), vizovo ? ogl : mrn);
    }
}

TEST(Zestaw, WspolneStany) {
    const auto sad = TBudowaSADu::Import().Zestawy(2).Gotowy();
    TSADListaZestawowSAD& zestawy = sad->ZestawySADu();
    // Taken before anything is written, to show below that statuses leave it alone and a lodging
    // moment changes it.
    const int wyroznik = zestawy.DajWyroznikTRO();
    zestawy[0]->WpiszDane(
        {u"DaneCeliny.StatusSADu", u"StatusCelnyAIS.StanAIS", u"DaneCeliny.WczytanoPZC"}, {3, 80, true});
    zestawy[1]->WpiszDane({u"DaneCeliny.StatusSADu", u"StatusCelnyAIS.StanAIS"}, {4, 85});
    // Statuses 3 and 4 differ, the POD is loaded for neither set, and the PZC for one of the two.
    EXPECT_EQ(
        std::tuple(zestawy.DajStatusSADu(), zestawy.DajStatusPOD(), zestawy.DajStatusPZC()), std::tuple(65535, 0, 2));
    bool czesciowy = false;
    EXPECT_EQ(zestawy.DajStanAIS(czesciowy, false), 85);
    EXPECT_TRUE(czesciowy);
    // The variable still holds true from the call before, so this also proves that it is reset.
    EXPECT_EQ(zestawy.DajStanAIS(czesciowy, true), 80);
    EXPECT_FALSE(czesciowy);

    EXPECT_EQ(zestawy.DajWyroznikTRO(), wyroznik);
    zestawy[1]->DaneECS().DaneTRO().Zgloszenie().RozpakujDateICzas({45000.5});
    EXPECT_NE(zestawy.DajWyroznikTRO(), wyroznik);
    // The moment was written to the export data, and system 23 must read it from there.
    EXPECT_EQ(zestawy[1]->DajDateWysylki(23).Dni, 45000.5);
    EXPECT_EQ(TrescBledu([&] { zestawy[1]->DajDateWysylki(6); }), u"Nieobsługiwany system 6"_s);
}

class ZalacznikiZestawu : public TStanowisko {
protected:
    TOdpowiedz ZadajPytanie(
        const QString&, const QString& pytanie, const std::vector<TOdpowiedz>&, TOdpowiedz) override {
        // The first question is answered with yes and later ones with no, so that the dialog comes
        // to an end.
        Pytania += pytanie;
        return Pytania.size() == 1 ? odpTak : odpNie;
    }

    std::unique_ptr<TSADUE> SAD = TBudowaSADu::Import()
                                      .Pozycja()
                                      .Dokument(u"N935"_s, u"1"_s)
                                      .Dokument(u"Y900"_s, u"2"_s)
                                      .Pozycja()
                                      .Dokument(u"C400"_s, u"3"_s)
                                      .Gotowy();
    // Refers into SAD and must be declared after it, as members are initialised in the order of
    // their declaration.
    TSADZestawSAD& Zestaw = *SAD->ZestawySADu()[0];
    TSADListaDokWymagWPT DokumentyWPT;
};

TEST_F(ZalacznikiZestawu, WgSlownikow) {
    TSlownikiTestowe slowniki;
    // N935 is in both dictionaries and C400 in 9007 alone, which separates electronic documents
    // from the others. Y900 is in neither and must not turn up at all.
    slowniki.Wpisy = {{9007, u"N935", u""}, {9007, u"C400", u""}, {9008, u"N935", u""}};
    TSADListaDokumPola44 dokumenty;
    for (const bool elektroniczne : {true, false}) {
        // Both passes fill the same lists, so what the first one found must be gone after the
        // second.
        EXPECT_TRUE(Zestaw.DajDokumEZalaczniki(dokumenty, DokumentyWPT, elektroniczne));
        EXPECT_EQ(
            Spis(dokumenty, {u"KodDokum", u"NrDokum", u"IDDokum"}), elektroniczne ? u"N935 1 1"_s : u"C400 3 2"_s);
    }
}

TEST_F(ZalacznikiZestawu, InneOdUzytkownika) {
    int ileRazy = 0;
    UstawDomyslnaFunEdycji([&](TPole& dokument, bool, TObiektBazowy*) {
        static_cast<TDokDoZalaczeniaInne&>(dokument).SetNrDokum(QString::number(++ileRazy));
        // The second edit is cancelled. Number 2 is therefore missing from the result, and number
        // 3 already belongs to the second position.
        return ileRazy != 2;
    });
    // The edit function outlives the test and refers to the local ileRazy, so it has to be reset
    // on every way out.
    const auto przywroc = qScopeGuard([] { UstawDomyslnaFunEdycji({}); });
    EXPECT_TRUE(Zestaw.DajDokumEZalacznikiInne(DokumentyWPT, false));
    EXPECT_EQ(Spis(DokumentyWPT, {u"Nr", u"IDDokum"}), u"1 1|3 2"_s);
    EXPECT_EQ(Pytania.last(), u"Czy chcesz dołączyć jeszcze jakiś dokument dla pozycji: 2?"_s);
}

TEST(Platnosc, KolejnoscNieZmieniaPodsumowania) {
    // The first two numbers serve as status and payer of one payment each; the third is the
    // expected summary, with -1 for payments that differ.
    for (const auto& [pierwsza, druga, razem] : {std::tuple{0, 4, -1}, {4, 0, -1}, {2, 3, -1}, {2, 2, 2}, {0, 0, 0}}) {
        TDanePlatnosci dane;
        for (const int nr : {pierwsza, druga})
            dane.Platnosci().Dodaj().WpiszDane({u"Status", u"Platnik", u"Kwota"}, {nr, nr, 100});
        // Its status is not set. In the row 2, 2 it would turn the summary into -1 if payments
        // without an amount counted.
        dane.Platnosci().Dodaj().SetPlatnik(qint16(pierwsza));  // of no amount
        dane.OdswiezStatusPlatnosci();
        EXPECT_EQ(dane.StatusPlatnosci().Status(), razem) << pierwsza << druga;
        EXPECT_EQ(dane.StatusPlatnosci().Platnik(), razem) << pierwsza << druga;
        // Status 4 in either payment is enough for a transfer to count as sent.
        EXPECT_EQ(dane.CzyBylWysylanyPrzelew(), std::max(pierwsza, druga) == 4);
    }
}

TEST(Platnosc, RodzajPrzelewu) {
    TPlatnosc platnosc;
    // D10 and D00 differ in their result, so the first letter alone does not decide.
    for (const auto& [typ, rodzaj] :
        {std::pair(u"A00"_s, 1), {u"B00"_s, 1}, {u"1A1"_s, 2}, {u"D10"_s, 1}, {u"D00"_s, 0}}) {
        platnosc.SetTyp(typ);
        EXPECT_EQ(platnosc.DajRodzajPrzelewu(), rodzaj) << QStringView(typ);
    }
}

}  // namespace
