#include "customs/messages/entry/short_declaration_document.h"
#include "customs/messages/entry/short_declaration.h"

KLASA_DEF(TDeklSkrocUE);
KLASA_DEF(TDeklSkrocUEDaneCeliny);
