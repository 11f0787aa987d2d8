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

std::vector<int> RangiWKierunku(TQVLGColumn& kolumna, const TObiektyWierszy& obiekty);  // as the column is sorted

// The numbers of the objects in the order of several rankings, of which the first counts most. Equal ones keep theirs.
std::vector<int> KolejnoscWgRang(const std::vector<std::vector<int>>& rangi);

// Both keep the order of equal rows. The first sorts by ranks, in the directions of the columns. The second stays
// within bounds whatever the comparison answers.
void SortujWgKolumn(TObiektyWierszy& obiekty, const std::vector<TQVLGColumn*>& kolumny);
void SortujWgFun(TObiektyWierszy& obiekty, const TFunPorownania& porownaj);

// The first column that tells them apart decides. Columns are asked for one by one, until there is none, because a
// handler may change them, and it may also free either object.
int PorownajWgKolumn(const std::function<TQVLGColumn*(int)>& kolumnaNr, const TObiektBazowy& a, const TObiektBazowy& b);
