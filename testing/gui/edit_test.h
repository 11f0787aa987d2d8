// What the tests of edits share.
#pragma once

#include "base/core/date_text.h"
#include "gui/controls/date_entry.h"
#include "gui/controls/edit.h"
#include "gui/forms/form.h"
#include "gui/kit/any_control.h"
#include "testing/gui/field_traits.h"
#include "testing/gui/gui_test.h"
#include <QClipboard>

// An active form with the focused control `k` and an edit on each side of it.
template<class T> struct TZSasiadami : TQVForm {
    T k{this};
    std::array<TQVEdit*, sasNastepny + 1> Sasiad{};

    TZSasiadami() : TQVForm(u"frmProba"_s, u"Próba"_s) {
        resize(600, 400);
        k.move(150, 40);
        for (int nr = sasGora; nr <= sasNastepny; ++nr) {
            Sasiad[nr] = new TQVEdit(this);
            Sasiad[nr]->move(110 * (nr - 1), 370);
            k.UstawSasiada(nr, Sasiad[nr]);
        }
        PokazAktywne(*this);
        k.setFocus();
    }

    // The neighbour to which the key leads, or 0; the focus then comes back.
    int Dokad(Qt::Key klawisz, Qt::KeyboardModifiers mod = {}) {
        Klawisz(klawisz, mod);
        const auto cel = std::ranges::find(Sasiad, focusWidget());
        k.setFocus();
        return cel == Sasiad.end() ? 0 : int(cel - Sasiad.begin());
    }
};

inline void WklejZeSchowka(QStringView tekst) {
    QApplication::clipboard()->setText(tekst.toString());
    Klawisz(Qt::Key_V, Qt::ControlModifier);
}

// While it lives, the user of the calendar chooses 2024-05-06.
class TProbnyKalendarz {
public:
    TProbnyKalendarz() {
        ObslugaKalendarza() = [](TDateTime& data, const QString&, TDateTime, TDateTime) {
            data = StrToDate(u"2024-05-06", UstawieniaProgramu());
            return true;
        };
    }

private:
    TBezZdarzenia<TObslugaKalendarza> FPoprzedni{ObslugaKalendarza()};
};

// The values that a bound control has reported.
struct TSwiadekZmian : QObject, TNieliczony, IObserwatorQVKontrolkiEdycji {
    explicit TSwiadekZmian(QWidget& w) { DajKontrolkeEdycji(w)->DodajObserwatora(*this); }
    void ZmienionoWartoscKontrolki(IQVKontrolkaEdycji& kontrolka) override {
        Wartosci += kontrolka.DajWartosc().JakoTekst();
    }
    QStringList Wartosci;
};
