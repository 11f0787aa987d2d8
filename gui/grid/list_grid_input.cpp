// Keys and mouse. So far they do what they do in the pixel grid.
#include "gui/grid/list_grid.h"

void TQVListGrid::KeyDown(int& klawisz, Qt::KeyboardModifiers shift) { TQVSpecGrid::KeyDown(klawisz, shift); }
void TQVListGrid::KeyPress(char16_t& znak) { TQVSpecGrid::KeyPress(znak); }
void TQVListGrid::MouseDown(const TMyszSiatki& mysz) { TQVSpecGrid::MouseDown(mysz); }
void TQVListGrid::MouseMove(const TMyszSiatki& mysz) { TQVSpecGrid::MouseMove(mysz); }
void TQVListGrid::MouseUp(const TMyszSiatki& mysz) { TQVSpecGrid::MouseUp(mysz); }
void TQVListGrid::FixedClick(int kol, int wiersz, const TMyszSiatki& mysz) {
    TQVSpecGrid::FixedClick(kol, wiersz, mysz);
}
void TQVListGrid::CellDblClick(int kol, int wiersz) { TQVSpecGrid::CellDblClick(kol, wiersz); }
bool TQVListGrid::CanMoveCols() { return TQVSpecGrid::CanMoveCols(); }
std::optional<QRect> TQVListGrid::GetInsertRect() { return TQVSpecGrid::GetInsertRect(); }
void TQVListGrid::DoExit() { TQVSpecGrid::DoExit(); }
