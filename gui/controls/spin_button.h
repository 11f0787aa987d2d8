// Two small buttons, up and down, that repeat while they are held and leave the focus where it is.
#pragma once

#include "gui/kit/control.h"

class TSpinButton : public TKontrolka<QWidget> {
    Q_OBJECT
public:
    explicit TSpinButton(QWidget* rodzic = nullptr);
    int IleSasiadow() const override { return 0; }

Q_SIGNALS:
    void UpClick();
    void DownClick();
};

// The choice button of an extended edit.
class TExtSpinButton : public TSpinButton {
    Q_OBJECT
public:
    explicit TExtSpinButton(QWidget* rodzic = nullptr) : TSpinButton(rodzic) { resize(15, 23); }
};
