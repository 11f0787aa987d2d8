#include "gui/reports/page_view.h"
#include "export/reports/report.h"
#include <QMouseEvent>
#include <QPainter>
#include <QScrollBar>

constexpr int OdstepOdStrony = 10;

TPodgladStron::TPodgladStron(QWidget* rodzic) : TKontrolka(rodzic) {
    setFocusPolicy(Qt::NoFocus);
    for (QScrollBar* pasek : {horizontalScrollBar(), verticalScrollBar()})
        pasek->setSingleStep(32);
}

void TPodgladStron::UstawRaport(const TRaport* raport) {
    FRaport = raport;
    Uloz();
}

void TPodgladStron::UstawStrone(int nr) {
    FNrStrony = std::clamp(nr, 1, std::max(FRaport ? FRaport->PageCount() : 0, 1));
    viewport()->update();
    Q_EMIT Zmieniono();
}

void TPodgladStron::UstawZoom(int procent) {
    FZoom = procent;
    Dopasuj(tpProcent);
}

void TPodgladStron::Dopasuj(TTrybPowiekszenia tryb) {
    FTryb = tryb;
    Uloz();
    Q_EMIT Zmieniono();
}

void TPodgladStron::Przesun(QPoint oIle) {
    horizontalScrollBar()->setValue(horizontalScrollBar()->value() + oIle.x());
    verticalScrollBar()->setValue(verticalScrollBar()->value() + oIle.y());
}

QSize TPodgladStron::RozmiarStrony() const {
    return FRaport ? FRaport->RozmiarStrony() * (FZoom / 100.0) : QSize(0, 0);
}

bool TPodgladStron::MoznaPrzesuwac() const {
    return horizontalScrollBar()->maximum() > 0 || verticalScrollBar()->maximum() > 0;
}

void TPodgladStron::Uloz() {
    const QSize odstepy(2 * OdstepOdStrony, 2 * OdstepOdStrony);
    if (FRaport && FTryb != tpProcent) {
        // Room for the bar is always left, or it would come and go with each fitting.
        const QSize miejsce = maximumViewportSize() - odstepy - QSize(verticalScrollBar()->sizeHint().width(), 0);
        FZoom = miejsce.width() * 100 / FRaport->RozmiarStrony().width();
        if (FTryb == tpCalaStrona) FZoom = std::min(FZoom, miejsce.height() * 100 / FRaport->RozmiarStrony().height());
        FZoom = std::max(FZoom, 1);
    }
    const QSize nadmiar = RozmiarStrony() + odstepy - viewport()->size();
    horizontalScrollBar()->setRange(0, std::max(nadmiar.width(), 0));
    horizontalScrollBar()->setPageStep(viewport()->width());
    verticalScrollBar()->setRange(0, std::max(nadmiar.height(), 0));
    verticalScrollBar()->setPageStep(viewport()->height());
    viewport()->setCursor(MoznaPrzesuwac() ? Qt::OpenHandCursor : Qt::ArrowCursor);
    viewport()->update();
}

void TPodgladStron::paintEvent(QPaintEvent*) {
    QPainter plotno(viewport());
    plotno.fillRect(viewport()->rect(), Qt::gray);
    if (!FRaport || FNrStrony > FRaport->PageCount()) return;
    const QRect strona({}, RozmiarStrony());
    plotno.translate(
        std::max((viewport()->width() - strona.width()) / 2, OdstepOdStrony) - horizontalScrollBar()->value(),
        OdstepOdStrony - verticalScrollBar()->value());
    plotno.fillRect(strona.translated(3, 3), Qt::darkGray);
    plotno.fillRect(strona, Qt::white);
    plotno.setClipRect(strona);
    FRaport->RysujStrone(plotno, FNrStrony, FZoom / 100.0);
}

void TPodgladStron::wheelEvent(QWheelEvent* e) {
    if (e->angleDelta().y() == 0) return;
    const int wDol = e->angleDelta().y() < 0 ? 1 : -1;
    if (e->modifiers() & Qt::ControlModifier)
        wDol > 0 ? Pomniejsz() : Powieksz();
    else if (verticalScrollBar()->maximum() > 0)
        Przesun({0, wDol * verticalScrollBar()->singleStep()});
    else
        UstawStrone(FNrStrony + wDol);
}

void TPodgladStron::mousePressEvent(QMouseEvent* e) {
    if (e->button() != Qt::LeftButton || !MoznaPrzesuwac()) return;
    FChwyt = e->pos();
    viewport()->setCursor(Qt::ClosedHandCursor);
}

void TPodgladStron::mouseMoveEvent(QMouseEvent* e) {
    if (FChwyt) Przesun(*std::exchange(FChwyt, e->pos()) - e->pos());
}

void TPodgladStron::mouseReleaseEvent(QMouseEvent*) {
    FChwyt.reset();
    Uloz();
}
