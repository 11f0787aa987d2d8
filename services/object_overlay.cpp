#include "services/object_overlay.h"

KLASA_DEF(TNakladkaObiekt);  // not registered: never stored
