#include "closer/table/services.h"
#include "base/records/hints.h"
#include "base/system/log_file.h"

static void (*PokazOknoWpisow)() = nullptr;

void UstawOknoWpisowZorvan(void (*pokaz)()) { PokazOknoWpisow = pokaz; }

void TUslugiZorvan::ZapiszDaneZamkniecia(const TZorvankniecieSADSklad& zamkniecie) {
    Baza().ZapiszDaneZamkniecia(zamkniecie);
}

void TUslugiZorvan::DajSADyWchodzaceDoUzup(int idSADuUzup, TSADGuidTypIDLista& lista) {
    Baza().DajSADyWchodzaceDoUzup(idSADuUzup, lista);
}

bool TUslugiZorvan::UsunWgId(int idZorvan, const QString& daneWyswietl) {
    if (!Baza().UsunWgId(idZorvan)) return false;
    DopiszDoLogu(u"Zorvan: Ręcznie usunięto wpis: "_s + daneWyswietl);
    return true;
}

void TUslugiZorvan::WyswietlWpisy() {
    if (PokazOknoWpisow) return PokazOknoWpisow();
    PokazPodpowiedz({.Tekst = u"Okno wpisów modułu Zorvan jest niedostępne."_s,
        .MaxSzerOkna = 450,
        .Flagi = fpInformacja,
        .MaxCzasWSek = 30,
        .PozX = MiejsceUwag,
        .PozY = MiejsceUwag});
}
