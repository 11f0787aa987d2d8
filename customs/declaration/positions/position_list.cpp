#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/positions/position.h"

LISTA_DEF(TSADListaPozSADu);
LISTA_DEF(TSADListaWskPozSADu);
