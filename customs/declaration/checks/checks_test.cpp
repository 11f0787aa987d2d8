#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/records/error_codes.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/customs/position_samples.h"
#include "testing/customs/random_declaration.h"
#include "testing/station.h"

namespace {

class Sprawdzenia : public TStanowisko {
protected:
    TKursyTestowe Kursy;
    TListaBledowPozycji Bledy;
};

TEST_F(Sprawdzenia, OpcjeLiczaSieTylkoZWielkimT) {
    TSADUE sad, kopia;
    sad.OdczytajOpcjeUzytkownika();
    EXPECT_TRUE(sad.OpcjeUzytkownika.NieDrukPWDPoleBSADUzup);

    TUstawieniaTestowe ustawienia;
    ustawienia.Wartosci = {{u"KontekstUzyt.opBezMPZwPodlicz"_s, u"T"_s}, {u"KontekstUzyt.opcBrakOstrzezCRN"_s, u"t"_s},
        {u"KontekstUzyt.opcBrakUpowaznieniaJako"_s, u"2"_s}, {u"WylaczSprStatusowVAT"_s, u"T"_s}};
    sad.OdczytajOpcjeUzytkownika(true);
    EXPECT_FALSE(sad.OpcjeUzytkownika.BezMPZwPodlicz);
    sad.OdczytajOpcjeUzytkownika();
    sad.OpcjeUzytkownika.WeryfPrzesylkiWOndrav = true;
    kopia.KopiujOpcjeUzytkownika(sad);
    const TOpcjeUzytkownikaSADu& opcje = kopia.OpcjeUzytkownika;
    EXPECT_TRUE(opcje.BezMPZwPodlicz && opcje.PominWeryfVat);
    EXPECT_FALSE(opcje.BrakOstrzezCRN || opcje.WeryfPrzesylkiWOndrav);
    EXPECT_EQ(opcje.BrakUpowaznieniaJako, 2);
}

TEST_F(Sprawdzenia, PodliczeniaObejmujaJedenZestaw) {
    TBudowaSADu budowa = TBudowaSADu::Import();
    budowa.Zestawy(1).Oplata(u"A00"_s, 100, u"H"_s).Pozycja().Oplata(u"A00"_s, 7, u"H"_s);
    const auto sad = budowa.Oplata(u"A20"_s, 3, {}).Oplata(u"B00"_s, 20, u"Z"_s).Gotowy();
    for (const bool bezZ : {false, true}) {
        sad->OpcjeUzytkownika.BezMPZwPodlicz = bezZ;
        sad->WyznaczPodliczBIS(1);
        EXPECT_EQ(Spis(sad->PodliczeniaBIS().Oplaty(), {u"Typ"}), bezZ ? u"A00"_s : u"A00|B00"_s);
        EXPECT_EQ(sad->PodliczeniaBIS().SumaOplat(), bezZ ? 7 : 27);
    }
}

TEST_F(Sprawdzenia, ZalacznikNumerujePozycjeWZestawie) {
    const auto sad = TBudowaSADu::Import().Zestawy(2).DokumentPoprz(u"X"_s, u"1"_s, u"A"_s).Gotowy();
    sad->Pozycje()[1]->P40DokumPoprz().SetWgZalacznika(true);
    EXPECT_EQ(sad->ZalacznikDoPol(0), QString());
    EXPECT_TRUE(sad->ZalacznikDoPol(1).startsWith(u"\u00A0Pozycja towarowa nr 1. Załącznik do pola 40\rX-1-A"));
}

TEST_F(Sprawdzenia, TypyImportu) {
    const auto sad = TBudowaSADu::Import().Kontekst({u"Dekl2=C"_s}).Gotowy();
    EXPECT_FALSE(sad->SADImpTypu({tsiBrak, tsiZwykly, tsiUprZPozwl, tsiUprBezPozw, tsiUzup, tsiH7USZ}));
    sad->PozycjeSADu().Dodaj().P44DodInfo().DokumWymag().DajDokument(u"C513"_s, u"1"_s);
    EXPECT_TRUE(sad->SADImpTypu({tsiZwykly, tsiUprZPozwl}));
    EXPECT_FALSE(TBudowaSADu::Eksport().Gotowy()->SADImpTypu({tsiZwykly}));
}

TEST_F(Sprawdzenia, NadawcaRownyOdbiorcyToJedenBlad) {
    TBudowaSADu::Import().Gotowy()->PorownajPola2_8(Bledy);
    EXPECT_EQ(Bledy.IleBledow(), 0);
    const TFirmaTestowa a = {.Nazwa = u"A"_s}, b = {.Nazwa = u"B"_s};
    TBudowaSADu::Import().Nadawca(a).Nadawca(b).Odbiorca(b).Odbiorca(a).Gotowy()->PorownajPola2_8(Bledy);
    EXPECT_EQ(Bledy.IleBledow(), 1);
    EXPECT_TRUE(Bledy.JestBlad(bsIdentNadOdb, 2));
}

TEST_F(Sprawdzenia, RozniceWobecKartotekiSaWymienione) {
    TKartotekiTestowe kartoteki;
    const auto sad = TBudowaSADu::Import().Z({u"P8Odbiorca.Firmy[0].Skrot"}, {u"MLYN"}).Gotowy();
    const TFirma& odbiorca = *sad->P8Odbiorca().Firmy()[0];
    TFirma& wKartotece = kartoteki.Firmy.Dodaj();
    wKartotece.KopiujDanePrzodkow(odbiorca);
    sad->PorownajPola2_8_ZBazaFirm(Bledy);
    EXPECT_EQ(Bledy.IleBledow(), 0);

    wKartotece.WpiszDane({u"Miasto", u"VatNaDekl"}, {u"Sopot", true});
    sad->PorownajPola2_8_ZBazaFirm(Bledy);
    ASSERT_TRUE(Bledy.JestBlad(bsInneDanePola8NizwBF, 8));
    EXPECT_EQ(Bledy.SaBledy()->OpisBledu(),
        u"dane firmy Młyn Żytni sp. z o.o. w polu 8 są inne niż w bazie firm: %1, %2 (popraw dane)"_s.arg(
            odbiorca.NazwaEdycjiPolaNr(TFirma::nrMiasto), odbiorca.NazwaEdycjiPolaNr(TFirma::nrVatNaDekl)));
}

TEST_F(Sprawdzenia, IdentyfikatoryDlaHosta) {
    const auto sad = TBudowaSADu::Import()
                         .Z({u"P1Kontekst.IDSADu", u"P8Odbiorca.Firmy[0].GUIDFirmy", u"P2Nadawca.Firmy[0].GUIDFirmy"},
                             {12, u"odb", u"nad"})
                         .Gotowy();
    EXPECT_EQ(sad->DajIdentDlaUpow() + sad->DajGUIDFirmyDlaSymboli(), u"SAD nr 12odb"_s);
    sad->ZestawySADu()[0]->WpiszDane({u"DaneCeliny.VizovoID", u"DaneNCTS.MRN"}, {u"ID", u"MRN"});
    EXPECT_EQ(sad->DajIdentDlaUpow(), u"SAD nr 12 (ID)"_s);
    sad->P1Kontekst().SetTypSADu(u"F"_s);
    EXPECT_EQ(sad->DajIdentDlaUpow() + sad->DajGUIDFirmyDlaSymboli(), u"SAD nr 12 (MRN)nad"_s);
}

TEST_F(Sprawdzenia, FakturyTransportoweBezKorekty) {
    TSADUE sad;
    sad.KorektyZbiorcze().Dodaj().SetFakturaTransp(&sad.FakturyTransp().Dodaj());
    EXPECT_FALSE(sad.SaNieuzywaneFaktTransp());
    sad.FakturyTransp().Dodaj().SetNrFaktury(u"T/2"_s);
    TStringList lista;
    EXPECT_TRUE(sad.SaNieuzywaneFaktTransp() && sad.SaNieuzywaneFaktTransp(&lista));
    EXPECT_EQ(lista.Count(), 1);
}

TEST_F(Sprawdzenia, AkcyzaPoGodzinachIPrzepelnionyWPR1) {
    TTaryfaTestowa taryfa;
    taryfa.Towary[u"22030001"_s].Akcyza = true;
    const auto sad = TBudowaSADu::Eksport().Pozycja().InfoDod(u"3PL01"_s).Pozycja({.KodCN = u"22030001"_s}).Gotowy();
    QString kod;
    EXPECT_TRUE(sad->SADzAkcyzaPoGodzUrzed(kod));
    EXPECT_EQ(kod, u"22030001"_s);

    sad->Pozycje()[1]->DaneWPR1().PC48SwiadRefun().DajLubDodaj(20);
    EXPECT_FALSE(sad->WPR1MaBledy(Bledy, false));
    sad->P1Kontekst().SetJestWPR1(true);
    EXPECT_TRUE(sad->WPR1MaBledy(Bledy, false));
    EXPECT_TRUE(Bledy.JestBladPoz(2, bsWPR1ZaDuzoWPoluC48, TypBleduZwykly, 48));
}

TEST_F(Sprawdzenia, OpcjaPola47ZmieniaSieWgPewnosci) {
    const auto sad = TBudowaSADu::Import().Oplata(u"B00"_s, 5, u"M"_s).Gotowy();
    sad->Pozycje()[0]->SetPominOplatyM(true);
    sad->UstawOpcjePola47(false);
    EXPECT_TRUE(sad->Pozycje()[0]->PominOplatyM());
    sad->UstawOpcjePola47(true);
    EXPECT_FALSE(sad->Pozycje()[0]->PominOplatyM());
}

TEST_F(Sprawdzenia, PrzeliczenieFakturIZmianaGrupowania) {
    const auto sad = TBudowaSADu::Import()
                         .Waluta(u"EUR"_s, 4)
                         .Faktura(u"A"_s, u"USD"_s)
                         .Towar({.KodCN = u"84713000"_s, .Wartosc = 100})
                         .Faktura(u"B"_s, u"EUR"_s)
                         .Towar({.KodCN = u"84713000"_s, .Wartosc = 7})
                         .Gotowy();
    QString uwagi;
    EXPECT_THROW(sad->SkorygujWalutyFaktur(uwagi, -1), Exception);
    sad->SkorygujWalutyFaktur(uwagi, 0.5);
    EXPECT_EQ(uwagi, u"\r- zmieniono walutę faktur SAD-u z USD na EUR,\r  wartości zostały przeliczone"_s);
    ASSERT_EQ(Spis(sad->Pozycje(), {u"P42WartoscPozycji"}), u"57"_s);

    sad->ZmienTypGrupowania(true, uwagi);
    EXPECT_EQ(Spis(DokumWymagPozycji(*sad->Pozycje()[0]), {u"NrDokum", u"WgFaktur"}), u"A|B"_s);
    sad->Pozycje()[0]->SetP42WartoscPozycji(1);
    sad->ZmienTypGrupowania(false, uwagi);
    EXPECT_EQ(Spis(sad->Pozycje(), {u"P42WartoscPozycji"}), u"57"_s);
}

TEST_F(Sprawdzenia, FakturyWKilkuWalutachIdaKazdaPoSwoimKursie) {
    const auto sad = TBudowaSADu::Import()
                         .Waluta(u"EUR"_s, 4)
                         .Kurs(u"JPY"_s, 2, 100)
                         .Faktura(u"A"_s, u"JPY"_s)
                         .Towar({.KodCN = u"84713000"_s, .Wartosc = 20000})
                         .Faktura(u"B"_s, u"CHF"_s)
                         .Towar({.KodCN = u"84713000"_s, .Wartosc = 7})
                         .Gotowy();
    TowarNr(*sad, 0, 0).SetSurowceWCenie(2000);
    const auto faktury = [&] { return Spis(sad->FakturySADu(), {u"WalutaFaktury", u"TowaryFakt[0].WartoscTow"}); };

    // Only the currency that grouping cannot convert is replaced.
    QString uwagi;
    sad->ZmienTypGrupowania(true, uwagi);
    sad->ZmienTypGrupowania(false, uwagi);
    EXPECT_EQ(faktury(), u"JPY 20000|EUR 7"_s);
    EXPECT_EQ(sad->Pozycje()[0]->P42WartoscPozycji(), 107);
    EXPECT_TRUE(uwagi.startsWith(u"\r- zmieniono walutę faktur SAD-u z CHF na EUR"));
    for (const double kurs : {4.0, 2.0}) {
        sad->P22KursyWalut().DopiszKurs(u"JPY"_s, kurs, 100);
        sad->OdswiezObliczenia();
        EXPECT_EQ(sad->Pozycje()[0]->P42WartoscPozycji(), 50 * kurs + 7);
    }

    sad->FakturySADu()[1]->SetWalutaFaktury(u"USD"_s);
    EXPECT_THROW(sad->SkorygujWalutyFaktur(uwagi, 0.9), Exception);
    EXPECT_EQ(faktury(), u"JPY 20000|USD 7"_s);
    sad->P22KursyWalut().DopiszKurs(u"USD"_s, 2, 1);
    sad->SkorygujWalutyFaktur(uwagi, 0.9);
    EXPECT_EQ(faktury(), u"EUR 100|EUR 3.5"_s);
    EXPECT_EQ(TowarNr(*sad, 0, 0).SurowceWCenie(), 10);
}

TEST_F(Sprawdzenia, WartosciPozycjiIdaZaWalutaSADu) {
    const auto sad = TBudowaSADu::Import()
                         .Waluta(u"EUR"_s, 4)
                         .Kurs(u"JPY"_s, 2, 100)
                         .Faktura(u"A"_s, u"EUR"_s)
                         .Towar({.KodCN = u"84713000"_s, .Wartosc = 1000})
                         .Gotowy();
    sad->PogrupujWgFaktur();
    sad->Pozycje()[0]->SetP35MasaBrutto(7);  // typed
    for (const auto& [waluta, wartosc] : {std::pair(u"JPY"_s, 200000.0), {u"EUR"_s, 1000.0}}) {
        QString uwagi;
        sad->SetP22WalutaSADu(waluta);
        sad->SkorygujWalutyFaktur(uwagi, 1, true);
        sad->OdswiezObliczenia();
        EXPECT_EQ(sad->Pozycje()[0]->P42WartoscPozycji(), wartosc);
        EXPECT_EQ(sad->Pozycje()[0]->P46WartStatystyczna(), 4000);
        EXPECT_EQ(sad->Pozycje()[0]->P35MasaBrutto(), 7);
    }
}

TEST_F(Sprawdzenia, OtwarcieListyRozbicNieDoliczaKorektDrugiRaz) {
    const auto sad =
        TBudowaSADu::Import().Faktura(u"A"_s, {}).Towar({.KodCN = u"73181500"_s, .Wartosc = 1000}).Gotowy();
    for (const double kwota : {100.0, 146.0})
        RozbijKorekte(*sad, u"031W"_s, kwota, -wgWartosci);
    QString uwagi;
    for (const double dopisana : {0.0, 4.0}) {
        sad->ZmienTypGrupowania(true, uwagi);
        sad->UtworzListyRozbic(false);
        sad->ZwolnijListyRozbic();
        TSADListaKorekt& korekty = sad->Pozycje()[0]->P44DodInfo().KorektyZrodlowe();
        korekty[0]->SetWartKorekty(korekty[0]->WartKorekty() + dopisana);  // the user's own
        sad->ZmienTypGrupowania(false, uwagi);
        EXPECT_EQ(sad->Pozycje()[0]->P46WartStatystyczna(), 1246 + dopisana);
    }
}

TEST_F(Sprawdzenia, KorektyTowarowNiePodwajajaSiePoPowrocieDoGrupowania) {
    const auto sad = TBudowaSADu::Import()
                         .Faktura(u"A"_s, {})
                         .Towar({.KodCN = u"73181500"_s, .Wartosc = 100})
                         .Towar({.KodCN = u"84713000"_s, .Wartosc = 300})
                         .Gotowy();
    TowarNr(*sad, 0, 0).KorektyTow().DodajNowaKorekte(u"032W"_s, u"PLN"_s, 7);
    RozbijKorekte(*sad, u"031W"_s, 40, wgWartosci);
    const auto wartosci = [&] { return Spis(sad->Pozycje(), {u"P46WartStatystyczna"}); };
    ASSERT_EQ(wartosci(), u"117|330"_s);
    QString uwagi;
    sad->ZmienTypGrupowania(true, uwagi);
    sad->ZmienTypGrupowania(false, uwagi);
    EXPECT_EQ(wartosci(), u"117|330"_s);

    // What the user has entered meanwhile stays.
    sad->ZmienTypGrupowania(true, uwagi);
    sad->Pozycje()[1]->P44DodInfo().KorektyZrodlowe().DodajNowaKorekte(u"032W"_s, u"PLN"_s, 7);
    ASSERT_EQ(sad->KorektyZbiorcze().GetIleObiektow(), 1);
    sad->KorektyZbiorcze()[0]->SetWartKorekty(80);
    sad->AktualizujRozbicia();
    sad->ZmienTypGrupowania(false, uwagi);
    EXPECT_EQ(wartosci(), u"127|367"_s);

    sad->ZmienTypGrupowania(true, uwagi);
    EXPECT_TRUE(sad->PrzeniesKorReczneDoFakt());
    sad->ZmienTypGrupowania(false, uwagi);
    EXPECT_EQ(wartosci(), u"127|367"_s);
}

}  // namespace
