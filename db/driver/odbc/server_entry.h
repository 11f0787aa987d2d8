// Where a SQL Server is and how the way to it is protected. FreeTDS takes the authorities that it trusts only from a
// file of named entries, so this process keeps such a file in memory.
//
// A connection is encrypted, and the server's certificate must bear its name and come from an authority that the
// system trusts. Three start-up parameters change that:
//     -(SQLCertyfikaty)file           the authorities in this PEM file count instead
//     -SQLBezSprawdzaniaCertyfikatu   any certificate will do
//     -SQLBezSzyfrowania              nothing is encrypted, not even the password
#pragma once

#include "db/driver/provider.h"

QString OpisSerwera(const TUstawieniaPolaczenia& ustawienia);  // the lines of its entry
QString DajNazweWpisuSerwera(const QString& opis);             // adds the entry when it is new; thread-safe

// What to add to the error of a connection that did not come about. Empty when nothing is demanded of the server.
QString RadaOSzyfrowaniu();
