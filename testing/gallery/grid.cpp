/*
 * Pictures the grid with sorted and selected rows, the empty required grid, and the small images
 * that can stand in its cells. The handlers are set before the picture is taken, so that they take
 * part in the drawing.
 */
#include "testing/grid/grid_test.h"

using Galeria = TProbaGrida;

TEST_F(Galeria, Grid) {
    Grid.setFrameShape(QFrame::StyledPanel);
    Grid.resize(560, 300);
    Grid.SetLGOptions(Grid.LGOptions() | lgOddEvenColors);
    Kolumna(kolOdprawiona).Editable = true;
    Pokaz(200);
    Grid.SetSortingConfig(u"+Kraj|-Kwota"_s);
    Grid.SetRow(1);
    Grid.ChangeSelection(6, 8, true);
    Grid.SetRow(3);
    Grid.SetCol(kolOdbiorca);
    Grid.OnDrawText = [&](QWidget&, int kol, int wiersz, const QRect& r, TCellState stan, QPoint poz,
                          const QString& tresc) {
        // Cells that DefDrawSearchedText does not draw fall through to plain drawing; without that
        // their text would be missing.
        if (!Grid.DefDrawSearchedText(kol, wiersz, r, stan, poz, tresc, u"świe"_s, true, true))
            Grid.DefDrawText(kol, wiersz, r, stan, poz, tresc);
    };
    Zdjecie(Grid, u"grid"_s);
}

TEST_F(Galeria, PustyWymaganyGrid) {
    Grid.resize(560, 90);
    Grid.SetWymagalnosc(wWymagane);
    Grid.RefreshView();
    Zdjecie(Grid, u"grid_required"_s);
}

TEST_F(Galeria, ZnakiGrida) {
    Grid.resize(420, 80);
    Grid.Columns().Clear();
    Grid.Columns().Add(u"Znaki"_s, u"Id"_s, 400);
    Grid.OnGetIcon = [](QWidget&, int, int wiersz, TObiektBazowy*, TIkonaGrida& ikona, TIconPosition&) {
        std::vector<TObrazGrida> znaki;
        // Row 2 gets the summary images; in other rows the condition fails at once. Row 3 gets the
        // named ones below, such as LGPUSTYBOX, and the remaining rows get an empty list.
        for (int rodzaj = suSum; wiersz == 2 && rodzaj <= suMedian; ++rodzaj)
            znaki.emplace_back(ObrazekSumy(TQVLGSummaryType(rodzaj)));
        const QString inne = u"PUSTYBOX,PLUSBOX,WEZELZAMK,WEZELOTW,CHECKBOXNULL,CHECKBOXON,CHECKBOXOFF,CHECKBOXGRAYED,"
                             "INACTBOXON,INACTBOXOFF,INACTBOXGRAYED"_s;
        for (const QString& nazwa : wiersz == 3 ? inne.split(u',') : QStringList())
            znaki.emplace_back(ObrazekGrida(u"LG"_s + nazwa));
        ikona = znaki;
    };
    Pokaz(3);
    Zdjecie(Grid, u"grid_glyphs"_s);
}
