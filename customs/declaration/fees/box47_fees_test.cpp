#include "testing/customs/position_samples.h"

static void Wypelnij(TSADListaOplatPola47& oplaty, const QString& wiersze) {
    oplaty.ZerujDane();
    for (const QString& wiersz : wiersze.split(u'|')) {
        const QStringList pola = wiersz.split(u' ');
        oplaty.Dodaj().WpiszDane({u"Typ", u"Kwota", u"MP"}, {pola[0], pola.value(1).toDouble(), pola.value(2)});
    }
}

TEST(OplatyPola47, Kolejnosc) {
    TSADListaOplatPola47 oplaty;
    Wypelnij(oplaty, u"B00 0 L|1A1|A10|B00 0 H|A00|1R1|ZZZ"_s);
    oplaty.PosortujOplaty();
    EXPECT_EQ(Spis(oplaty, {u"Typ", u"MP"}), u"A00|A10|1R1|1A1|B00 H|B00 L|ZZZ"_s);
    EXPECT_TRUE(oplaty.SaPodwojneOplaty());
}

TEST(OplatyPola47, SumyIMetodyPlatnosci) {
    TSADListaOplatPola47 oplaty;
    Wypelnij(oplaty, u"A00 1|A00 2 Z|A00 4 L|B00 8 H|1A1 16 H"_s);
    EXPECT_EQ(oplaty.SumaOplat(), 28);
    EXPECT_EQ(oplaty.SumaOplatExt({u"B00"}, false), 16);
    EXPECT_EQ(oplaty.DajKwoteDlaTypu(u"A00"), 7);
    EXPECT_TRUE(oplaty.WszystkieMPWsrod({u"B00", u"1A1"}, {u"H"}));
    EXPECT_FALSE(oplaty.JestOplata(u"B00", u"L"));

    Wypelnij(oplaty, u"A00|A00 0 G|A00 0 G"_s);
    EXPECT_FALSE(oplaty.SaRozneMP({u"A00"}));
    Wypelnij(oplaty, u"A00 0 G|A00"_s);
    EXPECT_TRUE(oplaty.SaRozneMP({u"A00"}));
}

TEST(OplatyPola47, ClaDodatkoweWchodzaDoSumyAleNieSaClem) {
    TSADPozycjaSADu pozycja;
    TSADListaOplatPola47& oplaty = pozycja.P47Oplaty();
    Wypelnij(oplaty, u"A20 1 H|A20 2 Z|A30 4 H|A30 8 H|D10 16 Z|D10 32 H"_s);
    oplaty[3]->SetDoPodstVAT(false);
    oplaty[4]->SetDoPodstVAT(true);
    double suma = 0;
    EXPECT_FALSE(oplaty.SaOplatyCla(pozycja, suma, true, false));
    EXPECT_EQ(suma, 21);
}

TEST(OplatyPola47, WyrazeniaZTaryfy) {
    TTaryfaTestowa taryfa;
    taryfa.Wyrazenia = {{1, u"5%"_s}, {3, u"2 EUR"_s}};
    TSADListaOplatPola47 oplaty;
    oplaty.Dodaj().OIDySrodkowI3().DodajZArray({1, 2, 3});
    oplaty[0]->NrWyrDlaOIDI3().DodajWartosc(7);
    oplaty.WyznaczWyrazenia();
    EXPECT_EQ(oplaty[0]->Wyrazenie(), u"5% #7; ?; 2 EUR #-1"_s);
}
