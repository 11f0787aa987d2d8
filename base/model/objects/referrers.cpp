#include "base/model/objects/referrers.h"
#include <algorithm>

bool TZbiorWskazujacych::Dodaj(TWskazujacy& kto) {
    if (Zawiera(kto)) return false;
    if (const auto wolne = std::ranges::find(FPierwsi, nullptr); wolne != FPierwsi.end()) {
        *wolne = &kto;
    } else if (FDalsi) {
        FDalsi->insert(&kto);
    } else {
        FDalsi = std::make_unique<TDalsi>(TDalsi{&kto});
    }
    return true;
}

// A freed place is filled from the set, so the places alone tell whether anybody refers. That is asked without a lock.
void TZbiorWskazujacych::Usun(TWskazujacy& kto) {
    if (const auto miejsce = std::ranges::find(FPierwsi, &kto); miejsce != FPierwsi.end()) {
        *miejsce = FDalsi ? FDalsi->extract(FDalsi->begin()).value() : nullptr;
    } else if (FDalsi) {
        FDalsi->erase(&kto);
    }
    if (FDalsi && FDalsi->empty()) FDalsi.reset();
}

bool TZbiorWskazujacych::Zawiera(const TWskazujacy& kto) const {
    return std::ranges::find(FPierwsi, &kto) != FPierwsi.end()
        || (FDalsi && FDalsi->contains(const_cast<TWskazujacy*>(&kto)));
}

TWskazujacy* TZbiorWskazujacych::Dowolny() const {
    const auto zajete = std::find_if(FPierwsi.rbegin(), FPierwsi.rend(), std::identity());
    return zajete == FPierwsi.rend() ? nullptr : *zajete;
}

int TZbiorWskazujacych::Ile() const {
    return int(std::ranges::count_if(FPierwsi, std::identity())) + (FDalsi ? int(FDalsi->size()) : 0);
}
