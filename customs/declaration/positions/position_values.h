// Values and tax bases of a position, and the correction of its fees.
#pragma once

#include "customs/declaration/declaration_part.h"

class TWartosciPozycji : public TCzescPozycji<TWartosciPozycji> {
public:
    // ---- What follows from its procedure and its goods.
    bool PrzywozPoWywozie205UKC() const;
    bool ObliczeniaTaryfyDostepne() const;
    bool SaTowaryRolne() const;  // asks the host's dictionaries

    void OdswiezWartStat(bool pominOdswiezSumOplat, int kontekst = 0);
};
