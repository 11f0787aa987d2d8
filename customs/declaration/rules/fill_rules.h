// Which boxes a declaration of each kind fills.
#pragma once

#include "customs/declaration/declaration_part.h"

class TRegulyWypelniania : public TCzescSADUE<TRegulyWypelniania> {
public:
};
