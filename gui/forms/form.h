// Windows and frames. A form written here runs the same in our own program and in a host's process.
#pragma once

#include "gui/forms/form_base.h"

class TQVForm : public TQVFormBazowe {
    Q_OBJECT
public:
    // The name is data: other code finds the window by it, and settings are stored under it.
    TQVForm(const QString& nazwa, const QString& tytul, QWidget* rodzic = nullptr);
    int ShowModal();  // 1 OK, 2 Cancel (also for a closed window), or the pressed button's ModalResult
protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;        // Shift+Enter confirms
    bool KlawiszDialogu(int klawisz, Qt::KeyboardModifiers mod) override;  // Tab walks on, Esc cancels
    void keyPressEvent(QKeyEvent*) override {}                             // QDialog's own Enter and Esc
};

class TQVFrameBazowa : public TKontrolka<QWidget> {
    Q_OBJECT
public:
    explicit TQVFrameBazowa(const QString& nazwa, QWidget* rodzic = nullptr) : TKontrolka(rodzic) {
        setObjectName(nazwa);
    }
    int IleSasiadow() const override { return 0; }
};
