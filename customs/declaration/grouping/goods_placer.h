// Places goods in the positions of a declaration. It remembers their keys: while it lives, nobody else adds, removes
// or edits a position. Only in the order of the invoices may they be moved.
#pragma once

#include "customs/declaration/grouping/position_contents.h"
#include "customs/declaration/grouping/position_key.h"
#include <QHash>
#include <map>
#include <memory>

class TUmieszczanieTowarow {
public:
    explicit TUmieszczanieTowarow(TSADUE& sad);

    TSADPozycjaSADu& Umiesc(const TSADTowarFakt& towar);  // the caller links the two

private:
    struct TMiejsce {
        TKluczPozycji Klucz;
        TSADPozycjaSADu* Pozycja = nullptr;
    };

    TSADPozycjaSADu& UmiescWgFaktur(const TSADTowarFakt& towar, TKluczPozycji klucz);
    TSADPozycjaSADu& UmiescWgKluczy(const TSADTowarFakt& towar, TKluczPozycji klucz);
    TSADPozycjaSADu& NowaPozycja(const TSADTowarFakt& towar, const TKluczPozycji& klucz, int gdzie);
    void PosortujPozycje();
    void Zapamietaj(TSADPozycjaSADu& pozycja, int gdzie);

    TSADUE& FSAD;
    const TSADKontekst& FKontekst;
    const TSADOpcjeSterGrupow& FOpcjeSter;
    bool FWgFaktur;
    TZawartoscPozycji FZawartosc;
    std::vector<std::unique_ptr<TMiejsce>> FMiejsca;
    QHash<QString, std::multimap<int, const TMiejsce*>> FWgSkrotu;  // and then by WyrSAD; for the order of the invoices
};
