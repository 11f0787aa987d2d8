// Finding the position of an invoice good.
#pragma once

#include "customs/declaration/declaration_part.h"

class TPozycjeZTowarow : public TCzescSADUE<TPozycjeZTowarow> {
public:
};
