// Declarations that go the whole way, from their invoices to their print. The amounts are worked out by hand.
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/amount_splitter.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/payments.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/supplementary/supplementary_options.h"
#include "testing/customs/host_services.h"
#include "testing/customs/position_samples.h"
#include "testing/customs/random_declaration.h"
#include "testing/printing.h"
#include "testing/station.h"
#include <cmath>

namespace {

// No service of the host is there, unless a test brings one.
class CalaDroga : public TStanowisko {
protected:
    // Each position makes a set.
    static TBudowaSADu Zgloszenie(TBudowaSADu budowa, int idSADu) {
        // These rates carry all later amounts: 200 EUR are 850 PLN, and 1400 EUR are 5950 PLN.
        budowa.Waluta(u"EUR"_s, 4.25).Kurs(u"USD"_s, 4);
        budowa.Z({u"P1Kontekst.IDSADu", u"P1Kontekst.IDLosowy", u"P1Kontekst.LiczbaPozWZest",
                     u"OpcjeGrupowania.OpisNazwaPolska"},
            {idSADu, 5, 1, true});
        // Laptop and Tablet have the same code and so end up in one position, though they come
        // from two invoices: 1000 + 400 = 1400 EUR, net 20, gross 24. Wkręty make the other
        // position, with net 30 and gross 36.
        budowa.Faktura(u"F/1"_s, u"EUR"_s)
            .Towar({.KodCN = u"73181500"_s, .Nazwa = u"Wkręty"_s, .Wartosc = 200, .MasaNetto = 30, .MasaBrutto = 36})
            .Towar({.KodCN = u"84713000"_s, .Nazwa = u"Laptop"_s, .Wartosc = 1000, .MasaNetto = 10, .MasaBrutto = 12})
            .Faktura(u"F/2"_s, u"USD"_s)  // 425 USD are 400 EUR
            .Towar({.KodCN = u"84713000"_s, .Nazwa = u"Tablet"_s, .Wartosc = 425, .MasaNetto = 10, .MasaBrutto = 12});
        return budowa;
    }

    // The order matters. The value for duty includes the shares of 031W, so the corrections are
    // split before the charges are worked out, and the sets are refreshed last because they sum up
    // what their positions hold by then.
    static std::unique_ptr<TSADUE> Import(int idSADu) {
        auto sad = Zgloszenie(TBudowaSADu::Import(), idSADu).Gotowy();
        RozbijKorekte(*sad, u"031W"_s, 600, wgMasyBrutto);  // transport to the border: 360 and 240
        RozbijKorekte(*sad, u"071V"_s, 100, wgMasyNetto);   // transport at home, for VAT only: 60 and 40
        NaliczOplaty(*sad, 2.5, 23);
        sad->ZestawySADu().OdswiezDane(odzWszystkoSAD);
        return sad;
    }

    // Boxes of a position's printed form, each as its number and line.
    static QString Druk(TSADUE& sad, int nrPozycji, std::initializer_list<std::pair<int, int>> pola) {
        QStringList teksty;
        for (const auto& [pole, linia] : pola)
            teksty += sad.DaneDrukuPola(nrPozycji, pole, linia, u'A').trimmed();
        return teksty.join(u'|');
    }

    // Walks the whole tree and looks at each field of type TPoleDouble, wherever it lies. Elements
    // that are no TObiekt and numbers without a field are passed over.
    static void SprawdzKwoty(TSADUE& sad) {
        sad.WykonajWDrzewie([](TObiektBazowy& element) {
            const TObiekt* obiekt = Jako<TObiekt>(&element);
            for (int nr = 0; obiekt && nr <= obiekt->OstUzywanePole(); ++nr) {
                const TPoleDouble* pole = Jako<TPoleDouble>(obiekt->PoleLubNic(nr));
                EXPECT_TRUE(!pole || (std::isfinite(pole->Wartosc()) && pole->Wartosc() >= 0))
                    << obiekt->NazwaPolaNr(nr);
            }
            // True whatever was found: a bad amount is reported by the expectation above, under
            // its field's name, and the walk goes on.
            return true;
        });
    }

    // Every reference must lead to the same place in both, and so into its own declaration.
    static void SprawdzKopie(const TSADUE& zrodlo, TSADUE& kopia) {
        EXPECT_TRUE(kopia.GetJakoQVAnsiString() == zrodlo.GetJakoQVAnsiString());
        int odwiedzone = 0;
        // The count is raised first and is never 0 at that point, so the answer depends only on
        // the root of the visited object.
        const auto wlasny = [&](TObiektBazowy& obiekt) { return ++odwiedzone && &obiekt.DajKorzen() == &kopia; };
        EXPECT_TRUE(kopia.WykonajWDrzewie(wlasny, nullptr, true));
        // Without this a walk that visits next to nothing would pass too. There have to be more
        // objects than goods.
        EXPECT_GT(odwiedzone, kopia.IleTowarowSADu());
        // False means that no reference was left for it to restore.
        EXPECT_FALSE(kopia.PrzywrocBrakujaceRef());
    }

    // Lives as long as each test, since the expected texts are written the Polish way, as in "1
    // 400,00".
    const TPolskiUzytkownik Uzytkownik;
};

// Follows an import from its two positions through charges, documents, sets and guarantees to the
// print. Box 47 is the sum of rounded charges: 30 + 299 = 329 and 155 + 1469 = 1624.
TEST_F(CalaDroga, Import) {
    const auto sad = Import(37);
    // 200 × 4.25 + 360, and 1400 × 4.25 + 240.
    ASSERT_EQ(Spis(sad->Pozycje(), {u"P42WartoscPozycji", u"P46WartStatystyczna", u"P38MasaNetto", u"P47Razem"}),
        u"200 1210 30 329|1400 6190 20 1624"_s);
    EXPECT_EQ(Oplaty(*sad->Pozycje()[0]), u"A00 1210 30|B00 1300 299"_s);    // 30.25; 1210 + 30 + 60
    EXPECT_EQ(Oplaty(*sad->Pozycje()[1]), u"A00 6190 155|B00 6385 1469"_s);  // 154.75; 6190 + 155 + 40; 1468.55
    // The second position has goods from both invoices and therefore needs both documents.
    EXPECT_EQ(Spis(DokumWymagPozycji(*sad->Pozycje()[1]), {u"KodDokum", u"NrDokum"}), u"N935 F/1|N935 F/2"_s);
    // 37 is "11" in the 36 characters of own numbers.
    EXPECT_EQ(Spis(sad->ZestawySADu(),
                  {u"DaneCeliny.VizovoNrSADu", u"P22WartoscZestawu", u"P35BruttoZestawu", u"SumaClaZestawu"}),
        u"24S0001105 200 36 30|24S0001115 1400 24 155"_s);

    // A is in PLN and B in EUR, each with 1000 free, so whatever passes from A to B has to be
    // converted.
    TSADGwarZgloszP52& pole52 = sad->P52Gwarancje();
    for (const auto& [numer, waluta] : {std::pair(u"A"_s, u"PLN"_s), {u"B"_s, u"EUR"_s}})
        pole52.Gwarancje().Dodaj().WpiszDane(
            {u"Numer", u"WalutaGwar", u"KwotaWolnaGwar", u"NumerGRN"}, {numer, waluta, 1000, true});
    // The order of adding is the order in which the sets use up the guarantees. The first takes
    // 329 of A, which leaves 671 for the second, and 1624 - 671 = 953 PLN go on to B.
    for (const int zestaw : {0, 1})
        pole52.DaneCALZestawow().Dodaj().SetSumaNalCelPLN(sad->Pozycje().DajSumeNalCelPLN(zestaw));
    EXPECT_TRUE(pole52.WyliczDaneCAL(false, sad->P22KursyWalut(), nullptr));
    EXPECT_EQ(Spis(pole52.DaneCALZestawow()[0]->DaneCAL(), {u"NrGwar", u"Kwota"}), u"A 329"_s);
    // The 953 PLN that A no longer covers are 224.235 EUR.
    EXPECT_EQ(Spis(pole52.DaneCALZestawow()[1]->DaneCAL(), {u"NrGwar", u"Kwota"}), u"A 671|B 224,24"_s);

    // Box 32 says 1 although this is position 2 of the declaration: with one position to a set,
    // the numbering starts again in each set.
    EXPECT_EQ(Druk(*sad, 2, {{7, 0}, {22, 1}, {22, 2}, {32, 0}, {33, 1}, {35, 1}, {38, 0}, {42, 1}, {46, 0}, {47, 10}}),
        u"24S0001115|EUR|1 400,00|1|84713000|24,000|20,000|1 400,00|6 190|1 624"_s);
    const QString wydruk = CalyWydruk(*sad).join(u'\n');
    for (const QStringView tekst :
        {u"Wkręty", u"Laptop", u"Tablet", u"F/2", u"031W", u"6 385", u"1 469", u"24S0001105"})
        EXPECT_TRUE(wydruk.contains(tekst)) << tekst;
    // Any message shown on the way would fail the test, even with all amounts right.
    EXPECT_EQ(Komunikaty, QStringList());
}

// The same goods as an export, without charges. The statistical values are 850 + 60.30 - 30 =
// 880.30 and 5950 + 40.20 - 20 = 5970.20, shown as 880 and 5970. Number 36 is "10" in the 36
// characters.
TEST_F(CalaDroga, Eksport) {
    const auto sad = Zgloszenie(TBudowaSADu::Eksport(), 36).Gotowy();
    RozbijKorekte(*sad, u"1STW"_s, 100.5, wgMasyNetto);  // 60.30 and 40.20, printed in whole zlotys
    RozbijKorekte(*sad, u"2STW"_s, 50, wgMasyBrutto);    // 30 and 20, taken off
    sad->OdswiezNumeryEORI();
    sad->OdswiezObliczenia();
    sad->ZestawySADu().OdswiezDane(odzWszystkoSAD);
    EXPECT_EQ(Spis(sad->ZestawySADu(), {u"DaneCeliny.VizovoNrSADu", u"P22WartoscZestawu", u"P46WartStatZestawu"}),
        u"24S0001005 200 880|24S0001015 1400 5970"_s);
    // The expected text ends in a bar because box 47 is empty, no charges having been worked out
    // here.
    EXPECT_EQ(Druk(*sad, 1, {{7, 0}, {22, 2}, {33, 1}, {35, 1}, {38, 0}, {46, 0}, {47, 10}}),
        u"24S0001005|200,00|73181500||30,000|880|"_s);  // this type fills no gross mass
    const QString wydruk = CalyWydruk(*sad).join(u'\n');
    for (const QStringView tekst : {u"Młyn Żytni", u"Fjord Handel", u"Tablet", u"N380", u"5 970"})
        EXPECT_TRUE(wydruk.contains(tekst)) << tekst;
}

// Two imports with the same goods are joined into one supplementary declaration. Their equal
// positions merge, so each amount is twice that of a single import: 2 × 1210 = 2420 and 2 × 1624 =
// 3248.
TEST_F(CalaDroga, DwaImportyDajaUzupelniajacy) {
    TSADOpcjeSADUzup opcje;
    opcje.WpiszDane({u"DataWpisu", u"NajpoznDataDekl"}, {TBudowaSADu::DzienSADu(), TBudowaSADu::DzienSADu()});
    TSADUE sad;
    sad.UtworzSADUzup(opcje);
    const std::unique_ptr<TSADUE> zrodla[] = {Import(37), Import(38)};
    for (const int nr : {0, 1}) {
        // Each import has two positions, so the numbering starts at 1 for the first and at 3 for
        // the second. Their second positions thus become 2 and 4, the endings of the CLE numbers
        // below.
        opcje.SetNrPoczWgTow(1 + 2 * nr);
        sad.DolaczDoSADUzup(*zrodla[nr], opcje);
    }
    sad.ZamknijSADUzup(opcje);

    ASSERT_EQ(Spis(sad.Pozycje(), {u"P42WartoscPozycji", u"P46WartStatystyczna", u"P35MasaBrutto", u"P47Razem"}),
        u"400 2420 72 658|2800 12380 48 3248"_s);
    TSADPozycjaSADu& druga = *sad.Pozycje()[1];
    // 2 × 1469 = 2938, while 23% of 12770 is 2937.10. The charges have to agree with what the
    // sources declared.
    EXPECT_EQ(Oplaty(druga), u"A00 12380 310|B00 12770 2938"_s);  // summed: computed anew the VAT would be 2937
    EXPECT_EQ(Spis(druga.PozycjeSADowZrod(), {u"IDSADu", u"NrPoz"}), u"37 2|38 2"_s);
    EXPECT_EQ(Spis(DokumPoprzPozycji(druga), {u"Kod", u"Numer"}), u"CLE 20240305-2|CLE 20240305-4"_s);
    // Twice the second position's shares: 2 × 240 and 2 × 40.
    EXPECT_EQ(Spis(druga.P44DodInfo().KorektyDoDruku(), {u"KodKorekty", u"WartKorekty"}), u"031W 480|071V 80"_s);
    EXPECT_EQ(Spis(sad.ZestawySADu(), {u"P22WartoscZestawu", u"P35BruttoZestawu"}), u"400 72|2800 48"_s);
    EXPECT_TRUE(CalyWydruk(sad).join(u'\n').contains(u"Tablet"));
    // Nothing in the result, references included, may still belong to one of the two sources.
    EXPECT_TRUE(sad.WykonajWDrzewie([&](TObiektBazowy& obiekt) { return &obiekt.DajKorzen() == &sad; }, nullptr, true));
}

// Checks on random declarations what must hold for any amounts: splitting loses nothing, grouping
// again changes nothing, and a copy equals its source. Each way of splitting has its own code, so
// that their sums stay apart.
TEST_F(CalaDroga, LosoweZgloszenia) {
    const std::pair<QString, int> rozbicia[] = {
        {u"031W"_s, wgWartosci}, {u"032W"_s, wgMasyBrutto}, {u"033W"_s, wgMasyNetto}, {u"071V"_s, wgIlosci}};
    for (int ziarno = 1; ziarno <= 12; ++ziarno) {
        SCOPED_TRACE(ziarno);
        // Seed 1 gives 2 positions with 10 goods, seed 12 gives 6 positions with 43 goods.
        const auto sad = LosowySAD(unsigned(ziarno), 1 + ziarno % 7, 7 + 3 * ziarno);
        sad->P1Kontekst().SetLiczbaPozWZest(qint16(1 + ziarno % 3));
        // Amounts with odd cents that rarely split evenly. Seed 1 gives 79.19; seed 6 gives
        // 1710504, which leaves 710501 after the division, so 7105.01. The remainder keeps them at
        // 10000.02 or less.
        const double kwota = (ziarno * ziarno * ziarno * 7919 % 1'000'003) / 100.0;
        for (const auto& [kod, rozbijWg] : rozbicia)
            RozbijKorekte(*sad, kod, kwota, rozbijWg);
        NaliczOplaty(*sad, 3.7, 23);
        ASSERT_EQ(sad->IlePozycjiSADu(), 1 + ziarno % 7);

        // A code met for the first time starts at 0. One that is missing altogether also reads as
        // 0 and fails the comparison below.
        QMap<QString, double> wTowarach, wPozycjach;
        double oplatyTowarow = 0;
        // Has to come before the loop, which adds up the charges from the goods and not from the
        // positions.
        sad->RozbijOplatySADNaTow();
        for (TSADPozycjaSADu& pozycja : sad->Pozycje()) {
            for (const TSADKorekta& korekta : pozycja.P44DodInfo().KorektyZrodlowe())
                wPozycjach[korekta.KodKorekty()] += korekta.WartKorekty();
            for (TSADTowarFakt& towar : TowaryWPozycji(pozycja)) {
                oplatyTowarow += towar.DaneOplatTow().SumaCla() + towar.DaneOplatTow().SumaVAT();
                for (const TSADKorekta& korekta : towar.KorektyTow())
                    wTowarach[korekta.KodKorekty()] += korekta.WartKorekty();
            }
        }
        for (const auto& [kod, rozbijWg] : rozbicia) {
            // The shares are doubles added one by one, so the sum may differ in its last digits,
            // but not by a cent.
            EXPECT_NEAR(wTowarach[kod], kwota, 1e-6) << rozbijWg;
            EXPECT_NEAR(wPozycjach[kod], kwota, 1e-6) << rozbijWg;
        }
        EXPECT_NEAR(oplatyTowarow, sad->ZestawySADu().SumaNalCelnych(), 1e-6);
        SprawdzKwoty(*sad);

        const QString przed = sad->GetJakoString();
        // The declaration is grouped already, so both ways of grouping must give back the same
        // text, character for character.
        for (const bool wszystko : {false, true}) {
            sad->PogrupujWgFaktur(wszystko);
            EXPECT_EQ(sad->GetJakoString().toStdString(), przed.toStdString()) << wszystko;
        }
        // The clone lives until the end of this statement, long enough for the whole check.
        // Copying in memory and reading from text, as below, are two separate ways to a copy, and
        // each has to restore the references.
        SprawdzKopie(*sad, *Klonuj(*sad));
        TSADUE wczytany;
        wczytany.SetJakoString(przed);
        SprawdzKopie(*sad, wczytany);
    }
}

// Two ways to be without a usable rate: a multiplier of 0 for EUR, or CHF as the currency of the
// declaration, for which no rate exists. The amounts must then stay empty, not become infinite or
// wrong.
TEST_F(CalaDroga, BrakKursuNieDajeKwot) {
    for (const bool zerowyMnoznik : {false, true}) {
        const TKursyTestowe kursy;  // knows no rate
        auto budowa = Zgloszenie(TBudowaSADu::Import(), 1);
        const auto sad =
            zerowyMnoznik ? budowa.Kurs(u"EUR"_s, 4.25, 0).Gotowy() : budowa.Z({u"P22WalutaSADu"}, {u"CHF"}).Gotowy();
        RozbijKorekte(*sad, u"031W"_s, 600, wgMasyNetto);
        NaliczOplaty(*sad, 2.5, 23);
        // Only the net masses are listed. The shares of 031W, 360 and 240, must not pass for a
        // statistical value on their own.
        EXPECT_EQ(Spis(sad->Pozycje(), {u"P38MasaNetto", u"P46WartStatystyczna"}), u"30|20"_s);
        // The result is not looked at: printing without amounts only has to come to its end.
        CalyWydruk(*sad);
        SprawdzKwoty(*sad);
    }
}

// Takes declarations without a single position through grouping, printing, clearing and joining.
// Most steps have no expectation of their own, as it is enough that they cope with empty lists.
TEST_F(CalaDroga, PusteZgloszenieKazdegoTypu) {
    const TKursyTestowe kursy;
    const TSADOpcjeSADUzup opcje;
    // The leading comma yields an empty type first, so a declaration without a type is tried as
    // well.
    for (const QString& typ : u",A,B,C,D,E,F,G,H,I,J,K"_s.split(u',')) {
        const auto sad = NowySAD(typ);
        sad->PogrupujWgFaktur();
        sad->OdswiezObliczenia();
        CalyWydruk(*sad);
        sad->ZerujPolaWgDeklaracji();
        sad->ZerujDaneWKopii();
        TSADUE uzupelniajacy;
        uzupelniajacy.UtworzSADUzup(opcje);
        uzupelniajacy.DolaczDoSADUzup(*sad, opcje);
        uzupelniajacy.ZamknijSADUzup(opcje);
        // Neither count can be negative, so a sum of 0 means that both are empty.
        EXPECT_EQ(uzupelniajacy.IlePozycjiSADu() + sad->IlePozycjiSADu(), 0) << QStringView(typ);
        SprawdzKwoty(uzupelniajacy);
    }
}

// A set has a single character in its own number, and there are 36 of them, so the 37th set has
// none left.
TEST_F(CalaDroga, ZestawowWiecejNizZnakow) {
    const auto sad = LosowySAD(1, 37, 37);
    sad->P1Kontekst().SetLiczbaPozWZest(1);
    // The size of a set was changed after the declaration was built, so it has to be grouped again
    // to make 37 sets.
    sad->PogrupujWgFaktur();
    ASSERT_EQ(sad->ZestawySADu().GetIleObiektow(), 37);
    // The sets are made nevertheless, as the count above shows. The user is told by a message.
    EXPECT_TRUE(Komunikaty.contains(u"UWAGA!\rBłąd krytyczny : za duży nr zestawu = 37!"_s));
}

}  // namespace
