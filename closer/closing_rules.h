// What a declaration itself says about its closing. Nothing here asks the host or the database.
#pragma once

#include "base/core/text.h"

class TSADUE;
class TStringList;
class TZorvankniecieSADSklad;

bool SADDoZamkniecia(TSADUE& sad);  // whether it is of a kind that the closer serves

// The warehouse application writes the GUIDs of its export cases into an additional field of each invoice.
bool FakturyDoZamkniecia(TSADUE& sad);  // the first one has such cases; any invoice will do for a transit
void DajGUIDySprawWyw(const TSADUE& sad, int nrZestawu, TStringList& guidy);  // appends those of the set's goods

// The number of the field in TZorvanKonfig that decides whether such a declaration is transferred; -1: it never is.
int OpcjaPrzeniesienia(const TSADUE& sad);

// Both parts of the procedure code, each with the warehouse or the permit that it concerns.
void UstawProcedury(TZorvankniecieSADSklad& zamkniecie, TSADUE& sad);
