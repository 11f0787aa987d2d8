#include "closer/windows/options_window.h"
#include "base/model/class_kernel.h"
#include "closer/closing_records.h"
#include "gui/controls/plain.h"
#include "gui/forms/form.h"
#include "gui/kit/application.h"
#include "gui/kit/layout.h"
#include "gui/kit/view_mode.h"

namespace {

class TfrmEdytujZorvanKonfig : public TQVForm {
public:
    TfrmEdytujZorvanKonfig() : TQVForm(u"frmEdytujZorvanKonfig"_s, u"Edycja opcji"_s) {
        TQVButton* butOk = Zamykajacy(u"butOk"_s, u"&Ok"_s, mrOk);
        setLayout(Kolumna({chbPrzenosSADyTypuE, chbPrzenosSADyTypuI, chbPrzenosSADyTypuJ,
            Wiersz({{}, butOk, Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)})}));
        DodajNaglowek(u"Zorvan"_s);
        UstawBorderStyle(bsDialog);
        OnShow = [this] { AktywujKontrolke(chbPrzenosSADyTypuE); };
        Polacz(*chbPrzenosSADyTypuE, *chbPrzenosSADyTypuI);
        Polacz(*chbPrzenosSADyTypuI, *chbPrzenosSADyTypuJ);
        Polacz(*chbPrzenosSADyTypuJ, *butOk);
    }

    bool Edytuj(TZorvanKonfig& opcje, bool podglad) {
        chbPrzenosSADyTypuE->setChecked(opcje.PrzenosSADyTypuE());
        chbPrzenosSADyTypuI->setChecked(opcje.PrzenosSADyTypuI());
        chbPrzenosSADyTypuJ->setChecked(opcje.PrzenosSADyTypuJ());
        if (podglad) UstawPodgladFormy(*this);
        if (ShowModal() != mrOk) return false;
        opcje.SetPrzenosSADyTypuE(chbPrzenosSADyTypuE->isChecked());
        opcje.SetPrzenosSADyTypuI(chbPrzenosSADyTypuI->isChecked());
        opcje.SetPrzenosSADyTypuJ(chbPrzenosSADyTypuJ->isChecked());
        return true;
    }

private:
    template<class T> static void Polacz(TQVCheckBox& wyzsza, T& nizsza) {
        wyzsza.UstawSasiada(sasDol, &nizsza);
        wyzsza.UstawSasiada(sasNastepny, &nizsza);
        nizsza.UstawSasiada(sasGora, &wyzsza);
    }

    TQVCheckBox* const chbPrzenosSADyTypuE =
        Nowa<TQVCheckBox>(u"chbPrzenosSADyTypuE"_s, u"Automatyczne przenoszenie SAD-ów typu E do Prelux"_s);
    TQVCheckBox* const chbPrzenosSADyTypuI =
        Nowa<TQVCheckBox>(u"chbPrzenosSADyTypuI"_s, u"Automatyczne przenoszenie SAD-ów typu I do Prelux"_s);
    TQVCheckBox* const chbPrzenosSADyTypuJ =
        Nowa<TQVCheckBox>(u"chbPrzenosSADyTypuJ"_s, u"Automatyczne przenoszenie SAD-ów typu J do Brendol"_s);
};

}  // namespace

void ZarejestrujOknoOpcjiZorvan() {
    JadroKlas().RejestrujFunEdycji(TZorvanKonfig::KlasaStat(), [](TPole& opcje, bool podglad, TObiektBazowy*) {
        return ZapewnijAplikacje() && TfrmEdytujZorvanKonfig().Edytuj(JakoLubBlad<TZorvanKonfig>(opcje), podglad);
    });
}
