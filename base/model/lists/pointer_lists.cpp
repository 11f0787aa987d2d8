// Lists of objects that others own.
#include "base/model/lists/lists.h"
#include "base/model/objects/copying.h"
#include "base/model/objects/tree_comparison.h"
#include <algorithm>

KLASA_DEF(TListaWskObiektow);  // not registered: it owns nothing that data could hold
KLASA_DEF(TListaRefObiektow);  // not registered: it owns nothing that data could hold

TObiektBazowy& TListaWskObiektow::DopiszKopieLubWskaznik(TObiektBazowy& obiekt) {
    DodajObiekt(obiekt);
    return obiekt;
}

TZnalezione TListaWskObiektow::WyszukajTenObiekt(const TObiektBazowy& obiekt) const {
    const auto miejsce = std::ranges::lower_bound(FObiekty, &obiekt, std::less<const TObiektBazowy*>());
    return {miejsce != FObiekty.end() && *miejsce == &obiekt, int(miejsce - FObiekty.begin())};
}

bool TListaWskObiektow::DolaczObiektGdyBrak(TObiektBazowy& obiekt) {
    const TZnalezione ten = WyszukajTenObiekt(obiekt);
    if (!ten) DodajObiekt(obiekt, ten.Gdzie);
    return !ten;
}

void TListaWskObiektow::WyrownajDoListy(const TListaBazowa& lista) {
    if (GetIleObiektow() < lista.GetIleObiektow()) TListaBazowa::WyrownajDoListy(lista);
    SkrocListe(lista.GetIleObiektow());
}

int TListaWskObiektow::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const {
    const TTrybPorownRef tryb = porownywacz.Opcje.Referencje;
    if (tryb == tprIgnorujRef || porownywacz.SaPorownywane(*this, inny)) return 0;
    porownywacz.Porownuje(*this, inny);
    return PorownajParami(inny, [&](const TObiektBazowy& a, const TObiektBazowy& b) {
        if (tryb == tprRefJakoWskazn) return a.Porownaj(b, &porownywacz);
        return PorownajTekstyDokladnie(a.DajSciezkeDoSiebie({.OdObiektu = porownywacz.ObiektCo}),
            b.DajSciezkeDoSiebie({.OdObiektu = porownywacz.ObiektZCzym}));
    });
}

void TListaWskObiektow::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    const auto& lista = JakoLubBlad<TListaBazowa>(zrodlo);
    ZerujDane();
    SetPojemnoscListy(lista.GetIleObiektow());
    for (TObiektBazowy& obiekt : lista)
        DodajObiekt(obiekt);
    kopier.KopiowanoReferencje();
}

void TListaWskObiektow::PrzepnijReferencje(const TKopierDanych& kopier) {
    const std::vector<TObiektBazowy*> cele = FObiekty;
    ZerujDane();
    SetPojemnoscListy(int(cele.size()));
    for (TObiektBazowy* cel : cele)
        if (TObiektBazowy* nowy = kopier.KopiaLubOryginal(cel)) DodajObiekt(*nowy);
}

// ---- The objects know of the list: it stands among their referrers once, as long as it holds them at all.

void TListaRefObiektow::DodajObiekt(TObiektBazowy& obiekt, int gdzie) {
    Wstaw(obiekt, gdzie);
    obiekt.DodajReferencje(*this);
}

void TListaRefObiektow::PoPrzeniesieniu(TListaBazowa&, int odPozycji, int ile) {
    for (int nr = odPozycji; nr < odPozycji + ile; ++nr)
        FObiekty[nr]->DodajReferencje(*this);
}

void TListaRefObiektow::Porzuc(TObiektBazowy& obiekt) {
    if (ZnajdzObiekt(obiekt) < 0) obiekt.UsunReferencje(*this);
}

// Not one by one as other lists do: each would be looked for among the rest.
void TListaRefObiektow::ZerujDane() {
    const TBlokada blokada(*this);
    constexpr std::size_t wyprzedzenie = 16;  // with a million objects most of the time is waiting for the memory
    const std::vector<TObiektBazowy*> obiekty = std::exchange(FObiekty, {});
    for (std::size_t nr = 0; nr < obiekty.size(); ++nr) {
        if (nr + wyprzedzenie < obiekty.size()) __builtin_prefetch(obiekty[nr + wyprzedzenie]);
        obiekty[nr]->UsunReferencje(*this);
    }
    SetPojemnoscListy(0);
}

void TListaRefObiektow::ZerujRefDo(TObiektBazowy& obiekt) {
    for (int nr = ZnajdzObiekt(obiekt); nr >= 0; nr = ZnajdzObiekt(obiekt))
        Wytnij(nr);
    TListaWskObiektow::ZerujRefDo(obiekt);
}
