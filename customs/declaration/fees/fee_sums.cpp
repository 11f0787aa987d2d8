#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_reading.h"

LISTA_DEF(TSADListaSADUE);
KLASA_DEF(TSADSumaOplat);

static int IDSADu(const TObiektBazowy& sad) { return static_cast<const TSADUE&>(sad).Kontekst().IDSADu(); }

TZnalezione TSADListaSADUE::JestSADoID(int idSADu) const {
    return JestObiektWgFun([&](int nr) { return IDSADu(*(*this)[nr]) == idSADu; }, {rwOdPoczatku});
}

bool TSADListaSADUE::UsunSADoID(int idSADu) {
    const TZnalezione taki = JestSADoID(idSADu);
    if (taki) UsunObiekt(taki.Gdzie);
    return taki.Jest;
}

void TSADListaSADUE::PosortujWgIDSADu() {
    PosortujWgFun([](const TObiektBazowy& a, const TObiektBazowy& b) {
        return (IDSADu(a) > IDSADu(b)) - (IDSADu(a) < IDSADu(b));
    });
}

TZnalezione TSADListaSADUE::WyszukajSADWgID(int idSADu) const {
    const auto miejsce =
        std::ranges::partition_point(FObiekty, [idSADu](const TObiektBazowy* sad) { return IDSADu(*sad) < idSADu; });
    return {miejsce != FObiekty.end() && IDSADu(**miejsce) == idSADu, int(miejsce - FObiekty.begin())};
}

bool TSADListaSADUE::SADyZgodneECS() const {
    return !PierwszyTaki(*this, [this](const TSADUE& sad) { return sad.ECSAwaryjny() != (*this)[0]->ECSAwaryjny(); });
}

// ---- Sums

void TSADSumaOplat::DodajOplatySADu(const TSADUE& sad) { DodajOplatySADuDlaZestawu(sad, WszystkieZestawy); }

void TSADSumaOplat::DodajOplatySADuDlaZestawu(const TSADUE& sad, int nrZestawu) {
    // Joining needs its own order, which WyznaczSumyRazem does not keep.
    SumyOplat().PosortujWgPol({TSADOplataBaz::nrTyp, TSADOplataBaz::nrStawka, TSADOplataBaz::nrMP});
    for (const TSADPozycjaSADu& pozycja : sad.PozycjeZestawu(nrZestawu))
        SumyOplat().DolaczOplaty(OplatyPozycji(pozycja));
}

static bool PlaconaPrzez(const TSADOplataBaz& oplata, QStringView metPlatn) {
    return ZawieraFragment(metPlatn, oplata.MP());
}

double TSADSumaOplat::DajSumeOplatDlaTypu(TTypOplaty typ, QStringView metPlatn) const {
    double suma = 0;
    for (const TSADOplataBaz& oplata : LubPusty(SumyOplatLubNic()))
        if (PlaconaPrzez(oplata, metPlatn) && RodzajOplatyWgKodu(oplata.Typ()) == typ) suma += oplata.Kwota();
    return suma;
}

double TSADSumaOplat::DajSumeWszystkichOplat(bool uwzglednij1P1Oraz1T1, QStringView metPlatn) const {
    double suma = 0;
    for (const TSADOplataBaz& oplata : LubPusty(SumyOplatLubNic()))
        if (PlaconaPrzez(oplata, metPlatn) && (uwzglednij1P1Oraz1T1 || !TekstWTablicy(oplata.Typ(), {u"1T1", u"1P1"})))
            suma += oplata.Kwota();
    return suma;
}

void TSADSumaOplat::WyznaczSumyRazem(QStringView metPlatn) {
    constexpr QStringView NazwyRodzajow[] = {u"Cło", u"Akcyza", u"VAT"};
    SumyOplat().PosortujOplaty();
    SumyRazem().ZerujDane();
    SetKwotaRazem(0);
    for (const TSADOplataBaz& oplata : SumyOplat()) {
        const TTypOplaty rodzaj = RodzajOplatyWgKodu(oplata.Typ());
        if (rodzaj == toInne || !PlaconaPrzez(oplata, metPlatn)) continue;
        auto& razem = static_cast<TSADOplataBaz&>(
            SumyRazem().DopiszObiektGdyBrak({TSADOplataBaz::nrTyp}, {NazwyRodzajow[rodzaj]}));
        razem.SetKwota(razem.Kwota() + oplata.Kwota());
        SetKwotaRazem(KwotaRazem() + oplata.Kwota());
    }
}
