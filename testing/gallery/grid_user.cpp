// The grid's menus, its filter row and the windows of copying.
#include "gui/forms/form.h"
#include "gui/grid/clipboard/clipboard_service.h"
#include "gui/grid/clipboard/copy_options_window.h"
#include "gui/grid/clipboard/saved_options_window.h"
#include "gui/grid/filter_row.h"
#include "gui/kit/layout.h"
#include "testing/grid/user_test.h"

using Galeria = TProbaObslugi;

TEST_F(Galeria, MenuGrida) {
    // Nothing names it again: it is here for what its constructor sets up, and it lives to the end
    // of the test.
    const TObslugaSchowkaQVListGrid schowek;
    PokazKraje();
    Grid.AddGroupingCol(&Kolumna(kolKraj));
    Grid.RozwinWszystkie();
    // Chosen before the loop, because it changes which rows there are: the loop expects the sums
    // in row 4.
    WybierzZMenu(Srodek(kolKraj, 0), u"StopkaOtwGrup"_s);
    for (const auto& [wiersz, nazwa] :
        {std::pair(0, u"grid_menu_header"_s), {4, u"grid_menu_sums"_s}, {2, u"grid_menu"_s}}) {
        QMenu* menu = OtworzMenu(Srodek(kolKwota, wiersz));
        Zdjecie(*menu, nazwa);
        menu->close();
    }
    // The submenu is sought in the grid's own PopupMenu, after the loop has closed the menus it
    // opened.
    Zdjecie(*ZnajdzPozycjeMenu(*Grid.PopupMenu, u"Zaznaczanie..."_s)->menu(), u"grid_menu_selecting"_s);
}

TEST_F(Galeria, WierszFiltra) {
    Lista->DodajPrzykladowe(60);
    for (const bool powyzej : {false, true}) {
        TQVForm okno(u"frmFiltr"_s, {});
        auto* filtr = Nowa<TQVListGridFilter>(u"lgfSzukaj"_s);
        auto* grid = Nowa<TQVListGrid>(u"lgrTabelka"_s);
        // The :: picks the layout function; the fixture has a Kolumna of its own, which returns a
        // grid column and would hide it.
        okno.setLayout(::Kolumna({filtr, grid}));
        okno.resize(560, 220);
        DodajKolumnyPrzesylek(*grid);
        // Both windows show the same 60 sample records, which Lista goes on owning.
        grid->SetListaGrida(Lista.get());
        filtr->SetOptions(lgfColumnChoice | lgfAnywhere | lgfFilter);
        filtr->SetLabelsAbove(powyzej);
        filtr->SetListGrid(grid);
        filtr->SetSearchedText(u"wier"_s);
        Zdjecie(okno, powyzej ? u"grid_filtered_labels_above"_s : u"grid_filtered"_s);
    }
}

TEST_F(Galeria, OknaKopiowania) {
    TOpcjeKopiowDlaGrida opcje;
    TObslugaSchowkaQVListGrid().WczytajDaneGrida(&Grid, opcje);
    opcje.SetZapiszKonf(false);
    opcje.SetGdzieKopiowac(gkCSV);
    opcje.CoKopiowac().Dodaj().SetNazPola(u"Kwota"_s);
    TOknoOpcjeKopiujDoSchowka oknoOpcji;
    oknoOpcji.RozpakujDane(opcje);
    Zdjecie(oknoOpcji, u"grid_copy_options"_s);

    // Two entries go to KonfKopiow and one to KonfCudze, so both lists have something to show. The
    // options from the first window are passed to the second by address, so they must still be
    // alive.
    TKonfKopiowDlaGrida konf;
    konf.KonfKopiow().Dodaj().SetNazwaOpcji(u"Kwoty do arkusza"_s);
    konf.KonfKopiow().Dodaj().SetNazwaOpcji(u"Odbiorcy"_s);
    konf.KonfCudze().Dodaj().SetNazwaOpcji(u"Raport dzienny"_s);
    TOknoEdytujKonfKopiowDlaGrida oknoListy;
    oknoListy.RozpakujDane(konf, &opcje, false);
    Zdjecie(oknoListy, u"grid_copy_saved"_s);
}
