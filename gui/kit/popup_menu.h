// A pop-up menu that knows the control for which it was opened.
#pragma once

#include "base/core/events.h"
#include <QMenu>
#include <QPointer>

class TQVPopupMenu : public QMenu {
    Q_OBJECT
public:
    explicit TQVPopupMenu(QWidget* rodzic = nullptr);

    // Returns at once. A menu without a visible item does not open.
    void Popup(QPoint naEkranie, QWidget* komponent = nullptr);

    QPointer<QWidget> PopupComponent;
    TZdarzenie<void(TQVPopupMenu&)> OnPopup;      // before it opens: the time to add, hide and disable items
    Qt::AlignmentFlag Alignment = Qt::AlignLeft;  // which of its edges, or its centre, stands at the point
    int Tag = 0;

private:
    void Przygotuj();

    bool FPrzygotowane = false;
};

QList<QAction*> WidocznePozycjeMenu(const QMenu& menu);  // without the separators
