// Controls that need little beyond what every control shares.
#pragma once

#include "gui/controls/required.h"
#include <QCheckBox>
#include <QPlainTextEdit>

class TQVCheckBox : public TKontrolka<QCheckBox> {
    Q_OBJECT
public:
    using TKontrolka::TKontrolka;
};

class TQVMemo : public TWymagalna<QPlainTextEdit> {
    Q_OBJECT
    Q_PROPERTY(TOpcjaWymagalnosci Wymagalnosc READ Wymagalnosc WRITE UstawWymagalnosc)
public:
    explicit TQVMemo(QWidget* rodzic = nullptr) : TWymagalna(rodzic) {
        connect(this, &QPlainTextEdit::textChanged, [this] { UstawKolor(); });
    }
    bool CzyPusto() const override { return document()->isEmpty(); }
};
