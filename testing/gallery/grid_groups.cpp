/*
 * Pictures the grouped grid with summaries, then with joined grouping columns and a limit of 6
 * records, and last the window for choosing columns.
 */
#include "testing/grid/grouped_grid_test.h"

using Galeria = TProbaGrup;

TEST_F(Galeria, GrupyZSumami) {
    Grid.setFrameShape(QFrame::StyledPanel);
    Grid.resize(700, 560);
    Pokaz(24);
    Grid.SetSortingConfig(u"+Kraj|-Kwota"_s);
    Grid.SetSummaryConfig(u"++++Variety=Odbiorca|Sum=Kwota|Max=Data"_s);
    Grid.SetGroupingConfig(u"+Kraj|Odprawiona"_s);
    Grid.SetRow(1);
    Grid.ZwinWszystkie();
    Grid.SetRow(3);
    // Comes after ZwinWszystkie, which would fold again what is opened here.
    Grid.ZwinRozwinBiezaca(true);
    Grid.ChangeSelection(5, 6, true);
    Zdjecie(Grid, u"grid_grouped"_s);
}

TEST_F(Galeria, ZlaczoneKolumnyIOgraniczenie) {
    Grid.resize(700, 260);
    Grid.OnOgraniczLiczbeRek = [] { return TOgraniczenieLiczbyRek{6, u"zgłoszeń"_s, u"zgłoszenia"_s}; };
    Grid.SetPokazIleRekordow(true);
    PokazSzesc();
    Grid.SetFooter(true);
    Grid.SetGroupingConfig(u"+Data|Kraj|+Odprawiona"_s);
    Zdjecie(Grid, u"grid_joined"_s);
}

TEST_F(Galeria, WyborKolumn) {
    PokazSzesc();
    Grid.SetGroupingConfig(u"+Kraj"_s);
    // Two columns are hidden so that the chooser has some to offer.
    Kolumna(kolData).SetVisible(false);
    Kolumna(kolOdprawiona).SetVisible(false);
    // Handed over before WybierzKolTabelki, which waits until the handler closes the window.
    WOknieModalnym([](QWidget& okno) {
        Zdjecie(okno, u"grid_chooser"_s);
        okno.close();
    });
    Grid.WybierzKolTabelki();
}
