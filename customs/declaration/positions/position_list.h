// The positions of a declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

struct TZmianyWszedzie;

class TSADListaPozSADu : public TListaTyp<TSADPozycjaSADu> {
    LISTA(TSADListaPozSADu);

    void ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany);
};

class TSADListaWskPozSADu : public TListaTyp<TSADPozycjaSADu, TListaWskObiektow> {
    LISTA(TSADListaWskPozSADu);
};
