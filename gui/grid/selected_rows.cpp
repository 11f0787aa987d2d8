#include "gui/grid/selected_rows.h"
#include "gui/grid/list_grid.h"
#include <algorithm>

KLASA_DEF(TQVLGSelectedRows);  // not registered: never stored

void TEnumNaturalOrder::operator++() {
    const TListaBazowa* wiersze = FSelRows.Grid ? FSelRows.Grid->DispLista() : nullptr;
    if (FCurrent && wiersze && wiersze->GetObiekty(FKtory) == FCurrent) ++FKtory;
    for (; (FCurrent = wiersze ? wiersze->GetObiekty(FKtory) : nullptr); ++FKtory)
        if (FSelRows.Zawiera(*FCurrent)) return;
}

void TQVLGSelectedRows::DodajObiekt(TObiektBazowy& obiekt, int) {
    Uporzadkuj();
    if (!Zawiera(obiekt)) InheritedDodajObiekt(obiekt, WyszukajTenObiekt(obiekt).Gdzie);
}

TObiektBazowy* TQVLGSelectedRows::UsunTenObiekt(TObiektBazowy& obiekt) {
    if (!Zawiera(obiekt)) return nullptr;
    Uporzadkuj();
    UsunObiekt(WyszukajTenObiekt(obiekt).Gdzie);
    return &obiekt;
}

bool TQVLGSelectedRows::UstawHurtem(TObiektBazowy& obiekt, bool zaznaczony) {
    if (Zawiera(obiekt) == zaznaczony) return false;
    if (zaznaczony) {
        InheritedDodajObiekt(obiekt, NaKoniec);
        FDopisano = true;
    } else {
        obiekt.UsunReferencje(*this);
        Wykresl(obiekt);
    }
    return true;
}

void TQVLGSelectedRows::Uporzadkuj() {
    TListaWierszy::Uporzadkuj();
    if (!std::exchange(FDopisano, false)) return;
    const auto dopisane = std::ranges::is_sorted_until(FObiekty);
    std::ranges::sort(dopisane, FObiekty.end());
    std::ranges::inplace_merge(FObiekty, dopisane);
}

void TQVLGSelectedRows::ZerujDane() {
    TListaWierszy::Uporzadkuj();
    const bool bylaPusta = ListaPusta();
    TListaWierszy::ZerujDane();
    if (!bylaPusta) OdswiezPoZmianie();
}

void TQVLGSelectedRows::ZerujRefDo(TObiektBazowy& obiekt) {
    TListaWierszy::ZerujRefDo(obiekt);
    if (Grid) Grid->Odloz(TQVListGrid::odZmianaZaznaczenia);
}

void TQVLGSelectedRows::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych&) {
    const auto& lista = JakoLubBlad<TListaBazowa>(zrodlo);
    ZerujDane();
    SetPojemnoscListy(lista.GetIleObiektow());
    for (TObiektBazowy& obiekt : lista)
        UstawHurtem(obiekt, true);
    Uporzadkuj();
}

void TQVLGSelectedRows::OdswiezPoZmianie() {
    if (!Grid) return;
    Grid->OdswiezIleZaznWGrupach();
    Grid->Invalidate();
    Grid->PoZmianieZaznaczenia();
}

void TQVLGLinkDoListy::SetLista(TListaBazowa* lista) {
    if (lista == GetLista()) return;
    FGrid.AnulujWszystkie();
    UstawWartosc(lista);
    FGrid.Columns().ResetFieldTypes();
    if (lista && (FGrid.Footer() || (FGrid.SaKolumnyGrupuj() && FGrid.GroupFooters())))
        FGrid.UstawDefAgregatyGdyBrak(false);
    FGrid.RefreshView();
}

void TQVLGLinkDoListy::ZerujRefDo(TObiektBazowy& obiekt) {
    TPoleRefObiektu::ZerujRefDo(obiekt);
    FGrid.PoKoncuListy();
}
