#include "customs/messages/export/exit_result.h"

KLASA_DEF(TWynikKontroliGr);
KLASA_DEF(TPotwierdzenieWywozu);
KLASA_DEF(TIE599);
