// The host's versioner: it knows the version of each module's tables, and lets one station at a time upgrade them.
// Versions are major * 100 + minor.
#pragma once

#include "base/core/interfaces.h"

class TDaneWynikWersjonatora;

// Both are 0 when the host does not answer.
struct TBlokadaWersji {
    int WynikZablokowania = 0;
    int IdWersjonatora = 0;
};

class IUslugiWersjonator : public virtual IInterface {
public:
    static constexpr QUuid IID = "{3C1E9A74-58B2-4F06-A7D3-91E46B0C2F58}"_guid;

    virtual TBlokadaWersji ZablokujWersjeGdyNowsza(const QString& nazwaModulu, int nowaWersja,
        TDaneWynikWersjonatora* daneWynik, bool pokazKom, bool blokadaRestr, const QString& nazwaAplik) = 0;
    virtual void ZapiszWersjeModulu(int wersja, int idWersjonatora) = 0;
    virtual void OdblokujWersje(int idWersjonatora) = 0;
    virtual int DajWersjeModulu(const QString& nazwaModulu) = 0;  // 0: not known
};
