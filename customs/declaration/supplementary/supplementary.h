// Building and closing supplementary declarations.
#pragma once

#include "customs/declaration/declaration_part.h"

class TSADUzupelniajacy : public TCzescSADUE<TSADUzupelniajacy> {
public:
};
