// Packages.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

class TSADOpakowanie : public TObiekt {
    KLASA(TSADOpakowanie, TObiekt);
    POLE(0, RodzOpak, TPoleString, .rozmiar = 2);
    POLE(1, ZnakiOpak, TPoleString, .rozmiar = 42);
    POLE(2, LiczbaOpak, TPoleInteger);
    POLE(3, WgFaktur, TPoleBoolean);
    POLE(4, OpisRodzOpak, TPoleString, .zapisywane = false);
    POLE(5, Wszedzie, TPoleBoolean);
    POLE(6, IDOpak, TPoleInteger);
    POLE(7, ZerujLiczbeOpak, TPoleBoolean, .zapisywane = false);
};

class TSADListaOpakow : public TListaTyp<TSADOpakowanie> {
    LISTA(TSADListaOpakow);

    void DodajOpakZFakt(int liczbaOpak, bool jestLiczbaOpak, const QString& rodzOpak, const QString& znakiOpak);
};
