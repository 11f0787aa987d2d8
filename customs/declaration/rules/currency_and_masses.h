// The currency and the masses of a declaration, and the limits of its forms.
#pragma once

#include "customs/declaration/declaration_part.h"

class TWalutaIMasy : public TCzescSADUE<TWalutaIMasy> {
public:
};
