/*
 * Makes this overload of TPole::EdytujDane report an error that carries the function's name.
 */
#include "base/forms/text_form.h"

#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

bool TPole::EdytujDane(TStale, bool) { NIEGOTOWE; }
