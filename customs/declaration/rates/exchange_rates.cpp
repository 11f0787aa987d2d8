#include "customs/declaration/rates/exchange_rates.h"

KLASA_DEF(TKursWaluty);
KLASA_DEF(TSADKursWaluty);
LISTA_DEF(TSADListaKursowWalut);
