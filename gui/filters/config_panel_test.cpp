#include "base/model/class_kernel.h"
#include "base/records/hints.h"
#include "gui/filters/tab_set.h"
#include "gui/grid/element_choice.h"
#include "gui/kit/menus.h"
#include "services/interfaces/program_config.h"
#include "testing/gui/filters_test.h"
#include <QFileDialog>

class TProbneFiltrowanie : public TDaneFiltrowania {
    KLASA(TProbneFiltrowanie, TDaneFiltrowania);
    PODOBIEKT_ZAWEZONY(ObiektFiltrowania, TProbnyFiltr);
};
class TProbneFiltrowania : public TListaTyp<TProbneFiltrowanie, TListaDanychFiltrowania> {
    LISTA(TProbneFiltrowania);
};
class TProbnaKonfiguracja : public TFiltrKonfiguracja {
    KLASA(TProbnaKonfiguracja, TFiltrKonfiguracja);
    PODOBIEKT_ZAWEZONY(BiezacyWidok, TProbnyFiltr);
    PODOBIEKT_ZAWEZONY(ZapisaneWidoki, TProbneFiltrowania);
};
class TProbneWidoki : public TListaTyp<TProbnyFiltr> {
    LISTA(TProbneWidoki);
};
KLASA_DEF(TProbneFiltrowanie);
LISTA_DEF(TProbneFiltrowania);
KLASA_DEF(TProbnaKonfiguracja);
LISTA_DEF(TProbneWidoki);

namespace {

constexpr int Wszystko = opFiltrReczny | opFiltrSzybki | opKonfig | opTworzKonfiguracje | opZapamietajOstWybrany;
using TZmiany = QList<TPrzyczynaZmianyFiltra>;

struct TProbnyHost : TNieliczony, IPodpowiedzi, IKonfigProgramu {
    TProbnyHost() { JadroKlas().RejestrujInterfejs(*this); }
    ~TProbnyHost() override { JadroKlas().WyrejestrujInterfejs(*this); }
    bool PokazPodpowiedz(const TDanePodpowiedzi& dane) override { return Podpowiedz = dane.Podpowiedz(), true; }
    void UkryjPodpowiedz(const TDanePodpowiedzi&) override { Podpowiedz.clear(); }
    QString OdczytajParametr(const QString& nazwa) override { return Parametry.value(nazwa); }
    void ZapiszParametr(const QString&, const QString&) override {}

    QString Podpowiedz;
    QHash<QString, QString> Parametry;
};

struct PanelFiltrow : TProbaFiltrow {
    static TQVPopupMenu& Menu(TOknoFiltrow& okno) {
        TQVPopupMenu& menu = *okno.findChild<TQVButton*>(u"butKonfigFiltr"_s)->PopupMenu;
        menu.OnPopup(menu);
        return menu;
    }
    static void Wybierz(TOknoFiltrow& okno, const QString& napis) {
        const QList<QAction*> pozycje = WidocznePozycjeMenu(Menu(okno));
        const auto pozycja = std::ranges::find(pozycje, napis, &QAction::text);
        ASSERT_TRUE(pozycja != pozycje.end() && (*pozycja)->isEnabled()) << napis;
        (*pozycja)->trigger();
    }
    static void WskazPlik(const QString& plik) {
        WOknieModalnym([plik](QWidget& okno) {
            okno.findChild<QLineEdit*>(u"fileNameEdit"_s)->setText(plik);
            static_cast<QDialog&>(okno).accept();
        });
    }
    void ZapiszJako(TOknoFiltrow& okno, const QString& nazwa, const QString& tekst) {
        okno.Nazwa->edFiltr->UstawText(tekst);
        Odpowiedzi += nazwa;
        Wybierz(okno, u"Zapisz"_s);
    }

    TProbnyHost Host;
};

}  // namespace

TEST_F(PanelFiltrow, OpcjeSaUzgadnianeIDecydujaOPrzyciskach) {
    const struct {
        int Dane, Opcje;
        bool Filtruj, Konfig;
    } przypadki[] = {
        {opTworzKonfiguracje, opFiltrSzybki, false, true},
        {opTworzKonfiguracje | opUkryjZerujFiltry | opUkryjFiltrReczny, opFiltrSzybki | opUkryjZerujFiltry, false,
            false},
        {opFiltrReczny | opUkryjZerujFiltry, opFiltrReczny | opUkryjZerujFiltry, true, false},
        {opFiltrReczny | opKonfig | opUkryjZerujFiltry, opFiltrReczny | opKonfig, true, true},
        {opFiltrReczny | opUkryjFiltrReczny, opFiltrReczny | opUkryjFiltrReczny, false, true},
    };
    TOknoFiltrow okno;
    for (const auto& przypadek : przypadki) {
        okno.Panel->SetOpcje(przypadek.Dane);
        EXPECT_EQ(okno.Panel->Opcje(), przypadek.Opcje) << przypadek.Dane;
        EXPECT_EQ(bool(okno.findChild<QWidget*>(u"butFiltrujPanFiltr"_s)), przypadek.Filtruj) << przypadek.Dane;
        EXPECT_EQ(bool(okno.findChild<QWidget*>(u"butKonfigFiltr"_s)), przypadek.Konfig) << przypadek.Dane;
    }
}

TEST_F(PanelFiltrow, UstawienieProgramuWylaczaSzybkiFiltr) {
    Host.Parametry[u"KontekstProg.OpcjeWydajnosci.WylaczSzybkiFiltr"_s] = u"T"_s;
    TOknoFiltrow okno(Wszystko);
    okno.Panel->SetTypFiltra(tfSzybki);
    EXPECT_EQ(okno.Panel->TypFiltra(), tfReczny);
    EXPECT_FALSE(ZnajdzPozycjeMenuPoNazwie(Menu(okno), u"TypFiltraMenu"_s));
    EXPECT_EQ(TOknoFiltrow(opFiltrSzybki).Panel->TypFiltra(), tfSzybki);
}

TEST_F(PanelFiltrow, TabDochodziDoPrzyciskowZaFiltrami) {
    TOknoFiltrow okno(Wszystko);
    okno.Panel->SetTypFiltra(tfReczny);
    okno.Panel->InicjujPanel(TProbnyFiltr::KlasaStat(), true);
    PokazAktywne(okno);
    okno.edPonizej->setFocus();
    const QString droga = DrogaTab(u"butKonfigFiltr"_s);
    EXPECT_TRUE(droga.startsWith(u"cmbWgOkresu,") && droga.endsWith(u",butFiltrujPanFiltr,butKonfigFiltr")) << droga;
}

TEST_F(PanelFiltrow, RecznaZmianaCzekaNaPrzyciskLubEnter) {
    TOknoFiltrow okno(Wszystko);
    okno.Panel->SetTypFiltra(tfReczny);
    okno.Panel->InicjujPanel(TProbnyFiltr::KlasaStat(), true);
    okno.Panel->UstawLinkiFiltrowDoKontrolki(okno.edPonizej);
    PokazAktywne(okno);
    QWidget& przycisk = *okno.findChild<QWidget*>(u"butFiltrujPanFiltr"_s);
    Kliknij(*okno.Nazwa->edFiltr);
    Pisz(u"a");
    Zegar.Przesun(1999);
    Pisz(u"b");
    Zegar.Przesun(1999);
    EXPECT_EQ(Host.Podpowiedz, u"");
    Zegar.Przesun(1);
    EXPECT_EQ(Host.Podpowiedz, u"Kliknij [fsBold,clred]Filtr[], aby odświeżyć widok");
    EXPECT_EQ(DajKolorTekstu(przycisk), clRed);
    EXPECT_EQ(DajKolorTekstu(*okno.Nazwa->edFiltr->Opis), clRed);
    EXPECT_EQ(okno.Zmiany, TZmiany());

    Klawisz(Qt::Key_Return);
    EXPECT_EQ(okno.Zmiany, TZmiany{pzfFiltrowanie});
    EXPECT_TRUE(okno.Nazwa->edFiltr->hasFocus());
    EXPECT_EQ(Host.Podpowiedz, u"");
    EXPECT_EQ(DajKolorTekstu(*okno.Nazwa->edFiltr->Opis), clNavy);
    Klawisz(Qt::Key_Down);
    EXPECT_TRUE(okno.edPonizej->hasFocus());

    okno.Zmiany.clear();
    Kliknij(*okno.Otwarte->chbFiltr);
    Kliknij(przycisk);
    EXPECT_EQ(DajKolorTekstu(przycisk), clNavy);
    EXPECT_TRUE(okno.Spakowane().Otwarte());
    Wybierz(okno, u"Zeruj filtry"_s);
    EXPECT_EQ(okno.Spakowane().Nazwa(), u"");
    Wybierz(okno, u"Szybki filtr"_s);
    Kliknij(*okno.Otwarte->chbFiltr);
    EXPECT_EQ(okno.Zmiany, (TZmiany{pzfFiltrowanie, pzfZerowanie, pzfZmianaTypuFiltrowania, pzfFiltrowanie}));
}

TEST_F(PanelFiltrow, UkladMaTylkoDozwoloneIWszystkieObowiazkowe) {
    TOknoFiltrow okno;
    okno.Panel->InicjujPanel(TProbnyFiltr::KlasaStat(), true);
    PokazAktywne(okno);
    okno.Panel->GdyDajFiltryDozwolone = [](qint16) { return u"fraDaty\r\nfraOtwarte\r\n"_s; };
    okno.Panel->GdyDajFiltryObowiazkowe = [](qint16) { return u"fraOtwarte"_s; };
    okno.Nazwa->edFiltr->UstawText(u"ukryty"_s);
    okno.Zmiany.clear();
    okno.Panel->SetKonfigFiltrow(u"fraNazwa\rfraDaty\rFRAOTWARTE\rfraDaty"_s);
    EXPECT_EQ(okno.Panel->KonfigFiltrow(), u"fraOtwarte\rfraDaty");
    EXPECT_EQ(okno.Zmiany.size(), 1);
    EXPECT_EQ(okno.Nazwa->edFiltr->Text(), u"");
    EXPECT_LT(okno.Otwarte->x(), okno.Daty->x());
    EXPECT_EQ(okno.Otwarte->height(), okno.Daty->height());
    okno.Otwarte->chbFiltr->setFocus();
    Klawisz(Qt::Key_Tab);
    EXPECT_TRUE(okno.Daty->isAncestorOf(okno.focusWidget()));

    WOknieModalnym([](QWidget& wybor) {
        auto& listy = *wybor.findChild<TRamkaWybierzElem*>();
        listy.PrzeniesWszystko(*listy.fraWybrane, *listy.fraDostepne);
        Nacisnij(wybor, u"butOk"_s);
        listy.PrzeniesWiersz(*listy.fraDostepne, *listy.fraWybrane,
            listy.fraDostepne->ListaElem().IndexOf(u"Tylko otwarte"), 0, true, true);
        Nacisnij(wybor, u"butOk"_s);
    });
    Wybierz(okno, u"Konfiguruj..."_s);
    EXPECT_EQ(Komunikaty, QStringList{u"Poniższe elementy muszą zostać wybrane:\rTylko otwarte"_s});
    EXPECT_EQ(okno.Panel->KonfigFiltrow(), u"fraOtwarte");
    EXPECT_FALSE(okno.Spakowane().GetMaWartosc(TProbnyFiltr::nrDataOd));
    Wybierz(okno, u"Pokaż domyślny układ filtrów"_s);
    EXPECT_EQ(okno.Panel->KonfigFiltrow(), u"fraDaty\rfraOtwarte");
    EXPECT_EQ(okno.Zmiany.mid(1), (TZmiany{pzfZmianaKonfiguracji, pzfDomyslneFiltry}));
}

TEST_F(PanelFiltrow, PanelZLewejStawiaFiltryWKolumnie) {
    TQVPanelFiltrowKonfig panel;
    panel.Krawedz = Qt::LeftEdge;
    panel.setMaximumHeight(QWIDGETSIZE_MAX);  // it began as a panel at the top
    panel.setMinimumHeight(0);
    const QWidget* daty = panel.Dodaj(new TfraFiltrZakresDat(u"fraDaty"_s));
    const QWidget* nazwa = panel.Dodaj(new TfraFiltrEdit(u"fraNazwa"_s));
    panel.SetOpcje(opUkryjZerujFiltry);
    EXPECT_GT(nazwa->y(), daty->geometry().bottom());
    EXPECT_EQ(panel.size(), QSize(daty->x() + daty->width() + 1, nazwa->height()));
}

TEST_F(PanelFiltrow, WaskiPanelLamieWierszeINieZaslaniaPrzyciskow) {
    TOknoFiltrow okno(opFiltrReczny);
    PokazAktywne(okno);
    const int jedenWiersz = okno.Panel->height();
    okno.resize(450, 300);
    ASSERT_TRUE(QTest::qWaitFor([&] { return okno.Panel->height() > jedenWiersz; }));
    const QRect przyciski = okno.findChild<QWidget*>(u"PanelKonfig"_s)->geometry();
    for (const QWidget* filtr : okno.Panel->Kontrolki()) {
        EXPECT_TRUE(okno.Panel->rect().contains(filtr->geometry())) << filtr->objectName();
        EXPECT_FALSE(przyciski.intersects(filtr->geometry())) << filtr->objectName();
    }
}

TEST_F(PanelFiltrow, WracaTakiJakZostalINabieraNowychDomyslnych) {
    {
        TOknoFiltrow okno(Wszystko);
        okno.Panel->GdyDajFiltryDomyslne = [](qint16) { return u"fraDaty\rfraNazwa"_s; };
        okno.Panel->InicjujPanel(TProbnyFiltr::KlasaStat(), true);
        PokazAktywne(okno);
        Wybierz(okno, u"Filtrowanie ręczne"_s);
        Wybierz(okno, u"Zapamiętaj wybrany filtr"_s);
        okno.Panel->SetKonfigFiltrow(u"fraNazwa\rfraDaty"_s);
        okno.Daty->ZakresDat->SetWybranyOkres(owOstKwartal);
        okno.edPonizej->setFocus();
        Kliknij(*okno.Nazwa->edFiltr);
        Pisz(u"Żuraw  \"i\" syn");
        okno.Panel->ZapiszKonfig(true);
        Pisz(u"!");
        okno.Panel->ZapiszKonfig(true);  // stored already
    }
    UruchomPonownie();
    TOknoFiltrow okno(Wszystko);
    okno.Panel->InicjujPanel(TProbnyFiltr::KlasaStat(), true);
    PokazAktywne(okno);
    EXPECT_EQ(okno.Panel->KonfigFiltrow(), u"fraNazwa\rfraDaty\rfraOtwarte");
    EXPECT_EQ(okno.Panel->TypFiltra(), tfReczny);
    EXPECT_EQ(okno.Panel->DajWybranaKontrolkeZFiltra(), okno.Nazwa->edFiltr);
    EXPECT_EQ(okno.Spakowane().Nazwa(), u"Żuraw  \"i\" syn");
    EXPECT_EQ(okno.Spakowane().DataOd(), IncMonth(Dzis(), -3));
    EXPECT_EQ(okno.Zmiany, TZmiany());
}

TEST_F(PanelFiltrow, UszkodzoneUstawieniaDajaDomyslne) {
    const QString dobre =
        u"frmProba\\PanelFiltrowSzybki=1\r\nfrmProba\\PanelFiltrow=object TProbnyFiltr Nazwa=\"a\" ( end"_s;
    UstawTekstKonfigFiltrow(u"a b=1\r\n=1\r\nc=tekst\r\nd=object T\r\nbez\r\n"_s + dobre);
    EXPECT_EQ(DajTekstKonfigFiltrow(), dobre);
    TOknoFiltrow okno;
    okno.Panel->InicjujPanel(TProbnyFiltr::KlasaStat(), true);
    EXPECT_EQ(okno.Spakowane().Nazwa(), u"");
    EXPECT_EQ(okno.Spakowane().Okres(), owOstTydzien);

    UstawTekstKonfigFiltrow(u"frmProba\\PanelFiltrow=object TProbnyFiltr Nazwa=\"a\" end"_s);
    okno.Panel->InicjujPanel(TProbnaKonfiguracja::KlasaStat());  // filter data alone are taken too
    EXPECT_EQ(okno.Spakowane().Nazwa(), u"a");
}

TEST_F(PanelFiltrow, NazwaneKonfiguracjeZapisujaSieWracajaIUsuwaja) {
    {
        TOknoFiltrow okno(Wszystko);
        okno.Panel->InicjujPanel(TProbnaKonfiguracja::KlasaStat());
        ZapiszJako(okno, u"-"_s, u"zerowy"_s);
        ZapiszJako(okno, u"A&B"_s, u"pierwszy"_s);
        okno.Panel->SetKonfigFiltrow(u"fraNazwa"_s);
        ZapiszJako(okno, u"A&B"_s, u"drugi"_s);
        Odpowiedz = mrNo;
        ZapiszJako(okno, u"A&B"_s, u"trzeci"_s);
        Wybierz(okno, u"Pokaż domyślny układ filtrów"_s);
        okno.Panel->ZapiszKonfig(true);
    }
    UruchomPonownie();
    TOknoFiltrow okno(Wszystko);
    okno.Panel->InicjujPanel(TProbnaKonfiguracja::KlasaStat());
    EXPECT_EQ(okno.Spakowane().Nazwa(), u"trzeci");
    WOknieModalnym([](QWidget&) { Klawisz(Qt::Key_Return, Qt::ShiftModifier); });
    Wybierz(okno, u"Usuń"_s);
    EXPECT_EQ(okno.Panel->ListaFiltrowania()->GetIleObiektow(), 1);
    Wybierz(okno, u"A&&B"_s);
    EXPECT_EQ(okno.Spakowane().Nazwa(), u"drugi");
    EXPECT_EQ(okno.Panel->KonfigFiltrow(), u"fraNazwa");
    EXPECT_EQ(okno.Zmiany, TZmiany{pzfWyborKonfiguracji});
}

TEST_F(PanelFiltrow, NieudanyImportZostawiaZapisane) {
    TOknoFiltrow okno(Wszystko);
    okno.Panel->FiltrowanieCzego = u"firm"_s;
    okno.Panel->InicjujPanel(TProbnaKonfiguracja::KlasaStat());
    ZapiszJako(okno, u"Stare"_s, u"żółw"_s);
    WskazPlik(Katalog + u"dobry.xml"_s);
    Wybierz(okno, u"Eksportuj zapisaną konfigurację"_s);
    ZapiszJako(okno, u"Nowe"_s, u"inny"_s);

    const QByteArray xml = Tresc(Katalog + u"dobry.xml"_s).toUtf8();
    for (const QByteArray& zly : {xml.left(xml.size() / 2), "<Faktura><Numer>1</Numer></Faktura>"_ba, QByteArray()}) {
        Zapisz(Katalog + u"zly.xml"_s, zly);
        WskazPlik(Katalog + u"zly.xml"_s);
        Wybierz(okno, u"Importuj zapisaną konfigurację"_s);
        EXPECT_TRUE(Komunikaty.last().startsWith(u"Błąd importu konfiguracji filtrów dla firm.\r")) << zly.data();
        ASSERT_EQ(okno.Panel->ListaFiltrowania()->GetIleObiektow(), 2) << zly.data();
    }
    WskazPlik(Katalog + u"dobry.xml"_s);
    Wybierz(okno, u"Importuj zapisaną konfigurację"_s);
    EXPECT_EQ(okno.Panel->ListaFiltrowania()->GetIleObiektow(), 1);
    Wybierz(okno, u"Stare"_s);
    EXPECT_EQ(okno.Spakowane().Nazwa(), u"żółw");
}

TEST_F(PanelFiltrow, KazdaZakladkaMaSwojeFiltry) {
    const auto zZakladkami = [](TOknoFiltrow& okno) -> TQVTabSet& {
        auto* zakladki = new TQVTabSet(&okno);
        for (const QString& napis : {u"&Nowe"_s, u"W toku"_s, u"Zamknięte"_s})
            zakladki->addTab(napis);
        zakladki->OnChange = [&okno](int nr, bool&) { okno.Panel->DefOnZmianaZakladki(qint16(nr)); };
        okno.Panel->Zakladki = zakladki;
        okno.Panel->GdyDajFiltryDomyslne = [](qint16 nr) { return nr == 2 ? u"fraNazwa"_s : QString(); };
        okno.Panel->InicjujPanel(TProbneWidoki::KlasaStat(), nullptr);
        return *zakladki;
    };
    {
        TOknoFiltrow okno;
        TQVTabSet& zakladki = zZakladkami(okno);
        EXPECT_EQ(okno.Zmiany, TZmiany{pzfBrakPrzyczyny});
        okno.Nazwa->edFiltr->UstawText(u"pierwsza"_s);
        okno.Spakowane();
        okno.Zmiany.clear();
        int klawisz = Qt::Key_Tab;
        EXPECT_TRUE(zakladki.ZmianaZakladki(klawisz, Qt::ControlModifier | Qt::ShiftModifier));
        EXPECT_EQ(zakladki.currentIndex(), 2);
        EXPECT_EQ(okno.Zmiany, TZmiany{pzfZmianaZakladki});
        EXPECT_EQ(okno.Panel->KonfigFiltrow(), u"fraNazwa");
        EXPECT_EQ(okno.Spakowane().Nazwa(), u"");
        okno.Nazwa->edFiltr->UstawText(u"trzecia"_s);
        okno.Panel->ZapiszKonfig(true);
    }
    UruchomPonownie();
    TOknoFiltrow okno;
    TQVTabSet& zakladki = zZakladkami(okno);
    PokazAktywne(okno);
    EXPECT_EQ(zakladki.TabIndex(), 2);
    EXPECT_EQ(okno.Spakowane().Nazwa(), u"trzecia");
    zakladki.resize(zakladki.sizeHint());
    Kliknij(zakladki, zakladki.tabRect(0).center());
    EXPECT_EQ(okno.Spakowane().Nazwa(), u"pierwsza");

    zakladki.OnChange = [](int, bool& mozna) { mozna = false; };
    Kliknij(zakladki, zakladki.tabRect(1).center());
    EXPECT_EQ(zakladki.currentIndex(), 0);
}
