#include "gui/controls/button.h"
#include "gui/kit/menus.h"
#include <QDialog>

TQVButton::TQVButton(QWidget* rodzic) : TKontrolka(rodzic) {
    setAutoDefault(false);  // else Enter in any edit presses it
    connect(this, &QPushButton::clicked, this, &TQVButton::Kliknieto);
}

bool TQVButton::MaOnClick() const { return receivers(SIGNAL(clicked(bool))) > 1; }  // the first is the button itself

void TQVButton::UstawAkcje(QAction& akcja) {
    addAction(&akcja);
    const auto przepisz = [this, &akcja] {
        setText(akcja.text());
        setIcon(akcja.icon());
        setEnabled(akcja.isEnabled());
        if (!akcja.isVisible() || (parentWidget() && isHidden())) setVisible(akcja.isVisible());
    };
    przepisz();
    connect(&akcja, &QAction::changed, this, przepisz);
    connect(this, &QPushButton::clicked, &akcja, &QAction::trigger);
}

void TQVButton::Kliknieto() {
    if (PopupMenu && !MaOnClick()) return KliknijPrzyciskZMenu(*this, *PopupMenu);
    if (ModalResult == mrNone) return;
    QWidget* forma = FormaKontrolki(*this);
    if (auto* okno = qobject_cast<QDialog*>(forma ? forma : window())) okno->done(ModalResult);
}

void TQVButton::KeyDown(int& klawisz, Qt::KeyboardModifiers) {
    const int kierunek = KierunekKlawisza(klawisz);
    if (kierunek >= sasGora && kierunek <= sasDol) IdzDo(kierunek, klawisz);
    if (klawisz != Qt::Key_Return) return;
    klawisz = 0;
    click();
}

void TQVButton::mousePressEvent(QMouseEvent* e) {
    const QPointer<QWidget> ja = this;
    if (OnMouseDown) {
        OnMouseDown(*this, e->button());
    } else if (PopupMenu && !MaOnClick() && e->button() == Qt::LeftButton) {
        WcisnijPrzyciskZMenu(*this, *PopupMenu);
        if (PopupMenu->isVisible()) return;
    }
    if (ja) QPushButton::mousePressEvent(e);
}
