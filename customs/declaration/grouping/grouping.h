// Grouping invoice goods into positions.
#pragma once

#include "customs/declaration/declaration_part.h"

class TGrupowanieSADu : public TCzescSADUE<TGrupowanieSADu> {
public:
    // Places every good in a position, drops the positions without goods, and refreshes what has changed, or with
    // `odswiezWszystko` everything. With `usunPozycje` it starts from none.
    // When the user stops it, the declaration is as it was before, with Przerwano set in its grouping options.
    void PogrupujWgFaktur(bool odswiezWszystko = false, bool usunPozycje = false);

    bool PrzywrocBrakujaceRef();  // between goods and positions; whether any was wrong
    int IleTowarowSADu() const;
};
