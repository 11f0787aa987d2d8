/*
 * Supplies the definitions behind the declarations of the transmission error classes and list.
 */
#include "customs/messages/transmissions/transmission_errors.h"

KLASA_DEF(TVizovoWysylkaBlad);
LISTA_DEF(TVizovoWysylkaListaBledow);
KLASA_DEF(TVizovoBladWysylkiKom);
