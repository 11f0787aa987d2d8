// What translated statements call in SQLite: the server's functions and its order of texts.
#pragma once

#include "db/driver/sqlite/values/conversions.h"
#include <functional>

struct sqlite3;

// Also the collations Polish_CS_AS and Polish_CI_AS, which pass over trailing blanks. For a database in UTF-8.
void ZarejestrujFunkcje(sqlite3* baza);

// One that asks about the session or its file. It takes texts; for a Null among them it is not called and gives Null.
using TFunkcjaSesji = std::function<TWartoscSQL(const QStringList& argumenty)>;
void ZarejestrujFunkcjeSesji(sqlite3* baza, const char* nazwa, int argumentow, TFunkcjaSesji funkcja);

// The server's error (division by zero, a failed conversion …), when the message of SQLite comes from such a function.
std::optional<EBladSterownika> BladFunkcji(const char* komunikat);
