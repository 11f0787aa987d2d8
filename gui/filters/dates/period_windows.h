// The windows of the date range. Each is true after OK, and changes nothing otherwise.
#pragma once

#include "base/records/periods.h"

constexpr int FokusNaOd = 1, FokusNaDo = 2;

int NajwiecejOkresow(int jednostka);  // that a period of the user may have; 0 for what is no unit

bool EdytujZakresDat(TDateTime& od, TDateTime& doDnia, int focusNa);  // 0 is no date
bool EdytujOkresWg(TOkresWg& okresWg);                                // which periods the list offers
bool EdytujUzytOkresWg(TUzytOkresWg& uzytOkres);
