// The lowest form of the suite. Windows of other modules are known by the names of their classes.
#pragma once

#include "gui/kit/control.h"
#include "gui/kit/modal_result.h"
#include <QDialog>

constexpr int ZnacznikOknaPodpowiedzi = 0x42E576F7;

class TQVFormBazowe : public TKontrolka<QDialog> {
    Q_OBJECT
public:
    explicit TQVFormBazowe(QWidget* rodzic = nullptr) : TKontrolka(rodzic) {}
    ~TQVFormBazowe() override;

    int IleSasiadow() const override { return 0; }

    // Whether the window's class or one of its ancestors has the name. False for a window of another program.
    static bool InheritsFrom(WId okno, const char* klasa);
    static bool InheritsFrom(WId okno, const QMetaObject& klasa) { return InheritsFrom(okno, klasa.className()); }
    template<class TForma = TQVFormBazowe> static bool IsQVForm(WId okno) {
        return InheritsFrom(okno, TForma::staticMetaObject);
    }

protected:
    // The places for a form's event filters. The first runs once before the form is first shown. The second runs once
    // before deleteLater frees the form; a form that ends otherwise calls Odepnij in its own destructor.
    virtual void PodepnijWndProc() {}
    virtual void OdepnijWndProc() {}
    void Odepnij();

    bool event(QEvent* e) override;

private:
    bool FOdpieta = false;
};

// ZnacznikOknaPodpowiedzi for a form of the suite that is neither modal nor the main window; else 0.
int CzyOknoPodpowiedzi(const QWidget& okno);
