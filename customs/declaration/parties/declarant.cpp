#include "customs/declaration/parties/declarant.h"

KLASA_DEF(TSADZglaszPrzedst);

QString TSADZglaszPrzedst::EtykietaRodzajuZglasz() const {
    for (const QStringView etykieta : {u"Nadawca - 00300", u"Eksporter - 00400", u"Odbiorca - 00500"})
        if (etykieta.endsWith(u" - "_s + RodzajZglasz())) return etykieta.toString();
    return {};
}
