#include "example/goods.h"
#include "testing/printing.h"

TEST(Uchwyty, ZnajaTylkoZyweObiekty) {
    auto towar = std::make_unique<TTowar>();
    const TTowar obcy;
    TTowar* const adres = towar.get();
    EXPECT_FALSE(CzyPoprawnyObiekt(adres));
    const int uchwyt = DajUchwyt(adres);
    EXPECT_EQ(DajUchwyt(adres), uchwyt);
    EXPECT_EQ(ObiektUchwytu(uchwyt), adres);
    EXPECT_TRUE(CzyPoprawnyObiekt(adres));
    EXPECT_FALSE(CzyPoprawnyObiekt(&obcy));
    towar.reset();
    EXPECT_FALSE(CzyPoprawnyObiekt(adres));
    EXPECT_EQ(ObiektUchwytu(uchwyt), nullptr);
    EXPECT_FALSE(CzyPoprawnyObiekt(nullptr));
}

TEST(Uchwyty, NieZostajaPoObiektach) {
    const int bylo = IleUchwytow();
    TTowar towar;
    for (int i = 0; i < 100; ++i) {
        TTowar opakowanie;
        towar.SetRefOpakowanie(&opakowanie);
        EXPECT_TRUE(towar.OpisTekstowy().endsWith(QString::number(DajUchwyt(&opakowanie))));
        EXPECT_EQ(IleUchwytow(), bylo + 1);
    }
    EXPECT_EQ(IleUchwytow(), bylo);
}

static int Porownaj(const TObiektBazowy& a, const TObiektBazowy& b, TTrybPorownRef tryb) {
    return a.PorownajZObiektem(b, {.Referencje = tryb});
}

TEST(Referencje, PorownujaCelSciezkeLubNic) {
    const auto faktura = [](int nrGlownego, const QString& kod) {
        auto wynik = std::make_unique<TFaktura>();
        for (int i = 0; i < 3; ++i)
            wynik->Towary().Dodaj().SetKodCN(kod);
        wynik->SetRefGlowny(wynik->Towary()[nrGlownego]);
        return wynik;
    };
    const auto wzor = faktura(1, u"1"_s);
    EXPECT_EQ(Porownaj(*wzor, *faktura(1, u"1"_s), tprRefJakoWskazn), 0);
    EXPECT_EQ(Porownaj(*wzor, *faktura(1, u"1"_s), tprRefJakoSciezki), 0);
    EXPECT_EQ(Porownaj(*wzor, *faktura(2, u"1"_s), tprRefJakoWskazn), 0);  // the objects meant are equal
    EXPECT_EQ(Porownaj(*wzor, *faktura(2, u"1"_s), tprRefJakoSciezki), -1);
    EXPECT_EQ(Porownaj(*wzor, *faktura(2, u"1"_s), tprIgnorujRef), 0);
}

TEST(Referencje, PorownanieKolaSieKonczy) {
    const auto kolo = [](int ilosc) {
        auto towary = std::make_unique<TListaTowarow>();
        TTowar& a = towary->Dodaj();
        TTowar& b = towary->Dodaj();
        a.SetRefOpakowanie(&b);
        b.SetRefOpakowanie(&a);
        b.SetIlosc(ilosc);
        return towary;
    };
    EXPECT_EQ(kolo(1)->Porownaj(*kolo(1)), 0);
    EXPECT_EQ(kolo(1)->Porownaj(*kolo(2)), -1);
}

// The packaging of both goods on the left is the same: meeting it again does not mean that it was compared with this.
TEST(Referencje, PorownanieNieMyliPar) {
    TTowar paleta[3];
    paleta[2].SetIlosc(5);
    TTowar karton[3];
    for (int i = 0; i < 3; ++i)
        karton[i].SetRefOpakowanie(&paleta[i]);
    TListaTowarow a;
    TListaTowarow b;
    for (int i = 0; i < 2; ++i) {
        a.Dodaj().SetRefOpakowanie(&karton[0]);
        b.Dodaj().SetRefOpakowanie(&karton[i + 1]);
    }
    EXPECT_EQ(a.Porownaj(b), -1);
}
