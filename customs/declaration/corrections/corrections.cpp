#include "customs/declaration/corrections/corrections.h"
#include "base/records/additional_fields.h"
#include "customs/declaration/parties/firms.h"

KLASA_DEF(TSADKorektaBazowa);
LISTA_DEF(TListaSADKorektaBazowa);
KLASA_DEF(TSADKorekta);
LISTA_DEF(TSADListaKorekt);
LISTA_DEF(TSADListaRefKorekt);
KLASA_DEF(TSADRozbicie);
LISTA_DEF(TSADListaRozbic);
LISTA_DEF(TSADListaWskSADRozbicie);
KLASA_DEF(TSADFakturaTransp);
LISTA_DEF(TSADListaFakturTransp);
