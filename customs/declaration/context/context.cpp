#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/guarantees/guarantees.h"

KLASA_DEF(TSADKontekst);
