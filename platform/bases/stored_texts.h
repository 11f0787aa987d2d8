// The settings of windows: ten texts that the host keeps for the user. The platform reads them when it opens and
// writes them back when it closes. A text without an owner goes back as it was read.
#pragma once

#include "base/core/text.h"
#include <functional>

class IKonfigProgramu;

enum TTekstUstawien {
    tuKonfigGridow,
    tuKonfigListGridow,
    tuKonfigLGSorting,
    tuKonfigLGGrouping,
    tuKonfigLGSummary,
    tuUstawQVKontrolki,
    tuKonfigFiltrow,
    tuKonfigQVForm,
    tuKonfigSchowka,
    tuKonfigVirtualTrees,
};

struct TWlascicielTekstu {
    std::function<QString()> Daj;
    std::function<void(const QString& tekst)> Ustaw;
};

// For the start list, before the handler is made.
void UstawWlascicielaTekstu(TTekstUstawien tekst, TWlascicielTekstu wlasciciel);
void ZapomnijTekstyUstawien();  // and their owners

// Each is stored under the product's name and its own: "ZorvanMSKonfigGridow".
void WczytajTekstyUstawien(IKonfigProgramu& konfig, const QString& produkt);
void ZapiszTekstyUstawien(IKonfigProgramu& konfig, const QString& produkt);
