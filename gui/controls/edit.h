// The suite's single-line edit.
#pragma once

#include "gui/controls/required.h"
#include <QLineEdit>

class TQVEdit : public TWymagalna<QLineEdit> {
    Q_OBJECT
    Q_PROPERTY(TOpcjaWymagalnosci Wymagalnosc READ Wymagalnosc WRITE UstawWymagalnosc)
    Q_PROPERTY(int MaxLength READ MaxLength WRITE UstawMaxLength)
public:
    explicit TQVEdit(QWidget* rodzic = nullptr);
    bool CzyPusto() const override { return text().isEmpty(); }
    int MaxLength() const { return maxLength() == 32767 ? 0 : maxLength(); }
    void UstawMaxLength(int ile) { setMaxLength(ile > 0 ? ile : 32767); }

protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
};
