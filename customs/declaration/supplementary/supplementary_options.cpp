/*
 * Supplies the definition that goes with the KLASA declaration of TSADOpcjeSADUzup.
 */
#include "customs/declaration/supplementary/supplementary_options.h"

KLASA_DEF(TSADOpcjeSADUzup);
