#include "customs/declaration/sets/set_states.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/transit_export_data.h"

namespace {

struct TPoleStanu {
    TObiekt& Obiekt;
    int NrPola;
};

TPoleStanu PoleStanuRozeslania(TSADZestawSAD& zestaw, int typDocelowy) {
    using N = TStatusWyslaniaKomNCTS;
    using E = TStatusWyslaniaKomECS;
    using I = TStatusWyslaniaKomImp;
    using A = TStatusWyslaniaPowAIS;
    const auto ncts = [&](int nrPola) { return TPoleStanu{zestaw.DaneNCTS().StatusWyslKomNCTS(), nrPola}; };
    const auto ecs = [&](int nrPola) { return TPoleStanu{zestaw.DaneECS().StatusWyslKomECS(), nrPola}; };
    const auto vizovo = [&](int nrPola) { return TPoleStanu{zestaw.DaneCeliny().StatusWyslKomImp(), nrPola}; };
    const auto ais = [&](int nrPola) { return TPoleStanu{zestaw.StatusCelnyAIS().StatusWyslaniaPowAIS(), nrPola}; };
    const bool doPUESC = LubPusty(zestaw.DajRodzica<TSADUE>()).Kontekst().DoPUESC();
    switch (typDocelowy) {
    case 9: return ncts(N::nrWyslanyIE09);
    case 29: return ncts(N::nrWyslanyIE29);
    case 30: return ncts(N::nrWyslanyTDT);
    case -4: return ncts(N::nrWyslanyWpisNCTS);
    case 289: return ecs(E::nrWyslanyIE529);
    case 294: return ecs(E::nrWyslanyIE599);
    case 295: return ecs(E::nrWyslanyEAD);
    case 283: return ecs(E::nrWyslanyIE509);
    case -3: return ecs(E::nrWyslanyWpisECS);
    case 246: return vizovo(I::nrWyslanyPOD);
    case 247: return vizovo(I::nrWyslanyPZC);
    case -5: return ais(A::nrWyslanyUniew);
    case 625:
    case 941: return ais(A::nrWyslanyZC291);  // the second is that of an H7 import
    case 626:
    case 943: return ais(A::nrWyslanyZC299);
    case -2: return doPUESC ? ais(A::nrWyslanyWpisAIS) : vizovo(I::nrWyslanyWpisImp);
    default: return doPUESC ? ais(A::nrWyslanyZwol) : vizovo(I::nrWyslanyImp);
    }
}

template<class TStatus> int WspolnyStatus(const TSADListaZestawowSAD& zestawy, TStatus status) {
    const int pierwszy = status(LubPusty(zestawy[0]));
    for (const TSADZestawSAD& zestaw : zestawy)
        if (status(zestaw) != pierwszy) return TStanyZestawow::RozneStatusy;
    return pierwszy;
}

}  // namespace

QString TStanyZestawu::DajMRN() const {
    const TSADUE* sad = zestaw().DajRodzica<TSADUE>();
    if (!sad) return {};
    const TSADKontekst& kontekst = sad->Kontekst();
    if (kontekst.DoAIS()) return LubPusty(zestaw().StatusCelnyAISLubNic()).MRNAIS();
    if (kontekst.SADTypuImport()) return LubPusty(zestaw().DaneCelinyLubNic()).VizovoOGL();
    if (kontekst.SADTypuEksport() || kontekst.JestTypu(u"G")) return LubPusty(zestaw().DaneECSLubNic()).MRN();
    return LubPusty(zestaw().DaneNCTSLubNic()).MRN();
}

int TStanyZestawu::DajStatusRozeslKomDlaZest(int typDocelowy) {
    const TPoleStanu pole = PoleStanuRozeslania(zestaw(), typDocelowy);
    return pole.Obiekt.Czytaj<TPoleByte>(pole.NrPola);
}

void TStanyZestawu::UstawStatusRozeslKomDlaZest(int typDocelowy, int wart) {
    const TPoleStanu pole = PoleStanuRozeslania(zestaw(), typDocelowy);
    pole.Obiekt.Pisz<TPoleByte>(pole.NrPola, wart);
}

int TStanyZestawow::DajStatusNCTS() const {
    return WspolnyStatus(
        zestawy(), [](const TSADZestawSAD& zestaw) { return LubPusty(zestaw.DaneNCTSLubNic()).StatusNCTS(); });
}
