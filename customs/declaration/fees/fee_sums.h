// Lists of declarations and the sums of their fees.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

class TSADListaSADUE : public TListaTyp<TSADUE> {
    LISTA(TSADListaSADUE);
};

class TSADSumaOplat : public TObiekt {
    KLASA(TSADSumaOplat, TObiekt);
    PODOBIEKT(0, SumyOplat, TSADListaOplatPola47);
    PODOBIEKT(1, SumyRazem, TSADListaOplatPola47);
    POLE(2, KwotaRazem, TPoleDouble);
    POLE(3, OpisSumy, TPoleString);
};
