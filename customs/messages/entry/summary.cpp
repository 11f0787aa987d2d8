#include "customs/messages/entry/summary.h"
#include "customs/messages/entry/summary_parts.h"

KLASA_DEF(TIE315DeklaracjaPrzywozowa);
KLASA_DEF(TIE315);

QString TIE315DeklaracjaPrzywozowa::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"DeklaracjaPrzywozowa"_s : TPrzodek::AliasXMLPolaNr(nrPola);
}

QString TIE315DeklaracjaPrzywozowa::NazwaEdycjiPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Deklaracja przywozowa"_s : TPrzodek::NazwaEdycjiPolaNr(nrPola);
}
