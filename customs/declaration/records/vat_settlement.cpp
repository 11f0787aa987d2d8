#include "customs/declaration/records/vat_settlement.h"

KLASA_DEF(TRozliczVAT);
KLASA_DEF(TDokDoZalaczeniaInne);
