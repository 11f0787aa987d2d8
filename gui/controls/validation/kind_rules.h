// The table that the checks and the key filters share: what each kind of data keeps, accepts and lets be typed.
#pragma once

#include "gui/controls/validation/field_checks.h"

// Sets of characters are written with ranges: "0-9A-Z/". A "-" that is meant itself stands first or last.
bool JestWZbiorze(char16_t znak, QStringView zbior);

struct TRegulaDanych {
    TTypDanych Typ = {};
    QStringView Zostaja;  // the check removes all other characters; empty: none
    bool Duze = {};       // the check writes capitals, and before it removes anything
    bool (*Poprawny)(const QString& tekst, const TDodatkiPola&) = nullptr;  // none: any text is good, and stays whole
    QStringView Klawisze;  // what may be typed; empty: anything. A small letter outside of it becomes its capital
    bool ZawszeWymagane = false;
};

const TRegulaDanych* DajReguleDanych(TTypDanych typ);  // none for numbers, dates, dictionary codes and free texts

bool ZachowujeMaleLitery(QStringView eori);  // identifiers from Japan and the United States do
