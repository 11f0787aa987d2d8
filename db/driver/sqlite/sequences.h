// The values of sequences, for one connection. As on the server, a value is given once, whatever becomes of the
// caller's transaction, and nobody waits for a writer to get one. So the counters run in the file of the locks, through
// a connection of their own. The main file has to do without that one, in a copy for instance: it takes the counters
// over with each write that might store a value.
#pragma once

#include "db/driver/sqlite/handles.h"
#include <optional>

class TSekwencjeSQLite {
public:
    TSekwencjeSQLite(TUchwytSQLite& glowny, QString plik) : FGlowny(glowny), FPlik(std::move(plik)) {}

    qint64 Nastepna(const QString& sekwencja);
    void PrzedZapisem();  // when the main file is this connection's to write
    void PoWycofaniu() noexcept { FPrzejetePobrania = 0; }

private:
    TUchwytSQLite& Liczniki();

    TUchwytSQLite& FGlowny;
    const QString FPlik;
    std::optional<TUchwytSQLite> FLiczniki;
    quint64 FPrzejetePobrania = 0;
};
