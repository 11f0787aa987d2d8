#include "base/core/user_port.h"

static TPortUzytkownika* Zainstalowany = nullptr;

TPortUzytkownika& PortUzytkownika() {
    static TPortUzytkownika bezOkien;
    return Zainstalowany ? *Zainstalowany : bezOkien;
}

void UstawPortUzytkownika(TPortUzytkownika* port) { Zainstalowany = port; }

void TPortUzytkownika::PokazKomunikat(const QString& tytul, const QString& tekst, TRodzajKomunikatu) {
    ZapiszWLogu(tytul, QVException(tekst));
}
