// Summaries and the panel below the rows. So far no column becomes a summary column and there is no panel.
#include "gui/grid/list_grid.h"

bool TQVListGrid::UstawDefAgregatyGdyBrak(bool) { return false; }
bool TQVListGrid::AddAggregCol(TQVLGColumn*) { return false; }
void TQVListGrid::UstawAgregatKolumny(TQVLGColumn&) {}
void TQVListGrid::RefreshAggregates(bool) {}
void TQVListGrid::OdswiezSumyWidoku() {}
void TQVListGrid::OdswiezSumyZaznaczonych() {}
QString TQVListGrid::DajTrescAgregatu(const TQVLGColumn&, TWierszSum&) { return u"???"_s; }
void TQVListGrid::WyznaczKonceWierszy() { FWiersze.Wyrownaj(); }
void TQVListGrid::RysujWierszSum(const TZakresKomorek&, int, TWierszSum&) {}
int TQVListGrid::WysokoscPaneluStopki() const { return 0; }
void TQVListGrid::UstawPanelStopki() {}

void TQVListGrid::OdswiezLiczbeWierszy() {
    if (FPnlLiczbaRek && FPokazIleRekordow) OdswiezInfoOOgraniczeniu();
}
