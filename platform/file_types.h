// Kinds of files, as the stored settings under the root of classes know them.
#pragma once

#include "base/core/text.h"

// Makes a library the viewer of files with this extension ("sad"), unless another program is, or another library that
// still exists. A negative number of the icon sets none.
void RejestrujTypPliku(const QString& rozszerzenie, const QString& modul, int nrIkony);
