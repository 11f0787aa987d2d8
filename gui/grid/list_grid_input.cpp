// The keys: folding groups, selecting, copying and the incremental search.
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include <QScopedValueRollback>

constexpr int PrzerwaWPisaniuMs = 800;
constexpr Qt::KeyboardModifiers CtrlShift = Qt::ControlModifier | Qt::ShiftModifier;

// The shortcuts of the menu come before the key road. Typed characters come before the window's shortcuts.
bool TQVListGrid::event(QEvent* e) {
    if (e->type() == QEvent::ShortcutOverride
        && LGOptions().testAnyFlags(lgAutoSearch | lgRowSelecting | lgCharsNeeded)) {
        const auto& klawisz = static_cast<QKeyEvent&>(*e);
        const bool znak = klawisz.text().size() == 1 && klawisz.text()[0].isPrint();
        if (znak && !klawisz.modifiers().testAnyFlags(Qt::ControlModifier | Qt::AltModifier)) return e->accept(), true;
    }
    if (e->type() == QEvent::KeyPress && isEnabled()) {
        FPopupMyszka = false;
        FBylaSpacja = false;
        if (WykonajSkrotMenu(static_cast<QKeyEvent&>(*e))) return e->accept(), true;
    }
    return TQVSpecGrid::event(e);
}

void TQVListGrid::KeyDown(int& klawisz, Qt::KeyboardModifiers shift) {
    const bool zaznacza = FLGOptions.testFlag(lgRowSelecting);
    const bool wPionie = klawisz == Qt::Key_Up || klawisz == Qt::Key_Down;
    const bool oStrone = klawisz == Qt::Key_PageUp || klawisz == Qt::Key_PageDown;
    const bool spacja = klawisz == Qt::Key_Space;
    const auto* grupa = Jako<TGrupaWierszy>(CurGridItem());
    if (zaznacza && oStrone && shift.testFlag(Qt::ShiftModifier)) {
        ZaznaczStroneWierszy(std::exchange(klawisz, 0) == Qt::Key_PageUp);
    } else if (zaznacza && wPionie && shift == CtrlShift) {
        KolejnyZaznaczony(std::exchange(klawisz, 0) == Qt::Key_Up);
    } else if (klawisz == Qt::Key_Left && (grupa || !shift)) {
        KlawiszWLewo(klawisz, shift);
    } else if (klawisz == Qt::Key_Right && grupa) {
        klawisz = 0;
        if (!grupa->Otwarta()) ZwinRozwinBiezaca(shift == Qt::ShiftModifier);
    } else if (klawisz == Qt::Key_C && (shift == Qt::ControlModifier || shift == CtrlShift)) {
        klawisz = 0;
        KopiujDaneDoSchowka(shift == Qt::ControlModifier);
    } else {
        if (zaznacza && wPionie && shift == Qt::ShiftModifier) ToggleCurRow();
        TQVSpecGrid::KeyDown(klawisz, shift);
        FBylaSpacja = spacja;
    }
}

// A held key stops at each step of its way: at the first column, and after closing a group.
void TQVListGrid::KlawiszWLewo(int& klawisz, Qt::KeyboardModifiers shift) {
    const auto* grupa = Jako<TGrupaWierszy>(CurGridItem());
    if (grupa && grupa->Otwarta()) {
        ZwinRozwinBiezaca(shift == Qt::ShiftModifier);
        viewport()->repaint();
        PominPowtorzenia(Qt::Key_Left);
    } else if (grupa) {
        if (!IdzDoPoprzGrupy(grupa) && !shift) TQVSpecGrid::KeyDown(klawisz, shift);
    } else if (Col() <= FirstVisibleCol()) {
        IdzDoPoprzGrupy(nullptr);
    } else {
        TQVSpecGrid::KeyDown(klawisz, shift);
    }
    klawisz = 0;
}

void TQVListGrid::ZaznaczStroneWierszy(bool wGore) {
    if (!DispLista()) return;
    const auto zaznacz = [this](int nr) { UstawZaznaczenieWiersza(DefGetObiekt(nr), nr - FixedRows(), true); };
    const auto zDanymi = [this](int nr) { return nr >= FixedRows() && nr < RowCount(); };
    std::optional<int> ostatni;
    {
        const QScopedValueRollback trwa(TrwaZaznaczanie, true);
        int wiersz = Row();
        int zostalo = ClientHeight() - TopMargin() - FixedHeight() - GetRowHeights(wiersz);
        while (zostalo > 0 && zDanymi(wiersz)) {
            if (CanSelect(Col(), wiersz)) zaznacz(wiersz);
            wiersz += wGore ? -1 : 1;
            if (zDanymi(wiersz)) zostalo -= GetRowHeights(wiersz);
        }
        if (zDanymi(wiersz) && CanSelect(Col(), wiersz)) {
            ostatni = wiersz;
        } else if (wiersz != Row()) {
            ostatni = wGore ? FindNextRow(wiersz) : FindPrevRow(wiersz);
        }
        if (ostatni) zaznacz(*ostatni);
    }
    if (ostatni) SetRow(*ostatni);
    Invalidate();
    OdswiezIleZaznWGrupach();
    PoZmianieZaznaczenia();
}

void TQVListGrid::KeyPress(char16_t& znak) {
    const bool szuka = FLGOptions.testFlag(lgAutoSearch);
    if (znak == u' ' && FBylaSpacja && FLGOptions.testFlag(lgRowSelecting) && (FSearchBuf.isEmpty() || !szuka)) {
        znak = 0;
        ToggleCurRow();
    } else if (szuka && (znak >= u' ' || znak == znBackspace)) {
        znak == znBackspace ? FSearchBuf.chop(1) : void(FSearchBuf += QChar(znak));
        znak = 0;
        InvalidateCell(Col(), FixedRows() - 1, false);
        FTimerSzukania.OnTimer = [this] { ObsluzTimer(tgSzukanie); };
        FTimerSzukania.StartRaz(PrzerwaWPisaniuMs);
    }
}

void TQVListGrid::ObsluzTimer(TTimerGrida ktory) {
    if (ktory == tgInfoORozgrupowaniu) return TyknijInfoORozgrupowaniu();
    FTimerSzukania.Stop();
    const QString szukany = std::exchange(FSearchBuf, {});
    InvalidateCell(Col(), FixedRows() - 1, false);
    if (!szukany.isEmpty()) FindValue(szukany, GetColOrder(Col()));
}

void TQVListGrid::DoExit() {
    PrzerwijSzukanie(-1);
    TQVSpecGrid::DoExit();
}
