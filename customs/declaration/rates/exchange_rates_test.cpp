/*
 * Checks the rates of an import declaration against a test host that counts its queries. The tests
 * follow a rate from its check on entry, through the host and its refresh, to the entry by hand
 * and the switch that starts it.
 */
#include "customs/declaration/rates/exchange_rates.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"
#include "testing/station.h"
#include <thread>

class KursyWalut : public TStanowisko {
protected:
    // The edit function is registered outside the fixture, so it has to be removed here. It
    // captures local variables of a test that has ended.
    ~KursyWalut() override { JadroKlas().RejestrujFunEdycji(TSADKursWaluty::KlasaStat(), {}); }

    TKursyTestowe Host;
    const std::unique_ptr<TSADUE> SAD = TBudowaSADu::Import().Gotowy();
    TSADListaKursowWalut& Kursy = SAD->P22KursyWalut();
};

TEST_F(KursyWalut, ZleSaOdrzucaneZeWszystkimiPowodami) {
    EXPECT_EQ(TrescBledu([&] { Kursy.DopiszKurs({}, 0, 0); }),
        u"niepoprawny kurs: \r- brak kodu waluty\r- nieprawidłowy kurs waluty : 0\r- nieprawidłowy mnożnik waluty : 0"_s);
    Kursy.DopiszKurs(u"USD"_s, 1, 1);
    Kursy.DopiszKurs(u"JPY"_s, 1, 1);
    Kursy.DopiszKurs(u"JPY"_s, 4.3, 100);
    // The second JPY replaced the first, and the list is in the order of codes, so 4.3 for JPY
    // precedes 1 for USD.
    EXPECT_EQ(Kursy.DajListeWartPola(u"Kurs", {}), u"4.3,1"_s);
    EXPECT_DOUBLE_EQ(Kursy.KursWaluty(u"JPY"_s), 0.043);
    Kursy[0]->SetMnoznik(0);
    EXPECT_EQ(Kursy.KursWaluty(u"JPY"_s), BrakKursu);
}

TEST_F(KursyWalut, BrakujacyPrzychodziOdHostaRazNaDzienZgloszenia) {
    const TDateTime inny = EncodeDate(2024, 1, 1);
    Host.Kursy = {{u"EUR", 4.25, 1, TBudowaSADu::DzienSADu()}, {u"EUR", 5, 1, inny}, {u"XXX", 2, 0}};
    // 4.25 + 4.25 + 1 = 9.5, and the second EUR comes from the list, which the single query
    // confirms.
    EXPECT_EQ(Kursy.KursWaluty(u"EUR"_s) + Kursy.KursWaluty(u"EUR"_s) + Kursy.KursWaluty(u"PLN"_s), 9.5);
    EXPECT_EQ(Host.IlePytan, 1);
    EXPECT_FALSE(Kursy.OdswiezKursy());
    Host.Kursy[0].Kurs = 4.5;
    EXPECT_TRUE(Kursy.OdswiezKursy());
    EXPECT_EQ(Kursy.KursWaluty(u"EUR"_s), 4.5);
    Kursy.SetDataKursow(inny);
    EXPECT_EQ(Kursy.KursWaluty(u"EUR"_s), 5);

    int zmian = 0;
    UstawPoZmianieRecznejEdycjiKursow([&] { ++zmian; });
    // The host does answer for XXX, but with the multiplier 0, so the answer counts as none.
    EXPECT_EQ(Kursy.KursWaluty(u"XXX"_s), BrakKursu);
    EXPECT_EQ(Kursy.KursWaluty(u"XXX"_s, false), BrakKursu);
    UstawPoZmianieRecznejEdycjiKursow({});
    // Two failed lookups give one notice, because the switch was already on at the second. EUR
    // remains the one entry.
    EXPECT_EQ(std::tuple(CzyRecznaEdycjaKursow(), zmian, Kursy.GetIleObiektow()), std::tuple(true, 1, 1));
    EXPECT_EQ(&DajZrodloKursow(&SAD->P1Kontekst())->DajKursyWalut(), &Kursy);
}

TEST_F(KursyWalut, UzytkownikJestPytanyDoSkutkuITylkoWGlownymWatku) {
    UstawRecznaEdycjeKursow(true);
    EXPECT_FALSE(Kursy.DajDaneKursu(u"EUR"_s));
    int okien = 0;
    JadroKlas().RejestrujFunEdycji(TSADKursWaluty::KlasaStat(), [&](TPole& pole, bool, TObiektBazowy*) {
        auto& kurs = static_cast<TSADKursWaluty&>(pole);
        // The first window leaves the rate at 0 and is repeated. The second changes the currency
        // to USD with the rate 4 and is repeated too. The third starts with EUR again and the kept
        // 4, and is accepted.
        if (++okien == 2) kurs.WpiszDane({u"Waluta", u"Kurs"}, {u"USD", 4});
        return true;
    });
    EXPECT_EQ(Kursy.KursWaluty(u"EUR"_s), 4);
    EXPECT_EQ(okien, 3);
    EXPECT_TRUE(Komunikaty.value(1).startsWith(u"Wypełnij kurs i mnożnik waluty EUR w oknie"));

    QString blad;
    // The join comes before blad is read, so the two threads do not touch it together.
    std::thread([&] { blad = TrescBledu([&] { Kursy.KursWaluty(u"CHF"_s); }); }).join();
    EXPECT_TRUE(blad.startsWith(u"Ręczna edycja kursów walut jest niedostępna w wątku."));
}
