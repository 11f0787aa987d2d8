// The user's options, and the checks of a declaration.
#pragma once

#include "customs/declaration/declaration_part.h"

class TOpcjeISprawdzenia : public TCzescSADUE<TOpcjeISprawdzenia> {
public:
};
