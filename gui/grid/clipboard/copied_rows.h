// What a copy to the clipboard and an export share: which rows and columns go out, and the texts of their cells.
#pragma once

#include "base/records/copy_options.h"
#include "gui/grid/list_grid.h"

// The given indices or, without any, those of the visible columns in display order.
std::vector<int> KopiowaneKolumny(const TQVListGrid& grid, const std::vector<int>& nryKolumn);

// Calls `krok` with the grid row of each selected row, or of all. A grouped grid shows the rows of its closed groups
// meanwhile. During a long walk the title of the form is `postep` with the percentage.
void DlaKopiowanychWierszy(TQVListGrid& grid, bool tylkoZaznaczone, bool zNaglGrup, const QString& postep,
    const std::function<void(int wiersz)>& krok);

QString TekstDoKopii(TQVListGrid& grid, int indeksKol, int wiersz);  // the wide text where the cell shows that

// A handler may give a cell an icon in place of its text. The copy then gets the text that the grid would have shown.
bool IkonaZamiastTekstu(TQVListGrid& grid, int indeksKol, int wiersz);
QString TekstLubIkony(TQVListGrid& grid, int indeksKol, int wiersz, const QString& tekst);
QString TekstBiezacejKomorki(TQVListGrid& grid);

// The title and the value for each column of the group's level. The value may be empty.
std::vector<std::pair<QString, QString>> CzesciOpisuGrupy(TQVListGrid& grid, int wiersz, TGrupaWierszy& grupa);

void PokazBrakKopii(bool jako1Wiersz);  // tells the user that nothing went out
