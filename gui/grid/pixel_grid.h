// A grid that draws itself and knows only pixels: columns, rows, a current cell, scrolling, sizing and moving.
//
// Columns go by display position, unless a name says "indeks". A cell's rectangle includes its right and bottom pixel
// lines, on which the grid lines are drawn. Client coordinates are those of the viewport.
#pragma once

#include "gui/grid/geometry.h"
#include "gui/kit/canvas.h"
#include "gui/kit/control.h"
#include <QAbstractScrollArea>
#include <limits>

class TInsertTipWnd;
class TMovingCellWnd;

struct EGridError : Exception {
    using Exception::Exception;
};

enum TQVSpecGridOption {
    goFixedVertLine = 1 << 0,
    goFixedHorzLine = 1 << 1,
    goVertLine = 1 << 2,
    goHorzLine = 1 << 3,
    goRowSelect = 1 << 4,
    goThumbTracking = 1 << 5,
    goColSizing = 1 << 6,
    goColMoving = 1 << 7,
    goRowSizing = 1 << 8,
    goRowMoving = 1 << 9,
};
Q_DECLARE_FLAGS(TQVSpecGridOptions, TQVSpecGridOption)
Q_DECLARE_OPERATORS_FOR_FLAGS(TQVSpecGridOptions)

enum TGridState { gsNormal, gsColSizing, gsColMoving, gsRowSizing, gsRowMoving, gsInTopMargin };
enum TCellState { csNormal, csSelected, csFixed, csFocused };
enum class TClickedArea { caNone, caFixed, caCells, caTopMargin, caFooter };  // forms have a caNone of their own
constexpr auto caFixed = TClickedArea::caFixed;
constexpr auto caCells = TClickedArea::caCells;
constexpr auto caTopMargin = TClickedArea::caTopMargin;
constexpr auto caFooter = TClickedArea::caFooter;

struct TKomorkaSiatki {
    int Col = 0;
    int Row = 0;
    bool operator==(const TKomorkaSiatki&) const = default;
};

// What a cell holds stays inside its grid lines.
inline QRect WnetrzeKomorki(const QRect& r) { return r.adjusted(0, 0, -1, -1); }

// The scrolling cells that a paint event touches, both ends included.
struct TZakresKomorek {
    int PoczX = 0;
    int PoczY = 0;
    int KonX = -1;
    int KonY = -1;
};

// A press, move or release of the mouse.
struct TMyszSiatki {
    QPoint Punkt;
    Qt::MouseButton Przycisk = Qt::NoButton;  // the one that went down or up
    Qt::MouseButtons Wcisniete;
    Qt::KeyboardModifiers Shift;
    bool Podwojne = false;  // the second press of a double click
};

class TQVSpecGrid : public TKontrolka<QAbstractScrollArea> {
    Q_OBJECT
public:
    static constexpr int Skala = 32767;                                    // of both scroll bars
    static constexpr int GdziekolwiekY = std::numeric_limits<int>::max();  // no wish where a row shall stand

    using TDrawCellEvent = TZdarzenie<void(QWidget&, int kol, int wiersz, const QRect& r, TCellState stan)>;
    using TCanSelectEvent = TZdarzenie<bool(QWidget&, int kol, int wiersz)>;
    using TCellEvent = TZdarzenie<void(QWidget&, int kol, int wiersz)>;
    using TCellClickEvent = TCellEvent;
    using TCanResizeEvent = TZdarzenie<bool(QWidget&, int ktory, int& minSize, int& maxSize)>;
    using TCanMoveEvent = TZdarzenie<bool(QWidget&, int skad, int dokad)>;
    using TMoveEvent = TZdarzenie<void(QWidget&, int skad, int dokad)>;
    using TNotifyEvent = TZdarzenie<void(QWidget&)>;

    TDrawCellEvent OnDrawCell;  // in place of DefDrawCell
    TCanSelectEvent OnCanSelect;
    TCellEvent OnCellSelect, OnRowChanged;  // with the cell that was current before
    TCanResizeEvent OnCanResCol, OnCanResRow;
    TCellEvent OnColResized, OnRowResized;
    TCanMoveEvent OnCanMoveCol, OnCanMoveRow;
    TMoveEvent OnColMoved, OnRowMoved;
    TCellClickEvent OnFixedClick, OnFixedDblClick, OnClick, OnDblClick;
    TNotifyEvent OnStartXYChange, OnResize;
    TZdarzenie<void(QWidget&, const TMyszSiatki&)> OnMouseDown, OnMouseMove, OnMouseUp;
    TZdarzenie<void(QWidget&, bool&obsluzone)> OnMouseWheelDown, OnMouseWheelUp;

    TKanwa Canvas;
    bool FastUpdate = true;  // false: several changes follow, so scrolling repaints all instead of copying pixels
    int DefColWidth = 48;
    int HScrollStep = 8;
    int VScrollStep = 8;

    explicit TQVSpecGrid(QWidget* rodzic = nullptr);
    ~TQVSpecGrid() override;
    int IleSasiadow() const override { return sasDol; }
    QSize sizeHint() const override;

    // ---- Look. The border is the frame's shape.
    TQVSpecGridOptions Options() const { return FOptions; }
    void SetOptions(TQVSpecGridOptions opcje);
    TColor Color() const { return FColor; }
    virtual void SetColor(TColor kolor);
    TColor FontColor() const { return FFontColor; }
    void SetFontColor(TColor kolor);
    TColor LinesColor() const { return FLinesColor; }
    void SetLinesColor(TColor kolor);
    Qt::Orientations ScrollBars() const { return FScrollBars; }  // those that may appear
    void SetScrollBars(Qt::Orientations paski);

    // ---- Counts and sizes. An index out of range is an EGridError when it is written.
    int ColCount() const { return FKolumny.Ile(); }
    void SetColCount(int ile);
    int RowCount() const { return FWiersze.Ile(); }  // with the fixed rows
    void SetRowCount(int ile);
    int FixedCols() const { return FFixedCols; }
    void SetFixedCols(int ile);
    int FixedRows() const { return FFixedRows; }
    void SetFixedRows(int ile);
    int DefRowHeight() const { return FWiersze.Domyslna(); }
    void SetDefRowHeight(int wysokosc);  // of all rows

    int GetColEnds(int kol) const;
    void SetColEnds(int kol, int koniec);
    int GetColWidths(int kol) const { return GetColEnds(kol) - GetColEnds(kol - 1); }
    virtual void SetColWidths(int kol, int szerokosc);
    int GetRowEnds(int wiersz) const;
    int GetRowHeights(int wiersz) const { return GetRowEnds(wiersz) - GetRowEnds(wiersz - 1); }
    void SetRowHeights(int wiersz, int wysokosc);

    int GetColOrder(int kol) const { return FKolumny.KolumnaNa(kol); }  // the index of the column shown there
    int FindCol(int indeks) const { return FKolumny.PozycjaKolumny(indeks); }
    void SetColOrder(int kol, int indeks) { MoveCol(FindCol(indeks), kol); }
    void MoveCol(int skad, int dokad);  // only with goColMoving, and when OnCanMoveCol agrees
    void MoveRow(int skad, int dokad);
    virtual void DefMoveCol(int skad, int dokad);
    virtual void DefMoveRow(int skad, int dokad) { RowMoved(skad, dokad); }  // the owner of the rows reorders them

    // ---- Geometry.
    int TopMargin() const { return FTopMargin; }
    int GridWidth() const { return GetColEnds(ColCount() - 1); }
    int GridHeight() const { return GetRowEnds(RowCount() - 1) + FTopMargin; }
    int FixedWidth() const { return GetColEnds(FFixedCols - 1); }
    int FixedHeight() const { return GetRowEnds(FFixedRows - 1); }
    virtual QRect GetClientRect() const;  // right at once, while the viewport follows only with the next layout
    int ClientWidth() const { return GetClientRect().width(); }
    int ClientHeight() const { return GetClientRect().height(); }
    QRect GridRect(int kol, int wiersz) const;  // as if nothing were scrolled
    QRect OffsRect(int kol, int wiersz, int dx, int dy) const { return GridRect(kol, wiersz).translated(dx, dy); }
    QRect CellRect(int kol, int wiersz) const;
    TKomorkaSiatki MouseToGrid(QPoint punkt) const;  // beyond the cells: ColCount, RowCount
    TZakresKomorek CalcRangeToDraw(const QRect& obszar) const;

    // ---- The current cell.
    int Col() const { return FCol; }
    void SetCol(int kol);  // a hidden column gives way to its neighbour
    int Row() const { return FRow; }
    void SetRow(int wiersz) { GoToRow(wiersz, false, GdziekolwiekY); }
    void GoToRow(int wiersz, bool tylkoWPionie, int oczekiwanyY);
    virtual bool CanSelect(int kol, int wiersz);
    TCellState GetCellState(int kol, int wiersz);

    // The nearest column with a width, or row, that can be selected.
    std::optional<int> FindNextCol(int kol) { return SzukajKolumny(kol, 1); }
    std::optional<int> FindPrevCol(int kol) { return SzukajKolumny(kol, -1); }
    std::optional<int> FindNextRow(int wiersz) { return SzukajWiersza(wiersz, 1); }
    std::optional<int> FindPrevRow(int wiersz) { return SzukajWiersza(wiersz, -1); }

    // ---- Scrolling. It does nothing before the grid is shown for the first time, with the current row in view.
    int StartX() const { return FStartX; }
    virtual void SetStartX(int x);
    int StartY() const { return FStartY; }
    void SetStartY(int y);
    void CellInView(int kol, int wiersz);
    void RowInView(int wiersz);
    virtual void UpdateScrollRange();
    bool VertScrBarVisible() const { return FVertScrBarVisible; }
    bool HorzScrBarVisible() const { return FHorzScrBarVisible; }
    int VertScrBarWidth() const;
    int HorzScrBarHeight() const;

    // ---- Asking for a repaint.
    void Invalidate() { viewport()->update(); }
    void InvalidateCell(int kol, int wiersz, bool zCalymWierszem);  // the whole row only with goRowSelect
    void InvalidateRow(int wiersz);
    void InvalidateCols(int pierwsza, int ostatnia);
    void InvalidateCol(int indeks) { InvalidateCols(FindCol(indeks), FindCol(indeks)); }
    void InvalidateCurRow() { InvalidateRow(FRow); }
    void InvalidateCurCol() { InvalidateCols(FCol, FCol); }
    void InvalidateCurCell() { InvalidateCell(FCol, FRow, false); }

    // ---- Drawing, for handlers and descendants while the grid paints.
    void UstawCzcionkeKanwy();                  // to the grid's own font
    int TextWidth(const QString& tekst) const;  // in the font of Canvas, and quick enough for a million cells
    virtual void DefCellColors(int kol, int wiersz, TCellState stan);
    virtual void DefDrawCell(int kol, int wiersz, const QRect& r, TCellState stan, bool wypelnij);
    void DrawRightBottomEdge(const QRect& r);
    int SzerOpisuNrSort(const QString& opisNrSort) const;
    // The sort mark stands behind the title. When there is no room it stands at the right, and `obszar` ends before it.
    void RysujSortowanie(
        bool malejaco, QRect& obszar, const QString& opis, bool przezroczyste, const QString& opisNrSort);

    // ---- The mouse.
    TGridState GridState() const { return FGridState; }
    virtual TGridState HitTest(QPoint punkt, TKomorkaSiatki& komorka);  // what a press there would start
    virtual bool CanMoveCols() { return FOptions.testFlag(goColMoving); }
    virtual bool CanResCol(int kol, int& minSize, int& maxSize);
    virtual bool CanResRow(int wiersz, int& minSize, int& maxSize);

protected:
    virtual void CellSelected(int poprzKol, int poprzWiersz);
    virtual void FixedClick(int kol, int wiersz, const TMyszSiatki& mysz);
    virtual void CellClick(int kol, int wiersz, const TMyszSiatki& mysz);
    virtual void CellDblClick(int kol, int wiersz);
    virtual void ColResized(int kol);
    virtual void RowResized(int wiersz);
    virtual void ColMoved(int skad, int dokad);
    virtual void RowMoved(int skad, int dokad);
    virtual bool WierszBezKomorek(int) const { return false; }  // it is painted as one piece
    virtual void Resize();                                      // the client area has changed

    // The area is filled with Color before. RysujStale draws the fixed cells and then clips to the scrolling ones.
    virtual void Paint(const QRect& obszar);
    void RysujStale(const TZakresKomorek& zakres);
    void RysujKomorki(int odKol, int doKol, int wiersz);
    void DrawCell(int kol, int wiersz, const QRect& r, TCellState stan);

    virtual void MouseDown(const TMyszSiatki& mysz);
    virtual void MouseMove(const TMyszSiatki& mysz);
    virtual void MouseUp(const TMyszSiatki& mysz);
    virtual void DoMouseWheelDown();
    virtual void DoMouseWheelUp();
    void KeyDown(int& klawisz, Qt::KeyboardModifiers shift) override;
    virtual TQVPopupMenu* GetPopupMenu();  // for the right button's release, the menu key and Shift+F10

    void BeginCellMoving(TGridState stan, const QRect& r, QPoint mysz, bool zaokraglony);
    void ZwolnijOknaPrzeciagania();
    std::optional<int> FindDropCol();
    virtual std::optional<QRect> GetInsertRect();  // only its left edge and its height count

    bool MaOkno() const { return testAttribute(Qt::WA_WState_Created); }
    bool ZdarzenieWnetrza(QEvent& e) override;
    bool eventFilter(QObject* obiekt, QEvent* e) override;
    void paintEvent(QPaintEvent* e) override;
    void resizeEvent(QResizeEvent* e) override;
    void showEvent(QShowEvent* e) override;
    void focusInEvent(QFocusEvent* e) override;
    void focusOutEvent(QFocusEvent* e) override;
    void scrollContentsBy(int, int) override {}  // StartX and StartY are the truth; the bars only show them

    TKolumnySiatki FKolumny;
    TWierszeSiatki FWiersze;
    int FTopMargin = 0;  // pixels above row 0 that a descendant keeps for itself
    TGridState FGridState = gsNormal;
    TMyszSiatki FOstatniaMysz;  // in place of the global pointer and keys, which may have moved on
    TKomorkaSiatki FClickedCell;
    TClickedArea FClickedArea = TClickedArea::caNone;
    int FMovingCell = 0;
    QRect FMovingRect;        // the dragged picture in client coordinates
    bool FCellMoved = false;  // the drag has passed its threshold

private:
    std::optional<int> SzukajKolumny(int kol, int krok);
    std::optional<int> SzukajWiersza(int wiersz, int krok);
    void UstawBiezaca(int kol, int wiersz);
    void PoZmianieRozmiarow();
    void OdswiezObszar(const QRect& r);
    int WysokoscStrony() const { return ClientHeight() - FTopMargin - FixedHeight(); }

    struct TPasek;
    TPasek Pasek(Qt::Orientation kierunek) const;
    void UstawStart(Qt::Orientation kierunek, int start);
    void Przewin(Qt::Orientation kierunek, int start);
    bool OdswiezPasek(Qt::Orientation kierunek);
    void OdslonBiezacyWiersz();
    void ObsluzPasek(Qt::Orientation kierunek, int akcja);

    void RysujRamkeStalej(const QRect& r);
    void RysujLinieRozmiaru();
    bool ZacznijZmianeRozmiaru(TGridState stan, TKomorkaSiatki komorka, QPoint mysz);
    bool ZacznijPrzenoszenie(TGridState stan, TKomorkaSiatki komorka, QPoint mysz);
    void PrzerwijGestMyszy();
    void Kolko(const QWheelEvent& e);
    void UstawKursorNad(QPoint punkt);
    void PokazMenu(QPoint punkt);
    void PrzewinDoWiersza(int wiersz);
    void KlawiszWBok(int& klawisz, Qt::KeyboardModifiers shift);
    void KlawiszWGore(int& klawisz, bool ctrl);
    void KlawiszWDol(int& klawisz, bool ctrl);
    void PrzejdzOStrone(int krok);
    void PrzejdzNaKoniec();

    TQVSpecGridOptions FOptions = goFixedVertLine | goFixedHorzLine | goVertLine | goHorzLine | goRowSelect;
    Qt::Orientations FScrollBars = Qt::Horizontal | Qt::Vertical;
    TColor FColor = clWhite;
    TColor FFontColor = clWindowText;
    TColor FLinesColor = clSilver;
    int FFixedCols = 0;
    int FFixedRows = 1;
    int FCol = 0;
    int FRow = 1;
    int FStartX = 0;
    int FStartY = 0;
    int FWysokoscStrony = 0;  // at the last layout
    bool FTrwaUpdSBR = false;
    bool FBylaPokazana = false;
    bool FVertScrBarVisible = false;
    bool FHorzScrBarVisible = false;
    int FSizingPos = 0;
    int FSizingMin = 0;
    int FSizingMax = 0;
    int FSizingCell = 0;
    QPoint FMovingOfs;  // of the picture's corner from the mouse
    std::unique_ptr<TMovingCellWnd> FMovingWnd;
    std::unique_ptr<TInsertTipWnd> FInsertTipWnd;
    mutable QFont FZmierzonaCzcionka;
    mutable std::vector<qreal> FSzerokosciZnakow;  // by character code; negative until measured
    int FObrotKolka = 0;                           // what fine wheels have turned towards the next row
};
