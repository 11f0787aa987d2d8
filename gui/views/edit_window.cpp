#include "gui/views/edit_window.h"
#include "gui/editor/edit_form.h"
#include "gui/kit/application.h"

bool EdytujObiektWOknie(TPole* obiekt, bool podglad) {
    if (!ZapewnijAplikacje()) return false;
    TOknoDefEdycjiObiektu okno;
    okno.Inicjuj(obiekt, podglad);
    return okno.ShowModal() == mrOk;
}

void WlaczDomyslneOknoEdycji() {
    UstawDomyslnaFunEdycji(
        [](TPole& pole, bool podglad, TObiektBazowy*) { return EdytujObiektWOknie(&pole, podglad); });
}

void WylaczDomyslneOknoEdycji() { UstawDomyslnaFunEdycji({}); }
