// Which positions belong to which set and sheet.
#pragma once

#include "customs/declaration/declaration_part.h"

constexpr int WszystkieZestawy = -1;  // in place of the number of a set
constexpr int DomyslnaLiczbaPozWZest = 99;

// A run of the elements of a list, for a loop. Where the caller gives a variable, it holds the index of the current
// element, and after the loop that of the last one.
template<class TLista> class TOdcinekListy {
public:
    TOdcinekListy(const TLista& lista, int pierwszy, int ostatni, int* nr = nullptr)
        : FLista(lista), FNr(pierwszy), FOstatni(ostatni), FNrWolajacego(nr) {
        if (nr) *nr = -1;
    }
    TOdcinekListy begin() const { return *this; }
    std::default_sentinel_t end() const { return {}; }

    bool operator!=(std::default_sentinel_t) const {
        return FNr >= 0 && FNr <= FOstatni && FNr < FLista.GetIleObiektow();
    }
    void operator++() { ++FNr; }
    auto& operator*() const {
        if (FNrWolajacego) *FNrWolajacego = FNr;
        return *FLista[FNr];
    }

private:
    const TLista& FLista;
    int FNr;
    int FOstatni;
    int* FNrWolajacego;
};

// Positions and sets count from 0.
class TArytmetykaZestawow : public TCzescSADUE<TArytmetykaZestawow> {
public:
    int IlePozycjiSADu() const;
    int DajLiczbePozWZest() const;              // as the context has it, which may be 0
    int MaxLiczbaPozSADu() const;               // in one set; never below 1
    int IleZestawowSADu(int ilePozycji) const;  // at least 1
    int PoczatekZestawu(int nrZestawu) const;
    int KoniecZestawu(int nrZestawu) const;  // its last position
    int IlePozWZestawie(int ilePozycji, int nrZestawu) const;
    int IlePozWZestawie(int nrZestawu) const { return IlePozWZestawie(IlePozycjiSADu(), nrZestawu); }
    int KtoryZestaw(int nrPozycji) const;
    int KtoraPozWZestawie(int nrPozycji) const;
    int KtoraStrWZestawie(int nrPozycji) const;  // the first sheet holds one position, each further one three

    // for (TSADPozycjaSADu& pozycja : sad.PozycjeZestawu(1)) ...
    TOdcinekListy<TSADListaPozSADu> PozycjeZestawu(int nrZestawu) const;
    TOdcinekListy<TSADListaPozSADu> PozycjeSADuZNum(int& nrPozycji) const;
    TOdcinekListy<TSADListaZestawowSAD> ZestawySADuZNum(int& nrZestawu);

    // Which position of a supplementary declaration, counted from 1, holds a position of one of its sources.
    bool DajPozWgSADuZrod(int& nrPozycji, int idSADuZrod, int nrPozSADuZrod) const;
};
