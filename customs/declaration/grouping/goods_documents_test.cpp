#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/records/document_links.h"
#include "testing/customs/grouping_fixture.h"
#include "testing/customs/position_samples.h"

namespace {

using TDokumenty = TTestGrupowania;

QString Kody(const TListaBazowa& lista) { return TekstListy(lista, {0}); }
QString KodyINumery(const TListaBazowa& lista) { return TekstListy(lista, {0, 1}); }

TEST_F(TDokumenty, PozwoleniaTrafiajaDoTowarowZIchIlosciami) {
    const TJednostkiTestowe jednostki;
    TTowar& towar = Towar(A, 1, {TTowar::nrIloscTow, TTowar::nrJednMiary}, {2.5, u"tuzin"});
    Pogrupuj();
    TSADListaDokumPola44& dokumenty = Pozycja(0).P44DodInfo().DokumWymag();
    dokumenty.DajDokument(u"C601"_s, u"1"_s);
    dokumenty.DajDokument(u"C601"_s, u"2"_s)->SetWgFaktur(true);
    dokumenty.DajDokument(u"C019"_s, u"3"_s);
    SAD->PrzepiszDokZIlosciaDoTowFaktur();
    EXPECT_EQ(KodyINumery(dokumenty), u"C601/2 N935/F/1");
    EXPECT_EQ(TekstListy(towar.DokumTow(), {0, 1, 3, 4}), u"C019/3/NAR/30 C601/1/NAR/30");

    EXPECT_TRUE(SAD->UsunWszystkieDokumOKodzieZTowarow(u"C019"_s));
    EXPECT_FALSE(SAD->UsunWszystkieDokumWymagOKodzie(u"C019"_s, true));
    EXPECT_TRUE(SAD->UsunWszystkieDokumWymagOKodzie(u"C601"_s, true));
    EXPECT_TRUE(Pozycja(0).BylyZmiany());

    towar.DokumTow().DajDokument(u"C601"_s, u"4"_s);  // typed, without a quantity
    towar.SetBylyZmiany(true);
    Pogrupuj();
    EXPECT_EQ(TekstListy(towar.DokumTow(), {0, 1, 3, 4}), u"C601/1/NAR/30 C601/4//");
}

TEST_F(TDokumenty, WyliczonaIloscPozwoleniaIdzieZaTowaremAWpisanaZostaje) {
    TJednostkiTestowe jednostki;
    const auto towar = [&]() -> TTowar& { return *SAD->FakturySADu()[0]->TowaryFakt()[0]; };
    const auto pozwolenie = [&](std::optional<double> ilosc, const QString& jednostka) {
        towar().SetMaWartosc(TTowar::nrIloscTow, false);
        if (ilosc) towar().SetIloscTow(*ilosc);
        towar().SetJednMiary(jednostka);
        towar().SetBylyZmiany(true);
        const QString zapis = SAD->GetJakoString();  // what was computed is known as such in stored data too
        SAD = std::make_unique<TSADUE>();
        SAD->SetJakoString(zapis);
        Pogrupuj();
        return TekstListy(DokumWymagPozycji(Pozycja(0)), {TSADDokumPola44::nrIloscDokum, TSADDokumPola44::nrJmDokum});
    };
    for (const bool wPozwoleniu : {true, false}) {
        Zacznij(std::move(TBudowaSADu::Import().Procedura(u"51"_s)));
        SAD->FakturySADu()[0]->SetNrFaktury({});
        Towar(A, 1, {TTowar::nrJednMiary, TTowar::nrJednUzup}, {u"kg", u"szt."});
        TSADDokumPola44 dokument;
        dokument.WpiszDane({u"KodDokum", u"NrDokum"}, {u"C601", u"1"});
        if (wPozwoleniu) {
            towar().WpiszDokWymZIloscia(dokument, TSADUE::DajPrecyzjeIlosciDokWym(), &jednostki);
        } else {
            towar().DokumTow().DolaczDokum(dokument, false);
            towar().WyznaczIloscWgPozw(&jednostki, true);
        }

        EXPECT_EQ(pozwolenie(3, u"kg"_s), u"3/KGM");
        EXPECT_EQ(pozwolenie(0.1, u"t"_s), u"100/KGM");
        EXPECT_EQ(pozwolenie({}, u"t"_s), u"/");
        EXPECT_EQ(pozwolenie(2, u"tuzin"_s), u"24/NAR");
        EXPECT_EQ(pozwolenie(2, u"rolka"_s), wPozwoleniu ? u"2/NAR" : u"/");  // an unknown unit
        EXPECT_EQ(pozwolenie(2, u"kg"_s), u"2/KGM");
        if (wPozwoleniu)
            towar().DokumTow()[0]->SetIloscDokum(1.5);
        else
            towar().SetIloscWgPozw(1.5);
        EXPECT_EQ(pozwolenie(7, u"szt."_s), u"1.5/KGM");
    }
}

TEST_F(TDokumenty, WpisyRecznePrzezywajaGrupowanieZaZgoda) {
    struct TPrzypadek {
        QList<TOdpowiedz> Odpowiedzi;
        bool Dalej, Pole40, Pole44;
    };
    for (const bool tranzyt : {false, true}) {
        for (const TPrzypadek& p :
            {TPrzypadek{{odpAnuluj}, false, false, false}, {{odpTak, odpAnuluj}, false, false, false},
                {{odpTak, odpNie}, true, true, false}, {{odpNie, odpTak}, true, false, true}}) {
            Zacznij(TBudowaSADu(tranzyt ? u"F"_s : u"H"_s));
            Towar(A).DokumPoprz().DajDokument(u"Z"_s, u"MRN"_s, u"M"_s);
            Pogrupuj();
            if (tranzyt) {
                Pozycja(0).P40DokumPoprz().DokumPoprzWPT().DajDokument(u"T1"_s, u"1"_s);
                Pozycja(0).P44DodInfo().DokumWymagWPT().DajDokumWPT(u"730"_s, u"2"_s);
                Pozycja(0).P44DodInfo().InfoDodWPT().DajInfDodWPT(u"DG0"_s);
            } else {
                Pozycja(0).P40DokumPoprz().DokumPoprz().DajDokument(u"X"_s, u"337"_s, u"1"_s);
                Pozycja(0).P44DodInfo().DokumWymag().DajDokument(u"N730"_s, u"2"_s);
                Pozycja(0).P44DodInfo().InfoDod().DodajInfoGdyBrak(u"00100"_s);
            }
            Odpowiedzi = p.Odpowiedzi;
            EXPECT_EQ(SAD->SpytajCzyPrzeniescDokReczne(), p.Dalej);
            SAD->PogrupujWgFaktur(false, true);
            const auto ile = [&](QStringView sciezka) {
                return static_cast<TListaBazowa*>(
                    Pozycja(0).PoleONazwie(sciezka.toString() + (tranzyt ? u"WPT"_s : QString()), true))
                    ->GetIleObiektow();
            };
            EXPECT_EQ(ile(u"P40DokumPoprz.DokumPoprz"), 1 + p.Pole40) << tranzyt;
            EXPECT_EQ(ile(u"P44DodInfo.DokumWymag"), 1 + p.Pole44) << tranzyt;
            EXPECT_EQ(ile(u"P44DodInfo.InfoDod"), p.Pole44) << tranzyt;
        }
    }
}

TEST_F(TDokumenty, IloscDokumentuDzieliSieNaTowaryIWracaCala) {
    Towar(A, 1, {TTowar::nrMasaNettoTow}, {1});
    Towar(A, 1, {TTowar::nrMasaNettoTow}, {2});
    Pogrupuj();
    TWiazanieSkladDok& skan = SAD->DokumPowiazane().ListaWiazanSkladDok().Dodaj();
    TSADListaDokumPoprz& poprzednie = Pozycja(0).P40DokumPoprz().DokumPoprz();
    poprzednie.DajDokument(u"X"_s, u"337"_s, u"1"_s).SetDokumPowiaz(&skan);
    poprzednie[0]->WpiszDane(
        {u"JM", u"Ilosc", u"Opakowanie.RodzOpak", u"Opakowanie.LiczbaOpak"}, {u"KGM", 30, u"CT", 7});
    TSADListaDokumPola44& wymagane = Pozycja(0).P44DodInfo().DokumWymag();
    wymagane.DajDokument(u"A004"_s, u"2"_s)->SetDokumPowiaz(&skan);
    wymagane[0]->WpiszDane({u"JmDokum", u"IloscDokum"}, {u"KGM", 30});
    for (int raz = 0; raz < 2; ++raz) {
        // What has come from the goods is the user's again, as after a correction.
        Pozycja(0).P40DokumPoprz().DokumPoprz()[0]->SetJestWgFaktur(false);
        Pozycja(0).P44DodInfo().DokumWymag()[0]->SetWgFaktur(false);
        Odpowiedzi = {odpTak, odpTak};
        EXPECT_TRUE(SAD->SpytajCzyPrzeniescDokReczne());
        SAD->PogrupujWgFaktur(false, true);
        const TSADListaDokumPoprz& poprzedniePoz = DokumPoprzPozycji(Pozycja(0));
        const TSADListaDokumPola44& wymaganePoz = DokumWymagPozycji(Pozycja(0));
        EXPECT_EQ(Spis(poprzedniePoz, {u"Kod", u"Ilosc", u"Opakowanie.LiczbaOpak"}), u"337 30 7"_s);
        EXPECT_EQ(Spis(wymaganePoz, {u"KodDokum", u"IloscDokum"}), u"A004 30|N935"_s);
        EXPECT_EQ(poprzedniePoz[0]->DokumPowiaz(), &skan);
        EXPECT_EQ(wymaganePoz[0]->DokumPowiaz(), &skan);
    }
    const TSADListaRefTowFakt& towary = TowaryWPozycji(Pozycja(0));
    EXPECT_EQ(towary[1]->DokumPoprz()[0]->Ilosc() + towary[0]->DokumTow()[0]->IloscDokum(), 30);
}

TEST_F(TDokumenty, OpisOgolnyPochodziZZarejestrowanych) {
    TOpisyTowarowTestowe opisy;
    opisy.Opisy = {{u"1"_s, {u"jedyny"_s}}, {u"2"_s, {u"alfa"_s, u"beta"_s, u"gamma"_s}}};
    Opcje().SetOpisWgOpisyTow(true);
    struct TPrzypadek {
        QString Kod, WgBazy, Tresc;
        bool BezOkien;
        QString Opis;
        bool Zmiana;
    };
    for (const TPrzypadek& p : {TPrzypadek{B, u"beta"_s, u"alfa"_s, false, u"beta"_s, false},
             {A, u"stary"_s, {}, true, u"jedyny"_s, true}, {B, {}, u"alfa \r\nreszta"_s, true, u"alfa"_s, false},
             {B, u"stary"_s, u"inny"_s, true, {}, true}, {B, {}, {}, false, u"gamma"_s, true}}) {
        TPoz& pozycja = SAD->PozycjeSADu().Dodaj();
        pozycja.P33KodTowaru().SetKodCN(p.Kod);
        pozycja.P31ZnakiINumery().WpiszDane({u"OpisWgBazyOpisow", u"OpisTowaru"}, {p.WgBazy, p.Tresc});
        Opcje().SetBezOkienDialog(p.BezOkien);
        SAD->WyznaczOpisOgolny(pozycja, &Towar(p.Kod));
        EXPECT_EQ(pozycja.OpisWgFaktur().OpisOgolny(), p.Opis);
        EXPECT_EQ(pozycja.OpisWgFaktur().IleZajete(), p.Opis.size() + 1);
        EXPECT_EQ(pozycja.P31ZnakiINumery().OpisWgBazyOpisow(), p.Opis);
        EXPECT_EQ(pozycja.BylyZmiany(), p.Zmiana) << qPrintable(p.Opis);
    }
    const int pytania = opisy.IlePytan;
    SAD->DajOpisyWgKoduCN(Pozycja(0).DajKodCNTaricPozycji());
    EXPECT_EQ(opisy.IlePytan, pytania);
}

TEST_F(TDokumenty, ZaDlugaNazwaMa105Znakow) {
    Towar(A).SetNazwaPolska(QString(104, u'a'));
    EXPECT_FALSE(SAD->SaZaDlOpisyTow());
    Towar(A).SetNazwaPolska(QString(105, u'a'));
    EXPECT_TRUE(SAD->SaZaDlOpisyTow());
    SAD->P1Kontekst().SetGrupujRecznie(true);
    EXPECT_FALSE(SAD->SaZaDlOpisyTow());
}

TEST(KrajPochodzenia, EksportWymagaGoTylkoCzasem) {
    struct TPrzypadek {
        QString Kontekst, Szczegol;
        bool Wymagany;
    };
    for (const TPrzypadek& p :
        {TPrzypadek{u"DoECS=0"_s, {}, true}, {u"GrupujRecznie=1"_s, {}, true}, {u"^P37ProceduraCz1=77"_s, {}, true},
            {u"Dekl2=A"_s, u"E51"_s, true}, {u"Dekl2=A"_s, u"F61"_s, false}, {u"Dekl2=B"_s, u"E51"_s, false}}) {
        const auto sad =
            TBudowaSADu::Eksport().Kontekst({u"DoECS=1"_s, p.Kontekst}).Pozycja({.Szczegol = p.Szczegol}).Gotowy();
        sad->P1Kontekst().SetPodtypSADu(sad->Kontekst().Dekl2());
        EXPECT_EQ(sad->KrajPochWymagany(), p.Wymagany) << qPrintable(p.Kontekst + p.Szczegol);
    }
}

TEST_F(TDokumenty, KonwersjaBierzeTylkoKodyZeSlownikow) {
    TTowar& towar = Towar(A);
    for (const QString& kod : {u"N0380"_s, u"N999"_s, u"C380"_s})
        towar.DokumTow().DajDokument(kod, u"1"_s);
    towar.DokumPoprz().DajDokument(u"Z"_s, u"T1"_s, u"P"_s);
    TSADPole44& pole44 = SAD->PozycjeSADu().Dodaj().P44DodInfo();
    TSADDokumPola44& wszedzie = *pole44.DokumWymag().DajDokument(u"N002"_s, u"2"_s);
    wszedzie.SetWszedzie(true);
    wszedzie.SetUwagiDokum(u"uwaga"_s);
    const int id = wszedzie.IDDokum();
    pole44.DokumWymagWPT().DajDokumWPT(u"380"_s, u"3"_s).SetWgFaktur(true);
    EXPECT_FALSE(SAD->KonwertujDokWymDoWPT());

    TSlownikiTestowe slowniki;
    slowniki.Wpisy = {{90, u"380", {}}, {90, u"2", {}}, {34, u"N002", {}}, {34, u"N380", {}}, {35, u"T1", {}}};
    EXPECT_TRUE(SAD->KonwertujDokWymDoWPT());
    EXPECT_EQ(Kody(towar.DokumTow()), u"C380 N999");
    EXPECT_EQ(KodyINumery(towar.DokumTowWPT()), u"380/1");
    EXPECT_EQ(KodyINumery(pole44.DokumWymagWPT()), u"2/2 380/3");

    EXPECT_TRUE(SAD->KonwertujDokWPTDoWym());
    EXPECT_EQ(Kody(towar.DokumTow()), u"C380 N380 N999");
    EXPECT_EQ(Kody(pole44.DokumWymagWPT()), u"380");
    EXPECT_EQ(TekstListy(pole44.DokumWymag(), {0, TSADDokumPola44::nrUwagiDokum}), u"N002/uwaga");
    EXPECT_TRUE(pole44.DokumWymag()[0]->Wszedzie());
    EXPECT_EQ(pole44.DokumWymag()[0]->IDDokum(), id);

    EXPECT_TRUE(SAD->KonwertujDokPoprzDoWPT());
    EXPECT_EQ(KodyINumery(towar.DokPoprzWPT()), u"T1/P");
}

TEST_F(TDokumenty, DokumentyImportoweStajaSieZZZ) {
    const std::pair<void (TSADUE::*)(), QString> przypadki[] = {
        {&TSADUE::PrzeniesZZZIMzPola40do40, u"PozycjeSADu[0].P40DokumPoprz.DokumPoprzWPT"_s},
        {&TSADUE::PrzeniesZZZIMzPola40do44, u"PozycjeSADu[0].P44DodInfo.DokumWymagWPT"_s},
        {&TSADUE::PrzeniesZZZIMzPola40doDokWymWPTTow, u"FakturySADu[0].TowaryFakt[1].DokumTowWPT"_s},
        {&TSADUE::PrzeniesZZZIMzPola40doDokPoprzWPTTow, u"FakturySADu[0].TowaryFakt[1].DokPoprzWPT"_s}};
    for (const auto& [przenies, dokad] : przypadki) {
        Zacznij(TBudowaSADu::Import());
        Towar(A).DokumPoprz().DajDokument(u"Z"_s, u"MRN"_s, u"1"_s);
        Towar(A).DokumPoprz().DajDokument(u"Z"_s, u"ZZZ"_s, u"3"_s, u"EX"_s);
        Pogrupuj();
        Pozycja(0).P40DokumPoprz().DokumPoprz().DajDokument(u"Z"_s, u"ZZZ"_s, u"2"_s, u"IM"_s);
        EXPECT_TRUE(SAD->SaDokumZZZIMlubMRNwPolu40());
        ((*SAD).*przenies)();
        EXPECT_EQ(KodyINumery(*static_cast<TListaBazowa*>(SAD->PoleONazwie(dokad, true))), u"ZZZ/1 ZZZ/2");
        EXPECT_EQ(TekstListy(DokumPoprzPozycji(Pozycja(0)), {TSADDokumPoprz::nrNumer}), u"3");
    }
}

TEST_F(TDokumenty, SADZBuforaLaczyFakturyAWpisyZostawiaPrzyIchTowarach) {
    TSADUE wynik;
    wynik.UtworzSADZBuf();
    for (const QString& kod : {A, B}) {
        Zacznij(std::move(TBudowaSADu::Import().Kontekst({u"RodzajSADu=2"_s, u"GUIDSADu=stary"_s})));
        Towar(kod, 100);
        auto fracht = std::make_unique<TSADRozbicie>();
        fracht->WpiszDane({u"KodKorekty", u"WalutaKorekty", u"WartKorekty", u"RozbijWg"}, {u"031W", u"PLN", 25.0, 1});
        TSADFakturaTransp& transportowa = SAD->FakturyTransp().Dodaj();
        transportowa.WpiszDane({u"NrFaktury", u"KodDokWym"}, {u'T' + kod.left(1), u"N380"});
        fracht->SetFakturaTransp(&transportowa);
        bool brakMas = false;
        SAD->DodajRozbicie(std::move(fracht), brakMas);
        Pozycja(0).P31ZnakiINumery().Kontenery().DolaczKontener(u'K' + kod.left(1), false).SetWszedzie(true);
        Pozycja(0).P44DodInfo().DokumWymag().DajDokument(u"N705"_s, kod.left(1))->SetWszedzie(true);
        if (kod == B) {
            SAD->SetP24RodzTransakcji(u"11"_s);
            SAD->SetP37ProceduraCz1(u"42"_s);
            SAD->P22KursyWalut().DopiszKurs(u"GBP"_s, 5, 1);
            SAD->P2Nadawca().Firmy().Dodaj().SetNazwa(u"Drugi"_s);
            SAD->SetP22WalutaSADu(u"USD"_s);
            SAD->FakturySADu()[0]->SetWalutaFaktury({});
            SAD->FakturySADu()[0]->Towary()[0]->SetWartoscTow(106.25);  // 425 PLN, as the other one
        }
        wynik.DolaczDoSADZBuf(*SAD, kod == A);
    }
    SAD.reset();
    wynik.ZamknijSADZBuf();

    ASSERT_EQ(wynik.IlePozycjiSADu(), 2);
    for (const int nr : {0, 1}) {
        TPoz& pozycja = *wynik.Pozycje()[nr];
        EXPECT_EQ(KodyINumery(DokumWymagPozycji(pozycja)), u"N380/T%1 N705/%1 N935/F/1"_s.arg(nr + 1));
        EXPECT_EQ(Kody(pozycja.P31ZnakiINumery().Kontenery()), u"K%1"_s.arg(nr + 1));
        EXPECT_EQ(pozycja.P46WartStatystyczna(), 450);  // 100 * 4.25 + 25
    }
    EXPECT_EQ(wynik.Kontekst().RodzajSADu(), rsadZwykly);
    EXPECT_EQ(wynik.Kontekst().GUIDSADu().size(), 22);
    EXPECT_EQ(wynik.P37ProceduraCz1() + wynik.P24RodzTransakcji(), u"4011");
    EXPECT_EQ(Kody(wynik.P22KursyWalut()), u"EUR GBP USD");
    EXPECT_EQ(wynik.P2Nadawca().Firmy().GetIleObiektow(), 2);
    EXPECT_EQ(wynik.P8Odbiorca().Firmy().GetIleObiektow(), 1);
}

}  // namespace
