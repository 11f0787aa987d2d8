#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/parties/box2_8_firms.h"

KLASA_DEF(TSADOpisWgFaktur);
KLASA_DEF(TSADOpisWgFakt);
LISTA_DEF(TSADListaOpisowWgFakt);
KLASA_DEF(TSADTrescPolDod);
LISTA_DEF(TSADListaTresciPolDod);
KLASA_DEF(TSADOpcjeGrupow);
KLASA_DEF(TSADOpcjeSterGrupow);
KLASA_DEF(TSADOpcjeGrupowPolDod);
KLASA_DEF(TSADOpcjePolaDod);
LISTA_DEF(TSADListaOpcjiPolDod);
