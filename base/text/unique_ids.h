// Texts that stand for something: new identifiers, and the numbers of connections.
#pragma once

#include "base/core/interfaces.h"
#include <QString>

QString NowyIdentyfikator();                                // 22 characters, never the same twice
QString KodujGUID(const QUuid& guid, QStringView alfabet);  // of 2, 4, 8 ... characters

// Connections, and other counted objects of the host, pass through texts as numbers of a register: "0" for none.
// An object that is gone is an error, as is any other number.
QString PolaczenieNaTekst(IInterface* polaczenie);
TRef<IInterface> TekstNaPolaczenie(QStringView tekst);
