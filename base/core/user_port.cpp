#include "base/core/user_port.h"
#include "base/core/errors.h"
#include <atomic>

static std::atomic<TPortUzytkownika*> Zainstalowany = nullptr;

TPortUzytkownika& PortUzytkownika() {
    static TPortUzytkownika bezOkien;
    TPortUzytkownika* const port = Zainstalowany;
    return port ? *port : bezOkien;
}

void UstawPortUzytkownika(TPortUzytkownika* port) { Zainstalowany = port; }

void TPortUzytkownika::PokazKomunikat(const QString& tytul, const QString& tekst, TRodzajKomunikatu) {
    ZapiszWLogu(tytul, QVException(tekst));
}
