// The texts printed in the boxes of the declaration form.
#pragma once

#include "customs/declaration/declaration_part.h"

class TDrukSADu : public TCzescSADUE<TDrukSADu> {
public:
};
