// What is exchanged with the host's versioner, which guards the upgrade of a module's tables.
#pragma once

#include "base/model/objects/object.h"

class TDaneWynikWersjonatora : public TObiekt {
    KLASA(TDaneWynikWersjonatora, TObiekt);
    POLE(0, Wynik, TPoleSmallint);
    POLE(1, Opis, TPoleString);
};

class TDaneZablokWersj : public TObiekt {
    KLASA(TDaneZablokWersj, TObiekt);
    POLE(0, NazwaModulu, TPoleString);
    POLE(1, WersjaModulu, TPoleInteger);
    POLE(2, PokazKom, TPoleBoolean);
    POLE(3, NazwaAplik, TPoleString);
    POLE(4, Id_Wersjonator, TPoleInteger);
    POLE(5, WynikZablokowania, TPoleByte);
    POLE(6, BlokadaRestr, TPoleBoolean);
    PODOBIEKT(7, DaneWynik, TDaneWynikWersjonatora);
};
