// Splitting an amount so that the rounded shares add up to it exactly.
#pragma once

#include <functional>
#include <limits>
#include <vector>

class TListaBazowa;

// What the weights are. The splitter itself tells only percentages from the rest.
enum TTypRozbicia { wgNieznany, wgWartosci, wgMasyBrutto, wgMasyNetto, wgIlosci, wgObjetosci, wgCeny, wgProcentu };

using TMinWartoscEvent = std::function<double(int nrTowaru)>;  // the smallest share that an item may get

// The size and the capacity of a table. New elements are zeros.
template<class T> class TDynTab {
public:
    int Rozmiar() const { return int(FElementy.size()); }
    void SetRozmiar(int rozmiar) { FElementy.resize(std::max(rozmiar, 0)); }
    int MaxRozmiar() const { return int(FElementy.capacity()); }
    void SetMaxRozmiar(int maxRozmiar) {
        if (maxRozmiar < Rozmiar()) SetRozmiar(maxRozmiar);
        FElementy.shrink_to_fit();
        FElementy.reserve(std::max(maxRozmiar, 0));
    }
    auto begin() const { return FElementy.begin(); }
    auto end() const { return FElementy.end(); }

protected:
    std::vector<T> FElementy;
};

class TDynTabDouble : public TDynTab<double> {
public:
    TDynTabDouble() = default;
    TDynTabDouble(std::initializer_list<double> wartosci) { FElementy = wartosci; }

    double Wartosci(int nr) const { return FElementy.at(nr); }
    void SetWartosci(int nr, double wartosc) { FElementy.at(nr) = wartosc; }

    double SumaWartosci() const;
    bool SaZera() const;
    void OdwrocZnaki();
    void Zeruj();
    void Kopiuj(const TDynTabDouble& zrodlo) { FElementy = zrodlo.FElementy; }

    // Element by element. The size stays; what the source lacks counts as 0.
    void Dodaj(const TDynTabDouble& zrodlo);
    void Odejmij(const TDynTabDouble& zrodlo);
};

struct TKorekta {
    double Delta = 0;  // the exact share minus the rounded one
    int NrTow = 0;
};

class TDynTabKorekt : public TDynTab<TKorekta> {
public:
    double Delta(int nr) const { return FElementy.at(nr).Delta; }
    int NrTow(int nr) const { return FElementy.at(nr).NrTow; }
    void DodajDelte(int nr, double delta) { FElementy.at(nr) = {delta, nr}; }
    void PosortujWgDelty();  // the largest difference first, equal ones by their items
};

// Its table holds the weights at first, and the shares after a split.
class TRozbijacz : public TDynTabDouble {
public:
    static constexpr int DoKoncaListy = std::numeric_limits<int>::max();

    int IleTowarow() const { return Rozmiar(); }

    // Splits by the given weights, or by its own, and answers the sum of the shares. Weights that add up to 0 count as
    // equal. What rounding leaves over goes to the items that it has wronged most.
    double RozbijKwote(double kwota, TTypRozbicia typRozbicia, const TDynTabDouble* wartosci = nullptr,
        int precyzja = 2, const TMinWartoscEvent& dajMinWartosc = {});

    // ---- With a numeric field of a list's objects. Both ends belong to the range; -1 means no fallback field.
    // The answer tells whether every object had a value in the first field.
    bool NapelnijWgListy(
        const TListaBazowa& lista, int nrPola, int nrPolaGdyBrak = -1, int zacznijOd = 0, int zakonczNa = DoKoncaListy);
    void WpiszDoListy(TListaBazowa* lista, int nrPola, int zacznijOd = 0, int zakonczNa = DoKoncaListy) const;
    bool RozbijWgListy(double kwota, TTypRozbicia typRozbicia, TListaBazowa& lista, int nrPolaSkad, int nrPolaGdzie,
        int nrPolaGdyBrak = -1, int precyzja = 2, bool pominGdyBrakWart = false, int zacznijOd = 0,
        int zakonczNa = DoKoncaListy);

    // ---- With a list of invoice goods. Values in different currencies count in PLN. False: a rate is missing, and the
    // values count as they stand. `brakMas` is set when a net mass had to stand in for a gross one.
    bool NapelnijWgWartosci(const TListaBazowa& towary);
    bool NapelnijWgTypu(const TListaBazowa& towary, TTypRozbicia typRozbicia, bool& brakMas);

    TDynTabKorekt Korekty;  // of the last split

private:
    void RozdzielResztke(double resztka, int precyzja, const TMinWartoscEvent& dajMinWartosc);
};
