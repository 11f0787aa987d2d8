// Entries that apply to every position, and entries in the register.
#pragma once

#include "customs/declaration/declaration_part.h"

class TWpisyWszedzie : public TCzescSADUE<TWpisyWszedzie> {
public:
};
