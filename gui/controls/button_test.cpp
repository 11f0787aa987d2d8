#include "gui/controls/gradient_header.h"
#include "gui/controls/standard.h"
#include "gui/kit/layout.h"
#include "gui/kit/menus.h"
#include "testing/gui/sample_window.h"
#include <QScopedValueRollback>

TEST(Przycisk, StrzalkiIdaDoSasiadow) {
    TOknoProbne o;
    TQVBitBtn przycisk(&o);
    przycisk.show();
    przycisk.UstawSasiada(sasPrawo, &o.b);
    przycisk.UstawSasiada(sasNastepny, &o.b);
    EXPECT_EQ(przycisk.DajSasiada(sasNastepny), nullptr);
    przycisk.setFocus();
    Klawisz(Qt::Key_Down);
    EXPECT_TRUE(przycisk.hasFocus());
    Klawisz(Qt::Key_Right);
    EXPECT_TRUE(o.b.hasFocus());
    EXPECT_EQ(o.b.DajSasiada(sasLewo), &przycisk);
}

TEST(Przycisk, ZMenu) {
    TOknoProbne o;
    TQVButton przycisk(&o);
    TQVPopupMenu menu;
    przycisk.PopupMenu = &menu;
    przycisk.move(100, 100);
    przycisk.show();
    QString slad;
    DodajPozycjeMenu(menu, {}, u"a"_s, [&](QAction& pozycja) { slad += pozycja.text(); });
    Kliknij(przycisk);
    EXPECT_EQ(slad, u"a");
    EXPECT_FALSE(menu.isVisible());

    DodajPozycjeMenu(menu, {}, u"b"_s, {});
    QTest::mousePress(&przycisk, Qt::LeftButton);
    EXPECT_TRUE(menu.isVisible());
    EXPECT_EQ(menu.PopupComponent, &przycisk);
    menu.hide();
    QTest::mouseRelease(&przycisk, Qt::LeftButton);
    EXPECT_FALSE(menu.isVisible());
    przycisk.click();  // the click that the press did not bring must not take this one
    EXPECT_TRUE(menu.isVisible());
    menu.hide();

    QObject::connect(&przycisk, &QPushButton::clicked, [&] { slad += u'!'; });
    przycisk.ClickIfEnabled();
    przycisk.setEnabled(false);
    przycisk.ClickIfEnabled();
    EXPECT_EQ(slad, u"a!");
    EXPECT_FALSE(menu.isVisible());
}

TEST(Przycisk, ZamykaOknoModalne) {
    for (const auto& [klawisz, wynik] : {std::pair(Qt::Key_Return, mrOk), {Qt::Key_Escape, mrCancel}}) {
        TQVForm okno(u"frm"_s, {});
        okno.setLayout(Kolumna(
            {Nowa<TQVEdit>(u"ed"_s), Zamykajacy(u"butOk"_s, {}, mrOk), Zamykajacy(u"butAnuluj"_s, {}, mrCancel)}));
        WOknieModalnym(
            [k = klawisz](QWidget&) { Klawisz(k, k == Qt::Key_Return ? Qt::ShiftModifier : Qt::NoModifier); });
        EXPECT_EQ(okno.ShowModal(), wynik);
    }
}

TEST(Naglowek, SkracaTytulISzarzeje) {
    TQVGradientBazowy naglowek;
    naglowek.SetCaption(u"Bardzo długi tytuł okna zgłoszenia"_s);
    const QString napis = naglowek.NapisDoPokazania(10);
    EXPECT_TRUE(napis.startsWith(u"Bar") && napis.endsWith(u" ..."));
    EXPECT_LE(10 + naglowek.fontMetrics().horizontalAdvance(napis), naglowek.width());

    naglowek.SetTloNaglowka(ttGradient);
    const auto rog = [&] { return TColor::Z(naglowek.grab().toImage().pixelColor(0, 0)); };
    naglowek.SetEndColor(clNavy);
    EXPECT_EQ(rog(), MieszajKolory(clNavy, {0xEEEEEE}, 50));
    naglowek.SetNieWyszarzaj(true);
    EXPECT_EQ(rog(), clNavy);

    naglowek.SetTloNaglowka(ttDomyslne);
    const QScopedValueRollback styl(TloNaglowkaDomyslne, ttDomyslne);
    EXPECT_TRUE(naglowek.CzyRysowacSzklo(true) && !naglowek.CzyRysowacSzklo(false));
}

TEST(GrupaOpcji, WyborDaSieCofnac) {
    TQVRadioGroup grupa;
    grupa.UstawItems({u"a"_s, u"b"_s});
    for (const int nr : {1, 0, -1}) {
        grupa.UstawItemIndex(nr);
        EXPECT_EQ(grupa.ItemIndex(), nr);
    }
}
