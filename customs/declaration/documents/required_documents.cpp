#include "customs/declaration/documents/required_documents.h"

KLASA_DEF(TSADDokumWymag);
LISTA_DEF(TSADListaDokumWymag);
KLASA_DEF(TSADSzczegWart);
LISTA_DEF(TSADListaSzczegWart);
KLASA_DEF(TSADOdniesieniePodatkowe);
LISTA_DEF(TListaSADOdniesieniePodatkowe);
KLASA_DEF(TStawkaKwotaVAT);
KLASA_DEF(TSADUCKontrolny);
KLASA_DEF(TSADZamkniecie);
LISTA_DEF(TSADListaZamkniec);
