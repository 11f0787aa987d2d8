// Which rows of a view are meant, and marking and finding rows by what they hold.
#pragma once

#include "base/core/values.h"

class IWspolneGUIUslug;
class TPoleIntList;

// The selected rows, in the order of the grid or of their selection. Without any: the current one, unless
// `tylkoZaznaczone`.
void DodajZaznaczoneDoListyID(
    IWspolneGUIUslug& widok, TPoleIntList& lista, bool tylkoZaznaczone, bool kolejnoscWgGrida);

// Lets the user choose between the current row, the selected ones and what else is offered. False: nothing was chosen.
bool DajListeIDZWyboremWidoku(IWspolneGUIUslug& widok, TPoleIntList& lista, const QString& opisNaPotrzeby,
    bool pokazOknoGdyJednaOpcja, bool wszystkieWidoczne, bool wszystkieWBazie);

// Adds the rows that the grid's filter lets through, in the grid's order; also those of closed groups.
void DodajWidoczneDoListyID(IWspolneGUIUslug& widok, TPoleIntList& lista);

void ZaznaczWgListyIDWidoku(IWspolneGUIUslug& widok, const TPoleIntList& lista, bool czyscZaznaczenie);  // in any order
bool ZnajdzNaLiscieWgPol(IWspolneGUIUslug& widok, TStale jakiePola, TStale jakieWartosci, int oczekiwanyY);
