// Removing unused currencies, and compensatory interest.
#pragma once

#include "customs/declaration/declaration_part.h"

class TOdsetkiSADu : public TCzescSADUE<TOdsetkiSADu> {
public:
};
