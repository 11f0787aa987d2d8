#include "gui/kit/layout.h"
#include "gui/plugin/config_form.h"
#include "testing/gui/gui_test.h"
#include "testing/station.h"
#include <QCheckBox>
#include <QPlainTextEdit>

namespace {

class TKonfigZRestartem : public TKonfigPluginu {
    KLASA(TKonfigZRestartem, TKonfigPluginu);

    bool PoprawneDane(TStringList* bledy, int) override {
        if (!WymagaRestartu()) bledy->Add(u"potrzebny restart"_s);
        return WymagaRestartu();
    }
};
KLASA_DEF(TKonfigZRestartem);

struct TfrmProby : TfrmEdytujKonfigPluginu {
    TfrmProby() { Ramka().setLayout(Kolumna({Restart})); }
    void PokazKonfig(TKonfigPluginu& konfig) override { Restart->setChecked(konfig.WymagaRestartu()); }
    void PobierzKonfig(TKonfigPluginu& konfig) override { konfig.SetWymagaRestartu(Restart->isChecked()); }

    QCheckBox* const Restart = new QCheckBox;
};

struct OknoKonfiguracji : TStanowisko {
    // The user confirms in vain, ticks the box and presses that button.
    bool Edytuj(const QString& przycisk) {
        WOknieModalnym([&](QWidget& okno) {
            WOknieModalnym([&](QWidget& blad) {
                EXPECT_EQ(blad.windowTitle(), u"Błędna konfiguracja"_s);
                Szczegoly = blad.findChild<QPlainTextEdit*>()->toPlainText();
                Klawisz(Qt::Key_Escape);
            });
            Kliknij(*okno.findChild<QWidget*>(u"butOk"_s));
            EXPECT_TRUE(okno.isVisible());
            okno.findChild<QCheckBox*>()->setChecked(true);
            Kliknij(*okno.findChild<QWidget*>(przycisk));
        });
        return KlasaOknaKonfig<TfrmProby>().EdytujKonfigPluginu(Konfig);
    }
    TKonfigZRestartem Konfig;
    QString Szczegoly;
};

}  // namespace

TEST_F(OknoKonfiguracji, ZmieniaTylkoPoPoprawnymZatwierdzeniu) {
    EXPECT_FALSE(Edytuj(u"butAnuluj"_s) || Konfig.WymagaRestartu());
    EXPECT_EQ(Szczegoly.trimmed(), u"potrzebny restart"_s);
    EXPECT_TRUE(Edytuj(u"butOk"_s) && Konfig.WymagaRestartu());
    EXPECT_FALSE(KlasaOknaKonfig<TQVForm>().EdytujKonfigPluginu);
}
