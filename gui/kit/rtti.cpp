#include "gui/kit/rtti.h"

void TRttiContext::Deklaruj(TTypRtti klasa, const QString& wlasciwosc, std::unique_ptr<TCustomAttribute> atrybut) {
    FAtrybuty[klasa.Opis].emplace(wlasciwosc.toLower(), std::move(atrybut));
}

TAtrybuty TRttiContext::Atrybuty(TTypRtti klasa, const QString& wlasciwosc) const {
    const auto klasy = FAtrybuty.find(klasa.Opis);
    if (klasy == FAtrybuty.end()) return {};
    TAtrybuty wynik;
    for (auto [kolejny, koniec] = klasy->second.equal_range(wlasciwosc.toLower()); kolejny != koniec; ++kolejny)
        wynik.push_back(kolejny->second.get());
    return wynik;
}

TRttiContext& TQVRtti::RttiContext() {
    static TRttiContext kontekst;
    return kontekst;
}
