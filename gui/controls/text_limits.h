// The length and the letter case of a single line. They are applied before anybody hears of a change.
#pragma once

#include "gui/controls/binding/adapter_kinds.h"
#include <QValidator>

class QLineEdit;

QString WgWielkosciLiter(const QString& tekst, TEditCharCase wielkosc);
inline void WgWielkosciLiter(char16_t& znak, TEditCharCase wielkosc) {
    znak = WgWielkosciLiter(QString(QChar(znak)), wielkosc).at(0).unicode();
}

// A text that is set is cut, and one that is typed stops growing. Unlike QLineEdit::setMaxLength, a smaller limit
// leaves the present text whole. A text that is set into an edit without the focus shows its beginning.
class TOgraniczeniaTekstu : public QValidator {
public:
    using QValidator::QValidator;
    void Pilnuj(QLineEdit& edycja);
    QString Przyciety(QString tekst) const;  // as it looks after it was set
    State validate(QString& tekst, int& kursor) const override;

    int MaxLength = 0;  // 0: any
    TEditCharCase CharCase = ecNormal;
    bool BezZnakowSterujacych = false;
    bool JestLiczba = false;  // cut, it would be another one: the check colours it instead
    bool QtWkleja = false;    // the line breaks of what is pasted are still there
    // Takes from a text that is too long what need not be in it.
    TZdarzenie<QString(const QString&)> BezZbednych;

private:
    bool ZaDlugi(const QString& tekst) const { return MaxLength > 0 && tekst.size() > MaxLength; }
    void SklejWstawione(QString& tekst, int& kursor) const;

    QPointer<QLineEdit> FEdycja;
    mutable QString FPoprzedni;
};
