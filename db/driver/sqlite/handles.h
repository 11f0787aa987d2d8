// SQLite's connection and statement as objects. Texts are in SQLite's dialect, failures carry the server's numbers.
#pragma once

#include "db/driver/provider.h"
#include <sqlite3.h>

// The tables have changed under a statement that was prepared with pzZglosZmiane. It has done nothing.
struct EZmianaSchematu : EBladSterownika {
    EZmianaSchematu();
};

class TUchwytSQLite {
public:
    explicit TUchwytSQLite(const QString& plik);  // makes a missing one

    sqlite3* Baza() const { return FBaza.get(); }
    void Wykonaj(const QString& sql);                        // any number of statements
    TVariant Wartosc(const QString& sql, TStale dane = {});  // of the first row; Null without one

private:
    std::unique_ptr<sqlite3, int (*)(sqlite3*)> FBaza{nullptr, sqlite3_close_v2};
};

enum TPoZmianieSchematu : quint8 { pzPrzygotujPonownie, pzZglosZmiane };

class TPolecenieSQLite {
public:
    // `dane`, texts and whole numbers, are the values of ?1, ?2 …
    TPolecenieSQLite(TUchwytSQLite& uchwyt, const QString& sql, TStale dane = {},
        TPoZmianieSchematu poZmianie = pzPrzygotujPonownie);

    void Powiaz(std::span<const TParametrBazy> parametry);

    // Whether there is a row. Until the last one is passed, or Zamknij is called, the connection reads the file as it
    // was at the first step.
    bool Krok();
    TVariant Pole(int nr, TTypPolaBazy typ = ftUnknown) const;  // without a type: as it is stored
    void Zamknij() noexcept;

private:
    void Powiaz(int nr, TTypPolaBazy typ, const TVariant& wartosc);

    std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> FPolecenie{nullptr, sqlite3_finalize};
    std::vector<QByteArray> FBajty;  // of each parameter: SQLite reads them in place
};
