// Widths of columns, and the settings as texts.
#include "gui/forms/form.h"
#include "testing/grid/grid_test.h"

namespace {

// Checks how the grid shares out column widths and how its settings go out as texts and come back.
// Most tests set a text or call a method and compare the whole text or the exact pixel widths. The
// fixture creates the grid configurations after its base class is built and releases them before
// the base is destroyed, so they exist for the whole test body. The tests with several windows or
// with a save and a load depend on that, since one grid stores there what the next one reads.
struct Ustawienia : TProbaGrida {
    Ustawienia() { UtworzKonfiguracjeGridow(); }
    ~Ustawienia() override { ZwolnijKonfiguracjeGridow(); }
};

}  // namespace

// The last column is stretched to the right edge but never below its own width. The other five
// take 40 + 150 + 50 + 90 + 80 = 410, so a grid of 500 leaves it 90 and one of 480 leaves 70,
// while Width() still says 60.
TEST_F(Ustawienia, OstatniaKolumnaSiegaPrawejKrawedzi) {
    EXPECT_EQ(Grid.GetColWidths(5), 90);
    Grid.resize(480, 200);
    EXPECT_EQ(std::pair(Grid.GetColWidths(5), Kolumna(5).Width()), std::pair(70, 60));
    EXPECT_FALSE(Grid.HorzScrBarVisible());
    Grid.resize(600, 200);
    Pokaz(100);
    EXPECT_EQ(Grid.GridWidth(), 600 - Grid.VertScrBarWidth());
    EXPECT_FALSE(Grid.HorzScrBarVisible());
    // With the last column hidden the one before it takes over the stretching, and it must fall
    // back to its own 80 once the other returns.
    Grid.UkryjKolumnePola(u"Odprawiona");
    EXPECT_EQ(Grid.GetColEnds(4), Grid.ClientWidth());
    Grid.PokazKolumnePola(u"Odprawiona");
    EXPECT_EQ(std::pair(Grid.GetColWidths(4), Grid.GridWidth()), std::pair(80, Grid.ClientWidth()));
    Grid.resize(460 + Grid.VertScrBarWidth(), 200);  // in one step to less than its own width
    EXPECT_EQ(Grid.GetColWidths(5), 60);
}

// A window is filled before it is shown.
TEST_F(Ustawienia, OstatniaKolumnaRobiMiejscePaskowiTakzePrzedPokazaniem) {
    Grid.hide();
    Pokaz(100);
    EXPECT_TRUE(Grid.VertScrBarVisible());
    EXPECT_EQ(std::pair(Grid.GridWidth(), Grid.HorzScrBarVisible()), std::pair(Grid.ClientWidth(), false));
    // Without a list the scroll bar goes, and the last column has to take its room back up to the
    // full 500.
    Grid.SetListaGrida(nullptr);
    EXPECT_EQ(std::pair(Grid.GridWidth(), Grid.VertScrBarVisible()), std::pair(500, false));
}

TEST_F(Ustawienia, DopasowanieDoTresciITytulu) {
    Pokaz(u"a,Bardzo długa nazwa firmy Official WAVE"_s);
    Grid.DopasujKolumny(false);
    EXPECT_EQ(Kolumna(kolOdbiorca).Width(), Grid.Canvas.TextWidth(Przesylka(1).Odbiorca()) + 6);
    EXPECT_EQ(Kolumna(kolKraj).Width(), Grid.Canvas.TextWidth(u"Kraj"_s) + 6);
    const int tytul = Grid.Canvas.TextWidth(u"Kraj przeznaczenia"_s) + 6;
    // The long title counts only while it costs at most 11 pixels more than the widest cell: 11
    // less gives the title's width, 12 less keeps the cell's. A cell of 5000 is cut to 2048.
    for (const auto& [komorka, wynik] : {std::pair(tytul - 11, tytul), {tytul - 12, tytul - 12}, {5000, 2048}}) {
        // The width is copied into the handler, because the handler stays set after the loop and
        // serves the fit to the sums below.
        Grid.OnCalcCellWidth = [&, ile = komorka](
                                   QWidget&, int, int, TObiektBazowy*) { return Grid.TrwaDopasowanie ? ile : 0; };
        Grid.DopasujKolumne(Kolumna(kolKraj), false);
        EXPECT_EQ(Grid.GetColWidths(kolKraj), wynik);
    }
    Grid.DopasujKolumne(Kolumna(kolKraj), true);
    EXPECT_EQ(Grid.GetColWidths(kolKraj), 2048) << "fitting to the sums never narrows";
}

TEST_F(Ustawienia, OstatniejKolumnyNieDaSieUkryc) {
    Pokaz(1);
    int zmian = 0;
    Grid.ColumnOnOffEvent().Add([&](QWidget&, int) { ++zmian; });
    for (TQVLGColumn& kolumna : Grid.Columns())
        Grid.UkryjKolumne(kolumna);
    // Six columns are asked to hide but only five events come: the last one, number 5, stays
    // visible and becomes the current column.
    EXPECT_EQ(std::tuple(zmian, Grid.VisbleColCount(), Grid.FirstVisibleCol(), Grid.Col()), std::tuple(5, 1, 5, 5));
    EXPECT_TRUE(Grid.KtorasKolumnaWidoczna({u"Kraj", TPrzesylka::nrOdprawiona}));
    // The field is found whatever the case of its letters, and the column comes back at the given
    // position 0.
    Grid.PokazKolumnePola(u"kraj", 0);
    EXPECT_EQ(Kolumna(0).FieldName(), u"Kraj");
    Grid.SetListaGrida(nullptr);
    EXPECT_THROW(Grid.KtorasKolumnaWidoczna({1}), QVException);
}

TEST_F(Ustawienia, TekstKolumn) {
    // Known names go to the front in the order of the text. Brak is no column and x is no number,
    // so both entries are skipped, and Kraj keeps its 50. A minus hides the column yet keeps its
    // width: Data stores 65 and shows 0.
    Grid.SetColumnsConfig(u"kwota=80|Brak=5|Kraj=x|Data=-65|śmieć"_s);
    EXPECT_EQ(Grid.ColumnsConfig(), u"Kwota=80|Data=-65|*=40|Odbiorca=150|Kraj=50|Odprawiona=60");
    EXPECT_EQ(std::pair(Grid.GetColWidths(0), Grid.GetColWidths(1)), std::pair(80, 0));
    // Here the columns left out of the text stand at their default places 1 to 3, and the named
    // ones fill 0, 4 and 5 in the order of the text. The huge negative width is limited to 32767.
    EXPECT_TRUE(Grid.UstawKonfigKolumn(u"Data=70|*=-2147483648|Odprawiona=30"_s));
    EXPECT_EQ(Grid.ColumnsConfig(), u"Data=70|Odbiorca=150|Kraj=50|Kwota=80|*=-32767|Odprawiona=30");
    Grid.PrzywrocDefKolumny();
    EXPECT_EQ(Grid.ColumnsConfig(), u"*=40|Odbiorca=150|Kraj=50|Kwota=90|Data=80|Odprawiona=60");
}

TEST_F(Ustawienia, TekstSortowaniaIFlagi) {
    // Names are matched without regard to case, a second entry for the same field is dropped, and
    // so are a sign without a name and an unknown field. The flag [B] survives even with no sorted
    // column.
    for (const auto& [wpisany, odczytany] : {std::pair(u"+data|-Kwota", u"+Data|-Kwota"), {u"+Data|-Data", u"+Data"},
             {u"-|+Data|[B]", u"+Data|[B]"}, {u"[B]", u"|[B]"}, {u"+Brak", u""}}) {
        Grid.SetSortingConfig(QString::fromUtf16(wpisany));
        EXPECT_EQ(Grid.SortingConfig(), QStringView(odczytany));
    }
    // The four leading signs are flags and the rest are sums for fields. The unknown function Foo
    // leaves Data without a summary.
    Grid.SetSummaryConfig(u"++-+sum=Kwota|Foo=Data|Avg=Brak"_s);
    EXPECT_EQ(std::pair(Kolumna(kolKwota).SummaryType(), Kolumna(kolData).SummaryType()), std::pair(suSum, suNone));
    EXPECT_EQ(Grid.SummaryConfig().left(4), u"++-+");
    Grid.SetGroupingConfig(u"+"_s);
    EXPECT_EQ(std::pair(Grid.GroupingConfig(), Grid.TopMargin()), std::pair(u"+"_s, 30));
}

TEST_F(Ustawienia, PrzechodzaNaNastepneOkno) {
    const auto wOknie = [](const std::function<void(TQVListGrid&)>& praca) {
        TQVForm okno(u"frmGlowny"_s, {});
        auto* grid = new TQVListGrid(new TQVFrameBazowa(u"fraWidok"_s, &okno));  // ends after its owners' own parts
        grid->setObjectName(u"grdLista"_s);
        grid->SetOptions(goColMoving);
        grid->SetLGOptions(lgAutoConfig | lgStoreSorting | lgFullPathConfig);
        grid->Columns().Add(u"A"_s, u"A"_s, 10).SetSortType(stAscending);
        grid->Columns().Add(u"B"_s, u"B"_s, 20);
        praca(*grid);
    };
    // The first window stores its settings when it closes: the moved column, and the sorting that
    // the user cleared.
    wOknie([](TQVListGrid& grid) {
        grid.Loaded();
        EXPECT_EQ(grid.SortingConfig(), u"+A");
        grid.MoveCol(0, 1);
        grid.ClearSorting();
    });
    // A window that was neither loaded nor shown must not overwrite the stored text with its
    // starting columns.
    wOknie([](TQVListGrid&) {});  // never shown
    EXPECT_EQ(KonfiguracjeGridow(rkgKolumny)->Text(), u"frmGlowny.fraWidok\\grdLista=B=20|A=10\r\n");
    EXPECT_EQ(
        KonfiguracjeGridow(rkgPodsumowania)->Names(0), u"frmGlowny.fraWidok\\grdLista.frmGlowny.fraWidok\\grdLista");
    wOknie([](TQVListGrid& grid) {
        grid.window()->show();
        // The empty sorting was stored too, so it wins over the ascending order that column A is
        // created with.
        EXPECT_EQ(grid.ColumnsConfig() + grid.SortingConfig(), u"B=20|A=10");
        grid.SetLGOptions({});
        EXPECT_EQ(grid.KluczKonfiguracji(u"Archiwum"_s), u"fraWidok\\grdLista.Archiwum");
    });
}

TEST_F(Ustawienia, KolumnyOTejSamejNazwiePolaSieNieMieszaja) {
    Grid.Columns().Add(u"Status"_s, {}, 31);
    Grid.Columns().Add(u"Uwagi"_s, {}, 33).SetVisible(false);
    // Both added columns write entries without a name, =31 and =-33, so a name cannot tell them
    // apart. Moving Status to the front and reading the text back shows that each entry still
    // finds its own column.
    Grid.MoveCol(6, 0);
    const QString tekst = Grid.ColumnsConfig();
    Grid.UstawKonfigKolumn({});
    EXPECT_TRUE(Grid.ColumnsConfig().endsWith(u"|=31|=-33"));
    Grid.UstawKonfigKolumn(tekst);
    EXPECT_EQ(Grid.ColumnsConfig(), tekst);
    EXPECT_EQ(Grid.KolumnaNaPozycji(0)->ColName(), u"Status");
}

TEST_F(Ustawienia, KolumnaUkrytaPrzezGrupowanieWracaTezPoWczytaniuUstawien) {
    Grid.SetLGOptions(Grid.LGOptions() | lgAutoConfig | lgStoreGrouping | lgHideGroupingCols);
    Kolumna(kolKraj).SetGrouping(true);
    Grid.SaveAllConfigs();
    Grid.SetGroupingConfig(u"-"_s);
    EXPECT_TRUE(Kolumna(kolKraj).Visible());
    // The column is now hidden by loaded settings and not by a direct call to SetGrouping, and
    // ungrouping must show it all the same.
    Grid.LoadAllConfigs();
    EXPECT_FALSE(Kolumna(kolKraj).Visible());
    Kolumna(kolKraj).SetGrouping(false);
    EXPECT_TRUE(Kolumna(kolKraj).Visible());
}
