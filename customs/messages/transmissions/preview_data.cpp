#include "customs/messages/transmissions/preview_data.h"

KLASA_DEF(TDanePodgladuKomun);
