// Transport, delivery terms and security data of a whole declaration.
#pragma once

#include "customs/declaration/declaration_part.h"

class TRegulyTransportu : public TCzescSADUE<TRegulyTransportu> {
public:
    void UsunDaneBezpieczenstwa(bool kopia);  // a copy grouped by invoices keeps the consignment references
    void WypelnijBezpieczenstwo();            // of a transit, from boxes 2, 8 and 50
    bool SaDaneBezpTranz(int nrZestawu) const;
    void PrzytnijNazwyFirmSAD();
    void UsunAutomatycznePowiazania();
};
