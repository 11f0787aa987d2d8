/*
 * Keeps row lists that can lose many objects quickly, along with the positions of group and footer
 * rows in them. Removals are done at once while they are cheap and are later only noted down, to
 * be carried out together by Uporzadkuj. TIndeksListy adds the index of positions, which it
 * rebuilds on demand when a change may have shifted them. TMiejscaWierszy finds an object's place
 * in a list through a map that it checks on each use.
 */
#include "gui/grid/rows.h"
#include <algorithm>

KLASA_DEF(TSpecElemDispListy);  // not registered: never stored
KLASA_DEF(TStopka);             // not registered: never stored
KLASA_DEF(TListaWierszy);       // not registered: never stored
KLASA_DEF(TIndeksListy);        // not registered: never stored

// Carries out the noted removals in one pass and starts a new allowance for direct ones. Only
// addresses are compared, so the removed objects may already be gone. Equal counts mean that
// nothing is left.
void TListaWierszy::Uporzadkuj() {
    FPrzejrzano = 0;
    if (!SaOdlozone()) return;
    FObiekty = std::exchange(FOdlozone, {});
    std::vector<TObiektBazowy*> wykreslone = std::exchange(FWykreslone, {});
    if (wykreslone.size() == FObiekty.size()) return FObiekty.clear();
    std::ranges::sort(wykreslone);
    std::erase_if(FObiekty, [&](TObiektBazowy* obiekt) { return std::ranges::binary_search(wykreslone, obiekt); });
}

void TListaWierszy::Wykresl(TObiektBazowy& obiekt) {
    constexpr qint64 najwiecejPrzejrzanych = 16'000'000;  // some milliseconds
    // Each direct removal may walk the whole list, so the lengths are added up. With 100'000 rows
    // about 160 removals fit before the rest are postponed.
    if (!SaOdlozone() && FPrzejrzano < najwiecejPrzejrzanych) {
        FPrzejrzano += GetIleObiektow();
        std::erase(FObiekty, &obiekt);
        return;
    }
    WykreslPozniej(obiekt);
}

void TListaWierszy::WykreslPozniej(TObiektBazowy& obiekt) {
    // The first postponed removal moves the whole list aside, and FObiekty stays empty until
    // Uporzadkuj.
    if (!SaOdlozone()) FOdlozone.swap(FObiekty);
    FWykreslone.push_back(&obiekt);
}

void TListaWierszy::DodajObiekt(TObiektBazowy& obiekt, int gdzie) {
    if (SaOdlozone()) Uporzadkuj();  // the new object may have the address of one that has ended
    TListaRefObiektow::DodajObiekt(obiekt, gdzie);
}

void TListaWierszy::ZerujDane() {
    ++FIleUbylo;
    // Settled first, so that no noted removal is left to strike objects added later.
    TListaWierszy::Uporzadkuj();
    TListaRefObiektow::ZerujDane();
}

void TListaWierszy::ZerujRefDo(TObiektBazowy& obiekt) {
    ++FIleUbylo;
    Wykresl(obiekt);
}

void TIndeksListy::Zapisz(const TObiektBazowy& obiekt, int nr) {
    if (Jako<TSpecElemDispListy>(&obiekt)) (Jako<TStopka>(&obiekt) ? FStopki : FGrupy).push_back(nr);
}

void TIndeksListy::DodajObiekt(TObiektBazowy& obiekt, int gdzie) {
    TListaWierszy::DodajObiekt(obiekt, gdzie);
    // An object put before the end shifts the ones behind it, so the index is dropped; one added
    // at the end is just noted.
    if (gdzie < GetIleObiektow() - 1) FMiejscaOk = false;
    if (FMiejscaOk) Zapisz(obiekt, GetIleObiektow() - 1);
}

void TIndeksListy::ZerujDane() {
    TListaWierszy::ZerujDane();
    FGrupy.clear();
    FStopki.clear();
    FMiejscaOk = true;
}

void TIndeksListy::ZerujRefDo(TObiektBazowy& obiekt) {
    TListaWierszy::ZerujRefDo(obiekt);
    // With no positions noted there is nothing a removal could shift, so the index stays valid.
    if (!FGrupy.empty() || !FStopki.empty()) FMiejscaOk = false;
    if (OnUbylWiersz) OnUbylWiersz();
}

void TIndeksListy::UstawKolejnosc(std::vector<TObiektBazowy*> teSameObiekty) {
    FObiekty = std::move(teSameObiekty);
    if (!FGrupy.empty() || !FStopki.empty()) FMiejscaOk = false;
}

void TIndeksListy::SpiszMiejsca() {
    // Must come first, since positions count only in the settled list.
    Uporzadkuj();
    if (std::exchange(FMiejscaOk, true)) return;
    FGrupy.clear();
    FStopki.clear();
    for (int nr = 0; nr < GetIleObiektow(); ++nr)
        Zapisz(*FObiekty[nr], nr);
}

const std::vector<int>& TIndeksListy::MiejscaGrup() {
    SpiszMiejsca();
    return FGrupy;
}

const std::vector<int>& TIndeksListy::MiejscaStopek() {
    SpiszMiejsca();
    return FStopki;
}

int TMiejscaWierszy::Znajdz(const TListaBazowa& lista, const TObiektBazowy& obiekt) {
    constexpr int przejscWartychMapy = 100;
    const auto wpis = FMiejsca.find(&obiekt);
    // The map is only a hint: an entry counts if the list still has the object at that place, so
    // outdated ones do no harm.
    if (wpis != FMiejsca.end() && lista.GetObiekty(wpis->second) == &obiekt) return wpis->second;
    const int miejsce = lista.ZnajdzObiekt(obiekt);
    // The hundredth successful walk pays for a map of the whole list. Zapomnij also resets the
    // count.
    if (miejsce >= 0 && ++FIlePrzejsc >= przejscWartychMapy) {
        Zapomnij();
        FMiejsca.reserve(lista.GetIleObiektow());
        for (int nr = 0; nr < lista.GetIleObiektow(); ++nr)
            FMiejsca[lista.GetObiekty(nr)] = nr;
    }
    return miejsce;
}

void TMiejscaWierszy::Zapomnij() {
    // A new map gives back the memory, which clear() may keep.
    FMiejsca = decltype(FMiejsca)();
    FIlePrzejsc = 0;
}
