#include "customs/declaration/sets/transit_export_data.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TSADZestawNCTS);
KLASA_DEF(TStatusWyslaniaKomNCTS);
KLASA_DEF(TSADZestawECS);
KLASA_DEF(TStatusWyslaniaKomECS);
