// The twelve fonts of the extended controls and their labels. A control's font includes the colour of its text.
#pragma once

#include "gui/kit/any_control.h"
#include <QEvent>

using TQVFontID = int;  // 1 to 12; 0: not from the table; -1: being set from it
constexpr TQVFontID CzcionkaOpisu = 1, CzcionkaEdycji = 2, CzcionkaKomentarza = 3, CzcionkaZwyklejEdycji = 4;

bool UstawCzcionkeWgID(QWidget& w, TQVFontID id);  // false: no such entry, and the font stays
TQVFontID DajIDCzcionki(const QWidget& w);         // the first entry that matches, or 0

// Gives a control the property FontID, which follows every other change of its font.
template<class B> class TZCzcionkaWgID : public B {
public:
    using B::B;

    TQVFontID FontID() const { return FFontID; }
    void UstawFontID(TQVFontID id) {
        FFontID = -1;
        FFontID = UstawCzcionkeWgID(*this, id) ? id : 0;
    }

protected:
    void changeEvent(QEvent* e) override {
        B::changeEvent(e);
        const bool innyKolor =
            e->type() == QEvent::PaletteChange && std::exchange(FKolor, DajKolorTekstu(*this)) != DajKolorTekstu(*this);
        if (FFontID >= 0 && (innyKolor || e->type() == QEvent::FontChange)) FFontID = DajIDCzcionki(*this);
    }

private:
    TQVFontID FFontID = 0;
    TColor FKolor = clNone;
};
