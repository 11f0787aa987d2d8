#include "testing/customs/position_samples.h"

namespace {

// Three goods of two invoices in one position.
class OdswiezaniePozycji : public testing::Test {
protected:
    QString Dokumenty() {
        return Spis(Pozycja.P44DodInfo().DokumWymag(), {u"KodDokum", u"NrDokum", u"IloscDokum", u"JmDokum"});
    }
    void OdswiezDwaRazy() {
        Pozycja.OdswiezDaneWgFaktur(0);
        const QString pierwszyRaz = Pozycja.GetJakoString();
        Pozycja.OdswiezDaneWgFaktur(0);
        EXPECT_EQ(Pozycja.GetJakoString(), pierwszyRaz);
    }

    TKursyTestowe Kursy;
    TJednostkiTestowe Jednostki;
    std::unique_ptr<TSADUE> SAD =
        TBudowaSADu::Import()
            .Waluta(u"EUR"_s, 4.25)
            .Kurs(u"USD"_s, 4)
            .Faktura(u"F/1"_s, u"EUR"_s)
            .Towar({.Nazwa = u"Kubki"_s,
                .Ilosc = 3,
                .Wartosc = 600,
                .MasaNetto = 10,
                .MasaBrutto = 12,
                .JednMiary = u"szt"_s})
            .Towar({.Nazwa = u"Miski"_s, .Ilosc = 2, .Wartosc = 400, .MasaNetto = 5, .JednMiary = u"tuzin"_s})
            .Faktura(u"F/2"_s, u"USD"_s)
            .Towar({.Nazwa = u"Kubki"_s, .Ilosc = 4, .Wartosc = 830, .JednMiary = u"szt."_s})
            .Pozycja({.KodCN = u"69111000"_s, .ProceduraPoprz = u"00"_s})
            .Gotowy();
    TPoz& Pozycja = PozycjaZTowarami(*SAD);
};

TEST_F(OdswiezaniePozycji, PrzejmujeDaneTowarowIZostawiaReczne) {
    TowarNr(*SAD, 1, 0).SetInneKosztyTow(20);
    TowarNr(*SAD, 1, 0).SetSurowceWCenie(10);
    TowarNr(*SAD, 0, 0).KorektyTow().DodajNowaKorekte(u"031W"_s, u"EUR"_s, 100);
    for (const int nr : {0, 1})
        TowarNr(*SAD, 0, nr)
            .WpiszDane(
                {u"LiczbaOpakTow", u"RodzajOpakTow", u"NrKontenera", u"JednUzup"}, {2, u"CT", u"MSKU1", u"szt."});
    TowarNr(*SAD, 0, 0).SetIloscUzupTow(3);
    TowarNr(*SAD, 0, 1).Wagony().DajWagon(u"3351"_s);
    Pozycja.P44DodInfo().DokumWymag().DajDokument(u"N705"_s, u"BL1"_s);
    OdswiezDwaRazy();

    EXPECT_EQ(Pozycja.P42WartoscPozycji(), 1800);  // 850 USD are 800 EUR
    EXPECT_EQ(Pozycja.P47SurowceWCenie(), 40);
    EXPECT_EQ(std::pair(Pozycja.P38MasaNetto(), Pozycja.P35MasaBrutto()), std::pair(15., 17.));
    EXPECT_EQ(Pozycja.P41IloscUzupJm(), 27);
    EXPECT_EQ(Pozycja.P46WartStatystyczna(), 8075);
    EXPECT_EQ(Linie(Pozycja.P31ZnakiINumery().TrescDoDruku()), u"CT 4|Kontenery: MSKU1|WGN: 3351"_s);
    EXPECT_EQ(Linie(Pozycja.P44DodInfo().TrescDoDruku44()), u"031W=+425.00|N705-BL1; N935-F/1; N935-F/2||||PLN"_s);

    SAD->FakturySADu().UsunObiekt(0);
    Pozycja.OdswiezDaneWgFaktur(0);
    EXPECT_EQ(Dokumenty(), u"N705 BL1|N935 F/2"_s);
    EXPECT_EQ(Linie(Pozycja.P31ZnakiINumery().TrescDoDruku()), QString());
    EXPECT_EQ(Pozycja.P46WartStatystyczna(), 3400);
    EXPECT_FALSE(Pozycja.GetMaWartosc(TPoz::nrP35MasaBrutto));
}

TEST_F(OdswiezaniePozycji, BezKursuNieMaCenyAleSaMasy) {
    SAD->FakturySADu()[1]->SetWalutaFaktury(u"CHF"_s);
    EXPECT_FALSE(Pozycja.OdswiezMasyIWartoscWgFaktur());
    EXPECT_FALSE(Pozycja.GetMaWartosc(TPoz::nrP42WartoscPozycji));
    EXPECT_EQ(Pozycja.P38MasaNetto(), 15);
}

TEST_F(OdswiezaniePozycji, IlosciTowarowSumujaSieWPozwoleniu) {
    for (const auto& [procedura, kod] : {std::pair(u"51"_s, u"C601"_s), {u"40"_s, u"N990"_s}}) {
        SAD->SetP37ProceduraCz1(procedura);
        Pozycja.P44DodInfo().ZerujDane();
        Pozycja.P44DodInfo().DokumWymag().DajDokument(kod, u"P1"_s);
        OdswiezDwaRazy();
        const QString pozwolenie = kod + u" P1 31 NAR"_s, faktury = u"N935 F/1|N935 F/2"_s;
        EXPECT_EQ(Dokumenty(), kod == u"C601" ? pozwolenie + u'|' + faktury : faktury + u'|' + pozwolenie);
    }
}

TEST_F(OdswiezaniePozycji, BezPozwoleniaIlosciSumujaSieWFakturach) {
    SAD->SetP37ProceduraCz1(u"71"_s);
    OdswiezDwaRazy();
    EXPECT_EQ(Dokumenty(), u"N935 F/1 27 NAR|N935 F/2 4 NAR"_s);

    for (TSADFaktura& faktura : SAD->FakturySADu())
        faktura.SetNrFaktury({});
    Pozycja.P44DodInfo().DokumWymag().DajDokument(u"N325"_s, u"PRO"_s);
    OdswiezDwaRazy();
    EXPECT_EQ(Dokumenty(), u"N325 PRO 31 NAR"_s);
}

TEST_F(OdswiezaniePozycji, TranzytMaWlasneDokumenty) {
    SAD->P1Kontekst().SetTypSADu(u"F"_s);
    SAD->FakturySADu()[1]->SetKodDokWPT(u"325"_s);
    SAD->OpcjeGrupowania().PominWPolu44().Wartosc.Add(u"325"_s);
    TowarNr(*SAD, 0, 0).DokumPoprz().DajDokument(u"Z"_s, u"MRN"_s, u"24PL1"_s);
    OdswiezDwaRazy();
    EXPECT_EQ(Dokumenty(), QString());
    EXPECT_EQ(Linie(Pozycja.P44DodInfo().TrescDoDruku44()), u"380-F/1"_s);
    EXPECT_EQ(Linie(Pozycja.P40DokumPoprz().TrescDoDruku()), u"ZZZ-24PL1"_s);
}

TEST_F(OdswiezaniePozycji, OpisWgKodu) {
    TOpisyTowarowTestowe opisy;
    const auto opis = [&](const QStringList& znane, bool bezOkien) {
        opisy.Opisy[u"6911"_s] = znane;
        SAD->OpisyWgKoduCNPom<TListaObiektow>().ZerujDane();
        SAD->OpcjeGrupowania().WpiszDane({u"SposobGenPola31", u"BezOkienDialog"}, {1, bezOkien});
        Pozycja.OdswiezOpisWgFaktur(true);
        return Pozycja.P31ZnakiINumery().OpisTowaru();
    };
    EXPECT_EQ(opis({}, true), u"(opis wg słownika)"_s);
    EXPECT_EQ(opis({u"a"_s, u"b"_s}, true), u"a"_s);
    EXPECT_EQ(opis({u"a"_s, u"b"_s}, false), u"b"_s);
    EXPECT_EQ(opisy.OstatniKontekst, u"Kubki - F/1 [1]\r\nMiski - F/1 [2]\r\nKubki - F/2 [1]"_s);
    EXPECT_EQ(opis({u"a"_s, u"b"_s}, true), u"b"_s);  // the choice is remembered
}

TEST_F(OdswiezaniePozycji, Pole41ZOpisowTylkoPrzyJednejJednostce) {
    TTaryfaTestowa taryfa;
    taryfa.Towary[u"69111000"_s].JednUzup = u"szt."_s;
    SAD->OpcjeGrupowania().SetOpisNazwaPolska(true);
    const auto dodaj = [&](const TSADTowarFakt& towar) {
        Pozycja.OpisWgFaktur().DodajTowarFakt(towar, SAD->OpcjeGrupowania(), 99, 99, true);
        return Pozycja.KopiujIloscUzupZPola31();
    };
    dodaj(TowarNr(*SAD, 0, 1));
    EXPECT_TRUE(dodaj(TowarNr(*SAD, 0, 1)));
    EXPECT_EQ(Pozycja.P41IloscUzupJm(), 48);
    TowarNr(*SAD, 1, 0).SetNazwaPolska(u"Miski"_s);
    EXPECT_FALSE(dodaj(TowarNr(*SAD, 1, 0)));
}

TEST_F(OdswiezaniePozycji, Pole41SumujeWJednejJednostce) {
    const struct {
        QString Jednostka, DrugaJednostka, Pole41;
    } przypadki[] = {{u"kg"_s, u"t"_s, u"2500 kg"_s}, {u"t"_s, u"kg"_s, u"500.002 t"_s}, {u"kg"_s, {}, u"502 kg"_s},
        {{}, u"kg"_s, u"502 kg"_s}, {u"szt"_s, u"STK."_s, u"502 szt"_s}, {u"KGM"_s, u"t"_s, u"2500 KGM"_s},
        {u"kg"_s, u"m"_s, {}}, {u"kg"_s, u"beczka"_s, {}}};
    for (const auto& p : przypadki) {
        TowarNr(*SAD, 0, 0).WpiszDane({u"IloscUzupTow", u"JednUzup"}, {500, p.Jednostka});
        TowarNr(*SAD, 0, 1).WpiszDane({u"IloscUzupTow", u"JednUzup"}, {2, p.DrugaJednostka});
        OdswiezDwaRazy();
        EXPECT_EQ(Spis(SAD->Pozycje(), {u"P41IloscUzupJm", u"P41NazwaUzupJm"}), p.Pole41) << &p - przypadki;
    }
}

TEST_F(OdswiezaniePozycji, PrzeliczonaIloscIdzieZaTowaremAWpisanaZostaje) {
    SAD->FakturySADu().UsunObiekt(1);
    SAD->FakturySADu()[0]->TowaryFakt().UsunObiekt(0);
    const auto pole41 = [&] {
        TSADUE wczytany;  // what was computed must be known as such in stored data too
        wczytany.SetJakoString(SAD->GetJakoString());
        wczytany.Pozycje()[0]->OdswiezDaneWgFaktur(0);
        return wczytany.Pozycje()[0]->P41IloscUzupJm();
    };
    TSADTowarFakt& towar = TowarNr(*SAD, 0, 0);
    towar.SetJednUzup(u"szt."_s);
    OdswiezDwaRazy();
    EXPECT_EQ(pole41(), 24);
    towar.SetIloscTow(5);
    EXPECT_EQ(pole41(), 60);
    towar.SetJednUzup(u"kg"_s);  // which no dozen can be converted into
    EXPECT_EQ(pole41(), 0);
    towar.SetIloscUzupTow(7);
    EXPECT_EQ(pole41(), 7);
}

TEST_F(OdswiezaniePozycji, OplatyRozbiteNaTowarySumujaSieDoCalosci) {
    SAD->FakturySADu().UsunObiekt(1);
    TowarNr(*SAD, 0, 1).KorektyTow().DodajNowaKorekte(u"031W"_s, u"EUR"_s, 800);  // the weights are 600 and 1200
    Stawka(Pozycja, u"A00"_s, 1.3);
    Pozycja.OdswiezDaneWgFaktur(0);
    Pozycja.P47Oplaty()[0]->SetKwota(100);
    ASSERT_TRUE(Pozycja.RozbijOplatyPozNaTow());
    ASSERT_TRUE(Pozycja.RozbijKorektyDoDrukuNaTow());
    const auto udzial = [&](int nr) {
        TSADTowarFakt& towar = TowarNr(*SAD, 0, nr);
        return Spis(towar.DaneOplatTow().Oplaty(), {u"Typ", u"Podstawa", u"Kwota", u"MP"}) + u' '
            + Spis(towar.KorektyDoDrukuTow(), {u"KodKorekty", u"WartKorekty"});
    };
    EXPECT_EQ(udzial(0), u"A00 2550 33.33 H 031W 1133.33"_s);
    EXPECT_EQ(udzial(1), u"A00 5100 66.67 H 031W 2266.67"_s);
    EXPECT_EQ(Pozycja.RozbijKwoteDlaTowaru(10, 1), 4);

    SAD->FakturySADu()[0]->SetWalutaFaktury(u"USD"_s);  // 2400 and 1600 + 3400
    ASSERT_TRUE(Pozycja.RozbijOplatyPozNaTow());
    EXPECT_EQ(TowarNr(*SAD, 0, 0).DaneOplatTow().SumaCla(), 32.43);
    SAD->FakturySADu()[0]->SetWalutaFaktury(u"EUR"_s);

    SAD->SetP22WalutaSADu(u"PLN"_s);  // which stands in no list of rates
    EXPECT_TRUE(Pozycja.RozbijOplatyPozNaTow());
    EXPECT_EQ(TowarNr(*SAD, 0, 0).DaneOplatTow().SumaCla(), 33.33);  // the invoices stay in EUR
    EXPECT_FALSE(SAD->PozycjeSADu().Dodaj().RozbijOplatyPozNaTow());
}

}  // namespace
