// The life of a list grid, its list, and which element stands in which row.
#include "gui/grid/list_grid.h"
#include "gui/grid/count_panel.h"
#include "gui/grid/groups.h"
#include "gui/grid/summaries.h"
#include "gui/kit/gui_services.h"
#include <algorithm>

TQVListGrid::TQVListGrid(QWidget* rodzic)
    : TQVSpecGrid(rodzic), FDaneGrupow(std::make_unique<TDaneGrupowania>()),
      FDaneAgregow(std::make_unique<TDaneAgregowania>()), FSelectedRows(std::make_unique<TQVLGSelectedRows>()) {
    FSelectedRows->Grid = this;
    FDaneGrupow->OnUbylWiersz = [this] { Odloz(odUbytek); };
    SetColCount(0);
    SetRowCount(0);
}

TQVListGrid::~TQVListGrid() {
    FKonczy = true;
    // A grid that has never read the user's settings would overwrite them with its defaults.
    if (FWczytany) WykonajMimoBledow(objectName(), [this] { SaveAllConfigs(); });
    FSelectedRows->Grid = nullptr;
    FLinkDoListy.UstawWartosc(nullptr);
    delete FPnlLiczbaRek;
}

void TQVListGrid::Loaded() {
    if (std::exchange(FWczytany, true)) return;
    FWlasciciele = NazwyWlascicieli();
    OdswiezUkladKolumn();
    if (SortedCols.empty()) {
        for (TQVLGColumn& kolumna : FColumns)
            if (kolumna.SortType() != stNotSorted) SortedCols.push_back(&kolumna);
    }
    for (TQVLGColumn& kolumna : FColumns)
        if (kolumna.SummaryType() != suNone) AddAggregCol(&kolumna);
    UstawKolorWymagalnosci();
    LoadAllConfigs();
}

void TQVListGrid::showEvent(QShowEvent* e) {
    FWlasciciele = NazwyWlascicieli();
    Loaded();
    TQVSpecGrid::showEvent(e);
    if (FOdlozone) WykonajOdlozone();
}

void TQVListGrid::SetLGOptions(TQVLGOptions opcje) {
    const TQVLGOptions zmienione = std::exchange(FLGOptions, opcje) ^ opcje;
    if (zmienione.testFlag(lgNoCacheFldID)) FColumns.ResetFieldTypes();
    if (zmienione.testFlag(lgInternalSorting)) {
        RefreshView();
    } else if (zmienione.testFlag(lgContinuousNumbering) && SaKolumnyGrupuj()) {
        OdswiezWidokGrup();
    }
    if (zmienione.testFlag(lgOddEvenColors)) Invalidate();
}

// ---- What waits for the event loop.

void TQVListGrid::Odloz(TOdlozone co) {
    if ((std::exchange(FOdlozone, FOdlozone | co) & co) == 0)
        QMetaObject::invokeMethod(
            this, [this] { WykonajMimoBledow(objectName(), [this] { WykonajOdlozone(); }); }, Qt::QueuedConnection);
}

void TQVListGrid::WykonajOdlozone() {
    const auto czeka = [this](TOdlozone co) { return std::exchange(FOdlozone, FOdlozone & ~co) & co; };
    if (czeka(odUbytek)) PoUbytkuWierszy();
    if (czeka(odZmianaZaznaczenia)) SelectedRows().OdswiezPoZmianie();
    if (window()->isVisible() && czeka(odWidok)) RefreshView();
}

// The objects of the list are about to end too. Letting go of all at once spares each of them a search.
void TQVListGrid::PoKoncuListy() {
    if (!SelectedRows().ListaPusta()) Odloz(odZmianaZaznaczenia);
    FSelectedRows->TListaWierszy::ZerujDane();
    if (FIndeksListy) FIndeksListy->ZerujDane();
    if (FTrwaPrzebudowa) {
        FPonowPrzebudowe = true;  // somebody is walking the groups
    } else {
        FDaneGrupow->PrzedGrupowaniem();
    }
    FMiejsca.Zapomnij();
    Odloz(odWidok);
}

bool TQVListGrid::ZapomnijKolumne(TQVLGColumn& kolumna) {
    FKolumny.UsunKolumne(kolumna.Index());
    for (TQVLGColumn** wskaznik : {&FMovingCol, &FColUnderCursor})
        if (*wskaznik == &kolumna) *wskaznik = nullptr;
    if (FPnlLiczbaRek) PnlLiczbaRek()->ZapomnijKolumne(kolumna);
    const TZnalezione grupuje = FindGroupingCol(&kolumna);
    FDaneGrupow->KolumnyGrupuj().UsunObiekt(grupuje.Gdzie);
    const bool sumuje = UsunKolumneSum(kolumna);
    return std::erase(SortedCols, &kolumna) > 0 || grupuje || sumuje;
}

// ---- The list and its rows.

void TQVListGrid::SetListaGrida(TListaBazowa* lista) {
    FLinkDoListy.SetLista(lista);
    FListaGridaChangeEvent.Wywolaj(*this);
}

TIndeksListy& TQVListGrid::IndeksListy() {
    if (!FIndeksListy) {
        FIndeksListy = std::make_unique<TIndeksListy>();
        FIndeksListy->OnUbylWiersz = [this] { Odloz(odUbytek); };
    }
    return *FIndeksListy;
}

TListaBazowa* TQVListGrid::DispLista() const {
    TListaWierszy* wlasna = FPodmiana && FPodmiana->FLista ? FPodmiana->FLista : FIndeksListy.get();
    if (!wlasna || !ListaGrida()) return ListaGrida();
    wlasna->Uporzadkuj();
    return wlasna;
}

const TKlasa* TQVListGrid::KlasaWierszy() const {
    const TKlasa* klasa = ListaGrida() ? ListaGrida()->KlasaElementow() : nullptr;
    return klasa && klasa->DziedziczyPo(TObiekt::KlasaStat()) && !klasa->Abstrakcyjna() ? klasa : nullptr;
}

bool TQVListGrid::CzyPusto() const { return !ListaGrida() || ListaGrida()->ListaPusta(); }

int TQVListGrid::IleRekordow() const {
    if (SaKolumnyGrupuj()) return FDaneGrupow->IleWierszy();
    return DispLista() ? DispLista()->GetIleObiektow() : 0;
}

TObiektBazowy* TQVListGrid::DefGetObiekt(int wiersz) const {
    if (FPodmiana && FPodmiana->FWiersz == wiersz) return FPodmiana->FElement.Wartosc();
    const TListaBazowa* lista = DispLista();
    return lista ? lista->GetObiekty(wiersz - FixedRows()) : nullptr;
}

int TQVListGrid::NumerWiersza(int wiersz) const {
    const int nr = wiersz - FixedRows();
    if (FPodmiana && FPodmiana->FLista) return FPodmiana->FNumery ? (*FPodmiana->FNumery)[nr] : nr + 1;
    return SaKolumnyGrupuj() ? FDaneGrupow->NumWierszy()[nr] : nr + 1;
}

int TQVListGrid::WierszElementu(const TObiektBazowy& element) const {
    const TListaBazowa* lista = DispLista();
    if (!lista || (lista == FIndeksListy.get() && !FIndeksListy->Zawiera(element))) return -1;
    const int nr = FMiejsca.Znajdz(*lista, element);
    return nr < 0 ? -1 : FixedRows() + nr;
}

std::optional<int> TQVListGrid::WierszGrupy(int wiersz) const {
    if (!FIndeksListy || DispLista() != FIndeksListy.get()) return {};
    const std::vector<int>& grupy = FIndeksListy->MiejscaGrup();
    const auto nastepna = std::ranges::upper_bound(grupy, wiersz - FixedRows());
    return nastepna == grupy.begin() ? std::nullopt : std::optional(FixedRows() + nastepna[-1]);
}

TGrupaWierszy* TQVListGrid::GrupaWiersza(int wiersz) const {
    return DefGetObiekt<TGrupaWierszy>(WierszGrupy(wiersz).value_or(0));
}

const TListaBazowa* TQVListGrid::ListaRobocza(TListaWskObiektow& naGrupowane) const {
    if (!SaKolumnyGrupuj()) return DispLista();
    FDaneGrupow->DajGrupowaneObiekty(naGrupowane);
    return &naGrupowane;
}

TObiektBazowy* TQVListGrid::CurListItem() const {
    TObiektBazowy* element = CurGridItem();
    return Jako<TSpecElemDispListy>(element) ? nullptr : element;
}

TQVListGrid::TPozycjaGrida TQVListGrid::DajBiezPozGrida(bool bezGrup) const {
    return {TPoleRefObiektu(bezGrup ? CurListItem() : CurGridItem()), CurGridItem() ? CellRect(Col(), Row()).top() : 0};
}

bool TQVListGrid::CanSelect(int kol, int wiersz) {
    return TQVSpecGrid::CanSelect(kol, wiersz) && !DefGetObiekt<TStopka>(wiersz);
}

void TQVListGrid::PrzerwijSzukanie(int kol) {
    if (FSearchBuf.isEmpty()) return;
    FSearchBuf.clear();
    FTimerSzukania.Stop();
    if (kol != -1) InvalidateCell(kol, FixedRows() - 1, false);
    InvalidateCell(Col(), FixedRows() - 1, false);
}

void TQVListGrid::CellSelected(int poprzKol, int poprzWiersz) {
    PrzerwijSzukanie(poprzKol);
    if (poprzWiersz != Row()) FZgloszonyObiekt = CurListItem();
    TQVSpecGrid::CellSelected(poprzKol, poprzWiersz);
}

// Groups that open, or objects that end, may bring another object into the current row. Details have to follow it.
void TQVListGrid::ZglosInnyObiekt() {
    if (std::exchange(FZgloszonyObiekt, CurListItem()) != CurListItem() && OnRowChanged)
        OnRowChanged(*this, Col(), Row());
}

TPodmianaWierszy::TPodmianaWierszy(TQVListGrid& grid, TListaWierszy& lista, const TPoleIntList* numery)
    : FGrid(grid), FPoprzednia(std::exchange(grid.FPodmiana, this)), FLista(&lista), FNumery(numery) {}

TPodmianaWierszy::TPodmianaWierszy(TQVListGrid& grid, int wiersz, TObiektBazowy* element)
    : FGrid(grid), FPoprzednia(std::exchange(grid.FPodmiana, this)),
      FLista(FPoprzednia ? FPoprzednia->FLista : nullptr), FNumery(FPoprzednia ? FPoprzednia->FNumery : nullptr),
      FWiersz(wiersz), FElement(element) {}

TPodmianaWierszy::~TPodmianaWierszy() {
    FGrid.FPodmiana = FPoprzednia;
    if (FLista) FGrid.Invalidate();
}

// ---- The colour of a required input.

void TQVListGrid::SetColor(TColor kolor) {
    if (FWymagalnosc == wBrak) FDefColor = kolor;
    TQVSpecGrid::SetColor(kolor);
}

void TQVListGrid::SetWymagalnosc(TOpcjaWymagalnosci wymagalnosc) {
    if (std::exchange(FWymagalnosc, wymagalnosc) != wymagalnosc) UstawKolorWymagalnosci();
}

void TQVListGrid::UstawKolorWymagalnosci() {
    constexpr TColor brakWymaganych{0xBEBEFF};
    const TOpcjaWymagalnosci wymagalnosc = CzyKolorowacWymagane ? FWymagalnosc : wBrak;
    const bool brakuje = wymagalnosc == wWymagane && CzyPusto();
    TQVSpecGrid::SetColor(wymagalnosc == wZabronione ? cl3DLight : brakuje ? brakWymaganych : FDefColor);
}

// ---- The panel below the rows.

QRect TQVListGrid::GetClientRect() const {
    return TQVSpecGrid::GetClientRect().adjusted(0, 0, 0, -WysokoscPaneluStopki());
}

TQVPanelLiczbaRek* TQVListGrid::PnlLiczbaRek() const { return static_cast<TQVPanelLiczbaRek*>(FPnlLiczbaRek.data()); }

void TQVListGrid::SetPokazIleRekordow(bool pokazuj) {
    if (std::exchange(FPokazIleRekordow, pokazuj) == pokazuj) return;
    UstawPanelStopki();
    UpdateScrollRange();
}

void TQVListGrid::UpdateScrollRange() {
    const int szerokosc = ClientWidth();
    TQVSpecGrid::UpdateScrollRange();
    if (ClientWidth() != szerokosc) WyrownajDoPrawej();  // the vertical bar has taken room, or given it back
    UstawPanelStopki();
}

void TQVListGrid::SetStartX(int x) {
    TQVSpecGrid::SetStartX(x);
    if (FPnlLiczbaRek && (FFooter || SaZaznaczone())) FPnlLiczbaRek->update();  // the sums follow their columns
}

void TQVListGrid::Resize() {
    WyrownajDoPrawej();
    TQVSpecGrid::Resize();
    if (FUngrInfoCounter > 0) UstawInfoORozgrupowaniu();
}

bool TQVListGrid::OgraniczonoLiczbeRek() const {
    return FPnlLiczbaRek && !PnlLiczbaRek()->FLbPokazInfoOWiecej->isHidden();
}

QRect TQVListGrid::DajObszarStatusu() const { return FPnlLiczbaRek ? PnlLiczbaRek()->ObszarStatusu() : QRect(); }

void TQVListGrid::InvalidateStatus() {
    if (FPnlLiczbaRek) PnlLiczbaRek()->InvalidateStatus();
}

void TQVListGrid::OdswiezInfoOOgraniczeniu() {
    if (!OnOgraniczLiczbeRek) return;
    const std::optional<TOgraniczenieLiczbyRek> ile = OnOgraniczLiczbeRek();
    const TQVPanelLiczbaRek* panel = PnlLiczbaRek();
    if (!panel) return;
    panel->FLbPokazInfoOWiecej->setVisible(ile.has_value());
    panel->FLbPokazWszystkie->setVisible(ile.has_value());
    if (!ile) return;
    panel->FLbPokazInfoOWiecej->setText(Format(u"Ograniczono liczbę %s do %d. Aby wyświetlić wszystkie %s, kliknij",
        {ile->IloscCzego, ile->Ograniczenie, ile->Co}));
    const auto postawZa = [](QLabel& etykieta, const QLabel& poprzednia, int odstep) {
        etykieta.adjustSize();
        etykieta.move(poprzednia.x() + poprzednia.sizeHint().width() + odstep, etykieta.y());
    };
    postawZa(*panel->FLbPokazInfoOWiecej, *panel->FLbOdswiezIleRek, 10);
    postawZa(*panel->FLbPokazWszystkie, *panel->FLbPokazInfoOWiecej, 5);
}
