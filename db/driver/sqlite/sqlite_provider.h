// The embedded database: one file that takes the statements written for the server.
//
// A text becomes a batch (batch.h) of steps (step.h), which run on one connection (database.h, with transaction.h,
// locks.h and handles.h). Each step is one of three kinds:
//   translator/          a select, insert, update or delete, put into SQLite's dialect
//   schema/              a create, alter or drop, done through our own catalogue of the declared tables
//   server_statements.h  what only a server has, known by its text and answered in C++
// values/ says how values are stored, converted and sorted, and gives SQLite the server's functions.
#pragma once

#include "db/driver/provider.h"
#include <functional>

// A stored procedure. It gets the parameters as they are described and gives the output ones their values.
struct TProceduraSQLite {
    std::vector<TParametrBazy> Parametry;  // without the return value, which is put before them
    std::function<void(TSesjaSterownika& sesja, std::span<TParametrBazy> parametry)> Tresc;
};

// `Database` of the settings is the path of the file; only a missing one is error 4060. "master", or no name at all,
// gives a session without a file, in which CREATE DATABASE makes one.
class TDostawcaSQLite : public TDostawcaBazy {
public:
    std::unique_ptr<TSesjaSterownika> Polacz(const TUstawieniaPolaczenia& ustawienia) override;

    // For the sessions that are opened from now on; not while another thread connects.
    void RejestrujProcedure(const QString& nazwa, TProceduraSQLite procedura);

protected:
    // The name of this computer when the file stands on a network share, otherwise nothing.
    virtual QString KomputerNaDyskuSieciowym(const QString& plik) const;

private:
    QMap<QString, TProceduraSQLite> FProcedury;
};

void UtworzBazeSQLite(const QString& plik);  // an empty one; error 1801 when the file is there
