// Tables that give codes their texts.
#pragma once

#include "base/core/text.h"
#include <span>

struct TTekstKodu {
    int Kod = {};
    QStringView Tekst;
};

// The first row with the code wins. An unknown code gives gdyBrak, which is empty unless the
// caller sets it.
inline QString TekstKodu(std::span<const TTekstKodu> tabela, int kod, QStringView gdyBrak = {}) {
    for (const TTekstKodu& wiersz : tabela)
        if (wiersz.Kod == kod) return wiersz.Tekst.toString();
    return gdyBrak.toString();
}
