#include "closer/table/services.h"
#include "base/records/hints.h"
#include "base/system/log_file.h"
#include "closer/windows/records_window.h"
#include "gui/kit/application.h"

void TUslugiZorvan::ZapiszDaneZamkniecia(const TZorvankniecieSADSklad& zamkniecie) {
    Baza().ZapiszDaneZamkniecia(zamkniecie);
}

void TUslugiZorvan::DajSADyWchodzaceDoUzup(int idSADuUzup, TSADGuidTypIDLista& lista) {
    Baza().DajSADyWchodzaceDoUzup(idSADuUzup, lista);
}

static void ZapiszReczneUsuniecie(const QString& daneWyswietl) {
    DopiszDoLogu(u"Zorvan: Ręcznie usunięto wpis: "_s + daneWyswietl);
}

bool TUslugiZorvan::UsunWgId(int idZorvan, const QString& daneWyswietl) {
    if (!Baza().UsunWgId(idZorvan)) return false;
    ZapiszReczneUsuniecie(daneWyswietl);
    return true;
}

bool TUslugiZorvan::UsunWgId(const std::vector<int>& wpisy, const QStringList& daneWyswietl) {
    if (!Baza().UsunWgId(wpisy)) return false;
    std::ranges::for_each(daneWyswietl, ZapiszReczneUsuniecie);
    return true;
}

void TUslugiZorvan::WyswietlWpisy() {
    if (ZapewnijAplikacje()) return TfrmWidokZRamka::OtworzOkno<TfrmWidokZorvan>(/*podglad=*/false);
    PokazPodpowiedz({.Tekst = u"Okno wpisów modułu Zorvan jest niedostępne."_s,
        .MaxSzerOkna = 450,
        .Flagi = fpInformacja,
        .MaxCzasWSek = 30,
        .PozX = MiejsceUwag,
        .PozY = MiejsceUwag});
}
