// Grouping the rows. So far no column becomes a grouping column, so there is never a tree to refresh.
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"

bool TQVListGrid::SaKolumnyGrupuj() const { return !FDaneGrupow->KolumnyGrupuj().ListaPusta(); }
int TQVListGrid::WciecieGrup() const { return WciecieGrupy * FDaneGrupow->KolumnyGrupuj().GetIleObiektow(); }

TZnalezione TQVListGrid::FindGroupingCol(const TQVLGColumn* kolumna) const {
    return FDaneGrupow->KolumnyGrupuj().JestKolGrida(kolumna);
}

void TQVListGrid::SetGroupBarVisible(bool widoczny) {
    if (std::exchange(FGroupBarVisible, widoczny) == widoczny) return;
    FTopMargin = widoczny ? WysokoscPaskaGrup : 0;
    UpdateScrollRange();
    Invalidate();
    if (OnGroupBarChange) OnGroupBarChange(*this);
}

void TQVListGrid::AddGroupingCol(TQVLGColumn*, int) {}
void TQVListGrid::DeleteGroupingCol(TQVLGColumn*) {}
void TQVListGrid::PoszerzPierwszaKolumne() {}
void TQVListGrid::RefreshGrouping() {}
void TQVListGrid::OdswiezWgGrupowania() {}
void TQVListGrid::OdswiezPosortowGrup() {}
void TQVListGrid::OdswiezWidokGrup() {}
void TQVListGrid::OdswiezIleZaznWGrupach() {}
