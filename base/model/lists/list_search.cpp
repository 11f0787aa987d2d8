// Searching lists.
#include "base/model/lists/list_order.h"
#include "base/model/lists/lists.h"
#include <algorithm>
#include <set>

// ---- One by one.

template<class TTest> TZnalezione TListaBazowa::Szukaj(TJakSzukac jak, TTest test) const {
    // The other searches one by one pass through here with their own test. The place in the result
    // has a meaning after a miss too: going forward it is the number of elements, going backward
    // -1. WyszukajZakres counts on both.
    if (jak.Kierunek == rwOdPoczatku) {
        // NaKoniec stands for "no start given", which going forward means the first element.
        int nr = jak.ZacznijOd == NaKoniec ? 0 : jak.ZacznijOd;
        while (nr < GetIleObiektow() && !test(nr))
            ++nr;
        return {nr < GetIleObiektow(), nr};
    }
    // A start beyond the end is drawn back to the last element. An empty list gives -1 and the
    // loop does not run.
    int nr = std::min(jak.ZacznijOd, GetIleObiektow() - 1);
    while (nr >= 0 && !test(nr))
        --nr;
    return {nr >= 0, nr};
}

TZnalezione TListaBazowa::JestObiekt(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter, TJakSzukac jak) const {
    return Szukaj(jak, [&](int nr) { return FObiekty[nr]->MaCechy(pola, wartosci, rozmLiter); });
}

TZnalezione TListaBazowa::JestInnyObiekt(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter, TJakSzukac jak) const {
    return Szukaj(jak, [&](int nr) { return !FObiekty[nr]->MaCechy(pola, wartosci, rozmLiter); });
}

TZnalezione TListaBazowa::JestObiektWgFun(const TFunNumeru& funkcja, TJakSzukac jak) const {
    return Szukaj(jak, funkcja);
}

TZnalezione TListaBazowa::JestObiektWgFun(const TFunWykonaj& funkcja, TJakSzukac jak) const {
    return Szukaj(jak, [&](int nr) { return funkcja(*FObiekty[nr]); });
}

TZnalezione TListaBazowa::JestObiektTakiJak(
    const TObiektBazowy& obiekt, TStale pola, TRozmiarLiter rozmLiter, TJakSzukac jak) const {
    // Only the given fields are compared, so the object itself is found too if it is in the list.
    return Szukaj(jak, [&](int nr) { return FObiekty[nr]->PorownajWgPol(obiekt, pola, rozmLiter) == 0; });
}

// Unrelated classes may have equal fields, but mean different things.
static bool SaTakieSame(const TObiektBazowy& a, const TObiektBazowy& b, TPorownywaczDanych* porownywacz = nullptr) {
    // The check of the classes must come first, since Porownaj is reached only for a pair that may
    // be compared.
    return a.MoznaPorownywacZ(b, porownywacz) && a.Porownaj(b, porownywacz) == 0;
}

TZnalezione TListaBazowa::JestTakiObiekt(
    const TObiektBazowy& obiekt, TJakSzukac jak, TPorownywaczDanych* porownywacz) const {
    return Szukaj(jak, [&](int nr) {
        // The comparer is shared by all the elements and gathers lists while it works. Without
        // clearing them, what stayed from one pair could change the result of the next.
        if (porownywacz) porownywacz->ZerujListy();
        return SaTakieSame(*FObiekty[nr], obiekt, porownywacz);
    });
}

// ---- Equal elements.

namespace {

// Objects of which no two are equal. By fields they have an order; whole ones are only equal or not.
class TRozneObiekty {
public:
    // No fields given means that whole objects are compared, and Dodaj then uses the vector
    // instead of the set.
    TRozneObiekty(TStale pola, TRozmiarLiter rozmLiter, quint32 localeID = lokProgramu)
        : FWgPol([=](const TObiektBazowy* a, const TObiektBazowy* b) {
              // Two objects of which neither goes before the other are the same to the set, so
              // insert refuses the second.
              return a->PorownajWgPol(*b, pola, rozmLiter, localeID) < 0;
          }),
          FCale(pola.empty()) {}

    // By fields this is a lookup in a tree. Whole objects are compared with each one kept so far,
    // so the time for a list of different objects grows with the square of its length.
    bool Dodaj(const TObiektBazowy& obiekt) {  // false: one like it is here
        if (!FCale) return FWgPol.insert(&obiekt).second;
        const auto taki = [&](const TObiektBazowy* inny) { return SaTakieSame(obiekt, *inny); };
        if (std::ranges::any_of(FObiekty, taki)) return false;
        FObiekty.push_back(&obiekt);
        return true;
    }

private:
    // Pointers only, not owned: the objects must stay alive and keep the values of these fields as
    // long as the set is used.
    std::set<const TObiektBazowy*, std::function<bool(const TObiektBazowy*, const TObiektBazowy*)>> FWgPol;
    std::vector<const TObiektBazowy*> FObiekty;
    const bool FCale;
};

}  // namespace

// Gives the number of the first element that repeats an earlier one, not of the one it repeats.
// For a, b, A, a, b with case mattering that is 3.
TZnalezione TListaBazowa::SaDuplikaty(TStale pola, TRozmiarLiter rozmLiter, quint32 localeID) const {
    TRozneObiekty rozne(pola, rozmLiter, localeID);
    for (int nr = 0; nr < GetIleObiektow(); ++nr)
        if (!rozne.Dodaj(*FObiekty[nr])) return {true, nr};
    return {};
}

// The first of equal elements is not listed, so removing the listed numbers leaves one of each.
// For a, b, A, a with case ignored the numbers are 2 and 3.
TListaBazowa::TNumery TListaBazowa::NumeryDuplikatow(TStale pola, TRozmiarLiter rozmLiter) const {
    TRozneObiekty rozne(pola, rozmLiter);
    TNumery numery;
    for (int nr = 0; nr < GetIleObiektow(); ++nr)
        if (!rozne.Dodaj(*FObiekty[nr])) numery.push_back(nr);
    return numery;
}

TListaBazowa::TNumery TListaBazowa::NumeryBrakujacych(
    const TListaBazowa& dane, TStale pola, TRozmiarLiter rozmLiter) const {
    TRozneObiekty rozne(pola, rozmLiter);
    for (const TObiektBazowy& obiekt : *this)
        rozne.Dodaj(obiekt);
    TNumery numery;
    // An element of dane found missing joins the set at once, so its later equals are not
    // reported. Against a list with a alone, the data a, b, c, c give 1 and 2.
    for (int nr = 0; nr < dane.GetIleObiektow(); ++nr)
        if (rozne.Dodaj(*dane.FObiekty[nr])) numery.push_back(nr);
    return numery;
}

// ---- By halves.

// The first element that does not go before what is looked for. The function compares that with an element.
template<class TPorownaj>
static int PierwszyNieWczesniejszy(const std::vector<TObiektBazowy*>& obiekty, TPorownaj porownaj) {
    // A positive result means that what is looked for goes after the element. The list must
    // already be sorted by the same order, or the halving goes the wrong way; if all elements go
    // before, the result is the size of the list.
    const auto wczesniejszy = [&](const TObiektBazowy* obiekt) { return porownaj(*obiekt) > 0; };
    return int(std::ranges::partition_point(obiekty, wczesniejszy) - obiekty.begin());
}

// The fields, case, direction and locale must be those the list was sorted by. After a miss the
// place is where such an element would have to be inserted.
TZnalezione TListaBazowa::WyszukajWgPol(
    TStale pola, TStale wartosci, TRozmiarLiter rozmLiter, TRodzajSortowania sortowanie, quint32 localeID) const {
    const int znak = sortowanie == rsMalejaco ? -1 : 1;
    const int gdzie = PierwszyNieWczesniejszy(FObiekty,
        [&](const TObiektBazowy& obiekt) { return znak * obiekt.PorownajCechy(pola, wartosci, rozmLiter, localeID); });
    // The place may be one past the last element, and GetObiekty then gives null.
    const TObiektBazowy* obiekt = GetObiekty(gdzie);
    return {obiekt && obiekt->MaCechy(pola, wartosci, rozmLiter), gdzie};
}

TZnalezione TListaBazowa::WyszukajWgPol(const TObiektBazowy& obiekt, TStale pola, TRozmiarLiter rozmLiter,
    TRodzajSortowania sortowanie, quint32 localeID) const {
    TPorzadekListy porzadek(pola, {sortowanie}, rozmLiter, localeID);
    return WyszukajWgFun(obiekt,
        [&](const TObiektBazowy& szukany, const TObiektBazowy& inny) { return porzadek.Porownaj(szukany, inny); });
}

TZnalezione TListaBazowa::WyszukajWgFun(const TObiektBazowy& obiekt, const TFunPorownania& porownaj) const {
    const int gdzie =
        PierwszyNieWczesniejszy(FObiekty, [&](const TObiektBazowy& inny) { return porownaj(obiekt, inny); });
    // The bound is checked before the element is touched, since the place may equal the size.
    return {gdzie < GetIleObiektow() && porownaj(obiekt, *FObiekty[gdzie]) == 0, gdzie};
}

// Equal elements lie side by side in a sorted list, so from the one found it walks both ways to
// the nearest different one. For 20 in 10, 20, 20, 30 these are 3 and 0, which gives the range 1
// to 2.
TZnalezionyZakres TListaBazowa::WyszukajZakres(
    TStale pola, TStale wartosci, TRozmiarLiter rozmLiter, TRodzajSortowania sortowanie, quint32 localeID) const {
    const TZnalezione taki = WyszukajWgPol(pola, wartosci, rozmLiter, sortowanie, localeID);
    // Both ends then show the place for inserting, so they are not a range to be read.
    if (!taki) return {false, taki.Gdzie, taki.Gdzie};
    const auto koniec = JestInnyObiekt(pola, wartosci, rozmLiter, {rwOdPoczatku, taki.Gdzie});
    const auto przedPoczatkiem = JestInnyObiekt(pola, wartosci, rozmLiter, {rwOdKonca, taki.Gdzie});
    // When no different element lies on a side, the search gives the size or -1, and the same
    // arithmetic yields the last or the first element.
    return {true, przedPoczatkiem.Gdzie + 1, koniec.Gdzie - 1};
}
