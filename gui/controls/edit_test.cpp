#include "testing/gui/edit_test.h"
#include "gui/controls/companions.h"
#include "gui/controls/plain.h"
#include "gui/controls/rich_edit.h"
#include "gui/controls/zoom_panel.h"
#include "gui/kit/gui_services.h"
#include <QScopedValueRollback>

// ---- Single lines

template<class T> class JednaLinia : public testing::Test {};
using Linie = testing::Types<TQVEdit, TQVExtEdit, TQVComboBox>;
TYPED_TEST_SUITE(JednaLinia, Linie);

TYPED_TEST(JednaLinia, StrzalkiWychodzaDopieroNaBrzegu) {
    TZSasiadami<TypeParam> o;
    Pisz(u"ab");
    EXPECT_EQ(o.Dokad(Qt::Key_Right), sasPrawo);
    TDowolnaEdycja(o.k).Zaznacz(1, 0);
    EXPECT_EQ(o.Dokad(Qt::Key_Left), 0);
    EXPECT_EQ(o.Dokad(Qt::Key_Left, Qt::ShiftModifier), 0);
    EXPECT_EQ(o.Dokad(Qt::Key_Left), sasLewo);
    EXPECT_EQ(o.Dokad(Qt::Key_Right, Qt::ControlModifier), sasPrawo);
    EXPECT_EQ(o.Dokad(Qt::Key_Up), sasGora);
    EXPECT_EQ(o.Dokad(Qt::Key_Down), sasDol);
    EXPECT_EQ(o.Dokad(Qt::Key_Return), sasNastepny);
    EXPECT_EQ(o.k.OstKlawisz, Qt::Key_Return);
    EXPECT_EQ(DajTekstKontrolki(o.k), u"ab");
}

TYPED_TEST(JednaLinia, DlugoscIWielkoscLiter) {
    TZSasiadami<TypeParam> o;
    o.k.UstawMaxLength(4);
    o.k.UstawCharCase(ecUpperCase);
    WklejZeSchowka(u"żółwik");
    EXPECT_EQ(DajTekstKontrolki(o.k), u"ŻÓŁW");
    Klawisz(Qt::Key_Home);
    Pisz(u"x");
    EXPECT_EQ(DajTekstKontrolki(o.k), u"ŻÓŁW");  // a key never pushes the end out
    UstawTekstKontrolki(o.k, u"abcdef"_s);
    EXPECT_EQ(DajTekstKontrolki(o.k), u"ABCD");
    o.k.UstawMaxLength(1);  // a new limit cuts nothing, and the text can still be shortened
    Klawisz(Qt::Key_End);
    Pisz(u"x");
    Klawisz(Qt::Key_Backspace);
    EXPECT_EQ(DajTekstKontrolki(o.k), u"ABC");
    Klawisz(Qt::Key_Z, Qt::ControlModifier);
    EXPECT_EQ(DajTekstKontrolki(o.k), u"ABCD");
}

TYPED_TEST(JednaLinia, TylkoWklejoneSieSklejaIWidacPoczatek) {
    TZSasiadami<TypeParam> o;
    const QString linie = std::is_same_v<TypeParam, TQVExtEdit> ? u"Warszawa 7"_s : u"Warszawa\r\n7"_s;
    o.Sasiad[sasNastepny]->setFocus();
    UstawTekstKontrolki(o.k, linie);
    EXPECT_EQ(TDowolnaEdycja(o.k).Poczatek(), 0);
    o.k.setFocus();
    TDowolnaEdycja(o.k).Zaznacz(int(linie.size()) - 1, 0);
    Pisz(u"1");
    WklejZeSchowka(u"2\r\n3\r\n");
    EXPECT_EQ(DajTekstKontrolki(o.k), QString(linie).replace(u'7', u"1237"_s));
}

TEST(Edycja, InsertNaciskaPrzycisk) {
    TZSasiadami<TQVEdit> o;
    TQVButton przycisk(&o);
    przycisk.show();
    int razy = 0;
    QObject::connect(&przycisk, &QPushButton::clicked, [&] { ++razy; });
    o.k.UstawPrzycisk(&przycisk);
    Klawisz(Qt::Key_Insert);
    przycisk.hide();
    Klawisz(Qt::Key_Insert);
    EXPECT_EQ(razy, 1);
    EXPECT_EQ(o.k.DajSasiada(sasPrawo), o.Sasiad[sasPrawo]);
    o.Sasiad[sasDol]->UstawPrzycisk(&przycisk);
    EXPECT_EQ(o.Sasiad[sasDol]->DajSasiada(sasPrawo), &przycisk);
}

TEST(Edycja, MaskaNiePrzesuwaZnakow) {
    TZSasiadami<TQVMaskEdit> o;
    o.k.UstawEditMask(MaskaDatyICzasu.toString());
    EXPECT_EQ(o.k.Text(), u"    -  -     :  :  ");
    o.k.UstawText(u"2024- 5-06  3:  :07"_s);
    EXPECT_EQ(DajTekstKontrolki(o.k), u"2024-_5-06 _3:__:07");
    Klawisz(Qt::Key_End);
    EXPECT_EQ(o.Dokad(Qt::Key_Right), sasPrawo);
    o.k.UstawEditMask({});
    EXPECT_EQ(o.k.Text(), u"2024- 5-06  3:  :07");
}

// ---- Whatever holds a text

template<class T> class KazdyTekst : public testing::Test {};
using Teksty = testing::Types<TQVEdit, TQVComboBox, TQVMemo, TQVRichEdit>;
TYPED_TEST_SUITE(KazdyTekst, Teksty);

TYPED_TEST(KazdyTekst, WymagalnoscTylkoPrzykrywaKolory) {
    TZSasiadami<TypeParam> o;
    UstawKolorTla(o.k, clYellow);
    UstawKolorTekstu(o.k, clNavy);
    o.k.UstawWymagalnosc(wWymagane);
    EXPECT_EQ(DajKolorTla(o.k), KolorWymaganego);
    UstawKolorTla(o.k, clLime);
    Pisz(u"a");
    EXPECT_EQ(DajKolorTla(o.k), clYellow);
    o.k.UstawWymagalnosc(wZabronione);
    EXPECT_EQ(QColor(DajKolorTla(o.k)), QColor(cl3DLight));
    EXPECT_EQ(DajKolorTekstu(o.k), clGray);
    o.k.UstawWymagalnosc(wWymagane);
    EXPECT_EQ(DajKolorTekstu(o.k), clNavy);
    const QScopedValueRollback bezKolorow(CzyKolorowacWymagane, false);
    Klawisz(Qt::Key_Backspace);
    EXPECT_EQ(DajKolorTla(o.k), clYellow);
}

TYPED_TEST(KazdyTekst, CtrlDWstawiaDateZamiastZaznaczenia) {
    const TProbnyKalendarz kalendarz;
    TZSasiadami<TypeParam> o;
    Pisz(u"od X r.");
    TDowolnaEdycja(o.k).Zaznacz(3, 1);
    Klawisz(Qt::Key_D, Qt::ControlModifier);
    EXPECT_EQ(DajTekstKontrolki(o.k), u"od 2024-05-06 r.");
}

// ---- The memo

TEST(Memo, WychodziGdyKursorNieMaDokadIsc) {
    TZSasiadami<TQVMemo> o;
    o.k.setPlainText(u"ab\ncd"_s);
    o.Sasiad[sasGora]->setFocus();
    o.k.moveCursor(QTextCursor::End);
    Klawisz(Qt::Key_Down);  // the key that leads in does not lead out
    EXPECT_TRUE(o.k.hasFocus());
    EXPECT_EQ(o.Dokad(Qt::Key_Right), sasPrawo);
    EXPECT_EQ(o.Dokad(Qt::Key_Left), 0);
    EXPECT_EQ(o.Dokad(Qt::Key_Right, Qt::ControlModifier), sasPrawo);
    o.k.setReadOnly(true);
    EXPECT_EQ(o.Dokad(Qt::Key_Up), 0);
    EXPECT_EQ(o.Dokad(Qt::Key_Up), sasGora);
}

TEST(Memo, WartoscMiesciSieWPolu) {
    TZSasiadami<TQVMemo> o;
    o.k.KontrolkaEdycji().UstawCechy(TCechyProbne{{tcpRozmiar, 6}, {tcpTylkoDuze, true}});
    Pisz(u"a");
    Klawisz(Qt::Key_Return);
    WklejZeSchowka(u"ół\r\nxyz");
    Klawisz(Qt::Key_Return);
    Pisz(u"bc");
    EXPECT_EQ(o.k.KontrolkaEdycji().DajWartosc().JakoTekst(), u"A\r\nÓŁB");
}

TEST(Memo, DataITekstZlozonyNieOmijajaOgraniczen) {
    TZSasiadami<TQVMemo> o;
    const TProbnyKalendarz kalendarz;
    const auto zloz = [&](const QString& tekst) {
        QInputMethodEvent e;
        e.setCommitString(tekst);
        QApplication::sendEvent(&o.k, &e);
        return o.k.toPlainText();
    };
    o.k.UstawMaxLength(3);
    Klawisz(Qt::Key_D, Qt::ControlModifier);
    EXPECT_EQ(zloz(u"żółty"_s), u"żół");
    o.k.setReadOnly(true);
    o.k.selectAll();
    EXPECT_EQ(zloz(u"ą"_s), u"żół");
}

TEST(Memo, WpisanyTekstSlyszaTylkoObserwatorzy) {
    TQVMemo memo;
    memo.setPlainText(u"xyz"_s);
    TDowolnaEdycja(memo).Zaznacz(2, 0);
    const TSwiadekZmian swiadek(memo);
    QObject::connect(&memo, &QPlainTextEdit::textChanged, [] { ADD_FAILURE(); });
    memo.WpiszTekstWAktPozycji(u"abc"_s);
    EXPECT_EQ(swiadek.Wartosci, QStringList{u"xyabcz"_s});
    EXPECT_EQ(DajPoczatekZaznaczenia(memo), 5);
}

TEST(Memo, ZlyTekstJestCzerwony) {
    TZSasiadami<TQVMemo> o;
    UstawKolorTekstu(o.k, clNavy);
    o.k.GdySprawdzPoprawnosc = [&](bool& poprawne) { poprawne = o.k.toPlainText() == u"ok"; };
    Pisz(u"o");
    Klawisz(Qt::Key_Backspace);
    EXPECT_EQ(DajKolorTekstu(o.k), clRed);
    Pisz(u"ok");
    EXPECT_EQ(DajKolorTekstu(o.k), clNavy);
}

// ---- The plain controls

TEST(PoleWyboru, SpacjaPrzelaczaAEnterIdzieDalej) {
    TZSasiadami<TQVCheckBox> o;
    const TSwiadekZmian swiadek(o.k);
    QObject::connect(&o.k, &QCheckBox::toggled, [&] { EXPECT_EQ(swiadek.Wartosci.size(), 1); });  // it hears first
    Klawisz(Qt::Key_Space);
    o.k.setChecked(true);
    EXPECT_EQ(o.Dokad(Qt::Key_Return), sasNastepny);
    EXPECT_EQ(o.Dokad(Qt::Key_Left), sasLewo);
    EXPECT_EQ(swiadek.Wartosci.size(), 1);
    EXPECT_TRUE(o.k.isChecked());
}

TEST(Lista, BrzegiISzareZaznaczenie) {
    TZSasiadami<TQVListBox> o;
    EXPECT_EQ(o.Dokad(Qt::Key_Down), sasDol);
    o.k.addItems({u"a"_s, u"b"_s, u"c"_s});
    o.k.setCurrentRow(2);
    EXPECT_EQ(o.Dokad(Qt::Key_Down), sasDol);
    EXPECT_EQ(o.Dokad(Qt::Key_Up, Qt::ControlModifier), sasGora);
    EXPECT_EQ(o.Dokad(Qt::Key_Up) + o.Dokad(Qt::Key_Up), 0);
    EXPECT_EQ(o.Dokad(Qt::Key_Up), sasGora);
    EXPECT_EQ(o.Dokad(Qt::Key_Right), sasPrawo);
    const auto tlo = [&] { return o.k.viewport()->grab().toImage().pixelColor(100, 5); };
    EXPECT_EQ(tlo(), QColor(clHighlight));
    o.Sasiad[sasDol]->setFocus();
    EXPECT_EQ(tlo(), QColor(clBtnShadow));
}

TEST(Panel, BezTlaPokazujeToCoPodNim) {
    QWidget okno;
    okno.setPalette(QColor(Qt::red));
    TQVPanel panel(&okno);
    panel.setPalette(QColor(Qt::blue));
    panel.resize(20, 20);
    EXPECT_EQ(okno.grab().toImage().pixelColor(5, 5), QColor(Qt::blue));
    panel.PanelBezTla = true;
    EXPECT_EQ(okno.grab().toImage().pixelColor(5, 5), QColor(Qt::red));
}

TEST(PanelSkali, PrzyciskiSasiedziIRozmiar) {
    TZSasiadami<TQVZoomPanel> o;
    std::vector<TQVZoomButton> klikniete;
    o.k.OnZoomBtnClick = [&](QWidget&, TQVZoomButton przycisk) { klikniete.push_back(przycisk); };
    Klawisz(Qt::Key_Return);
    Kliknij(o.k);
    EXPECT_EQ(klikniete, (std::vector{zbZoomIn, zbZoomNormal}));
    EXPECT_EQ(o.Dokad(Qt::Key_Up), sasGora);
    EXPECT_EQ(o.Dokad(Qt::Key_Left), sasLewo);
    o.k.UstawZoomButtons({zbZoomIn, zbZoomOut});
    Klawisz(Qt::Key_Right);
    EXPECT_EQ(o.Dokad(Qt::Key_Right), sasPrawo);  // past the hidden ones
    o.k.resize(500, 500);
    EXPECT_EQ(o.k.size(), QSize(56, 24));
    o.k.UstawZoomPanelAlign(zpaVertical);
    EXPECT_EQ(o.k.size(), QSize(28, 48));
    EXPECT_EQ(TrescBledu([&] { o.k.QVWymagalnosc(); }), u"Kontrolka TQVZoomPanel bez wymagalności");
    EXPECT_THROW(o.k.QVReadOnly(), Exception);
}
