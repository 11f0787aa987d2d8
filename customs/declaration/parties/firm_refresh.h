// Refreshing the firms, the TRO data and the payments of a declaration.
#pragma once

#include "customs/declaration/declaration_part.h"

class TOdswiezanieFirm : public TCzescSADUE<TOdswiezanieFirm> {
public:
};
