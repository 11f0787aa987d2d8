#include "customs/declaration/sets/payments.h"
#include "customs/declaration/guarantees/guarantees.h"

KLASA_DEF(TPlatnosc);
LISTA_DEF(TListaPlatnosci);
KLASA_DEF(TStatusPlatnosci);
KLASA_DEF(TDanePlatnosci);
KLASA_DEF(TStatusPlatnosciNoty);
KLASA_DEF(TDaneCALZestawu);
LISTA_DEF(TSADListaDaneCALZest);
