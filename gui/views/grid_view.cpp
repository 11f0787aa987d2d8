/*
 * Joins a list of objects to a grid and keeps the two in step. ZmienWidok fills the list through a
 * filter and then rebuilds the grid; OdswiezWidok notes the current object and its pixel position
 * first, and looks the object up again afterwards. Events of the grid come back to handlers here:
 * a change of row starts the timer for the details, and a change of sorting reloads when the
 * database has a part in it. The program's row limit is a static value that the views share, while
 * the flag that applies it belongs to the single view.
 */
#include "gui/views/grid_view.h"
#include "base/records/view_data.h"
#include "gui/controls/plain.h"
#include "gui/controls/standard.h"
#include "gui/kit/application.h"
#include "gui/kit/cursor.h"
#include "gui/kit/layout.h"
#include "gui/views/row_choice.h"
#include "persistence/mapping/mapper.h"
#include "services/interfaces/program_config.h"
#include <QAbstractEventDispatcher>
#include <QScopedValueRollback>

// Kept apart from 0, which a read can yield: text that is no number becomes 0 through toInt, and 0
// then counts as no limit of the program.
constexpr int LimitNieodczytany = -1;
static int LimitProgramu = LimitNieodczytany;

void ZapomnijLimitWidokow() { LimitProgramu = LimitNieodczytany; }

// ---- Life

TfraWidokBazowa::TfraWidokBazowa(const QString& nazwa, QWidget* rodzic)
    : TfraWidokBazowaBezGrida(nazwa, rodzic), panGrid(Nowa<TQVPanel>(u"panGrid"_s)),
      lgrDokumenty(Nowa<TQVListGrid>(u"lgrDokumenty"_s)), ppmDokumenty(new TQVPopupMenu(this)),
      ActionList(new TQVActionList(this)),
      aOdswiez(DodajAkcje(u"aOdswiez"_s, u"Odśwież"_s, [this] { OdswiezWidok(false, true, BrakIdWidoku); })),
      aSzukajQVOF(
          DodajAkcje(u"aSzukajQVOF"_s, u"Wyszukaj wśród widocznych dokumentów"_s, [this] { aSzukajQVOFExecute(); })),
      timOpozniaczFiltr([this] { timOpozniaczFiltrTimer(); }),
      timOdswiezRamkiDetaili([this] { timOdswiezRamkiDetailiTimer(); }) {
    panGrid->setLayout(BezMarginesow(Kolumna({lgrDokumenty})));
    auto* uklad = new QVBoxLayout;
    uklad->addWidget(panGrid, 1);
    setLayout(BezMarginesow(uklad));
    resize(375, 291);

    ActionList->setObjectName(u"ActionList"_s);
    ppmDokumenty->setObjectName(u"ppmDokumenty"_s);
    ppmDokumenty->addActions({aSzukajQVOF, aOdswiez});
    ppmDokumenty->OnPopup = [this](TQVPopupMenu&) { UpdateActions(); };
    aOdswiez->setShortcut(Qt::Key_F5);
    aOdswiez->installEventFilter(this);
    // Adding the action to the view itself ties F5 to the window of the view; the popup menu is
    // only opened on demand.
    addAction(aOdswiez);
    PodlaczGrid();
    // In a constructor the override of a descendant cannot run yet. The qualified name makes that
    // plain; the descendant's actions get their state at the next call.
    TfraWidokBazowa::UpdateActions();

    // The signal comes each time the event loop is about to wait, so the actions follow the data
    // without a call at every change. With `this` as the context, the connection ends together
    // with the view.
    connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::aboutToBlock, this, [this] {
        try {
            if (isVisible()) UpdateActions();
        } catch (const std::exception& blad) {
            ZglosBladOkna(blad, /*pokaz=*/false);  // a message would bring the program to rest again
        }
    });
}

void TfraWidokBazowa::PodlaczGrid() {
    TQVListGrid& grid = *lgrDokumenty;
    grid.SetColor(clWindow);
    grid.SetOptions(
        goFixedVertLine | goFixedHorzLine | goVertLine | goHorzLine | goRowSelect | goColSizing | goColMoving);
    grid.SetLGOptions(
        lgColumnsOnOff | lgAutoConfig | lgSortingOnOff | lgInternalSorting | lgRowSelecting | lgStoreSorting);
    grid.SetPokazIleRekordow(true);
    grid.PopupMenu = ppmDokumenty;
    grid.OnDblClick = [this](QWidget&, int, int) { lgrDokumentyDblClick(); };
    grid.OnPokazWszystkie = [this](QWidget&) { lgrDokumentyPokazWszystkie(); };
    grid.OnRowChanged = [this](QWidget&, int, int) { lgrDokumentyRowChanged(); };
    grid.OnSortChange = [this](QWidget&) { lgrDokumentySortChange(); };
    grid.OnOgraniczLiczbeRek = [this] { return lgrDokumentyOgraniczLiczbeRek(); };
}

TfraWidokBazowa::~TfraWidokBazowa() {
    BeforeDestruction();
    // The grid ends later, with the widget.
    lgrDokumenty->OnRowChanged = {};
    // These handlers hold `this` and would use members that have ended by then.
    lgrDokumenty->OnSortChange = {};
    lgrDokumenty->OnOgraniczLiczbeRek = {};
}

// The cast is unchecked. It holds because the constructor sets a QVBoxLayout, so a descendant must
// not put a layout of another kind in its place.
QBoxLayout& TfraWidokBazowa::Uklad() const { return static_cast<QBoxLayout&>(*layout()); }

void TfraWidokBazowa::PoUtworzeniu() {
    // One successful read serves the views that follow. Without the configuration interface the
    // value stays unread, and the next view tries again.
    if (LimitProgramu != LimitNieodczytany) return;
    if (const auto konfig = DajInterfejs<IKonfigProgramu>())
        LimitProgramu = konfig->OdczytajParametr(u"KontekstProg.OpcjeWydajnosci.OgraniczDoIlosci"_s).toInt();
}

bool TfraWidokBazowa::PrzygotujInicjacje(TObiektBazowy* obiektSter) {
    const bool wynik = TfraWidokBazowaBezGrida::PrzygotujInicjacje(obiektSter);
    // Set anew at each initialisation, so a request to show all rows lasts until the frame is
    // initialised again.
    FOgraniczIleDok = DajLimitWidoku() > 0;
    aSzukajQVOF->setText(u"Wyszukaj wśród widocznych wierszy"_s);
    return wynik;
}

void TfraWidokBazowa::PodepnijListe() {
    lgrDokumenty->Loaded();  // the user's columns and sorting decide what the first load reads
    lgrDokumenty->SetListaGrida(FListaDokum.get());
    UpdateActions();
}

void TfraWidokBazowa::ZamknijRamke() {
    // Stopped before the base closes the frame, so that no delayed reload fires in the middle of
    // it.
    timOpozniaczFiltr.Stop();
    timOdswiezRamkiDetaili.Stop();
    TfraWidokBazowaBezGrida::ZamknijRamke();
}

// ---- Actions

QAction* TfraWidokBazowa::DodajAkcje(const QString& nazwa, const QString& napis, std::function<void()> wykonaj) {
    QAction* akcja = ActionList->addAction(napis);
    akcja->setObjectName(nazwa);
    connect(akcja, &QAction::triggered, this, [this, akcja, wykonaj = std::move(wykonaj)] {
        WykonajWOknie([&] {
            UpdateActions();
            // The refresh just before may have disabled the action, for example when the list has
            // become empty since the program last came to rest.
            if (akcja->isEnabled()) wykonaj();
        });
    });
    return akcja;
}

void TfraWidokBazowa::UpdateActions() {
    aOdswiez->setEnabled(Zainicjowana());
    aSzukajQVOF->setEnabled(CzySaDane());
}

// Qt runs no shortcut that several views of one window have. F5 belongs to the view with the focus, or else the first.
bool TfraWidokBazowa::eventFilter(QObject* obiekt, QEvent* e) {
    if (obiekt != aOdswiez || e->type() != QEvent::Shortcut || !static_cast<QShortcutEvent*>(e)->isAmbiguous())
        return TfraWidokBazowaBezGrida::eventFilter(obiekt, e);
    QList<TfraWidokBazowa*> widoki;
    // The ancestors of the focused widget come first, from the inside out, so a nested view wins
    // over the one around it. A view can turn up again among the children below, which does no
    // harm, as the first match is taken.
    for (QWidget* w = window()->focusWidget(); w; w = w->parentWidget())
        if (auto* widok = qobject_cast<TfraWidokBazowa*>(w)) widoki += widok;
    widoki += window()->findChildren<TfraWidokBazowa*>();
    // Hidden and uninitialised views are passed over. If none is left, this view's own action is
    // triggered, and a disabled one does nothing.
    const auto wybrany =
        std::ranges::find_if(widoki, [](const TfraWidokBazowa* w) { return w->isVisible() && w->Zainicjowana(); });
    (wybrany == widoki.end() ? this : *wybrany)->aOdswiez->trigger();
    return true;
}

// ---- The row limit

int TfraWidokBazowa::DajOgraniczenieIlosci(int domyslne) {
    // The program's limit replaces a view's own but does not bring one in. With 5 for the program,
    // a view's 3 becomes 5 and its 0 stays 0; with 0 or an unread value for the program, the 3
    // stays.
    return LimitProgramu > 0 && domyslne > 0 ? LimitProgramu : domyslne;
}

void TfraWidokBazowa::UstawLimitFiltra(TQVDaneFiltraBazowe& filtr) {
    if (FOgraniczIleDok && DajLimitWidoku() > 0) filtr.SetMaxIle(DajLimitWidoku());
}

std::optional<TOgraniczenieLiczbyRek> TfraWidokBazowa::lgrDokumentyOgraniczLiczbeRek() const {
    const TListaBazowa* lista = lgrDokumenty->ListaGrida();
    const int limit = FOgraniczIleDok ? DajLimitWidoku() : 0;
    // A list that is exactly as long as the limit counts as cut short, because its length cannot
    // tell whether more rows exist: 8 rows are reported at a limit of 8, but not at 9.
    if (limit <= 0 || !lista || lista->GetIleObiektow() < limit) return {};
    return TOgraniczenieLiczbyRek{limit, u"wierszy"_s, u"wiersze"_s};
}

void TfraWidokBazowa::lgrDokumentyPokazWszystkie() {
    const TZKursorem klepsydra;
    // Must come before the reload, whose filter would otherwise get the limit again. Later
    // refreshes find the flag still off.
    FOgraniczIleDok = false;
    OdswiezWidok(false, true, BrakIdWidoku);
}

// ---- Loading

void TfraWidokBazowa::PrzebudujGrid() {
    lgrDokumenty->RefreshView(FKeepStartXY, FKeepStartXY);
    UpdateActions();
}

bool TfraWidokBazowa::WczytajListe(TListaObiektow& lista, TQVDaneFiltraBazowe& filtr) {
    // Other lists have nothing to do with the grid and go straight to the base.
    if (&lista != lgrDokumenty->ListaGrida()) return TfraWidokBazowaBezGrida::WczytajListe(lista, filtr);
    // The selection refers to rows that the load is about to replace.
    lgrDokumenty->AnulujWszystkie();
    try {
        return TfraWidokBazowaBezGrida::WczytajListe(lista, filtr);
    } catch (...) {
        lista.ZerujDane();  // a part of the rows would pass for all of them
        // The exception keeps the caller from reaching its own PrzebudujGrid, and the grid would
        // go on showing rows that the list no longer has.
        PrzebudujGrid();
        throw;
    }
}

bool TfraWidokBazowa::ZmienWidok(qint16) {
    if (!Zainicjowana() || !FListaDokum) return false;
    const auto filtr = Uslugi().NoweDaneFiltra();
    bool wynik = false;
    if (UstawFiltrWgMastera(*filtr)) {
        UstawKolumnyFiltra(*filtr);
        wynik = WczytajListe(*FListaDokum, *filtr);
    } else {
        // Without an answer from the master the rows of the previous one must not stay, so the
        // list is emptied and the grid rebuilt with nothing in it.
        FListaDokum->ZerujDane();
    }
    PrzebudujGrid();
    return wynik;
}

void TfraWidokBazowa::OdswiezWidok(bool tylkoBiezacyDok, bool ustawNaBiezacym, int id) {
    if (!Zainicjowana() || !FListaDokum) return;
    // Both the identifier and the pixel position are taken before the read, since afterwards the
    // current row may be another one or none.
    const int pokazywany = id == BrakIdWidoku ? DajIdZObiektu() : id;
    const int top = lgrDokumenty->CurGridItem() ? lgrDokumenty->DajBiezPozGrida().PozY : TQVListGrid::GdziekolwiekY;
    if (tylkoBiezacyDok) {
        OdswiezBiezace(ustawNaBiezacym);
    } else {
        // PrzebudujGrid reads this flag to decide whether to keep the scroll position. The
        // rollback restores it even when the load throws.
        const QScopedValueRollback zachowaj(FKeepStartXY, ustawNaBiezacym);
        TfraWidokBazowaBezGrida::OdswiezWidok(tylkoBiezacyDok, ustawNaBiezacym, id);
    }
    if (!ustawNaBiezacym) return;
    // An object asked for by its identifier is read in if the list lacks it. The former current
    // one is merely looked up, so a refresh does not bring back a row that the filter now leaves
    // out.
    if (id > 0) {
        DodajDoListyObiektWgID(id, top);
    } else if (pokazywany > 0) {
        ZnajdzNaLiscieWgId(pokazywany, top);
    }
}

void TfraWidokBazowa::OdswiezBiezace(bool zachowajPozycje) {
    const auto filtr = Uslugi().NoweDaneFiltra();
    PrzygotujFiltrBiezacych(*filtr);
    UstawKolumnyFiltra(*filtr);
    TListaWskObiektow wybrane, usuniete;
    // Runs after an error as well, so that the rows already reread, and the loss of those found
    // missing, are shown before the exception goes on.
    const auto pokaz = [&] {
        // Removal waits for the end of the loop, which still goes through chosen objects of this
        // same list.
        FListaDokum->UsunTeObiekty(usuniete);
        lgrDokumenty->RefreshView(zachowajPozycje, zachowajPozycje);
    };
    try {
        for (TObiektBazowy& obiekt : lgrDokumenty->DajListeWybranych(wybrane, true).OdKonca()) {
            // One filter serves the whole loop; the identifier is what changes from row to row.
            filtr->SetIdWidok(DajIdZObiektu(&obiekt));
            filtr->SetTylkoNaglowek(true);
            const auto swiezy = FListaDokum->TworzElemListy();  // a read that fails would leave the row blank
            if (Uslugi().Wczytaj(swiezy.get(), filtr.get())) {
                obiekt.KopiujDane(*swiezy);
            } else {
                // An object that can no longer be read is taken as gone from the database, and its
                // row leaves the list.
                usuniete.DodajObiekt(obiekt);
            }
        }
    } catch (...) {
        pokaz();
        throw;
    }
    pokaz();
}

// ---- Finding

bool TfraWidokBazowa::ZnajdzNaLiscieWgId(int id, int top) {
    return Zainicjowana() && lgrDokumenty->ZnajdzNaLiscieWgID(Uslugi().DajMetaDok().PoleID(), id, top);
}

bool TfraWidokBazowa::ZnajdzNaLiscieWg(TStale jakiePola, TStale jakieWartosci, int top) {
    return ZnajdzNaLiscieWgPol(*this, jakiePola, jakieWartosci, top);
}

bool TfraWidokBazowa::DodajDoListyObiektWgID(int id, int top) {
    // True means that the row now stands in the grid, whether it was there or has been added.
    // False covers a row hidden by the grid's filter, an identifier that cannot be read and an
    // object that the view turns down.
    if (ZnajdzNaLiscieWgId(id, top)) return true;
    if (!Zainicjowana() || !FListaDokum) return false;
    // One that the grid's filter hides must not come in a second time.
    if (FListaDokum->JestObiekt({Uslugi().DajMetaDok().PoleID()}, {id})) return false;

    const TKlasa* klasa = Uslugi().TypObiektu();
    // The service names the class of the new object; if it names none, the list's own element type
    // is used.
    auto obiekt = Przejmij<TObiekt>((klasa ? *klasa : FListaDokum->TypObiektowListy()).Utworz());
    const auto filtr = Uslugi().NoweDaneFiltra();
    filtr->SetTylkoNaglowek(true);
    filtr->SetIdWidok(id);
    UstawKolumnyFiltra(*filtr);
    // The object is not in the list yet, so a refusal leaves nothing to undo.
    if (!Uslugi().Wczytaj(obiekt.get(), filtr.get()) || !PrzyjmijObiekt(*obiekt)) return false;
    const TPoleRefObiektu dodany(&FListaDokum->DodajObiekt(std::move(obiekt)));
    lgrDokumenty->RefreshView();
    lgrDokumenty->SetCurListItem(dodany.Wartosc());
    return true;
}

// ---- Sorting by the database

bool TfraWidokBazowa::UstawSortowanieWFiltrze(TQVDaneFiltraBazowe& filtr) {
    if (!Zainicjowana() || !lgrDokumenty->ListaGrida()) return false;
    bool jest = false;
    // The columns are taken in the order of sorting, which becomes the order of the keys. If the
    // view accepts Adres.Miasto and Numer, then +Adres.Miasto, +Data, -Numer gives two keys, the
    // town ascending and the number descending.
    for (TQVLGColumn* kolumna : lgrDokumenty->SortedCols) {
        if (!SortowanieDBWgPola(kolumna->FieldName())) continue;
        jest = true;
        const TRodzajSortowania kierunek = kolumna->SortType() == stAscending ? rsRosnaco : rsMalejaco;
        const TQVFieldType typ = kolumna->CheckFieldType(lgrDokumenty->KlasaWierszy());
        // A volatile field goes into the key by its name or path, a normal one by its field
        // number.
        if (typ == ftVolatile) filtr.Sortowanie().Dodaj({kolumna->FieldName()}, {kierunek});
        if (typ == ftNormal || typ == TQVFieldType::ftWideString)
            filtr.Sortowanie().Dodaj({kolumna->FieldID()}, {kierunek});
    }
    return jest;
}

void TfraWidokBazowa::lgrDokumentySortChange() {
    // The filter made here is thrown away; it serves to ask whether the database sorts by any of
    // the columns. If it does, a reload is needed, because under a row limit the order decides
    // which rows are read at all.
    if (Zainicjowana() && Uslugi().TypDaneFiltra() && UstawSortowanieWFiltrze(*Uslugi().NoweDaneFiltra()))
        OdswiezWidok(false, true, BrakIdWidoku);
}

// ---- Delays

void TfraWidokBazowa::PanelFiltrowGdyZmianaFiltra(QWidget*, qint16 zakladka) {
    FZakladka = zakladka;
    // Further changes within the pause start it again, so a run of changes ends in one load, with
    // the tab of the last one.
    timOpozniaczFiltr.StartRaz(OpoznienieMs);
}

void TfraWidokBazowa::timOpozniaczFiltrTimer() { ZmienWidok(FZakladka); }

void TfraWidokBazowa::lgrDokumentyRowChanged() {
    // The timer is not started when no detail frame and no handler waits for the change.
    if (Zainicjowana() && (MaRamkiDetaili() || OnZmienWidokDetaili)) timOdswiezRamkiDetaili.StartRaz(OpoznienieMs);
}

void TfraWidokBazowa::timOdswiezRamkiDetailiTimer() { ZmienWidokDetaili(); }

// ---- Settings

QString TfraWidokBazowa::DajUstawieniaRamki() {
    QString tekst = TfraWidokBazowaBezGrida::DajUstawieniaRamki();
    if (OknoZapisujeKonfigGrida()) {
        lgrDokumenty->Loaded();  // or the defaults would take the place of what the user has stored
        lgrDokumenty->SaveSortingConfig();
        lgrDokumenty->SaveColumnsConfig();
        lgrDokumenty->SaveGroupingConfig();
        lgrDokumenty->SaveSummaryConfig();
    }
    // The grid stores its own configuration through the Save calls above; the text carries just
    // what the base returned.
    return tekst;
}

void TfraWidokBazowa::WprowadzUstawieniaRamki(const QString& ustawienia) {
    TfraWidokBazowaBezGrida::WprowadzUstawieniaRamki(ustawienia);
    if (!OknoZapisujeKonfigGrida()) return;
    lgrDokumenty->Loaded();  // notes the defaults first
    lgrDokumenty->LoadSortingConfig();
    lgrDokumenty->LoadColumnsConfig({}, true);
    lgrDokumenty->LoadGroupingConfig();
    lgrDokumenty->LoadSummaryConfig();
}
