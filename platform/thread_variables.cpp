#include "platform/thread_variables.h"
#include "services/threads.h"

QString TDaneChronionePluga::CzytajZmienna(TZmienna zmienna) const {
    const std::lock_guard blokada(FZamek);
    const auto wpis = FZmienneWatkowe.find(IDBiezacegoWatku());
    return wpis == FZmienneWatkowe.end() ? QString() : wpis->second.*zmienna;
}

QString TDaneChronionePluga::CzytajIZerujZmienna(TZmienna zmienna) {
    const std::lock_guard blokada(FZamek);
    const auto wpis = FZmienneWatkowe.find(IDBiezacegoWatku());
    return wpis == FZmienneWatkowe.end() ? QString() : std::exchange(wpis->second.*zmienna, {});
}

void TDaneChronionePluga::UstawZmienna(TZmienna zmienna, QString tekst) {
    if (tekst.isEmpty()) {
        CzytajIZerujZmienna(zmienna);
        return;
    }
    DaneChronioneWspolne().DodajBiezacyWatek();
    const std::lock_guard blokada(FZamek);
    FZmienneWatkowe[IDBiezacegoWatku()].*zmienna = std::move(tekst);
}

void TDaneChronionePluga::ZwolnijZasobyWatku(qint64 idWatku) {
    const std::lock_guard blokada(FZamek);
    FZmienneWatkowe.erase(idWatku);
}

void TDaneChronioneWspolne::DodajBiezacyWatek() {
    const std::lock_guard blokada(FZamek);
    FWatki.insert(IDBiezacegoWatku());
}

void TDaneChronioneWspolne::UsunWatek(qint64 idWatku) {
    const std::lock_guard blokada(FZamek);
    FWatki.erase(idWatku);
}

std::vector<qint64> TDaneChronioneWspolne::WyjmijZakonczoneWatki() {
    const std::lock_guard blokada(FZamek);
    std::vector<qint64> zakonczone;
    std::ranges::copy_if(FWatki, std::back_inserter(zakonczone), CzyWatekZakonczony);
    for (const qint64 idWatku : zakonczone)
        FWatki.erase(idWatku);
    return zakonczone;
}

void TDaneChronioneWspolne::Wyczysc() {
    const std::lock_guard blokada(FZamek);
    FWatki.clear();
}

TDaneChronioneWspolne& DaneChronioneWspolne() {
    static TDaneChronioneWspolne dane;
    return dane;
}
