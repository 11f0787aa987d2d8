#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/records/vat_settlement.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"

namespace {

enum TStanRozeslania : quint8 { srNiewyslany, srWyslany, srNieudany, srCzesciowo };

// The state of a declaration from those of its sets.
class TStanyRozeslania {
public:
    void Dodaj(int stan) { ++(stan == srWyslany ? FWyslane : stan == srNieudany ? FNieudane : FNiewyslane); }

    TStanRozeslania Wspolny(int ileZestawow) const {
        if (FWyslane == ileZestawow) return srWyslany;
        if (FNiewyslane == ileZestawow) return srNiewyslany;
        return FWyslane == 0 && FNieudane > 0 ? srNieudany : srCzesciowo;
    }
    bool Pusty() const { return FWyslane + FNieudane + FNiewyslane == 0; }

private:
    int FWyslane = 0, FNieudane = 0, FNiewyslane = 0;
};

constexpr int RodzajZwolnienia = -1;  // and any kind that has no field of its own
constexpr int RodzajZC291 = 625, RodzajZC299 = 626, RodzajZC291H7 = 941, RodzajZC299H7 = 943;

struct TPoleRodzajuKom {
    int Rodzaj;
    int NrPola;
};

using W = TSADWyslaneKom;
constexpr TPoleRodzajuKom PolaRodzajowKom[] = {{-2, W::nrImpWpis}, {-3, W::nrEksWpis}, {-4, W::nrTranzWpis},
    {-5, W::nrUniewaznienie}, {246, W::nrPOD}, {247, W::nrPZC}, {289, W::nrIE529}, {294, W::nrIE599}, {283, W::nrIE509},
    {295, W::nrEAD}, {29, W::nrIE29}, {9, W::nrIE09}, {30, W::nrTDT}, {RodzajZC291, W::nrZC291},
    {RodzajZC299, W::nrZC299}};

int PoleRodzajuKom(int rodzaj, bool doPUESC) {
    for (const TPoleRodzajuKom& pole : PolaRodzajowKom)
        if (pole.Rodzaj == rodzaj) return pole.NrPola;
    return doPUESC ? W::nrZwolnione : W::nrImportowe;
}

}  // namespace

int TRegulyStatusow::DajStatusRozlicVatSADu() {
    constexpr int rozliczonyCzesciowo = 2;
    const auto status = [](const TSADZestawSAD& zestaw) {
        return LubPusty(zestaw.RozliczVATLubNic()).VATNaDeklarRozlicz();
    };
    const TSADListaZestawowSAD& zestawy = sad().ZestawySADu();
    for (const TSADZestawSAD& zestaw : zestawy)
        if (status(zestaw) != status(*zestawy[0])) return rozliczonyCzesciowo;
    return status(*zestawy[0]);
}

int TRegulyStatusow::UstawStatusRozeslKom(int typDocelowy, int nrZestawu, int wart) {
    // The messages of an H7 import share the fields of the ordinary ones.
    if (typDocelowy == RodzajZC291H7) typDocelowy = RodzajZC291;
    if (typDocelowy == RodzajZC299H7) typDocelowy = RodzajZC299;

    const TSADListaZestawowSAD& zestawy = sad().ZestawySADu();
    if (wart >= 0 && zestawy[nrZestawu]) zestawy[nrZestawu]->UstawStatusRozeslKomDlaZest(typDocelowy, wart);
    TStanyRozeslania stany;
    for (TSADZestawSAD& zestaw : zestawy)
        stany.Dodaj(zestaw.DajStatusRozeslKomDlaZest(typDocelowy));
    const TStanRozeslania wspolny = stany.Wspolny(zestawy.GetIleObiektow());
    TSADKontekst& kontekst = sad().P1Kontekst();
    kontekst.WyslaneKom().Pisz<TPoleByte>(PoleRodzajuKom(typDocelowy, kontekst.DoPUESC()), wspolny);
    return wspolny;
}

void TRegulyStatusow::UstawStatusRozeslKomDlaSADu() {
    UstawStatusRozeslKom(RodzajZwolnienia, -1, -1);
    for (const TPoleRodzajuKom& pole : PolaRodzajowKom)
        UstawStatusRozeslKom(pole.Rodzaj, -1, -1);
}

bool TRegulyStatusow::UstawStatusCLNT(TDateTime czas, int nrZestawu, int wart) {
    const TSADListaZestawowSAD& zestawy = sad().ZestawySADu();
    if (wart >= 0 && zestawy[nrZestawu]) zestawy[nrZestawu]->DaneCeliny().SetStatusCLNT(wart);
    TStanyRozeslania stany;
    for (TSADZestawSAD& zestaw : zestawy) {
        TSADZestawCeliny& dane = zestaw.DaneCeliny();
        if (!dane.GetMaWartosc(TSADZestawCeliny::nrStatusCLNT)) continue;
        if (dane.CzyPrzeterminCLNT(czas)) dane.SetStatusCLNT(srNieudany);
        stany.Dodaj(dane.StatusCLNT());
    }

    TSADKontekst& kontekst = sad().P1Kontekst();
    const bool mial = kontekst.GetMaWartosc(TSADKontekst::nrStatusCLNT);
    const int poprzedni = kontekst.StatusCLNT();
    if (stany.Pusty()) {
        kontekst.SetMaWartosc(TSADKontekst::nrStatusCLNT, false);
        return mial;
    }
    kontekst.SetStatusCLNT(stany.Wspolny(zestawy.GetIleObiektow()));
    return !mial || kontekst.StatusCLNT() != poprzedni;
}

int TRegulyStatusow::CzyZwolnionySAD(TDateTime& momentZwoln) {
    momentZwoln = {};
    TStanZwolnienia wspolny = szNiezwolniony;
    int nr = 0;
    for (const TSADZestawSAD& zestaw : sad().ZestawySADuZNum(nr)) {
        TDateTime moment;
        const TStanZwolnienia stan = zestaw.CzyZwolnionyZestaw(moment);
        momentZwoln = std::max(momentZwoln, moment);
        if (nr > 0 && stan != wspolny) return szCzesciowoZwolniony;
        wspolny = stan;
    }
    return wspolny;
}

int TRegulyStatusow::CzyZwolnionySAD() {
    TDateTime moment;
    return CzyZwolnionySAD(moment);
}

bool TRegulyStatusow::DajNrZestawuWg(int& nrZestawu, const std::function<bool(TSADZestawSAD&)>& warunek) {
    for (TSADZestawSAD& zestaw : sad().ZestawySADuZNum(nrZestawu))
        if (warunek(zestaw)) return true;
    nrZestawu = -1;
    return false;
}
