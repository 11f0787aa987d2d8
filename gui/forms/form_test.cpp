#include "base/system/process.h"
#include "base/text/string_list.h"
#include "example/goods.h"
#include "gui/controls/edit.h"
#include "gui/controls/ext_button.h"
#include "gui/forms/caption_bar.h"
#include "gui/forms/form.h"
#include "gui/forms/in_host.h"
#include "gui/forms/modeless_windows.h"
#include "gui/forms/navigation.h"
#include "gui/forms/page_control.h"
#include "gui/kit/layout.h"
#include "services/object_overlay.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/gui_test.h"
#include "testing/station.h"
#include <QCheckBox>
#include <QTabBar>
#include <QWindow>

namespace {

struct TOkno : TQVForm {
    TQVEdit* edA = Nowa<TQVEdit>(u"edA"_s);
    TQVEdit* edB = Nowa<TQVEdit>(u"edB"_s);
    TQVButton* butOk = Zamykajacy(u"butOk"_s, u"OK"_s, mrOk);
    explicit TOkno(const QString& nazwa = u"frmProba"_s) : TQVForm(nazwa, u"Próba"_s) {
        setLayout(Kolumna({edA, edB, Wiersz({butOk, Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)})}));
        DodajNaglowek(u"Próba"_s);
    }
};

struct Forma : testing::Test {
    ~Forma() override { KonfiguracjaOkien().Clear(); }
};

TEST_F(Forma, OdmowaZamknieciaNiePrzeszkadzaZamknacPozniej) {
    TOkno okno;
    QList<int> wyniki;
    okno.OnClose = [&](TCloseAction& akcja) {
        wyniki += okno.ModalResult();
        if (wyniki.size() == 1) akcja = caNone;
    };
    WOknieModalnym([&](QWidget&) {
        Klawisz(Qt::Key_Escape);
        EXPECT_TRUE(okno.isVisible());
        Klawisz(Qt::Key_Return, Qt::ShiftModifier);
    });
    EXPECT_EQ(okno.ShowModal(), mrOk);
    EXPECT_EQ(wyniki, (QList<int>{mrCancel, mrOk}));
    EXPECT_EQ(DajHintKontrolki(*okno.butOk), u"Shift+Enter"_s);
}

TEST_F(Forma, ZamknietaPodczasPokazywaniaNieWisi) {
    TOkno okno;
    okno.OnShow = [&] { okno.done(mrNo); };
    EXPECT_EQ(okno.ShowModal(), mrNo);
}

TEST_F(Forma, ObslugaKeyDownOddajeTabINieAnuluje) {
    TOkno okno;
    okno.ObslugaKeyDown = true;
    QList<int> klawisze;
    okno.edA->OnKeyDown = [&](QWidget&, int& klawisz, Qt::KeyboardModifiers) { klawisze += klawisz; };
    PokazAktywne(okno);
    Klawisz(Qt::Key_Escape);
    Klawisz(Qt::Key_Tab);
    EXPECT_TRUE(okno.isVisible());
    EXPECT_TRUE(okno.edB->hasFocus());
    EXPECT_EQ(klawisze, (QList<int>{Qt::Key_Escape, Qt::Key_Tab}));
}

TEST_F(Forma, WracaTamGdzieJaPrzeciagnieto) {
    TOkno tlo(u"frmTlo"_s);
    tlo.resize(300, 300);
    PokazAktywne(tlo);
    QRect bylo;
    for (int otwarcie = 0; otwarcie < 3; ++otwarcie) {
        TOkno okno;
        PokazAktywne(okno);
        if (otwarcie == 0) {
            okno.resize(401, 233);  // wider by an odd number
            const QPoint przed = okno.pos();
            Przeciagnij(*okno.DajNaglowek(), {50, 20}, {70, 30});
            EXPECT_GT(okno.x(), przed.x());
            bylo = {okno.pos(), okno.size()};
        }
        EXPECT_EQ(QRect(okno.pos(), okno.size()), bylo);
        okno.close();
    }
}

TEST_F(Forma, MaksymalizujeSieNajpierwDoOknaOdniesienia) {
    TOkno tlo(u"frmTlo"_s), okno;
    tlo.resize(500, 400);
    PokazAktywne(tlo);
    PokazAktywne(okno);
    const QSize normalny = okno.size();
    KliknijDwaRazy(*okno.DajNaglowek());
    EXPECT_EQ(okno.geometry(), tlo.geometry());
    const QPoint przed = tlo.pos();
    Przeciagnij(*okno.DajNaglowek(), {50, 20}, {70, 30});
    EXPECT_NE(tlo.pos(), przed);
    EXPECT_EQ(okno.geometry(), tlo.geometry());
    okno.close();

    TOkno drugie;
    PokazAktywne(drugie);
    EXPECT_TRUE(drugie.CzyOgraniczenieMaks());
    KliknijDwaRazy(*drugie.DajNaglowek());
    EXPECT_TRUE(drugie.isMaximized());
    drugie.UstawWindowState(wsNormal);
    QApplication::processEvents();
    EXPECT_EQ(drugie.size(), normalny);
}

// What the desktop does to a window does not go through its widget.
void NaPulpicie(const QWidget& okno, Qt::WindowState stan) {
    okno.windowHandle()->setWindowState(stan);
    QApplication::processEvents();
}

TEST_F(Forma, TytulPulpituTezMaksymalizujeNajpierwDoOknaOdniesienia) {
    TSztucznyZegar zegar;
    TOkno tlo(u"frmTlo"_s), okno;
    tlo.resize(500, 400);
    PokazAktywne(tlo);
    PokazAktywne(okno);
    const QRect normalne = okno.geometry(), przed = tlo.geometry();
    NaPulpicie(okno, Qt::WindowMaximized);
    EXPECT_TRUE(okno.CzyOgraniczenieMaks());
    EXPECT_EQ(okno.geometry(), przed);
    EXPECT_EQ(tlo.geometry(), przed);

    zegar.Przesun(5000);
    const QPoint oIle(30, 20);
    okno.windowHandle()->setPosition(przed.topLeft() + oIle);
    QApplication::processEvents();
    EXPECT_EQ(tlo.geometry(), przed.translated(oIle));

    NaPulpicie(okno, Qt::WindowMaximized);
    EXPECT_TRUE(okno.isMaximized());
    EXPECT_FALSE(okno.CzyOgraniczenieMaks());
    NaPulpicie(okno, Qt::WindowNoState);
    EXPECT_EQ(okno.geometry(), normalne.translated(oIle));
    EXPECT_EQ(tlo.geometry(), przed.translated(oIle));

    NaPulpicie(okno, Qt::WindowMaximized);
    ASSERT_TRUE(okno.CzyOgraniczenieMaks());
    zegar.Przesun(5000);
    okno.windowHandle()->resize(450, 400);  // its edge is pulled
    QApplication::processEvents();
    EXPECT_EQ(okno.WindowState(), wsNormal);
}

TEST_F(Forma, NiemodalneIZaDuzeWypelniajaOdRazuMonitor) {
    TOkno tlo(u"frmTlo"_s), niemodalne, zaDuze(u"frmZaDuze"_s);
    tlo.resize(500, 400);
    zaDuze.resize(501, 200);
    niemodalne.UstawNiemodalne(true);
    for (TOkno* okno : {&niemodalne, &zaDuze}) {
        PokazAktywne(tlo);
        PokazAktywne(*okno);
        NaPulpicie(*okno, Qt::WindowMaximized);
        EXPECT_TRUE(okno->isMaximized());
        okno->hide();
    }
}

using Sesja = TStanowisko;

TEST_F(Sesja, KoniecZamykaOknaIPetleProgramu) {
    UstawPortUzytkownika(nullptr);
    InicjujOkna();
    const QString raporty = Katalog + u"raporty.txt"_s;
    UstawPlikRaportow(raporty);
    for (const bool zglos : {false, true}) {
        TOkno okno;
        okno.show();
        ::ZakonczSesje({}, zglos);
        EXPECT_TRUE(okno.isVisible());  // the caller ends its work first
        QMetaObject::invokeMethod(
            &okno, [&] { QApplication::exit(okno.isVisible() ? 1 : 0); }, Qt::QueuedConnection);
        EXPECT_EQ(QApplication::exec(), 0);
        EXPECT_EQ(Tresc(raporty).contains(u"ZakonczSesje\n"), zglos);
    }
    UstawPlikRaportow({});
    ZakonczOkna();
}

TEST_F(Forma, NiemodalneZwalniaSieAOporneNieZatrzymujeZamykania) {
    TOkno oporne(u"frmOporne"_s);
    oporne.OnCloseQuery = [](bool& mozna) { mozna = false; };
    const QPointer<TOkno> okno = new TOkno;
    okno->UstawNiemodalne(true);
    for (TOkno* kolejne : {&oporne, okno.data()}) {
        kolejne->show();
        TObslugaOkienNiemodalnych::RejestrujOkno(*kolejne);
    }
    TObslugaOkienNiemodalnych::RejestrujOknoWgKlasy(*okno);
    EXPECT_ANY_THROW(TObslugaOkienNiemodalnych::RejestrujOknoWgKlasy(oporne));
    EXPECT_ANY_THROW(okno->UstawNiemodalne(false));
    TObslugaOkienNiemodalnych::ZamknijOkna();
    QApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    EXPECT_FALSE(okno);
    EXPECT_FALSE(TObslugaOkienNiemodalnych::ZarejestrowanoOknoWgKlasy(TQVForm::staticMetaObject));
    EXPECT_TRUE(TObslugaOkienNiemodalnych::ZarejestrowanoOkno(oporne));
}

TEST_F(Forma, OknoObiektuDziedziczyDostepIPrzezywaJegoKoniec) {
    struct TZCzasem : TOkno, ISerwerCzasu {
        TDateTime DajBiezacyCzas() override { return EncodeDate(2020, 2, 3); }
        TDateTime DajBiezacaDate() override { return DajBiezacyCzas(); }
    } zrodlo;
    auto tworca = std::make_unique<TQVForm>(u"frmTworca"_s, QString(), &zrodlo);
    TQVForm okno(u"frmEdycja"_s, {}, nullptr, *tworca->QVCreateObject<TTowar>());
    auto* ramka = new TQVFrameBazowa(u"fraWidok"_s, &okno);
    EXPECT_EQ(ramka->DajBiezacaDate(true), EncodeDate(2020, 2, 3));
    EXPECT_EQ(ramka->DajSciezkeDoRamki(), u"frmEdycja\\fraWidok"_s);
    tworca.reset();
    EXPECT_ANY_THROW(ramka->DajBiezacaDate(true));
}

TEST(Naglowek, DlugiNapisWypieraOzdoby) {
    constexpr int Wszystkie = Prostokaty | LogoFirmy | DaneFirmy;
    EXPECT_EQ(RozmiescOzdobyNaglowka(Wszystkie, 100, 600), (TOzdobyNaglowka{396, 356, 100}));
    EXPECT_EQ(RozmiescOzdobyNaglowka(Wszystkie, 400, 600), (TOzdobyNaglowka{{}, 560, 400}));
    EXPECT_EQ(RozmiescOzdobyNaglowka(0, 100, 600), TOzdobyNaglowka{});
}

// ---- Pages

struct TOknoStron : TQVForm {
    TQVPageControl* pc = Nowa<TQVPageControl>(u"pcDane"_s);
    explicit TOknoStron(QStringView nazwy = u"ABC") : TQVForm(u"frmStrony"_s, {}) {
        setLayout(Kolumna({pc}));
        for (const QChar nazwa : nazwy) {
            auto* strona = Nowa<QWidget>(nazwa);
            strona->setLayout(Kolumna({Nowa<TQVEdit>(u"ed"_s + nazwa)}));
            pc->addTab(strona, u"7. "_s + nazwa);
        }
    }
};

TEST_F(Forma, StronyZmieniaSieKlawiszami) {
    TOknoStron okno;
    okno.pc->setTabVisible(1, false);
    PokazAktywne(okno);
    Klawisz(Qt::Key_Down);
    EXPECT_EQ(okno.focusWidget()->objectName(), u"edA"_s);
    Klawisz(Qt::Key_Tab, Qt::ControlModifier);
    EXPECT_EQ(okno.focusWidget()->objectName(), u"edC"_s);
    okno.pc->PCOptions = pcDontUseCtrlTab;
    Klawisz(Qt::Key_Tab, Qt::ControlModifier);
    EXPECT_EQ(okno.pc->currentIndex(), 2);
    okno.pc->setFocus();
    Klawisz(Qt::Key_Left);
    EXPECT_EQ(okno.focusWidget()->objectName(), u"edA"_s);
    okno.pc->setEnabled(false);
    Kliknij(*okno.pc->tabBar(), okno.pc->tabBar()->tabRect(2).center());
    EXPECT_EQ(okno.pc->currentIndex(), 0);
    okno.pc->RenumerujZakladki();
    EXPECT_EQ(okno.pc->tabText(2), u"2. C"_s);
    EXPECT_EQ(NumerujZakladke(u"10.Inne"_s, 10), u"Inne"_s);
}

TEST_F(Forma, StronyPamietajaUkladANowaZostajeNaSwoimMiejscu) {
    {
        TOknoStron okno;
        okno.pc->PCOptions = pcAutoConfig;
        PokazAktywne(okno);
        QTabBar& zakladki = *okno.pc->tabBar();
        Przeciagnij(zakladki, zakladki.tabRect(2).center(), zakladki.tabRect(0).center(), Qt::ShiftModifier);
        okno.pc->setTabVisible(2, false);
        EXPECT_EQ(okno.pc->GetTabsConfig(), u"C=+0|A=1|B=-2"_s);
    }
    TOknoStron okno(u"ANBC");
    okno.pc->PCOptions = pcAutoConfig;
    PokazAktywne(okno);
    EXPECT_EQ(okno.pc->GetTabsConfig(), u"C=+0|N=1|A=2|B=-3"_s);
}

QMenu* MenuZakladek(TQVPageControl& strony, QPoint punkt) {
    Kliknij(strony, punkt, Qt::RightButton);
    return qobject_cast<QMenu*>(QApplication::activePopupWidget());
}

TEST_F(Forma, MenuZakladekNieUkrywaOstatniej) {
    TOknoStron okno(u"AB");
    okno.resize(400, 200);
    PokazAktywne(okno);
    const QPoint zakladka(10, 10), obokZakladek(300, 10);
    EXPECT_FALSE(MenuZakladek(*okno.pc, zakladka));
    okno.pc->PCOptions = pcTabOnOff;
    EXPECT_FALSE(MenuZakladek(*okno.pc, {3, 60}));
    const auto wybierz = [&](QPoint punkt, int nr) {
        QMenu* menu = MenuZakladek(*okno.pc, punkt);
        if (!menu) return u"(no menu)"_s;
        EXPECT_EQ(menu->actions().at(nr)->isChecked(), okno.pc->isTabVisible(nr));
        Kliknij(*menu, menu->actionGeometry(menu->actions().at(nr)).center());
        menu->close();
        return okno.pc->GetTabsConfig();
    };
    EXPECT_EQ(wybierz(zakladka, 0), u"A=-0|B=+1");
    EXPECT_EQ(wybierz(zakladka, 1), u"A=-0|B=+1");
    EXPECT_EQ(wybierz(obokZakladek, 0), u"A=0|B=+1");
}

TEST_F(Forma, DlugieMenuZakladekMaKolumny) {
    TOknoStron okno(QString(45, u'A'));
    okno.pc->PCOptions = pcTabOnOff;
    PokazAktywne(okno);
    const QMenu* menu = MenuZakladek(*okno.pc, {10, 10});
    ASSERT_TRUE(menu);
    const auto pozycje = menu->findChildren<QCheckBox*>();
    QMap<int, int> wKolumnach;
    for (const QCheckBox* pozycja : pozycje)
        ++wKolumnach[pozycja->x()];
    ASSERT_EQ(wKolumnach.values(), (QList<int>{15, 15, 15}));
    Kliknij(*pozycje[20], {5, pozycje[20]->height() / 2});
    EXPECT_FALSE(okno.pc->isTabVisible(20));
    EXPECT_FALSE(menu->isVisible());
}

// ---- Neighbours

TEST_F(Forma, SasiedziWynikajaZPolozenia) {
    TQVForm okno(u"frmSasiedzi"_s, {});
    const auto pole = [&](const QString& nazwa, QRect gdzie) {
        auto* edycja = new TQVEdit(&okno);
        edycja->setObjectName(nazwa);
        edycja->setGeometry(gdzie);
        return edycja;
    };
    TQVEdit* a = pole(u"a"_s, {100, 10, 100, 20});
    TQVEdit* obok = pole(u"obok"_s, {300, 10, 50, 20});
    TQVEdit* pod = pole(u"pod"_s, {130, 40, 50, 20});
    pole(u"ukosem"_s, {220, 50, 50, 20});
    TQVEdit* daleko = pole(u"daleko"_s, {600, 10, 50, 20});
    auto* przycisk = new TExtButton(&okno);
    przycisk->move(352, 10);
    przycisk->UstawWlasciciela(*obok);
    okno.resize(700, 200);
    PokazAktywne(okno);
    WyznaczSasiadowKontrolek(*a, true);
    EXPECT_EQ(a->DajSasiada(sasDol), pod);
    EXPECT_EQ(a->DajSasiada(sasLewo), nullptr);
    EXPECT_EQ(daleko->DajSasiada(sasLewo), obok);
    a->setFocus();
    Klawisz(Qt::Key_Down);
    EXPECT_TRUE(pod->hasFocus());
}

}  // namespace
