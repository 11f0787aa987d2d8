#include "gui/grid/stored_configs.h"
#include <array>

static std::unique_ptr<std::array<TStringList, rkgPodsumowania + 1>> Listy;

TStringList* KonfiguracjeGridow(TRodzajKonfGrida rodzaj) { return Listy ? &(*Listy)[rodzaj] : nullptr; }

void UtworzKonfiguracjeGridow() { Listy = std::make_unique<decltype(Listy)::element_type>(); }
void ZwolnijKonfiguracjeGridow() { Listy.reset(); }
