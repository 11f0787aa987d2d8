// What the rules of merging and the merging itself share.
#pragma once

#include "customs/declaration/supplementary/supplementary.h"

int MaxDokumPoprzPozycji(const TSADKontekst& kontekst);
QString NrVizovoPozycji(const TSADUE& sad, int nrPozycji);  // the number that customs have given to its set
QString KodDokumWSADUzup(const TSADUE& sadUzup, const TSADDokumPola44& dokument);  // an invoice may change its code
bool JestPoUszlachetnianiuBiernym(const TSADPozycjaSADu& pozycja);
