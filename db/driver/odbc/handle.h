// Handles of the driver manager, and its results as errors.
#pragma once

#include "db/driver/provider.h"
#include <sqlext.h>

constexpr qsizetype NajdluzszyKrotkiCiag = 8000;  // bytes; what is longer is a (max) value for the server

class TUchwytODBC {
public:
    explicit TUchwytODBC(SQLSMALLINT rodzaj, SQLHANDLE rodzic = SQL_NULL_HANDLE);
    ~TUchwytODBC() { SQLFreeHandle(FRodzaj, FUchwyt); }
    Q_DISABLE_COPY_MOVE(TUchwytODBC)

    operator SQLHANDLE() const { return FUchwyt; }

    // For the result of a call on this handle. False: there are no more data.
    bool Sprawdz(SQLRETURN wynik) const;

private:
    const SQLSMALLINT FRodzaj;
    SQLHANDLE FUchwyt = SQL_NULL_HANDLE;
};

// The driver manager takes numbers where pointers stand, and constant texts as changeable ones.
inline SQLPOINTER LiczbaODBC(qintptr liczba) {
    return reinterpret_cast<SQLPOINTER>(liczba);  // NOLINT(performance-no-int-to-ptr)
}
inline SQLWCHAR* TekstODBC(const QString& tekst) { return const_cast<SQLWCHAR*>(tekst.utf16()); }

// For calls that write a name or a message: `czytaj` gets the buffer and its size in bytes, and ends the text with 0.
template<class TCzytaj> QString CzytajTekstODBC(TCzytaj czytaj) {
    char16_t bufor[2048] = {};
    czytaj(reinterpret_cast<SQLWCHAR*>(bufor), SQLSMALLINT(sizeof bufor - sizeof(SQLWCHAR)));
    return QString::fromUtf16(bufor);
}
