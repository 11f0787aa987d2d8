/*
 * Reads and writes the customs numbers, sending moments, and VAT settlement of one set, and sums
 * up the states of all sets of a declaration. For a single set the context of its declaration
 * decides which record holds the data; reading and writing must choose alike. For the list, most
 * answers come from WspolnyStatus, which compares one field over the sets and reports a special
 * value when they differ. Missing records are read as empty ones, so questions about a state need
 * no null checks.
 */
#include "customs/declaration/sets/set_states.h"
#include "customs/codes/message_kinds.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/vat_settlement.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/transit_export_data.h"

namespace {

// These four give the record of one system for reading, or an empty one in its place. They also
// serve as the dane argument of WspolnyStatus.
const TSADZestawCeliny& Vizovo(const TSADZestawSAD& zestaw) { return LubPusty(zestaw.DaneCelinyLubNic()); }
const TSADZestawNCTS& NCTS(const TSADZestawSAD& zestaw) { return LubPusty(zestaw.DaneNCTSLubNic()); }
const TSADZestawECS& ECS(const TSADZestawSAD& zestaw) { return LubPusty(zestaw.DaneECSLubNic()); }
const TStatusCelnyZestawuAIS& AIS(const TSADZestawSAD& zestaw) { return LubPusty(zestaw.StatusCelnyAISLubNic()); }

// Takes the record with dane and the field with a pointer to its getter, then compares each set
// with the first. Statuses 3 and 3 give 3, while 3 and 4 give gdyRozne. In an empty list the first
// set is replaced by an empty one and the loop does not run.
template<class TDane, class TStatus>
int WspolnyStatus(
    const TSADListaZestawowSAD& zestawy, TDane dane, TStatus status, int gdyRozne = TStanyZestawow::RozneStatusy) {
    const int pierwszy = std::invoke(status, dane(LubPusty(zestawy[0])));
    for (const TSADZestawSAD& zestaw : zestawy)
        if (int(std::invoke(status, dane(zestaw))) != pierwszy) return gdyRozne;
    return pierwszy;
}

}  // namespace

QString TStanyZestawu::DajMRN() const {
    const TSADUE* sad = zestaw().DajRodzica<TSADUE>();
    if (!sad) return {};
    const TSADKontekst& kontekst = sad->Kontekst();
    // AIS has to be asked about before the import type, since an import that goes to AIS would
    // otherwise be read from the wrong record. Type G shares the export data, and whatever is left
    // is looked up in the transit data.
    if (kontekst.DoAIS()) return LubPusty(zestaw().StatusCelnyAISLubNic()).MRNAIS();
    if (kontekst.SADTypuImport()) return LubPusty(zestaw().DaneCelinyLubNic()).VizovoOGL();
    if (kontekst.SADTypuEksport() || kontekst.JestTypu(u"G")) return LubPusty(zestaw().DaneECSLubNic()).MRN();
    return LubPusty(zestaw().DaneNCTSLubNic()).MRN();
}

QString TStanyZestawu::DajMRNlubOGLPWDREJ() const {
    const QString mrn = DajMRN();
    // This makes a difference only for imports in AIS; for other imports DajMRN has already looked
    // at VizovoOGL.
    return JestPusty(mrn) && LubPusty(zestaw().DajRodzica<TSADUE>()).Kontekst().SADTypuImport()
        ? Vizovo(zestaw()).VizovoOGL()
        : mrn;
}

bool TStanyZestawu::UstawMRN(const QString& mrn) {
    // A number that is already there is accepted without a check of its form, and so is an empty
    // one where none is stored.
    if (mrn == DajMRN()) return true;
    const TSADUE* sad = zestaw().DajRodzica<TSADUE>();
    if (!sad) return false;
    const TSADKontekst& kontekst = sad->Kontekst();
    const bool vizovo = kontekst.SADTypuImport() && !kontekst.DoAIS();
    // Both checks answer with a text, and a text that is not empty means refusal. The two kinds of
    // number have different forms, so the check must fit the record that is written below.
    if (NiePustyTekst(
            vizovo ? TNumerWCelinie::SprawdzNrWCelinie(mrn, false) : TStrukturaNumeruMRN::SprawdzStruktureMRN(mrn)))
        return false;
    // The same choice of record as in DajMRN. If the two drift apart, a number that was just
    // stored is not found again.
    if (vizovo)
        zestaw().DaneCeliny().SetVizovoOGL(mrn);
    else if (kontekst.DoAIS())
        zestaw().StatusCelnyAIS().SetMRNAIS(mrn);
    else if (kontekst.SADTypuEksport() || kontekst.JestTypu(u"G"))
        zestaw().DaneECS().SetMRN(mrn);
    else
        zestaw().DaneNCTS().SetMRN(mrn);
    return true;
}

TSADZestawCeliny& TStanyZestawu::DajDaneCelinyLubAIS() {
    // Both records share the base TSADZestawCeliny, so a caller can fill in the common fields
    // without knowing the system.
    if (LubPusty(zestaw().DajRodzica<TSADUE>()).Kontekst().DoAIS()) return zestaw().StatusCelnyAIS();
    return zestaw().DaneCeliny();
}

TDateTime TStanyZestawu::DajDateWysylki(int system) const {
    // Generic because the four records have different types. A gap at any level, be it the record,
    // its TRO data, or the lodging, ends in an empty moment.
    const auto moment = [](const auto& dane) {
        return LubPusty(LubPusty(dane.DaneTROLubNic()).ZgloszenieLubNic()).DataIGodz();
    };
    switch (system) {
    case sysNieznany: return {};
    case sysVizovo: return moment(Vizovo(zestaw()));
    case sysNCTS2: return moment(NCTS(zestaw()));
    case sysAES: return moment(ECS(zestaw()));
    case sysAIS: return moment(AIS(zestaw()));
    // An error instead of an empty moment, which would look like a declaration that has not been
    // sent.
    default: ZglosBladFmt(u"Nieobsługiwany system %s", {QString::number(system)});
    }
}

bool TStanyZestawu::SprawdzCzyJest0PL11(bool& jest) const {
    const TSADUE& sad = LubPusty(zestaw().DajRodzica<TSADUE>());
    const TSADPozycjaSADu* pierwsza = sad.Pozycje()[zestaw().DajNrPierwszejPozZest()];
    jest = false;
    // False means that there was nothing to look at; jest tells the result only when the method
    // returns true.
    if (!pierwsza) return false;
    if (sad.Kontekst().SADTypuTranzyt())
        jest = PierwszyTaki(LubPusty(LubPusty(pierwsza->P44DodInfoLubNic()).InfoDodWPTLubNic()),
            [](const TSADInfoDodWPT& info) { return info.Kod() == u"0PL11"; });
    else
        jest = MaInfoDod(*pierwsza, u"0PL11");
    return true;
}

bool TStanyZestawu::UstawRozliczVAT(const TRozliczVAT& rozliczVAT) {
    TSADUE* sad = zestaw().DajRodzica<TSADUE>();
    if (!sad) return false;
    const auto nowe = Klonuj(rozliczVAT);  // it may be one of the two that are written
    zestaw().RozliczVAT().KopiujDane(*nowe);
    // The full copy has also overwritten VATNaDeklar. The value of the declaration is put back, so
    // in this field the set follows the declaration and not the argument.
    zestaw().RozliczVAT().KopiujDanePol(sad->RozliczVAT(), {TRozliczVAT::nrVATNaDeklar});
    // Asked for after the set has been written, so that the new settlement can count in the
    // status.
    const int status = sad->DajStatusRozlicVatSADu();
    sad->RozliczVAT().SetVATNaDeklarRozlicz(qint16(status));
    sad->RozliczVAT().KopiujDanePol(*nowe, {TRozliczVAT::nrVATNaDeklarData});
    return true;
}

// ---- The list

int TStanyZestawow::DajStatusSADu() const { return WspolnyStatus(zestawy(), Vizovo, &TSADZestawCeliny::StatusSADu); }
int TStanyZestawow::DajStatusWysylki() const {
    return WspolnyStatus(zestawy(), Vizovo, &TSADZestawCeliny::StatusWysylki);
}
int TStanyZestawow::DajStatusNCTS() const { return WspolnyStatus(zestawy(), NCTS, &TDaneNCTS::StatusNCTS); }
int TStanyZestawow::DajStatusBledow() const { return WspolnyStatus(zestawy(), NCTS, &TDaneNCTS::StatusBledow); }
int TStanyZestawow::DajStatusECS() const { return WspolnyStatus(zestawy(), ECS, &TSADZestawECS::StatusECS); }
int TStanyZestawow::DajStatusBledowECS() const {
    return WspolnyStatus(zestawy(), ECS, &TSADZestawECS::StatusBledowECS);
}
int TStanyZestawow::DajStatusAIS() const { return WspolnyStatus(zestawy(), AIS, &TStatusCelnyAIS::StatusAIS); }
int TStanyZestawow::StanKontyngAIS() const { return WspolnyStatus(zestawy(), AIS, &TStatusCelnyAIS::StanKontyngentu); }
int TStanyZestawow::StanZabezpieczAIS() const {
    return WspolnyStatus(zestawy(), AIS, &TStatusCelnyAIS::StanZabezpiecz);
}

// The flag compares as 0 or 1, so differing sets are reported as 2 and not as RozneStatusy.
int TStanyZestawow::DajStatusPOD() const {
    return WspolnyStatus(zestawy(), Vizovo, &TSADZestawCeliny::WczytanoPOD, RozneStanyDokumentu);
}
int TStanyZestawow::DajStatusPZC() const {
    return WspolnyStatus(zestawy(), Vizovo, &TSADZestawCeliny::WczytanoPZC, RozneStanyDokumentu);
}

int TStanyZestawow::DajStanAIS(bool& stanCzesciowy, bool zwolnIKontrTraktujJakoZwoln) const {
    const auto zwolniony = [](int stan) { return stan == AISZwolniony || stan == AISZwolnionyZKontrola; };
    // States 80 and 85 count as different unless the caller asks for them to be treated alike:
    // then 80 followed by 85 stays 80 and is not partial, otherwise the result is 85 and partial.
    stanCzesciowy = false;
    int wspolny = AIS(LubPusty(zestawy()[0])).StanAIS();
    for (const TSADZestawSAD& zestaw : zestawy()) {
        // One mixed set makes the whole partial, even when the states of all sets are equal.
        stanCzesciowy |= AIS(zestaw).StanAISMieszany();
        const int stan = AIS(zestaw).StanAIS();
        if (stan == wspolny || (zwolnIKontrTraktujJakoZwoln && zwolniony(stan) && zwolniony(wspolny))) continue;
        stanCzesciowy = true;
        wspolny = std::max(wspolny, stan);
    }
    return wspolny;
}

int TStanyZestawow::StanAISICS() const { return AIS(LubPusty(zestawy()[0])).StanICSAIS(); }

void TStanyZestawow::UzupelnijDatyPowiad(TDateTime dataPow) {
    // Fills gaps only: a set without a notification number is passed over, and a date that is
    // already there is kept.
    for (TSADZestawSAD& zestaw : zestawy())
        if (!Vizovo(zestaw).VizovoNrPowiad().isEmpty()
            && !Vizovo(zestaw).GetMaWartosc(TSADZestawCeliny::nrVizovoDataPowiad))
            zestaw.DaneCeliny().SetVizovoDataPowiad(dataPow);
}

int TStanyZestawow::DajWyroznikTRO() const {
    // Summed without a sign, because overflow then wraps around in a defined way. The order of the
    // sets has no influence on the sum.
    uint suma = 0;
    for (const TSADZestawSAD& zestaw : zestawy())
        for (const TDaneTRO* dane :
            {Vizovo(zestaw).DaneTROLubNic(), NCTS(zestaw).DaneTROLubNic(), ECS(zestaw).DaneTROLubNic()})
            suma += uint(LubPusty(dane).DajWyroznikObiektu());
    return int(suma);
}
