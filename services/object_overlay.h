// The parent that a form or a service gives to the objects it makes: through it they reach their maker's access.
#pragma once

#include "base/model/lists/parameters.h"
#include "services/interfaces/access.h"

class TNakladkaObiekt : public TQVParamBazowy {
    KLASA(TNakladkaObiekt, TQVParamBazowy);

    IInterface* QVDostep = nullptr;  // the maker, who owns the overlay
    TRef<IQVDostep> GetQVDostep() const { return dynamic_cast<IQVDostep*>(QVDostep); }
};
