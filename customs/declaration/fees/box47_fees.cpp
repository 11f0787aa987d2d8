#include "customs/declaration/fees/box47_fees.h"

KLASA_DEF(TSADOplataPola47);
LISTA_DEF(TSADListaOplatPola47);
KLASA_DEF(TSADSrodekTar);
KLASA_DEF(TSADKompWyrStawki);
LISTA_DEF(TSADListaKompWyrStawki);
