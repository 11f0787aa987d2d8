// Columns of a result and the values of its current row. Numbers count from 1, and values are read in their order.
#pragma once

#include "db/driver/odbc/handle.h"

TKolumnaBazy OpiszKolumneODBC(const TUchwytODBC& instrukcja, SQLUSMALLINT numer);
TVariant CzytajKolumneODBC(const TUchwytODBC& instrukcja, SQLUSMALLINT numer, TTypPolaBazy typ);
