// VAT settlement, AEO certificates and the statuses of a declaration.
#pragma once

#include "customs/declaration/declaration_part.h"

class TRegulyStatusow : public TCzescSADUE<TRegulyStatusow> {
public:
};
