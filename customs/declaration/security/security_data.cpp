#include "customs/declaration/security/security_data.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TFirmaBezp);
KLASA_DEF(TFirmaBezpPrzewoznik);
KLASA_DEF(TSADBezpieczBaz);
KLASA_DEF(TSADBezpieczTow);
KLASA_DEF(TSADKrajPrzewozu);
LISTA_DEF(TSADListaKrajPrzew);
KLASA_DEF(TTrasaBezp);
KLASA_DEF(TUrzadKolWprow);
LISTA_DEF(TListaUrzKolWprow);
KLASA_DEF(TSADBezpieczZgl);
