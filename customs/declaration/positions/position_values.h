// Values and tax bases of a position, and the correction of its fees.
#pragma once

#include "customs/declaration/declaration_part.h"

class TWartosciPozycji : public TCzescPozycji<TWartosciPozycji> {
public:
};
