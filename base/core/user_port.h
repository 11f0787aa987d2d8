// The one way from the program to its user. Without windows, messages go to the log and the rest does nothing;
// the windows put themselves in its place.
#pragma once

#include "base/core/text.h"
#include <optional>

enum TRodzajKomunikatu { rkInformacja, rkOstrzezenie, rkBlad };

class TPortUzytkownika {
public:
    virtual ~TPortUzytkownika() = default;

    virtual void PokazKomunikat(const QString& tytul, const QString& tekst, TRodzajKomunikatu rodzaj);

    // What the user has typed in place of the proposed text; none when the question was cancelled.
    virtual std::optional<QString> ZapytajOTekst(
        const QString& /*tytul*/, const QString& /*pytanie*/, const QString& /*propozycja*/) {
        return {};
    }

    virtual void ZakonczSesje() {}  // the program cannot go on: the application is asked to close

    // While something runs that takes its time.
    virtual void PokazPostep(const QString& /*tytul*/) {}
    virtual void UkryjPostep() {}

    // While the program waits for another one: the active window takes no input, yet all windows are redrawn.
    virtual void UdostepnijOkno(bool /*dostepne*/) {}
    virtual void PrzetworzKomunikaty() {}
};

// Main thread only.
TPortUzytkownika& PortUzytkownika();
void UstawPortUzytkownika(TPortUzytkownika* port);  // belongs to the caller; none: without windows
