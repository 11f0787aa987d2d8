#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/fees/box47_fees.h"

LISTA_DEF(TSADListaSADUE);
KLASA_DEF(TSADSumaOplat);
