#include "gui/logins/start_up.h"
#include "base/model/class_kernel.h"
#include "base/records/login_options.h"
#include "db/login/login_windows.h"
#include "db/login/server_logins.h"
#include "gui/kit/application.h"
#include "gui/kit/cursor.h"
#include "gui/kit/dialogs.h"
#include "gui/logins/login_list.h"
#include "gui/logins/server_login.h"

namespace {

bool MoznaPytac() { return !CzyTrybCichy() && ZapewnijAplikacje(); }

class TOknaLogowania : public TLiczony, public IOknaLogowania {
public:
    bool WybierzOpcjeLogow(TListaOpcjiLogow& lista, TOpcjeLogow& opcje, bool podglad, bool bezAnulowania) override {
        if (!MoznaPytac()) return WybierzOpcjeLogowBezOkna(lista, opcje, bezAnulowania);
        return TOknoEdytujListeOpcjiLogow(/*wybor=*/true).Wykonaj(lista, &opcje, podglad, bezAnulowania);
    }

    std::optional<QString> ZapytajOHaslo(const QString& login, const QString& haslo) override {
        if (!MoznaPytac()) return std::nullopt;
        TfrmLoginHasloDoSerw okno(login, haslo);
        return okno.ShowModal() == mrOk ? std::optional(okno.Haslo()) : std::nullopt;
    }

    void PokazKlepsydre(bool pokaz) override { pokaz ? UstawKursor(Qt::WaitCursor) : PrzywrocKursor(); }
};

bool EdytujListeOpcjiLogow(TPole& pole, bool podglad, TObiektBazowy*) {
    return ZapewnijAplikacje()
        && TOknoEdytujListeOpcjiLogow(/*wybor=*/false).Wykonaj(JakoLubBlad<TListaOpcjiLogow>(pole), nullptr, podglad);
}

bool EdytujOpcjeLogSerw(TPole& pole, bool podglad, TObiektBazowy*) {
    return ZapewnijAplikacje()
        && TOknoEdytujOpcjeLogSerw(JakoLubBlad<TOpcjeLogSerw>(pole), podglad).ShowModal() == mrOk;
}

TOknaLogowania* Zarejestrowane = nullptr;  // the class kernel keeps them alive

}  // namespace

void ZarejestrujOknaLogowania() {
    const TRef<TOknaLogowania> okna = Utworz<TOknaLogowania>();
    JadroKlas().RejestrujInterfejs(*okna.Wsk());
    Zarejestrowane = okna.Wsk();
    JadroKlas().RejestrujFunEdycji(TListaOpcjiLogow::KlasaStat(), EdytujListeOpcjiLogow);
    JadroKlas().RejestrujFunEdycji(TOpcjeLogSerw::KlasaStat(), EdytujOpcjeLogSerw);
}

void WyrejestrujOknaLogowania() {
    JadroKlas().RejestrujFunEdycji(TOpcjeLogSerw::KlasaStat(), {});
    JadroKlas().RejestrujFunEdycji(TListaOpcjiLogow::KlasaStat(), {});
    if (Zarejestrowane) JadroKlas().WyrejestrujInterfejs(*std::exchange(Zarejestrowane, nullptr));
}
