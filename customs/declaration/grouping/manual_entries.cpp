#include "customs/declaration/grouping/manual_entries.h"
#include "base/text/numbers.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position_list.h"

// Takes from the position's corrections what those of its goods sum to. Only what exceeds it stays the user's own.
static void OddajKorektyTowarom(TSADPozycjaSADu& pozycja) {
    TSADListaKorekt zTowarow;
    for (const TSADTowarFakt& towar : TowaryWPozycji(pozycja))
        zTowarow.DodajKorektyZFakt(LubPusty(towar.KorektyTowLubNic()));
    TSADListaKorekt& korekty = pozycja.P44DodInfo().KorektyZrodlowe();
    for (TSADKorekta& korekta : korekty) {
        const TSADRozbicie* rozbicie = korekta.KorektaZbiorcza();
        const TZnalezione taka =
            zTowarow.JestTakaKorekta(korekta.KodKorekty(), korekta.WalutaKorekty(), true, rozbicie);
        const double doOddania = taka ? zTowarow[taka.Gdzie]->WartKorekty() : 0;
        const double nadwyzka = ZaokraglijDoMiejsc(8, korekta.WartKorekty() - doOddania);
        if (taka) zTowarow[taka.Gdzie]->SetWartKorekty(std::max(0.0, -nadwyzka));
        if ((rozbicie && rozbicie->KorWgFakt()) || (taka && nadwyzka <= 0))
            korekta.SetKorWgFakt(true);
        else if (taka)
            korekta.SetWartKorekty(nadwyzka);
    }
    korekty.PosortujKorekty();
}

void OddajKorektyFakturom(TSADUE& sad) {
    bool brakMas = false;
    for (TSADRozbicie& rozbicie : sad.KorektyZbiorcze()) {
        const auto maUdzial = [&](const TSADTowarFakt& towar) { return towar.OplataObejmujeTowar(rozbicie); };
        if (!rozbicie.ZachowajRozbicie() || !sad.FakturySADu().DajTowarWgFunc(maUdzial)) continue;
        sad.AktualizujRozbicieNaFakt(rozbicie, brakMas);
        rozbicie.SetKorWgFakt(true);
    }
    sad.KorektyZbiorcze().PosortujKorekty();
    for (TSADPozycjaSADu& pozycja : sad.Pozycje())
        OddajKorektyTowarom(pozycja);
}
