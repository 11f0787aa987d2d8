#include "gui/plugin/config_form.h"
#include "gui/forms/messages/message_window.h"
#include "gui/kit/layout.h"

TfrmEdytujKonfigPluginu::TfrmEdytujKonfigPluginu()
    : TQVForm(u"frmEdytujKonfigPluginu"_s, u"Edycja danych Konfig Pluginu"_s), bevRamka(Nowa<QFrame>(u"bevRamka"_s)) {
    constexpr QSize NajmniejszaRamka(309, 81);
    bevRamka->setFrameStyle(int(QFrame::Panel) | int(QFrame::Raised));
    bevRamka->setMinimumSize(NajmniejszaRamka);
    auto* butOk = Nowa<TQVButton>(u"butOk"_s, u"&Ok"_s);
    setLayout(Kolumna({bevRamka, Wiersz({{}, butOk, Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)})}));
    DodajNaglowek(u"Konfiguracja Pluginu"_s);
    UstawBorderStyle(bsDialog);
    connect(butOk, &TQVButton::clicked, this, &TfrmEdytujKonfigPluginu::butOkClick);
}

bool TfrmEdytujKonfigPluginu::EdytujKonfigPluginu(TKonfigPluginu& konfig) {
    FKonfigPluginu = Klonuj(konfig);
    PokazKonfig(*FKonfigPluginu);
    if (ShowModal() != mrOk) return false;
    PobierzKonfig(*FKonfigPluginu);
    konfig.PrzepnijLubKopiuj(*FKonfigPluginu);
    return true;
}

bool TfrmEdytujKonfigPluginu::KonfigPoprawna() {
    const auto proba = Klonuj(*FKonfigPluginu);
    PobierzKonfig(*proba);
    TStringList bledy;
    if (proba->PoprawneDane(&bledy)) return true;
    KomunikatBlad({.Naglowek = u"Błędna konfiguracja"_s,
        .Komunikat = u"Dane konfiguracji nie są poprawne"_s,
        .Szczegoly = bledy.Text()});
    return false;
}

void TfrmEdytujKonfigPluginu::butOkClick() {
    if (KonfigPoprawna()) done(mrOk);
}
