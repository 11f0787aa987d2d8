// Whether the host is new enough for this module. Checked at the greeting, asked by all that must not run otherwise.
#pragma once

#include "base/core/text.h"
#include <mutex>
#include <optional>

// Versions are major * 100 + minor.
struct TDaneWeryfikacjiWersji {
    QString AplikacjaGlowna;
    QString NazwaModulu;
    int MinWersjaAplik = 0;
    int AktWersjaAplik = 0;
};

// Thread-safe.
class TWeryfikacjaWersji {
public:
    // Remembers the answer, and tells the user of a failure. A minimum of 0 is no demand.
    bool SprawdzWersjeAplikGlownej(int minWersja, const QString& nazwaModulu, QString* blad = nullptr);

    bool WersjaZgodna(bool pokazKomunikat) const;  // an error before the first check
    void PokazKomunikatWersji() const;

private:
    std::optional<TDaneWeryfikacjiWersji> Niezgodnosc() const;

    mutable std::mutex FZamek;  // not held while the host is asked: it may be waiting for a thread that waits here
    bool FSprawdzono = false;
    std::optional<TDaneWeryfikacjiWersji> FNiezgodnosc;
};

TWeryfikacjaWersji& DajWeryfikacjeWersji();
