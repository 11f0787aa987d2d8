/*
 * Tests the charging of guarantees, the correction of their numbers, the text of box 52 and the
 * fee summaries. The fixture holds one box with a rate of 4.3 for EUR; tests add guarantees and
 * sets to it, call Wylicz, and compare the records as text of the form "number/amount".
 */
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/payments.h"
#include "testing/customs/host_services.h"
#include "testing/customs/list_text.h"
#include "testing/printing.h"

class Gwarancje : public testing::Test {
protected:
    Gwarancje() { Kursy.DopiszKurs(u"EUR"_s, 4.3, 1); }

    TSADGwarWPolu52& Gwarancja(const QString& numer, const QString& waluta, double wolna) {
        TSADGwarWPolu52& gwarancja = Pole.Gwarancje().Dodaj();
        // NumerGRN is set because automatic charging passes over guarantees without it; tests of
        // that case clear it again.
        gwarancja.WpiszDane({u"Numer", u"WalutaGwar", u"KwotaWolnaGwar", u"NumerGRN"}, {numer, waluta, wolna, true});
        return gwarancja;
    }
    // The reference is kept while further sets are added, so adding one must not move the records
    // of the others.
    TSADListaDaneCAL& Zestaw(double naleznosci) {
        TDaneCALZestawu& zestaw = Pole.DaneCALZestawow().Dodaj();
        zestaw.SetSumaNalCelPLN(naleznosci);
        return zestaw.DaneCAL();
    }
    static void Obciaz(TSADListaDaneCAL& cal, const QString& numer, const QString& waluta, double kwota) {
        cal.Dodaj().WpiszDane({u"NrGwar", u"Waluta", u"Kwota"}, {numer, waluta, kwota});
    }
    static QString Tekst(const TSADListaDaneCAL& cal) {
        return TekstListy(cal, {TSADDaneCAL::nrNrGwar, TSADDaneCAL::nrKwota});
    }
    bool Wylicz(bool usunReczne = false) { return Pole.WyliczDaneCAL(usunReczne, Kursy, &Bledy); }

    // Members are built in this order and destroyed in reverse, so the user and the host outlive
    // the objects below.
    const TPolskiUzytkownik Uzytkownik;
    TKursyTestowe Host;
    TSADListaKursowWalut Kursy;
    TSADGwarZgloszP52 Pole;
    TListaBledowPozycji Bledy;
};

TEST_F(Gwarancje, ZestawDostajeToCoZostawilyPoprzednie) {
    // Stands first with plenty free, yet must not be used, as it is no GRN.
    Gwarancja(u"N"_s, u"PLN"_s, 5000).SetNumerGRN(false);
    Gwarancja(u"A"_s, u"PLN"_s, 1000);
    Gwarancja(u"B"_s, u"EUR"_s, 1000);
    TSADListaDaneCAL &pierwszy = Zestaw(600), &drugi = Zestaw(1400);
    // The first set takes 600 of A. The second gets the other 400, and its remaining 1000 PLN come
    // from B as 232.56 EUR. The second round shows that automatic records are replaced, not added
    // to.
    for (int raz = 0; raz < 2; ++raz) {
        EXPECT_TRUE(Wylicz());
        EXPECT_EQ(Tekst(pierwszy), u"A/600"_s);
        EXPECT_EQ(Tekst(drugi), u"A/400 B/232,56"_s);
    }
    EXPECT_FALSE(drugi.SaZabezpReczne());
}

TEST_F(Gwarancje, ReczneObciazenieZostajeIZmniejszaReszte) {
    Gwarancja(u"A"_s, u"PLN"_s, 1000);
    Gwarancja(u"B"_s, u"EUR"_s, 100);
    TSADListaDaneCAL& cal = Zestaw(500);
    // These 100 EUR secure 430 PLN of the 500, which leaves 70 for A. Once manual records are
    // removed too, A carries all 500.
    Obciaz(cal, u"B"_s, u"EUR"_s, 100);
    EXPECT_TRUE(Wylicz());
    EXPECT_EQ(Tekst(cal), u"B/100 A/70"_s);
    EXPECT_DOUBLE_EQ(cal.DajSumeZabezpPLN(Kursy).value_or(0), 500);
    EXPECT_DOUBLE_EQ(cal.DajSumeZabezpEUR(Kursy).value_or(0), 100 + 70 / 4.3);
    EXPECT_TRUE(Wylicz(true));
    EXPECT_EQ(Tekst(cal), u"A/500"_s);
}

TEST_F(Gwarancje, UlamkiDwojkoweNieDajaResztyAniPrzekroczenia) {
    Gwarancja(u"A"_s, u"PLN"_s, 0.3);
    Gwarancja(u"B"_s, u"PLN"_s, 10);
    // In binary this sum is slightly more than 0.3. Without rounding a tiny rest would remain and
    // add a record on B, and A would seem overdrawn.
    TSADListaDaneCAL& cal = Zestaw(0.1 + 0.2);
    Obciaz(cal, u"A"_s, u"PLN"_s, 0.1);
    Obciaz(cal, u"A"_s, u"PLN"_s, 0.2);
    EXPECT_TRUE(Wylicz());
    EXPECT_EQ(cal.GetIleObiektow(), 2);
}

TEST_F(Gwarancje, KazdyBladObciazeniaJestZgloszony) {
    Gwarancja(u"A"_s, u"PLN"_s, 100).SetNumerGRN(false);
    // An empty set in front, so that the errors belong to set 1 and are reported at position -2.
    Zestaw(0);
    TSADListaDaneCAL& cal = Zestaw(0);
    Obciaz(cal, u"X"_s, u"PLN"_s, 1);
    Obciaz(cal, u"A"_s, u"EUR"_s, 1);
    Obciaz(cal, u"A"_s, u"PLN"_s, 150);
    Obciaz(cal, u"A"_s, u"PLN"_s, 10);
    EXPECT_FALSE(Wylicz());
    // The first two records are not charged. The others take 150 and 10 from 100.
    EXPECT_EQ(Pole.Gwarancje()[0]->KwotaWolnaPom(), -60);
    ASSERT_EQ(Bledy.GetIleObiektow(), 1);
    EXPECT_EQ(Bledy[0]->PozDokum(), -2);
    for (const TKodBleduSADu kod : {bsBladnyNrGwarCAL, bsBlednaWalutaCAL, bsGwarNieGRNCAL, bsZaDuzaKwotaCAL})
        EXPECT_TRUE(Bledy.JestBlad(kod, 0)) << kod;
    EXPECT_TRUE(Bledy.OpisTekstowy().contains(u"(150,00) jest większa niż kwota wolna zabezpieczenia (100,00)"));
    // The answer has to be the same when there is no list to report to.
    EXPECT_FALSE(Pole.WyliczDaneCAL(false, Kursy, nullptr));
}

TEST_F(Gwarancje, BezKursuGwarancjaNiczegoNieZabezpiecza) {
    Gwarancja(u"U"_s, u"USD"_s, 1000);
    Gwarancja(u"A"_s, u"PLN"_s, 1000);
    TSADListaDaneCAL& cal = Zestaw(300);
    EXPECT_FALSE(Wylicz());
    EXPECT_EQ(Tekst(cal), u"A/300"_s);
    EXPECT_TRUE(Bledy.JestBlad(bsBrakKursuCAL, 0));
    // The automatic A/300 is dropped and worked out again, so it now follows the manual record.
    // That record lowers nothing, as USD has no rate, and A still secures the full 300.
    Obciaz(cal, u"U"_s, u"USD"_s, 50);
    EXPECT_FALSE(Wylicz());
    EXPECT_EQ(Tekst(cal), u"U/50 A/300"_s);
    EXPECT_FALSE(cal.DajSumeZabezpPLN(Kursy) || cal.DajSumeZabezpEUR(Kursy));
}

TEST_F(Gwarancje, NumerJestPoprawianyNaNajblizszy) {
    Gwarancja(u"PL99"_s, u"EUR"_s, 0);
    Gwarancja(u"PL12345"_s, u"CHF"_s, 0);
    Gwarancja(u"PL1234"_s, u"PLN"_s, 0);
    // In turn: a tie won by the earlier guarantee, an equal number in other case, a single common
    // character, nothing in common, and an empty number that leaves the currency alone.
    for (auto [numer, wynik] : {std::pair(u"pl12"_s, u"PL12345 CHF"_s), {u"pl1234"_s, u"PL1234 PLN tak"_s},
             {u"P"_s, u"PL99 EUR"_s}, {u"DE"_s, u" "_s}, {QString(), u" stara"_s}}) {
        QString waluta = u"stara"_s;
        const bool rowny = Pole.Gwarancje().DajNumerIWalute(numer, waluta);
        EXPECT_EQ(numer + u' ' + waluta + (rowny ? u" tak"_s : QString()), wynik);
    }
}

TEST_F(Gwarancje, TrescPola52) {
    Gwarancja(u"PL123"_s, {}, 0).WpiszDane({u"Kod", u"UrzadGwar"}, {u"1", u"PL441020"});
    Pole.GenerujTrescDoDruku();
    EXPECT_EQ(Pole.OpisTekstowy(), u"PL123 PL441020\r\n\r\n1\r\n"_s);
    TSADGwarWPolu52& druga = Gwarancja(u"PL9"_s, {}, 0);
    // Code 0 prints no office, although one is given.
    druga.WpiszDane({u"Kod", u"UrzadGwar"}, {u"0", u"PL000000"});
    for (const QString& kraj : {u"NO"_s, u"CH"_s})
        druga.NiewaznaNaKraje().Dodaj().SetKodKraju(kraj);
    Pole.GenerujTrescDoDruku();
    EXPECT_EQ(Pole.OpisTekstowy(), u"1 PL123 PL441020; 0 PL9 (NO,CH)\r\n"_s);
}

TEST(Podliczenia, WgRodzajuOplatyIMetodyPlatnosci) {
    TSADPodliczeniaBIS sumy;
    sumy.DodajOplate(u"B00"_s, u"G"_s, 230);
    sumy.DodajOplate(u"1A1"_s, u"H"_s, 7);
    sumy.DodajOplate(u"1R1"_s, u"L"_s, 3);
    sumy.DodajOplate(u"A00"_s, u"H"_s, 60);
    sumy.DodajOplate(u"A00"_s, u"F"_s, 100);
    sumy.DodajOplate(u"A00"_s, u"H"_s, 50);
    // Called twice to show that the sum starts afresh: 60, 50 and 7 paid by H make 117, while F, G
    // and L are left out.
    sumy.WyznaczSume();
    sumy.WyznaczSume();
    EXPECT_EQ(
        TekstListy(sumy.Oplaty(), {TSADOplataBIS::nrTyp, TSADOplataBIS::nrKwota}), u"A00/210 1R1/3 1A1/7 B00/230"_s);
    EXPECT_EQ(sumy.Oplaty()[0]->MP(), u"H"_s);
    EXPECT_EQ(sumy.SumaOplat(), 117);
}
