// The keys of this installation, by name. They stand in one file that only its owner may read.
#pragma once

#include "base/core/text.h"

// A key that the file lacks is taken from the template, or else made at random, and stands in the file from then on.
// No error text and no log names a key's value.
QByteArray DajKluczInstalacji(const QString& nazwa);

// For the start of the program, and for tests. Both files hold lines `name=value`.
void UstawPlikKluczy(const QString& plik, const QString& szablon = {});
