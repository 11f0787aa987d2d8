// What follows from the kind of a declaration and its procedure.
#pragma once

#include "customs/declaration/declaration_part.h"

class TRegulyRodzaju : public TCzescSADUE<TRegulyRodzaju> {
public:
};
