#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/sets/import_data.h"

KLASA_DEF(TSADKontener);
LISTA_DEF(TSADListaKontenerow);
KLASA_DEF(TSADTowarWrazliwy);
LISTA_DEF(TSADListaTowWraz);
KLASA_DEF(TSADKodDod);
LISTA_DEF(TSADListaKodowDod);
KLASA_DEF(TSADKontyngent);
LISTA_DEF(TSADListaKontyng);
KLASA_DEF(TSADTypPodstawy);
KLASA_DEF(TSADPodstawaOblZbiorczego);
KLASA_DEF(TPotwierdzoneOplaty);
LISTA_DEF(TListaPotwierdzoneOplaty);
KLASA_DEF(TPozSADuZrod);
LISTA_DEF(TListaPozSADuZrod);
KLASA_DEF(TSADDanePozycjaAIS);
KLASA_DEF(TSADDefIgnSrodki);
LISTA_DEF(TSADListaDefIgnSrodki);
