#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/records/document_links.h"

KLASA_DEF(TSADDokumPoprz);
LISTA_DEF(TSADListaDokumPoprz);
LISTA_DEF(TListaWskSADDokumPoprz);
KLASA_DEF(TDaneDokumPoprzAIS);
KLASA_DEF(TSADDokumPoprzWPT);
LISTA_DEF(TSADListaDokPoprzWPT);
