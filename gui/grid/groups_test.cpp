/*
 * Checks that searches open only the groups on the way to an object. A small tree has group a with
 * leaves a1 and a2, and a leaf b beside it. The steps share this tree, so each relies on the open
 * groups left by the one before.
 */
#include "gui/grid/groups.h"
#include "testing/grid/sample_rows.h"
#include <gtest/gtest.h>

TEST(DrzewoGrup, OtwieraTylkoDrogeDoObiektu) {
    TListaPrzesylek lista;
    lista.DodajPrzykladowe(4);
    TDaneGrupowania korzen;
    TGrupaWierszy& a = korzen.Podgrupy().Dodaj();
    TGrupaWierszy& a1 = a.Podgrupy().Dodaj();
    TGrupaWierszy& a2 = a.Podgrupy().Dodaj();
    TGrupaWierszy& b = korzen.Podgrupy().Dodaj();
    a1.Wiersze().DodajObiekt(*lista[2]);
    a2.Wiersze().DodajObiekt(*lista[0]);
    b.Wiersze().DodajObiekt(*lista[1]);
    const auto otwarte = [&] { return std::vector{a.Otwarta(), a1.Otwarta(), a2.Otwarta(), b.Otwarta()}; };

    TListaWskObiektow poKolei;
    korzen.DajGrupowaneObiekty(poKolei);
    EXPECT_EQ(poKolei.DajListeWartPola(TPrzesylka::nrId, {}), u"3,1,2");
    EXPECT_EQ(a2.Nadgrupa(), &a);
    EXPECT_EQ(a.DajOstObiektGrupy(), lista[0]);
    // This object is in no leaf.
    EXPECT_FALSE(korzen.OtworzGrupyObiektu(*lista[3]));
    EXPECT_TRUE(korzen.OtworzGrupyObiektu(*lista[0]));
    // The way is already open, so nothing changes.
    EXPECT_FALSE(korzen.OtworzGrupyObiektu(*lista[0]));
    EXPECT_EQ(otwarte(), (std::vector{true, false, true, false}));

    EXPECT_TRUE(korzen.OtworzZamknijPodgrupy(false));
    TListaRefObiektow wybrane;
    wybrane.DodajObiekt(*lista[1]);
    bool otwarto = false;
    EXPECT_TRUE(korzen.OtworzGrupyWgListyRef(wybrane, otwarto) && otwarto);
    EXPECT_EQ(otwarte(), (std::vector{false, false, false, true}));
    korzen.PrzedGrupowaniem();
    // The groups are gone, so the root is now an empty leaf.
    EXPECT_FALSE(korzen.DajObiektGrupy());
}
