#include "gui/kit/owner_window.h"
#include <QApplication>
#include <QWidget>
#include <QWindow>
#include <atomic>

static constinit std::atomic<qint64> OknoAplikacji = 0;

void UstawOknoAplikacji(qint64 uchwyt) { OknoAplikacji = uchwyt; }

// Qt's stand-in for a window of another toolkit. It lives as long as the window that needs it.
static QWindow* ObceOkno(QWidget& dla, qint64 uchwyt) {
    constexpr qint64 NajwiekszyNumerX = 0x1FFF'FFFF;
    if (uchwyt > NajwiekszyNumerX || QApplication::platformName() != u"xcb") return nullptr;  // elsewhere an address
    for (QWindow* znane : dla.findChildren<QWindow*>(Qt::FindDirectChildrenOnly))
        if (znane->type() == Qt::ForeignWindow && znane->winId() == WId(uchwyt)) return znane;
    QWindow* obce = QWindow::fromWinId(WId(uchwyt));
    if (obce) obce->QObject::setParent(&dla);
    return obce;
}

static QWindow* OknoHosta(QWidget& dla) {
    const qint64 uchwyt = OknoAplikacji;
    if (uchwyt <= 0) return nullptr;
    const QWidget* okno = QWidget::find(WId(uchwyt));
    if (!okno) return ObceOkno(dla, uchwyt);
    return okno->isVisible() ? okno->window()->windowHandle() : nullptr;
}

void PrzypnijDoWlasciciela(QWidget& okno, const QWidget* wlasciciel) {
    if (!wlasciciel) wlasciciel = QApplication::activeWindow();
    if (!wlasciciel) wlasciciel = QApplication::activeModalWidget();
    QWindow* nad = wlasciciel ? wlasciciel->windowHandle() : OknoHosta(okno);
    if (!nad) return;
    okno.winId();
    QWindow* nasze = okno.windowHandle();
    if (nad != nasze && !nasze->isAncestorOf(nad)) nasze->setTransientParent(nad);  // Qt would walk a ring for ever
}
