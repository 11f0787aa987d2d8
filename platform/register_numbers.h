// The number under which a set of a declaration stands in a register: "20240305-17/10..14".
#pragma once

#include "base/core/date_time.h"
#include "base/core/text.h"

// The set counts from 0. `zKolejnym` puts the number of the declaration (`pierwszyKolejny` plus the set) before the
// range of its positions, and with `tylkoKolejny` as well there is no range.
QString ZbudujNumerIDate(int pierwszyNumer, int pierwszyKolejny, int nrZestawu, TDateTime data, bool tylkoKolejny,
    bool zKolejnym, int numerowWZestawie, int ileNumerow);
