// One run of a text, and the results that it gives one after another.
#pragma once

#include "db/driver/odbc/parameter.h"

class TWsadODBC {
public:
    TWsadODBC(const TUchwytODBC& polaczenie, int sekundyNaOdpowiedz);
    ~TWsadODBC();

    // Both stop at the next result that has columns; false when all results are read.
    bool Uruchom(const QString& sql, std::vector<TParametrODBC> parametry);
    bool NastepnyWynik();

    const std::vector<TKolumnaBazy>& Kolumny() const { return FKolumny; }
    bool CzytajWiersz(std::span<TVariant> wiersz);

    // The last count that the driver has told so far.
    int IleWierszy() const { return FIleWierszy; }

private:
    SQLRETURN WyslijDuzeWartosci();
    bool SzukajKolumn();

    std::vector<TParametrODBC> FParametry;
    TUchwytODBC FInstrukcja;
    std::vector<TKolumnaBazy> FKolumny;
    int FIleWierszy = 0;
};
