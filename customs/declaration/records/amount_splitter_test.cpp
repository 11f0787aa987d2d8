/*
 * Checks TRozbijacz from plain numbers up to lists of records. Fixed cases pin down who gains or
 * loses the last unit of rounding, and random ones check that the shares add up to the amount. The
 * later tests read weights from objects and write shares back, so they also cover the errors for
 * unsuitable fields, sizes and values.
 */
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/records/amount_splitter.h"
#include "customs/declaration/records/small_records.h"
#include "testing/printing.h"
#include <random>

using TLiczby = std::vector<double>;

static TLiczby Liczby(const TDynTabDouble& tabela) { return {tabela.begin(), tabela.end()}; }

// With 100 split in three, each share rounds to 33.33 and the spare 0.01 goes to the first of the
// equal items. With 2 the shares round to 0.67, which is 0.01 too much, so the first gives it
// back. For 10 by 23, 33, 44 in whole units, 2.3, 3.3 and 4.4 round to 9 in total, and the third,
// with the largest difference, gets the missing 1. Percentages are not scaled to the whole: 50 and
// 30 give 5 and 3.
TEST(Rozbijacz, ResztkeDostajaNajbardziejSkrzywdzone) {
    const struct {
        double Kwota;
        TTypRozbicia Typ;
        TDynTabDouble Wagi;
        int Precyzja;
        TLiczby Udzialy;
        TLiczby Minima = {};
    } przypadki[] = {
        {100, wgWartosci, {1, 1, 1}, 2, {33.34, 33.33, 33.33}},
        {2, wgWartosci, {1, 1, 1}, 2, {0.66, 0.67, 0.67}},
        {10, wgIlosci, {23, 33, 44}, 0, {2, 3, 5}},
        {1, wgWartosci, {0, 0}, 2, {0.5, 0.5}},
        {90, wgWartosci, {100.1, 200.2, -300.3}, 2, {30, 30, 30}},  // a full discount
        {-10, wgWartosci, {1, 3}, 2, {-2.5, -7.5}},
        {10, wgProcentu, {50, 30}, 2, {5, 3}},
        {10, wgWartosci, {0, 5, 5}, 0, {2, 4, 4}, {2, 0, 0}},
        {1, wgWartosci, {1, 1}, 0, {1, 1}, {1, 1}},
    };
    for (const auto& p : przypadki) {
        TRozbijacz rozbijacz;
        // The minimum indexes Minima, so a case without any must pass an empty function instead.
        const TMinWartoscEvent minimum = [&](int nr) { return p.Minima[nr]; };
        rozbijacz.RozbijKwote(p.Kwota, p.Typ, &p.Wagi, p.Precyzja, p.Minima.empty() ? nullptr : minimum);
        EXPECT_EQ(Liczby(rozbijacz), p.Udzialy) << p.Kwota;
    }
    // Without items the amount comes back as it is, not even rounded to the default two places.
    EXPECT_EQ(TRozbijacz().RozbijKwote(-1.234, wgWartosci), -1.234);
}

TEST(Rozbijacz, UdzialyZawszeDajaCalosc) {
    // The constant seed repeats the same sequence in each run, so the trial number in a failure
    // message is enough to reproduce it.
    std::mt19937 los(11);
    for (int proba = 0; proba < 2000; ++proba) {
        TRozbijacz rozbijacz;
        rozbijacz.SetRozmiar(int(1 + los() % 20));
        const int najmniejsza = proba % 2 ? -300 : 0;  // discounts have negative values
        for (int nr = 0; nr < rozbijacz.Rozmiar(); ++nr)
            rozbijacz.SetWartosci(nr, najmniejsza + int(los() % 1000));
        // A negative sum of weights is left out of this test; a sum of 0 stays in and means equal
        // weights.
        if (rozbijacz.SumaWartosci() < 0) continue;
        // The amount has at most two decimal places, as the default precision does; a finer one
        // could not be matched by rounded shares.
        const double kwota = double(los() % 100'000) / 100;
        ASSERT_NEAR(rozbijacz.RozbijKwote(kwota, wgWartosci), kwota, 1e-6) << proba;
        // Taking back a rounding excess must not push a share below zero when no weight is
        // negative.
        ASSERT_TRUE(najmniejsza < 0 || std::ranges::min(Liczby(rozbijacz)) >= 0) << proba;
    }
}

// The first step gives {11, 2, 3}, the second {10, 0, 3}; the surplus 5 of the longer source is
// dropped. SaZera is then true, so a single zero among other values is enough for it.
TEST(Rozbijacz, KrotszaTabelaToZera) {
    TDynTabDouble tabela = {1, 2, 3};
    tabela.Dodaj({10});
    tabela.Odejmij({1, 2, 0, 5});
    EXPECT_EQ(Liczby(tabela), TLiczby({10, 0, 3}));
    EXPECT_TRUE(tabela.SaZera());
}

TEST(Rozbijacz, CzytaIPiszePolaListy) {
    using T = TSADOplataBaz;
    TSADListaOplatBaz lista;
    lista.Dodaj().SetPodstawa(100);
    lista.Dodaj().SetPodstawa(1);
    lista.Dodaj().SetStawka(3);
    TRozbijacz rozbijacz;
    // The third object has no Podstawa, and the flag for skipping is set, so the answer is false
    // and no share is written.
    EXPECT_FALSE(rozbijacz.RozbijWgListy(8, wgWartosci, lista, T::nrPodstawa, T::nrKwota, T::nrStawka, 2, true));
    EXPECT_FALSE(lista[0]->GetMaWartosc(T::nrKwota));
    // From index 1 the weights are 1 and, from the fallback field, 3. So 8 splits into 2 and 6,
    // and the first object keeps 0.
    EXPECT_FALSE(rozbijacz.RozbijWgListy(8, wgWartosci, lista, T::nrPodstawa, T::nrKwota, T::nrStawka, 2, false, 1));
    EXPECT_EQ(TLiczby({lista[0]->Kwota(), lista[1]->Kwota(), lista[2]->Kwota()}), TLiczby({0, 2, 6}));
    EXPECT_FALSE(rozbijacz.NapelnijWgListy(lista, T::nrPodstawa));
    EXPECT_EQ(Liczby(rozbijacz), TLiczby({100, 1, 0}));

    EXPECT_EQ(TrescBledu([&] { rozbijacz.NapelnijWgListy(lista, T::nrTyp); }),
        u"TRozbijacz.NapelnijWgListy : Typ TPoleString"_s);
    // Starting at 1 leaves two objects for three values, and such a mismatch is an error.
    EXPECT_EQ(TrescBledu([&] { rozbijacz.WpiszDoListy(&lista, T::nrKwota, 1); }),
        u"WpiszDoListy (TSADListaOplatBaz,3): błędny rozmiar listy (2 zamiast 3)"_s);

    TSADListaIloscTow ilosci;
    ilosci.Dodaj();
    // Writes one value into the only object of the list and returns the text of the error that
    // this raises.
    const auto wpisz = [&](double wartosc, int nrPola) {
        rozbijacz.Kopiuj({wartosc});
        return TrescBledu([&] { rozbijacz.WpiszDoListy(&ilosci, nrPola); });
    };
    EXPECT_EQ(wpisz(2.5, 8), u"TSADIloscTow.WpiszWartoscPola (2.5,8) : liczba nie jest całkowita"_s);
    EXPECT_EQ(wpisz(32768, 8), u"TSADIloscTow.WpiszWartoscPola (32768,8) : wartość poza zakresem"_s);
    EXPECT_EQ(wpisz(1, 0), u"TSADIloscTow.WpiszWartoscPola (1,0) : nieznany typ pola"_s);
    // The largest value that field 8 accepts, one below the refused 32768.
    wpisz(32767, 8);
    EXPECT_EQ(ilosci[0]->PozIdDokumWymag(), 32767);
}

TEST(Rozbijacz, MasaNettoZastepujeBrakujacaBrutto) {
    TSADListaTowarowFakt towary;
    towary.Dodaj().WpiszDane({u"MasaBruttoTow", u"MasaNettoTow", u"WartoscTow"}, {5, 4, 70});
    towary.Dodaj().SetMasaNettoTow(2);
    TRozbijacz rozbijacz;
    bool brakMas = false;
    // A split by values does not need masses, so the missing gross mass of the second item leaves
    // brakMas false.
    rozbijacz.NapelnijWgTypu(towary, wgWartosci, brakMas);
    EXPECT_EQ(std::pair(Liczby(rozbijacz), brakMas), std::pair(TLiczby{70, 0}, false));
    rozbijacz.NapelnijWgTypu(towary, wgMasyBrutto, brakMas);
    EXPECT_EQ(std::pair(Liczby(rozbijacz), brakMas), std::pair(TLiczby{5, 2}, true));
}
