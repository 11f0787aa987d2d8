#include "customs/declaration/parties/firms.h"
#include "customs/declaration/records/document_links.h"

KLASA_DEF(TFirma);
LISTA_DEF(TListaFirm);
LISTA_DEF(TListaWskFirm);
KLASA_DEF(TOpisFirmyWgKraju);
LISTA_DEF(TListaOpisowWgKraju);
KLASA_DEF(TOpisyWgKraju);
KLASA_DEF(TListyAtrybutowIdentyfikujacych);
KLASA_DEF(TDaneFiltraFirmy);
