#include "base/system/start_parameters.h"
#include "gui/controls/combo.h"
#include "gui/controls/edit.h"
#include "gui/controls/memo.h"
#include "gui/controls/standard.h"
#include "gui/forms/caption_bar.h"
#include "gui/forms/form.h"
#include "gui/forms/page_control.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/gui_services.h"
#include "gui/kit/layout.h"
#include "testing/gui/gui_test.h"
#include "testing/station.h"
#include <QMimeData>
#include <QScopedValueRollback>
#include <QWindow>

namespace {

struct TOknoZPaskiem : TQVForm {
    TQVEdit* edNumer = Nowa<TQVEdit>(u"edNumer"_s);
    TQVMemo* memOpis = Nowa<TQVMemo>(u"memOpis"_s);
    TQVRadioGroup* rgRodzaj = Nowa<TQVRadioGroup>(u"rgRodzaj"_s);
    TQVNaglowek* pasek = nullptr;
    TOknoZPaskiem() : TQVForm(u"frmProba"_s, u"Próba"_s) {
        auto* ramka = new TQVFrameBazowa(u"fraDane"_s);
        ramka->setLayout(Kolumna({edNumer}));
        auto* strony = Nowa<TQVPageControl>(u"pcDane"_s);
        strony->addTab(Nowa<QWidget>(u"tsA"_s), u"A"_s);
        rgRodzaj->UstawItems({u"Przywóz"_s, u"Wywóz"_s});
        setLayout(Kolumna(
            {ramka, Nowa<TQVComboBox>(u"cbKraj"_s), memOpis, rgRodzaj, strony, Zamykajacy(u"butOk"_s, u"OK"_s, mrOk)}));
        pasek = &DodajNaglowek(u"Próba"_s);
        QVFormOptions = 0;
    }
    QPoint Srodek(const QWidget& w) const { return w.mapTo(this, w.rect().center()); }
};

struct PasekOkna : TStanowisko {
    PasekOkna() { PokazAktywne(okno); }
    TOknoZPaskiem okno;
};

constexpr Qt::KeyboardModifiers ShiftCtrl = Qt::ShiftModifier | Qt::ControlModifier;

TEST_F(PasekOkna, CelownikPodajeNazweKontrolki) {
    QWindow* system = okno.windowHandle();
    const QPoint bylo = okno.pos();
    const auto wskaz = [&](QPoint punkt) {
        QTest::mouseEvent(QTest::MouseMove, system, Qt::NoButton, ShiftCtrl, punkt);
        return okno.windowTitle();
    };
    QTest::mousePress(system, Qt::LeftButton, ShiftCtrl, {50, 20});
    EXPECT_EQ(wskaz({60, 20}), u"frmProba fsNormal");
    EXPECT_EQ(wskaz(okno.Srodek(*okno.memOpis)), u"frmProba.memOpis");
    EXPECT_EQ(wskaz(okno.Srodek(*okno.rgRodzaj->findChild<QRadioButton*>())), u"frmProba.rgRodzaj");
    EXPECT_EQ(wskaz(okno.Srodek(*okno.edNumer)), u"frmProba.fraDane.edNumer");
    Odpowiedzi = {u"poprawiona"_s};
    QTest::mouseRelease(system, Qt::LeftButton, ShiftCtrl, okno.Srodek(*okno.edNumer));
    EXPECT_EQ(Pytania, QStringList{u"Próba|Kod komponentu :"_s});
    EXPECT_EQ(DajSchowek().GetAsWideText(), u"poprawiona");
    EXPECT_EQ(okno.windowTitle(), u"Próba");
    EXPECT_EQ(okno.pos(), bylo);

    Kliknij(*okno.pasek, {50, 20}, Qt::LeftButton, ShiftCtrl);  // the question is cancelled
    EXPECT_EQ(DajSchowek().GetAsWideText(), u"poprawiona");
}

TEST_F(PasekOkna, CelownikWRoguPrzelaczaTlo) {
    for (const TTloNaglowka tlo : {ttGradient, ttSzklo}) {
        Kliknij(*okno.pasek, {3, 3}, Qt::LeftButton, ShiftCtrl);
        EXPECT_EQ(okno.pasek->TloNaglowka(), tlo);
    }
    EXPECT_TRUE(Pytania.isEmpty());
}

// As a file manager does it: the files are offered as a text too.
Qt::DropAction Upusc(const QWidget& okno, QPoint punkt, const QList<QUrl>& adresy) {
    QMimeData dane;
    dane.setUrls(adresy);
    dane.setText(adresy.first().toString());
    constexpr Qt::DropActions Akcje = Qt::CopyAction | Qt::MoveAction;
    QDragEnterEvent wejscie(punkt, Akcje, &dane, Qt::LeftButton, Qt::ShiftModifier);
    QDragMoveEvent ruch(punkt, Akcje, &dane, Qt::LeftButton, Qt::ShiftModifier);
    QDropEvent upuszczenie(punkt, Akcje, &dane, Qt::LeftButton, Qt::ShiftModifier);
    QApplication::sendEvent(okno.windowHandle(), &wejscie);
    ruch.setAccepted(wejscie.isAccepted());
    QApplication::sendEvent(okno.windowHandle(), &ruch);
    if (!ruch.isAccepted()) return Qt::IgnoreAction;
    QApplication::sendEvent(okno.windowHandle(), &upuszczenie);
    return upuszczenie.isAccepted() ? upuszczenie.dropAction() : Qt::IgnoreAction;
}

TEST_F(PasekOkna, UpuszczonePlikiTrafiajaDoFormyZKazdegoMiejsca) {
    const QStringList pliki = {u"/dane/zgłoszenie 1.xml"_s, u"/dane/b.xml"_s};
    const QList<QUrl> adresy = {QUrl::fromLocalFile(pliki[0]), QUrl::fromLocalFile(pliki[1])};
    QStringList dostala;
    okno.pasek->SetOnDropFiles([&](const QStringList& upuszczone) { dostala = upuszczone; });
    for (const QPoint punkt : {QPoint(50, 20), okno.Srodek(*okno.edNumer), okno.Srodek(*okno.memOpis)}) {
        EXPECT_EQ(Upusc(okno, punkt, adresy), Qt::CopyAction);
        EXPECT_EQ(std::exchange(dostala, {}), pliki);
        EXPECT_EQ(okno.pasek->MouseDropPos, punkt);
    }
    EXPECT_EQ(okno.edNumer->text() + okno.memOpis->toPlainText(), u"");

    EXPECT_EQ(Upusc(okno, {50, 20}, {QUrl(u"http://127.0.0.1/a.xml"_s)}), Qt::IgnoreAction);
    okno.pasek->SetOnDropFiles({});
    EXPECT_EQ(Upusc(okno, {50, 20}, adresy), Qt::IgnoreAction);
    EXPECT_TRUE(dostala.isEmpty());
}

TEST_F(PasekOkna, ZnakWodnyZmieniaTloObokTytulu) {
    const QRect obok(okno.pasek->width() - 60, 0, 60, okno.pasek->height());
    okno.pasek->SetTloNaglowka(ttGradient);
    okno.pasek->SetCaption({});
    const QImage gladkie = okno.pasek->grab(obok).toImage();
    okno.pasek->SetNapisTla(u"TEST"_s);
    EXPECT_NE(okno.pasek->grab(obok).toImage(), gladkie);
}

TEST_F(PasekOkna, F1PytaOPomocDoAktywnejKontrolki) {
    QStringList tematy;
    const QScopedValueRollback pomoc(ObslugaPomocy());
    ObslugaPomocy() = [&](const QString& temat) { tematy += temat; };
    okno.edNumer->setFocus();
    for (int kontrolka = 0; kontrolka < 6; ++kontrolka) {
        Klawisz(Qt::Key_F1);
        Klawisz(Qt::Key_Tab);
    }
    EXPECT_EQ(tematy.join(u' ').remove(u"frmProba."_s), u"fraDane.edNumer cbKraj memOpis rgRodzaj pcDane butOk");
    EXPECT_TRUE(tematy.value(0).startsWith(u"frmProba."));
}

TEST_F(PasekOkna, PrzelacznikVDajePlaskiIZawszeAktywny) {
    const QScopedValueRollback tlo(TloNaglowkaDomyslne);
    const QScopedValueRollback aktywny(NaglowekZawszeAktywny);
    for (const bool zPrzelacznikiem : {false, true}) {
        WczytajParametry({zPrzelacznikiem ? u"-v"_s : u"-x"_s});
        InicjujKontrolki();
        EXPECT_NE(okno.pasek->CzyRysowacSzklo(true), zPrzelacznikiem);
        EXPECT_NE(okno.pasek->CzyWyszarzac(), zPrzelacznikiem);
        ZakonczKontrolki();
    }
    WczytajParametry({});
}

}  // namespace
