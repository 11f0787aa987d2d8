// The embedded database: one file that takes the statements written for the server.
#pragma once

#include "db/driver/provider.h"
#include <functional>

// A stored procedure. It gets the parameters as they are described and gives the output ones their values.
struct TProceduraSQLite {
    std::vector<TParametrBazy> Parametry;  // without the return value, which is put before them
    std::function<void(TSesjaSterownika& sesja, std::span<TParametrBazy> parametry)> Tresc;
};

// `Database` of the settings is the path of the file; a missing one is error 4060. "master", or no name at all, gives
// a session without a file, in which CREATE DATABASE makes one.
class TDostawcaSQLite : public TDostawcaBazy {
public:
    std::unique_ptr<TSesjaSterownika> Polacz(const TUstawieniaPolaczenia& ustawienia) override;

    // For the sessions that are opened from now on; not while another thread connects.
    void RejestrujProcedure(const QString& nazwa, TProceduraSQLite procedura);

private:
    QMap<QString, TProceduraSQLite> FProcedury;
};

void UtworzBazeSQLite(const QString& plik);  // an empty one; error 1801 when the file is there
