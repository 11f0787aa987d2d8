#include "customs/messages/entry/invalidation.h"

KLASA_DEF(TWOU);
KLASA_DEF(TWOUWniosekOUniewaznienie);
KLASA_DEF(TWOUUC);
KLASA_DEF(TWOUZglaszajacy);
KLASA_DEF(TWOUMiejsceData);
