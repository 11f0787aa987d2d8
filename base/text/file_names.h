// File names and paths as texts: with \ or / between the folders, whatever system they come from.
#pragma once

#include "base/core/text.h"

// A name that every file system takes. Characters that it may not hold become `zastepczy`, or vanish when that is 0.
// With `bezpieczne` only plain letters and digits stay as they are.
QString DajUnikalnaNazwePliku(const QString& nazwa, QChar zastepczy, bool bezpieczne = false);
inline QString PoprawNazwePliku(const QString& nazwa) { return DajUnikalnaNazwePliku(nazwa, u'_'); }

bool MaRozszerzenie(QStringView nazwaPliku, QStringView rozszerzenie);  // in any letter case; ".xml"

// From the base folder to the path, which may begin with .\ or ..\ . An absolute path stays as it is. What has no
// extension is taken for a folder and ends with a delimiter.
QString RozwinSciezke(QStringView katalogBazowy, const QString& sciezka);

// No file may have one of these names, whatever its ending.
inline constexpr QStringView NazwyUrzadzen[] = {u"CON", u"PRN", u"AUX", u"CLOCK$", u"NUL", u"COM1", u"COM2", u"COM3",
    u"COM4", u"COM5", u"COM6", u"COM7", u"COM8", u"COM9", u"LPT1", u"LPT2", u"LPT3", u"LPT4", u"LPT5", u"LPT6", u"LPT7",
    u"LPT8", u"LPT9"};
