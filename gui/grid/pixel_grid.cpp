// Sizes, geometry and the current cell.
#include "gui/grid/pixel_grid.h"
#include "gui/grid/drag_windows.h"
#include "gui/kit/fonts.h"
#include <QScopedValueRollback>
#include <QScrollBar>

TQVSpecGrid::TQVSpecGrid(QWidget* rodzic) : TKontrolka(rodzic) {
    FKolumny.UstawIle(5, DefColWidth);
    FWiersze.UstawIle(2);
    setFont(Czcionka());
    setFocusPolicy(Qt::StrongFocus);
    setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    for (QWidget* okno : {static_cast<QWidget*>(this), viewport()})
        okno->setContextMenuPolicy(Qt::PreventContextMenu);  // Qt would ask at the press, before the cell is chosen
    viewport()->setAttribute(Qt::WA_OpaquePaintEvent);
    viewport()->setMouseTracking(true);
    for (QScrollBar* pasek : {horizontalScrollBar(), verticalScrollBar()}) {
        pasek->setTracking(false);
        pasek->installEventFilter(this);
        connect(pasek, &QScrollBar::actionTriggered, this,
            [this, pasek](int akcja) { WykonajWOknie([&] { ObsluzPasek(pasek->orientation(), akcja); }); });
    }
    resize(GridWidth(), GridHeight());
}

TQVSpecGrid::~TQVSpecGrid() = default;

QSize TQVSpecGrid::sizeHint() const { return {5 * DefColWidth, 6 * DefRowHeight()}; }

// ---- Look.

void TQVSpecGrid::SetOptions(TQVSpecGridOptions opcje) {
    if (std::exchange(FOptions, opcje) == opcje) return;
    for (QScrollBar* pasek : {horizontalScrollBar(), verticalScrollBar()})
        pasek->setTracking(opcje.testFlag(goThumbTracking));
    Invalidate();
}

void TQVSpecGrid::SetColor(TColor kolor) {
    if (std::exchange(FColor, kolor) != kolor) Invalidate();
}

void TQVSpecGrid::SetFontColor(TColor kolor) {
    if (std::exchange(FFontColor, kolor) != kolor) Invalidate();
}

void TQVSpecGrid::SetLinesColor(TColor kolor) {
    if (std::exchange(FLinesColor, kolor) != kolor) Invalidate();
}

void TQVSpecGrid::SetScrollBars(Qt::Orientations paski) {
    if (std::exchange(FScrollBars, paski) != paski) UpdateScrollRange();
}

// ---- Counts and sizes.

static void SprawdzIndeks(int indeks, int ile, const QString& operacja) {
    if (indeks < 0 || indeks >= ile) throw EGridError(operacja + QString::number(indeks));
}

void TQVSpecGrid::PoZmianieRozmiarow() {
    UpdateScrollRange();
    Invalidate();
}

void TQVSpecGrid::SetColCount(int ile) {
    ile = std::max(ile, FFixedCols);
    if (ile == ColCount() && FCol < ile) return;
    FKolumny.UstawIle(ile, DefColWidth);
    if (FCol >= ile) FCol = std::max(ile - 1, 0);
    PoZmianieRozmiarow();
}

void TQVSpecGrid::SetRowCount(int ile) {
    ile = std::max(ile, FFixedRows);
    if (ile == RowCount()) return;
    FWiersze.UstawIle(ile);
    const QScopedValueRollback bezKopiowania(FastUpdate, false);
    if (FRow >= ile) SetRow(ile - 1);
    PoZmianieRozmiarow();
}

void TQVSpecGrid::SetFixedCols(int ile) {
    if (ile == FFixedCols || ile < 0 || ile > ColCount()) return;
    FFixedCols = ile;
    if (FCol < ile) SetCol(ile);
    PoZmianieRozmiarow();
}

void TQVSpecGrid::SetFixedRows(int ile) {
    if (ile == FFixedRows || ile < 0 || ile > RowCount()) return;
    FFixedRows = ile;
    if (FRow < ile) SetRow(ile);
    PoZmianieRozmiarow();
}

void TQVSpecGrid::SetDefRowHeight(int wysokosc) {
    FWiersze.UstawDomyslna(wysokosc);
    VScrollStep = wysokosc;
    PoZmianieRozmiarow();
}

int TQVSpecGrid::GetColEnds(int kol) const {
    return kol < ColCount() ? FKolumny.Koniec(kol) : FKolumny.Koniec(ColCount() - 1) + width();
}

void TQVSpecGrid::SetColEnds(int kol, int koniec) {
    SprawdzIndeks(kol, ColCount(), u"Zapis kon. kolumny "_s);
    FKolumny.UstawKoniec(kol, koniec);
}

void TQVSpecGrid::SetColWidths(int kol, int szerokosc) {
    SprawdzIndeks(kol, ColCount(), u"Zapis szer. kolumny "_s);
    if (szerokosc == GetColWidths(kol)) return;
    FKolumny.UstawSzerokosc(kol, szerokosc);
    UpdateScrollRange();
    InvalidateCols(kol, ColCount());
}

int TQVSpecGrid::GetRowEnds(int wiersz) const { return FWiersze.Koniec(wiersz) + (wiersz < RowCount() ? 0 : height()); }

void TQVSpecGrid::SetRowHeights(int wiersz, int wysokosc) {
    SprawdzIndeks(wiersz, RowCount(), u"Zapis szer. wiersza "_s);
    FWiersze.UstawWysokosc(wiersz, wysokosc);
    PoZmianieRozmiarow();
}

void TQVSpecGrid::MoveCol(int skad, int dokad) {
    if (FOptions.testFlag(goColMoving) && (!OnCanMoveCol || OnCanMoveCol(*this, skad, dokad))) DefMoveCol(skad, dokad);
}

void TQVSpecGrid::MoveRow(int skad, int dokad) {
    if (FOptions.testFlag(goRowMoving) && (!OnCanMoveRow || OnCanMoveRow(*this, skad, dokad))) DefMoveRow(skad, dokad);
}

void TQVSpecGrid::DefMoveCol(int skad, int dokad) {
    if (skad < 0 || skad >= ColCount()) return;
    dokad = std::clamp(dokad, 0, ColCount() - 1);
    if (skad == dokad) return;
    FKolumny.Przenies(skad, dokad);
    InvalidateCols(std::min(skad, dokad), std::max(skad, dokad));
    ColMoved(skad, dokad);
}

// ---- Geometry.

QRect TQVSpecGrid::GetClientRect() const {
    const int ramka = 2 * frameWidth();
    return {0, 0, width() - ramka - (FVertScrBarVisible ? VertScrBarWidth() : 0),
        height() - ramka - (FHorzScrBarVisible ? HorzScrBarHeight() : 0)};
}

QRect TQVSpecGrid::GridRect(int kol, int wiersz) const {
    return {QPoint(GetColEnds(kol - 1), GetRowEnds(wiersz - 1) + FTopMargin),
        QPoint(GetColEnds(kol) - 1, GetRowEnds(wiersz) + FTopMargin - 1)};
}

QRect TQVSpecGrid::CellRect(int kol, int wiersz) const {
    return OffsRect(kol, wiersz, kol < FFixedCols ? 0 : -FStartX, wiersz < FFixedRows ? 0 : -FStartY);
}

TKomorkaSiatki TQVSpecGrid::MouseToGrid(QPoint punkt) const {
    const int x = punkt.x();
    const int y = punkt.y() - FTopMargin;
    return {FKolumny.PozycjaNaX(x >= FixedWidth() ? x + FStartX : x),
        FWiersze.WierszNaY(y >= FixedHeight() ? y + FStartY : y)};
}

TZakresKomorek TQVSpecGrid::CalcRangeToDraw(const QRect& obszar) const {
    const TKomorkaSiatki pierwsza =
        MouseToGrid({std::max(obszar.left(), FixedWidth()), std::max(obszar.top(), FixedHeight() + FTopMargin)});
    const TKomorkaSiatki ostatnia = MouseToGrid(obszar.bottomRight() + QPoint(1, 1));
    return {pierwsza.Col, pierwsza.Row, std::min(ostatnia.Col, ColCount() - 1), std::min(ostatnia.Row, RowCount() - 1)};
}

// ---- The current cell.

bool TQVSpecGrid::CanSelect(int kol, int wiersz) {
    if (OnCanSelect) return OnCanSelect(*this, kol, wiersz);
    return kol >= FFixedCols && kol < ColCount() && wiersz >= FFixedRows
        && (wiersz < RowCount() || (RowCount() == 1 && FFixedRows == 1));
}

TCellState TQVSpecGrid::GetCellState(int kol, int wiersz) {
    if (!CanSelect(kol, wiersz)) return kol < FFixedCols || wiersz < FFixedRows ? csFixed : csNormal;
    if (wiersz != FRow) return csNormal;
    return kol == FCol ? csFocused : FOptions.testFlag(goRowSelect) ? csSelected : csNormal;
}

std::optional<int> TQVSpecGrid::SzukajKolumny(int kol, int krok) {
    for (kol += krok; kol >= 0 && kol < ColCount(); kol += krok)
        if (GetColWidths(kol) != 0 && CanSelect(kol, FRow)) return kol;
    return {};
}

std::optional<int> TQVSpecGrid::SzukajWiersza(int wiersz, int krok) {
    for (wiersz += krok; wiersz >= FFixedRows && wiersz < RowCount(); wiersz += krok)
        if (CanSelect(FCol, wiersz)) return wiersz;
    return {};
}

void TQVSpecGrid::UstawBiezaca(int kol, int wiersz) {
    const bool innyWiersz = wiersz != FRow;
    InvalidateCell(FCol, FRow, innyWiersz);
    const int poprzKol = std::exchange(FCol, kol);
    const int poprzWiersz = std::exchange(FRow, wiersz);
    InvalidateCell(FCol, FRow, innyWiersz);
    CellSelected(poprzKol, poprzWiersz);
}

void TQVSpecGrid::SetCol(int kol) {
    kol = std::max(0, std::min(kol, ColCount() - 1));
    if (GetColWidths(kol) == 0) {
        const std::optional<int> nastepna = FindNextCol(kol);
        kol = nastepna ? *nastepna : FindPrevCol(kol).value_or(kol);
    }
    if (kol == FCol) return;
    CellInView(kol, FRow);
    UstawBiezaca(kol, FRow);
}

void TQVSpecGrid::GoToRow(int wiersz, bool tylkoWPionie, int oczekiwanyY) {
    wiersz = std::max(FFixedRows, std::min(wiersz, RowCount() - 1));
    if (oczekiwanyY != GdziekolwiekY && (tylkoWPionie || wiersz == FRow)) {
        SetStartY(GetRowEnds(wiersz - 1) + FTopMargin - oczekiwanyY);
    } else if (wiersz == FRow) {
        return;
    } else if (!tylkoWPionie) {
        CellInView(FCol, wiersz);
    } else if (const QRect r = CellRect(FCol, wiersz); r.bottom() >= ClientHeight()) {
        SetStartY(GetRowEnds(wiersz) + FTopMargin - ClientHeight());
    } else if (r.top() < FixedHeight() + FTopMargin) {
        SetStartY(GetRowEnds(wiersz - 1) - FixedHeight());
    }
    if (wiersz != FRow) UstawBiezaca(FCol, wiersz);
}

// ---- Telling the handlers.

void TQVSpecGrid::CellSelected(int poprzKol, int poprzWiersz) {
    if (OnCellSelect) OnCellSelect(*this, poprzKol, poprzWiersz);
    if (poprzWiersz != FRow && OnRowChanged) OnRowChanged(*this, poprzKol, poprzWiersz);
}

void TQVSpecGrid::FixedClick(int kol, int wiersz, const TMyszSiatki&) {
    if (OnFixedClick) OnFixedClick(*this, kol, wiersz);
}

void TQVSpecGrid::CellClick(int kol, int wiersz, const TMyszSiatki& mysz) {
    if (mysz.Przycisk == Qt::LeftButton && OnClick) OnClick(*this, kol, wiersz);
}

void TQVSpecGrid::CellDblClick(int kol, int wiersz) {
    if (const TCellClickEvent& obsluga = wiersz < FFixedRows ? OnFixedDblClick : OnDblClick)
        obsluga(*this, kol, wiersz);
}

constexpr int NajmniejszaSzerokosc = 8;
constexpr int NajwiekszyRozmiar = 2048;

bool TQVSpecGrid::CanResCol(int kol, int& minSize, int& maxSize) {
    minSize = NajmniejszaSzerokosc;
    maxSize = NajwiekszyRozmiar;
    return FOptions.testFlag(goColSizing) && (!OnCanResCol || OnCanResCol(*this, kol, minSize, maxSize));
}

bool TQVSpecGrid::CanResRow(int wiersz, int& minSize, int& maxSize) {
    minSize = 0;
    maxSize = NajwiekszyRozmiar;
    return FOptions.testFlag(goRowSizing) && (!OnCanResRow || OnCanResRow(*this, wiersz, minSize, maxSize));
}

void TQVSpecGrid::ColResized(int kol) {
    if (OnColResized) OnColResized(*this, kol, FRow);
}

void TQVSpecGrid::RowResized(int wiersz) {
    if (OnRowResized) OnRowResized(*this, FCol, wiersz);
}

void TQVSpecGrid::ColMoved(int skad, int dokad) {
    if (OnColMoved) OnColMoved(*this, skad, dokad);
}

void TQVSpecGrid::RowMoved(int skad, int dokad) {
    if (OnRowMoved) OnRowMoved(*this, skad, dokad);
}

void TQVSpecGrid::Resize() {
    if (OnResize) OnResize(*this);
}
