#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/sets/import_data.h"
#include "testing/customs/grouping_fixture.h"

namespace {

using TGrupowanie = TTestGrupowania;

TEST_F(TGrupowanie, SumujeWartosciIMasy) {
    Towar(A, 100.10, {TTowar::nrMasaNettoTow, TTowar::nrMasaBruttoTow}, {0.1, 1.25});
    Towar(B, 50, {TTowar::nrMasaNettoTow}, {7.0});
    NowaFaktura(u"F/2"_s, u"USD"_s);
    Towar(A, 425, {TTowar::nrMasaNettoTow}, {0.2});  // 425 * 4.00 / 4.25 = 400 EUR
    EXPECT_EQ(Pogrupuj(), u"0 1 0");
    EXPECT_EQ(Pozycja(0).P42WartoscPozycji(), 500.10);
    EXPECT_EQ(Pozycja(0).P38MasaNetto(), 0.3);
    EXPECT_EQ(Pozycja(0).P35MasaBrutto(), 1.45);
    EXPECT_EQ(Pozycja(0).P46WartStatystyczna(), 2125);  // 2125.425
    EXPECT_EQ(Pozycja(1).P46WartStatystyczna(), 213);   // 212.5
    EXPECT_EQ(TekstListy(DokumWymagPozycji(Pozycja(0)), {0, 1}), u"N935/F/1 N935/F/2");
    EXPECT_DOUBLE_EQ(SAD->ZestawySADu()[0]->P22WartoscZestawu(), 550.10);
    EXPECT_EQ(SAD->ZestawySADu()[0]->P46WartStatZestawu(), 2338);

    SAD->FakturySADu().ZerujDane();
    Pogrupuj();
    EXPECT_EQ(SAD->IlePozycjiSADu(), 0);
}

TEST_F(TGrupowanie, PrzeniesionyTowarZmieniaObiePozycjeIZabieraProcedure) {
    NowaFaktura({});  // without a number, so that only the move tells of the change
    Towar(A, 10);
    TTowar& towar = Towar(A, 20);
    Towar(C, 40);
    Pogrupuj();
    Pozycja(0).WpiszDane({TPoz::nrP37ProceduraCz2, TPoz::nrP37Szczegoly, TPoz::nrP43MetWartosc}, {u"71", u"C07", u"2"});
    Pozycja(1).SetP37ProceduraCz2(u"00"_s);
    towar.SetKodCNTow(B);
    EXPECT_EQ(Pogrupuj(), u"0 1 2");
    EXPECT_EQ(TekstListy(SAD->Pozycje(),
                  {TPoz::nrP42WartoscPozycji, TPoz::nrP37ProceduraCz2, TPoz::nrP37Szczegoly, TPoz::nrP43MetWartosc}),
        u"10/71/C07/2 20/71/C07/2 40/00//");
}

TEST_F(TGrupowanie, PoUsunieciuWpisowRecznychWracajaWpisyZFaktur) {
    Towar(A).KorektyTow().DodajNowaKorekte(u"031W"_s, u"PLN"_s, 50, false);
    Pogrupuj();
    const QString przed = SAD->GetJakoString();
    TSADPole44& pole44 = Pozycja(0).P44DodInfo();
    pole44.KorektyZrodlowe().DodajNowaKorekte(u"032W"_s, u"PLN"_s, 7, false);
    pole44.DokumWymag().DajDokument(u"N380"_s, u"X"_s);
    SAD->PozycjeSADu().UsunWpisyReczne();
    EXPECT_EQ(Pozycja(0).P46WartStatystyczna(), 425);
    EXPECT_EQ(pole44.TrescDoDruku44().Wartosc[0], QString());
    Pogrupuj();
    EXPECT_EQ(SAD->GetJakoString(), przed);
}

TEST_F(TGrupowanie, PozycjaZostajeGdyWczesniejszaRownaZniknela) {
    Towar(A).DokumTow().DajDokument(u"C601"_s, u"x"_s);
    Pogrupuj();
    Pozycja(0).P44DodInfo().DokumWymag().DajDokument(u"C601"_s, u"y"_s);  // the good no longer fits there
    Pogrupuj();
    Pozycja(0).P47Oplaty().Dodaj().SetTyp(u"A00"_s);
    Pogrupuj();
    EXPECT_EQ(Pozycja(0).P47Oplaty().IleOplat(), 1);
}

TEST_F(TGrupowanie, ZmianaKolejnosciPrzestawiaPozycje) {
    for (const QString& kod : {C, A, B, A})
        Towar(kod);
    EXPECT_EQ(Pogrupuj(), u"2 0 1 0");
    const TPoz* ostatnia = &Pozycja(2);
    Opcje().SetKolejnoscWgFaktur(true);
    EXPECT_EQ(Pogrupuj(), u"0 1 2 1");
    EXPECT_EQ(&Pozycja(0), ostatnia);
    Opcje().SetKolejnoscWgFaktur(false);
    Opcje().OpcjeSter().SetOdswiezKolejnosc(true);
    EXPECT_EQ(Pogrupuj(), u"2 0 1 0");
    EXPECT_FALSE(Opcje().GetMaWartosc(TSADOpcjeGrupow::nrOpcjeSter));
}

TEST_F(TGrupowanie, WpisyWszedzieTrafiajaDoNowychPozycjiAOpakowaniaLiczaSieRaz) {
    const auto opakowania = [&] {
        QStringList liczby;
        for (TPoz& pozycja : SAD->Pozycje())
            liczby += TekstListy(pozycja.P31ZnakiINumery().Opakowania(), {TSADOpakowanie::nrLiczbaOpak});
        return liczby.join(u' ');
    };
    Towar(B);
    Pogrupuj();
    Pozycja(0).P31ZnakiINumery().Opakowania().Dodaj().WpiszDane(
        {u"RodzOpak", u"ZnakiOpak", u"LiczbaOpak"}, {u"CT", u"X", 5});
    Pozycja(0).P31ZnakiINumery().Opakowania()[0]->SetWszedzie(true);
    Pozycja(0).P44DodInfo().DokumWymag().DajDokument(u"N705"_s, u"K"_s)->SetWszedzie(true);
    Pozycja(0).P44DodInfo().DokumWymag().DajDokument(u"N851"_s, u"R"_s);
    Pozycja(0).SetP37ProceduraCz2(u"00"_s);

    Towar(C);
    Pogrupuj();
    EXPECT_EQ(opakowania(), u"5 0");
    EXPECT_EQ(TekstListy(DokumWymagPozycji(Pozycja(0)), {0}), u"N705 N851 N935");
    EXPECT_EQ(TekstListy(DokumWymagPozycji(Pozycja(1)), {0}), u"N705 N935");
    EXPECT_EQ(Pozycja(1).P37ProceduraCz2(), u"00");

    SAD->PogrupujWgFaktur(false, true);
    EXPECT_EQ(opakowania(), u"5 0");
    EXPECT_EQ(SAD->WyzerowaneOpak, u"");

    Towar(A);
    Pogrupuj();
    EXPECT_EQ(opakowania(), u"0 5 0");
    EXPECT_EQ(SAD->ZestawySADu()[0]->P6LiczbaOpakowan(), 5);

    SAD->PogrupujWgFaktur(false, true);
    EXPECT_EQ(SAD->WyzerowaneOpak, u"CT: X");
    EXPECT_FALSE(SAD->GetMaWartosc(TSADUE::nrDokWymPom));
}

TEST_F(TGrupowanie, OdbiorcyZFakturPrzychodzaIOdchodza) {
    Zacznij(std::move(TBudowaSADu(u"A"_s).Kontekst({u"DoECS=1"_s}).Odbiorca({.Nazwa = u"Ręczny"_s})));
    for (const QString& nazwa : {u"Beta"_s, u"Alfa"_s}) {
        NowaFaktura(nazwa).Kontrahent().SetNazwa(nazwa);
        Towar(A);
    }
    NowaFaktura(u"pusta"_s).Kontrahent().SetNazwa(u"Gamma"_s);
    EXPECT_EQ(Pogrupuj(), u"1 0");
    EXPECT_EQ(TekstListy(SAD->P8Odbiorca().Firmy(), {TFirma::nrNazwa}), u"Ręczny Beta Alfa");
    EXPECT_EQ(Pozycja(0).DaneNCTS().OdbiorcaTow(), SAD->P8Odbiorca().Firmy()[2]);

    SAD->FakturySADu().UsunObiekt(1);
    EXPECT_EQ(Pogrupuj(), u"0");
    EXPECT_EQ(TekstListy(SAD->P8Odbiorca().Firmy(), {TFirma::nrNazwa}), u"Ręczny Alfa");
    EXPECT_EQ(Pozycja(0).DaneNCTS().OdbiorcaTow(), nullptr);
}

TEST_F(TGrupowanie, StatusTowarowRozdzielaOdPierwszegoRazuINieGubiPozycji) {
    Zacznij(TBudowaSADu(u"F"_s));
    Towar(A, 1, {TTowar::nrP1c}, {u"T1"});
    Towar(A, 1, {TTowar::nrP1c}, {u"T2"});
    EXPECT_EQ(Pogrupuj(), u"0 1");
    EXPECT_EQ(Pozycja(1).DaneNCTS().P1cTow(), u"T2");

    Zacznij(std::move(TBudowaSADu(u"G"_s).Kontekst({u"DoPUESC=1"_s})));
    Towar(A, 1, {TTowar::nrP1c}, {u"T2L"});
    Pogrupuj();
    Pozycja(0).P44DodInfo().InfoDod().DodajInfoGdyBrak(u"00100"_s);
    Pogrupuj();
    EXPECT_TRUE(MaInfoDod(Pozycja(0), u"00100"));
}

TEST_F(TGrupowanie, DrugieGrupowanieNiczegoNieZmienia) {
    for (const QString& typ : {u"A"_s, u"F"_s, u"H"_s}) {
        for (const bool wgFaktur : {false, true}) {
            Zacznij(std::move(TBudowaSADu(typ).Kontekst({u"DoECS=1"_s}).Procedura(typ == u"H" ? u"40"_s : u"10"_s)));
            Opcje().SetKolejnoscWgFaktur(wgFaktur);
            Opcje().SetMaxTowWPozycji(3);
            for (int nr = 0; nr < 24; ++nr) {
                if (nr % 7 == 0) NowaFaktura(QString::number(nr)).Kontrahent().SetNazwa(QString::number(nr % 2));
                Towar(nr % 3 ? A : B, nr + 0.5, {TTowar::nrMasaNettoTow}, {nr * 0.1})
                    .DokumPoprz()
                    .DajDokument(u"Z"_s, u"MRN"_s, QString::number(nr % 5));
            }
            Pogrupuj();
            const QString pierwsze = SAD->GetJakoString();
            SAD->PogrupujWgFaktur(true);
            EXPECT_EQ(SAD->GetJakoString(), pierwsze) << qPrintable(typ) << wgFaktur;
            EXPECT_EQ(SAD->Pozycje().DajSumeWartPola(TPoz::nrP42WartoscPozycji), 288);
        }
    }
}

TEST_F(TGrupowanie, PrzerwanieAlboBladZostawiaPozycjeIZestawy) {
    Zacznij(std::move(TBudowaSADu::Eksport().Kontekst({u"DoECS=1"_s, u"LiczbaPozWZest=1"_s})));
    for (const QString& kod : {A, B, C}) {
        NowaFaktura(kod).Kontrahent().SetNazwa(kod);
        Towar(kod);
    }
    Pogrupuj();
    ASSERT_EQ(SAD->ZestawySADu().GetIleObiektow(), 3);
    SAD->ZestawySADu()[2]->DaneCeliny().SetVizovoOGL(u"OGL/3"_s);
    SAD->FakturySADu()[1]->Kontrahent().SetNazwa(u"Nowa"_s);
    Towar(u"05000000"_s).SetBylyZmiany(true);
    Opcje().SetMoznaPrzerwac(true);
    const QString przed = SAD->GetJakoString();

    // Four goods, and twice four positions.
    for (int krok = 1; krok <= 12; ++krok) {
        int ilePytan = 0;
        Przerwij = [&] { return ++ilePytan == krok; };
        SAD->PogrupujWgFaktur(false, krok % 2);
        EXPECT_TRUE(Opcje().Przerwano());
        SAD->ZestawySADu();
        EXPECT_EQ(SAD->GetJakoString(), przed) << krok;
    }
    Przerwij = [&]() -> bool {
        SAD->ZestawySADu();
        ZglosBlad(u"awaria"_s);
    };
    EXPECT_THROW(SAD->PogrupujWgFaktur(false, true), Exception);
    EXPECT_EQ(SAD->GetJakoString(), przed);

    Przerwij = {};
    EXPECT_EQ(Pogrupuj(), u"1 2 3 0");
    EXPECT_FALSE(Opcje().Przerwano());
    EXPECT_EQ(SAD->ZestawySADu()[2]->DaneCeliny().VizovoOGL(), u"OGL/3");
}

// Nothing in box 44 names the invoices here.
TEST_F(TGrupowanie, TowarKtoryOdszedlNieZostajeWPozycji) {
    const auto wartosci = [&] {
        Pogrupuj();
        return TekstListy(SAD->Pozycje(), {TPoz::nrP42WartoscPozycji});
    };
    SAD->FakturySADu()[0]->SetNrFaktury({});
    for (const QString& kodCN : {A, B, B, B})
        Towar(kodCN, 100);
    NowaFaktura({});
    Towar(B, 1000);
    ASSERT_EQ(wartosci(), u"100 1300");
    Pozycja(0).SetP42WartoscPozycji(7);  // typed, in a position whose goods stay
    SAD->FakturySADu()[0]->TowaryFakt().UsunObiekt(3);
    EXPECT_EQ(wartosci(), u"7 1200");
    const auto przeniesiona = SAD->FakturySADu().WyjmijObiekt(1);
    EXPECT_EQ(wartosci(), u"7 200");

    SAD->FakturySADu()[0]->TowaryFakt().UsunObiekt(2);
    const QString zapis = SAD->GetJakoString();
    SAD = std::make_unique<TSADUE>();
    SAD->SetJakoString(zapis);
    EXPECT_EQ(wartosci(), u"7 100");
}

TEST_F(TGrupowanie, NaprawiaPowiazaniaZObuStron) {
    TTowar &a = Towar(A), &b = Towar(B);
    Pogrupuj();
    Pozycja(0).TowaryPozycji().ZerujDane();
    b.SetRefPozSADuTow(nullptr);
    EXPECT_FALSE(SAD->PrzywrocBrakujaceRef());
    EXPECT_EQ(Pozycja(0).TowaryPozycji()[0], &a);
    EXPECT_EQ(Miejsca(), u"0 1");

    a.SetRefPozSADuTow(&b);
    SAD->P1Kontekst().SetGrupujRecznie(true);
    EXPECT_FALSE(SAD->PrzywrocBrakujaceRef());
    SAD->P1Kontekst().SetGrupujRecznie(false);
    EXPECT_TRUE(SAD->PrzywrocBrakujaceRef());
    EXPECT_EQ(Miejsca(), u"0 1");
}

// ---- Entries that stand everywhere, and the register

TEST(WpisyWszedzie, WspolnaProceduraLiczySieOdPierwszejPodanej) {
    for (const auto& [procedury, wspolna] : {std::pair(u",40,40"_s, u"40"_s), {u"40,,40"_s, {}}, {u"40,71,71"_s, {}}}) {
        TBudowaSADu budowa = TBudowaSADu::Import();
        for (const QString& procedura : procedury.split(u','))
            budowa.Pozycja({.ProceduraPoprz = procedura});
        const auto sad = budowa.Gotowy();
        sad->ZapamietajWpisyWszedzie();
        EXPECT_EQ(sad->P37ProceduraCz2Pom(), wspolna) << qPrintable(procedury);
    }
}

// The first position's own goods bring an equal entry, which stands in for the common one there.
TEST(WpisyWszedzie, PrzezywajaKazdePogrupowanie) {
    const auto sad = TBudowaSADu::Import()
                         .Faktura(u"F"_s, u"PLN"_s)
                         .Towar({.KodCN = u"10000000"_s, .Wartosc = 1})
                         .Towar({.KodCN = u"20000000"_s, .Wartosc = 1})
                         .Gotowy();
    TSADTowarFakt& towar = *sad->FakturySADu()[0]->TowaryFakt()[0];
    towar.InfoDodTow().DodajInfoGdyBrak(u"3PL04"_s, u"a"_s);
    towar.DokumTow().DajDokument(u"C601"_s, u"1"_s);
    towar.DokumPoprz().DajDokument(u"X"_s, u"337"_s, u"1"_s);
    towar.SetNrKontenera(u"MSKU1"_s);
    towar.Wagony().DajWagon(u"3351"_s);
    sad->PogrupujWgFaktur();
    TSADListaPozSADu& pozycje = sad->PozycjeSADu();
    pozycje.ZapiszZmianyKontenerow(
        {.DoDodania = NowyObiekt<TSADKontener>({u"Numer", u"Wszedzie"}, {u"MSKU1", true}).get()});
    pozycje.ZapiszZmianyWagonow({.DoDodania = NowyObiekt<TSADWagon>({u"Numer", u"Wszedzie"}, {u"3351", true}).get()});
    pozycje.ZapiszZmianyInfoDod(
        {.DoDodania = NowyObiekt<TSADInfoDod>({u"KodInfo", u"TekstInfo", u"Wszedzie"}, {u"3PL04", u"a", true}).get()});
    pozycje.ZapiszZmianyDokWymag(
        {.DoDodania =
                NowyObiekt<TSADDokumPola44>({u"KodDokum", u"NrDokum", u"Wszedzie"}, {u"C601", u"1", true}).get()});
    pozycje.ZapiszZmianyDokPoprz({.DoDodania = NowyObiekt<TSADDokumPoprz>(
                                      {u"Kategoria", u"Kod", u"Numer", u"JestWszedzie"}, {u"X", u"337", u"1", true})
                                                   .get()});
    for (int raz = 0; raz < 3; ++raz) {
        sad->PogrupujWgFaktur(false, true);
        for (const TPoz& pozycja : sad->Pozycje()) {
            EXPECT_EQ(TekstListy(InfoDodPozycji(pozycja), {TSADInfoDod::nrKodInfo}), u"3PL04") << raz;
            EXPECT_EQ(TekstListy(DokumWymagPozycji(pozycja), {TSADDokumPola44::nrKodDokum}), u"C601 N935") << raz;
            EXPECT_EQ(TekstListy(DokumPoprzPozycji(pozycja), {TSADDokumPoprz::nrKod}), u"337") << raz;
            const TSADPole31& pole31 = LubPusty(pozycja.P31ZnakiINumeryLubNic());
            EXPECT_EQ(TekstListy(LubPusty(pole31.KonteneryLubNic()), {TSADKontener::nrNumer}), u"MSKU1") << raz;
            EXPECT_EQ(TekstListy(LubPusty(pole31.WagonyLubNic()), {TSADWagon::nrNumer}), u"3351") << raz;
        }
    }
}

// One comes from a good, and one stands everywhere.
TEST(WpisyWszedzie, ZnacznikBezTekstuZostawiaTekstyPozycji) {
    const auto sad = TBudowaSADu::Import()
                         .Faktura(u"F"_s, u"PLN"_s)
                         .Towar({.KodCN = u"10000000"_s, .Wartosc = 1})
                         .Towar({.KodCN = u"20000000"_s, .Wartosc = 1})
                         .Towar({.KodCN = u"30000000"_s, .Wartosc = 1})
                         .Gotowy();
    sad->FakturySADu()[0]->TowaryFakt()[0]->InfoDodTow().DodajInfoGdyBrak(u"4PL03"_s);
    sad->PogrupujWgFaktur();
    TSADListaPozSADu& pozycje = sad->PozycjeSADu();
    for (const auto& [nr, tekst] : {std::pair(0, u"a"_s), {1, u"b"_s}})
        pozycje[nr]->P44DodInfo().InfoDod().DolaczInfoDod(
            *NowyObiekt<TSADInfoDod>({u"KodInfo", u"TekstInfo"}, {u"4PL03", tekst}), false);
    pozycje.ZapiszZmianyInfoDod(
        {.DoDodania = NowyObiekt<TSADInfoDod>({u"KodInfo", u"Wszedzie"}, {u"4PL03", true}).get()});
    for (int raz = 0; raz < 2; ++raz) {
        sad->PogrupujWgFaktur(true);
        QStringList teksty;
        for (const TPoz& pozycja : sad->Pozycje())
            teksty << TekstListy(InfoDodPozycji(pozycja), {TSADInfoDod::nrKodInfo, TSADInfoDod::nrTekstInfo});
        EXPECT_EQ(teksty.join(u' '), u"4PL03/a 4PL03/b 4PL03/"_s) << raz;
    }
}

TEST(WpisyWszedzie, PytaniaOWszystkiePozycje) {
    const auto sad = NowySAD(u"F"_s, 2);
    sad->Pozycje()[0]->DaneNCTS().SetP17KrajPrzeznTow(u"DE"_s);
    sad->Pozycje()[1]->DaneNCTS().SetP17KrajPrzeznTow(u"FR"_s);
    sad->WyznaczKodyPom17();
    EXPECT_EQ(sad->KodyPom17(), u"?");

    sad->Pozycje()[0]->P44DodInfo().DokumWymagWPT().DajDokumWPT(u"380"_s, {});
    for (const QString& kod : {u"Y022"_s, u"Y023"_s})
        sad->Pozycje()[1]->P44DodInfo().DokumWymagWPT().DajDokumWPT(kod, {});
    TPoleIntList numery;
    numery.DodajWartosc(7);
    EXPECT_TRUE(sad->DajPozDokWymWPTzKodem4Cyfr(numery));
    EXPECT_EQ(numery.ListaWartosci(), u"2");
}

TEST(WpisDoRejestru, NumerujePozycjeWgZestawow) {
    const auto sad = TBudowaSADu::Eksport().Kontekst({u"LiczbaPozWZest=2"_s}).Pozycje(3).Gotowy();
    const TDateTime dzien = EncodeDate(2024, 1, 31);
    EXPECT_EQ(sad->WyznaczNrDokumCLE(2, 15, 1, dzien, true, true), u"20240131-16");
    EXPECT_EQ(sad->WyznaczNrDokumCLE(2, 15, 1, dzien, false, true), u"20240131-3");

    sad->ZestawySADu()[0]->DaneCeliny().SetVizovoOGL(u"PWD/1"_s);
    sad->ZestawySADu()[1]->DaneCeliny().SetVizovoOGL(u"ABC/123456/654321/0001"_s);
    const auto pole40 = [&](int nr) {
        using T = TSADDokumPoprz;
        return TekstListy(DokumPoprzPozycji(*sad->Pozycje()[nr]), {T::nrKod, T::nrNumer, T::nrNrVizovo});
    };
    sad->WpiszNryWpisowWRej(4, 90, 7, 1, dzien, true, false, false);
    sad->WpiszNryWpisowWRej(4, 90, 15, 1, dzien, true, false, false);
    EXPECT_EQ(pole40(1), u"CLE/20240131-15/2/PWD/1");
    EXPECT_EQ(pole40(2), u"CLE/20240131-16/3/ABC/123456/00/654321/0001");
    EXPECT_EQ(sad->Kontekst().NrWpisuWRej(), 15);
    EXPECT_EQ(sad->P1Kontekst().IDWpisowRPU().ListaWartosci(), u"90");

    sad->UsunNryWpisowWRej();
    EXPECT_EQ(pole40(2), u"");
    EXPECT_FALSE(sad->Kontekst().GetMaWartosc(TSADKontekst::nrIDRejestru));
    sad->P1Kontekst().SetTypSADu(u"F"_s);
    sad->WpiszNryWpisowWRej(4, 91, 15, 3, dzien, false, false, false);
    EXPECT_EQ(pole40(0), u"");
    EXPECT_EQ(sad->Kontekst().NrWpisuWRej(), 3);
}

TEST(WpisDoRejestru, MRNBezPowiadomieniaMusiBycZgloszeniem) {
    const auto sad = TBudowaSADu::Import().Gotowy();
    EXPECT_FALSE(sad->MoznaWpisacZMRN({}));
    sad->P1Kontekst().SetDoPUESC(true);
    EXPECT_TRUE(sad->MoznaWpisacZMRN({}));
    sad->WpiszDane({u"P1Kontekst.WymaganiePWD.Wymaga"}, {false});
    EXPECT_TRUE(sad->MoznaWpisacZMRN(u"24PL322080M0000014"_s));
    EXPECT_FALSE(sad->MoznaWpisacZMRN(u"24PL322080D0000014"_s));
    EXPECT_FALSE(sad->MoznaWpisacZMRN(u"24PL322080M"_s));
}

}  // namespace
