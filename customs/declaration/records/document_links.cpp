#include "customs/declaration/records/document_links.h"

KLASA_DEF(TWiazanieSkladDok);
LISTA_DEF(TListaWiazanSkladDok);
KLASA_DEF(TDokumPowiazane);
KLASA_DEF(TPowiazany);
LISTA_DEF(TListaPowiazanych);
KLASA_DEF(TZalacznikWiazania);
LISTA_DEF(TListaZalacznikowWiazania);
KLASA_DEF(TDanePolozeniaGeogr);
