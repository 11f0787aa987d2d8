#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TSADZestawCeliny);
LISTA_DEF(TListaSADZestawCeliny);
KLASA_DEF(TStatusWyslaniaKomImp);
KLASA_DEF(TStatusCelnyAIS);
KLASA_DEF(TStatusCelnyZestawuAIS);
KLASA_DEF(TStatusWyslaniaPowAIS);
KLASA_DEF(TZabezpieczeniePozycjaAIS);
LISTA_DEF(TListaZabezpieczeniePozycjaAIS);

bool TSADZestawCeliny::CzyPrzeterminCLNT(TDateTime czas) const {
    return StatusCLNT() == 0 && StatusCLNTCzas() > TDateTime() && StatusCLNTCzas() < czas;
}
