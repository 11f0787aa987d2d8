// The user's rights, which the host keeps.
#pragma once

#include "platform/plugin_part.h"
#include "services/interfaces/user_rights.h"

class TPlugPrawaUzytkownika : public TPlugBazowy, public IPrawaUzytkownika {
public:
    explicit TPlugPrawaUzytkownika(const TTworzenie& tworzenie);

    void RejestrujPrawo(const QString& prawo) override;
    // Asks the host on every call, as nothing is cached here.
    bool OdczytajPrawo(const QString& prawo) override;
    // Returns nothing, so the caller does not learn whether the host accepted the change.
    void ZapiszPrawo(const QString& prawo, bool nadane) override;
};
