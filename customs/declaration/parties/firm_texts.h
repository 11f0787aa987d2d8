// The firms of a declaration as printed texts.
#pragma once

#include "customs/declaration/declaration_part.h"

class TTresciFirm : public TCzescSADUE<TTresciFirm> {
public:
};
