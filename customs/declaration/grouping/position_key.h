// What goods must have in common to share a position, and the order of positions that follows from it.
#pragma once

#include "customs/declaration/declaration_fwd.h"
#include <QString>
#include <QVarLengthArray>

// Additional codes, in which neither their order nor the case of letters counts.
class TKodyDodatkowe {
public:
    TKodyDodatkowe() = default;
    TKodyDodatkowe(std::initializer_list<QString> kody);  // the empty ones are left out
    explicit TKodyDodatkowe(const TSADListaKodowDod* kody);

    int Porownaj(const TKodyDodatkowe& inne) const;
    QString Tekst() const;

private:
    void Dodaj(const QString& kod);

    QVarLengthArray<QString, 3> FKody;
};

struct TKluczPozycji {
    QString KodTowaru;  // CN and TARIC
    TKodyDodatkowe KodyUE, KodyPL;
    QString KrajPoch, Preferencje, P1c;
    TSADFirma2lub8* Odbiorca = nullptr;
    QString TowNiebezp, CRN;
    int Wyroznik = 0;
    int WyrSAD = 0;  // numbers the positions of goods that are equal in all else, but do not fit into one
    QString Receptura;

    // These follow the options of the grouping that is under way.
    static TKluczPozycji Towaru(
        const TSADTowarFakt& towar, const TSADKontekst& kontekst, const TSADOpcjeSterGrupow& opcje);
    static TKluczPozycji Pozycji(const TSADPozycjaSADu& pozycja, const TSADKontekst& kontekst);

    int Porownaj(const TKluczPozycji& inny) const;
    QString Skrot() const;  // the same for equal keys, and for those that differ only in WyrSAD
};
