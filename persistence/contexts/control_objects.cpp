#include "persistence/contexts/control_objects.h"

KLASA_DEF(TObiektSterBazowy);  // not registered: never stored
KLASA_DEF(TObiektSterUsun);
KLASA_DEF(TObiektSterWczytaj);
KLASA_DEF(TObiektSterZapisz);
KLASA_DEF(TObiektSterObslugaKontekst);  // not registered: never stored
KLASA_DEF(TObiektObslugiWyjatku);       // not registered: never stored
