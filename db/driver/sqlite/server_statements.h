// Statements that have no counterpart in SQLite and are done in C++: settings, sequences, row locks, databases.
#pragma once

#include "db/driver/sqlite/step.h"

std::unique_ptr<TKrokPartii> RozpoznajInstrukcjeSerwera(TBazaSQLite& baza, TTekstKroku tekst);  // nullptr for another
