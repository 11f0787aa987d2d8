// Scrolling, the scroll bars, and what has to be painted anew.
#include "gui/grid/pixel_grid.h"
#include <QScopedValueRollback>
#include <QScrollBar>

static int MulDiv(qint64 a, qint64 b, qint64 przez) { return przez > 0 ? int((a * b + przez / 2) / przez) : 0; }

// One direction of scrolling, in pixels.
struct TQVSpecGrid::TPasek {
    QScrollBar& Suwak;
    int Start;
    int NajwiekszyStart;
    int Zakres;  // all that is not fixed
    int Strona;
    int Krok;
    bool Potrzebny;

    int Pozycja() const { return MulDiv(Start, Skala, Zakres); }
};

TQVSpecGrid::TPasek TQVSpecGrid::Pasek(Qt::Orientation kierunek) const {
    if (kierunek == Qt::Horizontal) {
        return {*horizontalScrollBar(), FStartX, GridWidth() - ClientWidth(), GridWidth() - FixedWidth(),
            ClientWidth() - FixedWidth(), HScrollStep, ClientWidth() < GridWidth()};
    }
    return {*verticalScrollBar(), FStartY, GridHeight() + FTopMargin - ClientHeight(), GridHeight() - FixedHeight(),
        WysokoscStrony(), VScrollStep, ClientHeight() < GridHeight()};
}

int TQVSpecGrid::VertScrBarWidth() const { return verticalScrollBar()->sizeHint().width(); }
int TQVSpecGrid::HorzScrBarHeight() const { return horizontalScrollBar()->sizeHint().height(); }

void TQVSpecGrid::SetStartX(int x) { Przewin(Qt::Horizontal, x); }
void TQVSpecGrid::SetStartY(int y) { Przewin(Qt::Vertical, y); }

void TQVSpecGrid::UstawStart(Qt::Orientation kierunek, int start) {
    kierunek == Qt::Horizontal ? SetStartX(start) : SetStartY(start);
}

void TQVSpecGrid::Przewin(Qt::Orientation kierunek, int start) {
    if (!MaOkno()) return;
    const bool poziomo = kierunek == Qt::Horizontal;
    TPasek pasek = Pasek(kierunek);
    start = std::max(0, std::min(start, pasek.NajwiekszyStart));
    const int roznica = std::exchange(pasek.Start, start) - start;
    if (!roznica) return;
    (poziomo ? FStartX : FStartY) = start;
    const QRect ruchome =
        GetClientRect().adjusted(poziomo ? FixedWidth() : 0, FTopMargin + (poziomo ? 0 : FixedHeight()), 0, 0);
    if (FastUpdate && FGridState == gsNormal && std::abs(roznica) < pasek.Strona) {
        viewport()->scroll(poziomo ? roznica : 0, poziomo ? 0 : roznica, ruchome);
    } else {
        Invalidate();
    }
    pasek.Suwak.setValue(pasek.Pozycja());
    if (OnStartXYChange) OnStartXYChange(*this);
}

void TQVSpecGrid::CellInView(int kol, int wiersz) {
    const QRect r = CellRect(kol, wiersz);
    const bool wypelniaWidok = r.left() <= FixedWidth() && r.right() >= ClientWidth() - 1;
    if (r.right() >= ClientWidth() && !wypelniaWidok) {
        SetStartX(GetColEnds(kol) - ClientWidth());
    } else if (kol >= FFixedCols && r.left() < FixedWidth() && !wypelniaWidok) {
        SetStartX(GetColEnds(kol - 1) - FixedWidth());
    }
    RowInView(wiersz);
}

void TQVSpecGrid::RowInView(int wiersz) {
    const QRect r = CellRect(FCol, wiersz);
    if (r.bottom() > ClientHeight()) {
        SetStartY(GetRowEnds(wiersz) + FTopMargin - ClientHeight() - 1);
    } else if (r.top() < FixedHeight() + FTopMargin) {
        SetStartY(GetRowEnds(wiersz - 1) - FixedHeight());
    }
}

// Whether the bar has come or gone.
bool TQVSpecGrid::OdswiezPasek(Qt::Orientation kierunek) {
    const bool poziomo = kierunek == Qt::Horizontal;
    const bool widoczny = Pasek(kierunek).Potrzebny && FScrollBars.testFlag(kierunek);
    const bool zmiana = std::exchange(poziomo ? FHorzScrBarVisible : FVertScrBarVisible, widoczny) != widoczny;
    if (zmiana) {
        const Qt::ScrollBarPolicy zasada = widoczny ? Qt::ScrollBarAlwaysOn : Qt::ScrollBarAlwaysOff;
        poziomo ? setHorizontalScrollBarPolicy(zasada) : setVerticalScrollBarPolicy(zasada);
    }
    const QScopedValueRollback bezKopiowania(FastUpdate, false);
    UstawStart(kierunek, widoczny ? Pasek(kierunek).Start : 0);  // a grid that has shrunk may end before it
    const TPasek pasek = Pasek(kierunek);
    const int strona = std::clamp(MulDiv(pasek.Strona, Skala, pasek.Zakres), 0, Skala);
    pasek.Suwak.setPageStep(strona);
    pasek.Suwak.setRange(0, Skala - std::max(strona - 1, 0));
    pasek.Suwak.setValue(pasek.Pozycja());
    return zmiana;
}

void TQVSpecGrid::UpdateScrollRange() {
    if (!MaOkno() || FTrwaUpdSBR) return;
    const QScopedValueRollback trwa(FTrwaUpdSBR, true);
    OdswiezPasek(Qt::Horizontal);  // each bar takes room from the other direction
    OdswiezPasek(Qt::Vertical);
    if (OdswiezPasek(Qt::Horizontal)) OdswiezPasek(Qt::Vertical);
    OdslonBiezacyWiersz();
}

// A panel, a scroll bar or a smaller window takes room from the rows. The current one stays in sight, unless the user
// had scrolled away from it.
void TQVSpecGrid::OdslonBiezacyWiersz() {
    const int bylaStrona = std::exchange(FWysokoscStrony, WysokoscStrony());
    const int przewinieto = FixedHeight() + FStartY;
    const bool widoczny = GetRowEnds(FRow) > przewinieto && GetRowEnds(FRow - 1) < przewinieto + bylaStrona;
    if (FWysokoscStrony != bylaStrona && widoczny) RowInView(FRow);
}

void TQVSpecGrid::ObsluzPasek(Qt::Orientation kierunek, int akcja) {
    if (isVisible() && isEnabled() && (focusPolicy() & Qt::TabFocus)) setFocus();
    const TPasek pasek = Pasek(kierunek);
    const int uchwyt = pasek.Suwak.sliderPosition();
    int start = uchwyt >= pasek.Suwak.maximum() ? pasek.NajwiekszyStart : MulDiv(uchwyt, pasek.Zakres, Skala);
    switch (akcja) {
    case QAbstractSlider::SliderSingleStepSub: start = pasek.Start - pasek.Krok; break;
    case QAbstractSlider::SliderSingleStepAdd: start = pasek.Start + pasek.Krok; break;
    case QAbstractSlider::SliderPageStepSub: start = pasek.Start - pasek.Strona; break;
    case QAbstractSlider::SliderPageStepAdd: start = pasek.Start + pasek.Strona; break;
    default: break;  // the thumb, also at either end
    }
    UstawStart(kierunek, start);
    pasek.Suwak.setSliderPosition(Pasek(kierunek).Pozycja());  // the bar takes this as its value next
}

void TQVSpecGrid::resizeEvent(QResizeEvent*) {
    Resize();
    UpdateScrollRange();
}

void TQVSpecGrid::showEvent(QShowEvent* e) {
    TKontrolka::showEvent(e);
    UpdateScrollRange();
    if (!std::exchange(FBylaPokazana, true)) RowInView(FRow);
}

// ---- Asking for a repaint.

// Without grid lines a cell also covers the last pixels of its neighbours above and to the left.
void TQVSpecGrid::OdswiezObszar(const QRect& r) {
    const QRect obszar = r.adjusted(-!FOptions.testFlag(goVertLine), -!FOptions.testFlag(goHorzLine), 0, 0);
    if (MaOkno() && !obszar.isEmpty()) viewport()->update(obszar & GetClientRect());
}

void TQVSpecGrid::InvalidateCell(int kol, int wiersz, bool zCalymWierszem) {
    const QRect r = CellRect(kol, wiersz);
    const bool caly = zCalymWierszem && (FOptions.testFlag(goRowSelect) || WierszBezKomorek(wiersz));
    OdswiezObszar(caly ? QRect(0, r.top(), ClientWidth(), r.height()) : r);
}

void TQVSpecGrid::InvalidateRow(int wiersz) {
    const QRect r = CellRect(0, wiersz);
    OdswiezObszar({0, r.top(), ClientWidth(), r.height() + 1});
}

void TQVSpecGrid::InvalidateCols(int pierwsza, int ostatnia) {
    const int prawa = ostatnia < ColCount() && pierwsza >= FFixedCols ? CellRect(ostatnia, 0).right() : ClientWidth();
    OdswiezObszar({QPoint(CellRect(pierwsza, 0).left(), FTopMargin), QPoint(prawa, ClientHeight())});
}

void TQVSpecGrid::focusInEvent(QFocusEvent*) { InvalidateCell(FCol, FRow, true); }
void TQVSpecGrid::focusOutEvent(QFocusEvent*) { InvalidateCell(FCol, FRow, true); }
