// What a declaration passes on to the customs systems, and what it shows of their answers.
#pragma once

#include "customs/declaration/declaration_part.h"

class TRegulyEksportu : public TCzescSADUE<TRegulyEksportu> {
public:
    QString DajNrPozwPieczatkiWPoluA() const;  // of the emergency procedure
    bool EksportWartosciDoCelinyECS(bool ecsV2, QStringView trescPola24) const;
    bool EksportOpakowanDoAIS() const;
    bool EksportSumyOpakowanDoAIS() const;
    // Which lines box B shows: an identifier, the register number of the set, the numbers of prior notifications.
    void SaIdentyfWPoluB(const TSADZestawCeliny& zestaw, bool naEkran, bool& id, bool& ogl, bool& pwd) const;
    bool CzySADZgodnyZ999() const;  // a set may hold more than 99 positions
};
