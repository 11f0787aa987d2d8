// The order of objects by the values of some fields, the same for sorting and for searching by halves.
#pragma once

#include "base/model/comparing.h"
#include "base/model/list_base.h"

class TPorzadekListy {
public:
    TPorzadekListy(TStale pola, TKierunki kierunki, TRozmiarLiter rozmLiter, quint32 localeID);

    int Porownaj(const TObiektBazowy& a, const TObiektBazowy& b);

    // What an object is sorted by. Whoever compares it often looks these fields up once.
    int IleKluczy() const { return int(FZnaki.size()); }
    const TPole* Klucz(const TObiektBazowy& obiekt, int ktory) const;  // none when there is no value
    int PorownajKlucze(const TPole* a, const TPole* b, int ktory);

private:
    const TStale FPola;
    std::vector<int> FZnaki;  // -1 for descending
    TPorownywaczDanych FPorownywacz;
};
