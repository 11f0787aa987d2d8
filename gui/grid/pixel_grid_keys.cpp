// The keys that move the current cell. At an edge a held key stops; only a new press leaves for the neighbour.
#include "gui/grid/pixel_grid.h"

void TQVSpecGrid::KeyDown(int& klawisz, Qt::KeyboardModifiers shift) {
    const bool zCtrl = shift.testFlag(Qt::ControlModifier);
    if (klawisz == Qt::Key_Menu || (klawisz == Qt::Key_F10 && shift == Qt::ShiftModifier)) {
        const QRect biezaca = CellRect(FCol, FRow) & GetClientRect();
        klawisz = 0;
        return PokazMenu(biezaca.isEmpty() ? QPoint() : biezaca.bottomLeft());
    }
    switch (klawisz) {
    case Qt::Key_Left:
    case Qt::Key_Right: KlawiszWBok(klawisz, shift); break;
    case Qt::Key_Up: KlawiszWGore(klawisz, shift == Qt::ControlModifier); break;
    case Qt::Key_Down: KlawiszWDol(klawisz, shift == Qt::ControlModifier); break;
    case Qt::Key_PageUp: PrzejdzOStrone(-1); break;
    case Qt::Key_PageDown: PrzejdzOStrone(1); break;
    case Qt::Key_Home:
        zCtrl ? SetRow(FindNextRow(FFixedRows - 1).value_or(FRow)) : SetCol(FindNextCol(-1).value_or(FCol));
        break;
    case Qt::Key_End: zCtrl ? PrzejdzNaKoniec() : SetCol(FindPrevCol(ColCount()).value_or(FCol)); break;
    default: return TKontrolka::KeyDown(klawisz, shift);
    }
    klawisz = 0;
}

void TQVSpecGrid::KlawiszWBok(int& klawisz, Qt::KeyboardModifiers shift) {
    const int krok = klawisz == Qt::Key_Left ? -1 : 1;
    const std::optional<int> obok = SzukajKolumny(FCol, krok);
    if (shift == Qt::ControlModifier || (!shift && !obok)) {
        IdzDo(KierunekKlawisza(klawisz), klawisz);
    } else if (!shift && obok) {
        SetCol(*obok);
        if (!SzukajKolumny(FCol, krok)) PominPowtorzenia(klawisz);
    } else if (shift == Qt::AltModifier && obok) {
        const int indeks = GetColOrder(FCol);
        MoveCol(FCol, *obok);
        SetCol(FindCol(indeks));
    } else if (shift == Qt::ShiftModifier && FCol < ColCount()) {
        int najmniej = 0;
        int najwiecej = 0;
        if (!CanResCol(FCol, najmniej, najwiecej)) return;
        const int szerokosc = GetColWidths(FCol);
        if (krok < 0 ? szerokosc <= najmniej : szerokosc >= najwiecej) return;
        SetColWidths(FCol, szerokosc + krok);
        ColResized(FCol);
    }
}

void TQVSpecGrid::KlawiszWGore(int& klawisz, bool ctrl) {
    const std::optional<int> wyzej = ctrl ? std::nullopt : FindPrevRow(FRow);
    if (!wyzej) return IdzDo(KierunekKlawisza(klawisz), klawisz);
    SetRow(*wyzej);
    if (!FindPrevRow(FRow)) PominPowtorzenia(klawisz);
}

// Rows that cannot be selected, such as sums, may follow the last one: a further press shows them.
void TQVSpecGrid::KlawiszWDol(int& klawisz, bool ctrl) {
    constexpr int ostatnieWiersze = 3;
    if (const std::optional<int> nizej = ctrl ? std::nullopt : FindNextRow(FRow)) {
        SetRow(*nizej);
        const bool widacKoniec = FStartY >= GridHeight() - ClientHeight();
        if (widacKoniec && !FindNextRow(FRow)) PominPowtorzenia(klawisz);
        return;
    }
    if (!ctrl && FRow >= RowCount() - ostatnieWiersze) {
        const int przed = FStartY;
        SetStartY(GridHeight() - ClientHeight());
        if (FStartY != przed) return PominPowtorzenia(klawisz);
    }
    IdzDo(KierunekKlawisza(klawisz), klawisz);
}

void TQVSpecGrid::PrzejdzOStrone(int krok) {
    int wiersz = FRow;
    for (int zostalo = WysokoscStrony(); zostalo > 0 && (krok < 0 ? wiersz > FFixedRows : wiersz < RowCount() - 1);) {
        zostalo -= GetRowHeights(wiersz);
        wiersz += krok;
    }
    if (CanSelect(FCol, wiersz)) {
        SetRow(wiersz);
    } else if (wiersz != FRow) {
        SetRow(SzukajWiersza(wiersz, -krok).value_or(FRow));
    }
}

void TQVSpecGrid::PrzejdzNaKoniec() {
    const std::optional<int> ostatni = FindPrevRow(RowCount());
    if (!ostatni) return;
    if (*ostatni < RowCount() - 1) GoToRow(RowCount() - 1, true, GdziekolwiekY);
    SetRow(*ostatni);
}
