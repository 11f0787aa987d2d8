#include "gui/grid/geometry.h"
#include <algorithm>

void TKolumnySiatki::UstawIle(int ile, int szerokoscNowych) {
    while (Ile() < ile) {
        FKolejnosc.push_back(Ile());
        FKonce.push_back(Koniec(Ile() - 1) + szerokoscNowych);
    }
    while (Ile() > std::max(ile, 0))
        UsunKolumne(Ile() - 1);
}

void TKolumnySiatki::UstawSzerokosc(int poz, int szerokosc) {
    const int roznica = szerokosc - Szerokosc(poz);
    for (int i = poz; i < Ile(); ++i)
        FKonce[i] += roznica;
}

int TKolumnySiatki::PozycjaNaX(int x) const {
    return int(std::ranges::find_if(FKonce, [x](int koniec) { return koniec > x; }) - FKonce.begin());
}

int TKolumnySiatki::PozycjaKolumny(int kolumna) const {
    const auto miejsce = std::ranges::find(FKolejnosc, kolumna);
    return miejsce == FKolejnosc.end() ? 0 : int(miejsce - FKolejnosc.begin());
}

void TKolumnySiatki::Przenies(int skad, int dokad) {
    const int krok = skad < dokad ? 1 : -1;
    for (int poz = skad; poz != dokad; poz += krok) {
        const int lewa = std::min(poz, poz + krok);
        FKonce[lewa] = Koniec(lewa - 1) + Szerokosc(lewa + 1);
        std::swap(FKolejnosc[lewa], FKolejnosc[lewa + 1]);
    }
}

void TKolumnySiatki::UsunKolumne(int kolumna) {
    if (kolumna < 0 || kolumna >= Ile()) return;
    Przenies(PozycjaKolumny(kolumna), Ile() - 1);
    FKonce.pop_back();
    FKolejnosc.pop_back();
    for (int& inna : FKolejnosc)
        inna -= inna > kolumna;
}

void TWierszeSiatki::UstawIle(int ile) {
    FIle = ile;
    FWyjatki.erase(std::ranges::lower_bound(FWyjatki, ile, {}, &TWyjatek::Wiersz), FWyjatki.end());
}

void TWierszeSiatki::UstawDomyslna(int wysokosc) {
    FDomyslna = wysokosc;
    Wyrownaj();
}

int TWierszeSiatki::Koniec(int wiersz) const {
    if (wiersz < 0) return 0;
    const auto dalszy = std::ranges::upper_bound(FWyjatki, wiersz, {}, &TWyjatek::Wiersz);
    return (wiersz + 1) * FDomyslna + (dalszy == FWyjatki.begin() ? 0 : dalszy[-1].Nadwyzka);
}

void TWierszeSiatki::UstawWysokosc(int wiersz, int wysokosc) {
    const int roznica = wysokosc - Wysokosc(wiersz);
    if (!roznica) return;
    auto miejsce = std::ranges::lower_bound(FWyjatki, wiersz, {}, &TWyjatek::Wiersz);
    if (miejsce == FWyjatki.end() || miejsce->Wiersz != wiersz)
        miejsce = FWyjatki.insert(miejsce, {wiersz, miejsce == FWyjatki.begin() ? 0 : miejsce[-1].Nadwyzka});
    for (; miejsce != FWyjatki.end(); ++miejsce)
        miejsce->Nadwyzka += roznica;
}

int TWierszeSiatki::WierszNaY(int y) const {
    int od = 0;
    for (int za = FIle; od < za;) {
        const int srodek = od + (za - od) / 2;
        if (Koniec(srodek) > y) {
            za = srodek;
        } else {
            od = srodek + 1;
        }
    }
    return od;
}
