// Any edit: a QLineEdit, a QTextEdit, a QPlainTextEdit or the edit part of a combo box.
#pragma once

#include "base/core/text.h"
#include <variant>

class QLineEdit;
class QPlainTextEdit;
class QTextEdit;
class QWidget;

class TDowolnaEdycja {
public:
    explicit TDowolnaEdycja(QWidget& k);
    explicit operator bool() const { return FEdycja.index() != 0; }  // false: every question below is an error

    int Poczatek() const;  // of the selection; without one, the caret
    void Zaznacz(int poczatek, int dlugosc);
    QString Zaznaczony() const;
    void ZastapZaznaczony(const QString& t);
    bool TylkoDoOdczytu() const;
    void UstawTylkoDoOdczytu(bool tak);

private:
    std::variant<std::monostate, QLineEdit*, QTextEdit*, QPlainTextEdit*> FEdycja;
};
