#include "customs/declaration/guarantees/guarantees.h"
#include "customs/declaration/records/common_records.h"

KLASA_DEF(TSADGwarancja);
KLASA_DEF(TSADWylaczKraj);
LISTA_DEF(TSADListaWylaczKraj);
KLASA_DEF(TSADDaneCAL);
LISTA_DEF(TSADListaDaneCAL);
KLASA_DEF(TSADDaneTRO);
