// The running process: its main thread, its stack, reports of errors.
#pragma once

#include "base/model/text.h"

bool JestWatekGlowny();
QString StosWywolan();  // the calls that led here, the last one first, one a line

// For errors that the user need not see but the makers have to. Both return whatever happens.
void ZapiszRaportBledu(const std::exception& blad);
void ZglosWyjatek(const QString& komunikat);
