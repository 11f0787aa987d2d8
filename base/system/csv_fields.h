// Values of CSV files.
#pragma once

#include "base/system/streams.h"

enum TTypKodowaniaCSV : quint8 { tkcDomyslny, tkcWin1250, tkcUTF8, tkcISO88592 };

// One value, in double quotes where it needs them. Nothing for an empty text.
void ZapiszTekstWKodowaniu(const QString& tekst, TStream& strumien, char separator, bool zawszeCudzyslow = false,
    TTypKodowaniaCSV kodowanie = tkcDomyslny);
