// Stored forms of an object with only some of its fields.
#include "base/serialization/namespaces.h"

// With true the given fields are the ones that get written; JakoQVAnsiStringOprocz passes false
// with the same kind of list, which then names the fields to leave out.
QByteArray TObiekt::JakoQVAnsiStringPol(TStale pola) const {
    return TObiektBazowy::JakoQVAnsiStringPol(TObslugaZapisuDanych(*this, pola, true));
}

QByteArray TObiekt::JakoQVAnsiStringOprocz(TStale pomijane) const {
    return TObiektBazowy::JakoQVAnsiStringPol(TObslugaZapisuDanych(*this, pomijane, false));
}

int TObiekt::DajWyroznikPol(TStale pola) const { return DajWyroznikObiektu(TObslugaZapisuDanych(*this, pola, true)); }

int TObiekt::DajWyroznikOprocz(TStale pomijane) const {
    return DajWyroznikObiektu(TObslugaZapisuDanych(*this, pomijane, false));
}
