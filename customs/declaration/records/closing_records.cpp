/*
 * Holds only the KLASA_DEF and LISTA_DEF entries of five record classes and two list classes.
 */
#include "customs/declaration/records/closing_records.h"

KLASA_DEF(TZorvankniecieSADSklad);
KLASA_DEF(TZorvanKonfig);
KLASA_DEF(TSADGuidTypId);
LISTA_DEF(TSADGuidTypIDLista);
KLASA_DEF(TWidokZorvan);
LISTA_DEF(TListaWidokZorvan);
KLASA_DEF(TDaneWidokuZorvan);
