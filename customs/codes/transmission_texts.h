// Texts of a transmission: what it was doing, and what the text of an answer tells.
#pragma once

#include "base/core/text.h"

QString OpisOperacjiTransmisji(int operacja);  // for the log

// Whether a number follows " nr " in the text. It goes to `mrn` when it is one, or else to `nrWlasny`.
bool DajNrIUzasadnienieZTresci(
    QString& mrn, QString& nrWlasny, QString& uzasadnienie, bool zUzasadnieniem, QStringView tresc);
