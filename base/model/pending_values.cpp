/*
 * Makes two conversions of TVariant report an error instead of giving a value.
 */
#include "base/forms/text_form.h"

#define NIEGOTOWE ZglosBladFmt(u"%s: niegotowe", {QString::fromLatin1(__func__)})

QByteArray TVariant::JakoBajty() const { NIEGOTOWE; }
int TVariant::JakoInteger() const { NIEGOTOWE; }
