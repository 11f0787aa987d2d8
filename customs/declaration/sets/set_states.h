// Release, reference numbers and sending states of a set.
#pragma once

#include "customs/declaration/declaration_part.h"

class TStanyZestawu : public TCzescZestawu<TStanyZestawu> {
public:
};

class TStanyZestawow : public TCzescListyZestawow<TStanyZestawow> {
public:
};
