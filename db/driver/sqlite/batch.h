// A text of SQL, taken apart into its statements once and run any number of times.
#pragma once

#include "db/driver/sqlite/step.h"

class TPartiaSQLite {
public:
    TPartiaSQLite(TBazaSQLite& baza, QString sql);
    TPartiaSQLite(const TPartiaSQLite&) = delete;  // its steps point into it

    // As of TInstrukcjaSterownika. Rows come from the last statement, their number from the last one that has any.
    int Wykonaj(std::span<TParametrBazy> parametry);
    std::vector<TKolumnaBazy> Otworz(std::span<const TParametrBazy> parametry);
    bool CzytajWiersz(std::span<TVariant> wiersz);
    void Zamknij() noexcept;

private:
    std::unique_ptr<TKrokPartii> Rozpoznaj(TTekstKroku tekst);
    void Zacznij(size_t parametrow);

    TBazaSQLite& FBaza;
    const QString FSql;
    const std::vector<TLeksem> FLeksemy;
    const QStringList FNazwyParametrow;
    std::vector<std::unique_ptr<TKrokPartii>> FKroki;
    bool FOtwarta = false;
};
