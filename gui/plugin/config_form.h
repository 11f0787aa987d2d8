// The base of the window in which a plug-in's configuration is edited. A descendant puts its controls into Ramka().
#pragma once

#include "gui/forms/form.h"
#include "gui/kit/application.h"
#include "platform/bases/plugin_config.h"
#include <QFrame>

class TfrmEdytujKonfigPluginu : public TQVForm {
    Q_OBJECT
public:
    TfrmEdytujKonfigPluginu();

    // Works on a copy: the configuration changes only when the user confirms, which is the answer.
    bool EdytujKonfigPluginu(TKonfigPluginu& konfig);

protected:
    virtual void PokazKonfig(TKonfigPluginu& konfig) = 0;    // into the controls
    virtual void PobierzKonfig(TKonfigPluginu& konfig) = 0;  // from the controls
    virtual bool KonfigPoprawna();                           // tells the user what is wrong

    QFrame& Ramka() const { return *bevRamka; }

private:
    void butOkClick();

    QFrame* bevRamka = nullptr;
    std::unique_ptr<TKonfigPluginu> FKonfigPluginu;
};

// dane.KlasaOknaKonfigPluginu = KlasaOknaKonfig<TfrmMojeOpcje>();
template<class T> TKlasaOknaKonfigPluginu KlasaOknaKonfig() {
    if constexpr (std::derived_from<T, TfrmEdytujKonfigPluginu>)
        return {[](TKonfigPluginu& konfig) { return ZapewnijAplikacje() && T().EdytujKonfigPluginu(konfig); }};
    else
        return {};
}
