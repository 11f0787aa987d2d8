/*
 * Checks that the text and the checksum of an object cover just the chosen fields, or all stored
 * ones but those left out, and that a text with another list put in leaves the object itself
 * unchanged.
 */
#include "example/goods.h"
#include "testing/printing.h"

TEST(WybranePola, TekstIWyroznik) {
    TTowar towar;
    towar.SetKodCN(u"01"_s);
    towar.SetIlosc(2);
    towar.SetNrWiersza(3);  // is not stored
    TTowar inny;
    inny.KopiujDane(towar);
    inny.SetIlosc(5);

    constexpr int nrKodCN = TTowar::nrKodCN;
    constexpr int nrIlosc = TTowar::nrIlosc;
    EXPECT_EQ(towar.JakoStringPol({nrKodCN}).simplified(), u"object TTowar KodCN=\"01\" end");
    EXPECT_EQ(towar.JakoStringOprocz({nrKodCN, TTowar::nrNrWiersza}).simplified(), u"object TTowar Ilosc=2 end");
    EXPECT_EQ(towar.DajWyroznikPol({nrKodCN}), inny.DajWyroznikPol({nrKodCN}));
    // The objects share KodCN and differ in Ilosc, 2 against 5, so the numbers part as soon as
    // Ilosc is covered.
    EXPECT_NE(towar.DajWyroznikPol({nrKodCN, nrIlosc}), inny.DajWyroznikPol({nrKodCN, nrIlosc}));
    EXPECT_EQ(towar.DajWyroznikOprocz({nrIlosc}), inny.DajWyroznikOprocz({nrIlosc}));
}

TEST(WybranePola, TekstPoWpieciu) {
    TTowar towar;
    towar.SetNrWiersza(3);
    towar.Skladniki().Dodaj().SetIlosc(1);
    TListaTowarow cudze;
    cudze.Dodaj().SetIlosc(2);
    const QString swoj = towar.GetJakoString();
    EXPECT_EQ(
        towar.JakoStringPoWpieciu({{TTowar::nrSkladniki, cudze}}), QString(swoj).replace(u"Ilosc=1"_s, u"Ilosc=2"_s));
    EXPECT_TRUE(towar.JakoStringPoWpieciu({{TTowar::nrSkladniki, cudze}}, true).contains(u"NrWiersza=3"));
    EXPECT_EQ(towar.GetJakoString(), swoj);
}
