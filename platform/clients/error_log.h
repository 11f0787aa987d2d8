// The host's log of errors.
#pragma once

#include "base/records/error_reporting.h"
#include "platform/plugin_part.h"

class TPlugZapisWyjatku : public TPlugBazowy, public IZapisWyjatku {
public:
    explicit TPlugZapisWyjatku(const TTworzenie& tworzenie);

    // 1 when the host has confirmed it. Otherwise the error goes to the plug-in's own log.
    int ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) override;
    void WyslijPlikBledowDoQV() override;
};
