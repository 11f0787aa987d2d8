// The versions of modules, which the host's versioner keeps.
#pragma once

#include "platform/plugin_part.h"
#include "services/interfaces/versioner.h"

// Keeps no identifier itself, so the caller has to hold it between locking and unlocking.
class TPlugWersjonator : public TPlugBazowy, public IUslugiWersjonator {
public:
    explicit TPlugWersjonator(const TTworzenie& tworzenie);

    // The daneWynik may be null when the details are not needed.
    TBlokadaWersji ZablokujWersjeGdyNowsza(const QString& nazwaModulu, int nowaWersja,
        TDaneWynikWersjonatora* daneWynik, bool pokazKom, bool blokadaRestr, const QString& nazwaAplik) override;
    void ZapiszWersjeModulu(int wersja, int idWersjonatora) override;
    void OdblokujWersje(int idWersjonatora) override;
    // Zero can also mean that no usable reply came.
    int DajWersjeModulu(const QString& nazwaModulu) override;
};
