#include "base/model/class_kernel.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rules/common_rules.h"
#include "customs/declaration/security/security_data.h"
#include "services/interfaces/dictionaries.h"

bool TSADPozycjaSADu::JestP37Szczegoly(QStringView kod) const {
    const TStringList& dalsze = LubPusty(P37ListaSzczegolowLubNic()).Wartosc;
    return P37Szczegoly() == kod
        || std::ranges::any_of(dalsze, [kod](const QString& szczegol) { return szczegol == kod; });
}

bool TSADPozycjaSADu::SaTowaryMilitarne(bool daneMilitarneTez) const {
    return PierwszyTaki(LubPusty(TowaryPozycjiLubNic()), [&](const TSADTowarFakt& towar) {
        return towar.Militarny() || (daneMilitarneTez && towar.GetMaWartosc(TSADTowarFakt::nrDaneMilitarneTow));
    });
}

bool TSADPozycjaSADu::SaOplatyAkcyzowe() const {
    return PierwszyTaki(OplatyPozycji(*this), [](const TSADOplataPola47& oplata) { return oplata.Typ() == u"1A1"; });
}

bool TSADPozycjaSADu::SaTowaryCITES() const {
    return PierwszyTaki(DokumWymagPozycji(*this), [](const TSADDokumPola44& dokument) {
        return TekstWTablicy(
            dokument.KodDokum(), {u"C400", u"C401", u"C402", u"C403", u"C404", u"C405", u"C406", u"C638"});
    });
}

bool TSADPozycjaSADu::SaDaneBezpTowNCTS() const { return LubPusty(BezpieczTowLubNic()).SaDaneBezpNCTSTow(); }

void TSADPozycjaSADu::DajNumeryIOSS(TStringList& numery) const {
    for (const TSADOdniesieniePodatkowe& odniesienie : LubPusty(LubPusty(DaneAISLubNic()).OdniesieniaPodatkoweLubNic()))
        if (odniesienie.Rola() == u"FR5") numery.Add(odniesienie.NumerVAT());
}

bool TSADPozycjaSADu::ZawieraPozSADuZrod(int idSADuZrod, int nrPozSADuZrod) const {
    return PierwszyTaki(LubPusty(PozycjeSADowZrodLubNic()),
        [&](const TPozSADuZrod& zrodlo) { return zrodlo.IDSADu() == idSADuZrod && zrodlo.NrPoz() == nrPozSADuZrod; });
}

bool TWartosciPozycji::PrzywozPoWywozie205UKC() const {
    const TSADPozycjaSADu& poz = pozycja();
    if (poz.P37ProceduraCz2() != u"31" || LubPusty(poz.DajSAD()).P37ProceduraCz1() != u"61") return false;
    return (poz.JestP37Szczegoly(u"F04") && MaInfoDod(poz, u"10800"))
        || (poz.JestP37Szczegoly(u"F07") && poz.JestP37Szczegoly(u"F44"));
}

bool TWartosciPozycji::ObliczeniaTaryfyDostepne() const {
    if (PrzywozPoWywozie205UKC()) return false;
    const TSADKontekst& kontekst = LubPusty(pozycja().DajSAD()).Kontekst();
    return kontekst.RodzajSADu() != rsadUzupelniajacy || ZnakWTablicy(kontekst.Dekl2(), u"XY")
        || MaInfoDod(pozycja(), u"1PL19");
}

bool TWartosciPozycji::SaTowaryRolne() const {
    constexpr int slownikTowarowRolnych = 9013;
    const QString kodCN = LubPusty(pozycja().P33KodTowaruLubNic()).KodCN();
    const TRef<ISlowniki> slowniki = JadroKlas().DajInterfejs<ISlowniki>();
    if (JestPusty(kodCN) || !slowniki) return false;
    const TDateTime data = DajDateObiektu(pozycja());
    return slowniki->JestKod(slownikTowarowRolnych, kodCN.left(2), data)
        || slowniki->JestKod(slownikTowarowRolnych, kodCN.left(4), data);
}
