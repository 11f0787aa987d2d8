/*
 * Derives the states of a whole declaration from those of its sets: whether messages were passed
 * on, the CLNT status, VAT settlement and release. For messages, a table row picked by message
 * kind and by the PUESC flag tells which field of the set and which field of the declaration hold
 * the state. A change is written to one set first, then all the sets are counted again and the
 * result goes into the context of the declaration. The common state is therefore a summary, to be
 * recounted whenever a set changes.
 */
#include "customs/codes/message_kinds.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/records/vat_settlement.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/transit_export_data.h"

namespace {

// The numbers are stored in byte fields of the sets and of the context, so their order must stay.
// The same values serve for StatusCLNT.
enum TStanRozeslania : quint8 { srNiewyslany, srWyslany, srNieudany, srCzesciowo };

// The state of a declaration from those of its sets.
class TStanyRozeslania {
public:
    // Whatever is neither sent nor failed counts as not sent, even srCzesciowo, which describes
    // several sets together.
    void Dodaj(int stan) { ++(stan == srWyslany ? FWyslane : stan == srNieudany ? FNieudane : FNiewyslane); }

    // The counts are compared with the number of sets, not with how many were added, so one
    // skipped set is enough to rule out srWyslany. States 0, 2, 0 of three sets give srNieudany,
    // as nothing was sent and one failed; 2, 2, 1 give srCzesciowo.
    TStanRozeslania Wspolny(int ileZestawow) const {
        if (FWyslane == ileZestawow) return srWyslany;
        if (FNiewyslane == ileZestawow) return srNiewyslany;
        return FWyslane == 0 && FNieudane > 0 ? srNieudany : srCzesciowo;
    }
    bool Pusty() const { return FWyslane + FNieudane + FNiewyslane == 0; }

private:
    int FWyslane = 0, FNieudane = 0, FNiewyslane = 0;
};

// Where a set and its declaration keep whether a message has been passed on.
struct TPoleRozeslania {
    int Rodzaj;
    int PoleSADu;
    // PoleZestawu has a meaning only in the record this function returns. Number 2 is WyslanyPZC
    // in one record and WyslanyZC291 in another, so the two must be changed together.
    TObiekt& (*DajStany)(TSADZestawSAD&);
    int PoleZestawu;
};

TObiekt& StanyNCTS(TSADZestawSAD& zestaw) { return zestaw.DaneNCTS().StatusWyslKomNCTS(); }
TObiekt& StanyECS(TSADZestawSAD& zestaw) { return zestaw.DaneECS().StatusWyslKomECS(); }
TObiekt& StanyVizovo(TSADZestawSAD& zestaw) { return zestaw.DaneCeliny().StatusWyslKomImp(); }
TObiekt& StanyAIS(TSADZestawSAD& zestaw) { return zestaw.StatusCelnyAIS().StatusWyslaniaPowAIS(); }

using W = TSADWyslaneKom;
using TStatusyNCTS = TStatusWyslaniaKomNCTS;
using TStatusyECS = TStatusWyslaniaKomECS;
using TStatusyVizovo = TStatusWyslaniaKomImp;
using TStatusyAIS = TStatusWyslaniaPowAIS;

// The first row of a kind wins. The H7 kinds share both fields with their plain counterparts, so
// either message marks the same state.
constexpr TPoleRozeslania PolaRozeslania[] = {
    {zrZwolnienie, W::nrImportowe, StanyVizovo, TStatusyVizovo::nrWyslanyImp},
    {zrWpisImportu, W::nrImpWpis, StanyVizovo, TStatusyVizovo::nrWyslanyWpisImp},
    {zrWpisEksportu, W::nrEksWpis, StanyECS, TStatusyECS::nrWyslanyWpisECS},
    {zrWpisTranzytu, W::nrTranzWpis, StanyNCTS, TStatusyNCTS::nrWyslanyWpisNCTS},
    {zrUniewaznienie, W::nrUniewaznienie, StanyAIS, TStatusyAIS::nrWyslanyUniew},
    {komPOD, W::nrPOD, StanyVizovo, TStatusyVizovo::nrWyslanyPOD},
    {komPZC, W::nrPZC, StanyVizovo, TStatusyVizovo::nrWyslanyPZC},
    {komIE529, W::nrIE529, StanyECS, TStatusyECS::nrWyslanyIE529},
    {komIE599, W::nrIE599, StanyECS, TStatusyECS::nrWyslanyIE599},
    {komIE509, W::nrIE509, StanyECS, TStatusyECS::nrWyslanyIE509},
    {komEAD, W::nrEAD, StanyECS, TStatusyECS::nrWyslanyEAD},
    {komIE29, W::nrIE29, StanyNCTS, TStatusyNCTS::nrWyslanyIE29},
    {komIE09, W::nrIE09, StanyNCTS, TStatusyNCTS::nrWyslanyIE09},
    {komTDT, W::nrTDT, StanyNCTS, TStatusyNCTS::nrWyslanyTDT},
    {komZC291, W::nrZC291, StanyAIS, TStatusyAIS::nrWyslanyZC291},
    {komZC291H7, W::nrZC291, StanyAIS, TStatusyAIS::nrWyslanyZC291},
    {komZC299, W::nrZC299, StanyAIS, TStatusyAIS::nrWyslanyZC299},
    {komZC299H7, W::nrZC299, StanyAIS, TStatusyAIS::nrWyslanyZC299},
};

// These stand in for the rows above when the declaration goes through PUESC.
constexpr TPoleRozeslania PolaRozeslaniaPUESC[] = {
    {zrZwolnienie, W::nrZwolnione, StanyAIS, TStatusyAIS::nrWyslanyZwol},
    {zrWpisImportu, W::nrImpWpis, StanyAIS, TStatusyAIS::nrWyslanyWpisAIS},
};

// A kind without fields of its own counts as the release.
const TPoleRozeslania& PoleRozeslania(int rodzaj, bool doPUESC) {
    // Kinds absent from the PUESC table fall through to the common one, so only the differing rows
    // need repeating.
    if (doPUESC) {
        for (const TPoleRozeslania& pole : PolaRozeslaniaPUESC)
            if (pole.Rodzaj == rodzaj) return pole;
    }
    for (const TPoleRozeslania& pole : PolaRozeslania)
        if (pole.Rodzaj == rodzaj) return pole;
    // The call ends at the next level because PolaRozeslania has a row for zrZwolnienie. Keeping
    // doPUESC matters: kind 77 lands in Zwolnione with it and in Importowe without.
    return PoleRozeslania(zrZwolnienie, doPUESC);
}

const TPoleRozeslania& PoleRozeslaniaZestawu(TSADZestawSAD& zestaw, int rodzaj) {
    return PoleRozeslania(rodzaj, LubPusty(zestaw.DajRodzica<TSADUE>()).Kontekst().DoPUESC());
}

}  // namespace

int TRegulyStatusow::DajStatusRozlicVatSADu() {
    constexpr int rozliczonyCzesciowo = 2;
    const auto status = [](const TSADZestawSAD& zestaw) {
        // A set without a VAT record reads as an empty one, so it differs from a set that is
        // settled.
        return LubPusty(zestaw.RozliczVATLubNic()).VATNaDeklarRozlicz();
    };
    const TSADListaZestawowSAD& zestawy = sad().ZestawySADu();
    // The first set is the yardstick, so there must be at least one. Any set that differs from it
    // makes the result 2.
    for (const TSADZestawSAD& zestaw : zestawy)
        if (status(zestaw) != status(*zestawy[0])) return rozliczonyCzesciowo;
    return status(*zestawy[0]);
}

int TStanyZestawu::DajStatusRozeslKomDlaZest(int typDocelowy) {
    const TPoleRozeslania& pole = PoleRozeslaniaZestawu(zestaw(), typDocelowy);
    return pole.DajStany(zestaw()).Czytaj<TPoleByte>(pole.PoleZestawu);
}

void TStanyZestawu::UstawStatusRozeslKomDlaZest(int typDocelowy, int wart) {
    const TPoleRozeslania& pole = PoleRozeslaniaZestawu(zestaw(), typDocelowy);
    pole.DajStany(zestaw()).Pisz<TPoleByte>(pole.PoleZestawu, wart);
}

int TRegulyStatusow::UstawStatusRozeslKom(int typDocelowy, int nrZestawu, int wart) {
    const TSADListaZestawowSAD& zestawy = sad().ZestawySADu();
    // A negative wart means that nothing is written and the sets are only counted again; nrZestawu
    // is then not looked at. A number with no set behind it also leads to a plain recount.
    if (wart >= 0 && zestawy[nrZestawu]) zestawy[nrZestawu]->UstawStatusRozeslKomDlaZest(typDocelowy, wart);
    TStanyRozeslania stany;
    for (TSADZestawSAD& zestaw : zestawy)
        stany.Dodaj(zestaw.DajStatusRozeslKomDlaZest(typDocelowy));
    const TStanRozeslania wspolny = stany.Wspolny(zestawy.GetIleObiektow());
    TSADKontekst& kontekst = sad().P1Kontekst();
    kontekst.WyslaneKom().Pisz<TPoleByte>(PoleRozeslania(typDocelowy, kontekst.DoPUESC()).PoleSADu, wspolny);
    return wspolny;
}

void TRegulyStatusow::UstawStatusRozeslKomDlaSADu() {
    // Only the kind is taken from the row, and UstawStatusRozeslKom picks the fields again with
    // the PUESC flag. A kind entered only in the PUESC table would not be reached from here.
    for (const TPoleRozeslania& pole : PolaRozeslania)
        UstawStatusRozeslKom(pole.Rodzaj, -1, -1);
}

bool TRegulyStatusow::UstawStatusCLNT(TDateTime czas, int nrZestawu, int wart) {
    const TSADListaZestawowSAD& zestawy = sad().ZestawySADu();
    if (wart >= 0 && zestawy[nrZestawu]) zestawy[nrZestawu]->DaneCeliny().SetStatusCLNT(wart);
    TStanyRozeslania stany;
    for (TSADZestawSAD& zestaw : zestawy) {
        TSADZestawCeliny& dane = zestaw.DaneCeliny();
        // A set without the status is left out of the counts, though it still counts among the
        // sets in Wspolny.
        if (!dane.GetMaWartosc(TSADZestawCeliny::nrStatusCLNT)) continue;
        // Expiry is settled before counting, so a set whose time has passed enters the common
        // state as failed.
        if (dane.CzyPrzeterminCLNT(czas)) dane.SetStatusCLNT(srNieudany);
        stany.Dodaj(dane.StatusCLNT());
    }

    // The previous presence and value are read before being overwritten, since the result tells
    // whether the declaration changed.
    TSADKontekst& kontekst = sad().P1Kontekst();
    const bool mial = kontekst.GetMaWartosc(TSADKontekst::nrStatusCLNT);
    const int poprzedni = kontekst.StatusCLNT();
    if (stany.Pusty()) {
        kontekst.SetMaWartosc(TSADKontekst::nrStatusCLNT, false);
        return mial;
    }
    kontekst.SetStatusCLNT(stany.Wspolny(zestawy.GetIleObiektow()));
    // A first value is a change even when it is 0, which StatusCLNT() alone would not show.
    return !mial || kontekst.StatusCLNT() != poprzedni;
}

int TRegulyStatusow::CzyZwolnionySAD(TDateTime& momentZwoln) {
    momentZwoln = {};
    TStanZwolnienia wspolny = szNiezwolniony;
    int nr = 0;
    for (const TSADZestawSAD& zestaw : sad().ZestawySADuZNum(nr)) {
        TDateTime moment;
        const TStanZwolnienia stan = zestaw.CzyZwolnionyZestaw(moment);
        // The latest moment so far is kept before the states are compared. With mixed states the
        // loop stops early, so the moment then covers the sets only up to the first one that
        // differs.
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
    // The caller's variable is itself the loop counter, so on success it already holds the number
    // of the set found.
    for (TSADZestawSAD& zestaw : sad().ZestawySADuZNum(nrZestawu))
        if (warunek(zestaw)) return true;
    nrZestawu = -1;
    return false;
}
