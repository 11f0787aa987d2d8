#include "gui/kit/popup_menu.h"
#include "gui/kit/application.h"
#include <QScopedValueRollback>

TQVPopupMenu::TQVPopupMenu(QWidget* rodzic) : QMenu(rodzic) {
    connect(this, &QMenu::aboutToShow, this, &TQVPopupMenu::Przygotuj);
}

void TQVPopupMenu::Przygotuj() {
    if (OnPopup && !FPrzygotowane) WykonajWOknie([this] { OnPopup(*this); });
}

void TQVPopupMenu::Popup(QPoint naEkranie, QWidget* komponent) {
    if (komponent) PopupComponent = komponent;
    Przygotuj();  // its width depends on the items
    if (WidocznePozycjeMenu(*this).isEmpty()) return;
    if (Alignment != Qt::AlignLeft) naEkranie.rx() -= sizeHint().width() / (Alignment == Qt::AlignRight ? 1 : 2);
    const QScopedValueRollback raz(FPrzygotowane, true);
    popup(naEkranie);
}

QList<QAction*> WidocznePozycjeMenu(const QMenu& menu) {
    QList<QAction*> pozycje = menu.actions();
    pozycje.removeIf([](const QAction* pozycja) { return !pozycja->isVisible() || pozycja->isSeparator(); });
    return pozycje;
}
