// The keys of the templates by which messages are printed. A key names a setting and a resource alike.
#pragma once

#include "base/core/text.h"

QString DajNazweSzablonuDruk(const QString& nazwa, const QString& wariant = {});  // "SzablonDrukUPO_NCTS2"
QString ZnajdzSzablonDruk(const QString& nazwa, const QString& wariant = {});     // the same, if it is registered

// These three belong to no message, and are not registered.
inline QString SzablonDrukPrzesylki() { return DajNazweSzablonuDruk(u"Przesylki"_s); }
inline QString SzablonDrukPrzyjecieNaMCS() { return DajNazweSzablonuDruk(u"PrzyjecieNaMCS"_s); }
inline QString SzablonDrukWydanieZMCS() { return DajNazweSzablonuDruk(u"WydanieZMCS"_s); }

// For the start and the end of the program; in between the keys are only read. Letter case does not count.
void RejestrujSzablonyDruku();
void RejestrujSzablonDruk(const QString& klucz, bool angielskiTez = false);  // an error for one that is there
void ZwolnijSzablonyDruku();
