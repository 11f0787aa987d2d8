#include "customs/declaration/context/context_records.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "testing/customs/grouping_fixture.h"

namespace {

class TKorektyZbiorcze : public TTestGrupowania {
protected:
    TSADRozbicie& Rozbij(double kwota, const QString& waluta, int wg) {
        auto rozbicie = std::make_unique<TSADRozbicie>();
        rozbicie->WpiszDane(
            {u"KodKorekty", u"WalutaKorekty", u"WartKorekty", u"RozbijWg"}, {u"031W", waluta, kwota, wg});
        return *SAD->DodajRozbicie(std::move(rozbicie), BrakMas);
    }
    TSADListaKorekt& Korekty(int nr) { return Pozycja(nr).P44DodInfo().KorektyZrodlowe(); }

    // In grosze, so that they compare exactly.
    static double Grosze(const TSADListaKorekt& korekty) {
        return std::round(korekty.DajSumeWartPola(TSADKorekta::nrWartKorekty) * 1e6) / 1e4;
    }
    TKwoty WPozycjach() {
        TKwoty kwoty;
        for (int nr = 0; nr < SAD->IlePozycjiSADu(); ++nr)
            kwoty.push_back(Grosze(Korekty(nr)));
        return kwoty;
    }
    TKwoty WTowarach() {
        TKwoty kwoty;
        for (TTowar& towar : SAD->FakturySADu()[0]->Towary())
            kwoty.push_back(Grosze(towar.KorektyTow()));
        return kwoty;
    }
    // Values 100, 200 and 400; net masses 1, 1 and 5; gross masses 3, 6 and none.
    void TrzyPozycje(bool recznie) {
        Zacznij(TBudowaSADu::Import());
        Towar(A, 100, {TTowar::nrMasaNettoTow, TTowar::nrMasaBruttoTow}, {1.0, 3.0});
        Towar(B, 200, {TTowar::nrMasaNettoTow, TTowar::nrMasaBruttoTow}, {1.0, 6.0});
        Towar(C, 400, {TTowar::nrMasaNettoTow}, {5.0});
        Pogrupuj();
        Pozycja(2).SetMaWartosc(TPoz::nrP35MasaBrutto, false);
        SAD->P1Kontekst().SetGrupujRecznie(recznie);
    }

    bool BrakMas = false;
};

TEST_F(TKorektyZbiorcze, UdzialySumujaSieDoKwoty) {
    struct TPrzypadek {
        bool Recznie, Do10gr;
        QString Waluta;
        int Wg;
        TKwoty Udzialy;
    };
    const TPrzypadek przypadki[] = {
        {true, false, u"PLN"_s, wgWartosci, {1429, 2857, 5714}},  // sevenths: 14.2857, 28.5714, 57.1429
        {true, true, u"PLN"_s, wgWartosci, {1430, 2860, 5710}},
        {true, true, u"EUR"_s, wgWartosci, {1429, 2857, 5714}},
        {true, false, u"PLN"_s, wgMasyBrutto, {2143, 4286, 3571}},  // 3, 6 and 5 fourteenths
        {true, false, u"PLN"_s, -wgMasyBrutto, {2143, 4286, 3571}},
        {true, false, u"PLN"_s, wgMasyNetto, {1428, 1429, 7143}},  // rounded they would make 100.01
        {true, false, u"PLN"_s, wgNieznany, {0, 0, 0}},
        {false, true, u"PLN"_s, wgWartosci, {1429, 2857, 5714}},  // goods always get grosze
        {false, false, u"PLN"_s, wgMasyBrutto, {2143, 4286, 3571}},
    };
    for (const TPrzypadek& p : przypadki) {
        SCOPED_TRACE(&p - przypadki);
        TrzyPozycje(p.Recznie);
        SAD->P1Kontekst().OpcjeObliczen().SetZaokrRozDo10gr(p.Do10gr);
        BrakMas = false;
        Rozbij(100, p.Waluta, p.Wg);
        EXPECT_EQ(WPozycjach(), p.Udzialy);
        EXPECT_EQ(BrakMas, std::abs(p.Wg) == wgMasyBrutto);
    }
}

TEST_F(TKorektyZbiorcze, RozbicieNaTowaryWchodziDoWartosciIIdzieZaTowarami) {
    TrzyPozycje(false);
    TSADRozbicie& rozbicie = Rozbij(70, u"EUR"_s, wgWartosci);
    EXPECT_EQ(Pozycja(1).P46WartStatystyczna(), 935);  // (200 + 20) * 4.25
    EXPECT_FALSE(rozbicie.Czesciowe());

    TTowar& pierwszy = *SAD->FakturySADu()[0]->Towary()[0];
    pierwszy.SetWartoscTow(400);
    Towar(A, 1000);  // which has no share
    SAD->AktualizujRozbNaFakt(pierwszy, {wgMasyNetto});
    EXPECT_EQ(WTowarach(), (TKwoty{1000, 2000, 4000, 0}));
    SAD->AktualizujRozbNaFakt(pierwszy, {wgWartosci});
    EXPECT_EQ(WTowarach(), (TKwoty{2800, 1400, 2800, 0}));

    rozbicie.SetWartKorekty(10);
    EXPECT_TRUE(SAD->WykonajRozbicie(rozbicie, BrakMas));
    EXPECT_EQ(WPozycjach(), (TKwoty{400, 200, 400}));
    EXPECT_TRUE(rozbicie.Czesciowe());
}

TEST_F(TKorektyZbiorcze, TowaryWRoznychWalutachWazaTyleIleSaWarte) {
    Towar(A, 100);  // 425 PLN
    TSADFaktura& druga = NowaFaktura(u"F/2"_s, u"USD"_s);
    Towar(B, 212.5);  // 850 PLN
    TSADRozbicie& rozbicie = Rozbij(60, u"PLN"_s, wgWartosci);
    EXPECT_EQ(WPozycjach(), (TKwoty{2000, 4000}));
    SAD->P22KursyWalut().DopiszKurs(u"USD"_s, 10, 1);  // 2125 PLN
    SAD->OdswiezObliczenia();
    EXPECT_EQ(WPozycjach(), (TKwoty{1000, 5000}));
    druga.SetWalutaFaktury({});  // that of the declaration
    Pogrupuj();
    EXPECT_EQ(WPozycjach(), (TKwoty{1920, 4080}));  // 60 × 100 / 312.5

    // Without a rate all stays as it was.
    druga.SetWalutaFaktury(u"CHF"_s);
    rozbicie.SetWartKorekty(90);
    EXPECT_FALSE(SAD->WykonajRozbicie(rozbicie, BrakMas));
    EXPECT_THROW(Rozbij(10, u"EUR"_s, wgWartosci), Exception);
    Pogrupuj();
    EXPECT_EQ(WPozycjach(), (TKwoty{1920, 4080}));
    EXPECT_EQ(SAD->KorektyZbiorcze().GetIleObiektow(), 1);

    // Goods of one currency need no rate, and asking for a missing one would make the user enter all by hand.
    UstawRecznaEdycjeKursow(false);
    SAD->FakturySADu()[0]->SetWalutaFaktury(u"CHF"_s);
    EXPECT_TRUE(SAD->AktualizujRozbicieNaFakt(rozbicie, BrakMas));
    EXPECT_EQ(WTowarach(), TKwoty{2880});
    EXPECT_FALSE(CzyRecznaEdycjaKursow());
}

TEST_F(TKorektyZbiorcze, RozbicieUsunietePrzezGrupowanieNieJestZwracane) {
    TrzyPozycje(false);
    auto rozbicie =
        NowyObiekt<TSADRozbicie>({u"KodKorekty", u"WalutaKorekty", u"WartKorekty", u"RozbijWg", u"Agregowana"},
            {u"031W", u"PLN", 70.0, -wgWartosci, true});
    EXPECT_EQ(SAD->DodajRozbicie(std::move(rozbicie), BrakMas), nullptr);
    EXPECT_EQ(WPozycjach(), (TKwoty{1000, 2000, 4000}));
}

TEST_F(TKorektyZbiorcze, ZachowaneRozbicieIdzieZaPozycjami) {
    TrzyPozycje(true);
    TSADRozbicie& rozbicie = Rozbij(70, u"PLN"_s, wgWartosci);
    EXPECT_FALSE(SAD->AktualizujRozbicia());
    SAD->PozycjeSADu().Dodaj(1).SetP42WartoscPozycji(700);
    EXPECT_TRUE(SAD->AktualizujRozbicia());
    EXPECT_EQ(WPozycjach(), (TKwoty{500, 3500, 1000, 2000}));

    // Neither a correction of the same code nor the loss of the split costs any money.
    Korekty(0).Dodaj().WpiszDane({u"KodKorekty", u"WalutaKorekty", u"WartKorekty"}, {u"031W", u"PLN", 1.0});
    SAD->UtworzListyRozbic(false);
    EXPECT_FALSE(SAD->WykonajRozbicie(rozbicie, BrakMas));
    SAD->KorektyZbiorcze().ZerujDane();
    SAD->AktualizujRozbicia();
    EXPECT_EQ(WPozycjach(), (TKwoty{600, 3500, 1000, 2000}));
}

TEST_F(TKorektyZbiorcze, ListyPokazujaSumyPozostalychKorekt) {
    TrzyPozycje(true);
    for (const int nr : {0, 1, 2})
        Korekty(nr).DodajNowaKorekte(u"031W"_s, u"PLN"_s, 1.5);
    Korekty(1).DodajNowaKorekte(u"032W"_s, u"PLN"_s, 7);
    SAD->UtworzListyRozbic(false);
    const TSADListaRozbic& zbiorcze = SAD->KorektyZbiorcze();
    ASSERT_EQ(zbiorcze.GetIleObiektow(), 2);
    EXPECT_EQ(zbiorcze[0]->WartKorekty(), 4.5);
    EXPECT_FALSE(zbiorcze[0]->Czesciowe());
    EXPECT_EQ(zbiorcze[1]->WartKorekty(), 7);
    EXPECT_TRUE(zbiorcze[1]->Czesciowe());
    EXPECT_EQ(zbiorcze[1]->KorektySkojarzone()[2], &SAD->KorektaPusta());
    SAD->ZwolnijListyRozbic();
    EXPECT_TRUE(zbiorcze.ListaPusta());
}

TEST_F(TKorektyZbiorcze, KorektyRecznePrzechodzaNaTowary) {
    for (const auto& [waluta, udzialy] : {std::pair(u"PLN"_s, TKwoty{330, 670}), {u"EUR"_s, {333, 667}}}) {
        Zacznij(TBudowaSADu::Import());
        SAD->P1Kontekst().OpcjeObliczen().SetZaokrRozDo10gr(true);
        Towar(A, 100, {TTowar::nrMasaNettoTow}, {1.0});
        Towar(A, 100, {TTowar::nrMasaNettoTow, TTowar::nrMasaBruttoTow}, {1.0, 2.0});
        Pogrupuj();
        SAD->P1Kontekst().SetGrupujRecznie(true);
        const TSADRozbicie& rozbicie = Rozbij(10, waluta, wgMasyBrutto);
        SAD->PozycjeSADu().Dodaj().P44DodInfo().KorektyZrodlowe().DodajNowaKorekte(u"032W"_s, u"PLN"_s, 3);

        EXPECT_TRUE(SAD->PrzeniesKorReczneDoFakt());
        EXPECT_EQ(WTowarach(), udzialy);
        EXPECT_EQ(WPozycjach(), (TKwoty{1000, 300}));  // the second has no goods to give it to
        EXPECT_EQ(Pozycja(0).P46WartStatystyczna(), waluta == u"PLN" ? 860 : 893);  // 850 + 10, or + 42.5
        EXPECT_TRUE(rozbicie.KorWgFakt());
        EXPECT_FALSE(SAD->PrzeniesKorReczneDoFakt());

        SAD->PogrupujWgFaktur(true, true);
        EXPECT_EQ(WPozycjach(), TKwoty{1000});
    }
}

}  // namespace
