#include "customs/declaration/forms/dw1.h"

KLASA_DEF(TDW1);
KLASA_DEF(TDW1Pole10b);
KLASA_DEF(TDW1Pole13);
KLASA_DEF(TDW1Pole14);
KLASA_DEF(TDW1Pole17);
KLASA_DEF(TDW1Towar);
LISTA_DEF(TDW1ListaTowarow);
KLASA_DEF(TDW1UwagiGrupy);
LISTA_DEF(TDW1Uwagi);
