#include "base/records/additional_fields.h"
#include "base/records/personal_data.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/amount_splitter.h"
#include "customs/declaration/records/customs_offices.h"
#include "customs/declaration/requests/requests.h"
#include "customs/declaration/security/security_data.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "testing/customs/host_services.h"
#include "testing/customs/position_samples.h"
#include "testing/customs/random_declaration.h"
#include "testing/station.h"

namespace {

class Zerowanie : public TStanowisko {
protected:
    // Writes "1" into the fields, and answers those of them that still have it after the step.
    static QString Zostaja(TSADUE& sad, const QString& pola, const std::function<void()>& krok) {
        QStringList sciezki = pola.split(u' ');
        for (const QString& sciezka : sciezki)
            sad.WpiszDane({sciezka}, {u"1"});
        krok();
        sciezki.removeIf([&](const QString& sciezka) { return !sad.PolaMajaWartosc({sciezka}, kpdWszystkie); });
        return sciezki.join(u' ');
    }

    TKursyTestowe Kursy;
    TSADOpcjeZerowania Opcje;
};

TEST_F(Zerowanie, RodzajZgloszeniaDecydujeOPolach) {
    const std::pair<QString, QString> przypadki[] = {
        {u"A"_s, u"P50GlownyZobow.GlZobow.Nazwa"_s},
        {u"F"_s,
            u"P51PrzewUrzTranzyt[0].KodUC P53UCPrzeznacz.UCPrzeznacz P50GlownyZobow.GlZobow.Nazwa "
            u"P1Kontekst.OpcjeObliczen.KalkulujZabezp PozycjeSADu[0].P44DodInfo.DokumWymagWPT[0].Kod "
            u"PozycjeSADu[0].BezpieczTow.UNDG"_s},
        {u"H"_s, u"PozycjeSADu[0].P36Preferencje PozycjeSADu[0].BezpieczTow.MiejsceZal"_s},
    };
    const QString nigdy = u" WPR1.P17InneDane PozycjeSADu[0].P47OplatyPotwierdzone.StatusOplat "
                          u"PozycjeSADu[0].P33KodTowaru.DrukujEx PozycjeSADu[0].BezpieczTow.TrescDoDrukuSroTran "
                          u"ZestawySADu[0].DodOplatyPotwierdzone[0].StatusOplat P51KrajeTrasyECS[0].KodKraju"_s;
    for (const auto& [typ, zostaja] : przypadki) {
        const auto sad = NowySAD(typ, 1);
        if (typ != u"F") sad->Bezpieczenstwo().SetSCI(u"E"_s);
        EXPECT_EQ(Zostaja(*sad, przypadki[1].second + u' ' + przypadki[2].second + nigdy,
                      [&] { sad->ZerujPolaWgDeklaracji(); }),
            zostaja)
            << QStringView(typ);
    }
}

TEST_F(Zerowanie, TekstyDrukuIdaZaRodzajemZgloszenia) {
    const auto sad =
        TBudowaSADu::Import().Pozycja().Dokument(u"N935"_s, u"FV 1"_s).Oplata(u"A00"_s, 5, u"H"_s).Gotowy();
    sad->ZestawySADu().OdswiezDane(odzSumyOplatZestawu);
    TPoz& pozycja = *sad->Pozycje()[0];
    pozycja.P31ZnakiINumery().Opakowania().Dodaj().WpiszDane({u"RodzOpak", u"LiczbaOpak"}, {u"CT", 3});
    pozycja.P31ZnakiINumery().GenerujTrescDoDruku();
    pozycja.P44DodInfo().GenerujTrescDoDruku();
    const auto druk = [&](int pole) { return sad->DaneDrukuPola(1, pole, 1); };
    EXPECT_TRUE(druk(31).contains(u"CT") && druk(44).contains(u"FV 1"));
    sad->P1Kontekst().SetTypSADu(u"J"_s);  // has no packages
    sad->ZerujPolaWgDeklaracji();
    EXPECT_FALSE(druk(31).contains(u"CT"));
    sad->P1Kontekst().SetTypSADu(u"F"_s);  // has documents of its own
    sad->ZerujPolaWgDeklaracji();
    EXPECT_EQ(druk(44), QString());
    EXPECT_EQ(sad->ZestawySADu().SumaNalCelnych(), 0);
}

TEST_F(Zerowanie, NadawcaOdpadaGdyZadnaPozycjaGoNieWymaga) {
    for (const QString& druga : {u"51"_s, u"00"_s}) {
        const auto sad = TBudowaSADu::Import()
                             .Procedura(u"51"_s)
                             .Pozycja({.ProceduraPoprz = u"51"_s})
                             .Pozycja({.ProceduraPoprz = druga})
                             .Gotowy();
        sad->ZerujPolaWgDeklaracji();
        EXPECT_EQ(sad->GetMaWartosc(TSADUE::nrP2Nadawca), druga == u"00");
    }
}

TEST_F(Zerowanie, KopiaNieWieNicOZrodle) {
    const QString pola = u"P1Kontekst.IDSADu P1Kontekst.GUIDSADu P1Kontekst.DaneECS.CRNZgloszenia IDSADuTranzyt "
                         u"ZestawySADu[0].DaneCeliny.VizovoOGL ZestawySADu[0].StatusCelnyAIS.MRNAIS "
                         u"P30Lokalizacja.AdresLokalizacji.Kraj Bezpieczenstwo.NrRefPrzesylki "
                         u"PozycjeSADu[0].P47OplatyPotwierdzone.StatusOplat ZestawySADu[0].P7NrAkt"_s;
    const QString zFaktur =
        u" PozycjeSADu[0].CRNPozycji PozycjeSADu[0].BezpieczTow.NrRefPrzesylki FakturySADu[0].NrFaktury"_s;
    for (const bool recznie : {true, false}) {
        const auto sad = TBudowaSADu::Import().Z({u"P1Kontekst.GrupujRecznie"}, {recznie}).Pozycja().Gotowy();
        EXPECT_EQ(Zostaja(*sad, pola + zFaktur, [&] { sad->ZerujDaneWKopii(); }),
            u"ZestawySADu[0].P7NrAkt"_s + (recznie ? QString() : zFaktur));
    }
}

TEST_F(Zerowanie, KopiaUzupelniajacegoTraciOplaty) {
    for (const int rodzaj : {rsadZwykly, rsadUzupelniajacy}) {
        const auto sad =
            TBudowaSADu::Import().Z({u"P1Kontekst.RodzajSADu"}, {rodzaj}).Oplata(u"A00"_s, 5, u"H"_s).Gotowy();
        sad->ZestawySADu().OdswiezDane(odzSumyOplatZestawu);
        sad->ZerujDaneWKopii();
        EXPECT_EQ(sad->ZestawySADu().SumaNalCelnych(), rodzaj == rsadZwykly ? 5 : 0);
    }
}

TEST_F(Zerowanie, NieZerujTylkoWpisujeDaneUzytkownika) {
    const auto sad = TBudowaSADu::Import().Z({u"P54MiejsceData.Uwagi"}, {u"stare"}).Pozycja({.MasaNetto = 2}).Gotowy();
    TDaneOsoboweUzytBazowe osoba;
    osoba.WpiszDane({u"Imie", u"Nazwisko", u"Miasto"}, {u"Jan", u"Nowak", u"Koło"});
    Opcje.WpiszDane({u"NieZeruj", u"Masy", u"DanePola54zOpcjiProg"}, {true, true, true});
    EXPECT_TRUE(sad->ZerujDaneWgOpcji(Opcje, u"PL301010"_s, {}, &osoba));
    EXPECT_EQ(sad->Kontekst().UCZgloszenia(), u"PL301010"_s);
    EXPECT_EQ(sad->P54MiejsceData().Miejsce() + sad->P54MiejsceData().Uwagi(), u"Koło"_s);
    EXPECT_TRUE(sad->P54MiejsceData().NazwiskoImie().contains(u"Nowak"));
    EXPECT_EQ(sad->DataSADu(), TBudowaSADu::DzienSADu());
    EXPECT_EQ(sad->Pozycje()[0]->P38MasaNetto(), 2);
}

TEST_F(Zerowanie, OdmowaWalutyPrzerywaAWyborJestZgloszony) {
    const auto sad = TBudowaSADu::Import().Waluta(u"EUR"_s, 4).Faktura(u"F"_s, u"EUR"_s).Gotowy();
    sad->ZestawySADu()[0]->SetP7NrAkt(u"7"_s);
    Opcje.WpiszDane({u"Waluta", u"Pole7"}, {true, true});
    EXPECT_FALSE(sad->ZerujDaneWgOpcji(Opcje));
    EXPECT_EQ(sad->ZestawySADu()[0]->P7NrAkt(), u"7"_s);

    Kursy.Kursy = {{u"USD", 3.5}};
    Kursy.Wybor = u"USD"_s;
    EXPECT_TRUE(sad->ZerujDaneWgOpcji(Opcje));
    EXPECT_EQ(sad->KursSADu(), 3.5);
    EXPECT_EQ(sad->ZestawySADu()[0]->P7NrAkt(), QString());
    EXPECT_EQ(Komunikaty,
        QStringList{
            u"UWAGA!\r\r- zmieniono walutę faktury SAD-u z EUR na USD,\r  wartości nie zostały przeliczone."_s});
}

TEST_F(Zerowanie, RecznePozycjeTracaTylkoWybraneDane) {
    const auto sad = TBudowaSADu::Import()
                         .Kontekst({u"GrupujRecznie=1"_s})
                         .Pozycja({.Wartosc = 10, .MasaNetto = 2})
                         .Dokument(u"5DK5"_s, u"G"_s)
                         .Dokument(u"C512"_s, u"P"_s)
                         .Dokument(u"N935"_s, u"F"_s)
                         .Gotowy();
    sad->ZestawySADu().OdswiezDane(odzWszystkoSAD);
    Opcje.WpiszDane({u"Masy", u"KasujDaneGwarDlaSAD", u"DokumWymagPole44.CzyZerowac"}, {true, true, true});
    Opcje.DokumWymagPole44().KodyDokNTranzPole44().Wartosc.Add(u"N935"_s);
    EXPECT_TRUE(sad->ZerujDaneWgOpcji(Opcje));
    EXPECT_EQ(Spis(sad->Pozycje(), {u"P42WartoscPozycji", u"P38MasaNetto"}), u"10"_s);
    EXPECT_EQ(Spis(DokumWymagPozycji(*sad->Pozycje()[0]), {u"KodDokum"}), u"C512"_s);
    EXPECT_EQ(sad->ZestawySADu().SumaP35Brutto(), 0);
}

TEST_F(Zerowanie, KazdaOpcjaZerujeSwojePolaIZadneInne) {
    // In a position kept by hand, and in the goods of an invoice.
    const std::tuple<QStringView, QString, QString> przypadki[] = {
        {u"Masy", u"P35MasaBrutto"_s, u"MasaBruttoTow"_s},
        {u"Wartosci", u"P42WartoscPozycji"_s, u"WartoscTow"_s},
        {u"Wartosci", u"P47SurowceWCenie"_s, u"SurowceWCenie"_s},
        {u"Wartosci", u"P47MatPowierzone"_s, u"MatPowierzTow"_s},
        {u"Wartosci", u"P44DodInfo.KorektyZrodlowe[0].KodKorekty"_s, u"InneKosztyTow"_s},
        {u"Wartosci", u"P42WartoscPozycji"_s, u"StawkaKwotaVAT.KwotaVAT"_s},
        {u"Opakowania", u"P31ZnakiINumery.Opakowania[0].RodzOpak"_s, u"RodzajOpakTow"_s},
        {u"Ilosci", u"P31ZnakiINumery.IlosciTow[0].Jm"_s, u"IloscTow"_s},
        {u"Ilosci", u"P31ZnakiINumery.IlosciTow[0].Ilosc"_s, u"IloscWgPozw"_s},
        {u"NrKontenerow", u"P31ZnakiINumery.Kontenery[0].Numer"_s, u"NrKontenera"_s},
        {u"JednUzup", u"P41IloscUzupJm"_s, u"IloscUzupTow"_s},
        {u"DokPoprz", u"P40DokumPoprz.DokumPoprz[0].Kod"_s, u"DokumPoprz[0].Kod"_s},
    };
    for (const bool recznie : {true, false}) {
        QList<std::pair<QStringView, QString>> pola = {{u"GlZobow", u"P50GlownyZobow.GlZobow.Nazwa"_s},
            {u"Pole7", u"ZestawySADu[0].P7NrAkt"_s}, {u"Zleceniodawca", u"Zleceniodawca.Nazwa"_s},
            {u"DokumPowiazane", u"DokumPowiazane.ListaWiazanSkladDok[0].Numer"_s},
            {u"ZnakiSrodkowTransportu", u"P21TranspNaGranicy.Znaki"_s}, {u"DaneBezp", u"Bezpieczenstwo.MiejsceZal"_s}};
        for (const auto& [opcja, pozycji, towaru] : przypadki)
            pola.emplace_back(opcja,
                recznie ? QString(u"PozycjeSADu[0]."_s + pozycji)
                        : QString(u"FakturySADu[0].TowaryFakt[0]."_s + towaru));
        QStringList wszystkie;
        for (const auto& pole : pola)
            wszystkie += pole.second;
        for (const auto& [opcja, pole] : pola) {
            const auto sad = TBudowaSADu::Import().Z({u"P1Kontekst.GrupujRecznie"}, {recznie}).Gotowy();
            Opcje.ZerujDane();
            Opcje.WpiszDane({opcja}, {true});
            QStringList pozostale;
            for (const auto& [innaOpcja, innePole] : pola)
                if (innaOpcja != opcja) pozostale += innePole;
            EXPECT_EQ(Zostaja(*sad, wszystkie.join(u' '), [&] { sad->ZerujDaneWgOpcji(Opcje); }), pozostale.join(u' '));
        }
    }
}

TEST_F(Zerowanie, WyliczoneIlosciIdaZaTowaremTezWKopii) {
    TJednostkiTestowe jednostki;
    const auto sad = TBudowaSADu::Import().Towar({.Ilosc = 10, .JednMiary = u"tuzin"_s}).Gotowy();
    TSADTowarFakt& towar = TowarNr(*sad, 0, 0);
    towar.SetJednUzup(u"szt."_s);
    towar.PolaDodTow().WritePoleString(u"Kolor"_s, u"zielony"_s);
    towar.WyznaczIloscWgPozw(&jednostki, true);
    sad->PogrupujWgFaktur();
    Opcje.WpiszDane({u"PolaDod", u"Ilosci"}, {true, true});
    for (const auto& [jednostka, ilosci] : {std::pair(u"tuzin"_s, u"60 60 NAR"_s), {u"kg"_s, u"5 KGM"_s}}) {
        EXPECT_TRUE(sad->ZerujDaneWgOpcji(Opcje));
        EXPECT_FALSE(towar.PolaDodTow().ReadPoleMaWartosc(u"Kolor"_s));
        towar.WpiszDane({u"IloscTow", u"JednMiary", u"BylyZmiany"}, {5, jednostka, true});
        sad->PogrupujWgFaktur();
        EXPECT_EQ(Spis(sad->FakturySADu()[0]->Towary(), {u"IloscUzupTow", u"IloscWgPozw", u"JednWgPozw"}), ilosci);
    }
}

TEST_F(Zerowanie, DomyslneKodyNieUsuwajaFakturBezWyboruUzytkownika) {
    const auto sad = TBudowaSADu::Import().Faktura(u"F"_s, u"PLN"_s).Towar({.Wartosc = 10, .MasaNetto = 1}).Gotowy();
    Opcje.SetMasy(true);
    Opcje.DokumWymagPole44().UstawBrakujaceOpcje();
    EXPECT_TRUE(sad->ZerujDaneWgOpcji(Opcje));
    EXPECT_EQ(Spis(DokumWymagPozycji(*sad->Pozycje()[0]), {u"KodDokum", u"NrDokum"}), u"N935 F"_s);
}

TEST_F(Zerowanie, TowarySaGrupowaneOdNowaZNowymRozbiciem) {
    const auto sad = TBudowaSADu::Import()
                         .Waluta(u"EUR"_s, 4)
                         .Faktura(u"F"_s, u"EUR"_s)
                         .Towar({.KodCN = u"73181500"_s, .Wartosc = 10, .MasaNetto = 1})
                         .Towar({.KodCN = u"84713000"_s, .Wartosc = 20, .MasaNetto = 3})
                         .Gotowy();
    RozbijKorekte(*sad, u"031W"_s, 100, wgMasyNetto);
    EXPECT_EQ(Spis(sad->Pozycje(), {u"P46WartStatystyczna", u"P38MasaNetto"}), u"65 1|155 3"_s);
    Opcje.WpiszDane({u"Masy", u"DokumWymagPole44.CzyZerowac"}, {true, true});
    Opcje.DokumWymagPole44().KodyDokNTranzPole44().Wartosc.Add(u"N935"_s);
    EXPECT_TRUE(sad->ZerujDaneWgOpcji(Opcje));
    EXPECT_EQ(Spis(sad->Pozycje(), {u"P46WartStatystyczna", u"P38MasaNetto"}), u"90|130"_s);
    EXPECT_EQ(sad->FakturySADu()[0]->NrFaktury(), QString());
    EXPECT_TRUE(DokumWymagPozycji(*sad->Pozycje()[0]).ListaPusta());
}

TEST_F(Zerowanie, ZawiadomienieBierzeTylkoToCoHostZna) {
    TKartotekiTestowe kartoteki;
    kartoteki.Urzedy = {{u"PL301010"_s, u"Biała"_s}};
    const auto sad = TBudowaSADu::Eksport().Z({u"WPR1.Zawiadomienie.KtoWywozi.DaneOsoby.Nazwa"}, {u"stara"}).Gotowy();
    TWPR1ZawiadOpcje opcje;
    opcje.WpiszDane({u"WskazUrzCel", u"OsobaDokWyw", u"AutoDataZalad", u"ZaIleDniZalad"}, {u"PL301010", u"?", true, 3});
    sad->WypelnijZawiadWgOpcji(opcje);
    TWPR1Zawiadom& zawiadomienie = sad->WPR1().Zawiadomienie();
    EXPECT_TRUE(zawiadomienie.WskazanieUC().TrescDoDruku().Wartosc.Text().contains(u"Biała"));
    EXPECT_FALSE(zawiadomienie.GetMaWartosc(TWPR1Zawiadom::nrKtoWywozi));
    EXPECT_EQ(zawiadomienie.KiedyZaladunek().Data().Dni - zawiadomienie.NrIdata().DataZawiad().Dni, 3);
}

}  // namespace
