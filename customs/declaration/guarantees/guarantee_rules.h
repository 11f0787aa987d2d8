// What a declaration charges to its guarantees.
#pragma once

#include "customs/declaration/declaration_part.h"

class TRegulyGwarancji : public TCzescSADUE<TRegulyGwarancji> {
public:
};
