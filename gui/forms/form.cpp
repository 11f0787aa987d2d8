#include "gui/forms/form.h"
#include "gui/kit/any_control.h"
#include <QAbstractButton>
#include <QApplication>
#include <QWindow>

TQVForm::TQVForm(const QString& nazwa, const QString& tytul, QWidget* rodzic) : TQVFormBazowe(rodzic) {
    setObjectName(nazwa);
    setWindowTitle(tytul);
}
int TQVForm::ShowModal() {
    auto* okno = QApplication::activeWindow();
    if (okno && !parentWidget()) {  // stay before the host's window that we were called from
        winId();
        windowHandle()->setTransientParent(okno->windowHandle());
    }
    const int wynik = exec();
    return wynik ? wynik : mrCancel;
}
void TQVForm::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    if (klawisz != Qt::Key_Return || mod != Qt::ShiftModifier) return;
    auto* ok = Komponent(*this, u"butOk"_s);
    if (!ok) ok = Komponent(*this, u"butZamknij"_s);
    if (!ok) return;
    ObsluzEnterWFormie(*this, klawisz, mod, qobject_cast<QAbstractButton*>(ok));
}

bool TQVForm::KlawiszDialogu(int klawisz, Qt::KeyboardModifiers mod) {
    if (klawisz == Qt::Key_Tab || klawisz == Qt::Key_Backtab) return focusNextPrevChild(klawisz == Qt::Key_Tab);
    if (klawisz != Qt::Key_Escape || mod) return false;
    for (auto* b : findChildren<QAbstractButton*>()) {
        if (b->property("Cancel").toBool() && b->isEnabled() && b->isVisible()) {
            b->click();
            return true;
        }
    }
    return false;
}
