// What a user does with keys and mouse, by real events.
#include "gui/grid/clipboard/clipboard_service.h"
#include "gui/grid/count_panel.h"
#include "gui/grid/element_choice.h"
#include "gui/grid/groups.h"
#include "gui/grid/summaries.h"
#include "gui/kit/clipboard.h"
#include "testing/grid/user_test.h"
#include "testing/gui/fake_clock.h"

using ObslugaGrida = TProbaObslugi;

TEST_F(ObslugaGrida, NaglowekSortujePoJednejIPoKilku) {
    PokazKraje();
    KliknijKomorke(kolOdbiorca, 0);
    EXPECT_EQ(Teksty(), u"Cedr,Lipa,Łąka,Sosna,Żuraw");
    KliknijKomorke(kolOdbiorca, 0);
    EXPECT_EQ(Grid.SortingConfig(), u"-Odbiorca");
    KliknijKomorke(kolKraj, 0);
    KliknijKomorke(kolKwota, 0, Shift);
    KliknijKomorke(kolKwota, 0, Shift);
    EXPECT_EQ(Grid.SortingConfig(), u"+Kraj|-Kwota");
    EXPECT_EQ(Teksty(), u"Sosna,Cedr,Łąka,Żuraw,Lipa");

    WybierzZMenu(Srodek(kolKraj, 0), u"BlokZmienSort"_s);
    KliknijKomorke(kolLp, 0);
    EXPECT_EQ(Teksty(), u"Sosna,Cedr,Łąka,Żuraw,Lipa");
    WybierzZMenu(Srodek(kolKraj, 0), u"BlokZmienSort"_s);
    KliknijKomorke(kolLp, 0);
    EXPECT_EQ(Teksty(), u"Lipa,Cedr,Żuraw,Sosna,Łąka");
    EXPECT_TRUE(BezSladow(Grid));
}

TEST_F(ObslugaGrida, KolumnyIGrupyWracajaZUstawien) {
    PokazKraje();
    const QPoint krawedz(Grid.CellRect(kolOdbiorca, 0).right(), 8);
    Ciagnij(krawedz, krawedz - QPoint(30, 0));
    EXPECT_EQ(Kolumna(kolOdbiorca).Width(), 120);
    KliknijDwaRazy(*Grid.viewport(), krawedz - QPoint(30, 0));
    EXPECT_LT(Kolumna(kolOdbiorca).Width(), 100);
    EXPECT_EQ(Grid.SortingConfig(), u"");

    Ciagnij(Srodek(kolKwota, 0), Srodek(kolOdbiorca, 0) - QPoint(10, 0));
    EXPECT_EQ(Grid.FindCol(kolKwota), 1);
    Ciagnij(Srodek(kolData, 0), Srodek(kolData, 2));
    EXPECT_TRUE(Kolumna(kolData).Visible());
    Ciagnij(Srodek(kolData, 0), Srodek(kolData, 5));
    EXPECT_FALSE(Kolumna(kolData).Visible());
    WybierzZMenu(Srodek(kolOdprawiona, 0), u"UkryjKol"_s);
    GdyOtworzySieOkno([](QWidget& okno) {
        auto* ramka = okno.findChild<TRamkaWybierzElem*>();
        ramka->PrzeniesWiersz(*ramka->fraDostepne, *ramka->fraWybrane, 0, 0, true, true);
        Kliknij(*okno.findChild<QWidget*>(u"butOk"_s));
    });
    WybierzZMenu(Srodek(kolKraj, 0), u"WybKolTab"_s);
    EXPECT_EQ(Grid.FirstVisibleCol(), Grid.FindCol(kolData));
    EXPECT_FALSE(Kolumna(kolOdprawiona).Visible());
    WybierzZMenu(Srodek(kolKwota, 0), u"SortujMalej"_s);
    WybierzZMenu(Srodek(kolKraj, 0), u"GrupujWgKol"_s);
    WybierzZMenu(Srodek(kolKwota, 0), u"Stopka"_s);

    TQVListGrid drugi;
    drugi.SetOptions(Grid.Options());
    drugi.SetLGOptions(Grid.LGOptions());
    DodajKolumnyPrzesylek(drugi);
    drugi.SetListaGrida(Lista.get());
    drugi.SetGroupingConfig(Grid.GroupingConfig());
    drugi.SetSummaryConfig(Grid.SummaryConfig());
    drugi.SetSortingConfig(Grid.SortingConfig());
    drugi.SetColumnsConfig(Grid.ColumnsConfig());
    EXPECT_TRUE(drugi.Footer() && drugi.GroupBarVisible());
    EXPECT_EQ(drugi.DaneDoSchowka(kwWszystkieWiersze, false, {}, gkSchowek, true),
        Grid.DaneDoSchowka(kwWszystkieWiersze, false, {}, gkSchowek, true));
}

TEST_F(ObslugaGrida, PasekGrupPrzyjmujePrzestawiaLaczyIOddajeKolumny) {
    PokazKraje();
    WybierzZMenu(Srodek(kolKraj, 0), u"PanelGrupow"_s);
    const auto przycisk = [&](int nr) { return NaEkranie(Grid), Grid.DaneGrupow().KolumnyGrupuj()[nr]; };
    const auto grupujace = [&] {
        QString opis;
        for (const TKolumnaGrupujaca& k : Grid.DaneGrupow().KolumnyGrupuj())
            opis += (k.KolGrida->JoinToPrev() ? u'+' : u' ') + k.KolGrida->FieldName();
        return opis;
    };
    Ciagnij(Srodek(kolLp, 0), {30, 14});
    Ciagnij(Srodek(kolKraj, 0), {30, 14});
    EXPECT_EQ(grupujace(), u" Kraj");
    przycisk(0);
    Ciagnij(Srodek(kolOdprawiona, 0), {400, 14});
    Kliknij(*Grid.viewport(), przycisk(1)->JoinRect.center());
    EXPECT_EQ(grupujace(), u" Kraj+Odprawiona");
    Ciagnij(przycisk(1)->BtnRect.center(), {20, 14});
    EXPECT_EQ(grupujace(), u" Odprawiona+Kraj");
    const TQVLGSortType kierunek = Kolumna(kolKraj).SortType();
    Kliknij(*Grid.viewport(), przycisk(1)->BtnRect.center());
    EXPECT_NE(Kolumna(kolKraj).SortType(), kierunek);
    Ciagnij(przycisk(0)->BtnRect.center(), {-300, 100});
    EXPECT_EQ(grupujace(), u" Odprawiona+Kraj");
    Ciagnij(przycisk(1)->BtnRect.center(), {200, 120});
    EXPECT_EQ(grupujace(), u" Odprawiona");
    EXPECT_TRUE(std::exchange(TQVListGrid::BylyRozgrupowania, false));
    WybierzZMenu(przycisk(0)->BtnRect.center(), u"UsunZGrupow"_s);
    EXPECT_EQ(grupujace(), u"");
    EXPECT_TRUE(BezSladow(Grid));
}

TEST_F(ObslugaGrida, NaglowekGrupujacejNieZmieniaZlaczen) {
    PokazKraje();
    Grid.SetGroupingConfig(u"+Kraj|Odprawiona|+Data"_s);
    NaEkranie(Grid);
    const QRect trzeci = Grid.DaneGrupow().KolumnyGrupuj()[2]->BtnRect;
    Ciagnij(Srodek(kolOdprawiona, 0), {trzeci.left() - 4, 14});
    EXPECT_EQ(Grid.GroupingConfig(), u"+Kraj|Odprawiona|+Data");
}

TEST_F(ObslugaGrida, GrupyZwijajaSieMyszaKlawiszamiISkrotami) {
    PokazKraje();
    Grid.AddGroupingCol(&Kolumna(kolKraj));
    Grid.ZwinWszystkie();
    const auto wiersze = [&] { return Grid.RowCount() - 1; };
    Kliknij(*Grid.viewport(), {8, Srodek(kolLp, 2).y()});
    EXPECT_EQ(wiersze(), 2 + 3);
    KliknijDwaRazy(*Grid.viewport(), Srodek(kolKwota, 1));
    EXPECT_EQ(wiersze(), 2 + 5);
    Klawisz(Qt::Key_Down);
    Grid.SetCol(kolOdbiorca);
    for (const auto& [wiersz, ile] : {std::pair(2, 7), {1, 7}, {1, 5}}) {
        Klawisz(Qt::Key_Left);
        EXPECT_EQ(std::pair(Grid.Row(), wiersze()), std::pair(wiersz, ile));
    }
    Klawisz(Qt::Key_Right);
    EXPECT_EQ(wiersze(), 7);
    Klawisz(Qt::Key_Down);
    Klawisz(Qt::Key_Backspace, Shift);
    EXPECT_EQ(wiersze(), 5);
    Klawisz(Qt::Key_Left, Ctrl | Shift);
    EXPECT_EQ(wiersze(), 2);
    Klawisz(Qt::Key_Right, Ctrl | Shift);
    EXPECT_EQ(wiersze(), 7);
    Klawisz(Qt::Key_G, Ctrl);
    EXPECT_EQ(Wybrane(), u"Cedr,Sosna");
    Klawisz(Qt::Key_G, Ctrl | Shift);
    EXPECT_EQ(Wybrane(), u"");
}

TEST_F(ObslugaGrida, ZaznaczaSieKlawiszamiIMysza) {
    PokazKraje();
    Klawisz(Qt::Key_Down, Shift);
    Klawisz(Qt::Key_Down, Shift);
    EXPECT_EQ(Wybrane(), u"Lipa,Cedr");
    KliknijKomorke(kolKraj, 5, Ctrl);
    KliknijKomorke(kolKraj, 0, Ctrl);  // the header is no row
    KliknijKomorke(kolLp, 0);
    EXPECT_EQ(Wybrane(), u"Lipa,Cedr,Łąka");
    Klawisz(Qt::Key_Up, Ctrl | Shift);
    EXPECT_EQ(Biezacy(), u"Cedr");
    KliknijKomorke(kolKraj, 5, Shift);
    EXPECT_EQ(Wybrane(), u"Lipa");
    Pisz(u" ");
    EXPECT_EQ(Wybrane(), u"Lipa,Łąka");
    Klawisz(Qt::Key_A, Ctrl);
    EXPECT_EQ(Grid.SelectedRows().GetIleObiektow(), 5);
    Klawisz(Qt::Key_A, Ctrl | Shift);
    Klawisz(Qt::Key_PageUp, Shift);
    EXPECT_EQ(std::pair(Grid.Row(), Grid.SelectedRows().GetIleObiektow()), std::pair(1, 5));

    Grid.AnulujWszystkie();
    Lista->DodajPrzykladowe(100);
    Grid.RefreshView();
    Klawisz(Qt::Key_PageDown, Shift);
    EXPECT_EQ(Grid.SelectedRows().GetIleObiektow(), Grid.Row());
    EXPECT_TRUE(Grid.Row() > 5 && Grid.Row() < 15);
    EXPECT_TRUE(BezSladow(Grid));
}

TEST_F(ObslugaGrida, PisanieSzukaRazPoPrzerwie) {
    TSztucznyZegar zegar;
    Pokaz(u"Cedr,Łąka Dolna,Łąka Górna,Lipa"_s);
    Grid.SetCol(kolOdbiorca);
    Pisz(u"łąka x");
    Klawisz(Qt::Key_Backspace);
    zegar.Przesun(799);
    Pisz(u"g");
    zegar.Przesun(799);
    EXPECT_EQ(Biezacy(), u"Cedr");
    zegar.Przesun(1);
    EXPECT_EQ(Biezacy(), u"Łąka Górna");
    EXPECT_EQ(Wybrane(), u"");
    Pisz(u"ce");
    Klawisz(Qt::Key_Down);
    zegar.Przesun(800);
    EXPECT_EQ(Biezacy(), u"Lipa");
}

TEST_F(ObslugaGrida, KratkaZmieniaSieTylkoPodIkona) {
    Pokaz(u"Cedr"_s);
    const auto poKliknieciu = [&](int obok) {
        Kliknij(*Grid.viewport(), Srodek(kolOdprawiona, 1) + QPoint(obok, 0));
        const TPrzesylka& przesylka = Przesylka(0);
        return przesylka.GetMaWartosc(TPrzesylka::nrOdprawiona) ? int(przesylka.Odprawiona()) : -1;
    };
    EXPECT_EQ(poKliknieciu(0), -1);
    Kolumna(kolOdprawiona).Editable = Kolumna(kolOdprawiona).AllowGrayed = true;
    EXPECT_EQ(poKliknieciu(15), -1);
    for (const int oczekiwana : {1, 0, -1, 1})
        EXPECT_EQ(poKliknieciu(0), oczekiwana);
    Kolumna(kolOdprawiona).AllowGrayed = false;
    for (const int oczekiwana : {0, 1})
        EXPECT_EQ(poKliknieciu(0), oczekiwana);
}

TEST_F(ObslugaGrida, MenuSumPodajeRodzajeKolumny) {
    PokazKraje();
    Grid.AddGroupingCol(&Kolumna(kolKraj));
    Grid.RozwinWszystkie();
    WybierzZMenu(Srodek(kolKraj, 0), u"StopkaOtwGrup"_s);
    constexpr int wierszSum = 4;
    QMenu* menu = OtworzMenu(Srodek(kolKwota, wierszSum));
    ASSERT_TRUE(menu && menu->defaultAction());
    EXPECT_EQ(menu->defaultAction()->text(), u"Suma");
    menu->close();
    WybierzZMenu(Srodek(kolKwota, wierszSum), u"PodsumMax"_s);
    WybierzZMenu(Srodek(kolKwota, wierszSum), u"PodsumKopiuj"_s);
    EXPECT_EQ(DajSchowek().GetAsWideText(), u"400,00");
    menu = OtworzMenu(Srodek(kolOdbiorca, wierszSum));
    EXPECT_FALSE(ZnajdzPozycjeMenu(*menu, u"Suma"_s)->isVisible());
    EXPECT_FALSE(ZnajdzPozycjeMenu(*menu, u"Usuń podsumowanie"_s)->isVisible());
    EXPECT_TRUE(ZnajdzPozycjeMenu(*menu, u"Ile różnych"_s)->isVisible());
    menu->close();
}

TEST_F(ObslugaGrida, MenuFormySluzyDwomGridom) {
    PokazKraje();
    TQVPopupMenu menu;
    int wlasna = 0;
    DodajPozycjeMenu(
        menu, u"Edytuj"_s, u"Edytuj"_s, [&](QAction&) { ++wlasna; }, u"F2"_s);
    auto pierwszy = std::make_unique<TQVListGrid>();
    pierwszy->PopupMenu = Grid.PopupMenu = &menu;
    const qsizetype ile = pierwszy->DajMenuGrida().actions().size();
    pierwszy.reset();
    Klawisz(Qt::Key_A, Ctrl);
    Klawisz(Qt::Key_F2);
    EXPECT_EQ(Grid.SelectedRows().GetIleObiektow(), 5);
    EXPECT_EQ(wlasna, 1);
    EXPECT_EQ(OtworzMenu(Srodek(kolKraj, 2)), &menu);
    EXPECT_EQ(Biezacy(), u"Cedr");
    EXPECT_EQ(menu.actions().size(), ile);
    menu.close();
}

TEST_F(ObslugaGrida, KlawiszMenuOtwieraMenuGridaPrzyBiezacejKomorce) {
    PokazKraje();
    KliknijKomorke(kolKraj, 2);
    TQVPopupMenu formy;
    formy.addAction(u"Edytuj"_s);
    Grid.PopupMenu = &formy;
    // The desktop sends it before the key.
    QContextMenuEvent zPulpitu(QContextMenuEvent::Keyboard, {}, Grid.mapToGlobal(QPoint()));
    QApplication::sendEvent(&Grid, &zPulpitu);
    Klawisz(Qt::Key_Menu);
    EXPECT_TRUE(ZnajdzPozycjeMenu(formy, u"Zaznaczanie..."_s));
    EXPECT_EQ(formy.pos(), Grid.viewport()->mapToGlobal(Grid.CellRect(Grid.Col(), 2).bottomLeft()));
    formy.close();
}

TEST_F(ObslugaGrida, BiezacaKolumnaNigdyNieJestUkryta) {
    PokazKraje();
    KliknijKomorke(kolOdbiorca, 1);
    Kolumna(kolOdbiorca).SetVisible(false);
    EXPECT_EQ(Grid.CurGridColumn(), &Kolumna(kolKraj));
    KliknijKomorke(kolLp, 1);
    Ciagnij(Srodek(kolLp, 0), Srodek(kolKraj, 0) + QPoint(15, 0));
    EXPECT_EQ(Grid.GetColOrder(0), kolOdbiorca);
    EXPECT_EQ(Grid.CurGridColumn(), &Kolumna(kolKraj));
}

TEST_F(ObslugaGrida, KrawedzNaglowkaBezZmianySzerokosciSortujeRaz) {
    PokazKraje();
    Grid.SetOptions(Grid.Options() & ~TQVSpecGridOptions(goColSizing));
    Kliknij(*Grid.viewport(), QPoint(Grid.CellRect(kolOdbiorca, 0).right(), 8));
    EXPECT_EQ(Grid.SortingConfig(), u"+Odbiorca");
}

TEST_F(ObslugaGrida, KolejnoscZOknaWyboruWracaTezBezPrzeciagania) {
    Grid.SetOptions(Grid.Options() & ~TQVSpecGridOptions(goColMoving));
    Grid.UstawKonfigKolumn(u"Kwota=90|*=40|Odbiorca=150|Kraj=50"_s);
    EXPECT_EQ(Grid.FindCol(kolKwota), 0);
    Grid.PrzywrocDefKolumny();
    EXPECT_EQ(Grid.FindCol(kolKwota), kolKwota);

    Grid.SetLGOptions({});  // nothing lets the user order the columns now
    Grid.UstawKonfigKolumn(u"Kwota=90|*=40|Odbiorca=150|Kraj=50"_s);
    EXPECT_EQ(Grid.FindCol(kolKwota), kolKwota);
}

TEST_F(ObslugaGrida, ZaznaczoneUkryteFiltremNieDajaSamychTytulow) {
    PokazKraje();
    TObslugaSchowkaQVListGrid obsluga;
    TOpcjeKopiowDlaGrida opcje;
    opcje.SetKtoreWiersze(kwZaznaczone);
    Grid.OnFilterRows = [](QWidget&, int nr) { return nr > 0; };
    Grid.SetObjectSelected(&Przesylka(0), true);
    for (const QString& grupy : {u"-"_s, u"-Kraj"_s}) {
        Grid.SetGroupingConfig(grupy);
        for (const bool ukryty : {false, true}) {
            Grid.SetFiltered(ukryty);
            DajSchowek().SetAsWideText(u"stary"_s);
            obsluga.KopiujDoSchowka(&Grid, &opcje);
            EXPECT_TRUE(DajSchowek().GetAsWideText().contains(ukryty ? u"stary" : u"Lipa")) << grupy.toStdString();
        }
    }
}
