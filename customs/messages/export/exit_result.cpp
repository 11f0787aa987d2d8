/*
 * Supplies the KLASA_DEF counterpart of each KLASA class in the IE599 model.
 */
#include "customs/messages/export/exit_result.h"

namespace Wywoz {

KLASA_DEF(TWynikKontroliGr);
KLASA_DEF(TPotwierdzenieWywozu);

}  // namespace Wywoz

KLASA_DEF(TIE599);
