/*
 * Takes pictures of the editor, login and download windows. The data are filled in first, then the
 * window is shown and handed to Zdjecie with the picture's name; the modal login list is pictured
 * from a handler instead.
 */
#include "db/login/mssql_options.h"
#include "db/login/server_logins.h"
#include "gui/editor/edit_form.h"
#include "gui/internet/download_window.h"
#include "gui/logins/login_list.h"
#include "gui/logins/server_login.h"
#include "testing/gui/every_field.h"
#include "testing/gui/gui_test.h"

// Takes a temporary, which lives to the end of the calling statement, so the window is still there
// for the picture.
static void Pokaz(QWidget&& okno, const QString& nazwa) {
    PokazAktywne(okno);
    Zdjecie(okno, nazwa);
}

TEST(Galeria, OknoEdycji) {
    const auto pokaz = [](TPole* obiekt, bool podglad, const QString& nazwa) {
        TOknoDefEdycjiObiektu okno;
        okno.Inicjuj(obiekt, podglad);
        PokazAktywne(okno);
        Zdjecie(okno, nazwa);
    };
    TKazdePole dane;
    dane.Wypelnij();
    pokaz(&dane, false, u"edit_object"_s);
    pokaz(&dane, true, u"edit_object_view"_s);
    pokaz(dane.Towary()[0], false, u"edit_object_small"_s);
    pokaz(&dane.Towary(), false, u"edit_list"_s);
    // The editor is also pictured with no object to edit.
    pokaz(nullptr, false, u"edit_nothing"_s);
}

TEST(Galeria, Logowanie) {
    TListaOpcjiLogowMSSQL lista;
    for (const QString& nazwa : {u"Biuro"_s, u"Archiwum"_s})
        lista.Dodaj().Inicjuj({u"Nazwa", u"AdresBazy", u"LoginBazy"}, {nazwa, u"serwer:"_s + nazwa, u"clo"});
    for (const bool wybor : {false, true}) {
        // Handed over before Wykonaj, which holds the test until the handler closes the window.
        // With wybor false the picture is login_list, with true login_choice.
        WOknieModalnym([&](QWidget& okno) {
            Zdjecie(okno, wybor ? u"login_choice"_s : u"login_list"_s);
            okno.close();
        });
        TOknoEdytujListeOpcjiLogow(wybor).Wykonaj(lista, nullptr, wybor, wybor);
    }
    Pokaz(TfrmLoginHasloDoSerw(u"sa"_s, u"tajne"_s), u"login_password"_s);
    TOpcjeLogSerw wpis;
    wpis.Inicjuj({u"TypBazy", u"AdresSerwera", u"LoginSerwera", u"HasloSerwera"}, {2, u"serwer", u"sa", u"tajne"});
    Pokaz(TOknoEdytujOpcjeLogSerw(wpis, false), u"login_server"_s);
}

TEST(Galeria, Pobieranie) {
    TOknoPobierzZInternetu okno(u"Trwa pobieranie danych z Internetu..."_s);
    okno.PokazPostep(2, 5, {});
    PokazAktywne(okno);
    Zdjecie(okno, u"download"_s);
}
