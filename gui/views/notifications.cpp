#include "gui/views/notifications.h"

KLASA_DEF(TDaneOdswiezWidok);
