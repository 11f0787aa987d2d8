// What every control of the suite shares, whatever Qt widget it is: the key road, neighbours, owner, enter and exit.
//     class TQVEdit : public TKontrolka<QLineEdit> { Q_OBJECT ... };
// A control IS a Qt widget. Text, geometry, palette, signals and layouts are Qt's own and are used directly.
#pragma once

#include "base/core/events.h"
#include "gui/kit/application.h"
#include "gui/kit/owners.h"
#include "gui/kit/popup_menu.h"
#include <QAbstractScrollArea>
#include <QKeyEvent>
#include <QPointer>
#include <QWidget>
#include <array>

// The numbers of a control's neighbours; 0 is the control itself.
enum TSasiad { sasGora = 1, sasLewo, sasPrawo, sasDol, sasNastepny };
constexpr int PrzeciwnyKierunek(int nr) { return sasNastepny - nr; }

// The characters that KeyPress hears for keys without a letter of their own.
constexpr char16_t znCtrlC = 3, znCtrlD = 4, znBackspace = 8, znEnter = 13, znCtrlV = 22, znCtrlX = 24, znEsc = 27;

class IQVKontrolka : public virtual IInterface {
public:
    static constexpr QUuid IID = "{93912AE2-2FF6-11D4-A036-0050DA662D9A}"_guid;
    virtual QWidget* DajSasiada(int nr) const = 0;           // a deleted neighbour is none
    virtual void UstawSasiada(int nr, QWidget* sasiad) = 0;  // the neighbour links back when its opposite link is free
};

// A control can offer interfaces, but they never keep it alive: hold it by a QPointer.
class TKontrolkaBazowa : public TNieliczony, public IQVKontrolka {
public:
    ~TKontrolkaBazowa() override;

    // The key road. A key press asks in turn: the form's dialog keys (Tab, Esc), the form's OnKeyDown and KeyDown, the
    // control's OnKeyDown and KeyDown. Setting `klawisz` to 0 consumes the key, another Qt::Key takes its place.
    // A key that carries a character then asks OnKeyPress and KeyPress, ALSO when it was consumed: a calculator hears
    // Enter there. Setting `znak` to 0 drops the character, another value takes its place. Ctrl+A to Ctrl+Z are 1 to
    // 26. Qt gets what is left, and nothing of a consumed key.
    TZdarzenie<void(QWidget&, int& klawisz, Qt::KeyboardModifiers)> OnKeyDown;
    TZdarzenie<void(QWidget&, char16_t& znak)> OnKeyPress;
    TZdarzenie<void(QWidget&)> OnEnter, OnExit;  // the focus moved inside the window; leaving the window is no exit

    QPointer<TQVPopupMenu> PopupMenu;  // opens in place of Qt's own context menu
    int Tag = 0;

    QWidget& Widget() const { return FWidget; }

    virtual int IleSasiadow() const { return sasNastepny; }  // buttons and grids 4; labels, panels, frames, forms 0
    QWidget* DajSasiada(int nr) const override;
    void UstawSasiada(int nr, QWidget* sasiad) override;

    // The owner deletes the control, and its name stands before the control's. Without a call it is the form or frame
    // around the control; the label of an edit is owned by the edit, though both stand in the same parent.
    void UstawWlasciciela(TKontrolkaBazowa& w);

    // The place that a layout gives: the control with its companions.
    virtual QRect ObszarGrupy() const { return FWidget.geometry(); }
    virtual void UstawObszarGrupy(const QRect& r) { FWidget.setGeometry(r); }

protected:
    explicit TKontrolkaBazowa(QWidget& w);
    virtual void KeyDown(int& /*klawisz*/, Qt::KeyboardModifiers) {}
    virtual void KeyPress(char16_t& /*znak*/) {}
    virtual void KeyUp(int /*klawisz*/, Qt::KeyboardModifiers) {}
    virtual bool KlawiszDialogu(int /*klawisz*/, Qt::KeyboardModifiers) { return false; }  // true: the form took it
    virtual void DoEnter() {
        if (OnEnter) OnEnter(FWidget);
    }
    virtual void DoExit() {
        if (OnExit) OnExit(FWidget);
    }
    void IdzDo(int nr, int& klawisz);  // follows a neighbour link; the key is consumed either way
    bool ObsluzZdarzenie(QEvent& e);
    virtual bool ZdarzenieQt(QEvent& e) = 0;  // the Qt widget's own handling

private:
    friend QWidget* Wlasciciel(const QWidget& w);
    static void ZmianaFokusu(QWidget* bylo, QWidget* teraz);
    bool MojKlawisz() const;
    void PrzeprowadzKlawisz(QKeyEvent& e);
    void PytajOZnak(char16_t& znak);

    QWidget& FWidget;
    std::array<QPointer<QWidget>, sasNastepny> FSasiedzi;
    QPointer<QWidget> FWlasciciel;
    std::vector<QPointer<QWidget>> FWlasne;
};

// What happens inside a scroll area, such as the mouse and the painting, passes by its `event`.
template<class W, bool = std::is_base_of_v<QAbstractScrollArea, W>> class TZWnetrzem : public W {
protected:
    using W::W;
};
template<class W> class TZWnetrzem<W, true> : public W {
protected:
    using W::W;
    virtual bool ZdarzenieWnetrza(QEvent& e) { return W::viewportEvent(&e); }
    bool viewportEvent(QEvent* e) final {
        return ObsluzBezBledow(*e, [&] { return ZdarzenieWnetrza(*e); });
    }
};

template<class W> class TKontrolka : public TZWnetrzem<W>, public TKontrolkaBazowa {
public:
    explicit TKontrolka(QWidget* rodzic = nullptr)
        : TZWnetrzem<W>(rodzic), TKontrolkaBazowa(static_cast<QWidget&>(*this)) {}

protected:
    bool event(QEvent* e) override {
        return ObsluzBezBledow(*e, [&] { return ObsluzZdarzenie(*e); });
    }
    bool ZdarzenieQt(QEvent& e) final { return W::event(&e); }
};

// None for a plain Qt widget.
inline TKontrolkaBazowa* JakoKontrolka(QWidget* w) { return dynamic_cast<TKontrolkaBazowa*>(w); }

int KierunekKlawisza(int klawisz);     // of the arrow keys and Enter, numbered as the neighbours; else 0
bool MozeMiecFokus(const QWidget& w);  // also in a window that is not shown yet
void PominPowtorzenia(int klawisz);    // a key that is still held does nothing more; returns at once

// Focuses the control itself or, with a direction, the first neighbour that can take the focus.
// One that is reached in a single step links back, so that the opposite key returns.
bool AktywujKontrolke(QWidget* w, int kierunek = 0);
