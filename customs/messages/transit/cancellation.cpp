#include "customs/messages/transit/cancellation.h"
#include "customs/messages/transit/headers.h"

KLASA_DEF(TIE14);
KLASA_DEF(TIE14WniosekOUniewaznienie);
KLASA_DEF(TIE14UC);
KLASA_DEF(TIE14GlownyZobowiazany);
KLASA_DEF(TIE14Przedstawiciel);
