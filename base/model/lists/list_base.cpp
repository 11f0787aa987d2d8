// Places for objects, removing and moving them.
#include "base/model/lists/lists.h"
#include <algorithm>
#include <numeric>

KLASA_DEF(TListaBazowa);  // not registered: a base of others

int TListaBazowa::ZnajdzObiekt(const TObiektBazowy& obiekt) const {
    int nr = GetIleObiektow() - 1;
    while (nr >= 0 && FObiekty[nr] != &obiekt)
        --nr;
    return nr;
}

void TListaBazowa::SetPojemnoscListy(int pojemnosc) {
    FPojemnosc = std::max(pojemnosc, GetIleObiektow());
    const int miejsc = int(FObiekty.capacity());
    if (FPojemnosc > miejsc) {
        FObiekty.reserve(std::max(FPojemnosc, miejsc + miejsc / 2));
    } else if (FPojemnosc < miejsc / 2) {
        FObiekty.shrink_to_fit();
    }
}

void TListaBazowa::SprawdzElement(const TObiektBazowy& obiekt) const {
    const TKlasa* klasa = KlasaElementow();
    if (klasa && !obiekt.Klasa().DziedziczyPo(*klasa))
        ZglosBladFmt(u"%s: obcy element %s", {Klasa().Nazwa(), obiekt.Klasa().Nazwa()});
}

void TListaBazowa::Wstaw(TObiektBazowy& obiekt, int gdzie) {
    SprawdzElement(obiekt);
    if (GetIleObiektow() == PojemnoscListy()) SetPojemnoscListy(PowiekszonaPojemnosc(PojemnoscListy()));
    FObiekty.insert(FObiekty.begin() + std::clamp(gdzie, 0, GetIleObiektow()), &obiekt);
}

TObiektBazowy* TListaBazowa::Wytnij(int nrObiektu) {
    TObiektBazowy* obiekt = GetObiekty(nrObiektu);
    if (!obiekt) return nullptr;
    FObiekty.erase(FObiekty.begin() + nrObiektu);
    const int ile = GetIleObiektow();
    const int pojemnosc = PojemnoscListy();
    if (pojemnosc > 32 && pojemnosc - ile > pojemnosc / 4) SetPojemnoscListy(ile + ile / 8);
    return obiekt;
}

bool TListaBazowa::PrzeniesObiekt(int nrObiektu, int gdzie) {
    if (nrObiektu == gdzie || !GetObiekty(nrObiektu) || !GetObiekty(gdzie)) return false;
    const auto skad = FObiekty.begin() + nrObiektu;
    const auto dokad = FObiekty.begin() + gdzie;
    if (nrObiektu < gdzie) {
        std::rotate(skad, skad + 1, dokad + 1);
    } else {
        std::rotate(dokad, skad, skad + 1);
    }
    return true;
}

void TListaBazowa::SkrocListe(int nowyRozmiar, bool zachowajPojemnosc) {
    while (GetIleObiektow() > std::max(nowyRozmiar, 0)) {
        TObiektBazowy* ostatni = FObiekty.back();
        FObiekty.pop_back();  // leaves the list before it is freed
        Porzuc(*ostatni);
    }
    if (!zachowajPojemnosc) SetPojemnoscListy(nowyRozmiar);
}

void TListaBazowa::WyrownajDoListy(const TListaBazowa&) {
    ZglosBladFmt(u"Brak wyrównania do listy w %s", {Klasa().Nazwa()});
}

// ---- Several elements at once: first chosen, then taken out together. What happens while they are freed
// finds the list in order.

TListaBazowa::TNumery TListaBazowa::Numery(const TFunNumeru& funkcja) const {
    TNumery numery;
    for (int nr = GetIleObiektow() - 1; nr >= 0; --nr)
        if (funkcja(nr)) numery.push_back(nr);
    std::ranges::reverse(numery);
    return numery;
}

TListaBazowa::TNumery TListaBazowa::NumeryWgCech(
    TStale pola, TStale wartosci, TRozmiarLiter rozmLiter, bool majaCechy) const {
    return Numery([&](int nr) { return FObiekty[nr]->MaCechy(pola, wartosci, rozmLiter) == majaCechy; });
}

TListaBazowa::TNumery TListaBazowa::Pierwsze(int ile) {
    TNumery numery(ile);
    std::iota(numery.begin(), numery.end(), 0);
    return numery;
}

std::vector<TObiektBazowy*> TListaBazowa::WytnijTe(const TNumery& numery) {
    std::vector<TObiektBazowy*> wyciete;
    wyciete.reserve(numery.size());
    for (const int nr : numery)
        wyciete.push_back(std::exchange(FObiekty[nr], nullptr));
    std::erase(FObiekty, nullptr);
    SetPojemnoscListy(GetIleObiektow());
    return wyciete;
}

bool TListaBazowa::UsunTe(const TNumery& numery) {
    if (numery.empty()) return false;
    const std::vector<TObiektBazowy*> wyciete = WytnijTe(numery);
    std::for_each(wyciete.rbegin(), wyciete.rend(), [this](TObiektBazowy* obiekt) { Porzuc(*obiekt); });
    return true;
}

void TListaBazowa::UsunObiekt(int nrObiektu) {
    if (TObiektBazowy* obiekt = Wytnij(nrObiektu)) Porzuc(*obiekt);
}

bool TListaBazowa::UsunObiekty(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter) {
    return UsunTe(NumeryWgCech(pola, wartosci, rozmLiter, true));
}

bool TListaBazowa::UsunObiektyOprocz(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter) {
    return UsunTe(NumeryWgCech(pola, wartosci, rozmLiter, false));
}

bool TListaBazowa::UsunObiektyWgFun(const TFunNumeru& funkcja) { return UsunTe(Numery(funkcja)); }

bool TListaBazowa::UsunTeObiekty(const TListaWskObiektow& obiekty) {
    std::unordered_set<const TObiektBazowy*> usuwane;
    for (const TObiektBazowy& obiekt : obiekty)
        usuwane.insert(&obiekt);
    return UsunTe(Numery([&](int nr) { return usuwane.contains(FObiekty[nr]); }));
}

bool TListaBazowa::UsunTenObiekt(const TObiektBazowy& obiekt) {
    const int nr = ZnajdzObiekt(obiekt);
    UsunObiekt(nr);
    return nr >= 0;
}

bool TListaBazowa::UsunTakiObiekt(const TObiektBazowy& obiekt) {
    const TZnalezione taki = JestTakiObiekt(obiekt);
    UsunObiekt(taki.Gdzie);
    return taki.Jest;
}

bool TListaBazowa::UsunDuplikaty(TStale pola, TRozmiarLiter rozmLiter, bool tylkoBezRef) {
    TNumery numery = NumeryDuplikatow(pola, rozmLiter);
    if (tylkoBezRef) std::erase_if(numery, [this](int nr) { return FObiekty[nr]->MaJakiesRef(); });
    return UsunTe(numery);
}

// ---- From another list, which may be this one.

// With owners on one side only, an object would end up with two of them or none.
void TListaBazowa::SprawdzPrzenoszone(const TListaBazowa& dane) const {
    if (!Jako<TListaZObiektami>(this) != !Jako<TListaZObiektami>(&dane))
        ZglosBladFmt(u"%s: nie można przenieść obiektów z %s", {Klasa().Nazwa(), dane.Klasa().Nazwa()});
}

bool TListaBazowa::DopiszTe(const TListaBazowa& dane, const TNumery& numery) {
    for (const int nr : numery)
        if (TObiektBazowy* obiekt = dane.GetObiekty(nr)) DopiszKopieLubWskaznik(*obiekt);
    return !numery.empty();
}

bool TListaBazowa::PrzeniesTe(TListaBazowa& dane, const TNumery& numery) {
    SprawdzPrzenoszone(dane);
    for (const int nr : numery)
        SprawdzElement(*dane.FObiekty[nr]);  // before any of them has left its list
    if (numery.empty()) return false;
    for (TObiektBazowy* obiekt : dane.WytnijTe(numery)) {
        Przyjmij(*obiekt, NaKoniec);
        dane.Oddaj(*obiekt);
    }
    return true;
}

bool TListaBazowa::DopiszDane(const TListaBazowa& dane) {
    SetPojemnoscListy(std::max(PojemnoscListy(), GetIleObiektow() + dane.GetIleObiektow()));
    return DopiszTe(dane, Pierwsze(dane.GetIleObiektow()));
}

bool TListaBazowa::DopiszObiektyOCechach(
    const TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter) {
    return DopiszTe(dane, dane.NumeryWgCech(pola, wartosci, rozmLiter, true));
}

bool TListaBazowa::DopiszObiektyOprocz(
    const TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter) {
    return DopiszTe(dane, dane.NumeryWgCech(pola, wartosci, rozmLiter, false));
}

bool TListaBazowa::KopiujObiektyOCechach(
    const TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter) {
    const int poprzednich = GetIleObiektow();
    const bool wynik = DopiszObiektyOCechach(dane, pola, wartosci, rozmLiter);
    UsunTe(Pierwsze(poprzednich));  // only now: the data may stand in one of them
    return wynik;
}

TObiektBazowy& TListaBazowa::DopiszObiektGdyBrak(TObiektBazowy& obiekt, TStale pola, TRozmiarLiter rozmLiter) {
    const TZnalezione taki = JestObiektTakiJak(obiekt, pola, rozmLiter);
    return taki ? *FObiekty[taki.Gdzie] : DopiszKopieLubWskaznik(obiekt);
}

bool TListaBazowa::DopiszObiektyGdyBrak(const TListaBazowa& dane, TStale pola, TRozmiarLiter rozmLiter) {
    return DopiszTe(dane, NumeryBrakujacych(dane, pola, rozmLiter));
}

TObiektBazowy* TListaBazowa::PrzeniesZListy(TListaBazowa& lista, int nrObiektu, int gdzie) {
    TObiektBazowy* obiekt = lista.GetObiekty(nrObiektu);
    if (!obiekt) return nullptr;
    SprawdzPrzenoszone(lista);
    SprawdzElement(*obiekt);
    lista.Wytnij(nrObiektu);
    Przyjmij(*obiekt, gdzie);
    lista.Oddaj(*obiekt);
    return obiekt;
}

bool TListaBazowa::PrzeniesDane(TListaBazowa& dane, int gdzie) {
    if (&dane == this || dane.ListaPusta()) return false;
    SprawdzPrzenoszone(dane);
    for (const TObiektBazowy& obiekt : dane)
        SprawdzElement(obiekt);
    const int ile = dane.GetIleObiektow();
    const int odPozycji = std::clamp(gdzie, 0, GetIleObiektow());
    SetPojemnoscListy(std::max(PojemnoscListy(), GetIleObiektow() + ile));
    const std::vector<TObiektBazowy*> obiekty = std::exchange(dane.FObiekty, {});
    dane.SetPojemnoscListy(0);
    FObiekty.insert(FObiekty.begin() + odPozycji, obiekty.begin(), obiekty.end());
    PoPrzeniesieniu(dane, odPozycji, ile);
    for (TObiektBazowy* obiekt : obiekty)
        dane.Oddaj(*obiekt);
    return true;
}

bool TListaBazowa::PrzeniesObiektyOCechach(TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter) {
    return PrzeniesTe(dane, dane.NumeryWgCech(pola, wartosci, rozmLiter, true));
}

bool TListaBazowa::PrzeniesObiektyOprocz(TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter) {
    return PrzeniesTe(dane, dane.NumeryWgCech(pola, wartosci, rozmLiter, false));
}

bool TListaBazowa::PrzeniesObiektyGdyBrak(TListaBazowa& dane, TStale pola, TRozmiarLiter rozmLiter) {
    return PrzeniesTe(dane, NumeryBrakujacych(dane, pola, rozmLiter));
}
