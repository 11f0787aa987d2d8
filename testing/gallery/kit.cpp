#include "gui/controls/companions.h"
#include "gui/controls/plain.h"
#include "gui/forms/form.h"
#include "gui/kit/layout.h"
#include "testing/gui/gui_test.h"

TEST(Galeria, Uklad) {
    TQVForm okno(u"frmOpcje"_s, u"Edycja opcji"_s);
    TQVEdit* konto = nullptr;
    okno.setLayout(Kolumna({
        Grupa(u"Dane"_s,
            Pola({
                {u"&Konto:"_s, konto = Nowa<TQVEdit>(u"edKonto"_s)},
                {u"K&raj:"_s, Nowa<TQVComboBox>(u"cmbKraj"_s, u"Polska"_s)},
                {u"&Uwagi:"_s, Nowa<TQVMemo>(u"memUwagi"_s, u"Zażółć gęślą jaźń"_s)},
            })),
        Nowa<TQVCheckBox>(u"chbEksport"_s, u"Automatyczne przenoszenie zgłoszeń"_s),
        Wiersz({{}, Zamykajacy(u"butOk"_s, u"&OK"_s, mrOk), Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    konto->UstawWymagalnosc(wWymagane);
    Zdjecie(okno, u"uklad"_s);
}
