// The number under which other documents name a set.
#pragma once

#include <QString>

class TSADZestawSAD;

QString NumerVizovoZestawu(const TSADZestawSAD& zestaw);  // that which customs have given it, in its present form
