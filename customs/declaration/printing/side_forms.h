// The texts printed on the WPR1, security, entry-summary and notification forms.
#pragma once

#include "customs/declaration/declaration_part.h"

class TDrukInnychFormularzy : public TCzescSADUE<TDrukInnychFormularzy> {
public:
};
