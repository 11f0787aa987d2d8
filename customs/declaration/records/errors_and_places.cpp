#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/parties/firms.h"

LISTA_DEF(TListaBledowPozycji);
KLASA_DEF(TSADLokalizacja);
LISTA_DEF(TSADListaLokalizacji);
KLASA_DEF(TSADGlownyZobow);
KLASA_DEF(TSADMiejsceData);
