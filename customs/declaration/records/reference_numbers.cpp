#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/parties/box2_8_firms.h"

KLASA_DEF(TStrukturaNumeruMRN);
KLASA_DEF(TNumerWCelinie);
KLASA_DEF(TMRNEksport);
LISTA_DEF(TListaMRNEksport);
KLASA_DEF(TDaneNCTS);
KLASA_DEF(TSADDaneNCTSTow);
