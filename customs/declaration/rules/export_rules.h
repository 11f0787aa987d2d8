// Rules of export declarations.
#pragma once

#include "customs/declaration/declaration_part.h"

class TRegulyEksportu : public TCzescSADUE<TRegulyEksportu> {
public:
};
