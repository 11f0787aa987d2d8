#include "db/driver/sqlite/pattern.h"

static bool TenSam(const TLeksem& a, const TLeksem& b) {
    return a.Rodzaj == b.Rodzaj && a.Zapis.compare(b.Zapis, Qt::CaseInsensitive) == 0;
}

std::optional<TLukiWzorca> DopasujWzorzecSQL(std::span<const TLeksem> wzorzec, std::span<const TLeksem> leksemy) {
    TLukiWzorca luki;
    const auto pasuje = [&](const TLeksem& oczekiwany, const TLeksem& leksem) {
        if (oczekiwany.Rodzaj != lkParametr) return TenSam(oczekiwany, leksem);
        const QString nazwa = oczekiwany.Tresc();
        if (!luki.contains(nazwa)) luki.insert(nazwa, leksem);
        return leksem.Rodzaj != lkZnak && TenSam(luki.value(nazwa), leksem);
    };
    if (!std::ranges::equal(wzorzec, leksemy, pasuje)) return {};
    return luki;
}
