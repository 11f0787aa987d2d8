// The menus of the grid, of its header and of its summary rows.
#include "gui/grid/count_panel.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"
#include "gui/kit/application.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/menus.h"

static QAction* Pozycja(const QMenu& menu, const QString& nazwa) {
    return ZnajdzPozycjeMenuPoNazwie(menu, u'_' + nazwa);
}

static void Ustaw(QAction* pozycja, bool widoczna, bool dostepna = true) {
    if (!pozycja) return;
    pozycja->setVisible(widoczna);
    pozycja->setEnabled(widoczna && dostepna);
}

static void UstawPtaszek(QAction* pozycja, bool widoczna, bool zaznaczona) {
    Ustaw(pozycja, widoczna);
    pozycja->setCheckable(true);
    pozycja->setChecked(zaznaczona);
}

static TQVPopupMenu* NoweMenu(TQVListGrid& grid, const QString& nazwa) {
    auto* menu = new TQVPopupMenu(&grid);
    menu->setObjectName(nazwa);
    return menu;
}

TQVPopupMenu* TQVListGrid::GetPopupMenu() {
    if (!FPopupMyszka) return &DajMenuGrida();
    return FClickedArea == caFooter ? DajMenuStopki() : &DajMenuKolumn();
}

// ---- The grid's menu. A form's menu may serve several grids.

namespace {

struct TPozycjaMenuGrida {
    QStringView Nazwa, Napis, Skrot;
    void (*Wykonaj)(TQVListGrid&) = nullptr;
    bool (*Dostepna)(TQVListGrid&) = nullptr;
    bool TylkoZGrupami = false;
};

bool JestCoZwinac(TQVListGrid& grid) {
    const auto* grupa = Jako<TGrupaWierszy>(grid.CurGridItem());
    return grupa ? grupa->Nadgrupa() != &grid.DaneGrupow() : grid.JestBiezObiekt();
}

// Under a filter the count alone does not tell: the selected rows may be the hidden ones.
bool JestCoZaznaczyc(TQVListGrid& grid) {
    if (!grid.DispLista()) return false;
    if (grid.IleRekordow() != grid.SelectedRows().GetIleObiektow()) return true;
    if (!grid.Filtered()) return false;
    TListaWskObiektow grupowane;
    for (const TObiektBazowy& obiekt : *grid.ListaRobocza(grupowane))
        if (!grid.GetObjectSelected(&obiekt)) return true;
    return false;
}

bool SaWybrane(TQVListGrid& grid) { return grid.SaZaznaczone(); }

constexpr TPozycjaMenuGrida MenuGrup[] = {
    {u"ZwinBiez", u"Zwiń bieżącą", u"Shift+Backspace", [](TQVListGrid& g) { g.ZwinBiezaca(); }, JestCoZwinac, true},
    {u"ZwinWszyst", u"Zwiń wszystkie", u"Ctrl+Shift+Left", [](TQVListGrid& g) { g.ZwinWszystkie(); },
        [](TQVListGrid& g) { return g.DaneGrupow().SaOtwarteGrupy(); }, true},
    {u"RozwinWszyst", u"Rozwiń wszystkie", u"Ctrl+Shift+Right", [](TQVListGrid& g) { g.RozwinWszystkie(); },
        [](TQVListGrid& g) { return g.DaneGrupow().SaZamknieteGrupy(); }, true},
};

constexpr TPozycjaMenuGrida MenuZaznaczania[] = {
    {u"ZaznaczWszyst", u"Zaznacz wszystkie", u"Ctrl+A", [](TQVListGrid& g) { g.ZaznaczWszystkie(); }, JestCoZaznaczyc},
    {u"AnulujWszyst", u"Anuluj zaznaczenie", u"Ctrl+Shift+A", [](TQVListGrid& g) { g.AnulujWszystkie(); }, SaWybrane},
    {u"ZaznaczGrupe", u"Zaznacz wiersze w grupie", u"Ctrl+G", [](TQVListGrid& g) { g.ZaznaczGrupe(); },
        [](TQVListGrid& g) { return !g.CalaGrupaZaznaczona(); }, true},
    {u"AnulujGrupe", u"Anuluj zaznacz. w grupie", u"Ctrl+Shift+G", [](TQVListGrid& g) { g.AnulujGrupe(); },
        [](TQVListGrid& g) { return g.SaZaznaczWGrupie(); }, true},
    {u"PoprzZaznacz", u"Poprzedni zaznaczony", u"Ctrl+Shift+Up", [](TQVListGrid& g) { g.KolejnyZaznaczony(true); },
        SaWybrane},
    {u"NastZaznacz", u"Następny zaznaczony", u"Ctrl+Shift+Down", [](TQVListGrid& g) { g.KolejnyZaznaczony(false); },
        SaWybrane},
};

// The handler serves the grid for which the menu has opened.
TObslugaPozycji DlaGridaZMenu(TQVListGrid& grid, void (*akcja)(TQVListGrid&)) {
    return [menu = grid.PopupMenu, tworca = QPointer(&grid), akcja](QAction&) {
        auto* zMenu = menu ? qobject_cast<TQVListGrid*>(menu->PopupComponent) : nullptr;
        if (zMenu || tworca) akcja(zMenu ? *zMenu : *tworca);
    };
}

void OdswiezPodmenu(TQVListGrid& grid, const QString& nazwa, const QString& napis, bool widoczne,
    std::span<const TPozycjaMenuGrida> pozycje) {
    QAction* naglowek = ZnajdzPozycjeMenu(*grid.PopupMenu, napis);
    if (!naglowek) naglowek = DodajPodmenu(*grid.PopupMenu, nazwa, napis)->menuAction();
    if (!naglowek->menu()) naglowek->setMenu(new QMenu(grid.PopupMenu));
    QMenu& podmenu = *naglowek->menu();
    Ustaw(naglowek, widoczne);
    for (const TPozycjaMenuGrida& opis : pozycje) {
        if (&opis == MenuZaznaczania && !ZnajdzPozycjeMenu(podmenu, opis.Napis.toString())) podmenu.addSeparator();
        QAction* pozycja = DajLubDodajPozycjeMenu(podmenu, opis.Nazwa.toString(), opis.Napis.toString(),
            DlaGridaZMenu(grid, opis.Wykonaj), opis.Skrot.toString());
        const bool widoczna = widoczne && (!opis.TylkoZGrupami || grid.SaKolumnyGrupuj());
        Ustaw(pozycja, widoczna, widoczna && opis.Dostepna(grid));
    }
}

QAction* PozycjaZeSkrotem(const QMenu& menu, const QKeySequence& skrot, bool tylkoDostepna) {
    for (QAction* pozycja : menu.actions()) {
        if (tylkoDostepna && !pozycja->isEnabled()) continue;
        if (!pozycja->menu() && pozycja->shortcuts().contains(skrot)) return pozycja;
        if (QAction* nizej = pozycja->menu() ? PozycjaZeSkrotem(*pozycja->menu(), skrot, tylkoDostepna) : nullptr)
            return nizej;
    }
    return nullptr;
}

}  // namespace

TQVPopupMenu& TQVListGrid::DajMenuGrida() {
    if (!PopupMenu) PopupMenu = NoweMenu(*this, u"pmGrida"_s);
    TQVPopupMenu& menu = *PopupMenu;
    FPopupGrida = &menu;
    menu.PopupComponent = this;
    if (!ZnajdzPozycjeMenu(menu, u"Grupy..."_s)) menu.addSeparator();
    OdswiezPodmenu(*this, u"Grupy"_s, u"Grupy..."_s, SaKolumnyGrupuj(), MenuGrup);
    OdswiezPodmenu(*this, u"Zaznaczanie"_s, u"Zaznaczanie..."_s, FLGOptions.testFlag(lgRowSelecting), MenuZaznaczania);
    if (UslugaSchowka().OnDajPopup) UslugaSchowka().OnDajPopup(*this);
    QAction* kopiuj = ZnajdzPozycjeMenuPoNazwie(menu, u"KopiujDoSchowka"_s);
    if (!kopiuj && !UslugaSchowka().OnDajPopup)
        kopiuj = DajLubDodajPozycjeMenu(menu, u"KopiujDoSchowka"_s, u"Kopiuj do schowka ..."_s,
            DlaGridaZMenu(*this, [](TQVListGrid& g) { g.KopiujDaneDoSchowka(false); }), u"Ctrl+Shift+C"_s);
    Ustaw(kopiuj, true, DispLista() && !DispLista()->ListaPusta());
    return menu;
}

// Qt gives a closed menu no shortcuts, and would not bring its items up to date first.
bool TQVListGrid::WykonajSkrotMenu(const QKeyEvent& klawisz) {
    const int kod = klawisz.key() == Qt::Key_Enter ? int(Qt::Key_Return) : klawisz.key();
    const QKeySequence skrot(QKeyCombination(klawisz.modifiers() & ~Qt::KeypadModifier, Qt::Key(kod)));
    QAction* pozycja = nullptr;
    WykonajWOknie([&] {
        if (!PopupMenu || FPopupGrida != PopupMenu) DajMenuGrida();
        if (PozycjaZeSkrotem(*PopupMenu, skrot, false)) pozycja = PozycjaZeSkrotem(DajMenuGrida(), skrot, true);
    });
    if (pozycja) pozycja->trigger();
    return pozycja;
}

// ---- The menu of the header and of the group bar.

void TQVListGrid::DodajPozycjeKolumny(
    QMenu& menu, const QString& nazwa, const QString& napis, const std::function<void(TQVLGColumn&)>& akcja) {
    DodajPozycjeMenu(menu, nazwa, napis, [this, akcja](QAction&) {
        if (TQVLGColumn* kolumna = FColumns.KolumnaLubNic(FKliknietaKol)) akcja(*kolumna);
    });
}

TQVPopupMenu& TQVListGrid::DajMenuKolumn() {
    if (FMenuKolumn) return *FMenuKolumn;
    TQVPopupMenu& menu = *(FMenuKolumn = NoweMenu(*this, u"pmKolumn"_s));
    menu.OnPopup = Metoda<&TQVListGrid::PrzedMenuKolumn>(this);
    const auto kolumny = std::bind_front(&TQVListGrid::DodajPozycjeKolumny, this, std::ref(menu));
    const auto grida = [&](const QString& nazwa, const QString& napis, const std::function<void()>& akcja) {
        DodajPozycjeMenu(menu, nazwa, napis, [akcja](QAction&) { akcja(); });
    };
    kolumny(u"SortujRosn"_s, u"Sortuj rosnąco"_s, [](TQVLGColumn& k) { k.SetSortType(stAscending); });
    kolumny(u"SortujMalej"_s, u"Sortuj malejąco"_s, [](TQVLGColumn& k) { k.SetSortType(stDescending); });
    kolumny(u"UsunPosrtow"_s, u"Usuń posortowanie"_s, [](TQVLGColumn& k) { k.SetSortType(stNotSorted); });
    grida(u"BlokZmienSort"_s, u"Blokada zmiany sortowania"_s, [this] { BlokadaZmianySort = !BlokadaZmianySort; });
    menu.addSeparator();
    grida(u"WybKolTab"_s, u"Wybór kolumn tabeli..."_s, [this] { WybierzKolTabelki(); });
    kolumny(u"UkryjKol"_s, u"Ukryj tę kolumnę"_s, [this](TQVLGColumn& k) { UkryjKolumne(k); });
    grida(u"PrzywDefKol"_s, u"Przywróć domyślne ustaw. kolumn..."_s, [this] {
        const QString pytanie =
            u"Czy na pewno chcesz przywrócić domyślną\rkolejność, szerokość i posortowanie kolumn?"_s;
        if (PokazKomunikatTyp(pytanie, mtConfirmation, {mbYes, mbNo}) == mrYes) PrzywrocDefKolumny();
    });
    menu.addSeparator();
    kolumny(u"GrupujWgKol"_s, u"Grupuj wg tej kolumny"_s, [this](TQVLGColumn& k) {
        AddGroupingCol(&k);
        SetGroupBarVisible(true);
    });
    kolumny(u"UsunZGrupow"_s, u"Usuń z grupowania"_s, [this](TQVLGColumn& k) { DeleteGroupingCol(&k); });
    grida(u"WybKolGrup"_s, u"Wybór kolumn grupowania..."_s, [this] { WybierzKolGrupowania(); });
    grida(u"PanelGrupow"_s, u"Panel grupowania"_s, [this] { SetGroupBarVisible(!FGroupBarVisible); });
    menu.addSeparator();
    grida(u"Stopka"_s, u"Podsumowanie tabeli"_s, [this] {
        SetFooter(!FFooter);
        if (FFooter) UstawDefAgregatyGdyBrak(true);
    });
    grida(u"StopkaOtwGrup"_s, u"Podsumowania otwartych grup"_s, [this] {
        if (FAlwaysFooters) return SetAlwaysFooters(false);
        SetGroupFooters(!FGroupFooters);
        if (FGroupFooters) UstawDefAgregatyGdyBrak(true);
    });
    grida(u"StopkaZamkGrup"_s, u"Podsumowania zamkniętych grup"_s, [this] {
        FGroupFooters = !FAlwaysFooters;
        SetAlwaysFooters(!FAlwaysFooters);
        if (!FAlwaysFooters) return;
        UstawDefAgregatyGdyBrak(true);
        DopasujKolumny(true);
    });
    menu.addSeparator();
    kolumny(u"DopasujKol"_s, u"Dopasuj tę kolumnę"_s, [this](TQVLGColumn& k) { DopasujKolumne(k, false); });
    grida(u"DopasujWsz"_s, u"Dopasuj wszystkie kolumny"_s, [this] { DopasujKolumny(false); });
    return menu;
}

void TQVListGrid::PrzedMenuKolumn(TQVPopupMenu& menu) {
    const TQVLGColumn* kolumna = FColumns.KolumnaLubNic(FKliknietaKol);
    const bool naNaglowku = kolumna && FClickedArea == caFixed;
    const bool sortuje = kolumna && FLGOptions.testFlag(lgSortingOnOff);
    const TQVLGSortType kierunek = kolumna ? kolumna->SortType() : stNotSorted;
    Ustaw(Pozycja(menu, u"SortujRosn"_s), sortuje, kierunek != stAscending);
    Ustaw(Pozycja(menu, u"SortujMalej"_s), sortuje, kierunek != stDescending);
    Ustaw(Pozycja(menu, u"UsunPosrtow"_s), sortuje, kierunek != stNotSorted);
    UstawPtaszek(Pozycja(menu, u"BlokZmienSort"_s), sortuje, BlokadaZmianySort);

    const bool ukrywa = FLGOptions.testFlag(lgColumnsOnOff);
    Ustaw(Pozycja(menu, u"WybKolTab"_s), ukrywa);
    Ustaw(Pozycja(menu, u"UkryjKol"_s), ukrywa && naNaglowku);
    Ustaw(Pozycja(menu, u"PrzywDefKol"_s), ukrywa || Options().testAnyFlags(goColSizing | goColMoving));

    const bool grupuje = FLGOptions.testFlag(lgGroupingOnOff);
    const bool wGrupowaniu = kolumna && FindGroupingCol(kolumna);
    const bool doGrupowania = grupuje && naNaglowku && !wGrupowaniu;
    Ustaw(Pozycja(menu, u"GrupujWgKol"_s), doGrupowania, doGrupowania && MoznaGrupowacPoKol(FKliknietaKol));
    Ustaw(Pozycja(menu, u"UsunZGrupow"_s), grupuje && wGrupowaniu);
    Ustaw(Pozycja(menu, u"WybKolGrup"_s), grupuje);
    UstawPtaszek(Pozycja(menu, u"PanelGrupow"_s), grupuje, FGroupBarVisible);

    const bool sumuje = FLGOptions.testFlag(lgSummaryOnOff);
    UstawPtaszek(Pozycja(menu, u"Stopka"_s), sumuje, FFooter);
    UstawPtaszek(Pozycja(menu, u"StopkaOtwGrup"_s), sumuje && grupuje, FGroupFooters && !FAlwaysFooters);
    UstawPtaszek(Pozycja(menu, u"StopkaZamkGrup"_s), sumuje && grupuje, FAlwaysFooters);

    Ustaw(Pozycja(menu, u"DopasujKol"_s), naNaglowku && Options().testFlag(goColSizing));
    Ustaw(Pozycja(menu, u"DopasujWsz"_s), Options().testFlag(goColSizing));
}

// ---- The menu of a summary row.

constexpr std::pair<TQVLGSummaryType, QStringView> RodzajeSumWMenu[] = {{suSum, u"Suma"}, {suMin, u"Minimum"},
    {suMax, u"Maksimum"}, {suAvg, u"Średnia"}, {suNotNull, u"Ile niepustych"}, {suNull, u"Ile pustych"},
    {suVariety, u"Ile różnych"}, {suMostFreq, u"Najczęstszy"}, {suLeastFreq, u"Najrzadszy"}, {suMedian, u"Mediana"}};

static QString NazwaPozycjiSumy(TQVLGSummaryType rodzaj) { return u"Podsum"_s + NazwaRodzajuSumy(rodzaj); }

TQVPopupMenu* TQVListGrid::DajMenuStopki() {
    if (!FColumns.KolumnaLubNic(FKliknietaKol)) return nullptr;
    if (FMenuStopki) return FMenuStopki;
    TQVPopupMenu& menu = *(FMenuStopki = NoweMenu(*this, u"pmStopki"_s));
    menu.OnPopup = Metoda<&TQVListGrid::PrzedMenuStopki>(this);
    DodajPozycjeKolumny(menu, u"PodsumKopiuj"_s, u"Kopiuj do schowka"_s, [this](TQVLGColumn& k) {
        if (auto* sumy = Jako<TWierszSum>(FClickedFooter.Wartosc()))
            DajSchowek().SetAsWideText(DajTrescAgregatu(k, *sumy));
    });
    DodajPozycjeKolumny(
        menu, u"PodsumDopasuj"_s, u"Dopasuj tę kolumnę"_s, [this](TQVLGColumn& k) { DopasujKolumne(k, false); });
    DodajPozycjeKolumny(menu, u"PodsumNone"_s, u"Usuń podsumowanie"_s, [this](TQVLGColumn& k) {
        k.SetSummaryType(suNone);
        if (PnlLiczbaRek()) PnlLiczbaRek()->UkryjRamke();
    });
    DodajPozycjeMenu(menu, u"PodsumTytuly"_s, u"Pokazuj tytuły podsumowań"_s,
        [this](QAction&) { SetShowSumTitles(!FShowSumTitles); });
    for (const auto& opis : RodzajeSumWMenu) {
        const TQVLGSummaryType rodzaj = opis.first;
        if (rodzaj == suSum || rodzaj == suNotNull || rodzaj == suMostFreq) menu.addSeparator();
        DodajPozycjeKolumny(menu, NazwaPozycjiSumy(rodzaj), opis.second.toString(),
            [rodzaj](TQVLGColumn& k) { k.SetSummaryType(rodzaj); });
        menu.actions().constLast()->setIcon(ObrazekSumy(rodzaj));
    }
    return &menu;
}

void TQVListGrid::PrzedMenuStopki(TQVPopupMenu& menu) {
    TQVLGColumn* kolumna = FColumns.KolumnaLubNic(FKliknietaKol);
    const TQVLGSummaryType obecny = kolumna ? kolumna->SummaryType() : suNone;
    const TQVLGSummaryTypes dostepne = kolumna ? DajDostepneAgregaty(*kolumna) : TQVLGSummaryTypes();
    for (const QString& nazwa : {u"PodsumKopiuj"_s, u"PodsumDopasuj"_s, u"PodsumNone"_s})
        Ustaw(Pozycja(menu, nazwa), obecny != suNone);
    UstawPtaszek(Pozycja(menu, u"PodsumTytuly"_s), true, FShowSumTitles);
    for (const auto& [rodzaj, napis] : RodzajeSumWMenu)
        Ustaw(Pozycja(menu, NazwaPozycjiSumy(rodzaj)), dostepne.contains(rodzaj));
    menu.setDefaultAction(obecny == suNone ? nullptr : Pozycja(menu, NazwaPozycjiSumy(obecny)));
}
