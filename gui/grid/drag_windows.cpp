/*
 * Provides two floating windows for dragging: a picture of the dragged cell that follows the
 * mouse, and a pair of arrows that marks a place. Neither appears until it has a source widget,
 * whose coordinates ShowAt converts to the screen's.
 */
#include "gui/grid/drag_windows.h"
#include <QPainter>

// The mouse must reach the widgets below, and the focus must stay where it is.
constexpr Qt::WindowFlags Plywajace =
    Qt::ToolTip | Qt::FramelessWindowHint | Qt::WindowTransparentForInput | Qt::WindowDoesNotAcceptFocus;

TMovingCellWnd::TMovingCellWnd(QWidget* wlasciciel) : QWidget(wlasciciel, Plywajace) {
    setAttribute(Qt::WA_ShowWithoutActivating);
    setWindowOpacity(200.0 / 255);
}

void TMovingCellWnd::Init(QWidget& kontrolka, const QRect& obszar, QPoint odMyszy, bool zaokraglony) {
    FSource = &kontrolka;
    FImage = kontrolka.grab(obszar);
    FOffs = odMyszy + QPoint(std::max(-obszar.left(), 0), 0);  // a cell may be scrolled partly out of view
    resize(FImage.deviceIndependentSize().toSize());
    clearMask();
    // The two rectangles together leave out just the four corner pixels.
    if (zaokraglony) setMask(QRegion(rect().adjusted(1, 0, -1, 0)) + rect().adjusted(0, 1, 0, -1));
}

void TMovingCellWnd::ShowAt(QPoint mysz) {
    if (!FSource) return;
    move(FSource->mapToGlobal(mysz + FOffs));
    show();
}

void TMovingCellWnd::paintEvent(QPaintEvent*) { QPainter(this).drawPixmap(0, 0, FImage); }

constexpr QSize Strzalka(11, 9);

// The arrow that points down, or the one that points up from the bottom of a window of this height.
static QPolygon ObrysStrzalki(bool dolna, int wysokosc) {
    QPolygon obrys{{3, 0}, {7, 0}, {7, 3}, {10, 3}, {5, 8}, {0, 3}, {3, 3}};
    for (QPoint& punkt : obrys)
        if (dolna) punkt.setY(wysokosc - 1 - punkt.y());
    return obrys;
}

TInsertTipWnd::TInsertTipWnd(QWidget* wlasciciel) : QWidget(wlasciciel, Plywajace) {
    setAttribute(Qt::WA_ShowWithoutActivating);
    setAttribute(Qt::WA_TranslucentBackground);
}

void TInsertTipWnd::ShowAt(const std::optional<QRect>& r, QWidget& przeciagane) {
    if (!r || !FSource) return hide();
    const QPoint rog = FSource->mapToGlobal(r->topLeft());
    // The tips, at x = 5 in the window, land one pixel left of the rectangle's edge, one above it
    // and one below.
    setGeometry(rog.x() - 6, rog.y() - 10, Strzalka.width(), r->height() + 20);
    if (isVisible()) return;
    show();
    // Showing the arrows may cover the dragged picture, so it goes back on top. Later calls only
    // move them.
    przeciagane.raise();
}

void TInsertTipWnd::paintEvent(QPaintEvent*) {
    QPainter malarz(this);
    malarz.setPen(Qt::black);
    malarz.setBrush(Qt::green);
    for (const bool dolna : {false, true})
        malarz.drawPolygon(ObrysStrzalki(dolna, height()));
}
