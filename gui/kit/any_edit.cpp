#include "gui/kit/any_edit.h"
#include "base/core/errors.h"
#include <QComboBox>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QTextDocumentFragment>
#include <QTextEdit>

TDowolnaEdycja::TDowolnaEdycja(QWidget& k) {
    auto* lista = qobject_cast<QComboBox*>(&k);
    if (auto* linia = lista ? lista->lineEdit() : qobject_cast<QLineEdit*>(&k))
        FEdycja = linia;
    else if (auto* bogaty = qobject_cast<QTextEdit*>(&k))
        FEdycja = bogaty;
    else if (auto* zwykly = qobject_cast<QPlainTextEdit*>(&k))
        FEdycja = zwykly;
}

// One answer for the single-line edit, one for both kinds of document.
static auto Zapytaj(const auto& w, auto linia, auto dokument) {
    if (auto* e = std::get_if<QLineEdit*>(&w)) return linia(**e);
    if (auto* e = std::get_if<QTextEdit*>(&w)) return dokument(**e);
    if (auto* e = std::get_if<QPlainTextEdit*>(&w)) return dokument(**e);
    ZglosBlad(u"to nie jest pole edycji"_s);
}
static auto Zapytaj(const auto& w, auto kazda) { return Zapytaj(w, kazda, kazda); }

int TDowolnaEdycja::Poczatek() const {
    return Zapytaj(
        FEdycja, [](auto& e) { return e.hasSelectedText() ? e.selectionStart() : e.cursorPosition(); },
        [](auto& e) { return e.textCursor().selectionStart(); });
}
void TDowolnaEdycja::Zaznacz(int poczatek, int dlugosc) {
    Zapytaj(
        FEdycja, [&](auto& e) { e.setSelection(std::clamp(poczatek, 0, int(e.displayText().size())), dlugosc); },
        [&](auto& e) {
            QTextCursor c = e.textCursor();
            const int koniec = e.document()->characterCount() - 1;
            c.setPosition(std::clamp(poczatek, 0, koniec));
            c.setPosition(std::clamp(poczatek + dlugosc, 0, koniec), QTextCursor::KeepAnchor);
            e.setTextCursor(c);
        });
}
QString TDowolnaEdycja::Zaznaczony() const {
    return Zapytaj(
        FEdycja, [](auto& e) { return e.selectedText(); },
        [](auto& e) { return e.textCursor().selection().toPlainText(); });
}
void TDowolnaEdycja::ZastapZaznaczony(const QString& t) {
    Zapytaj(
        FEdycja, [&](auto& e) { e.insert(t); }, [&](auto& e) { e.insertPlainText(t); });
}
bool TDowolnaEdycja::TylkoDoOdczytu() const {
    return Zapytaj(FEdycja, [](auto& e) { return e.isReadOnly(); });
}
void TDowolnaEdycja::UstawTylkoDoOdczytu(bool tak) {
    Zapytaj(FEdycja, [&](auto& e) { e.setReadOnly(tak); });
}
