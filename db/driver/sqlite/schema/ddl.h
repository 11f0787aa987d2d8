// CREATE, ALTER and DROP of tables, indexes, sequences and the trigger that counts a row's versions.
#pragma once

#include "db/driver/sqlite/database.h"

using TZmianaStruktury = std::function<void(TBazaSQLite&)>;

// Reads the whole statement, or refuses it, before anything is done.
TZmianaStruktury CzytajZmianeStruktury(std::span<const TLeksem> leksemy);

void ZmienStrukture(TBazaSQLite& baza, const TZmianaStruktury& zmiana);  // all or nothing
