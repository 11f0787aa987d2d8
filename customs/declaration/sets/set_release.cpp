/*
 * Decides whether customs have released a set, and at what moment. The type of the declaration
 * selects the record to look at, and each branch asks for a number from customs together with one
 * of two accepted statuses. Imports also pass through ImportZwolniony, which weighs the kind of
 * declaration and the need for a prior notification. A moment is handed back only with a full
 * release.
 */
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/transit_export_data.h"

namespace {

constexpr int NCTSZwolniony = 3, NCTSZamkniety = 7;
constexpr int ECSZwolniony = 20, ECSZamkniety = 70;
constexpr int VizovoZwolniony = 256, VizovoZgodaPoKontroli = 3;

TDateTime MomentDecyzji(const TDaneTRO* daneTRO) {
    // Missing records are read as empty ones, so no decision gives an empty moment. Date and time
    // are both counted in days and can simply be added.
    const TAutoDataGodzina& decyzja = LubPusty(LubPusty(daneTRO).DecyzjaUCLubNic());
    return {decyzja.Data().Dni + decyzja.Godzina().Dni};
}

// Goods that are entered in the register are released by that entry, unless the office has to be notified first.
bool ImportZwolniony(TSADKontekst& kontekst, bool zwolnioneZgloszenie, bool zwolnionePWD, bool odswiezWymagaPWD) {
    const int rodzaj = kontekst.RodzajSADu();
    if (rodzaj == rsadZwykly || rodzaj == rsadUzupelniajacy) return zwolnioneZgloszenie;
    if (rodzaj != rsadWRejestrze) return false;
    // Where register entries are known, a missing entry ID rules out release, whatever the
    // statuses say.
    if (kontekst.ZnaWpisyRPU() && !kontekst.GetMaWartosc(TSADKontekst::nrIDWpisowRPU)) return false;
    return zwolnionePWD || !kontekst.CzySADWymagaPWD(odswiezWymagaPWD);
}

}  // namespace

TStanZwolnienia TStanyZestawu::CzyZwolnionyZestaw(TDateTime& momentZwoln, bool odswiezWymagaPWD) const {
    // Cleared first, so that the early returns, partial release among them, leave no old moment
    // with the caller.
    momentZwoln = {};
    TSADUE* sad = zestaw().DajRodzica<TSADUE>();
    if (!sad) return szNiezwolniony;
    TSADKontekst& kontekst = sad->P1Kontekst();

    if (kontekst.SADTypuTranzyt()) {
        const TSADZestawNCTS& ncts = LubPusty(zestaw().DaneNCTSLubNic());
        if (!LiczbaWTablicy(ncts.StatusNCTS(), {NCTSZwolniony, NCTSZamkniety}) || ncts.MRN().isEmpty())
            return szNiezwolniony;
        momentZwoln = MomentDecyzji(ncts.DaneTROLubNic());
        return szZwolniony;
    }
    if (kontekst.SADTypuEksport()) {
        const TSADZestawECS& ecs = LubPusty(zestaw().DaneECSLubNic());
        if (!LiczbaWTablicy(ecs.StatusECS(), {ECSZwolniony, ECSZamkniety}) || JestPusty(ecs.MRN()))
            return szNiezwolniony;
        momentZwoln = MomentDecyzji(ecs.DaneTROLubNic());
        return szZwolniony;
    }
    if (!kontekst.SADTypuImport()) return szNiezwolniony;

    const TSADZestawCeliny* dane = nullptr;
    if (kontekst.DoPUESC()) {
        const TStatusCelnyZestawuAIS& ais = LubPusty(zestaw().StatusCelnyAISLubNic());
        const bool zwolniony =
            NiePustyTekst(ais.MRNAIS()) && LiczbaWTablicy(ais.StanAIS(), {AISZwolniony, AISZwolnionyZKontrola});
        // The AIS record has one state, which therefore answers for both the declaration and the
        // notification.
        if (!ImportZwolniony(kontekst, zwolniony, zwolniony, odswiezWymagaPWD)) return szNiezwolniony;
        if (ais.StanAISMieszany()) return szCzesciowoZwolniony;
        dane = &ais;
    } else {
        dane = &LubPusty(zestaw().DaneCelinyLubNic());
        const auto zwalnia = [dane](int status) {
            return NiePustyTekst(dane->VizovoOGL()) && LiczbaWTablicy(status, {VizovoZwolniony, VizovoZgodaPoKontroli});
        };
        // Here the declaration and its notification have separate statuses, but both count only
        // once VizovoOGL is filled in.
        if (!ImportZwolniony(kontekst, zwalnia(dane->StatusSADu()), zwalnia(dane->StatusPWD()), odswiezWymagaPWD))
            return szNiezwolniony;
    }
    // The receipt date of the PZC goes before the moment of the decision. The AIS record derives
    // from TSADZestawCeliny, so both import branches can end here.
    momentZwoln = dane->GetMaWartosc(TSADZestawCeliny::nrDataOtrzymPZC) ? dane->DataOtrzymPZC()
                                                                        : MomentDecyzji(dane->DaneTROLubNic());
    return szZwolniony;
}
