#include "gui/controls/combo.h"
#include "gui/controls/edit.h"
#include "gui/controls/gradient_header.h"
#include "gui/controls/standard.h"
#include "gui/forms/form.h"
#include "gui/kit/balloon.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/layout.h"
#include "gui/kit/view_mode.h"
#include "testing/gui/gui_test.h"

TEST(Galeria, EdycjaIPodglad) {
    TQVForm okno(u"frmOpcje"_s, u"Edycja opcji"_s);
    TQVEdit* konto = nullptr;
    TQVRadioGroup* rodzaj = nullptr;
    okno.setLayout(Kolumna({
        Nowa<TQVGradientBazowy>(u"Naglowek"_s, u"Opcje zgłoszeń"_s),
        Grupa(u"Dane"_s,
            Pola({
                {u"&Konto:"_s, konto = Nowa<TQVEdit>(u"edKonto"_s)},
                {u"&Nazwa:"_s, Nowa<TQVEdit>(u"edNazwa"_s, u"Zażółć gęślą jaźń"_s)},
                {u"K&raj:"_s, Nowa<TQVComboBox>(u"cmbKraj"_s, u"Polska"_s)},
            })),
        rodzaj = Nowa<TQVRadioGroup>(u"rgrRodzaj"_s, u"Rodzaj"_s),
        Wiersz({{}, Zamykajacy(u"butOk"_s, u"&OK"_s, mrOk), Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    konto->UstawWymagalnosc(wWymagane);
    rodzaj->UstawItems({u"wywóz"_s, u"przywóz"_s, u"tranzyt"_s}, 3);
    rodzaj->UstawItemIndex(0);
    PokazAktywne(okno);
    Zdjecie(okno, u"kit_edycja"_s);
    UstawPodgladFormy(okno);
    Zdjecie(okno, u"kit_podglad"_s);
}

TEST(Galeria, Dymki) {
    const QString hint = u"Kod towaru|Osiem cyfr nomenklatury scalonej.\r\n\r\n* pole jest <wymagane>"_s;
    for (const QPoint miejsce : {QPoint(100, 300), QPoint(390, 10)}) {
        TOknoDymku dymek;
        dymek.ActivateHint({miejsce, dymek.CalcHintRect(hint)}, hint);
        Zdjecie(dymek, u"kit_dymek"_s + QString::number(dymek.TypeShowHint));
    }
}

TEST(Galeria, Dialogi) {
    const auto zdjecieNastepnego = [](const QString& nazwa) {
        WOknieModalnym([nazwa](QWidget& okno) {
            Zdjecie(okno, nazwa);
            Klawisz(Qt::Key_Escape);
        });
    };
    zdjecieNastepnego(u"kit_pytanie"_s);
    PokazPytanie(u"Plik <a.xml> już istnieje.\rZastąpić go?"_s, mtConfirmation, {mbYes, mbNo, mbCancel}, 0, mbNo);
    zdjecieNastepnego(u"kit_tekst"_s);
    PokazOknoTekstu(u"Nowy filtr"_s, u"Nazwa filtra:"_s, u"Wywóz"_s);
    zdjecieNastepnego(u"kit_polecenia"_s);
    bool niePytaj = false;
    PokazDialogZadania(u"Wysyłka"_s, u"Co zrobić ze zgłoszeniem?"_s, u"Zgłoszenie zostało zmienione."_s,
        u"Szczegóły."_s, u"Nie pytaj więcej"_s, {u"Wyślij\rTrafi do urzędu od razu."_s, u"Odłóż"_s}, {100, 101},
        niePytaj);
}
