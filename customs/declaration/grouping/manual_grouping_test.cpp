// Switching to manual grouping and back changes no value.
#include "customs/declaration/positions/position_details.h"
#include "testing/customs/grouping_fixture.h"
#include "testing/customs/position_samples.h"
#include <map>
#include <random>

namespace {

class TGrupowanieReczne : public TTestGrupowania {
protected:
    void Recznie(bool recznie) {
        QString uwagi;
        SAD->ZmienTypGrupowania(recznie, uwagi);
        SAD->OdswiezObliczenia();
    }
    void Rozbij(const QString& kod, double kwota, int wg) {
        SAD->DodajRozbicie(NowyObiekt<TSADRozbicie>({u"KodKorekty", u"WalutaKorekty", u"WartKorekty", u"RozbijWg"},
                               {kod, u"PLN", kwota, wg}),
            BrakMas);
    }
    void ZmienNaLiscieRozbic(int nr, double kwota, int wg) {
        SAD->UtworzListyRozbic(false);
        if (TSADRozbicie* rozbicie = SAD->KorektyZbiorcze()[nr]) {
            rozbicie->SetWartKorekty(kwota);
            rozbicie->SetRozbijWg(qint16(wg));
            SAD->WykonajRozbicie(*rozbicie, BrakMas);
        }
        SAD->ZwolnijListyRozbic();
    }
    TSADListaKorekt& Korekty(int nr) { return Pozycja(nr).P44DodInfo().KorektyZrodlowe(); }

    // What the positions have in all, by code, in grosze.
    std::map<QString, qint64> Kwoty() {
        std::map<QString, qint64> grosze;
        for (int nr = 0; nr < SAD->IlePozycjiSADu(); ++nr)
            for (const TSADKorekta& korekta : Korekty(nr))
                if (korekta.WartKorekty() != 0)
                    grosze[korekta.KodKorekty()] += std::llround(korekta.WartKorekty() * 100);
        return grosze;
    }

    bool BrakMas = false;
};

TEST_F(TGrupowanieReczne, KorektySumujaSieTakSamoCokolwiekZrobiono) {
    std::mt19937 generator;
    const auto losuj = [&](int ile) { return int(generator() % unsigned(ile)); };
    const auto kod = [&] { return losuj(2) ? u"031W"_s : u"071V"_s; };
    const auto wg = [&] { return (1 + losuj(3)) * (losuj(2) ? 1 : -1); };
    const auto poprawJedna = [&] {
        const TSADListaKorekt& korekty = Korekty(losuj(SAD->IlePozycjiSADu()));
        if (TSADKorekta* korekta = korekty[0]; korekta && !korekta->KorWgFakt() && !korekta->ZachowajRozbicie())
            korekta->SetWartKorekty(losuj(90));
    };
    const auto zmien = [&] {
        const auto przed = Kwoty();
        switch (losuj(7)) {
        case 0: return Rozbij(kod(), 1 + losuj(900), wg());
        case 1: return ZmienNaLiscieRozbic(losuj(3), 1 + losuj(900), wg());
        case 2: return void(Korekty(losuj(SAD->IlePozycjiSADu())).DodajNowaKorekte(kod(), u"PLN"_s, 1 + losuj(90)));
        case 3: return poprawJedna();
        case 4: SAD->AktualizujRozbicia(); break;
        case 5: SAD->PrzeniesKorReczneDoFakt(); break;
        case 6: SAD->PogrupujWgFaktur(); break;
        }
        EXPECT_EQ(Kwoty(), przed);
    };
    const auto sprawdz = [&](unsigned ziarno, bool zmienioneTowary) {
        generator.seed(ziarno);
        Zacznij(TBudowaSADu::Import());
        for (const QString& kodCN : {A, B, A})
            Towar(kodCN, 1 + losuj(900), {TTowar::nrMasaNettoTow}, {1.0 + losuj(9)});
        Pogrupuj();
        Rozbij(kod(), 1 + losuj(900), wg());
        for (int powrot = 0; powrot < 2; ++powrot) {
            Recznie(true);
            for (int nr = losuj(5); nr > 0; --nr)
                zmien();
            for (int nr = 0; zmienioneTowary && nr < 3; ++nr)
                TowarNr(*SAD, 0, nr).SetBylyZmiany(true);  // as for another name: their corrections are the same
            if (zmienioneTowary) ZapiszIWczytaj();
            const auto reczne = Kwoty();
            Recznie(false);
            ASSERT_EQ(Kwoty(), reczne) << "ziarno " << ziarno << ", powrot " << powrot;
        }
    };
    for (unsigned ziarno = 0; ziarno < 60; ++ziarno) {
        sprawdz(ziarno, false);
        sprawdz(ziarno, true);
    }
}

// Freight of 200 for two goods of 1,000.
TEST_F(TGrupowanieReczne, ZmianyZTegoCzasuZostaja) {
    const auto wartosci = [&] {
        SAD->OdswiezObliczenia();
        return Spis(SAD->Pozycje(), {u"P46WartStatystyczna"});
    };
    for (const int wg : {int(wgWartosci), -wgWartosci}) {
        Zacznij(TBudowaSADu::Import());
        Towar(A, 1000);
        TTowar& drugi = Towar(B, 1000);
        Pogrupuj();
        Rozbij(u"031W"_s, 200, wg);
        ASSERT_EQ(wartosci(), u"4350|4350"_s);

        // The user adds a correction in the first position, and somebody else one in the second good.
        Recznie(true);
        Korekty(0).DodajNowaKorekte(u"031W"_s, u"PLN"_s, 10);
        drugi.KorektyTow().DodajNowaKorekte(u"031W"_s, u"PLN"_s, 20);
        drugi.SetBylyZmiany(true);
        Recznie(false);
        EXPECT_EQ(wartosci(), u"4360|4370"_s);

        // All freight goes, and does not come back.
        Recznie(true);
        SAD->ZerujKosztyTranspLotn();
        Recznie(false);
        EXPECT_EQ(wartosci(), u"4250|4250"_s);
    }
}

// Freight of 200 for two goods of 1,000. One of them becomes worth 3,000, and so gets 150.
TEST_F(TGrupowanieReczne, WartosciIdaZaUdzialamiTezGdyNicNiePrzeniesiono) {
    TTowar& pierwszy = Towar(A, 1000);
    Towar(B, 1000);
    Pogrupuj();
    Rozbij(u"031W"_s, 200, wgWartosci);
    Recznie(true);
    pierwszy.SetWartoscTow(3000);
    pierwszy.SetBylyZmiany(true);
    EXPECT_FALSE(SAD->PrzeniesKorReczneDoFakt());
    EXPECT_EQ(Spis(SAD->Pozycje(), {u"P46WartStatystyczna"}), u"4400|4300"_s);
}

// The first position has 100 of the freight. The user lowers it to 30, and enters another 20 in the good.
TEST_F(TGrupowanieReczne, ObnizonaKorektaZostajeTezGdyZmienionoTowar) {
    TTowar& pierwszy = Towar(A, 1000);
    Towar(B, 1000);
    Pogrupuj();
    Rozbij(u"031W"_s, 200, -wgWartosci);
    Recznie(true);
    Korekty(0)[0]->SetWartKorekty(30);
    pierwszy.KorektyTow().DodajNowaKorekte(u"031W"_s, u"PLN"_s, 20);
    pierwszy.SetBylyZmiany(true);
    Recznie(false);
    EXPECT_EQ(Spis(SAD->Pozycje(), {u"P46WartStatystyczna"}), u"4300|4350"_s);
}

// A position without goods would not outlive a grouping.
TEST_F(TGrupowanieReczne, RozbicieOddaneTowaromNieUsuwaPozycjiPisanychRecznie) {
    Towar(A, 1000);
    Pogrupuj();
    Rozbij(u"031W"_s, 200, wgWartosci);
    Recznie(true);
    SAD->PozycjeSADu().Dodaj().SetP42WartoscPozycji(500);
    Korekty(0).DodajNowaKorekte(u"032W"_s, u"PLN"_s, 50);
    EXPECT_TRUE(SAD->PrzeniesKorReczneDoFakt());
    ZmienNaLiscieRozbic(0, 300, wgWartosci);
    ASSERT_EQ(SAD->IlePozycjiSADu(), 2);
    EXPECT_EQ(Spis(Korekty(0), {u"KodKorekty", u"WartKorekty"}), u"031W 200|032W 50"_s);
    EXPECT_EQ(Spis(Korekty(1), {u"KodKorekty", u"WartKorekty"}), u"031W 100"_s);
}

// 200 PLN become 200 EUR in the list of splits.
TEST_F(TGrupowanieReczne, TowaryMajaNowaWaluteRozbicia) {
    Towar(A, 1000);
    Pogrupuj();
    Rozbij(u"031W"_s, 200, wgWartosci);
    Recznie(true);
    SAD->KorektyZbiorcze()[0]->SetWalutaKorekty(u"EUR"_s);
    ZmienNaLiscieRozbic(0, 200, wgWartosci);
    Recznie(false);
    EXPECT_EQ(Pozycja(0).P46WartStatystyczna(), 5100);
}

TEST_F(TGrupowanieReczne, KosztTowarowKtorychNieMaNieWraca) {
    Towar(A, 1000);
    Rozbij(u"031W"_s, 200, wgWartosci);
    SAD->FakturySADu().ZerujDane();
    NowaFaktura(u"F/2"_s);
    Towar(A, 1000);
    Pogrupuj();
    Recznie(true);
    SAD->AktualizujRozbicia();
    Recznie(false);
    EXPECT_EQ(Pozycja(0).P46WartStatystyczna(), 4250);
}

TEST_F(TGrupowanieReczne, PolaczoneZgloszeniaLiczaKosztRaz) {
    TSADUE razem;
    razem.UtworzSADZBuf();
    for (const QString& kodCN : {A, B}) {
        Zacznij(TBudowaSADu::Import());
        Towar(kodCN, 1000);
        Rozbij(u"031W"_s, 200, wgWartosci);
        Recznie(true);
        razem.DolaczDoSADZBuf(*SAD, kodCN == A);
    }
    razem.ZamknijSADZBuf();
    EXPECT_EQ(Spis(razem.Pozycje(), {u"P46WartStatystyczna"}), u"4450|4450"_s);
}

// Grouping sums the quantity of the permit in box 44. The goods find their position again, and it keeps its duty.
TEST_F(TGrupowanieReczne, PozycjaZPozwoleniemZachowujeCloADokumentIdzieZaFaktura) {
    SAD->SetP37ProceduraCz1(u"51"_s);
    const TJednostkiTestowe jednostki;
    TTowar& towar = Towar(A, 1000, {TTowar::nrIloscTow, TTowar::nrJednMiary}, {5.0, u"kg"});
    towar.DokumTow().DajDokument(u"C601"_s, u"P1"_s);
    Pogrupuj();
    Stawka(Pozycja(0), u"A00"_s, 10);
    Recznie(true);
    Recznie(false);
    EXPECT_EQ(Oplaty(Pozycja(0)), u"A00 4250 425"_s);
    SAD->FakturySADu()[0]->SetNrFaktury(u"F/9"_s);
    SAD->PogrupujWgFaktur(true);
    EXPECT_EQ(Spis(DokumWymagPozycji(Pozycja(0)), {u"KodDokum", u"NrDokum"}), u"C601 P1|N935 F/9"_s);
}

}  // namespace
