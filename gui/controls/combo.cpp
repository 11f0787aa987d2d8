#include "gui/controls/combo.h"
#include <QAbstractItemView>
#include <QCompleter>
#include <QLineEdit>

TQVComboBox::TQVComboBox(QWidget* rodzic) : TWymagalna(rodzic) {
    setEditable(true);
    setInsertPolicy(NoInsert);
    connect(this, &QComboBox::editTextChanged, [this] { UstawKolor(); });
}
void TQVComboBox::UstawShowOnlyFound(int o) {
    FOpcje = o;
    completer()->setCompletionMode(o & sofActive ? QCompleter::PopupCompletion : QCompleter::InlineCompletion);
    completer()->setFilterMode(Dopasowanie());
}
Qt::MatchFlag TQVComboBox::Dopasowanie() const {
    return FOpcje & sofFindInText ? Qt::MatchContains : Qt::MatchStartsWith;
}
void TQVComboBox::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    auto* lista = completer()->popup();  // none while the text is only completed in place
    if (mod || (lista && lista->isVisible())) return;
    const int kierunek = KierunekKlawisza(klawisz);
    if (kierunek == sasGora || kierunek >= sasDol) IdzDo(kierunek, klawisz);
}
void TQVComboBox::KeyPress(char16_t& znak) {
    if (znak < 32 || !(FOpcje & sofBlockIfNotFound)) return;
    auto* e = lineEdit();
    const int gdzie = e->hasSelectedText() ? e->selectionStart() : e->cursorPosition();
    const QString t = e->text().replace(gdzie, e->selectionLength(), QChar(znak));
    if (findText(t, Dopasowanie()) < 0) znak = 0;
}
