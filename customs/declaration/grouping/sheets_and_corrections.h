// Refreshing sets and sheets, and splitting collective corrections.
#pragma once

#include "customs/declaration/declaration_part.h"

class TArkuszeIKorekty : public TCzescSADUE<TArkuszeIKorekty> {
public:
    bool KorektaUkrywana(const TSADKorekta& korekta) const;
};
