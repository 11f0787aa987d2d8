// The rights of the user who works with the host, by their names: "prwKonfiguracji".
#pragma once

#include "base/core/interfaces.h"

class IPrawaUzytkownika : public virtual IInterface {
public:
    static constexpr QUuid IID = "{DFBF5CFE-F532-400B-87E8-CE13C24052AF}"_guid;

    virtual void RejestrujPrawo(const QString& prawo) = 0;
    virtual bool OdczytajPrawo(const QString& prawo) = 0;  // false also when the host does not answer
    virtual void ZapiszPrawo(const QString& prawo, bool nadane) = 0;
};
