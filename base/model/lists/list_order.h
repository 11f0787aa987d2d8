// The order of objects by the values of some fields, the same for sorting and for searching by halves.
#pragma once

#include "base/model/lists/list_base.h"
#include "base/model/objects/tree_comparison.h"

class TPorzadekListy {
public:
    TPorzadekListy(TStale pola, TKierunki kierunki, TRozmiarLiter rozmLiter, quint32 localeID);

    int Porownaj(const TObiektBazowy& a, const TObiektBazowy& b);

    // What an object is sorted by. Whoever compares it often looks these fields up once.
    struct TKlucz {
        const TPole* Pole = nullptr;  // none when there is no value
        QStringView Tekst;            // of a text field, which then need not be asked each time
    };
    int IleKluczy() const { return int(FZnaki.size()); }
    TKlucz Klucz(const TObiektBazowy& obiekt, int ktory) const;
    int PorownajKlucze(const TKlucz& a, const TKlucz& b, int ktory) {
        const TOpcjePorownania& opcje = FPorownywacz.Opcje;
        if (a.Tekst.isNull() || b.Tekst.isNull()) return FZnaki[ktory] * PorownajPola(a.Pole, b.Pole);
        return FZnaki[ktory] * PorownajTekstyWgOpcji(a.Tekst, b.Tekst, opcje.RozmLiter, opcje.LocaleID);
    }

private:
    const TPole* PoleKlucza(const TObiektBazowy& obiekt, int ktory) const;
    int PorownajPola(const TPole* a, const TPole* b);

    const TStale FPola;
    std::vector<int> FZnaki;  // -1 for descending
    TPorownywaczDanych FPorownywacz;
};
