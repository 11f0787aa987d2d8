// What a caller may pass to an operation of a context as its `Param`, to steer it and to get counts back.
#pragma once

#include "base/model/objects/object.h"

class TObiektSterBazowy : public TObiekt {
    KLASA(TObiektSterBazowy, TObiekt);
    POLE(0, TrybGUI, TPoleBoolean);
};

class TObiektSterUsun : public TObiektSterBazowy {
    KLASA(TObiektSterUsun, TObiektSterBazowy);
    POLE(1, IleUsunieto, TPoleInteger);
};

class TObiektSterWczytaj : public TObiektSterBazowy {
    KLASA(TObiektSterWczytaj, TObiektSterBazowy);
};

class TObiektSterZapisz : public TObiektSterBazowy {
    KLASA(TObiektSterZapisz, TObiektSterBazowy);
    POLE(1, IleZapisano, TPoleInteger);
};

class TObiektSterObslugaKontekst : public TObiekt {
    KLASA(TObiektSterObslugaKontekst, TObiekt);
    POLE(0, WywolanieRelacji, TPoleBoolean);  // details are being loaded, and all of their relations with them
};

class TObiektObslugiWyjatku : public TObiekt {
    KLASA(TObiektObslugiWyjatku, TObiekt);
    POLE(0, NrWywolania, TPoleInteger);  // how often the step has failed
};
