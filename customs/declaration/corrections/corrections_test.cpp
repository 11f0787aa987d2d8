/*
 * Checks how corrections are added, merged, converted, printed and traced back to their splits.
 * The fixture's Lista belongs to an import declaration in EUR at a rate of 4 and takes its rates
 * from there, while Druk belongs to none and receives the corrections as printed. The tests fill
 * Lista, or the goods of an invoice, and compare sums, texts and positions. The amounts are small
 * enough to follow by hand.
 */
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

// Members are built in the order they are declared and destroyed in reverse: Host is there before
// SAD is built, and SAD before Lista takes its pointer. Keep that order when adding fields.
class Korekty : public testing::Test {
protected:
    // Equal code and currency end up in one correction, so repeated calls raise an amount instead
    // of lengthening Lista.
    void Dodaj(QStringView kod, QStringView waluta, double wartosc) {
        Lista.DodajNowaKorekte(kod.toString(), waluta.toString(), wartosc);
    }

    const TKursyTestowe Host;
    const std::unique_ptr<TSADUE> SAD = TBudowaSADu::Import().Waluta(u"EUR"_s, 4).Gotowy();
    TSADListaKorekt Lista{SAD.get()};
    TSADListaKorekt Druk;
    double Suma = -1;
};

TEST_F(Korekty, ZnakWynikaZKodu) {
    // The blank is a result of its own: 048W and 071V are known codes that leave the value of
    // goods unchanged.
    for (const auto& [kod, znak] : {std::pair(u"001W", u'-'), {u"020W", u'-'}, {u"021W", u'+'}, {u"040W", u'+'},
             {u"047W", u'-'}, {u"048W", u' '}, {u"059W", u'+'}, {u"071V", u' '}, {u"2STW", u'-'}, {u"1STW", u'+'}})
        EXPECT_EQ(NowyObiekt<TSADKorekta>({0}, {QStringView(kod)})->ZnakKorekty(), znak) << QStringView(kod);
}

TEST_F(Korekty, DoObliczenBierzeSieKwotyZWydruku) {
    Dodaj(u"072X", u"PLN", 12.6);
    Dodaj(u"031W", u"EUR", 2);
    Dodaj(u"031W", u"PLN", 4);
    Dodaj(u"031W", u"PLN", 0.64);
    Dodaj(u"001W", u"PLN", 0.04);
    Dodaj(u"002W", u"EUR", 0.5);
    Dodaj(u"071V", u"EUR", 25);
    Dodaj(u"QV0", u"PLN", 9);
    ASSERT_TRUE(Druk.TworzKorektyDoDruku(Lista, nullptr));
    // For 031W the sum is 2 * 4 + 4 + 0.64 = 12.64, printed as 12.60, while 072X goes from 12.6 to
    // 13.00, so the rounding depends on the code. The 0.04 of 001W is too small to get a line, and
    // QV0 gets none either.
    EXPECT_EQ(Druk.OpisTekstowy(), u"002W = 2.00 \r031W = 12.60 \r071V = 100.00 \r072X = 13.00 \r"_s);
    EXPECT_TRUE(Lista.DajSumeKorektPLNDoObliczen(Suma, nullptr));
    // Taken from the rounded lines: 12.60 + 100 - 2 = 110.6. The 13.00 of 072X is printed but not
    // counted.
    EXPECT_DOUBLE_EQ(Suma, 110.6);
    EXPECT_TRUE(Lista.DajSumeKorektPLN(Suma, nullptr, true, kkTylkoTransp));
    // Not rounded here: 8 + 4.64 + 100 = 112.64. The 071V amount counts among transport costs
    // because corrections to VAT are asked for.
    EXPECT_DOUBLE_EQ(Suma, 112.64);
    // No rates are applied, so PLN and EUR are simply added up: -0.04 - 0.5.
    EXPECT_DOUBLE_EQ(Lista.DajSumeKorektWWalucieOryg(false, kkTylkoInne), -0.54);
    EXPECT_DOUBLE_EQ(Lista.DajSumeWWalSADu(u"031W"_s).value_or(0), 3.16);
    // Lista is kept sorted, so index 1 is 002W although it was added later. Its 0.5 EUR is 2 PLN
    // with a minus, and 10 - 2 = 8 replaces the old Suma.
    EXPECT_TRUE(Lista.DodajWartoscKorektyPLN(10, Suma, *Lista[1], nullptr));
    EXPECT_EQ(Suma, 8);
}

TEST_F(Korekty, EksportoweDrukujaSieJakoSaldo) {
    Dodaj(u"+", u"EUR", 10);
    Dodaj(u"-", u"EUR", 4);
    Druk.TworzKorektyDoDruku(Lista, nullptr);
    // One balance is left of the two codes: (10 - 4) * 4 = 24, under the sign of the result.
    EXPECT_EQ(Druk.OpisTekstowy(), u"+ = 24.00 \r"_s);
    Dodaj(u"-", u"PLN", 1230);
    Druk.TworzKorektyDoDruku(Lista, nullptr);
    // The balance turns negative: 24 - 1230 = -1206, so the code becomes "-" and the amount stays
    // positive. Index 0 also shows that the earlier "+" line was replaced, since "+" sorts before
    // "-".
    EXPECT_EQ(Druk[0]->OpisTekstowy(), u"- = 1 206.0 "_s);

    Dodaj(u"031W", u"PLN", 1);
    Druk.TworzKorektyDoDruku(Lista, nullptr);
    EXPECT_TRUE(Druk.JestKorektaOKodzie(u"-"_s) && Druk.JestKorektaOKodzie(u"031W"_s));
    QString przyklad;
    EXPECT_TRUE(Lista.SaZbedneKorekty(true, &przyklad));
    Lista.UsunZbedneKorekty(false);
    // What is unwanted in an export is what remains after cleaning for an import: 031W alone.
    EXPECT_EQ(Lista.DajListeWartPola(0, {}), przyklad);
}

TEST_F(Korekty, BrakKursuNieJestKwota) {
    Dodaj(u"031W", u"EUR", 1);
    Dodaj(u"MP", u"USD", 5);
    // One missing rate, that of USD, fails the whole printout; not even the 031W line, which has a
    // rate, is left in Druk.
    EXPECT_FALSE(Druk.TworzKorektyDoDruku(Lista, nullptr) || !Druk.ListaPusta());
    EXPECT_FALSE(Lista.DajSumeKorektPLN(Suma, nullptr, false) || Lista.DajSumeKorektPLNDoObliczen(Suma, nullptr));
    EXPECT_EQ(Lista.DajSumeMatPowPLN(), std::nullopt);
    SAD->SetP22WalutaSADu(u"USD"_s);
    // EUR can still be turned into PLN here, but the last step into USD has no rate.
    EXPECT_EQ(Lista.DajSumeWWalSADu(u"031W"_s), std::nullopt);
    EXPECT_FALSE(Druk.DajSumeKorektPLN(Suma, nullptr, false));  // outside of a declaration
}

TEST_F(Korekty, UdzialyRoznychRozbicSieNieZlewaja) {
    TSADFakturaTransp faktura;
    faktura.WpiszDane({u"NrFaktury", u"Przewoznik.Nazwa", u"KodDokWym"}, {u"T/1", u"Tir", u"N730"});
    TSADListaRozbic rozbicia;
    for (int nr = 0; nr < 2; ++nr)
        rozbicia.Dodaj().WpiszDane(
            {u"KodKorekty", u"WalutaKorekty", u"KorWgFakt", u"RozbijWg"}, {u"031W", u"EUR", true, 2 * nr});
    rozbicia[1]->SetFakturaTransp(&faktura);
    EXPECT_EQ(rozbicia[1]->OpisTekstowy(), u"031W [EUR]; T/1; Tir"_s);

    TSADFaktura handlowa;
    TSADListaKorekt& towaru = handlowa.TowaryFakt().Dodaj().KorektyTow();
    towaru.DodajKorekteZbiorcza(*rozbicia[0], 1);
    TSADKorekta& udzial = towaru.DodajKorekteZbiorcza(*rozbicia[1], 10);
    Lista.DodajKorektyZFakt(towaru);
    Lista.DodajKorektyZFakt(towaru);
    // Each pass adds 1 and 10 to the share of its own split, giving 2 and 20. Merging by code and
    // currency alone would give a single 22.
    EXPECT_EQ(Lista.DajListeWartPola(u"WartKorekty", {.Posortuj = true}), u"2,20"_s);
    // Only the second split has a transport invoice. It counts by KodDokWym, is left out for
    // transit, where KodDokWPT is empty, and is left out when its N730 is among the skipped codes.
    EXPECT_EQ(std::tuple(Lista.IleFakturDoPola44(false), Lista.IleFakturDoPola44(true),
                  Lista.IleFakturDoPola44(false, {u"N730"})),
        std::tuple(1, 0, 0));
    const TSADKorekta& pozycji = *Lista[Lista.JestTakaKorekta(u"031W"_s, u"EUR"_s, true, rozbicia[1]).Gdzie];
    EXPECT_EQ(rozbicia.JestTakaKorekta(pozycji).Gdzie, 1);
    EXPECT_FALSE(rozbicia.JestTakaKorekta(pozycji, true));

    TSADListaWskSADRozbicie doOdswiezenia;
    doOdswiezenia.WyznaczKorZbiorczeDoOdswiez(handlowa, {wgIlosci});
    EXPECT_TRUE(doOdswiezenia.ListaPusta());
    doOdswiezenia.WyznaczKorZbiorczeDoOdswiez(handlowa);
    doOdswiezenia.WyznaczKorZbiorczeDoOdswiez(handlowa);
    // The repeated call adds nothing, and the first split, whose RozbijWg is 0, is not taken in.
    EXPECT_TRUE(doOdswiezenia.GetIleObiektow() == 1 && doOdswiezenia[0] == rozbicia[1]);

    TSADKorekta pusta;
    TSADListaRefKorekt& udzialy = rozbicia[1]->KorektySkojarzone();
    udzialy.WpiszKorekte(udzial, 3, pusta);
    udzialy.WpiszKorekte(udzial, 1, pusta);
    rozbicia[1]->ObliczIWpiszSumeKorekt();
    // Writing at 3 makes four entries with fillers at 0 to 2; writing at 1 then replaces a filler
    // without lengthening the list. The share of 10 stands there twice and the filler adds
    // nothing, hence 20.
    EXPECT_EQ(std::tuple(udzialy.GetIleObiektow(), udzialy[2], rozbicia[1]->WartKorekty()), std::tuple(4, &pusta, 20));
}

TEST_F(Korekty, OdlozonyRodzajRozbiciaJestPamietany) {
    Dodaj(u"031W", u"EUR", 1);
    TListaSADKorektaBazowa rodzaje;
    rodzaje.SetTypRozbiciaKorekty(*Lista[0], wgNieznany);
    EXPECT_EQ(rodzaje.TypRozbiciaKorekty(*Lista[0]), wgNieznany);
    for (const TTypRozbicia typ : {wgMasyNetto, wgNieznany, wgNieznany})
        rodzaje.SetTypRozbiciaKorekty(*Lista[0], typ);
    // A second wgNieznany must not turn the sign back. The number stays negative and the kind can
    // still be read from it.
    EXPECT_EQ(rodzaje[0]->RozbijWg(), -3);
    EXPECT_EQ(rodzaje.TypRozbiciaKorekty(*Lista[0]), wgMasyNetto);
}

TEST_F(Korekty, LegendaSkracaOpisy) {
    const QString dlugi = u"pierwsze zdanie tego opisu. "_s + QString(160, u'x');
    TSlownikiTestowe slowniki;
    slowniki.Wpisy = {{87, u"031W", u"transport (do granicy)"}, {87, u"033W", dlugi}};
    for (const QStringView kod : {u"031W", u"033W", u"034W", u"+"})
        Dodaj(kod, {}, 1);
    // A description is cut at a bracket, which leaves the blank before it, or a long one after its
    // first sentence. 034W has no entry and is left out, while "+" has a text without the
    // dictionary.
    EXPECT_EQ(Lista.LegendaKorekt(),
        u"+ = korekta dodawana do wartości pozycji\r031W = transport \r033W = pierwsze zdanie tego opisu\r"_s);
}
