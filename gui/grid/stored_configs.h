// The settings of all list grids: four lists of lines "key=text", which the platform loads and saves.
#pragma once

#include "base/text/string_list.h"

enum TRodzajKonfGrida { rkgKolumny, rkgSortowanie, rkgGrupowanie, rkgPodsumowania };

TStringList* KonfiguracjeGridow(TRodzajKonfGrida rodzaj);  // none before the start and after the end

void UtworzKonfiguracjeGridow();
void ZwolnijKonfiguracjeGridow();
