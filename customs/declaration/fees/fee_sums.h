// Lists of declarations and the sums of their fees.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/small_records.h"

class TSADListaSADUE : public TListaTyp<TSADUE> {
    LISTA(TSADListaSADUE);

    TZnalezione JestSADoID(int idSADu) const;  // the first one
    bool UsunSADoID(int idSADu);
    void PosortujWgIDSADu();
    TZnalezione WyszukajSADWgID(int idSADu) const;  // by halves, in a sorted list
    bool SADyZgodneECS() const;                     // all or none of them go by the emergency procedure
};

// The fees of declarations added up. `metPlatn` holds the letters of the methods of payment that count.
class TSADSumaOplat : public TObiekt {
    KLASA(TSADSumaOplat, TObiekt);
    PODOBIEKT(0, SumyOplat, TSADListaOplatPola47);
    PODOBIEKT(1, SumyRazem, TSADListaOplatPola47);
    POLE(2, KwotaRazem, TPoleDouble);
    POLE(3, OpisSumy, TPoleString);

    void DodajOplatySADu(const TSADUE& sad);
    void DodajOplatySADuDlaZestawu(const TSADUE& sad, int nrZestawu);

    double DajSumeOplatDlaTypu(TTypOplaty typ, QStringView metPlatn) const;
    double DajSumeWszystkichOplat(bool uwzglednij1P1Oraz1T1, QStringView metPlatn) const;
    void WyznaczSumyRazem(QStringView metPlatn);  // of duty, excise and VAT
};
