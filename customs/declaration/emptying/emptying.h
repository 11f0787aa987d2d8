// Emptying what a copy or another kind of declaration must not keep.
#pragma once

#include "customs/declaration/declaration_part.h"

class TDaneOsoboweUzytBazowe;

class TZerowanieSADu : public TCzescSADUE<TZerowanieSADu> {
public:
    // ---- After its kind has changed: what such a declaration does not fill.
    void ZerujPolaWgDeklaracji();
    void ZerujPolaPozycjiWgDekl();  // only that of the positions

    // ---- In a copy.
    void ZerujDaneWKopii();  // what identifies the source, and its dealings with the customs systems
    void ZerujNieuzywaneDane();
    // What the user has chosen; false when he declines to choose a currency. `grupuj` replaces PogrupujWgFaktur.
    bool ZerujDaneWgOpcji(TSADOpcjeZerowania& opcje, const QString& domyslnyUC = {},
        const std::function<void(TSADUE&)>& grupuj = {}, const TDaneOsoboweUzytBazowe* daneOsobowe = nullptr);
    void WypelnijZawiadWgOpcji(const TWPR1ZawiadOpcje& opcje);  // a failure is only logged
};
