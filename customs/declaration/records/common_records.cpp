#include "customs/declaration/records/common_records.h"

KLASA_DEF(TBladPola);
LISTA_DEF(TListaBledowPola);
KLASA_DEF(TBledyPozycji);
LISTA_DEF(TListaBledowPozDokum);
KLASA_DEF(TTransport);
KLASA_DEF(TTransportZOznacz);
KLASA_DEF(TMiejsceData);
KLASA_DEF(TZglaszPrzedst);
KLASA_DEF(TDataGodzina);
KLASA_DEF(TAutoDataGodzina);
KLASA_DEF(TWarDostawy);
KLASA_DEF(TOperDokum);
