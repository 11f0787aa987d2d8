/*
 * Holds one KLASA_DEF for each record class of the header.
 */
#include "services/versioner_records.h"

KLASA_DEF(TDaneWynikWersjonatora);
KLASA_DEF(TDaneZablokWersj);
