// The positions of a declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

class TSADListaPozSADu : public TListaTyp<TSADPozycjaSADu> {
    LISTA(TSADListaPozSADu);
};

class TSADListaWskPozSADu : public TListaTyp<TSADPozycjaSADu, TListaWskObiektow> {
    LISTA(TSADListaWskPozSADu);
};
