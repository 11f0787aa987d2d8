#include "customs/declaration/context/context_records.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/parties/box2_8_firms.h"

KLASA_DEF(TSADDefMP);
LISTA_DEF(TSADListaDefMP);
KLASA_DEF(TSADOpcjeObliczen);
KLASA_DEF(TSADDaneKarty3);
KLASA_DEF(TSADMiejsceSkladowania);
KLASA_DEF(TSADDaneECS);
KLASA_DEF(TSADWyslaneKom);
KLASA_DEF(TSADWymaganiePWD);
KLASA_DEF(TSADDaneNCTS);
KLASA_DEF(TDaneAIS);
KLASA_DEF(TFlagiTowaryNieSa);
