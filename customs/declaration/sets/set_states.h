// Release, reference numbers and sending states of a set.
#pragma once

#include "customs/declaration/declaration_part.h"

enum TStanZwolnienia { szNiezwolniony, szZwolniony, szCzesciowoZwolniony };

class TStanyZestawu : public TCzescZestawu<TStanyZestawu> {
public:
    // The moment is 0 unless it is released as a whole.
    TStanZwolnienia CzyZwolnionyZestaw(TDateTime& momentZwoln, bool odswiezWymagaPWD = false) const;
};

class TStanyZestawow : public TCzescListyZestawow<TStanyZestawow> {
public:
};
