// The running process: its main thread, its stack, reports of errors.
#pragma once

#include "base/core/text.h"

bool JestWatekGlowny();
QString StosWywolan();                      // the calls that led here, the latest first, one a line
QString OpisAdresuKodu(const void* adres);  // its file, the place in it and, where known, the function

// For errors that need not stop the user but that the makers have to see. Neither of them throws.
void ZapiszRaportBledu(const std::exception& blad);
void ZglosWyjatek(const QString& komunikat);

// Reports and the lines of ZapiszWLogu are appended to this file. Until the start-up names it, and when it cannot be
// written, they go to the standard error stream.
void UstawPlikRaportow(const QString& plik);
QString DajPlikRaportow();
