// Box 14: the declarant and the representative.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/common_records.h"

class TSADZglaszPrzedst : public TZglaszPrzedst {
    KLASA(TSADZglaszPrzedst, TZglaszPrzedst);
    POLE(19, RodzajZglasz, TPoleString, .rozmiar = 5);
    POLE(20, NrWpisu, TPoleString, .rozmiar = 35);
    POLE(21, DataWpisu, TPoleDateTime);
    POLE(22, RejPolPodm, TPoleByte);
    POLE(23, IdentMoc, TPoleString);
    POLE(24, ZmianaIdentMoc, TPoleBoolean, .zapisywane = false);

    QString EtykietaRodzajuZglasz() const;  // "Nadawca - 00300"; empty for a representative
};
