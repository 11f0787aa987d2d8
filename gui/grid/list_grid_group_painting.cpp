// The group bar and the rows of a grouped view. So far the bar is empty and all rows are drawn as plain ones.
#include "gui/grid/list_grid.h"

void TQVListGrid::RysujPasekGrup() {}
void TQVListGrid::RysujWierszeZGrupami(const TZakresKomorek& zakres) { RysujWiersze(zakres); }
void TQVListGrid::UstawInfoORozgrupowaniu() {}
