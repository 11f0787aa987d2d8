#include "gui/controls/combo.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/font_table.h"
#include "gui/kit/layout.h"
#include "gui/kit/menus.h"
#include "testing/gui/sample_window.h"
#include "testing/station.h"
#include <QTextEdit>

TEST(Sasiedzi, PowrotPowstajeTylkoPoJednymKroku) {
    TOknoProbne o;
    TQVEdit c(&o), d(&o);
    c.show();
    o.a.UstawSasiada(6, &c);
    o.a.UstawSasiada(sasGora, &o.a);
    EXPECT_EQ(o.a.DajSasiada(sasGora), nullptr);
    EXPECT_EQ(o.a.DajSasiada(0), &o.a);

    d.UstawSasiada(sasPrawo, &c);  // it stays hidden
    o.a.UstawSasiada(sasPrawo, &d);
    o.b.UstawSasiada(sasPrawo, &c);
    EXPECT_TRUE(AktywujKontrolke(&o.a, sasPrawo));
    EXPECT_TRUE(c.hasFocus());
    EXPECT_EQ(c.DajSasiada(sasLewo), &d);
    EXPECT_TRUE(AktywujKontrolke(&o.b, sasPrawo));
    EXPECT_EQ(c.DajSasiada(sasLewo), &o.b);

    d.UstawSasiada(sasPrawo, &o.a);
    EXPECT_FALSE(AktywujKontrolke(&o.a, sasPrawo));  // a loop
    EXPECT_TRUE(c.hasFocus());
    TQVEdit bezFormy;
    EXPECT_FALSE(AktywujKontrolke(&bezFormy));
}

TEST(DowolnaKontrolka, BlednaKlasa) {
    QLabel napis;
    QComboBox lista;
    EXPECT_EQ(TrescBledu([&] { DajPoczatekZaznaczenia(napis); }), u"QVGetSelStart: błędna klasaQLabel");
    EXPECT_EQ(TrescBledu([&] { DajZaznaczonyTekst(lista); }), u"QVGetSelText: błędna klasaQComboBox");
    EXPECT_EQ(TrescBledu([&] { DajWymagalnosc(napis); }), u"Kontrolka QLabel bez wymagalności");
    EXPECT_FALSE(CzyTylkoDoOdczytu(lista));
    EXPECT_EQ(DajPoczatekZaznaczenia(lista), 0);
    TQVEdit edycja;
    EXPECT_TRUE(UstawWlasciwosc(edycja, "Wymagalnosc", int(wZabronione)));
    EXPECT_EQ(DajWymagalnosc(edycja), wZabronione);
    EXPECT_FALSE(UstawWlasciwosc(napis, "Wymagalnosc", 1));
}

TEST(DowolnaKontrolka, Teksty) {
    QLineEdit godzina;
    godzina.setInputMask(u"99:99;_"_s);
    EXPECT_EQ(TekstGodzinyBezMaski(godzina), u"");
    godzina.setText(u"1"_s);
    EXPECT_EQ(TekstGodzinyBezMaski(godzina), u"1_:__");
    EXPECT_EQ(UsunZnakiSkrotu(u"&A && E&dytuj&"), u"A && Edytuj");
    UstawHintKontrolki(godzina, u"<b>a"_s);
    EXPECT_EQ(DajHintKontrolki(godzina), u"<b>a");
    EXPECT_FALSE(godzina.toolTip().contains(u"<b>"));

    QTextEdit bogata;
    bogata.setPlainText(u"abc\ndefg"_s);
    PokolorujTekstRichEdit(bogata, 1, 2, 2, false, clNone, clRed);
    EXPECT_EQ(DajZaznaczonyTekst(bogata), u"ef");
    EXPECT_FALSE(bogata.textCursor().charFormat().hasProperty(QTextFormat::ForegroundBrush));
    PokolorujTekstRichEdit(bogata, 1, 2, 2, true, clNone, clRed);
    EXPECT_EQ(bogata.textCursor().charFormat().foreground().color(), QColor(Qt::red));
}

TEST(DowolnaKontrolka, SciezkiIZmianaRodzica) {
    TQVForm f(u"frm"_s, {});
    auto* ramka = new TQVFrameBazowa(u"fra"_s, &f);
    auto* edycja = Nowa<TQVEdit>(u"ed"_s);
    edycja->setParent(ramka);
    const auto sciezka = [](const QWidget& w, bool zRamkami, QString tekst) {
        DajSciezkeKomponentu(w, zRamkami, tekst);
        return tekst;
    };
    EXPECT_EQ(sciezka(*edycja, true, u"x"_s), u"frm\\fra\\x");
    EXPECT_EQ(sciezka(*edycja, false, {}), u"frm");
    EXPECT_EQ(sciezka(f, true, {}), u"nil");
    EXPECT_EQ(DajPelnaNazweKomponentu(*edycja), u"frm.fra.ed");
    ramka->move(30, 40);
    edycja->setGeometry(5, 6, 70, 20);
    PrzeniesDoRodzica(*edycja, f);
    EXPECT_EQ(edycja->geometry(), QRect(35, 46, 70, 20));
}

using BledyOkien = TStanowisko;

TEST_F(BledyOkien, BladObslugiKlawiszaNieWychodziDoQt) {
    TOknoProbne o;
    o.a.OnKeyDown = [](QWidget&, int&, Qt::KeyboardModifiers) { ZglosBlad(u"zły klawisz"_s); };
    Klawisz(Qt::Key_F2);
    EXPECT_EQ(Komunikaty, QStringList{u"zły klawisz"_s});
}

TEST(Klawisze, KontrolkaMozeZniknacWObsludze) {
    TOknoProbne o;
    auto* edycja = new TQVEdit(&o);
    edycja->show();
    edycja->setFocus();
    edycja->OnKeyDown = [](QWidget& w, int&, Qt::KeyboardModifiers) { delete &w; };
    Klawisz(Qt::Key_A);
    EXPECT_EQ(o.findChildren<TQVEdit*>().size(), 2);
}

TEST(Klawisze, TrzymanyEnterNiePrzecieka) {
    TOknoProbne o;
    int razy = 0;
    o.a.OnKeyDown = [&](QWidget&, int&, Qt::KeyboardModifiers) { ++razy; };
    CzekajNaZwolnienieEnter();
    QKeyEvent powtorzony(QEvent::KeyPress, Qt::Key_Enter, {}, {}, true);
    QApplication::sendEvent(&o.a, &powtorzony);
    for (const QEvent::Type typ : {QEvent::KeyRelease, QEvent::KeyPress}) {  // as X often sends it: not marked
        QKeyEvent nieoznaczony(typ, Qt::Key_Return, {}, /*nativeScanCode=*/36, 0, 0);
        nieoznaczony.setTimestamp(1'000'000'000);
        QApplication::sendEvent(&o.a, &nieoznaczony);
    }
    EXPECT_EQ(razy, 0);
    Klawisz(Qt::Key_Return);
    EXPECT_EQ(razy, 1);
}

TEST(Menu, PozycjeMajaNazwyOdMenu) {
    TQVPopupMenu menu;
    menu.setObjectName(u"pm"_s);
    QMenu& podmenu = *DodajPodmenu(menu, u"Edycja"_s, u"Edycja"_s);
    QAction* kopiuj = DodajPozycjeMenu(podmenu, u"Kopiuj"_s, u"&Kopiuj"_s, {}, u"Ctrl+C"_s);
    QAction* wklej = DajLubDodajPozycjeMenu(podmenu, u"Wklej"_s, u"Wklej"_s, {});
    EXPECT_EQ(kopiuj->objectName(), u"pm_Kopiuj");
    EXPECT_EQ(kopiuj->shortcut(), QKeySequence(Qt::CTRL | Qt::Key_C));
    EXPECT_EQ(ZnajdzPozycjeMenuPoNazwie(podmenu, u"Wklej"_s), wklej);
    EXPECT_EQ(DajLubDodajPozycjeMenu(podmenu, u"Inna"_s, u"Kopiuj"_s, {}), kopiuj);
    EXPECT_EQ(UstawWidocznoscPozycjiMenu(podmenu, u"Kopiuj"_s, false, true), kopiuj);
    EXPECT_FALSE(kopiuj->isVisible() || kopiuj->isEnabled());
}

TEST(TabelaCzcionek, NumerIdzieZaCzcionka) {
    TZCzcionkaWgID<QLabel> napis;
    for (int id = 1; id <= 12; ++id) {
        napis.UstawFontID(id);
        EXPECT_EQ(napis.FontID(), id);
        EXPECT_EQ(DajIDCzcionki(napis), id == 6 ? 4 : id);
    }
    napis.UstawFontID(13);
    EXPECT_EQ(napis.FontID(), 0);
    EXPECT_EQ(DajIDCzcionki(napis), 12);
    UstawKolorTekstu(napis, clNavy);
    EXPECT_EQ(napis.FontID(), 5);
    UstawKolorTekstu(napis, clMaroon);
    EXPECT_EQ(napis.FontID(), 0);
}
