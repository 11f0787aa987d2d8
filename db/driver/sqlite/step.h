// One statement of a batch. It gets all the parameters of the batch.
#pragma once

#include "db/driver/sqlite/database.h"

class TKrokPartii : public TInstrukcjaSterownika {
public:
    static constexpr int BezLiczbyWierszy = -1;  // from Wykonaj

    virtual bool DajeWiersze() const = 0;  // only then it is opened
};

// Its words and the names of the parameters have to live as long as the step.
struct TTekstKroku {
    std::span<const TLeksem> Leksemy;
    const QStringList& NazwyParametrow;
};

// A select, insert, update or delete. `zNumeremWiersza`: see TKatalogPrzekladu.
std::unique_ptr<TKrokPartii> UtworzKrokPrzekladany(TBazaSQLite& baza, TTekstKroku tekst, bool zNumeremWiersza = false);

// Steps that are done in C++: without rows, and with them.
using TDzialanieKroku = std::function<void(std::span<TParametrBazy>)>;
using TWierszeKroku = std::vector<TArrayOfVariant>;
using TOdpowiedzKroku = std::function<TWierszeKroku(std::span<const TParametrBazy>)>;
std::unique_ptr<TKrokPartii> UtworzKrok(TDzialanieKroku dzialanie);
std::unique_ptr<TKrokPartii> UtworzKrok(std::vector<TKolumnaBazy> kolumny, TOdpowiedzKroku odpowiedz);
