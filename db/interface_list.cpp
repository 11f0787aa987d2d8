#include "db/interface_list.h"
#include "base/core/errors.h"
#include "base/core/text.h"

void TQVListaInterfejsow::DodajInterfejs(const QString& klucz, const TRef<IInterface>& interfejs) {
    const std::lock_guard blokada(FSekcja);
    if (!FLista.try_emplace(klucz, interfejs).second)
        throw EStringListError(u"String list does not allow duplicates"_s);
}

bool TQVListaInterfejsow::UsunInterfejs(const QString& klucz) {
    TLista::node_type wpis;  // outlives the lock
    const std::lock_guard blokada(FSekcja);
    wpis = FLista.extract(klucz);
    return !wpis.empty();
}

void TQVListaInterfejsow::Zeruj() {
    std::unique_lock blokada(FSekcja);
    TLista wpisy = std::exchange(FLista, {});
    blokada.unlock();
    while (!wpisy.empty())
        wpisy.erase(std::prev(wpisy.end()));
}

bool TQVListaInterfejsow::JestInterfejs(const QString& klucz) const {
    const std::lock_guard blokada(FSekcja);
    return FLista.contains(klucz);
}

int TQVListaInterfejsow::IleInterfejsow() const {
    const std::lock_guard blokada(FSekcja);
    return int(FLista.size());
}

TRef<IInterface> TQVListaInterfejsow::Wpis(const QString& klucz) const {
    const std::lock_guard blokada(FSekcja);
    const auto wpis = FLista.find(klucz);
    return wpis == FLista.end() ? nullptr : wpis->second;
}
