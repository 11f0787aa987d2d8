// Refreshing the firms, the TRO data and the payments of a declaration.
#pragma once

#include "customs/declaration/declaration_part.h"

class TOdswiezanieFirm : public TCzescSADUE<TOdswiezanieFirm> {
public:
    // From the host's register: all firms, or with `tylkoWybrane` those of the chosen boxes. Whether any was found.
    bool OdswiezDaneFirm(bool tylkoWybrane = false, bool nadawcy = false, bool odbiorcy = false);
    void OdswiezDaneTROSADu();  // the earliest lodging and the latest decision of the sets
    bool OdswiezPlatnosci();    // from the fees of box 47; whether they changed

    // For the columns of the declaration list.
    QString NrAktDlaBazy(int maxDlugosc);
    QString NazwaZglaszDlaBazy(int maxDlugosc) const;
};
