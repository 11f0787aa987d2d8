// Building the display list: filtering and sorting.
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/row_order.h"
#include "gui/grid/summaries.h"
#include "gui/kit/cursor.h"
#include <QScopedValueRollback>

void TQVListGrid::RefreshView(bool keepStartX, bool keepStartY) {
    // A filter or a comparison that changes the grid asks from within. One that always does must not hang it.
    constexpr int najwiecejPrzebudow = 3;
    FPonowPrzebudowe = true;
    if (FTrwaPrzebudowa) return;
    FOdlozone &= ~odWidok;
    for (int nr = 0; nr < najwiecejPrzebudow && std::exchange(FPonowPrzebudowe, false); ++nr) {
        const QScopedValueRollback trwa(FTrwaPrzebudowa, true);
        FWiersze.Wyrownaj();
        FMiejsca.Zapomnij();
        const auto dlugosc = [this] { return ListaGrida() ? ListaGrida()->GetIleObiektow() : 0; };
        const int bylo = dlugosc();
        SaKolumnyGrupuj() ? OdswiezWgGrupowania() : OdswiezBezGrupowania();
        if (dlugosc() != bylo) FPonowPrzebudowe = true;  // the walk may have stepped over an object that moved up
    }
    UstawLiczbeWierszy();
    if (OnRefreshView) OnRefreshView(*this);
    if (!keepStartX) {
        CellInView(Col(), Row());
    } else if (!keepStartY) {
        RowInView(Row());
    }
    Invalidate();
    UstawKolorWymagalnosci();
    OdswiezLiczbeWierszy();
    FZgloszonyObiekt = CurListItem();
    if (ListaGrida() && OnRowChanged) OnRowChanged(*this, Col(), Row());
}

void TQVListGrid::UstawLiczbeWierszy() {
    if (FIndeksListy) FIndeksListy->Uporzadkuj();
    const TListaBazowa* wiersze = FIndeksListy && ListaGrida() ? FIndeksListy.get() : ListaGrida();
    SetRowCount(FixedRows() + std::max(wiersze ? wiersze->GetIleObiektow() : 0, 1));
    UpdateScrollRange();
    if (Jako<TStopka>(CurGridItem())) SetRow(FindPrevRow(Row()).value_or(FixedRows()));
}

void TQVListGrid::OdswiezBezGrupowania() {
    if (FIndeksListy) FIndeksListy->ZerujDane();
    FDaneGrupow->PrzedGrupowaniem();
    FDaneGrupow->WyznaczSekcjeGrupow();
    FDaneAgregow->PrzedAgregowaniem();
    if (!SortujeSam() && !JestFiltr() && !FFilterRowsEvent.Hooked() && !FFooter) {
        FIndeksListy.reset();
        return OdswiezSumyZaznaczonych();
    }
    TIndeksListy& indeks = IndeksListy();
    if (!ListaGrida()) return;
    const TZKursorem klepsydra;
    const bool filtruj = JestFiltr();
    if (!filtruj) indeks.SetPojemnoscListy(ListaGrida()->GetIleObiektow());
    for (int nr = 0; ListaGrida() && nr < ListaGrida()->GetIleObiektow(); ++nr) {
        if (filtruj && !WierszPrzechodziFiltr(nr)) continue;
        if (TObiektBazowy* obiekt = ListaGrida() ? ListaGrida()->GetObiekty(nr) : nullptr) indeks.DodajObiekt(*obiekt);
    }
    if (SortujeSam()) PosortujIndeks();
    if (FFooter) OdswiezSumyWidoku();
    OdswiezSumyZaznaczonych();
    WyznaczKonceWierszy();
}

void TQVListGrid::PosortujIndeks() {
    FIndeksListy->Uporzadkuj();
    TObiektyWierszy obiekty = FIndeksListy->Obiekty();
    const int ubylo = FIndeksListy->IleUbylo();
    const auto wszystkieZyja = [&] { return FIndeksListy->IleUbylo() == ubylo; };  // a handler may free some
    if (OnCompareFields) {
        SortujWgFun(obiekty, [&](const TObiektBazowy& a, const TObiektBazowy& b) {
            for (std::size_t nr = 0; nr < SortedCols.size() && wszystkieZyja(); ++nr)
                if (const int wynik = SortedCols[nr]->CompareObjects(a, b)) return wynik;
            return 0;
        });
    } else {
        SortujWgKolumn(obiekty, SortedCols);
    }
    if (wszystkieZyja()) return FIndeksListy->UstawKolejnosc(std::move(obiekty));
    FPonowPrzebudowe = true;
}

bool TQVListGrid::WierszPrzechodziFiltr(int nrWLiscie) {
    return (!OnFilterRows || OnFilterRows(*this, nrWLiscie)) && FFilterRowsEvent.WszyscySieZgadzaja(*this, nrWLiscie);
}

void TQVListGrid::SetFiltered(bool filtruj) {
    if (std::exchange(FFiltered, filtruj) != filtruj) RefreshView();
}

void TQVListGrid::RefreshSorting() {
    if (FTrwaRefreshSorting) return;
    const QScopedValueRollback trwa(FTrwaRefreshSorting, true);
    if (OnSortChange) OnSortChange(*this);
    const TPozycjaGrida biezaca = DajBiezPozGrida();
    if (SaKolumnyGrupuj()) {
        OdswiezPosortowGrup();
    } else {
        RefreshView(true, false);
    }
    if (!FLGOptions.testFlag(lgNoLocateAfterSort)) ZnajdzNaLiscie(biezaca.Element.Wartosc(), biezaca.PozY);
    ZglosInnyObiekt();
}

void TQVListGrid::ClearSorting() {
    if (SortedCols.empty()) return;
    for (TQVLGColumn* kolumna : std::exchange(SortedCols, {}))
        kolumna->FSortType = stNotSorted;
    RefreshSorting();
}

bool TQVListGrid::RefreshAfterColValueChange(TQVLGColumn& kolumna) {
    if (JestSortowaniePo(kolumna.FieldName()) || FindGroupingCol(&kolumna)) {
        const TPoleRefObiektu biezacy(CurListItem());
        RefreshView();
        SetCurListItem(biezacy.Wartosc());
        return true;
    }
    if (FDaneAgregow->KolumnyAgreguj().JestKolGrida(&kolumna)) RefreshAggregates(true);
    SelectedRows().ListaPusta() ? InvalidateCurCell() : InvalidateCurCol();
    return false;
}

int TQVListGrid::PorownajWgSortowania(const TObiektBazowy& a, const TObiektBazowy& b) {
    return PorownajWgKolumn([this](int nr) { return nr < std::ssize(SortedCols) ? SortedCols[nr] : nullptr; }, a, b);
}

int TQVListGrid::DefPorownajPola(const TObiektBazowy& a, const TObiektBazowy& b, int nrPola) {
    return PorownajPolaKomorek(PoleZWartoscia(a, nrPola), PoleZWartoscia(b, nrPola));
}

int TQVListGrid::DefPorownajPola(const TObiektBazowy& a, const TObiektBazowy& b, QStringView sciezka) {
    return PorownajWartosciKomorek(a.GetVariantowoWgSciezki(sciezka), b.GetVariantowoWgSciezki(sciezka));
}

TZnalezione TQVListGrid::SortedByColName(QStringView nazwaPola) const {
    for (int nr = 0; nr < int(SortedCols.size()); ++nr)
        if (PorownajTeksty(SortedCols[nr]->FieldName(), nazwaPola) == 0) return {true, nr};
    return {};
}

TQVLGSortType TQVListGrid::SortingByColName(QStringView nazwaPola) const {
    const TZnalezione miejsce = SortedByColName(nazwaPola);
    return miejsce ? SortedCols[miejsce.Gdzie]->SortType() : stNotSorted;
}

bool TQVListGrid::JestSortowaniePo(const QStringList& nazwyPol) const {
    return std::ranges::any_of(nazwyPol, [this](const QString& nazwa) { return JestSortowaniePo(nazwa); });
}

TQVLGColumn* TQVListGrid::ColByFieldName(QStringView nazwaPola) const {
    for (TQVLGColumn& kolumna : FColumns)
        if (PorownajTeksty(kolumna.FieldName(), nazwaPola) == 0) return &kolumna;
    return nullptr;
}
