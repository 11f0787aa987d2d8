#include "customs/messages/entry/summary.h"
#include "customs/messages/entry/summary_parts.h"

KLASA_DEF(TIE315DeklaracjaPrzywozowa);
KLASA_DEF(TIE315);
