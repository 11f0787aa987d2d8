#include "customs/clients/register_requests.h"
#include "customs/clients/register_entries.h"
#include "customs/clients/registers.h"

KLASA_DEF(TDanePlugRejProcUpr);
KLASA_DEF(TDaneDoWpisuWRej);
KLASA_DEF(TDaneDoZabWpisu);
KLASA_DEF(TDaneWpisowRejProcUpr);
KLASA_DEF(TDaneZakresuWpisow);
