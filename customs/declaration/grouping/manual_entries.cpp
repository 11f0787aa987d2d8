#include "customs/declaration/grouping/manual_entries.h"
#include "base/text/numbers.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_list.h"

void OddajKorektyFakturom(TSADUE& sad) {
    bool brakMas = false;
    for (TSADRozbicie& rozbicie : sad.KorektyZbiorcze())
        if (rozbicie.ZachowajRozbicie() && sad.AktualizujRozbicieNaFakt(rozbicie, brakMas)) rozbicie.SetKorWgFakt(true);
    sad.KorektyZbiorcze().PosortujKorekty();

    for (TSADPozycjaSADu& pozycja : sad.Pozycje()) {
        TSADListaKorekt zTowarow;
        for (TSADTowarFakt& towar : TowaryWPozycji(pozycja))
            zTowarow.DodajKorektyZFakt(LubPusty(towar.KorektyTowLubNic()));
        TSADListaKorekt& korekty = pozycja.P44DodInfo().KorektyZrodlowe();
        for (TSADKorekta& korekta : korekty) {
            const TSADRozbicie* rozbicie = korekta.KorektaZbiorcza();
            const TZnalezione taka =
                zTowarow.JestTakaKorekta(korekta.KodKorekty(), korekta.WalutaKorekty(), true, rozbicie);
            const bool taSama = taka && RowneLiczby(zTowarow[taka.Gdzie]->WartKorekty(), korekta.WartKorekty());
            if (taSama) zTowarow.UsunObiekt(taka.Gdzie);
            if (taSama || (rozbicie && rozbicie->KorWgFakt())) korekta.SetKorWgFakt(true);
        }
        korekty.PosortujKorekty();
    }
}
