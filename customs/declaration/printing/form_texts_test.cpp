#include "base/text/text_changes.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/sets/import_data.h"
#include "testing/customs/host_services.h"
#include "testing/customs/printed_boxes.h"

using DrukFormularzy = TTestDruku;

TEST_F(DrukFormularzy, PolaImportu) {
    TBudowaSADu budowa = TBudowaSADu::Import();
    budowa.Waluta(u"EUR"_s, 4.25)
        .Z({u"P1Kontekst.LiczbaPozWZest", u"P24RodzTransakcji", u"P15KrajWysylki", u"P54MiejsceData.Miejsce",
               u"P54MiejsceData.Email", u"P1Kontekst.NrWpisuWRej"},
            {2, u"12", u"Chiny", u"Koło", u"a@b.pl", 40});
    budowa
        .Pozycja(
            {.KodCN = u"84713000"_s, .ProceduraPoprz = u"00"_s, .Wartosc = 1234.5, .MasaNetto = 2, .MasaBrutto = 3})
        .Oplata(u"A00"_s, 5100, u"H"_s);
    const auto sad = budowa.Pozycja({.Wartosc = 10, .MasaBrutto = 4}).Pozycja({.Wartosc = 5, .MasaBrutto = 5}).Gotowy();
    sad->ZestawySADu().OdswiezDane(odzP22WartoscZestawu | odzP35BruttoZestawu);
    sad->P2Nadawca().TrescDoDruku().Wartosc.SetText(u"nadawca  "_s);
    sad->P8Odbiorca().TrescDoDruku().Wartosc.SetText(u"odbiorca"_s);
    sad->P50InneDane().TrescDoDruku().Wartosc.SetText(u"inne"_s);
    sad->PDKontrolaPrzezUC().SetIleZamkniec(2);
    sad->PozycjeSADu()[0]->P47Oplaty()[0]->WpiszDane({u"Stawka", u"UkryjStawke"}, {2.5, true});
    sad->PodliczeniaBIS().DodajOplate(u"A00"_s, u"H"_s, 5100);
    for (const QString& grn : {u"G1"_s, u"G2"_s, u"G3"_s})
        sad->PozycjeSADu()[0]->DaneAIS().ListaZabezpieczen().Dodaj().WpiszDane({u"GRN", u"Kwota"}, {grn, 1.5});

    Sprawdz(*sad, &TSADUE::DaneDrukuPola,
        {{1, 1, 1, u"IM"}, {2, 1, 1, u"IM/", u"IM"}, {4, 1, 1, u""}, {1, 2, 1, u"nadawca"},
            {2, 2, 1, u"odbiorca", u"nadawca"}, {1, 98, 1, u"odbiorca"}, {2, 3, 1, u"2", u"1/2"},
            {1, 3, 2, u"2", u"1/2"}, {3, 3, 1, u"", u"1/2"}, {3, 5, 0, u"  1", u"  3"}, {1, 7, 0, u"", u"(wg zestawu)"},
            {1, 15, 1, u"", u"Chiny"}, {1, 22, 2, u"        1 244,50", u"        1 249,50"}, {1, 24, 2, u"2", u"12"},
            {3, 32, 0, u"1", u"3"}, {1, 33, 1, u"84713000"}, {1, 37, 1, u"4000"}, {1, 42, 1, u"    1 234,50"},
            {1, 47, 1, u"A00"}, {1, 47, 1, u"", {}, u'C'}, {1, 47, 1, u"       5 100", {}, u'D'}, {1, 47, 0, u""},
            {1, 47, 2, u""}, {1, 50, 1, u""}, {1, 50, 2, u"inne"}, {1, 54, 1, u"Koło 2024-03-05"},
            {1, 54, 3, u"a@b.pl"}, {1, 60, 0, u""}, {1, 60, 2, u"", u"GRN: G2; 1,5(...)"}, {1, 80, 1, u""},
            {2, 80, 1, u"H", {}, u'C'}, {2, 80, 0, u""}, {1, NrPolaA, 1, u"   000040-000041"},
            {3, NrPolaA, 1, u"   000042-000042"}, {1, NrPolaD, 2, u"           2"}});

    const auto masa = [&](int pozycja, int podpole, bool naEkran) {
        return sad->DaneDrukuPola(pozycja, 35, podpole, {}, naEkran).trimmed();
    };
    EXPECT_EQ(QStringList({masa(1, 1, true), masa(1, 1, false), masa(1, 2, false), masa(1, 3, false), masa(2, 1, false),
                              masa(2, 2, false)})
                  .join(u'|'),
        u"12,000|7,000||3,000||4,000"_s);
    EXPECT_EQ(sad->DaneDrukuPola(1, 23, 0, {}, true), u"4,2500"_s);

    TSADPole33& kod = sad->PozycjeSADu()[0]->P33KodTowaru();
    kod.SetDrukujOgraniczCN(2);
    EXPECT_EQ(sad->DaneDrukuPola(1, 33, 1), u"8471"_s);
    kod.SetDrukujOgraniczCN(7);
    EXPECT_EQ(TrescBledu([&] { sad->DaneDrukuPola(1, 33, 1); }), u"Nieoczekiwane ograniczenie dł. kodu CN: 7"_s);
}

TEST_F(DrukFormularzy, KodyDodatkoweZajmujaLinieWgSwojejLiczby) {
    const auto sad = TBudowaSADu::Import().Pozycja().Gotowy();
    const std::pair<QStringView, QStringView> oczekiwane[] = {{u"1||1|", u"1||||1||"}, {u"1|2|2|1", u"1|2||||1|2"},
        {u"1|2|3|1,2", u"1||2|3||1,2|3"}, {u"1|2|3,4|1,2", u"1||2|||1,2|3,4"}};
    int ile = 0;
    for (const auto& [papier, ekran] : oczekiwane) {
        TSADPole33& pole = sad->PozycjeSADu()[0]->P33KodTowaru();
        pole.KodDodUE().Dodaj().SetKod(QString::number(++ile));
        pole.KodDodPL().Dodaj().SetKod(QString::number(ile));
        for (const bool naEkran : {false, true}) {
            QStringList teksty;
            for (int podpole = 3; podpole <= (naEkran ? 9 : 6); ++podpole)
                teksty << sad->DaneDrukuPola(1, 33, podpole, {}, naEkran);
            EXPECT_EQ(teksty.join(u'|'), naEkran ? ekran : papier);
        }
    }
}

TEST_F(DrukFormularzy, DlugaNazwaKrajuZaczynaSieWyzej) {
    const auto sad =
        TBudowaSADu::Eksport()
            .Z({u"P1Kontekst.DrukujNazKraj", u"P17KrajPrzeznacz"}, {true, u"Wyspa Noc Dzień Rok Las Pole Góra"})
            .Pozycja()
            .Gotowy();
    Sprawdz(*sad, &TSADUE::DaneDrukuPola, {{1, 17, 3, u"Wyspa Noc Dzi"}, {1, 17, 1, u"eń Rok Las Pole Góra"}});
}

TEST_F(DrukFormularzy, PoleBZaczynaSieOdNumerow) {
    const auto sad = TBudowaSADu::Import().Pozycja().DokumentPoprz(u"Y"_s, u"CLE"_s, u"7"_s).Gotowy();
    sad->PBElemKalkul().Wartosc.SetText(u"a\rb"_s);
    const auto linie = [&] {
        QStringList teksty;
        for (int podpole = 0; podpole <= 4; ++podpole)
            teksty << sad->DaneDrukuPola(1, NrPolaB, podpole, {}, true);
        return teksty.join(u'|');
    };
    EXPECT_EQ(linie(), u"|a|b||"_s);
    EXPECT_EQ(sad->DaneDrukuPola(1, NrPolaB, 1), QString());
    TSADZestawSAD& zestaw = *sad->ZestawySADu()[0];
    zestaw.DaneCeliny().SetVizovoOGL(u"OGL"_s);
    EXPECT_EQ(linie(), u"OGL|a|b||"_s);

    sad->P1Kontekst().SetRodzajSADu(rsadUzupelniajacy);
    sad->OpcjeUzytkownika.DrukNrWpisRejPoleB = true;
    linie();
    EXPECT_TRUE(sad->ObliczonaZawartPolaB());
    zestaw.ListaPWDPoleBPom().Wartosc.SetText(u"P1\rP2"_s);
    EXPECT_EQ(linie(), u"OGL|7|P1|P2|a"_s);
    sad->OpcjeUzytkownika.BezDrukuPolaB = true;
    EXPECT_EQ(linie(), u"7|P1|P2||a"_s);
}

TEST_F(DrukFormularzy, PozycjeNaArkuszach) {
    const auto sad = TBudowaSADu::Eksport().Pozycje(104).Gotowy();
    int nr = 0;
    for (TSADPozycjaSADu& pozycja : sad->PozycjeSADuZNum(nr))
        pozycja.P31ZnakiINumery().TrescDoDruku().Wartosc.Add(QString::number(nr + 1));
    TWydrukSADu wydruk(*sad);
    const std::tuple<int, int, int, QStringView> przypadki[] = {{1, 1, 31, u"1"}, {1, 34, 231, u"99"},
        {2, 1, 331, u"100"}, {2, 2, 31, u"101"}, {2, 2, 331, u"103"}, {2, 3, 131, u"104"}, {2, 3, 232, u""}};
    for (const auto& [zestaw, arkusz, kod, tekst] : przypadki) {
        EXPECT_EQ(wydruk.DaneDrukuSAD(zestaw, arkusz, kod, 1), tekst) << zestaw << ' ' << arkusz << ' ' << kod;
        if (!tekst.isEmpty()) {
            EXPECT_EQ(sad->DaneDrukuWPR1(zestaw, arkusz, kod, 1), tekst);
        }
    }
    EXPECT_EQ(sad->DaneDrukuSAD(1, 34, 331, 1), u"  XX"_s.repeated(17));
    EXPECT_EQ(u"  "_s + sad->DaneDrukuSAD(1, 34, 331, 2), u"  XX"_s.repeated(17));
    EXPECT_EQ(sad->DaneDrukuWPR1(2, 3, 231, 1).size(), 63);
    EXPECT_EQ(sad->DaneDrukuWPR1(2, 3, 231, 2), u"  XX"_s.repeated(18));
    EXPECT_EQ(sad->DaneDrukuZawiad(2, 2, 407, 1), u"104"_s);
    EXPECT_EQ(sad->DaneDrukuZawiad(2, 3, 107, 3).size(), 70);
    EXPECT_EQ(QStringList({sad->DaneDrukuSSD(2, 1, 117), sad->DaneDrukuSSD(2, 3, 117), sad->DaneDrukuSSD(2, 3, 217),
                              sad->DaneDrukuSSD(2, 4, 117)})
                  .join(u'|'),
        u"100|103|104|"_s);
}

TEST_F(DrukFormularzy, WPR1IZawiadomienie) {
    const auto sad = TBudowaSADu::Eksport()
                         .Waluta(u"EUR"_s, 4)
                         .Z({u"WPR1.P9NrTypWniosku.NrWniosku", u"WPR1.P17InneDane"}, {12, u"inne"})
                         .Pozycja({.KodCN = u"02013000"_s, .Wartosc = 10, .MasaNetto = 1500, .MasaBrutto = 1600})
                         .Pozycja()
                         .Gotowy();
    TSADPozycjaSADu& pozycja = *sad->PozycjeSADu()[0];
    pozycja.P33KodTowaru().SetDrukujEx(true);
    for (const QString& kod : {u"4099"_s, u"9100"_s}) {
        pozycja.P33KodTowaru().KodDodUE().Dodaj().SetKod(kod);
        pozycja.DaneWPR1().PC48SwiadRefun().Dodaj().SetNrSwiad(u'S' + kod);
    }
    pozycja.DaneWPR1().SetPC42KodReceptury(u"R1"_s);
    pozycja.P44DodInfo().TrescDoDruku44().Wartosc.SetText(u"1\r2\r3\r4\r5\r"_s + QString(94, u'6'));
    sad->P2Nadawca().TrescDoDruku().Wartosc.SetText(u"a\r\rc\r\re\r"_s + Spacje(60) + u'f');
    const QString linia44 = u" 5"_s + QString(94, u'6'), linia2 = Spacje(55) + u'f';
    Sprawdz(*sad, &TSADUE::DaneDrukuPolaWPR1,
        {{1, 7, 0, u"24/0012"}, {1, 9, 2, u"0012"}, {2, 3, 0, u"2/2", u"1/2"}, {2, 2, 3, u"c"}, {2, 2, 4, u"e", u""},
            {2, 2, 5, linia2, u"e"}, {1, 17, 1, u"inne"}, {1, 33, 0, u"ex 02013000 9100"}, {1, 42, 1, u"R1"},
            {1, 42, 2, u""}, {1, 44, 5, linia44}, {1, 44, 6, u""}, {1, 48, 2, u"S9100"}, {3, 7, 0, u""}});
    EXPECT_EQ(sad->DaneDrukuPolaWPR1(1, 35) + u'|' + sad->DaneDrukuPolaWPR1(1, 35, 0, {}, true).trimmed(), u"|1 600"_s);

    Sprawdz(*sad, &TSADUE::DaneDrukuPolaZawiad,
        {{1, 7, 10, u"Kod towaru : 02013000"}, {1, 12, 0, u"        1 500 kg         "},
            {1, 13, 0, u"           10,00 EUR     "}, {1, 16, 0, u"S4099, S9100"}, {1, 10, 2, u""}});
    TDataGodzina& zaladunek = sad->WPR1().Zawiadomienie().KiedyZaladunek();
    zaladunek.RozpakujDateICzas(EncodeDate(2024, 3, 8).OGodzinie(EncodeTime(9, 5, 0)));
    EXPECT_EQ(sad->DaneDrukuPolaZawiad(1, 10, 1), u"2024-03-08   godz. 09:05"_s);
    EXPECT_EQ(sad->DaneDrukuPolaZawiad(1, 10, 2).trimmed(), u'(' + UstawieniaUzytkownika().ShortDayNames[5] + u')');
    zaladunek.SetData({Now().Data().Dni + 30});
    EXPECT_TRUE(sad->DaneDrukuPolaZawiad(1, 10, 2).contains(u" dni, "));
}

TEST_F(DrukFormularzy, ESSOdSierpnia2010MaListeSzczegolow) {
    const auto sad = TBudowaSADu::Eksport()
                         .Data(EncodeDate(2010, 7, 31))
                         .Z({u"P1Kontekst.UCZgloszenia"}, {u"PL441020"})
                         .Pozycja({.KodCN = u"02013000"_s})
                         .DokumentPoprz(u"Y"_s, u"CLE"_s, u"R-12"_s)
                         .Pozycja()
                         .Gotowy();
    sad->PozycjeSADu()[0]->P31ZnakiINumery().TrescDoDruku().Wartosc.Add(u"mięso"_s);
    const auto tekst = [&] { return sad->DaneDrukuESS(1, 1, 31, 1) + u'|' + sad->DaneDrukuESS(1, 1, 33, 1); };
    EXPECT_EQ(tekst(), u"mięso|02013000"_s);
    sad->P1Kontekst().SetDataDekl(EncodeDate(2010, 8, 1));
    EXPECT_EQ(tekst(), u"Patrz lista szczegółów|"_s);

    QStringList pieczatka;
    for (int linia = 6; linia <= 8; ++linia)
        pieczatka << sad->DaneDrukuESS(1, 1, NrPolaA, linia, {}, true) + sad->DaneDrukuESS(1, 1, NrPolaA, linia);
    EXPECT_EQ(pieczatka.join(u'|'), u"441020|2010-07-31|10 E 000012"_s);
}

TEST_F(DrukFormularzy, OBledzieSSDMowiSieRazNaFormularz) {
    struct TZepsutyNumerator : TNumeratorTestowy {
        void WyznaczNrWlasnyZestawuSAD(TSADZestawSAD&, bool) override { ZglosBlad(u"awaria"_s); }
    };
    const auto sad =
        TBudowaSADu::Eksport()
            .Z({u"P1Kontekst.IDSADu", u"P1Kontekst.IDNruWlas", u"P1Kontekst.NrWlasnyWgNumeratora"}, {1, 1, true})
            .Pozycja()
            .Gotowy();
    const TZepsutyNumerator numerator;
    for (const int pole : {1, 24, 24, 1, 24}) {
        sad->SetMaWartosc(TSADUE::nrZestawySADu, false);  // so it has to be numbered again
        EXPECT_EQ(sad->DaneDrukuPolaSSD(1, pole, 2), QString());
    }
    EXPECT_EQ(Komunikaty, QStringList(2, u"1 24 2 awaria"_s));
}

TEST_F(DrukFormularzy, ZadnePytanieNiczegoNieZmieniaAniNieZawodzi) {
    for (const QString& typ : {u"A"_s, u"F"_s, u"G"_s, u"H"_s}) {
        for (const int ilePozycji : {0, 2}) {
            const auto sad = NowySAD(typ, ilePozycji);
            sad->ZestawySADu();
            const QByteArray przed = sad->GetJakoQVAnsiString();
            for (const int pozycja : {-1, 0, 2, 3})
                for (int pole = 0; pole < 130; ++pole)
                    for (const int podpole : {-1, 0, 1, 2, 7, 12}) {
                        for (const TFormularz formularz : std::initializer_list<TFormularz>{&TSADUE::DaneDrukuPola,
                                 &TSADUE::DaneDrukuPolaWPR1, &TSADUE::DaneDrukuPolaSSD, &TSADUE::DaneDrukuPolaZawiad,
                                 &TSADUE::DaneDrukuPolaPozycjeAIS})
                            (*sad.*formularz)(pozycja, pole, podpole, {}, pozycja == 0);
                        sad->DaneDrukuPolaESS(1, pozycja, pole, podpole, {}, true);
                    }
            EXPECT_EQ(sad->GetJakoQVAnsiString(), przed) << typ;
        }
    }
    EXPECT_TRUE(Komunikaty.isEmpty());
}
