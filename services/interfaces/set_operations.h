// The host's own numbering of the sets of a declaration.
#pragma once

#include "base/core/interfaces.h"

class TSADZestawSAD;

class IOperacjeZestawSAD : public virtual IInterface {
public:
    static constexpr QUuid IID = "{26317EEE-E8F3-4D77-BBF6-B336812EA0B2}"_guid;

    virtual void WyznaczNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, bool wymusGenerowanieNumeru) = 0;  // stores it
    virtual QString DajNrWlasnyZestawuSAD(TSADZestawSAD& zestaw, int nrSprostowania, bool wymusGenerowanieNumeru) = 0;
};
