#include "customs/messages/transit/headers.h"

KLASA_DEF(TNaglowekBase);
KLASA_DEF(TNaglowekMrn);
KLASA_DEF(TNaglowekMrnKanalZwrotny);
KLASA_DEF(TKanalZwrotny);
KLASA_DEF(TKanalEmail);
KLASA_DEF(TKanalWebService);
KLASA_DEF(TKanalSeap);
KLASA_DEF(TKanalEpuap);
