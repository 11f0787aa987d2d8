#include "customs/declaration/parties/declarant.h"

KLASA_DEF(TSADZglaszPrzedst);
