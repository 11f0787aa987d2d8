#include "customs/declaration/records/declaration_view.h"

KLASA_DEF(TDanaMetrykiSAD);
LISTA_DEF(TListaDanaMetrykiSAD);
KLASA_DEF(TNaglowekMetrykiSAD);
KLASA_DEF(TStopkaMetrykiSAD);
KLASA_DEF(TMiaraMetrykiSAD);
KLASA_DEF(TMetrykaSAD);
KLASA_DEF(TSADPolaWyliczane);
KLASA_DEF(TSADWidok);
