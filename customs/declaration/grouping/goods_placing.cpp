#include "customs/declaration/grouping/goods_placing.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/grouping/goods_placer.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_list.h"

int TPozycjeZTowarow::WyznaczPozycjeTowaru(const TSADTowarFakt& towar) {
    const TSADPozycjaSADu& pozycja = TUmieszczanieTowarow(sad()).Umiesc(towar);
    return sad().Pozycje().ZnajdzObiekt(pozycja);
}

TSADPole2lub8* TPozycjeZTowarow::PoleSADuDlaKontrahZFakt() {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (kontekst.SADTypuTranzyt() || kontekst.SADTypuEksport() || kontekst.JestTypu(u"G")) return &sad().P8Odbiorca();
    return kontekst.JestTypu(u"HIK") ? &sad().P2Nadawca() : nullptr;
}

int TPozycjeZTowarow::NrPolaKontrahentaSAD() const {
    constexpr int Nadawca = 2, Odbiorca = 8;
    if (sad().Kontekst().JestTypu(u"HIJK")) return Odbiorca;
    if (sad().Kontekst().JestTypu(u"ABCDE")) return Nadawca;
    return sad().P17aKodKrajuPrzeznacz() == u"PL" ? Odbiorca : Nadawca;
}
