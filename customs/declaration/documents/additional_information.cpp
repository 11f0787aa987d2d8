#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/guarantees/guarantees.h"

KLASA_DEF(TSADInfoDod);
LISTA_DEF(TSADListaInfoDod);
LISTA_DEF(TSADListaWskInfoDod);
KLASA_DEF(TSADInfoDodWPT);
LISTA_DEF(TSADListaInfoDodWPT);
