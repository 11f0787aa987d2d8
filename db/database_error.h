// Errors of the database that callers can do something about, and how the server's numbers become them.
#pragma once

#include "base/core/errors.h"
#include "base/core/text.h"

enum TKodBleduBazy {
    kbJuzIstnieje = 1,  // a key value, an index or a table
    kbWymaganaWartosc = 2,
    kbRekordZablokowany = 3,  // worth another try
    kbObiektWUzyciu = 4,
    kbBrakObiektu = 5,
    kbObiektJuzUtworzony = 6,
    kbBrakRekordu = 7,
    kbObiektWskazywany = 9,  // by a foreign key
};

class EQVDBError : public QVException {
public:
    // The message is the description; without one the code's own, and without that the original's.
    explicit EQVDBError(TKodBleduBazy kod, std::exception_ptr oryginalny = {}, const QString& opis = {});
    const Exception* WyjatekOryginalny() const;  // lives as long as this error

    TKodBleduBazy KodBledu;

private:
    std::exception_ptr FWyjatekOryginalny;
};

inline EQVDBError UtworzEQVDBError(TKodBleduBazy kod, std::exception_ptr oryginalny = {}, const QString& opis = {}) {
    return EQVDBError(kod, std::move(oryginalny), opis);
}

// Raises EQVDBError for the driver's errors that have a code, and QVException for all others of the program.
[[noreturn]] void PrzetlumaczBladMS(const std::exception_ptr& blad, const QString& przedrostek = {});

bool JestZerwanePolaczenie(const std::exception& blad);
