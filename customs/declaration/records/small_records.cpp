#include "customs/declaration/records/small_records.h"
#include "base/records/goods.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/records/common_records.h"

KLASA_DEF(TDaneTRO);
KLASA_DEF(TICS_ECS_TransportNaGranicyTow);
LISTA_DEF(TListaICS_ECSTransportNaGranicyTow);
KLASA_DEF(TSADWagon);
LISTA_DEF(TSADListaWagonow);
KLASA_DEF(TSADIloscTow);
LISTA_DEF(TSADListaIloscTow);
LISTA_DEF(TListaRefSADIloscTow);
KLASA_DEF(TSADIloscEksportTow);
LISTA_DEF(TListaSADIloscEksportTow);
KLASA_DEF(TSADDaneSamoch);
KLASA_DEF(TOpisTowFakt);
LISTA_DEF(TListaOpisowTow);
KLASA_DEF(TDaneMilitarne);
KLASA_DEF(TSADOplataBaz);
LISTA_DEF(TSADListaOplatBaz);
KLASA_DEF(TSADDaneOplat);
KLASA_DEF(TJednZwycz);
