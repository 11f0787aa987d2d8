// Bases of the records that requests to the host's services carry.
#pragma once

#include "base/model/objects/object.h"

class IQVDBConnection;

class TDanePlugBazowe : public TObiekt {
    KLASA(TDanePlugBazowe, TObiekt);
};

// With the caller's connection, so that the service works in the caller's transaction.
class TDanePlugBazoweDB : public TDanePlugBazowe {
    KLASA(TDanePlugBazoweDB, TDanePlugBazowe);
    POLE(0, QVDBConnection, TPoleString);  // by PolaczenieNaTekst

    // None when the request carries none. A template, because the interface is declared only.
    template<class I = IQVDBConnection> TRef<I> GetQVDBConnection() const {
        return dynamic_cast<I*>(Polaczenie(OpisInterfejsu<I>).Wsk());
    }

private:
    TRef<IInterface> Polaczenie(const TOpisInterfejsu& opis) const;
};
