#include "base/model/lists/list_order.h"
#include "base/model/objects/object.h"
#include <algorithm>
#include <bit>

TPorzadekListy::TPorzadekListy(TStale pola, TKierunki kierunki, TRozmiarLiter rozmLiter, quint32 localeID)
    : FPola(pola), FPorownywacz(nullptr, nullptr, {.RozmLiter = rozmLiter, .LocaleID = localeID}) {
    const std::size_t ile = std::max<std::size_t>(pola.size(), 1);  // lists in a list are their own key
    for (std::size_t ktory = 0; ktory < ile; ++ktory) {
        const bool malejaco = !kierunki.empty() && kierunki[std::min(ktory, kierunki.size() - 1)] == rsMalejaco;
        FZnaki.push_back(malejaco ? -1 : 1);
    }
}

const TPole* TPorzadekListy::PoleKlucza(const TObiektBazowy& obiekt, int ktory) const {
    const auto* zPolami = Jako<TObiekt>(&obiekt);
    if (!zPolami) return ktory == 0 ? &obiekt : nullptr;
    if (FPola.empty()) return nullptr;
    const auto [gdzie, nrPola] = zPolami->ZnajdzPoleWg(FPola[ktory], u"PWP");
    if (!gdzie || nrPola < 0) return gdzie;
    return gdzie->PoleNiepuste(nrPola) ? static_cast<const TObiekt*>(gdzie)->PoleLubNic(nrPola) : nullptr;
}

TPorzadekListy::TKlucz TPorzadekListy::Klucz(const TObiektBazowy& obiekt, int ktory) const {
    const TPole* pole = PoleKlucza(obiekt, ktory);
    const bool tekst = pole && &pole->Klasa() == &TPoleString::KlasaStat();
    return {pole, tekst ? QStringView(static_cast<const TPoleString*>(pole)->Wartosc()) : QStringView()};
}

int TPorzadekListy::PorownajPola(const TPole* a, const TPole* b) {
    if (!a && !b) return 0;
    if (!a || !b) {
        const TPole& wartosc = a ? *a : *b;
        if (wartosc.JestObiektem()) return a ? 1 : -1;
        (a ? b : a) = &wartosc.Klasa().Wzor();  // a missing amount sorts as 0, behind the negative ones
    }
    FPorownywacz.ZerujListy();
    return a->Porownaj(*b, &FPorownywacz);
}

int TPorzadekListy::Porownaj(const TObiektBazowy& a, const TObiektBazowy& b) {
    if (&a == &b) return 0;
    for (int ktory = 0; ktory < IleKluczy(); ++ktory)
        if (const int wynik = PorownajKlucze(Klucz(a, ktory), Klucz(b, ktory), ktory)) return wynik;
    return 0;
}

// Divides around the middle element. Equal ones end up where earlier versions put them, so that documents come out
// the same. Two sorted lists behind each other would take it hours: what was divided too often is merged instead.
template<class T, class TPorownaj>
static bool SortujPodzialem(std::span<T> elementy, const TPorownaj& porownaj, int ilePodzialow) {
    bool zamieniono = false;
    for (; elementy.size() > 1; --ilePodzialow) {
        if (ilePodzialow == 0) {
            std::ranges::stable_sort(elementy, [&](const T& a, const T& b) { return porownaj(a, b) < 0; });
            return true;
        }
        const T srodkowy = elementy[(elementy.size() - 1) / 2];
        std::ptrdiff_t i = 0;
        std::ptrdiff_t j = std::ssize(elementy) - 1;
        while (i <= j) {
            while (porownaj(elementy[i], srodkowy) < 0)
                ++i;
            while (porownaj(elementy[j], srodkowy) > 0)
                --j;
            if (i > j) break;
            if (i < j) {
                std::swap(elementy[i], elementy[j]);
                zamieniono = true;
            }
            ++i;
            --j;
        }
        std::span<T> mniejsze = elementy.first(j + 1);
        std::span<T> wieksze = elementy.subspan(i);
        if (mniejsze.size() > wieksze.size()) std::swap(mniejsze, wieksze);
        zamieniono |= SortujPodzialem(mniejsze, porownaj, ilePodzialow - 1);
        elementy = wieksze;
    }
    return zamieniono;
}

// Well balanced data need about 3 for each doubling of the length.
static int NajwiecejPodzialow(std::size_t ile) { return 4 * int(std::bit_width(ile)); }

bool TListaBazowa::PosortujWgPol(TStale pola, TKierunki sortowanie, TRozmiarLiter rozmLiter, quint32 localeID) {
    using TKlucz = TPorzadekListy::TKlucz;
    struct TWiersz {
        TObiektBazowy* Obiekt;
        TKlucz Klucz;  // a copy of the first one, which mostly decides: it is faster at hand
        const TKlucz* Klucze;
    };
    TPorzadekListy porzadek(pola, sortowanie, rozmLiter, localeID);
    const int ileKluczy = porzadek.IleKluczy();
    std::vector<TKlucz> klucze(FObiekty.size() * ileKluczy);
    std::vector<TWiersz> wiersze;
    wiersze.reserve(FObiekty.size());
    for (TObiektBazowy* obiekt : FObiekty) {
        TKlucz* jego = klucze.data() + wiersze.size() * ileKluczy;
        for (int ktory = 0; ktory < ileKluczy; ++ktory)
            jego[ktory] = porzadek.Klucz(*obiekt, ktory);
        wiersze.push_back({obiekt, jego[0], jego});
    }
    const auto porownaj = [&](const TWiersz& a, const TWiersz& b) {
        if (a.Obiekt == b.Obiekt) return 0;  // the division relies on it, even when the value is no number
        int wynik = porzadek.PorownajKlucze(a.Klucz, b.Klucz, 0);
        for (int ktory = 1; wynik == 0 && ktory < ileKluczy; ++ktory)
            wynik = porzadek.PorownajKlucze(a.Klucze[ktory], b.Klucze[ktory], ktory);
        return wynik;
    };
    if (!SortujPodzialem(std::span(wiersze), porownaj, NajwiecejPodzialow(wiersze.size()))) return false;
    std::ranges::transform(wiersze, FObiekty.begin(), &TWiersz::Obiekt);
    return true;
}

bool TListaBazowa::ListaMaPosortowanie(
    TStale pola, TKierunki sortowanie, TRozmiarLiter rozmLiter, quint32 localeID) const {
    TPorzadekListy porzadek(pola, sortowanie, rozmLiter, localeID);
    return std::ranges::adjacent_find(FObiekty, [&](const TObiektBazowy* a, const TObiektBazowy* b) {
        return porzadek.Porownaj(*a, *b) > 0;
    }) == FObiekty.end();
}

bool TListaBazowa::PosortujWgFun(const TFunPorownania& funkcja) {
    const auto porownaj = [&](const TObiektBazowy* a, const TObiektBazowy* b) {
        if (a == b) return 0;
        return funkcja ? funkcja(*a, *b) : PorownajObiekty(*a, *b);
    };
    std::vector<TObiektBazowy*> obiekty = FObiekty;  // an error of the function leaves the list as it is
    const bool zamieniono = SortujPodzialem(std::span(obiekty), porownaj, NajwiecejPodzialow(obiekty.size()));
    std::ranges::copy(obiekty, FObiekty.begin());
    return zamieniono;
}
