/*
 * Leads the choice of login options to the registered windows, or settles it without asking when
 * there are none.
 */
#include "db/login/login_windows.h"
#include "base/model/class_kernel.h"
#include "base/records/login_options.h"
#include "base/system/process.h"

TRef<IOknaLogowania> OknaLogowania() {
    return JestWatekGlowny() ? JadroKlas().DajInterfejs<IOknaLogowania>() : TRef<IOknaLogowania>();
}

bool WybierzOpcjeLogow(TListaOpcjiLogow& lista, TOpcjeLogow& opcje, bool podglad, bool bezAnulowania) {
    if (const auto okna = OknaLogowania()) return okna->WybierzOpcjeLogow(lista, opcje, podglad, bezAnulowania);
    return WybierzOpcjeLogowBezOkna(lista, opcje, bezAnulowania);
}

bool WybierzOpcjeLogowBezOkna(const TListaOpcjiLogow& lista, TOpcjeLogow& opcje, bool bezAnulowania) {
    // A choice that could be cancelled counts as cancelled here, and an empty list offers nothing;
    // `opcje` stay untouched in both cases.
    if (!bezAnulowania || lista.GetIleObiektow() == 0) return false;
    const TZnalezione proponowane = lista.JestObiekt({TOpcjeLogow::nrNazwa}, {opcje.Nazwa()});
    opcje.KopiujDane(*lista[proponowane ? proponowane.Gdzie : 0]);
    return true;
}
