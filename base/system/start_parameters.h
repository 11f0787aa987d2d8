// What the program was started with: switches such as -diag or /diag and values such as -(KatalogDanych)/srv/celne.
// What the command line lacks may stand in the section [Params] of the program's INI file.
#pragma once

#include "base/core/text.h"
#include <optional>

// The start of the program reads both. Each may be read anew, which is what tests do.
void WczytajParametry(const QStringList& argumenty);
void WczytajPlikIni(const QString& plik);  // a missing one is as good as an empty one
QStringList ArgumentyProcesu();            // without the program's name

// Letter case of the command line counts only on request, that of the INI file never.
bool JestParametrProgramu(QStringView nazwa, bool wielkoscLiter = false);
std::optional<QString> DajWartoscParametru(QStringView nazwa, bool wielkoscLiter = false);
std::optional<QString> DajWartoscPrzelacznika(QChar litera, bool wielkoscLiter = false);  // -Xvalue

QString DajNazwePlikuIni();  // the parameter IniFile, or the program's name with .ini in the program's folder
bool JestParametrWIni(QStringView nazwa);
std::optional<QString> DajParametrZIni(QStringView nazwa);  // none for a blank value

inline bool DajFlagePrzelacznika() { return JestParametrProgramu(u"diag"); }  // diagnostic messages in the log
bool JestTrybUslugi();  // no user sits in front of the program; only the command line says so: -(Service)name
