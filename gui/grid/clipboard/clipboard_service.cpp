#include "gui/grid/clipboard/clipboard_service.h"
#include "base/core/text_cuts.h"
#include "base/model/class_kernel.h"
#include "base/records/hints.h"
#include "base/system/files.h"
#include "base/text/literal_text.h"
#include "base/text/text_queries.h"
#include "gui/grid/clipboard/copied_rows.h"
#include "gui/grid/clipboard/copy_options_window.h"
#include "gui/grid/clipboard/saved_options_window.h"
#include "gui/grid/clipboard/spreadsheet_export.h"
#include "gui/grid/groups.h"
#include "gui/kit/any_control.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/desktop.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/file_dialogs.h"
#include "gui/kit/menus.h"

constexpr QStringView NapisInneDane = u"inne dane ...";
constexpr QStringView NapisKonfiguruj = u"Konfiguruj opcje ...";
constexpr const char* PozycjaUslugi = "pozycjaUslugiSchowka";  // a property: the form may have items of its own there

static void Podpowiedz(const QString& tekst, int szerokosc, const QString& kod, int flagi, int sekundy) {
    PokazPodpowiedz({.Tekst = tekst,
        .MaxSzerOkna = szerokosc,
        .Kod = kod,
        .Flagi = flagi,
        .MaxCzasWSek = sekundy,
        .PozX = MiejsceUwag,
        .PozY = MiejsceUwag});
}

static TKonfKopiowDlaGrida* KonfGrida(const QString& adres, bool utworz) {
    TListaKonfDlaGrida& lista = DajKonfigKopiowDoSchowka().KonfGridow();
    const TZnalezione miejsce = lista.WyszukajWgPol({TKonfKopiowDlaGrida::nrAdresGrida}, {adres});
    if (!miejsce && !utworz) return nullptr;
    if (!miejsce) lista.Dodaj(miejsce.Gdzie).SetAdresGrida(adres);
    return lista[miejsce.Gdzie];
}

static QWidget* GridPozycji(const QAction& pozycja) {
    QObject* menu = pozycja.parent();
    while (qobject_cast<QMenu*>(menu->parent()))
        menu = menu->parent();
    return static_cast<TQVPopupMenu*>(menu)->PopupComponent;
}

// ---- The menu.

void TObslugaSchowkaBazowa::OnDajPopup(QWidget& grid) {
    if (TQVPopupMenu* menu = DajPopupGrida(&grid)) WpiszOpcKopiowDoMenu(DajPelnaNazweKomponentu(grid), *menu);
}

void TObslugaSchowkaBazowa::WpiszOpcKopiowDoMenu(const QString& adres, TQVPopupMenu& menu) {
    TKonfKopiowDlaGrida* konf = KonfGrida(adres, false);
    if (konf && PrzedPopupKonfSchowka) PrzedPopupKonfSchowka(*konf);
    RozpakujOpcjeDoMenu(konf, menu);
}

QAction* TObslugaSchowkaBazowa::DajMenuKopiowania(const TQVPopupMenu& menu) {
    QAction* pozycja = ZnajdzPozycjeMenu(menu, u"Kopiuj do schowka ..."_s);
    return pozycja ? pozycja : ZnajdzPozycjeMenuPoNazwie(menu, u"KopiujDoSchowka"_s);
}

// The handler of an item may be running, so it ends later.
static void UsunPozycjeUslugi(QMenu& podmenu) {
    for (QAction* pozycja : podmenu.actions()) {
        if (!pozycja->property(PozycjaUslugi).toBool()) continue;
        podmenu.removeAction(pozycja);
        pozycja->deleteLater();
    }
}

void TObslugaSchowkaBazowa::RozpakujOpcjeDoMenu(TKonfKopiowDlaGrida* konfGrida, TQVPopupMenu& menu) {
    const QString nazwa = u"KopiujDoSchowka"_s;
    const TObslugaPozycji inneDane = Metoda<&TObslugaSchowkaBazowa::KlikInneDane>(this);
    QAction* kopiuj = DajMenuKopiowania(menu);
    if (!kopiuj) kopiuj = DodajPozycjeMenu(menu, nazwa, {}, inneDane);
    if (!kopiuj->objectName().endsWith(nazwa)) kopiuj->setObjectName(menu.objectName() + u'_' + nazwa);
    kopiuj->setText(DajNazweKopiujDoSchowka());
    QMenu* podmenu = kopiuj->menu() ? kopiuj->menu() : menu.findChild<QMenu*>(nazwa);
    if (!podmenu) (podmenu = new QMenu(&menu))->setObjectName(nazwa);
    UsunPozycjeUslugi(*podmenu);

    QAction* pierwszaObca = podmenu->actions().value(0);
    const auto wstaw = [&](const QString& koncowka, const QString& napis, const TObslugaPozycji& onClick) {
        if (onClick && ZnajdzPozycjeMenu(*podmenu, napis)) return false;
        QAction* pozycja = DodajPozycjeMenu(*podmenu, koncowka, napis, onClick);
        pozycja->setSeparator(!onClick);
        pozycja->setProperty(PozycjaUslugi, true);
        if (pierwszaObca) podmenu->insertAction(pierwszaObca, pozycja);
        return true;
    };
    int ileOpcji = 0;
    const auto wstawOpcje = [&](TKonfKopiowania& opcja) {
        const QString napis = JestPusty(opcja.NazwaOpcji()) ? u'[' + opcja.GUIDOpcji() + u']' : opcja.NazwaOpcji();
        ileOpcji += wstaw(u"Opcja"_s + QString::number(ileOpcji + 1), napis,
            [this, zywa = std::make_shared<TPoleRefObiektu>(&opcja)](
                QAction& pozycja) { KlikOpcje(pozycja, Jako<TKonfKopiowania>(zywa->Wartosc())); });
    };
    if (konfGrida) {
        for (TKonfKopiowania& opcja : konfGrida->KonfKopiow())
            wstawOpcje(opcja);
        for (TKonfKopiowania& opcja : konfGrida->KonfCudze())
            wstawOpcje(opcja);
    }
    const bool zPodmenu = ileOpcji > 0 || PrzedEdycjaKonfiguracjiSchowka;
    if (zPodmenu) {
        wstaw(u"InneDane"_s, NapisInneDane.toString(), inneDane);
        wstaw(u"PrzedKonfOpcje"_s, {}, {});
        wstaw(u"KonfOpcje"_s, NapisKonfiguruj.toString(), Metoda<&TObslugaSchowkaBazowa::KlikKonfOpcje>(this));
    }
    kopiuj->setMenu(podmenu->isEmpty() ? nullptr : podmenu);
    kopiuj->setShortcut(zPodmenu ? QKeySequence() : QKeySequence(u"Ctrl+Shift+C"_s));
}

void TObslugaSchowkaBazowa::OnDoSchowka(QWidget& grid) {
    const TQVPopupMenu* menu = DajPopupGrida(&grid);
    const QAction* kopiuj = menu ? DajMenuKopiowania(*menu) : nullptr;
    if (!kopiuj) return;
    QMenu* podmenu = kopiuj->menu();
    if (!podmenu) return KliknietoInneDane(&grid);
    const QSize polowa = podmenu->sizeHint() / 2;
    podmenu->popup(grid.mapToGlobal(grid.rect().center()) - QPoint(polowa.width(), polowa.height()));
}

// ---- Its items. The grid may end while a window is open.

void TObslugaSchowkaBazowa::KlikInneDane(QAction& pozycja) { KliknietoInneDane(GridPozycji(pozycja)); }

void TObslugaSchowkaBazowa::KliknietoInneDane(QWidget* grid) {
    constexpr int wszystkieFlagi = -1;
    const QPointer<QWidget> zywy = grid;
    TOpcjeKopiowDlaGrida opcje;
    WczytajDaneGrida(grid, opcje);
    opcje.SetZapiszKonf(false);
    if (!opcje.EdytujDane() || !zywy) return;
    if (!opcje.ZapiszKonf()) return KopiujDoSchowka(grid, &opcje);
    if (DopiszOpcjeKopiow(*grid, opcje))
        Podpowiedz(u"W schowku nie umieszczono żadnych danych\rze względu na dopisanie nowej opcji do menu.\r"
                   "Aby pobrać dane do schowka użyj utworzonej opcji."_s,
            320, u"{3C1F6A27-58D4-4B09-A7E3-91D20F6B8C45}"_s, wszystkieFlagi, 4);
}

bool TObslugaSchowkaBazowa::DopiszOpcjeKopiow(QWidget& grid, TOpcjeKopiowDlaGrida& opcje) {
    const QString adres = DajPelnaNazweKomponentu(grid);
    const QPointer<TQVPopupMenu> menu = DajPopupGrida(&grid);
    TKonfKopiowDlaGrida* konf = KonfGrida(adres, false);
    QString nazwa = opcje.NazwaOpcji();
    if (!PodajNazweOpcjiKopiow(nazwa, konf ? &konf->KonfKopiow() : nullptr)) return false;
    opcje.SetNazwaOpcji(nazwa);
    konf = KonfGrida(adres, true);
    konf->KonfKopiow().Dodaj().KopiujDane(opcje);
    if (menu) RozpakujOpcjeDoMenu(konf, *menu);
    return true;
}

bool PodajNazweOpcjiKopiow(QString& nazwa, const TListaKonfKopiowaniaUzyt* wlasne) {
    while (ZapytajOTekst(u"Nazwa opcji w menu"_s, u"Nazwa opcji"_s, nazwa)) {
        if (JestPusty(nazwa) || PrzytnijTekst(nazwa) == u"&") {
            PokazKomunikatOK(u"Nazwa opcji nie może być pusta - popraw!"_s, mtCustom);
        } else if (nazwa == NapisInneDane || nazwa == NapisKonfiguruj) {
            PokazKomunikatOK(u"Ta nazwa jest zastrzeżona - wpisz inną!"_s, mtCustom);
        } else if (wlasne && wlasne->JestObiekt({TKonfKopiowania::nrNazwaOpcji}, {nazwa})) {
            PokazKomunikatOK(u"Taka opcja jest już używana - wpisz inną nazwę!"_s, mtCustom);
        } else {
            return true;
        }
    }
    return false;
}

void TObslugaSchowkaBazowa::KlikOpcje(QAction& pozycja, TKonfKopiowania* opcja) {
    if (opcja && opcja->GetMaWartosc(TKonfKopiowania::nrKtoreWiersze))
        return KopiujDoSchowka(GridPozycji(pozycja), opcja);
    PokazKomunikatOK(u"Ta opcja nie jest w tej chwili dostępna,\rale może zostanie ponownie udostępniona.\r"
                     "Spróbuj za jakiś czas lub usuń ją w konfiguracji."_s,
        mtInformation);
}

void TObslugaSchowkaBazowa::KlikKonfOpcje(QAction& pozycja) {
    QWidget* grid = GridPozycji(pozycja);
    TOpcjeKopiowDlaGrida opcje;
    WczytajDaneGrida(grid, opcje);
    const QPointer<TQVPopupMenu> menu = DajPopupGrida(grid);
    TKonfKopiowDlaGrida* konf = KonfGrida(DajPelnaNazweKomponentu(*grid), bool(PrzedEdycjaKonfiguracjiSchowka));
    if (!konf) return;
    if (PrzedEdycjaKonfiguracjiSchowka) PrzedEdycjaKonfiguracjiSchowka(*konf);
    if (!konf->EdytujDane(&opcje)) {
        if (PoAnulowaniuEdycjiKonfSchowka) PoAnulowaniuEdycjiKonfSchowka(*konf);
        return;
    }
    if (menu) RozpakujOpcjeDoMenu(konf, *menu);
    if (PoEdycjiKonfiguracjiSchowka) PoEdycjiKonfiguracjiSchowka(*konf);
    if (konf->KonfKopiow().ListaPusta() && konf->KonfCudze().ListaPusta())
        DajKonfigKopiowDoSchowka().KonfGridow().UsunTenObiekt(*konf);
}

// ---- CSV files.

void TObslugaSchowkaBazowa::ZClipboardDoCSV(bool otworzPoSkop) {
    TekstDoCSV(DajSchowek().GetAsWideText(), otworzPoSkop);
}

void TObslugaSchowkaBazowa::TekstDoCSV(const QString& tekst, bool otworzPoSkop) {
    TSaveDialog okno;
    okno.DefaultExt = u"csv"_s;
    okno.Filter = u"Pliki csv (*.csv)|*.csv|Wszystkie pliki (*.*)|*.*"_s;
    okno.FileName = u"DaneZeSchowka.csv"_s;
    okno.OverwritePrompt = true;
    if (!okno.Execute()) return;
    const QByteArray bajty = tekst.isEmpty() ? QByteArray() : (QChar(QChar::ByteOrderMark) + tekst).toUtf8();
    if (QString blad; !ZapiszDoPliku(bajty, okno.FileName, blad)) {
        PokazKomunikatFmt(
            u"Uwaga!\rPlik %s jest otwarty przez inny program\rlub nie masz uprawnień wymaganych do jego zapisu.",
            {TekstDoslowny(okno.FileName)}, mtWarning);
    } else if (otworzPoSkop) {
        Pulpit().Otworz(okno.FileName);
    }
}

// ---- The service of list grids.

TObslugaSchowkaQVListGrid::TObslugaSchowkaQVListGrid() {
    TQVListGrid::UslugaSchowka() = {
        Metoda<&TObslugaSchowkaBazowa::OnDajPopup>(this), Metoda<&TObslugaSchowkaBazowa::OnDoSchowka>(this)};
}

TObslugaSchowkaQVListGrid::~TObslugaSchowkaQVListGrid() {
    auto& [dajPopup, doSchowka] = TQVListGrid::UslugaSchowka();
    if (dajPopup == Metoda<&TObslugaSchowkaBazowa::OnDajPopup>(this)) dajPopup = {};
    if (doSchowka == Metoda<&TObslugaSchowkaBazowa::OnDoSchowka>(this)) doSchowka = {};
}

void TObslugaSchowkaQVListGrid::WczytajDaneGrida(QWidget* kontrolka, TOpcjeKopiowDlaGrida& opcje) {
    const auto* grid = qobject_cast<TQVListGrid*>(kontrolka);
    if (!grid)
        ZglosBladFmt(u"niewłaściwe użycie %s: popup menu grida przypięto do %s",
            {u"TObslugaSchowkaQVListGrid",
                kontrolka ? QString(kontrolka->objectName() + u':' + NazwaKlasyKontrolki(*kontrolka)) : u"nil"_s});
    opcje.KolumnyGrida().ZerujDane();
    for (const TQVLGColumn& kolumna : grid->Columns()) {
        TDaneKolumny& dane = opcje.KolumnyGrida().Dodaj();
        dane.SetNazPola(kolumna.FieldName());
        dane.SetOpisKol(kolumna.GetDisplayName());
    }
    opcje.SetJestGrupow(grid->SaKolumnyGrupuj());
    if (grid->SaZaznaczone()) opcje.SetKtoreWiersze(kwZaznaczone);
}

TQVPopupMenu* TObslugaSchowkaQVListGrid::DajPopupGrida(QWidget* grid) {
    return JakoKontrolka(grid) ? JakoKontrolka(grid)->PopupMenu.data() : nullptr;
}

std::vector<int> TObslugaSchowkaQVListGrid::DajNumeryKolumn(const TListaDaneKolumny& kolumny, const TQVListGrid& grid) {
    std::vector<int> numery;
    for (const TDaneKolumny& dane : kolumny)
        if (const TQVLGColumn* kolumna = grid.ColByFieldName(dane.NazPola())) numery.push_back(kolumna->Index());
    return numery;
}

// Rows that a filter hides stay selected, but are not copied.
static bool SaZaznaczoneWWidoku(const TQVListGrid& grid) {
    if (grid.SaKolumnyGrupuj()) return grid.DaneGrupow().ZawieraObiekty(grid.SelectedRows());
    for (int wiersz = grid.FixedRows(); const TObiektBazowy* element = grid.DefGetObiekt(wiersz); ++wiersz)
        if (grid.GetObjectSelected(element)) return true;
    return false;
}

void TObslugaSchowkaQVListGrid::KopiujDoSchowka(QWidget* kontrolka, TKonfKopiowania* konf) {
    constexpr int flagiBraku = 0x7000'0000, flagiKopii = 0x0001'0000;
    auto* grid = qobject_cast<TQVListGrid*>(kontrolka);
    if (!grid || !konf) return;
    bool mozna = true;
    if (grid->OnMoznaDoSchowka) grid->OnMoznaDoSchowka(*grid, mozna, false);
    if (!mozna) return;
    if (konf->KtoreWiersze() == kwZaznaczone && !SaZaznaczoneWWidoku(*grid))
        return Podpowiedz(u"Brak zaznaczonych wierszy w tabeli.\rZaznacz wybrane wiersze spacją\ri spróbuj ponownie."_s,
            300, {}, flagiBraku, 3);
    const std::vector<int> kolumny = DajNumeryKolumn(konf->CoKopiowac(), *grid);
    if (konf->GdzieKopiowac() == gkArkusz)
        return EksportujGridDoExcela(*grid, konf->KtoreWiersze(), konf->OtworzPoSkop(), konf->BezNazwKolumn(), kolumny,
            konf->ZNaglowGrup(), konf->Jako1Wiersz());
    const std::optional<QString> tekst = grid->DaneDoSchowka(konf->KtoreWiersze(), konf->BezNazwKolumn(), kolumny,
        konf->GdzieKopiowac(), konf->ZNaglowGrup(), konf->Jako1Wiersz(), konf->Separator());
    if (!tekst) {
        PokazBrakKopii(konf->Jako1Wiersz() && kolumny.size() > 1);
    } else if (konf->GdzieKopiowac() == gkCSV) {
        TekstDoCSV(*tekst, konf->OtworzPoSkop());
    } else if (konf->GdzieKopiowac() == gkSchowek) {
        Podpowiedz(
            u"Dane umieszczono w schowku Windows."_s, 300, u"{8E52B0D9-1A7C-4F36-B4D8-6C03E9A7F211}"_s, flagiKopii, 3);
    }
}

// ---- The start.

static TObslugaSchowkaQVListGrid* Obsluga = nullptr;

TObslugaSchowkaQVListGrid* ObslugaSchowka() { return Obsluga; }

void InicjujObslugeSchowka() {
    Obsluga = new TObslugaSchowkaQVListGrid;
    JadroKlas().RejestrujFunEdycji(TOpcjeKopiowDlaGrida::KlasaStat(), EdytujOpcjeKopiowania);
    JadroKlas().RejestrujFunEdycji(TKonfKopiowDlaGrida::KlasaStat(), EdytujKonfKopiowDlaGrida);
}

void ZwolnijObslugeSchowka() {
    JadroKlas().RejestrujFunEdycji(TOpcjeKopiowDlaGrida::KlasaStat(), {});
    JadroKlas().RejestrujFunEdycji(TKonfKopiowDlaGrida::KlasaStat(), {});
    delete std::exchange(Obsluga, nullptr);
}
