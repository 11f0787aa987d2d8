// Means of transport and delivery terms of a declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/common_records.h"

class TSADTransport : public TTransportZOznacz {
    KLASA(TSADTransport, TTransportZOznacz);
    CECHY_POLA(Znaki, cechy.rozmiar = 31);
    POLE(4, NrPolaSAD, TPoleByte, .zapisywane = false);
    POLE(5, Licznik, TPoleSmallint, .zapisywane = false);
};

class TSADWarDostawy : public TWarDostawy {
    KLASA(TSADWarDostawy, TWarDostawy);
    PODOBIEKT(3, SkladWarDostPom, TListaWartMiejscaDost, .zapisywane = false);
};
