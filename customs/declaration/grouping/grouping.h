// Grouping invoice goods into positions.
#pragma once

#include "customs/declaration/declaration_part.h"

class TGrupowanieSADu : public TCzescSADUE<TGrupowanieSADu> {
public:
};
