// An active form with two edits, the first of them focused.
#pragma once

#include "gui/controls/edit.h"
#include "gui/forms/form.h"
#include "testing/gui/gui_test.h"

struct TOknoProbne : TQVForm {
    TQVEdit a{this}, b{this};
    TOknoProbne() : TQVForm(u"frmProba"_s, u"Próba"_s) {
        resize(400, 200);
        b.move(0, 30);
        PokazAktywne(*this);
        a.setFocus();
    }
};
