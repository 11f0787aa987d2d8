// Rows of a grid as a spreadsheet: XLSX, or a worksheet in the old binary form. Numbers stay numbers.
// `ktoreWiersze` is a TKtoreWiersze; no `nryKolumn` means the visible columns.
#pragma once

#include "base/core/text.h"
#include <vector>

class TQVListGrid;

// Asks for the file, writes it in the form that its name says, and tells the user how it went.
void EksportujGridDoExcela(TQVListGrid& grid, int ktoreWiersze, bool otworzPoSkop, bool bezNazwKolumn,
    const std::vector<int>& nryKolumn, bool zNaglowGrup, bool jako1Wiersz, quint16 nrKompilacji = 0);

// Both raise their failures, also rows that the form has no room for; an old file then stays as it was.
// False: there was nothing to export.
bool EksportujGridDoXLSX(TQVListGrid& grid, const QString& nazwaPliku, int ktoreWiersze, bool bezNazwKolumn,
    const std::vector<int>& nryKolumn, bool zNaglowGrup, bool jako1Wiersz);
bool EksportujGridDoXLS(TQVListGrid& grid, const QString& nazwaPliku, int ktoreWiersze, bool bezNazwKolumn,
    const std::vector<int>& nryKolumn, bool jako1Wiersz, quint16 nrKompilacji = 0);
