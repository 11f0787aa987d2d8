// What translated statements call in SQLite: the server's functions and its order of texts.
#pragma once

#include "db/driver/provider.h"

struct sqlite3;

// Also the collations Polish_CS_AS and Polish_CI_AS, which pass over trailing blanks. For a database in UTF-8.
void ZarejestrujFunkcje(sqlite3* baza);

// The server's error (division by zero, a failed conversion …), when the message of SQLite comes from such a function.
std::optional<EBladSterownika> BladFunkcji(const char* komunikat);
