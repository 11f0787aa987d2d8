// Combo box whose list narrows to the typed text. The items never change: ItemIndex always counts the full list.
#pragma once

#include "gui/controls/required.h"
#include <QComboBox>

enum TQVShowOnlyFoundOption { sofActive = 1, sofBlockIfNotFound = 2, sofFindInText = 4 };

class TQVComboBox : public TWymagalna<QComboBox> {
    Q_OBJECT
    Q_PROPERTY(TOpcjaWymagalnosci Wymagalnosc READ Wymagalnosc WRITE UstawWymagalnosc)
public:
    explicit TQVComboBox(QWidget* rodzic = nullptr);
    void UstawShowOnlyFound(int opcje);
    bool CzyPusto() const override { return currentIndex() < 0 && currentText().isEmpty(); }

protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void KeyPress(char16_t& znak) override;

private:
    Qt::MatchFlag Dopasowanie() const;
    int FOpcje = 0;
};
