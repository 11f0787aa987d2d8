// The own number, the LRN and the MRN of a declaration.
#pragma once

#include "customs/declaration/declaration_part.h"

class TNumeryZgloszenia : public TCzescSADUE<TNumeryZgloszenia> {
public:
};
