#include "db/driver/sqlite/locks.h"
#include "db/driver/error_numbers.h"
#include "db/driver/provider.h"
#include <condition_variable>
#include <map>
#include <mutex>

namespace {

struct TKolejki {
    void Opusc(const QString& nazwa, const TBlokadySesji* sesja) {
        const auto kolejka = WgNazwy.find(nazwa);
        std::erase(kolejka->second, sesja);
        if (kolejka->second.empty())
            WgNazwy.erase(kolejka);
        else
            Zmiana.notify_all();
    }

    std::mutex Dostep;
    std::condition_variable Zmiana;
    std::map<QString, std::vector<const TBlokadySesji*>> WgNazwy;  // the first one holds the lock
};

TKolejki& Kolejki() {
    static TKolejki kolejki;
    return kolejki;
}

}  // namespace

void TBlokadySesji::Zajmij(const QString& nazwa, int limitMs) {
    if (FZajete.contains(nazwa)) return;
    TKolejki& kolejki = Kolejki();
    std::unique_lock dostep(kolejki.Dostep);
    auto& kolejka = kolejki.WgNazwy[nazwa];
    if (!kolejka.empty() && kolejka.front()->FWatek == std::this_thread::get_id())
        throw EBladSterownika(BladCzasBlokady,
            u"wbudowaną bazę danych blokuje niezakończona transakcja innego połączenia tego samego wątku"_s);

    kolejka.push_back(this);
    const auto pierwsza = [&] { return kolejka.front() == this; };
    if (limitMs < 0) {
        kolejki.Zmiana.wait(dostep, pierwsza);
    } else if (!kolejki.Zmiana.wait_for(dostep, std::chrono::milliseconds(limitMs), pierwsza)) {
        kolejki.Opusc(nazwa, this);
        throw EBladSterownika(BladCzasBlokady, u"minął czas oczekiwania na blokadę (%1 ms)"_s.arg(limitMs));
    }
    FZajete.insert(nazwa);
}

void TBlokadySesji::Zwolnij(const QString& nazwa) noexcept {
    if (!FZajete.remove(nazwa)) return;
    const std::lock_guard dostep(Kolejki().Dostep);
    Kolejki().Opusc(nazwa, this);
}

void TBlokadySesji::ZwolnijWszystkie() noexcept {
    if (FZajete.isEmpty()) return;
    const std::lock_guard dostep(Kolejki().Dostep);
    for (const QString& nazwa : std::exchange(FZajete, {}))
        Kolejki().Opusc(nazwa, this);
}
