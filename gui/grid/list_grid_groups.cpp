// Grouping the rows: the grouping columns, rebuilding the tree, opening and closing groups.
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"
#include "gui/kit/cursor.h"
#include <QScopedValueRollback>

// ---- The grouping columns.

bool TQVListGrid::SaKolumnyGrupuj() const { return !FDaneGrupow->KolumnyGrupuj().ListaPusta(); }
int TQVListGrid::WciecieGrup() const { return WciecieGrupy * FDaneGrupow->KolumnyGrupuj().GetIleObiektow(); }
TZnalezione TQVListGrid::FindGroupingCol(const TQVLGColumn* kolumna) const {
    return FDaneGrupow->JestKolGrida(kolumna);
}

bool TQVListGrid::JestGrupowaniePo(const QStringList& nazwyPol) const {
    for (const TKolumnaGrupujaca& kolumna : FDaneGrupow->KolumnyGrupuj())
        if (nazwyPol.contains(kolumna.KolGrida->FieldName(), Qt::CaseInsensitive)) return true;
    return false;
}

bool TQVListGrid::MoznaGrupowacPoKol(int indeksKol) {
    const TQVLGColumn* kolumna = FColumns.KolumnaLubNic(indeksKol);
    return kolumna && !kolumna->JestNumeremWiersza() && (!OnCanGroupByCol || OnCanGroupByCol(*this, indeksKol));
}

// Hiding and showing come first in these two: they may refresh the view, which needs the tree of the listed columns.
void TQVListGrid::AddGroupingCol(TQVLGColumn* kolumna, int gdzie) {
    if (!kolumna || kolumna->JestNumeremWiersza() || FindGroupingCol(kolumna)) return;
    kolumna->FGrouping = true;
    if (FLGOptions.testFlag(lgHideGroupingCols) && kolumna->Visible()) {
        const QScopedValueRollback bezKopiowania(FastUpdate, false);
        UkryjKolumne(*kolumna);
        if (!FColumns.Zawiera(kolumna) || FindGroupingCol(kolumna)) return;  // a handler was quicker
        kolumna->HiddenByGrouping = !kolumna->Visible();
    }
    FDaneGrupow->KolumnyGrupuj().Dodaj(gdzie).KolGrida = kolumna;
    RefreshGrouping();
}

void TQVListGrid::DeleteGroupingCol(TQVLGColumn* kolumna) {
    if (!FindGroupingCol(kolumna)) return;
    kolumna->FGrouping = false;
    if (std::exchange(kolumna->HiddenByGrouping, false)) kolumna->SetVisible(true);
    FDaneGrupow->KolumnyGrupuj().UsunObiekt(FindGroupingCol(kolumna).Gdzie);
    RefreshGrouping();
}

void TQVListGrid::MoveGroupingCol(int skad, int dokad) {
    TListaKolumnGrupujacych& kolumny = FDaneGrupow->KolumnyGrupuj();
    if (!kolumny[skad]) return;
    dokad = std::clamp(dokad, 0, kolumny.GetIleObiektow() - 1);
    if (dokad == skad) return;
    kolumny.PrzeniesObiekt(skad, dokad);
    RefreshGrouping();
}

void TQVListGrid::SetGroupBarVisible(bool widoczny) {
    if (std::exchange(FGroupBarVisible, widoczny) == widoczny) return;
    FTopMargin = widoczny ? WysokoscPaskaGrup : 0;
    UpdateScrollRange();
    Invalidate();
    if (OnGroupBarChange) OnGroupBarChange(*this);
}

void TQVListGrid::PoszerzPierwszaKolumne() {
    constexpr int najmniejNaTresc = 32;
    TQVLGColumn* pierwsza = SaKolumnyGrupuj() ? KolumnaNaPozycji(FirstVisibleCol()) : nullptr;
    if (pierwsza) pierwsza->SetWidth(std::max(pierwsza->Width(), WciecieGrup() + najmniejNaTresc));
}

// ---- Regrouping.

void TQVListGrid::RefreshGrouping() {
    // A handler may change the columns once the tree stands. One that always does must not hang the grid.
    constexpr int najwiecejPrzegrupowan = 3;
    FPonowGrupowanie = true;
    if (FTrwaRefreshGrouping) return;
    const QScopedValueRollback trwa(FTrwaRefreshGrouping, true);
    if (OnGroupingChange) OnGroupingChange(*this);
    for (int nr = 0; nr < najwiecejPrzegrupowan && std::exchange(FPonowGrupowanie, false); ++nr)
        Przegrupuj();
}

static std::vector<std::vector<const TQVLGColumn*>> KolumnyPoziomow(TDaneGrupowania& korzen) {
    std::vector<std::vector<const TQVLGColumn*>> poziomy;
    for (TSekcjaGrupow& sekcja : korzen.SekcjeGrupow()) {
        poziomy.emplace_back();
        for (const TKolumnaGrupujaca& kolumna : sekcja.KolGrupuj())
            poziomy.back().push_back(kolumna.KolGrida);
    }
    return poziomy;
}

// The first row of each leaf that is on display.
static void ZapamietajOtwarte(TGrupaWierszy& grupa, TListaWierszy& obiekty) {
    for (TGrupaWierszy& podgrupa : grupa.Podgrupy()) {
        if (!podgrupa.Otwarta()) continue;
        if (podgrupa.MaPodgrupy()) {
            ZapamietajOtwarte(podgrupa, obiekty);
        } else if (TObiektBazowy* obiekt = podgrupa.DajObiektGrupy()) {
            obiekty.DodajObiekt(*obiekt);
        }
    }
}

void TQVListGrid::Przegrupuj() {
    TPozycjaGrida biezaca = DajBiezPozGrida(true);
    PoszerzPierwszaKolumne();
    // A grouping column keeps its direction when another one takes the sorting over. Without its groups it sorts
    // nothing.
    for (TQVLGColumn& kolumna : FColumns) {
        if (FWczytany && !FindGroupingCol(&kolumna) && std::ranges::count(SortedCols, &kolumna) == 0)
            kolumna.FSortType = stNotSorted;
    }
    const auto poziomy = KolumnyPoziomow(*FDaneGrupow);
    TListaWierszy otwarte;
    ZapamietajOtwarte(*FDaneGrupow, otwarte);
    RefreshView(false, true);
    if (SaKolumnyGrupuj() && poziomy == KolumnyPoziomow(*FDaneGrupow)) {
        otwarte.Uporzadkuj();
        if (!biezaca.Element.Wartosc()) biezaca.Element.UstawWartosc(otwarte.GetObiekty(0));
        if (FDaneGrupow->OtworzGrupyObiektow(otwarte)) OdswiezWidokGrup();
    }
    FDaneGrupow->SetDanePrzycOk(false);
    UstawInfoORozgrupowaniu();
    const int podGrupami = (FDaneGrupow->KolumnyGrupuj().GetIleObiektow() + FixedRows()) * DefRowHeight() + FTopMargin;
    ZnajdzNaLiscie(biezaca.Element.Wartosc(), std::max(biezaca.PozY, podGrupami));
    RowInView(Row());  // a low grid may end before that line
}

void TQVListGrid::OdswiezWgGrupowania() {
    constexpr int czasBezKlepsydry = 500;
    IndeksListy().ZerujDane();
    FDaneGrupow->PrzedGrupowaniem();
    FDaneGrupow->WyznaczSekcjeGrupow();
    FDaneAgregow->PrzedAgregowaniem();
    if (!ListaGrida()) return;

    std::optional<TZKursorem> klepsydra;
    const auto sprawdzCzas = [&klepsydra, koniec = ZegarOkien().Milisekundy() + czasBezKlepsydry] {
        if (!klepsydra && ZegarOkien().Milisekundy() > koniec) klepsydra.emplace();
    };
    const bool filtruj = JestFiltr();
    const bool wgRang = !OnCompareFields;
    TListaWierszy przefiltrowane;  // a filter may free objects that have passed it
    std::vector<TObiektBazowy*> wszystkie;
    for (int nr = 0; ListaGrida() && nr < ListaGrida()->GetIleObiektow(); ++nr) {
        const bool przechodzi = !filtruj || WierszPrzechodziFiltr(nr);
        TObiektBazowy* obiekt = przechodzi && ListaGrida() ? ListaGrida()->GetObiekty(nr) : nullptr;
        if (obiekt && !wgRang) FDaneGrupow->DodajDoGrupowania(*obiekt, GetObjectSelected(obiekt));
        if (obiekt && wgRang) filtruj ? przefiltrowane.DodajObiekt(*obiekt) : wszystkie.push_back(obiekt);
        if (filtruj || !wgRang) sprawdzCzas();
    }
    przefiltrowane.Uporzadkuj();
    if (wgRang) FDaneGrupow->PogrupujWgRang(filtruj ? przefiltrowane.Obiekty() : wszystkie);
    sprawdzCzas();
    FDaneGrupow->OdswiezIleWierszy();
    FDaneGrupow->OdswiezIleWybranych(SelectedRows());
    if (SortujeSam()) PosortujWierszeGrup();
    ZbudujDispListeGrup();
    OdswiezSumyZaznaczonych();
}

void TQVListGrid::PosortujWierszeGrup() {
    // The rows of a leaf agree in all grouping columns.
    if (std::ranges::all_of(SortedCols, [this](const TQVLGColumn* kolumna) { return FindGroupingCol(kolumna).Jest; }))
        return;
    if (!OnCompareFields) return FDaneGrupow->PosortujWierszeWgRang(SortedCols);
    FDaneGrupow->PosortujWiersze(
        [this](const TObiektBazowy& a, const TObiektBazowy& b) { return PorownajWgSortowania(a, b); });
}

// ---- The rows of an existing tree.

void TQVListGrid::ZbudujDispListeGrup() {
    FDaneGrupow->OdswiezDispListe(IndeksListy(),
        {FLGOptions.testFlag(lgContinuousNumbering), FFooter || FGroupFooters ? FDaneAgregow.get() : nullptr,
            FGroupFooters, FAlwaysFooters});
    WyznaczKonceWierszy();
}

// Handlers run while the tree is walked, so whatever they ask of the view is done afterwards, by a whole rebuild.
void TQVListGrid::ZmienDrzewoGrup(const std::function<void()>& zmiana) {
    if (!SaKolumnyGrupuj()) return;
    FPonowPrzebudowe = FTrwaPrzebudowa;
    if (FTrwaPrzebudowa) return;
    {
        const QScopedValueRollback trwa(FTrwaPrzebudowa, true);
        if (zmiana) zmiana();
        ZbudujDispListeGrup();
    }
    if (FPonowPrzebudowe) RefreshView(true, true);
}

void TQVListGrid::OdswiezDispListeGrup() { ZmienDrzewoGrup({}); }

void TQVListGrid::OdswiezWidokGrup() {
    OdswiezDispListeGrup();
    if (!FTrwaPrzebudowa) UstawLiczbeWierszy();
    RowInView(Row());  // sums may have come or gone above it
    Invalidate();
}

void TQVListGrid::OdswiezWidokGrupWMiejscu() {
    UstawPanelStopki();  // a changed selection may give it the room of that line
    const TPozycjaGrida biezaca = DajBiezPozGrida();
    OdswiezWidokGrup();
    ZnajdzNaLiscie(biezaca.Element.Wartosc(), biezaca.PozY);
}

void TQVListGrid::OdswiezPosortowGrup() {
    const TZKursorem klepsydra;
    ZmienDrzewoGrup([this] {
        FDaneGrupow->PosortujGrupy();
        PosortujWierszeGrup();
    });
    if (!FTrwaPrzebudowa) UstawLiczbeWierszy();
    Invalidate();
}

void TQVListGrid::OdswiezIleZaznWGrupach() {
    if (!SaKolumnyGrupuj()) return;
    FDaneGrupow->OdswiezIleWybranych(SelectedRows());
    Invalidate();
}

void TQVListGrid::PoUbytkuWierszy() {
    if (SaKolumnyGrupuj()) {
        ZmienDrzewoGrup([this] {
            IndeksListy().ZerujDane();
            FDaneGrupow->UsunPustePodgrupy();
            FDaneGrupow->OdswiezIleWierszy();
            FDaneGrupow->OdswiezIleWybranych(SelectedRows());
        });
        UstawLiczbeWierszy();
    } else if (FFooter && FIndeksListy && !FTrwaPrzebudowa) {
        FPonowPrzebudowe = false;
        {
            const QScopedValueRollback trwa(FTrwaPrzebudowa, true);
            OdswiezSumyWidoku();
        }
        if (FPonowPrzebudowe) RefreshView(true, true);
    }
    UstawPanelStopki();
    Invalidate();
    ZglosInnyObiekt();
}

// ---- Opening and closing.

void TQVListGrid::ZwinRozwinBiezaca(bool zPodgrupami) {
    if (!CurGridItem()) return;
    auto& grupa = JakoLubBlad<TGrupaWierszy>(*CurGridItem());
    grupa.SetOtwarta(!grupa.Otwarta());
    if (zPodgrupami) grupa.OtworzZamknijPodgrupy(grupa.Otwarta());
    OdswiezDispListeGrup();
    if (!FTrwaPrzebudowa) UstawLiczbeWierszy();  // it repaints all when the number of rows has changed
    viewport()->update(GetClientRect().adjusted(0, std::max(CellRect(Col(), Row()).top(), 0), 0, 0));
}

void TQVListGrid::ZwinBiezaca() {
    const auto* biezaca = Jako<TGrupaWierszy>(CurGridItem());
    if ((!biezaca || !biezaca->Otwarta()) && !IdzDoPoprzGrupy(biezaca)) return;
    auto* grupa = Jako<TGrupaWierszy>(CurGridItem());
    if (!grupa) return;
    const bool zmieniono = grupa->OtworzZamknijPodgrupy(false) || grupa->Otwarta();
    grupa->SetOtwarta(false);
    if (zmieniono) OdswiezWidokGrup();
}

void TQVListGrid::ZwinWszystkie() {
    TPozycjaGrida biezaca = DajBiezPozGrida();
    TGrupaWierszy* grupa = DajBiezGrupe();
    while (grupa && grupa->Poziom() > 0)
        grupa = grupa->Nadgrupa();
    biezaca.Element.UstawWartosc(grupa);
    if (!FDaneGrupow->OtworzZamknijPodgrupy(false)) return;
    OdswiezWidokGrup();
    ZnajdzNaLiscie(biezaca.Element.Wartosc(), biezaca.PozY);
}

void TQVListGrid::RozwinWszystkie() {
    if (FDaneGrupow->OtworzZamknijPodgrupy(true)) OdswiezWidokGrupWMiejscu();
}

std::optional<int> TQVListGrid::DajPoprzGrupe(const TGrupaWierszy* grupa) const {
    std::optional<int> wiersz = WierszGrupy(Row() - 1);
    while (wiersz && grupa && DefGetObiekt<TGrupaWierszy>(*wiersz)->Poziom() >= grupa->Poziom())
        wiersz = WierszGrupy(*wiersz - 1);
    return wiersz;
}

bool TQVListGrid::IdzDoPoprzGrupy(const TGrupaWierszy* grupa) {
    const std::optional<int> wiersz = DajPoprzGrupe(grupa);
    if (!wiersz) return false;
    SetRow(*wiersz);
    PominPowtorzenia(Qt::Key_Left);
    return true;
}
