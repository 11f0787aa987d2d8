// Removing unused currencies, and compensatory interest.
#pragma once

#include "customs/declaration/declaration_part.h"

class TOdsetkiSADu : public TCzescSADUE<TOdsetkiSADu> {
public:
    void UsunNieuzywaneKursyWalut();  // of box 22

    // ---- Interest on the duties since the month MiesiacObjProcUCZ. It stands in box 47 as the fee "D10".
    bool ObliczOdsetkiWyr(double& kwotaPLN, double& kwotaEUR, QString& bladWyl);  // no reason without that month
    void WyliczOdsetkiWyr();  // spreads it over the positions; nothing changes when it fails or is below 20 EUR
    double DajSumeOdsWyrSAD() const;
    void UsunOdsetkiWyr(bool odswiezaj);  // the flag is for the sums of the positions and the sets
};
