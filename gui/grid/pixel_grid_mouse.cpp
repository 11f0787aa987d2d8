// The mouse: choosing a cell, sizing, dragging a header cell, the wheel and the menu.
#include "gui/grid/drag_windows.h"
#include "gui/grid/pixel_grid.h"
#include <QMouseEvent>

constexpr int SzerokoscKrawedzi = 2;  // so far from a border a press still sizes
constexpr int ProgPrzeciagania = 3;
constexpr int ZabekKolka = 120;

bool TQVSpecGrid::ZdarzenieWnetrza(QEvent& e) {
    if (!isEnabled()) {
        if (e.type() == QEvent::EnabledChange) PrzerwijGestMyszy();
        return TKontrolka::ZdarzenieWnetrza(e);
    }
    switch (e.type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseButtonRelease:
    case QEvent::MouseMove: {
        const auto& m = static_cast<QMouseEvent&>(e);
        const TMyszSiatki mysz{
            m.position().toPoint(), m.button(), m.buttons(), m.modifiers(), e.type() == QEvent::MouseButtonDblClick};
        FOstatniaMysz = mysz;
        if (e.type() == QEvent::MouseMove) {
            MouseMove(mysz);
        } else if (e.type() != QEvent::MouseButtonRelease) {
            MouseDown(mysz);
        } else {
            MouseUp(mysz);
            SetCol(FCol);  // a dropped header may have put a hidden column there
            if (mysz.Przycisk == Qt::RightButton) PokazMenu(mysz.Punkt);
        }
        break;
    }
    case QEvent::Wheel: Kolko(static_cast<QWheelEvent&>(e)); break;
    default: return TKontrolka::ZdarzenieWnetrza(e);
    }
    e.accept();
    return true;
}

// The bars belong to the grid: over them the wheel does the same.
bool TQVSpecGrid::eventFilter(QObject* obiekt, QEvent* e) {
    if (e->type() != QEvent::Wheel || !isEnabled()) return TKontrolka::eventFilter(obiekt, e);
    return ObsluzBezBledow(*e, [&] { return Kolko(static_cast<QWheelEvent&>(*e)), true; });
}

void TQVSpecGrid::Kolko(const QWheelEvent& e) {
    FObrotKolka += e.angleDelta().y();
    while (std::abs(FObrotKolka) >= ZabekKolka) {
        const bool wGore = FObrotKolka > 0;
        FObrotKolka -= wGore ? ZabekKolka : -ZabekKolka;
        wGore ? DoMouseWheelUp() : DoMouseWheelDown();
    }
}

void TQVSpecGrid::PrzerwijGestMyszy() {
    ZwolnijOknaPrzeciagania();
    if (std::exchange(FGridState, gsNormal) != gsNormal) Invalidate();
    FClickedArea = TClickedArea::caNone;
}

TGridState TQVSpecGrid::HitTest(QPoint punkt, TKomorkaSiatki& komorka) {
    komorka = MouseToGrid(punkt);
    if (punkt.y() < FTopMargin) return gsInTopMargin;
    if (CanSelect(komorka.Col, komorka.Row)) return gsNormal;
    const QRect r = CellRect(komorka.Col, komorka.Row);
    const bool stalaKolumna = komorka.Col < FFixedCols;
    TGridState stan = gsNormal;
    if (komorka.Row < FFixedRows) {
        if (r.right() - punkt.x() <= SzerokoscKrawedzi) {
            stan = gsColSizing;
        } else if (komorka.Col > 0 && punkt.x() - r.left() <= SzerokoscKrawedzi) {
            int lewa = komorka.Col - 1;
            while (lewa >= 0 && GetColWidths(lewa) == 0)
                --lewa;
            if (lewa >= 0) {
                komorka.Col = lewa;
                stan = gsColSizing;
            }
        } else if (komorka.Col < ColCount() && CanMoveCols()) {
            stan = gsColMoving;
        }
    }
    if (!stalaKolumna) return stan;
    if (r.bottom() - punkt.y() <= SzerokoscKrawedzi) return gsRowSizing;
    if (komorka.Row > 0 && punkt.y() - r.top() <= SzerokoscKrawedzi) {
        --komorka.Row;
        return gsRowSizing;
    }
    return stan == gsNormal && FOptions.testFlag(goRowMoving) ? gsRowMoving : stan;
}

void TQVSpecGrid::UstawKursorNad(QPoint punkt) {
    TKomorkaSiatki komorka;
    const TGridState stan = HitTest(punkt, komorka);
    int od = 0;
    int ku = 0;
    if (stan == gsNormal || stan == gsInTopMargin) {
        viewport()->unsetCursor();
    } else if (stan == gsColSizing && CanResCol(komorka.Col, od, ku)) {
        viewport()->setCursor(Qt::SplitHCursor);
    } else if (stan == gsRowSizing && CanResRow(komorka.Row, od, ku)) {
        viewport()->setCursor(Qt::SplitVCursor);
    } else {
        viewport()->setCursor(Qt::OpenHandCursor);
    }
}

void TQVSpecGrid::MouseDown(const TMyszSiatki& mysz) {
    if (focusPolicy() != Qt::NoFocus) setFocus(Qt::MouseFocusReason);
    const bool lewy = mysz.Przycisk == Qt::LeftButton;
    if (lewy || mysz.Przycisk == Qt::RightButton) {
        const TGridState stan = HitTest(mysz.Punkt, FClickedCell);
        const auto [kol, wiersz] = FClickedCell;
        if (lewy && mysz.Podwojne) {
            CellDblClick(kol, wiersz);
        } else if (stan == gsInTopMargin) {
            FClickedArea = caTopMargin;
        } else if (stan == gsNormal && CanSelect(kol, wiersz)) {
            CellInView(kol, wiersz);
            UstawBiezaca(kol, std::max(FFixedRows, std::min(wiersz, RowCount() - 1)));
            FClickedArea = caCells;
        } else if (stan == gsNormal) {
            const bool wSiatce = kol < ColCount() && wiersz < RowCount();
            FClickedArea = kol < FFixedCols || wiersz < FFixedRows ? caFixed : wSiatce ? caCells : TClickedArea::caNone;
        } else if (lewy) {
            const bool zaczeto = stan == gsColSizing || stan == gsRowSizing
                ? ZacznijZmianeRozmiaru(stan, FClickedCell, mysz.Punkt)
                : ZacznijPrzenoszenie(stan, FClickedCell, mysz.Punkt);
            if (!zaczeto) {
                FClickedCell = {-1, -1};  // the release must not click again
                FixedClick(kol, wiersz, mysz);
            }
        }
    }
    if (OnMouseDown) OnMouseDown(*this, mysz);
}

bool TQVSpecGrid::ZacznijZmianeRozmiaru(TGridState stan, TKomorkaSiatki komorka, QPoint mysz) {
    const bool kolumna = stan == gsColSizing;
    FSizingCell = kolumna ? komorka.Col : komorka.Row;
    if (FSizingCell >= (kolumna ? ColCount() : RowCount())) return false;
    if (!(kolumna ? CanResCol(FSizingCell, FSizingMin, FSizingMax) : CanResRow(FSizingCell, FSizingMin, FSizingMax)))
        return false;
    const QRect r = CellRect(komorka.Col, komorka.Row);
    const int przedKomorka = (kolumna ? r.left() : r.top()) - 1;
    FSizingMin += przedKomorka;
    FSizingMax = std::min(FSizingMax + przedKomorka, (kolumna ? ClientWidth() : ClientHeight()) - 1);
    if (FSizingCell >= (kolumna ? FFixedCols : FFixedRows))
        FSizingMin = std::max(FSizingMin, kolumna ? FixedWidth() : FixedHeight());
    FSizingPos = std::max(FSizingMin, std::min(kolumna ? mysz.x() : mysz.y(), FSizingMax));
    FGridState = stan;
    Invalidate();
    return true;
}

bool TQVSpecGrid::ZacznijPrzenoszenie(TGridState stan, TKomorkaSiatki komorka, QPoint mysz) {
    const bool kolumna = stan == gsColMoving;
    FCellMoved = false;
    if (kolumna ? komorka.Col >= ColCount() || !CanMoveCols()
                : komorka.Row >= RowCount() || !FOptions.testFlag(goRowMoving))
        return false;
    FMovingCell = kolumna ? komorka.Col : komorka.Row;
    BeginCellMoving(stan, CellRect(komorka.Col, komorka.Row), mysz, false);
    return true;
}

void TQVSpecGrid::BeginCellMoving(TGridState stan, const QRect& r, QPoint mysz, bool zaokraglony) {
    FGridState = stan;
    FCellMoved = false;
    FMovingRect = r;
    FMovingOfs = r.topLeft() - mysz;
    if (!FMovingWnd) FMovingWnd = std::make_unique<TMovingCellWnd>(this);
    FMovingWnd->Init(*viewport(), r, FMovingOfs, zaokraglony);
    if (!FInsertTipWnd) FInsertTipWnd = std::make_unique<TInsertTipWnd>(this);
    FInsertTipWnd->Init(*viewport());
    viewport()->setCursor(Qt::ClosedHandCursor);
}

void TQVSpecGrid::ZwolnijOknaPrzeciagania() {
    FMovingWnd.reset();
    FInsertTipWnd.reset();
}

void TQVSpecGrid::MouseMove(const TMyszSiatki& mysz) {
    if (FGridState == gsColSizing || FGridState == gsRowSizing) {
        const int gdzie = FGridState == gsColSizing ? mysz.Punkt.x() : mysz.Punkt.y();
        const int linia = std::max(FSizingMin, std::min(gdzie, FSizingMax));
        if (std::exchange(FSizingPos, linia) != linia) Invalidate();
    } else if (FMovingWnd && (FGridState == gsColMoving || FGridState == gsRowMoving)) {
        const QPoint droga = mysz.Punkt + FMovingOfs - FMovingRect.topLeft();
        if (std::max(std::abs(droga.x()), std::abs(droga.y())) > ProgPrzeciagania) FCellMoved = true;
        if (FCellMoved) {
            FMovingRect.translate(droga);
            FMovingWnd->ShowAt(mysz.Punkt);
            FInsertTipWnd->ShowAt(GetInsertRect(), *FMovingWnd);
        }
    } else if (!mysz.Wcisniete) {
        UstawKursorNad(mysz.Punkt);
    }
    if (OnMouseMove) OnMouseMove(*this, mysz);
}

std::optional<int> TQVSpecGrid::FindDropCol() {
    if (FMovingRect.bottom() < FTopMargin) return {};
    const int srodek = FMovingRect.center().x();
    auto [kol, wiersz] = MouseToGrid({srodek, FMovingRect.top()});
    if (wiersz >= FFixedRows || ColCount() == 0) return {};
    kol = std::min(kol, ColCount() - 1);
    const int krok = kol < FMovingCell ? 1 : -1;  // towards the dragged column
    if (kol != FMovingCell && krok * (srodek - CellRect(kol, wiersz).center().x()) > 0) kol += krok;
    while (kol != FMovingCell && kol < ColCount() && GetColWidths(kol) == 0)
        kol += krok;
    return kol == FMovingCell ? std::nullopt : std::optional(kol);
}

std::optional<QRect> TQVSpecGrid::GetInsertRect() {
    const std::optional<int> kol = FGridState == gsRowMoving ? std::nullopt : FindDropCol();
    if (!kol) return {};
    const QRect r = CellRect(*kol, MouseToGrid(FMovingRect.topLeft()).Row);
    return QRect(std::min(*kol < FMovingCell ? r.left() : r.right() + 1, ClientWidth()), r.top(), 0, r.height());
}

void TQVSpecGrid::MouseUp(const TMyszSiatki& mysz) {
    ZwolnijOknaPrzeciagania();
    const TGridState stan = std::exchange(FGridState, gsNormal);
    const TClickedArea obszar = FClickedArea;
    const TKomorkaSiatki komorka = MouseToGrid(mysz.Punkt);
    if (stan == gsColSizing || stan == gsRowSizing) Invalidate();  // the line goes away
    if (stan == gsNormal) {
        if (komorka == FClickedCell && obszar == caFixed) FixedClick(komorka.Col, komorka.Row, mysz);
        if (komorka == FClickedCell && obszar == caCells) CellClick(komorka.Col, komorka.Row, mysz);
    } else if (stan == gsColSizing) {
        if (FSizingCell < ColCount()) {
            SetColWidths(FSizingCell, FSizingPos - CellRect(FSizingCell, 0).left() + 1);
            ColResized(FSizingCell);
        }
    } else if (stan == gsRowSizing) {
        if (FSizingCell < RowCount()) {
            SetRowHeights(FSizingCell, FSizingPos - CellRect(0, FSizingCell).top() + 1);
            RowResized(FSizingCell);
        }
    } else if (!FCellMoved) {
        FixedClick(FClickedCell.Col, FClickedCell.Row, mysz);
    } else if (stan == gsColMoving) {
        if (const std::optional<int> dokad = FindDropCol()) MoveCol(FMovingCell, *dokad);
    } else if (komorka.Col < FFixedCols && FMovingRect.right() > 0) {
        MoveRow(FMovingCell, komorka.Row);
    }
    FClickedArea = TClickedArea::caNone;
    if (stan != gsNormal) UstawKursorNad(mysz.Punkt);
    if (OnMouseUp) OnMouseUp(*this, mysz);
}

// The rows move under the current one, which keeps its line on the screen.
void TQVSpecGrid::DoMouseWheelDown() {
    bool obsluzone = false;
    if (OnMouseWheelDown) OnMouseWheelDown(*this, obsluzone);
    if (const std::optional<int> wiersz = obsluzone ? std::nullopt : FindNextRow(FRow)) PrzewinDoWiersza(*wiersz);
}

void TQVSpecGrid::DoMouseWheelUp() {
    bool obsluzone = false;
    if (OnMouseWheelUp) OnMouseWheelUp(*this, obsluzone);
    if (const std::optional<int> wiersz = obsluzone ? std::nullopt : FindPrevRow(FRow)) PrzewinDoWiersza(*wiersz);
}

void TQVSpecGrid::PrzewinDoWiersza(int wiersz) {
    SetStartY(FStartY + GetRowEnds(wiersz - 1) - GetRowEnds(FRow - 1));
    SetRow(wiersz);
}

TQVPopupMenu* TQVSpecGrid::GetPopupMenu() { return PopupMenu; }

void TQVSpecGrid::PokazMenu(QPoint punkt) {
    if (TQVPopupMenu* menu = GetPopupMenu()) menu->Popup(viewport()->mapToGlobal(punkt), this);
}
