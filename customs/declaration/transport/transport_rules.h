// Transport, delivery terms and security data of a whole declaration.
#pragma once

#include "customs/declaration/declaration_part.h"

class TRegulyTransportu : public TCzescSADUE<TRegulyTransportu> {
public:
};
