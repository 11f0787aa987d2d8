// Where the columns and rows of a grid end, in pixels. Nothing here knows of a window or of scrolling.
#pragma once

#include <vector>

// Columns by display position. A width belongs to the column and moves with it.
class TKolumnySiatki {
public:
    int Ile() const { return int(FKonce.size()); }
    void UstawIle(int ile, int szerokoscNowych);

    int Koniec(int poz) const { return poz < 0 ? 0 : FKonce[poz]; }
    void UstawKoniec(int poz, int koniec) { FKonce[poz] = koniec; }
    int Szerokosc(int poz) const { return Koniec(poz) - Koniec(poz - 1); }
    void UstawSzerokosc(int poz, int szerokosc);
    int PozycjaNaX(int x) const;  // the first one that ends beyond x; Ile() when there is none

    int KolumnaNa(int poz) const { return poz >= 0 && poz < Ile() ? FKolejnosc[poz] : poz; }
    int PozycjaKolumny(int kolumna) const;  // 0 for an unknown one
    void Przenies(int skad, int dokad);
    void UsunKolumne(int kolumna);  // the numbers of the later columns go down by one

private:
    std::vector<int> FKonce;
    std::vector<int> FKolejnosc;
};

// Rows have a default height. Only the exceptions are kept, so a million rows cost nothing.
class TWierszeSiatki {
public:
    int Ile() const { return FIle; }
    void UstawIle(int ile);  // rows that come back later have the default height

    int Domyslna() const { return FDomyslna; }
    void UstawDomyslna(int wysokosc);  // of all rows
    void Wyrownaj() { FWyjatki.clear(); }

    int Koniec(int wiersz) const;
    int Wysokosc(int wiersz) const { return Koniec(wiersz) - Koniec(wiersz - 1); }
    void UstawWysokosc(int wiersz, int wysokosc);  // quick when the rows come in ascending order
    int WierszNaY(int y) const;                    // the first one that ends beyond y; Ile() when there is none

private:
    struct TWyjatek {
        int Wiersz;
        int Nadwyzka;  // over the default height: of this row and all before it
    };
    int FIle = 0;
    int FDomyslna = 18;
    std::vector<TWyjatek> FWyjatki;
};
