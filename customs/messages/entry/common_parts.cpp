#include "customs/messages/entry/common_parts.h"

KLASA_DEF(TKomICS_ECS_SEAP);
KLASA_DEF(TOsobaICS_ECS);
KLASA_DEF(TICS_ECSTransportNaGranDekl);
