// The windows of the date range. Each is true after OK, and changes nothing otherwise.
#pragma once

#include "base/records/periods.h"

constexpr int FokusNaOd = 1, FokusNaDo = 2;

bool EdytujZakresDat(TDateTime& od, TDateTime& doDnia, int focusNa);  // 0 is no date
bool EdytujOkresWg(TOkresWg& okresWg);                                // which periods the list offers
bool EdytujUzytOkresWg(TUzytOkresWg& uzytOkres);
