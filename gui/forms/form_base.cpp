#include "gui/forms/form_base.h"

TQVFormBazowe::~TQVFormBazowe() = default;

bool TQVFormBazowe::InheritsFrom(WId okno, const char* klasa) {
    const QWidget* w = QWidget::find(okno);
    return w && w->inherits(klasa);
}

void TQVFormBazowe::Odepnij() {
    if (!std::exchange(FOdpieta, true)) OdepnijWndProc();
}

bool TQVFormBazowe::event(QEvent* e) {
    if (e->type() == QEvent::Polish) PodepnijWndProc();
    if (e->type() == QEvent::DeferredDelete) Odepnij();
    return TKontrolka::event(e);
}

// The main window is the host's, and never one of our forms.
int CzyOknoPodpowiedzi(const QWidget& okno) {
    return okno.inherits("TQVFormBazowe") && !okno.isModal() ? ZnacznikOknaPodpowiedzi : 0;
}
