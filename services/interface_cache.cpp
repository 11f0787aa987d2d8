/*
 * Answers a request from a map keyed by GUID and identifier, and on a miss asks
 * DajInterfejsObiektu. What comes back is stored if its sharing type allows, so later requests
 * with that key get the same instance until Oproznij.
 */
#include "services/interface_cache.h"
#include "services/access.h"
#include "services/interfaces/pooled.h"
#include <cstring>

bool TKluczInterfejsu::operator<(const TKluczInterfejsu& inny) const {
    const auto poczatek = [](const QUuid& guid) { return std::tie(guid.data1, guid.data2, guid.data3); };
    if (const auto wynik = poczatek(IID) <=> poczatek(inny.IID); std::is_neq(wynik)) return std::is_lt(wynik);
    if (const int wynik = std::memcmp(IID.data4, inny.IID.data4, sizeof IID.data4)) return wynik < 0;
    return Ident < inny.Ident;
}

QString GUIDJakoTekst(const QUuid& guid) { return guid.toString().toUpper(); }

TRef<IInterface> TListaCacheInterfejsow::DajInterfejs(
    const TOpisInterfejsu& opis, IInterface* obiekt, const QString& ident) {
    TKluczInterfejsu klucz{opis.IID, ident};
    if (const auto miejsce = FInstancje.find(klucz); miejsce != FInstancje.end()) return miejsce->second;

    TRef<IInterface> instancja = DajInterfejsObiektu(opis, obiekt, ident);
    const auto* pulowany = dynamic_cast<const IPulowany*>(instancja.Wsk());
    // Relies on the order of the enum: tiSingleCall and tiThreadSingleton are kept, tiSingleton
    // and tiSingleCallNoPooling are looked for on each call. Objects without IPulowany are kept
    // too. An empty result is not, so the next request tries again.
    const bool doZachowania = instancja && (!pulowany || pulowany->DajTypInstancji() <= tiThreadSingleton);
    if (doZachowania) FInstancje.emplace(std::move(klucz), instancja);
    return instancja;
}

bool TListaCacheInterfejsow::JestInterfejs(
    const TOpisInterfejsu& opis, IInterface* obiekt, const QString& ident) const {
    return FInstancje.contains({opis.IID, ident}) || JestInterfejsObiektu(opis, obiekt, ident);
}

void TListaCacheInterfejsow::Oproznij() {
    const auto wyjete = std::exchange(FInstancje, {});  // an instance may ask the cache while it ends
}
