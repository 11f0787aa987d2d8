#include "customs/declaration/grouping/goods_placer.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/reference_numbers.h"

TUmieszczanieTowarow::TUmieszczanieTowarow(TSADUE& sad)
    : FSAD(sad), FKontekst(sad.P1Kontekst()), FOpcjeSter(sad.OpcjeGrupowania().OpcjeSter()),
      FWgFaktur(sad.OpcjeGrupowania().KolejnoscWgFaktur()), FZawartosc(sad) {
    for (TPoz& pozycja : sad.Pozycje())
        Zapamietaj(pozycja, int(FMiejsca.size()));
    if (!FWgFaktur) PosortujPozycje();
}

// A position loses its place when it was edited, or when its consignee has left with an invoice. Goods of one key would
// then find different positions.
void TUmieszczanieTowarow::PosortujPozycje() {
    const auto wczesniej = [](const auto& a, const auto& b) { return a->Klucz.Porownaj(b->Klucz) < 0; };
    if (std::ranges::is_sorted(FMiejsca, wczesniej)) return;
    std::ranges::stable_sort(FMiejsca, wczesniej);
    TSADListaPozSADu& pozycje = FSAD.PozycjeSADu();
    for (int nr = 0; nr < int(FMiejsca.size()); ++nr)
        pozycje.PrzeniesObiekt(pozycje.ZnajdzObiekt(*FMiejsca[nr]->Pozycja), nr);
}

void TUmieszczanieTowarow::Zapamietaj(TPoz& pozycja, int gdzie) {
    auto miejsce = std::make_unique<TMiejsce>();
    *miejsce = {TKluczPozycji::Pozycji(pozycja, FKontekst), &pozycja};
    if (FWgFaktur) FWgSkrotu[miejsce->Klucz.Skrot()].emplace(miejsce->Klucz.WyrSAD, miejsce.get());
    FMiejsca.insert(FMiejsca.begin() + gdzie, std::move(miejsce));
}

TPoz& TUmieszczanieTowarow::Umiesc(const TSADTowarFakt& towar) {
    TKluczPozycji klucz = TKluczPozycji::Towaru(towar, FKontekst, FOpcjeSter);
    return FWgFaktur ? UmiescWgFaktur(towar, std::move(klucz)) : UmiescWgKluczy(towar, std::move(klucz));
}

// Of positions with equal keys only the first is tried.
TPoz& TUmieszczanieTowarow::UmiescWgFaktur(const TSADTowarFakt& towar, TKluczPozycji klucz) {
    for (const auto& [wyrSAD, miejsce] : FWgSkrotu[klucz.Skrot()]) {
        if (wyrSAD > klucz.WyrSAD) break;
        if (klucz.Porownaj(miejsce->Klucz) != 0) continue;
        if (FZawartosc.Dolacz(towar, *miejsce->Pozycja)) return *miejsce->Pozycja;
        ++klucz.WyrSAD;
    }
    return NowaPozycja(towar, klucz, int(FMiejsca.size()));
}

TPoz& TUmieszczanieTowarow::UmiescWgKluczy(const TSADTowarFakt& towar, TKluczPozycji klucz) {
    const auto wczesniejsze = [&](const auto& miejsce) { return klucz.Porownaj(miejsce->Klucz) > 0; };
    int nr = int(std::ranges::partition_point(FMiejsca, wczesniejsze) - FMiejsca.begin());
    for (; nr < int(FMiejsca.size()); ++nr) {
        const int roznica = klucz.Porownaj(FMiejsca[nr]->Klucz);
        if (roznica < 0) break;
        if (roznica > 0) continue;
        if (FZawartosc.Dolacz(towar, *FMiejsca[nr]->Pozycja)) return *FMiejsca[nr]->Pozycja;
        ++klucz.WyrSAD;
    }
    return NowaPozycja(towar, klucz, nr);
}

static void WypelnijPole33(TSADPole33& pole33, const TSADTowarFakt& towar, bool bezTaric) {
    pole33.SetKodCN(towar.KodCNTow());
    if (!bezTaric) pole33.SetKodTaric(towar.KodTaricTow());
    for (const QString& kod : {towar.KodDodUE1(), towar.KodDodUE2(), towar.KodDodUE3()})
        if (!kod.isEmpty()) pole33.KodDodUE().Dodaj().SetKod(kod);
    for (const QString& kod : {towar.KodDodPL1(), towar.KodDodPL2(), towar.KodDodPL3()})
        if (!kod.isEmpty()) pole33.KodDodPL().Dodaj().SetKod(kod);
}

TPoz& TUmieszczanieTowarow::NowaPozycja(const TSADTowarFakt& towar, const TKluczPozycji& klucz, int gdzie) {
    TPoz& pozycja = FSAD.PozycjeSADu().Dodaj(gdzie);
    WypelnijPole33(pozycja.P33KodTowaru(), towar, FOpcjeSter.IgnorujKodTaric());
    pozycja.SetP34KrajPochodz(klucz.KrajPoch);
    pozycja.SetP36Preferencje(klucz.Preferencje);
    if (FKontekst.JestTypu(u"G"))
        pozycja.P33KodTowaru().SetP1c(klucz.P1c);
    else if (!klucz.P1c.isEmpty())
        pozycja.DaneNCTS().SetP1cTow(klucz.P1c);
    if (klucz.Odbiorca) pozycja.DaneNCTS().SetOdbiorcaTow(klucz.Odbiorca);
    pozycja.SetTowarNiebezp(klucz.TowNiebezp);
    pozycja.SetCRNPozycji(klucz.CRN);
    if (towar.GetMaWartosc(TSADTowarFakt::nrWyroznikTow)) pozycja.SetWyroznik(qint16(klucz.Wyroznik));
    if (klucz.WyrSAD > 0) pozycja.SetWyrSAD(qint16(klucz.WyrSAD));
    if (!towar.KodReceptury().isEmpty()) pozycja.DaneWPR1().SetPC42KodReceptury(towar.KodReceptury());
    if (towar.JestSamochodem()) {
        pozycja.P31ZnakiINumery().SetTowarJestSamoch(true);
        pozycja.P31ZnakiINumery().DaneSamoch().KopiujDane(LubPusty(towar.DaneSamochoduLubNic()));
    }

    // What the user has chosen for the good's former position goes with the good.
    if (const TPoz* poprzednia = towar.RefPozSADuTow()) {
        if (FOpcjeSter.Tuneluj43()) pozycja.KopiujDanePol(*poprzednia, {TPoz::nrP43MetWartosc});
        if (FOpcjeSter.Tuneluj37())
            pozycja.KopiujDanePol(*poprzednia,
                {TPoz::nrP37ProceduraCz2, TPoz::nrP37Szczegoly, TPoz::nrP37JakLiczycPoUszlBier,
                    TPoz::nrP37ListaSzczegolow});
    }
    Zapamietaj(pozycja, gdzie);
    FZawartosc.DodajDoNowej(towar, pozycja);
    return pozycja;
}
