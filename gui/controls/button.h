// Push buttons with neighbours and a modal result. One that has a PopupMenu, and nobody who listens to its clicks,
// is a menu button.
#pragma once

#include "gui/kit/control.h"
#include "gui/kit/modal_result.h"
#include <QPushButton>

class TQVButton : public TKontrolka<QPushButton> {
    Q_OBJECT
    Q_PROPERTY(bool Cancel MEMBER Cancel)
    Q_PROPERTY(int ModalResult MEMBER ModalResult)
public:
    explicit TQVButton(QWidget* rodzic = nullptr);

    int IleSasiadow() const override { return sasDol; }
    void ClickIfEnabled() { click(); }
    bool MaOnClick() const;           // somebody listens to `clicked`
    void UstawAkcje(QAction& akcja);  // the button follows its caption, glyph and state, and a click runs it

    int ModalResult = mrNone;  // a click closes the window with it
    bool Cancel = false;       // Esc clicks it
    TZdarzenie<void(QWidget&, Qt::MouseButton)> OnMouseDown;

protected:
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    void mousePressEvent(QMouseEvent* e) override;

private:
    void Kliknieto();
};

// A button with a glyph: setIcon(Ikona(…)).
class TQVBitBtn : public TQVButton {
    Q_OBJECT
public:
    using TQVButton::TQVButton;
};
