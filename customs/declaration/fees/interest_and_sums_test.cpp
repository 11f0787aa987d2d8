#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position_reading.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/customs/list_text.h"
#include "testing/customs/position_samples.h"
#include "testing/printing.h"

class Odsetki : public testing::Test {
protected:
    Odsetki() {
        Kursy.Kursy = {{u"EUR", 4.0, 1, EncodeDate(2023, 3, 1)}, {u"EUR", 4.5}};
        Slowniki.Wpisy = {{9001, u"MWIBOR3M2", u"6,0"}};
        SAD->P1Kontekst().SetMiesiacObjProcUCZ(EncodeDate(2023, 3, 1));
    }
    QString Wynik() const {
        double pln = -1, eur = -1;
        QString blad;
        const bool jest = SAD->ObliczOdsetkiWyr(pln, eur, blad);
        return jest ? Format(u"%.2f EUR %.0f PLN", {eur, pln}, UstawieniaProgramu()) : blad;
    }
    QString Oplaty(int nr) const {
        return TekstListy(
            SAD->PozycjeSADu()[nr]->P47Oplaty(), {TSADOplataBaz::nrTyp, TSADOplataBaz::nrKwota, TSADOplataBaz::nrMP});
    }

    TKursyTestowe Kursy;
    TSlownikiTestowe Slowniki;
    const std::unique_ptr<TSADUE> SAD = TBudowaSADu::Import()
                                            .Pozycja()
                                            .Oplata(u"A00"_s, 3000, u"G"_s)
                                            .Oplata(u"B00"_s, 999, u"H"_s)
                                            .Pozycja()
                                            .Oplata(u"A10"_s, 7000, u"H"_s)
                                            .Pozycja()
                                            .Oplata(u"A00"_s, 500, u"L"_s)
                                            .Gotowy();
};

TEST_F(Odsetki, SaRozbijaneWgNaleznosciIDajaSieUsunac) {
    for (int raz = 0; raz < 2; ++raz) {
        EXPECT_EQ(Wynik(), u"150.00 EUR 600 PLN"_s);
        SAD->WyliczOdsetkiWyr();
        EXPECT_EQ(Oplaty(0) + u'|' + Oplaty(1) + u'|' + Oplaty(2),
            u"A00/3000/G B00/999/H D10/180/G|A10/7000/H D10/420/H|A00/500/L D10/0/L"_s);
    }
    EXPECT_EQ(SAD->PozycjeSADu()[1]->P47Razem(), 7420);

    Slowniki.Wpisy[0].Opis = u"0.79";  // less than 20 EUR
    SAD->WyliczOdsetkiWyr();
    EXPECT_EQ(SAD->DajSumeOdsWyrSAD(), 600);
    SAD->UsunOdsetkiWyr(true);
    EXPECT_EQ(SAD->DajSumeOdsWyrSAD(), 0);
    EXPECT_EQ(SAD->PozycjeSADu()[1]->P47Razem(), 7000);
}

TEST_F(Odsetki, KazdaPrzeszkodaMaSwojPowod) {
    Stawka(*SAD->PozycjeSADu()[1], u"A10"_s, 5);  // its amount has not been computed
    EXPECT_EQ(Wynik(), u"brak kwoty opłat w pozycji 2"_s);
    SAD->PozycjeSADu()[1]->P47Oplaty().UsunObiekt(1);
    Slowniki.Wpisy[0].Opis = u"b/d";
    EXPECT_EQ(Wynik(), u"brak stawki WIBOR3M dla 2024-03-05, skontaktuj się z Velmor Software"_s);
    Kursy.Kursy[1].Mnoznik = 0;
    EXPECT_EQ(Wynik(), u"brak kursu EUR na 2023-03-31"_s);
    Kursy.Kursy.clear();
    EXPECT_EQ(Wynik(), u"brak kursu EUR na 2023-03-01"_s);
    SAD->P1Kontekst().SetMiesiacObjProcUCZ(EncodeDate(2024, 3, 1));
    EXPECT_EQ(Wynik(), u"0.00 EUR 0 PLN"_s);
    SAD->P1Kontekst().SetLiczbaPozWZest(2);
    EXPECT_EQ(Wynik(), u"SAD wielozestawowy"_s);
    SAD->P1Kontekst().SetMaWartosc(TSADKontekst::nrMiesiacObjProcUCZ, false);
    EXPECT_EQ(Wynik(), QString());
}

TEST_F(Odsetki, StareZgloszenieLiczySieDoKwietnia2016) {
    SAD->P54MiejsceData().SetData(EncodeDate(2016, 3, 15));
    SAD->P1Kontekst().SetMiesiacObjProcUCZ(EncodeDate(2016, 3, 1));
    EXPECT_EQ(Wynik(), u"11.11 EUR 50 PLN"_s);
}

TEST(OdsetkiBezHosta, BrakDostepuDoKursow) {
    const auto sad = TBudowaSADu::Import().Z({u"P1Kontekst.MiesiacObjProcUCZ"}, {EncodeDate(2023, 3, 1)}).Gotowy();
    double pln = 0, eur = 0;
    QString blad;
    EXPECT_FALSE(sad->ObliczOdsetkiWyr(pln, eur, blad));
    EXPECT_EQ(blad, u"brak dostępu do kursów"_s);
}

TEST(KursyPola22, ZostajaTylkoUzywane) {
    const auto sad = TBudowaSADu::Import()
                         .Waluta(u"EUR"_s, 4)
                         .Kurs(u"USD"_s, 4)
                         .Kurs(u"CHF"_s, 4)
                         .Kurs(u"GBP"_s, 5)
                         .Kurs(u"JPY"_s, 3)
                         .Kurs(u"SEK"_s, 0.4)
                         .Kurs(u"NOK"_s, 0.4)
                         .Kurs(u"DKK"_s, 0.6)
                         .Z({u"P52Gwarancje.Gwarancje[0].WalutaGwar"}, {u"SEK"})
                         .Faktura(u"1"_s, u"usd"_s)
                         .Towar({})
                         .Pozycja()
                         .Gotowy();
    sad->FakturySADu()[0]->TowaryFakt()[0]->KorektyTow().Dodaj().SetWalutaKorekty(u"CHF"_s);
    sad->PozycjeSADu()[0]->P44DodInfo().KorektyZrodlowe().Dodaj().SetWalutaKorekty(u"JPY"_s);
    sad->PozycjeSADu()[0]->WpiszDane(
        {u"PodstawaObliczen.KodWaluty", u"P44DodInfo.InfoDodWPT[0].DaneCAL.Waluta"}, {u"NOK", u"DKK"});
    sad->UsunNieuzywaneKursyWalut();
    EXPECT_EQ(TekstListy(sad->P22KursyWalut(), {TSADKursWaluty::nrWaluta}), u"CHF DKK EUR JPY NOK SEK USD"_s);
}

TEST(SumyOplat, WgRodzajuIMetodyPlatnosci) {
    const auto sad = TBudowaSADu::Import()
                         .Z({u"P1Kontekst.LiczbaPozWZest"}, {1})
                         .Pozycja()
                         .Oplata(u"B00"_s, 230, u"G"_s)
                         .Oplata(u"A00"_s, 100, u"G"_s)
                         .Oplata(u"1A1"_s, 9, {})
                         .Pozycja()
                         .Oplata(u"A00"_s, 50, u"P"_s)
                         .Oplata(u"1T1"_s, 7, u"G"_s)
                         .Gotowy();
    TSADSumaOplat suma;
    suma.DodajOplatySADu(*sad);
    suma.WyznaczSumyRazem(u"G");
    EXPECT_EQ(TekstListy(suma.SumyRazem(), {TSADOplataBaz::nrTyp, TSADOplataBaz::nrKwota}), u"Cło/100 VAT/230"_s);
    EXPECT_EQ(suma.KwotaRazem(), 330);
    EXPECT_EQ(suma.DajSumeWszystkichOplat(false, u"GP"), 380);
    EXPECT_EQ(suma.DajSumeWszystkichOplat(true, u"G"), 337);
    suma.DodajOplatySADuDlaZestawu(*sad, 1);
    EXPECT_EQ(suma.SumyOplat().GetIleObiektow(), 5);
    EXPECT_EQ(suma.DajSumeOplatDlaTypu(toClo, u"GP"), 200);
}

TEST(ListaSADow, SzukanieWgIdentyfikatora) {
    TSADListaSADUE lista;
    for (const int id : {9, 3, 7})
        lista.Dodaj().P1Kontekst().SetIDSADu(id);
    EXPECT_EQ(lista.JestSADoID(7).Gdzie, 2);
    lista.PosortujWgIDSADu();
    EXPECT_TRUE(lista.WyszukajSADWgID(7) && !lista.WyszukajSADWgID(8));
    EXPECT_EQ(std::pair(lista.WyszukajSADWgID(7).Gdzie, lista.WyszukajSADWgID(8).Gdzie), std::pair(1, 2));
    lista[2]->SetECSAwaryjny(true);
    EXPECT_FALSE(lista.UsunSADoID(8) || lista.SADyZgodneECS());
    EXPECT_TRUE(lista.UsunSADoID(9) && lista.SADyZgodneECS());
}
