// The buffered declaration, and conversions of its documents.
#pragma once

#include "customs/declaration/declaration_part.h"

class TBuforowanieSADu : public TCzescSADUE<TBuforowanieSADu> {
public:
};
