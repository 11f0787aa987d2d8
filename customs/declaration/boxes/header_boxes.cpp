#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/requests/requests.h"

KLASA_DEF(TSADSkladCelny);
LISTA_DEF(TSADListaSklCelnych);
KLASA_DEF(TSADPrzewUrzTranz);
LISTA_DEF(TSADListaPrzewUrzTranz);
KLASA_DEF(TSADPole53);
KLASA_DEF(TSADDanePolaD);
KLASA_DEF(TSADKrajTrasyECS);
LISTA_DEF(TSADListaKrajTrasyECS);
KLASA_DEF(TWartMiejscaDost);
LISTA_DEF(TListaWartMiejscaDost);
KLASA_DEF(TSADPole50InneDane);
KLASA_DEF(TSADPole50);
KLASA_DEF(TSADPrzedstawiciel);
KLASA_DEF(TSADLokalizacjaAIS);
KLASA_DEF(TSADLokalizacjaAdres);
KLASA_DEF(TSADAdnotFinIBank);
KLASA_DEF(TSADOpcjeZerowania);
