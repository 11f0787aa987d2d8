#include "customs/declaration/packages/packages.h"

KLASA_DEF(TSADOpakowanie);
LISTA_DEF(TSADListaOpakow);
