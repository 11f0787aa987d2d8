#include "gui/controls/combo.h"
#include "gui/controls/plain.h"
#include "gui/kit/layout.h"
#include "testing/gui/sample_window.h"
#include <QInputMethodEvent>
#include <QTextEdit>

template<class T> class KazdaEdycja : public testing::Test {};
using Edycje = testing::Types<TQVEdit, TQVMemo, TQVComboBox>;
TYPED_TEST_SUITE(KazdaEdycja, Edycje);

TYPED_TEST(KazdaEdycja, PytaOKlawiszIZnak) {
    TOknoProbne o;
    TypeParam e(&o);
    e.show();
    e.setFocus();
    int razy = 0;
    e.OnKeyDown = [&](QWidget&, int& klawisz, Qt::KeyboardModifiers) {
        ++razy;
        if (klawisz == Qt::Key_F5) klawisz = Qt::Key_Home;
        if (klawisz == Qt::Key_Q) klawisz = 0;
    };
    int zuzyte = 0;
    e.OnKeyPress = [&](QWidget&, char16_t& znak) {
        if (znak == '.') znak = ',';
        if (znak == 'x') znak = 0;
        zuzyte += znak == 'q';
    };
    for (auto k : {Qt::Key_1, Qt::Key_Period, Qt::Key_X, Qt::Key_Q, Qt::Key_F5})
        Klawisz(k);
    EXPECT_EQ(razy, 5);
    EXPECT_EQ(zuzyte, 1);
    EXPECT_EQ(TDowolnaEdycja(e).Poczatek(), 0);
    QInputMethodEvent zlozony;
    zlozony.setCommitString(u"xó"_s);  // composed characters come without a key
    QApplication::sendEvent(&e, &zlozony);
    EXPECT_EQ(DajTekstKontrolki(e), u"ó1,");
}

TEST(Klawisze, FormaSlyszyKazdyKlawiszRaz) {
    TOknoProbne o;
    QLineEdit zwykla(&o);
    zwykla.show();
    int razy = 0;
    o.OnKeyDown = [&](QWidget&, int&, Qt::KeyboardModifiers) { ++razy; };
    Klawisz(Qt::Key_F2);
    EXPECT_EQ(razy, 1);
    zwykla.setFocus();
    Klawisz(Qt::Key_F2);
    EXPECT_EQ(razy, 2);
}

TEST(Fokus, SasiedziOmijajaIZnikaja) {
    TQVForm f(u"frm"_s, {});
    TQVEdit a(&f), b(&f), c(&f);
    a.UstawSasiada(3, &b);
    b.UstawSasiada(3, &c);
    b.setEnabled(false);
    EXPECT_TRUE(AktywujKontrolke(&a, 3));
    EXPECT_EQ(f.focusWidget(), &c);  // of a window that was never shown
    auto* d = new TQVEdit(&f);
    a.UstawSasiada(3, d);
    PokazAktywne(f);
    a.setFocus();
    delete d;
    Klawisz(Qt::Key_Right);
    EXPECT_TRUE(a.hasFocus());
    EXPECT_EQ(a.DajSasiada(3), nullptr);
}

TEST(Fokus, InneOknoToNieWyjscie) {
    TOknoProbne o;
    QString slad;
    o.a.OnEnter = [&](QWidget&) { slad += u'+'; };
    o.a.OnExit = [&](QWidget&) { slad += u'-'; };
    TOknoProbne().close();
    PokazAktywne(o);
    EXPECT_EQ(slad, u"");
    o.b.setFocus();
    o.a.setFocus();
    EXPECT_EQ(slad, u"-+");
}

TEST(Ramka, KluczUstawienToSciezkaWlascicieli) {
    QWidget gospodarz;
    TQVForm f(u"frmWidok"_s, {});
    f.setParent(&gospodarz);  // a host may show a form inside its own window
    auto* panel = new QWidget(&f);
    panel->setObjectName(u"panDol"_s);  // a parent, no owner
    auto* r = new TQVFrameBazowa(u"fraWidok"_s, panel);
    auto* w = new TQVFrameBazowa(u"fraFiltr"_s, r);
    EXPECT_EQ(SciezkaWlascicieli(*w), u"frmWidok\\fraWidok\\fraFiltr");
    EXPECT_EQ(Komponenty(f), (std::vector<QWidget*>{panel, r}));
}

TEST(DowolnaKontrolka, TeSamePytaniaDoKazdejEdycji) {
    TQVEdit linia;
    TQVMemo memo;
    QTextEdit zwykly;
    TQVComboBox lista;
    for (QWidget* w : std::initializer_list<QWidget*>{&linia, &memo, &zwykly, &lista}) {
        SCOPED_TRACE(w->metaObject()->className());
        UstawTekstKontrolki(*w, u"Zażółć"_s);
        TDowolnaEdycja e(*w);
        e.Zaznacz(2, 3);
        EXPECT_EQ(e.Zaznaczony(), u"żół");
        e.ZastapZaznaczony(u"-"_s);
        EXPECT_EQ(DajTekstKontrolki(*w), u"Za-ć");
    }
    QPushButton b;
    EXPECT_THROW(TDowolnaEdycja(b).Poczatek(), Exception);
}
