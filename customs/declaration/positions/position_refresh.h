// What a position takes over from its invoice goods.
#pragma once

#include "customs/declaration/declaration_part.h"

class TOdswiezaniePozycji : public TCzescPozycji<TOdswiezaniePozycji> {
public:
    bool RozbijOplatyPozNaTow();
    bool RozbijKorektyDoDrukuNaTow();
};
