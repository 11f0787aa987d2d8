#include "customs/declaration/parties/box2_8_firms.h"

KLASA_DEF(TSADFirma2lub8);
LISTA_DEF(TSADListaFirm2lub8);
LISTA_DEF(TSADListaWskFirm2lub8);
KLASA_DEF(TSADPole2lub8);
