#include "gui/logins/server_login.h"
#include "base/records/login_options.h"
#include "db/login/server_logins.h"
#include "gui/controls/combo.h"
#include "gui/forms/messages/message_window.h"
#include "gui/kit/layout.h"
#include "gui/kit/view_mode.h"

constexpr int SzerokoscPolLogowania = 240;

static QString BledyHasla(const TQVEdit& haslo) {
    return haslo.text().trimmed().isEmpty() ? u"- brak hasła bazy"_s : QString();
}

static bool BezBledowLogowania(const QString& bledy) {
    if (bledy.isEmpty()) return true;
    KomunikatBlad({.Naglowek = u"Edycja danych logowania do serwera baz danych"_s,
        .Komunikat = u"Uwaga!"_s,
        .Podpowiedz = bledy.trimmed()});
    return false;
}

// Enter and the arrows lead through the fields to OK.
static void PolaczWKolumnie(std::initializer_list<QWidget*> kontrolki) {
    QWidget* wyzej = nullptr;
    for (QWidget* kontrolka : kontrolki) {
        for (const int nr : {sasDol, sasNastepny}) {
            if (wyzej) JakoKontrolka(wyzej)->UstawSasiada(nr, kontrolka);
        }
        wyzej = kontrolka;
    }
}

TfrmLoginHasloDoSerw::TfrmLoginHasloDoSerw(const QString& login, const QString& haslo)
    : TQVForm(u"frmLoginHasloDoSerw"_s, u"Edycja danych logowania do serwera bazy danych"_s) {
    auto* edLogin = Nowa<TQVEdit>(u"edLogin"_s, login);
    auto* butOk = Nowa<TQVButton>(u"butOk"_s, u"&OK"_s);
    setLayout(Kolumna({
        Pola({{u"&Login administratora bazy:"_s, edLogin}, {u"&Hasło:"_s, edHaslo = Nowa<TQVEdit>(u"edHaslo"_s)}}),
        Wiersz({{}, butOk, Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    DodajNaglowek(u"Dane logowania do serwera"_s);
    UstawBorderStyle(bsDialog);
    PolaczWKolumnie({edLogin, edHaslo, butOk});
    edLogin->setReadOnly(true);
    edHaslo->setMinimumWidth(SzerokoscPolLogowania);
    edHaslo->setEchoMode(QLineEdit::Password);
    if (!TOpcjeLogow::JestNieodszyfrowane(haslo)) edHaslo->setText(haslo);
    edHaslo->selectAll();
    AktywujKontrolke(edHaslo);
    connect(butOk, &TQVButton::clicked, this, [this] {
        if (BezBledowLogowania(BledyHasla(*edHaslo))) done(mrOk);
    });
}

QString TfrmLoginHasloDoSerw::Haslo() const { return edHaslo->text(); }

TOknoEdytujOpcjeLogSerw::TOknoEdytujOpcjeLogSerw(TOpcjeLogSerw& opcje, bool podglad)
    : TQVForm(u"OknoEdytujOpcjeLogSerw"_s, u"Edycja danych opcji logowania do serwera"_s), FOpcje(opcje) {
    constexpr int DlugoscHasla = 14;
    auto* butOk = Nowa<TQVButton>(u"butOk"_s, u"&Ok"_s);
    setLayout(Kolumna({
        Pola({
            {u"Typ bazy:"_s, cbTypBazy = Nowa<TQVComboBox>(u"cbTypBazy"_s)},
            {u"Adres serwera:"_s, edAdres = Nowa<TQVEdit>(u"edAdres"_s, opcje.AdresSerwera())},
            {u"Login:"_s, edLogin = Nowa<TQVEdit>(u"edLogin"_s, opcje.LoginSerwera())},
            {u"Hasło:"_s, edHaslo = Nowa<TQVEdit>(u"edHaslo"_s)},
        }),
        Wiersz({{}, butOk, Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    DodajNaglowek(u"Dane opcji logowania"_s);
    UstawBorderStyle(bsDialog);
    PolaczWKolumnie({cbTypBazy, edAdres, edLogin, edHaslo, butOk});
    cbTypBazy->UstawStyle(csDropDownList);
    cbTypBazy->addItems({u"Firebird"_s, u"MSSQL"_s, u"Oracle"_s});
    cbTypBazy->UstawItemIndex(opcje.TypBazy() - tbsFirebird);
    edAdres->setMinimumWidth(SzerokoscPolLogowania);
    edHaslo->setEchoMode(QLineEdit::Password);
    edHaslo->UstawMaxLength(std::max(DlugoscHasla, int(opcje.HasloSerwera().size())));  // a longer one is not cut
    edHaslo->setText(opcje.HasloSerwera());
    connect(butOk, &TQVButton::clicked, this, &TOknoEdytujOpcjeLogSerw::butOkClick);
    if (podglad) UstawPodgladFormy(*this);
}

void TOknoEdytujOpcjeLogSerw::butOkClick() {
    QString bledy = BledyHasla(*edHaslo);
    if (JestSerweremLokalnym(edAdres->text())) bledy += u"\r- nie można dodać opcji logowania dla lokalnej bazy"_s;
    if (!edHaslo->SprawdzDlugosc() || !BezBledowLogowania(bledy)) return;
    if (cbTypBazy->ItemIndex() >= 0) FOpcje.SetTypBazy(quint8(tbsFirebird + cbTypBazy->ItemIndex()));
    FOpcje.SetAdresSerwera(edAdres->text());
    FOpcje.SetLoginSerwera(edLogin->text());
    FOpcje.SetHasloSerwera(edHaslo->text());
    done(mrOk);
}
