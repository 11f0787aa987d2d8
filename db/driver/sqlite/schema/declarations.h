// The parts of CREATE and ALTER that declare columns and keys.
#pragma once

#include "db/driver/sqlite/schema/table_definition.h"

QString SprawdzonaNowaNazwa(const QString& nazwa);  // refuses those that could meet the names of our own objects

// A column or a constraint, added to the lists of the table. Nothing is checked against the rest of it.
void CzytajElementTabeli(TCzytnikLeksemow& czytnik, TDefinicjaTabeli& tabela);

std::vector<TPoleIndeksuTabeli> CzytajPolaIndeksu(TCzytnikLeksemow& czytnik);  // in parentheses
void PominUlozenieIndeksu(TCzytnikLeksemow& czytnik);                          // CLUSTERED, NONCLUSTERED
