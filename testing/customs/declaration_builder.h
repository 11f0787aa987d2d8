// Builds declarations for tests.
#pragma once

#include "customs/declaration/declaration.h"

std::unique_ptr<TSADUE> NowySAD(const QString& typSADu, int ilePozycji = 0);
