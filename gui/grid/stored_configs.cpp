#include "gui/grid/stored_configs.h"
#include <array>
#include <optional>

static auto& Listy() {
    static std::optional<std::array<TStringList, rkgPodsumowania + 1>> listy;
    return listy;
}

TStringList* KonfiguracjeGridow(TRodzajKonfGrida rodzaj) { return Listy() ? &(*Listy())[rodzaj] : nullptr; }

void UtworzKonfiguracjeGridow() { Listy().emplace(); }
void ZwolnijKonfiguracjeGridow() { Listy().reset(); }
