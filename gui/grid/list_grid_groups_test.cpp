#include "testing/grid/grouped_grid_test.h"
#include <random>

using GrupyGrida = TProbaGrup;

TEST_F(GrupyGrida, OtwartaZostajeTylkoGrupaBiezacego) {
    PokazSzesc();
    Kolumna(kolKraj).SetGrouping(true);
    EXPECT_EQ(Widok(), u"[] [DE] [PL] a4 c5 e6");  // closed groups count, also the first
    EXPECT_EQ(Biezacy(), u"a");
    Grid.SetRow(2);
    Grid.ZwinRozwinBiezaca(false);
    Grid.SetLGOptions(Grid.LGOptions() & ~lgContinuousNumbering);
    Grid.SetCurListItem(&Przesylka(2));
    Grid.RefreshGrouping();
    EXPECT_EQ(Widok(), u"[] [DE] b1 d2 [PL] a1 c2 e3");
    EXPECT_EQ(Biezacy(), u"c");
    EXPECT_THROW(Grid.ZwinRozwinBiezaca(false), EInvalidCast);

    Grid.AddGroupingCol(&Kolumna(kolLp));
    Grid.AddGroupingCol(&Kolumna(kolOdbiorca));
    EXPECT_EQ(Widok(), u"[] [DE] [PL] [a] [c] c1 [e]");
    Grid.MoveGroupingCol(0, 99);
    EXPECT_EQ(Grid.GroupingConfig(), u"-Odbiorca|Kraj");
    Kolumna(kolKraj).SetJoinToPrev(true);
    EXPECT_EQ(Widok(), u"[a] [b] [c] c1 [d] [e] [f]");
    Grid.SetGroupingConfig(u"-"_s);
    EXPECT_EQ(Widok(), u"a1 b2 c3 d4 e5 f6");
    EXPECT_EQ(Biezacy(), u"c");
}

TEST_F(GrupyGrida, SortowanieNieZamykaGrup) {
    PokazSzesc();
    for (const bool wlasne : {false, true}) {
        if (wlasne) Grid.OnCompareFields = [](TQVLGColumn& k, auto& a, auto& b) { return k.DefCompareFields(a, b); };
        Grid.SetSortingConfig({});
        Grid.SetGroupingConfig(u"-Kraj"_s);
        Grid.RozwinWszystkie();
        Grid.SetSortingConfig(u"-Kraj|-Kwota"_s);
        EXPECT_EQ(Widok(), u"[PL] e1 c2 a3 [DE] d4 b5 [] f6") << wlasne;
        Grid.RefreshView();
        Grid.RozwinWszystkie();
        EXPECT_EQ(Widok(), u"[PL] e1 c2 a3 [DE] d4 b5 [] f6") << wlasne;
    }
}

TEST_F(GrupyGrida, ZwijanieIdzieWGoreDrzewa) {
    PokazSzesc();
    Grid.SetGroupingConfig(u"-Kraj|Odbiorca"_s);
    Grid.RozwinWszystkie();
    Grid.SetCurListItem(&Przesylka(3));
    Grid.ZwinBiezaca();
    EXPECT_EQ(Widok(), u"[] [f] f1 [DE] [b] b2 [d] [PL] [a] a4 [c] c5 [e] e6");
    Grid.ZwinBiezaca();
    Grid.ZwinBiezaca();  // there is nothing above a closed group of the top level
    EXPECT_EQ(Widok(), u"[] [f] f1 [DE] [PL] [a] a4 [c] c5 [e] e6");
    EXPECT_EQ(Grid.Row(), 4);
    Grid.SetCurListItem(&Przesylka(4));
    Grid.ZwinWszystkie();
    EXPECT_EQ(Widok(), u"[] [DE] [PL]");
    EXPECT_EQ(Grid.Row(), 3);
    EXPECT_FALSE(Grid.DaneGrupow().SaOtwarteGrupy());
}

TEST_F(GrupyGrida, UkrytaKolumnaWracaPoRozgrupowaniu) {
    PokazSzesc();
    Grid.SetLGOptions(Grid.LGOptions() | lgHideGroupingCols);
    Grid.SetCol(kolKraj);
    Kolumna(kolKraj).SetGrouping(true);
    EXPECT_FALSE(Kolumna(kolKraj).Visible());
    EXPECT_EQ(Grid.Col(), kolKwota);
    EXPECT_EQ(Kolumna(kolLp).Width(), 15 + 32);
    Kolumna(kolKraj).SetGrouping(false);
    EXPECT_TRUE(Kolumna(kolKraj).Visible());
}

TEST_F(GrupyGrida, WierszeSumStojaZaGrupami) {
    PokazSzesc();
    Grid.SetSummaryConfig(u"++++Sum=Kwota"_s);
    Grid.SetGroupingConfig(u"-Kraj"_s);
    EXPECT_EQ(Widok(), u"[] =32 [DE] =10 [PL] a4 c5 e6 =21");
    EXPECT_EQ(Razem(), u"63");
    EXPECT_EQ(Grid.GetRowHeights(2), 18 + 17);
    Grid.SetRow(1);
    Klawisz(Qt::Key_Down);
    EXPECT_EQ(Grid.Row(), 3);
    Grid.SetAlwaysFooters(false);
    EXPECT_EQ(Widok(), u"[] [DE] [PL] a4 c5 e6 =21");
    EXPECT_EQ(Grid.Row(), 2);

    Grid.SetGroupingConfig(u"-Kraj|Odbiorca"_s);
    Grid.SetCurListItem(&Przesylka(5));
    Grid.SetCurListItem(&Przesylka(1));
    EXPECT_EQ(Widok(), u"[] [f] f1 =32 [DE] [b] b2 =2 [d] =10 [PL]");  // an only subgroup has no sum of its own
    Grid.SetGroupingConfig(u"-"_s);
    EXPECT_EQ(Grid.DaneAgregow().SumyWierszy(), &Grid.DaneAgregow().WierszSum());
    EXPECT_EQ(Razem(), u"63");
}

TEST_F(GrupyGrida, ZaznaczoneSaLiczoneWGrupach) {
    PokazSzesc();
    Grid.SetGroupingConfig(u"-Kraj"_s);
    Grid.SetCurRowSelected(true);
    EXPECT_EQ(Grid.DajBiezGrupe()->OpisTekstowy(), u"wiersze=3, wybrano=1");
    Grid.SetRow(2);
    Grid.ZaznaczGrupe();
    EXPECT_TRUE(Grid.CalaGrupaZaznaczona());
    EXPECT_EQ(Suma(&Grid.DaneAgregow().SumyZaznacz()), u"11");

    TListaWskObiektow wiersze;
    TPoleIntList numery;
    EXPECT_TRUE(Grid.DaneGrupow().DajGrupowaneObiekty(wiersze, numery, true, &Grid.SelectedRows(), true));
    EXPECT_EQ(numery.Wartosci(), (std::vector{0, 2, 3, 0, 4}));
    Grid.AnulujGrupe();
    EXPECT_EQ(Wybrane(), u"a");
    Grid.ZaznaczWszystkie();
    Grid.ChangeSelection(2, 4, false);  // across a group row
    EXPECT_EQ(Grid.DaneGrupow().OpisTekstowy(), u"podgrupy=3, wiersze=6, wybrano=4");
    EXPECT_EQ(Suma(&Grid.DaneAgregow().SumyZaznacz()), u"29");
}

TEST_F(GrupyGrida, SzukanieOtwieraGrupy) {
    PokazSzesc();
    Grid.SetGroupingConfig(u"-Kraj"_s);
    EXPECT_TRUE(Grid.FindValue(3, kolLp));
    EXPECT_EQ(Biezacy(), u"d");
    EXPECT_TRUE(Grid.ZnajdzNaLiscieWgID(TPrzesylka::nrId, 6));
    EXPECT_EQ(Biezacy(), u"f");
    Grid.OnFilterRows = [](QWidget&, int nr) { return nr % 2 == 0; };
    Grid.SetFiltered(true);
    EXPECT_FALSE(Grid.FindValue(5, kolLp));
    EXPECT_TRUE(Grid.FindValue(u"e", kolOdbiorca));
    EXPECT_EQ(Widok(), u"[PL] a1 c2 e3");
}

TEST_F(GrupyGrida, ZwolnioneObiektyZnikajaZGrupISum) {
    PokazSzesc();
    Grid.SetSummaryConfig(u"++++Sum=Kwota"_s);
    Grid.SetGroupingConfig(u"+Kraj"_s);
    Grid.SetCurListItem(&Przesylka(4));
    for (const int nr : {5, 1, 0})
        Lista->UsunObiekt(nr);
    Grid.repaint();
    EXPECT_TRUE(BezSladow(Grid));
    EXPECT_EQ(Widok(), u"[DE] =8 [PL] c2 e3 =20");
    EXPECT_EQ(Razem(), u"28");
    Lista.reset();
    Grid.repaint();
    QCoreApplication::processEvents();
    EXPECT_TRUE(BezSladow(Grid));
    EXPECT_EQ(Razem(), u"no row");
    EXPECT_EQ(Grid.IleRekordow(), 0);
}

TEST_F(GrupyGrida, DlugieGrupowaniePokazujeKlepsydre) {
    PokazSzesc();
    Grid.SetGroupingConfig(u"-Kraj"_s);
    std::vector<bool> klepsydra;
    Grid.OnFilterRows = [&](QWidget&, int) {
        klepsydra.push_back(QApplication::overrideCursor());
        Zegar.Czekaj(200);
        return true;
    };
    Grid.SetFiltered(true);
    EXPECT_EQ(klepsydra, (std::vector{false, false, false, true, true, true}));
    EXPECT_FALSE(QApplication::overrideCursor());
}

TEST_F(GrupyGrida, WygladPaskaIWierszy) {
    Grid.resize(900, 300);
    PokazSzesc();
    Grid.SetGroupingConfig(u"+Kraj|Odprawiona|+Odbiorca"_s);
    Grid.SetCurRowSelected(true);
    const QImage obraz = NaEkranie(Grid);
    const auto kolor = [&](int x, int wiersz) {
        return obraz.pixelColor(x, Grid.CellRect(0, wiersz).top() + 1).name();
    };
    TListaKolumnGrupujacych& kolumny = Grid.DaneGrupow().KolumnyGrupuj();
    EXPECT_EQ(obraz.pixelColor(kolumny[1]->BtnRect.left() - 2, 15).name(), u"#99d9ea");
    EXPECT_EQ(obraz.pixelColor(kolumny[0]->BtnRect.left() - 2, 15).name(), u"#8d8d8d");
    EXPECT_EQ(kolor(800, 2), u"#e7ebf7");
    EXPECT_EQ(kolor(800, 3), u"#c0dcc0");
    EXPECT_EQ(kolor(14, Grid.Row()), u"#c0c0c0");
    EXPECT_EQ(kolor(28, Grid.Row()), u"#e7ebf7");
    EXPECT_EQ(Grid.DaneGrupow().DajJoinBox(kolumny[2]->JoinRect.center()), kolumny[2]);
    EXPECT_EQ(kolumny.GdzieWstawicWgPoz(kolumny[1]->BtnRect.right()), 2);

    const QPoint wezel(4, Grid.CellRect(0, 2).top() + 4);
    EXPECT_EQ(Grid.TrafionoWezelGrupy(wezel), Grid.DefGetObiekt(2));
    EXPECT_FALSE(Grid.TrafionoWezelGrupy(wezel - QPoint(1, 0)));
    EXPECT_FALSE(Grid.TrafionoWezelGrupy(wezel + QPoint(0, 8)));
}

TEST_F(GrupyGrida, PodpowiedzGasniePoPieciuSekundach) {
    TQVListGrid::BylyRozgrupowania = false;
    PokazSzesc();
    Grid.SetGroupingConfig(u"+Kraj"_s);
    const auto strzalka = [&] {
        const QImage obraz = NaEkranie(Grid);
        return obraz.pixelColor(Grid.DaneGrupow().KolumnyGrupuj()[0]->BtnRect.right() + 10, 15).red();
    };
    EXPECT_EQ(strzalka(), 0xE0);
    Zegar.Przesun(75 * 61);
    EXPECT_NEAR(strzalka(), (0xE0 + 0x8D) / 2, 1);
    Zegar.Przesun(75 * 5);
    EXPECT_EQ(strzalka(), 0x8D);
}

// ---- Random actions.

class LosoweGrupy : public TProbaGrup {
protected:
    int Los(int ile) { return int(FLos() % ile); }

    void Akcja() {
        TQVLGColumn& kolumna = Kolumna(std::array{kolKraj, kolOdprawiona, kolOdbiorca}[Los(3)]);
        switch (Los(20)) {
        case 0:
        case 1: return kolumna.SetGrouping(!kolumna.Grouping());
        case 2: return kolumna.SetJoinToPrev(Los(2));
        case 3: return kolumna.CycleSortType();
        case 4: return kolumna.SetSummaryType(TQVLGSummaryType(Los(suMedian + 1)));
        case 5: return Los(2) ? Grid.SetGroupFooters(Los(4)) : Grid.SetAlwaysFooters(Los(2));
        case 6: return Los(2) ? Grid.SetShowSumTitles(Los(2)) : Grid.SetGroupBarVisible(Los(2));
        case 7: return Los(2) ? Grid.RozwinWszystkie() : Grid.ZwinWszystkie();
        case 8: return Jako<TGrupaWierszy>(Grid.CurGridItem()) ? Grid.ZwinRozwinBiezaca(Los(2)) : Grid.ZwinBiezaca();
        case 9: return Grid.SetCurListItem((*Lista)[Los(30)]);
        case 10: return Grid.ToggleCurRow();
        case 11: return Grid.ChangeSelection(Los(30), Los(30), Los(2));
        case 12: return Los(2) ? Grid.ZaznaczGrupe() : Grid.AnulujGrupe();
        case 13: return Los(4) ? Grid.AnulujWszystkie() : Grid.ZaznaczWszystkie();
        case 14: return Lista->UsunObiekt(Los(30));
        case 15: return Los(2) ? Grid.SetStartX(Los(200)) : Grid.SetStartY(Los(400));
        case 16: return kolumna.SetVisible(Los(3));
        case 17: return Grid.SetGroupingConfig(Los(2) ? u"+Odprawiona|Kraj"_s : u"-"_s);
        case 18: return Grid.MoveCol(Los(6), Los(6));
        default: Lista->DodajPrzykladowe(Lista->GetIleObiektow() < 30 ? 3 : 0); return Grid.RefreshView();
        }
    }

    static QString Przelicz(const TListaBazowa& obiekty) {
        return obiekty.ListaPusta() ? QString() : TVariant(obiekty.DajSumeCurrency(TPrzesylka::nrKwota)).JakoTekst();
    }

    void SprawdzSumy() {
        ASSERT_EQ(Grid.IleRekordow(), Lista->GetIleObiektow());
        ASSERT_EQ(Razem(), Przelicz(*Lista));
        ASSERT_EQ(Suma(&Grid.DaneAgregow().SumyZaznacz()), Przelicz(Grid.SelectedRows()));
        ASSERT_FALSE(Jako<TStopka>(Grid.CurGridItem()));
        for (TObiektBazowy& element : *Grid.DispLista()) {
            auto* grupa = Jako<TGrupaWierszy>(&element);
            if (!grupa) continue;
            TListaWskObiektow obiekty;
            grupa->DajGrupowaneObiekty(obiekty);
            int wybrane = 0;
            for (const TObiektBazowy& obiekt : obiekty)
                wybrane += Grid.GetObjectSelected(&obiekt);
            ASSERT_EQ(Suma(&grupa->WierszSum()), Przelicz(obiekty));
            ASSERT_EQ(grupa->IleWierszy(), obiekty.GetIleObiektow());
            ASSERT_EQ(grupa->IleWybranych(), wybrane);
        }
    }

    void Przygotuj() {
        Grid.resize(330, 260);
        Pokaz(30);
        Kolumna(kolKwota).SetMask({});
        Grid.SetSummaryConfig(u"+++-Sum=Kwota"_s);
    }

private:
    std::mt19937 FLos{15};
};

TEST_F(LosoweGrupy, SumyIPikseleSieZgadzaja) {
    Przygotuj();
    constexpr Qt::Key klawisze[] = {Qt::Key_Down, Qt::Key_Up, Qt::Key_PageDown, Qt::Key_PageUp, Qt::Key_End};
    for (int krok = 0; krok < 2000; ++krok) {
        SCOPED_TRACE(krok);
        const bool patrz = krok % 8 == 0;
        if (patrz) QCoreApplication::processEvents();
        Los(6) ? Akcja() : Klawisz(klawisze[Los(5)], Los(2) ? Qt::ControlModifier : Qt::NoModifier);
        QCoreApplication::sendPostedEvents(&Grid, QEvent::MetaCall);
        ASSERT_NO_FATAL_FAILURE(SprawdzSumy());
        if (patrz) {
            ASSERT_TRUE(BezSladow(Grid));
        }
    }
}

TEST_F(LosoweGrupy, ObslugiZmieniajaGridOdSrodka) {
    Przygotuj();
    int psoty = 0;
    const auto psoc = [&](int jakRzadko) {
        if (psoty > 0 && Los(jakRzadko) == 0) --psoty, Akcja();
        return true;
    };
    Grid.OnCompareFields = [&](TQVLGColumn& kolumna, const TObiektBazowy& a, const TObiektBazowy& b) {
        const int wynik = kolumna.DefCompareFields(a, b);
        psoc(60);
        return wynik;
    };
    Grid.OnCanAggregateObj = [&](QWidget&, TObiektBazowy&) { return psoc(40); };
    Grid.OnFilterRows = [&](QWidget&, int) { return psoc(40); };
    Grid.OnRefreshView = Grid.OnSelChange = Grid.OnGroupingChange = Grid.OnGroupSumChange = [&](QWidget&) { psoc(3); };
    Grid.OnRowChanged = [&](QWidget&, int, int) { psoc(3); };
    Grid.SetFiltered(true);
    for (int krok = 0; krok < 1000; ++krok) {
        SCOPED_TRACE(krok);
        psoty = 2;
        Akcja();
        psoty = 0;
        QCoreApplication::sendPostedEvents(&Grid, QEvent::MetaCall);
        if (krok % 20 == 0) Grid.repaint();
        ASSERT_NO_FATAL_FAILURE(SprawdzSumy());
    }
}
