#include "customs/declaration/permits/permits.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/records/document_links.h"

KLASA_DEF(TPozwolenieProcUpr);
LISTA_DEF(TListaPozwolenProcUpr);
KLASA_DEF(TBazaKodCNPozwProcUpr);
KLASA_DEF(TKodCNPozwProcUpr);
LISTA_DEF(TListaKodowCNPozwProcUpr);
KLASA_DEF(TDanePozwProcUpr);
KLASA_DEF(TSADLokalizacjaPozwProcUpr);
LISTA_DEF(TSADListaLokalizacjiPozwProcUpr);
KLASA_DEF(TDaneFiltraPozwProcUpr);
