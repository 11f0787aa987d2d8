// The suite's colour numbers, accepted wherever Qt takes a colour, and their arithmetic.
#pragma once

#include "base/core/colours.h"
#include <QColor>

// These work on each of red, green and blue, and give a plain colour.
TColor RozjasnijKolor(TColor kolor, int oIle);
TColor SkalujKolor(TColor kolor, int procent);
TColor MieszajKolory(TColor a, TColor b, int procent);  // 100 gives a, 0 gives b
TColor KolorPosredni(TColor od, TColor doKoloru, int krok, int ileKrokow);
