/*
 * Registers, reads, grants and withdraws user rights by sending their names to the host.
 */
#include "platform/clients/user_rights.h"

TPlugPrawaUzytkownika::TPlugPrawaUzytkownika(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"KonfigProgramu.WartoscPrawa."});
}

void TPlugPrawaUzytkownika::RejestrujPrawo(const QString& prawo) {
    WyslijWiad(u"KonfigProgramu.RejestrujPrawo.", prawo);
}

bool TPlugPrawaUzytkownika::OdczytajPrawo(const QString& prawo) {
    // Any reply but "T", an empty one included, means that the right is not held.
    return WyslijWiadZOdp(u"KonfigProgramu.OdczytajPrawo.", prawo) == u"T";
}

void TPlugPrawaUzytkownika::ZapiszPrawo(const QString& prawo, bool nadane) {
    // The address alone carries the choice between granting and withdrawing.
    WyslijWiad(nadane ? u"KonfigProgramu.NadajPrawo." : u"KonfigProgramu.OdbierzPrawo.", prawo);
}
