// Fields that a list's owner computes only when somebody asks for them.
#pragma once

#include "base/core/events.h"
#include "base/model/objects/composite.h"

using TOnPolaWyliczane = TZdarzenie<void(TObiektBazowy& obiekt)>;

// A list derives from this too when its elements have such fields.
class TZrodloPolWyliczanych {
public:
    virtual ~TZrodloPolWyliczanych() = default;

    // For an element that has just made the object that holds them.
    static void Wylicz(TObiektBazowy& obiekt) {
        const auto* zrodlo = obiekt.DajRodzica<TZrodloPolWyliczanych>();
        if (zrodlo && zrodlo->OnPolaWyliczane && !zrodlo->BlokadaWyliczania) zrodlo->OnPolaWyliczane(obiekt);
    }

    TOnPolaWyliczane OnPolaWyliczane;
    bool BlokadaWyliczania = false;
};
