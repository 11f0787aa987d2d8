// Exchange rates, and the list of those that a declaration uses.
#pragma once

#include "base/core/interfaces.h"
#include "base/model/lists/lists.h"
#include "base/records/database_object.h"
#include "customs/declaration/declaration_fwd.h"

class TKursWaluty : public TObiektDB {
    KLASA(TKursWaluty, TObiektDB);
    POLE(3, Kraj, TPoleString);
    POLE(4, Mnoznik, TPoleInteger);
    POLE(5, Waluta, TPoleString, .rozmiar = 3);
    POLE(6, KursWaluty, TPoleDouble);
    POLE(7, NazwaKraju, TPoleString, .rozmiar = 80, .zapisywane = false);
    POLE(8, RodzajKursu, TPoleString, .rozmiar = 1);
    POLE(9, NrNBP, TPoleString, .rozmiar = 16);
    POLE(10, DataKursu, TPoleDateTime, .zapisywane = false);
    POLE(11, ZmianaKC, TPoleBoolean, .zapisywane = false);
    PODOBIEKT(12, OstatniKurs, TKursWaluty, .zapisywane = false);
    POLE(13, IndeksTabeliKursow, TPoleInteger);
};

class TSADKursWaluty : public TObiekt {
    KLASA(TSADKursWaluty, TObiekt);
    POLE(0, Waluta, TPoleString, .rozmiar = 3);
    POLE(1, Kurs, TPoleDouble);
    POLE(2, Mnoznik, TPoleInteger);
};

class TSADListaKursowWalut : public TListaTyp<TSADKursWaluty> {
    LISTA(TSADListaKursowWalut);
};

// Offered by an object that keeps the rates for everything below it.
class IZrodloKursowWalut : public virtual IInterface {
public:
    static constexpr QUuid IID = "{78FB6D67-B378-45A3-9CF9-3CF5E39A8067}"_guid;
    virtual TDateTime DajDateKursow() = 0;
    virtual TSADListaKursowWalut& DajKursyWalut() = 0;
};
