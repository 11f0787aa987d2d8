// Entries that apply to every position, and entries in the register.
#pragma once

#include "customs/declaration/declaration_part.h"

class TWpisyWszedzie : public TCzescSADUE<TWpisyWszedzie> {
public:
    // ---- While positions are rebuilt, the declaration keeps the entries that stand in all of them.
    void ZapamietajWpisyWszedzie();      // packages and the like from the first position alone
    void ZerujOpakowaniaLiczoneDalej();  // the kept packages that a position after the first has a count of
    void ZerujCacheWpisowWszedzie();
    // Answers whether box 31, 40 or 44 has changed. `zmianaOpak` tells the same of the packages alone.
    bool WpiszWpisyWszedzieDoPoz(TSADPozycjaSADu& pozSADu, bool& zmianaOpak, bool odswiezTrescDoDruku);

    // ---- Over all positions.
    void ZerujBezpWgDekl();
    void WyznaczKodyPom17();
    void WyznaczOdbMaBycPrzyTow();
    bool DajPozDokWymWPTzKodem4Cyfr(TPoleIntList& nryPoz) const;  // counted from 1; whether there are any

    // ---- The entry in the register of simplified procedures, and the documents "CLE" and "MRN" that tell of it.
    static bool PodlegaWpisowiYCLE(QStringView typSADu);
    bool MoznaWpisacYCLE() const;
    bool MoznaWpisacZMRN(const QString& nrMRN) const;
    QString WyznaczNrDokumCLE(
        int nrPozSADu, int nrWpisu, int nrWgTow, TDateTime dataWpisu, bool numWgSADow, bool tylkoNrWpisu) const;
    void WpiszNryWpisowWRej(int idRejestru, int idWpisu, int nrWpisu, int nrWgTow, TDateTime dataWpisu, bool numWgSADow,
        bool tylkoNrWpisu, bool pominYCLE);
    void UsunNryWpisowWRej();
};
