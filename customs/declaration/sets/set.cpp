#include "customs/declaration/sets/set.h"
#include "customs/declaration/forms/dw1.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/vat_settlement.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/payments.h"
#include "customs/declaration/sets/transit_export_data.h"

KLASA_DEF(TSADZestawSAD);
LISTA_DEF(TSADListaZestawowSAD);
