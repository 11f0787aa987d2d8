// Finding the position of an invoice good.
#pragma once

#include "customs/declaration/declaration_part.h"

class TPozycjeZTowarow : public TCzescSADUE<TPozycjeZTowarow> {
public:
    // The index of the position that takes the good; it may be a new one. The caller links the two.
    int WyznaczPozycjeTowaru(const TSADTowarFakt& towar);

    TSADPole2lub8* PoleSADuDlaKontrahZFakt();  // takes the trading partners of the invoices; may be none
    int NrPolaKontrahentaSAD() const;          // 2 or 8
};
