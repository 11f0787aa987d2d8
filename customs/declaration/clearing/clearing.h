// Clearing what a copy or another kind of declaration must not keep.
#pragma once

#include "customs/declaration/declaration_part.h"

class TZerowanieSADu : public TCzescSADUE<TZerowanieSADu> {
public:
};
