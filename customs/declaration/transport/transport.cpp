#include "customs/declaration/transport/transport.h"
#include "customs/declaration/boxes/header_boxes.h"

KLASA_DEF(TSADTransport);
KLASA_DEF(TSADWarDostawy);
