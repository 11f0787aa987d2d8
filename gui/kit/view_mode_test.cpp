#include "gui/controls/gradient_header.h"
#include "gui/controls/standard.h"
#include "gui/kit/layout.h"
#include "gui/kit/view_mode.h"
#include "testing/gui/sample_window.h"
#include <QComboBox>

namespace {

class Podglad : public testing::Test {
protected:
    Podglad() {
        Ramka->setLayout(Kolumna({WRamce}));
        Okno.setLayout(Kolumna({Naglowek, Edycja, Lista, Ramka, Edytuj, Usun, ZAkcja, Koniec, Ok, Anuluj,
            Strony(u"pgc"_s, {{u"tab"_s, {}, Kolumna({Opcja})}})}));
        ZAkcja->UstawAkcje(*new QAction(&Okno));
    }

    TQVForm Okno{u"frm"_s, u"Edycja: Edycja"_s};
    TQVFrameBazowa* Ramka = new TQVFrameBazowa(u"fra"_s);
    TQVGradientBazowy* Naglowek = Nowa<TQVGradientBazowy>(u"Naglowek"_s);
    TQVEdit *Edycja = Nowa<TQVEdit>(u"ed"_s, u"a"_s), *WRamce = Nowa<TQVEdit>(u"ed"_s);
    QComboBox* Lista = Nowa<QComboBox>(u"cmb"_s);
    TQVRadioButton* Opcja = Nowa<TQVRadioButton>(u"rb"_s);
    TQVButton *Edytuj = Nowa<TQVButton>(u"butEdytuj"_s, u"E&dytuj…"_s),
              *Usun = Nowa<TQVButton>(u"butUsun"_s, u"Usuń"_s);
    TQVButton *ZAkcja = Nowa<TQVButton>(u"butAkcja"_s), *Koniec = Nowa<TQVButton>(u"butKoniec"_s);
    TQVButton *Ok = Nowa<TQVButton>(u"butOk"_s), *Anuluj = Nowa<TQVButton>(u"butAnuluj"_s, u"Anuluj"_s);
};

}  // namespace

TEST_F(Podglad, TamIZPowrotem) {
    UstawPodgladFormy(Okno);
    EXPECT_EQ(Okno.windowTitle(), u"Podgląd: Edycja");
    EXPECT_TRUE(WRamce->isReadOnly() && Ok->isHidden() && Anuluj->isEnabled() && Anuluj->Cancel);
    EXPECT_FALSE(Lista->isEnabled() || Usun->isEnabled() || Opcja->isEnabled());
    EXPECT_TRUE(Koniec->isEnabled() && ZAkcja->isEnabled() && Edytuj->isEnabled());
    EXPECT_EQ(Edytuj->text() + Anuluj->text(), u"&Podgląd…Zamknij");
    EXPECT_EQ(DajKolorTekstu(*Edycja), clGreen);
    EXPECT_EQ(Naglowek->Color(), clBlack);
    PokazAktywne(Okno);
    Edycja->setFocus();
    Pisz(u"b");
    Klawisz(Qt::Key_Backspace);
    EXPECT_EQ(Edycja->text(), u"a");

    Opcja->Tag = 1;
    UstawTrybEdycjiOkna(Okno);
    EXPECT_EQ(Okno.windowTitle() + Edytuj->text(), u"Edycja: Edycja&Edytuj…");
    EXPECT_TRUE(!Edycja->isReadOnly() && Lista->isEnabled() && Usun->isEnabled());
    EXPECT_TRUE(!Opcja->isEnabled() && WRamce->isReadOnly() && Ok->isHidden());
    EXPECT_EQ(DajKolorTekstu(*Lista), clBlue);
    EXPECT_EQ(Naglowek->EndColor(), KolorKoncaNaglowka);
}

TEST_F(Podglad, WykluczoneZostaja) {
    Edycja->UstawSasiada(sasNastepny, Ok);
    UstawTrybPodgladuOkna(Okno, {Ok, WRamce}, u"Inny"_s);
    EXPECT_EQ(Okno.windowTitle() + Anuluj->text(), u"InnyAnuluj");
    EXPECT_TRUE(Ok->isEnabled() && !Ok->isHidden() && !WRamce->isReadOnly());
    EXPECT_EQ(Edycja->DajSasiada(sasNastepny), Anuluj);
    UstawTrybEdycjiOkna(Okno);
    EXPECT_EQ(Edycja->DajSasiada(sasNastepny), Ok);
}

TEST_F(Podglad, GrupaZDziecmi) {
    QGroupBox grupa;
    QLineEdit dziecko(&grupa);
    UstawKolorTekstu(grupa, clNavy);
    UstawPodgladKontrolki(grupa);
    EXPECT_EQ(DajKolorTekstu(grupa), clBlack);
    EXPECT_FALSE(dziecko.isReadOnly());
    PrzelaczKontrolkeNaPodglad(grupa, {}, true);
    EXPECT_EQ(DajKolorTekstu(grupa), clGray);
    EXPECT_TRUE(dziecko.isReadOnly());
    PrzelaczKontrolkeNaEdycje(grupa, true);
    EXPECT_EQ(DajKolorTekstu(grupa), clBlack);
    EXPECT_FALSE(dziecko.isReadOnly());
}
