// The order of a grid's rows. What has no value goes first; texts go as people sort them.
#pragma once

#include "gui/grid/columns.h"

using TObiektyWierszy = std::vector<TObiektBazowy*>;

TPole* PoleZWartoscia(const TObiektBazowy& obiekt, int nrPola);  // none without a value

int PorownajPolaKomorek(const TPole* a, const TPole* b);
int PorownajWartosciKomorek(const TVariant& a, const TVariant& b);

// For each object the place of its value among the different values of the column, from 0 and ascending: the order of
// DefCompareFields, with each field read once. Objects of one group have the same rank.
std::vector<int> RangiWartosci(TQVLGColumn& kolumna, const TObiektyWierszy& obiekty);

// Both keep the order of equal rows. The first sorts by ranks, in the directions of the columns. The second stays
// within bounds whatever the comparison answers.
void SortujWgKolumn(TObiektyWierszy& obiekty, const std::vector<TQVLGColumn*>& kolumny);
void SortujWgFun(TObiektyWierszy& obiekty, const TFunPorownania& porownaj);
