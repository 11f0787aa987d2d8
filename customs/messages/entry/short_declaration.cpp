#include "customs/messages/entry/short_declaration.h"

KLASA_DEF(TDSAdresuDoDruku);
KLASA_DEF(TDSLokalizacja);
KLASA_DEF(TDSUC);
KLASA_DEF(TDSPrzedstawiajacy);
KLASA_DEF(TDSOdbiorca);
LISTA_DEF(TDSListaOdbiorcy);
KLASA_DEF(TDSZamkniecie);
LISTA_DEF(TDSListaZamkniecie);
KLASA_DEF(TDSTransport);
LISTA_DEF(TDSListaTransport);
KLASA_DEF(TDSKontener);
LISTA_DEF(TDSListaKontener);
KLASA_DEF(TDSDokumentPoprzedni);
LISTA_DEF(TDSListaDokumentPoprzedni);
KLASA_DEF(TDSDokumentWymagany);
LISTA_DEF(TDSListaDokumentWymagany);
KLASA_DEF(TDSMiejsceData);
KLASA_DEF(TDSOpakowanie);
LISTA_DEF(TDSListaOpakowan);
KLASA_DEF(TDSDeklaracjaSkrocona);
KLASA_DEF(TDSSprostowanie);
KLASA_DEF(TDS);
