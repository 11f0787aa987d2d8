#include "gui/controls/edit.h"

TQVEdit::TQVEdit(QWidget* rodzic) : TWymagalna(rodzic) {
    connect(this, &QLineEdit::textChanged, [this] { UstawKolor(); });
}

void TQVEdit::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    const int kierunek = KierunekKlawisza(klawisz);
    const bool poziomo = kierunek == sasLewo || kierunek == sasPrawo;
    const bool ctrl = mod == Qt::ControlModifier;
    const bool naBrzegu = !mod && !hasSelectedText() && cursorPosition() == (kierunek == sasLewo ? 0 : text().size());
    if (kierunek && (!poziomo || ctrl || naBrzegu)) IdzDo(kierunek, klawisz);
}
