// Which positions belong to which set and sheet.
#pragma once

#include "customs/declaration/declaration_part.h"

class TArytmetykaZestawow : public TCzescSADUE<TArytmetykaZestawow> {
public:
};
