// Tells the diagnostics of the transactions that may write.
#pragma once

#include "base/core/errors.h"
#include "base/core/interfaces.h"
#include "db/driver/connection.h"

// Found in the class kernel; without one the diagnostics are off. Called after each step, in the transaction's thread.
class IDiagnostykaTransakcji : public virtual IInterface {
public:
    static constexpr QUuid IID = "{25CB6357-F35C-4C9A-A244-1C1EBC3698F0}"_guid;

    virtual void PoKroku(const TPolaczenieBazy& polaczenie, TKrokTransakcji krok) = 0;
    virtual void PoBledzie(const TPolaczenieBazy& polaczenie, TKrokTransakcji krok, const Exception& blad) = 0;
};

bool DiagnostykaTransakcjiWlaczona();

// Hears all connections while it lives. One at a time.
class TQVUniSQLMonitor {
public:
    TQVUniSQLMonitor();
    ~TQVUniSQLMonitor();
    Q_DISABLE_COPY_MOVE(TQVUniSQLMonitor)

    bool Active = false;  // whether a tool outside may watch; the diagnostics hear it either way
};
