#include "testing/customs/position_samples.h"

namespace {

// An import of 1000 EUR at 4.25, that is 4250 PLN.
class WartosciPozycji : public testing::Test {
protected:
    void Korekta(const QString& kod, const QString& waluta, double kwota) {
        Pozycja.P44DodInfo().KorektyZrodlowe().DodajNowaKorekte(kod, waluta, kwota);
    }
    void Przelicz() { Pozycja.PrzygotujDoDruku(*SAD, 0); }
    void PoUszlachetnianiu(const QString& szczegol, int sposob) {
        SAD->SetP37ProceduraCz1(u"61"_s);
        Pozycja.WpiszDane({u"P37ProceduraCz2", u"P37Szczegoly", u"P37JakLiczycPoUszlBier"}, {u"21", szczegol, sposob});
    }

    TKursyTestowe Kursy;
    std::unique_ptr<TSADUE> SAD = TBudowaSADu::Import()
                                      .Waluta(u"EUR"_s, 4.25)
                                      .Kurs(u"USD"_s, 4)
                                      .Pozycja({.KodCN = u"22042100"_s, .Wartosc = 1000, .MasaNetto = 250})
                                      .Gotowy();
    TPoz& Pozycja = *SAD->PozycjeSADu()[0];
};

TEST_F(WartosciPozycji, KazdaPodstawaObejmujeOplatyPrzedNia) {
    Korekta(u"031W"_s, u"USD"_s, 100.11);  // 400.44, printed as 400.4
    Korekta(u"001W"_s, u"PLN"_s, 50);
    Korekta(u"070P"_s, u"PLN"_s, 30);
    Korekta(u"071V"_s, u"PLN"_s, 20);
    Korekta(u"072X"_s, u"PLN"_s, 100);
    Stawka(Pozycja, u"B00"_s, 23);
    Stawka(Pozycja, u"1A1"_s, 10);
    Stawka(Pozycja, u"A00"_s, 4.7);
    for (int raz = 0; raz < 2; ++raz) {
        Przelicz();
        EXPECT_DOUBLE_EQ(Pozycja.P47WartCelna(), 4600.4);
        EXPECT_EQ(Pozycja.P46WartStatystyczna(), 4600);
        // Duty 216.2; excise 484.6 of 4600 + 216 + 30, less 100 for stamps; VAT 1230.73 of 4600 + 216 + 485 + 50.
        EXPECT_EQ(Oplaty(Pozycja), u"A00 4600 216|1A1 4846 385|B00 5351 1231"_s);
        EXPECT_EQ(Pozycja.P47Razem(), 1832);
    }
    SAD->PozycjeSADu().OdswiezWartStatPol46();
    const TSADZestawSAD& zestaw = *SAD->ZestawySADu()[0];
    EXPECT_EQ(std::tuple(zestaw.SumaClaZestawu(), zestaw.SumaAkcZestawu(), zestaw.SumaVATZestawu(),
                  zestaw.P46WartStatZestawu()),
        std::tuple(216., 385., 1231., 4600.));
    EXPECT_TRUE(SAD->ObliczonaWartStatZestawow());
}

// Excise of 5% is 213 PLN, and 10% are 425. An amount that was entered is what is left after the stamps.
TEST_F(WartosciPozycji, BanderoleSchodzaZAkcyzyRaz) {
    const struct {
        double Banderole;
        std::vector<double> Stawki, Kwoty;
        QString Oplaty;
    } przypadki[] = {
        {100, {5, 10}, {}, u"1A1 4250 113|1A1 4250 425|B00 4888"_s},
        {300, {5, 10}, {}, u"1A1 4250 0|1A1 4250 338|B00 4888"_s},
        {300, {5}, {}, u"1A1 4250 0|B00 4463"_s},
        {100, {}, {200, 300}, u"1A1  200|1A1  300|B00 4850"_s},
        {100, {5}, {200}, u"1A1  200|1A1 4250 213|B00 4763"_s},
    };
    for (const auto& p : przypadki) {
        Pozycja.P44DodInfo().KorektyZrodlowe().ZerujDane();
        Pozycja.P47Oplaty().ZerujDane();
        Korekta(u"072X"_s, u"PLN"_s, p.Banderole);
        for (const double kwota : p.Kwoty)
            Pozycja.P47Oplaty().Dodaj().WpiszDane({u"Typ", u"Kwota", u"MP"}, {u"1A1", kwota, u"H"});
        for (const double stawka : p.Stawki)
            Stawka(Pozycja, u"1A1"_s, stawka);
        Pozycja.P47Oplaty().Dodaj().SetTyp(u"B00"_s);
        Przelicz();
        EXPECT_EQ(Oplaty(Pozycja), p.Oplaty) << &p - przypadki;
    }
}

TEST_F(WartosciPozycji, KtoreOplatyWchodzaDoPodstawyVAT) {
    const struct {
        QStringView MP, Procedura;
        bool PominM, DoliczAkcyze;
        double Podstawa;  // duty is 425, and excise 468 with it or 425 without
    } przypadki[] = {{u"H", u"40", false, false, 5143}, {u"Z", u"40", false, false, 4250},
        {u"", u"40", false, false, 4250}, {u"L", u"40", false, false, 5143}, {u"L", u"40", true, false, 4250},
        {u"M", u"40", true, true, 4675}, {u"H", u"45", false, false, 4675}, {u"H", u"45", false, true, 5143}};
    for (const auto& p : przypadki) {
        Pozycja.P47Oplaty().ZerujDane();
        Stawka(Pozycja, u"A00"_s, 10, p.MP.toString());
        Stawka(Pozycja, u"1A1"_s, 10, p.MP.toString());
        Stawka(Pozycja, u"B00"_s, 23);
        SAD->SetP37ProceduraCz1(p.Procedura.toString());
        Pozycja.SetPominOplatyM(p.PominM);
        SAD->P1Kontekst().WpiszDane({u"OpcjeObliczen.DoliczAkcDoVAT"}, {p.DoliczAkcyze});
        Przelicz();
        EXPECT_EQ(Pozycja.P47Oplaty().DajPodstaweDlaTypu(u"B00"), p.Podstawa) << &p - przypadki;
    }
}

TEST_F(WartosciPozycji, TylkoPelneObliczeniaDopisujaWiersze) {
    Przelicz();
    EXPECT_FALSE(Pozycja.GetMaWartosc(TPoz::nrP47Razem));
    Pozycja.SkorygujOplaty(koblTylkoTaryfa);
    EXPECT_EQ(Oplaty(Pozycja), QString());
    EXPECT_EQ(SAD->ZestawySADu()[0]->P22WartoscZestawu(), 1000);
    Pozycja.SkorygujOplaty(koblPrzelicz);
    EXPECT_EQ(Oplaty(Pozycja), u"A00 4250|B00 4250"_s);
}

TEST_F(WartosciPozycji, BrakKursuZostawiaWartosciPuste) {
    const auto pusta = [this] {
        Przelicz();
        return !Pozycja.WyliczWartosciPozycji()
            && !Pozycja.PolaMajaWartosc({TPoz::nrP46WartStatystyczna, TPoz::nrP47WartCelna}, kpdKtorekolwiek);
    };
    ASSERT_FALSE(pusta());
    SAD->SetP22WalutaSADu(u"CHF"_s);
    EXPECT_TRUE(pusta());
    SAD->SetP22WalutaSADu(u"EUR"_s);
    Korekta(u"031W"_s, u"CHF"_s, 100);
    EXPECT_TRUE(pusta());
    Pozycja.PodstawaObliczen().WpiszDane({u"TypPodstawyObl", u"KodWaluty"}, {1, u"CHF"});
    EXPECT_TRUE(pusta());
}

TEST_F(WartosciPozycji, BezKursuNieMaKwotKtoreZNiegoWynikaja) {
    PoUszlachetnianiu({}, jlBezClaZaSurowce);
    Pozycja.SetP47CloZaSurowce(60);
    Stawka(Pozycja, u"A00"_s, 1);
    Stawka(Pozycja, u"B00"_s, 10);
    Pozycja.P47Oplaty().Dodaj().WpiszDane({u"Typ", u"Kwota", u"MP"}, {u"A20", 100, u"H"});
    const auto oplaty = [this] {
        Przelicz();
        return Oplaty(Pozycja) + u" = "_s + Pozycja.GetTekstowo(TPoz::nrP47Razem);
    };
    const QString znane = oplaty();
    EXPECT_EQ(znane, u"A00 4250 0|A20  83|B00 4333 433 = 516"_s);  // 17 of the 60 were taken off A20
    SAD->SetP22WalutaSADu(u"CHF"_s);
    for (int raz = 0; raz < 2; ++raz)
        EXPECT_EQ(oplaty(), u"A00|A20|B00 = "_s);
    SAD->SetP22WalutaSADu(u"EUR"_s);
    EXPECT_EQ(oplaty(), znane);
    Stawka(Pozycja, u"D10"_s, 5);  // nothing computes this one
    Przelicz();
    EXPECT_EQ(Pozycja.P47Razem(), 516);
}

TEST_F(WartosciPozycji, WartoscStatystycznaToCoNajmniejZloty) {
    Pozycja.SetP42WartoscPozycji(0.07);
    Przelicz();
    EXPECT_EQ(Pozycja.P46WartStatystyczna(), 1);
    EXPECT_DOUBLE_EQ(Pozycja.P47WartCelna(), 0.2975);
}

TEST_F(WartosciPozycji, WartosciStandardowe) {
    Pozycja.PodstawaObliczen().WpiszDane(
        {u"TypPodstawyObl", u"KwotaZa100kg", u"KodWaluty", u"KursWaluty"}, {1, 12.34, u"EUC", 4.5});
    Korekta(u"031W"_s, u"PLN"_s, 100);
    Przelicz();
    EXPECT_DOUBLE_EQ(Pozycja.DajWartoscCelna(), 138.825);  // 30.85 at 4.5
    EXPECT_EQ(Pozycja.P46WartStatystyczna(), 131);         // at 4.25, without the correction
    EXPECT_DOUBLE_EQ(Pozycja.WartoscP42DoDruku(), 30.85);
}

TEST_F(WartosciPozycji, KorektaStatystycznaNieZmieniaWartosciCelnej) {
    Korekta(u"1STW"_s, u"PLN"_s, 100);
    Przelicz();
    EXPECT_EQ(std::pair(Pozycja.P46WartStatystyczna(), Pozycja.P47WartCelna()), std::pair(4350., 4250.));
}

TEST_F(WartosciPozycji, B05OdejmujeSurowceOdPodstawy) {
    PoUszlachetnianiu(u"B05"_s, jlBezSurowcow);
    Korekta(u"080B"_s, u"EUR"_s, 400);  // 1700 PLN
    Przelicz();
    EXPECT_EQ(Pozycja.WartoscP42DoDruku(), 600);
    EXPECT_EQ(std::tuple(Pozycja.P47WartCelna(), Pozycja.DajPodstaweCla(), Pozycja.P46WartStatystyczna()),
        std::tuple(4250., 2550., 4250.));
    Pozycja.SetKor080BPozaCena(true);
    Przelicz();
    EXPECT_EQ(std::tuple(Pozycja.P47WartCelna(), Pozycja.DajPodstaweCla(), Pozycja.P46WartStatystyczna()),
        std::tuple(5950., 4250., 5950.));
}

TEST_F(WartosciPozycji, NaprawaGwarancyjnaBezTowaruNieMaPodstawy) {
    PoUszlachetnianiu(u"B02"_s, jlBezSurowcow);
    Korekta(u"080B"_s, u"EUR"_s, 400);
    Przelicz();
    EXPECT_EQ(Pozycja.DajPodstaweCla(), 4250);
    Pozycja.SetNaprGwarBezTow(true);
    EXPECT_EQ(Pozycja.DajPodstaweCla(), 0);
}

TEST_F(WartosciPozycji, CloZaSurowceSchodziZKolejnychWierszy) {
    PoUszlachetnianiu({}, jlBezClaZaSurowce);
    Pozycja.SetP47CloZaSurowce(150);
    Stawka(Pozycja, u"A00"_s, 2);  // 85
    Pozycja.P47Oplaty().Dodaj().WpiszDane({u"Typ", u"Kwota", u"MP"}, {u"A20", 80, u"H"});
    for (int raz = 0; raz < 2; ++raz) {
        Przelicz();
        EXPECT_EQ(Spis(Pozycja.P47Oplaty(), {u"Kwota", u"KwotaSur"}), u"0 85|15 80"_s);
    }
    EXPECT_TRUE(Pozycja.P47Oplaty()[0]->UkryjStawke());
    EXPECT_FALSE(Pozycja.P47Oplaty()[1]->UkryjStawke());

    // In the order of the printed lines, whatever the order that they were typed in.
    Stawka(Pozycja, u"A00"_s, 1, u"Z"_s);
    Pozycja.P47Oplaty().Dodaj().WpiszDane({u"Typ", u"Kwota", u"MP"}, {u"A20", 200, u"H"});
    Przelicz();
    const QString oplaty = Oplaty(Pozycja);
    EXPECT_EQ(Pozycja.P47Razem(), 258);  // 128 of A00 went, and 22 of A20
    Przelicz();
    EXPECT_EQ(Oplaty(Pozycja), oplaty);
}

TEST_F(WartosciPozycji, ZerowanieOplatZostawiaWartoscIOdswiezaZestaw) {
    Stawka(Pozycja, u"A00"_s, 10);
    Pozycja.OdswiezWartStat(false);
    ASSERT_EQ(SAD->ZestawySADu().SumaNalCelnych(), 425);
    SAD->ZerujDaneOplat(false);
    EXPECT_EQ(Spis(SAD->Pozycje(), {u"P46WartStatystyczna", u"P47Razem"}), u"4250"_s);
    EXPECT_EQ(SAD->ZestawySADu().SumaNalCelnych(), 0);
}

TEST_F(WartosciPozycji, ImportH7) {
    SAD->P1Kontekst().SetTypH6H7(2);
    Korekta(u"031W"_s, u"USD"_s, 10);
    Korekta(u"021W"_s, u"PLN"_s, 17);  // 4 EUR
    Przelicz();
    EXPECT_EQ(Pozycja.P47WartCelna(), 4307);  // 1004 EUR and 10 USD
    EXPECT_EQ(Linie(Pozycja.P44DodInfo().TrescDoDruku44()),
        u"koszty transp. i ubezp.: 10.00 USD|inne korekty, doliczane do wartości: 4.00 EUR||||PLN"_s);
    Korekta(u"033W"_s, u"EUR"_s, 2);
    SAD->OdswiezObliczenia();
    EXPECT_EQ(Pozycja.P44DodInfo().TrescDoDruku44().Wartosc[0], u"koszty transp. i ubezp.: 48.50 PLN"_s);
    const TSADWartosciH7& h7 = Pozycja.P44DodInfo().WartosciH7();
    EXPECT_EQ(std::pair(h7.KosztyTransportu(), h7.WalutaKosztTransp()), std::pair(48.5, u"PLN"_s));
}

TEST_F(WartosciPozycji, TaryfaLiczyWierszeIMozeZmienicKod) {
    TTaryfaTestowa taryfa;
    QList<int> wywolania;
    taryfa.Obliczenia = [&](int kontekst, TPoz& pozycja, TListaBledowPozycji*) {
        wywolania += kontekst;
        pozycja.P47Oplaty().ZerujDane();
        for (const QString& typ : {u"A00"_s, u"B00"_s})
            Stawka(pozycja, typ, 1, u"L"_s).WpiszDane({u"Kwota", u"Automatycznie"}, {7, true});
        pozycja.P33KodTowaru().SetKodTaric(u"90"_s);
    };
    TSADTowarFakt& towar = SAD->FakturySADu().Dodaj().TowaryFakt().Dodaj();
    PozycjaZTowarami(*SAD).SkorygujOplaty(koblPrzelicz);
    EXPECT_EQ(wywolania, QList<int>({koblPrzelicz, koblOdswiez}));  // again, once the lines paid by "L" are left out
    EXPECT_TRUE(Pozycja.PominOplatyM());
    EXPECT_EQ(towar.KodCNTaric(), u"2204210090"_s);
    EXPECT_EQ(Pozycja.P47Razem(), 14);

    taryfa.JestGotowa = false;
    Przelicz();
    EXPECT_TRUE(Pozycja.OdswiezOplatyWgTaryfy());
    EXPECT_EQ(Oplaty(Pozycja), u"A00  7|B00  7"_s);

    taryfa.JestGotowa = true;
    taryfa.Obliczenia = [](int, TPoz& pozycja, TListaBledowPozycji*) {
        pozycja.P47Oplaty().UsunObiekt(0);
        ZglosBlad(u"awaria"_s);
    };
    EXPECT_THROW(Pozycja.SkorygujOplaty(koblTylkoTaryfa), Exception);
    EXPECT_EQ(Pozycja.P47Razem(), 7);
}

TEST(ProceduryPozycji, WariantIMetodaPlatnosci) {
    const struct {
        QString Procedura, Szczegoly;
        int Wariant;
        QStringView MP;
    } przypadki[] = {{u"4000"_s, {}, 0, u"L"}, {u"4051"_s, u"F44"_s, 1, u"L"}, {u"4051"_s, u"7K7,F44,8K8"_s, 2, u"L"},
        {u"4051"_s, u"F44,1L1"_s, 6, u"L"}, {u"5154"_s, {}, 8, u"D"}, {u"5154"_s, u"2K2"_s, 5, u"D"},
        {u"4000"_s, u"F01,F41"_s, 10, u"Z"}, {u"4292"_s, {}, 11, u"L"}};
    for (const auto& p : przypadki) {
        const auto sad = TBudowaSADu::Import()
                             .Kontekst({u"DoPUESC=1"_s})
                             .Procedura(p.Procedura.left(2))
                             .Pozycja({.ProceduraPoprz = p.Procedura.mid(2)})
                             .Gotowy();
        TPoz& pozycja = *sad->PozycjeSADu()[0];
        for (const QString& kod : p.Szczegoly.split(u','))
            pozycja.DodajP37Szczegoly(kod);
        EXPECT_EQ(pozycja.KtoryWariantProcSpecAIS(), p.Wariant) << &p - przypadki;
        EXPECT_EQ(pozycja.DajMPDlaOplaty0(u"B00"), p.MP.toString()) << &p - przypadki;
    }
    EXPECT_TRUE(TPoz::DajOpisWariantuProcSpecAIS(8).startsWith(u"II. Procedury"));
    EXPECT_EQ(TPoz::DajOpisWariantuProcSpecAIS(12), QString());
}

TEST(ProceduryPozycji, Szczegoly) {
    TPoz pozycja;
    for (const QString& kod : {u"F44"_s, u" "_s, u"8K8"_s, u"F44"_s, u"0V1"_s})
        pozycja.DodajP37Szczegoly(kod);
    EXPECT_EQ(pozycja.IleSzczegolowP37(), 3);
    EXPECT_EQ(pozycja.DajSzczegolP37ONr(1), u"8K8"_s);
    EXPECT_TRUE(pozycja.SaZwolnieniaZVAT());
    EXPECT_FALSE(pozycja.SaZwolnieniaZAkcyzy());
    EXPECT_FALSE(pozycja.JestP37SzczegolyInneNiz({u"f44", u"8K8", u"0V1"}));
    pozycja.UsunZP37Szczegoly(u"F44");
    EXPECT_EQ(pozycja.DajSzczegolP37ONr(0), u"8K8"_s);
    EXPECT_EQ(pozycja.DajSzczegolP37ONr(2), QString());
}

}  // namespace
