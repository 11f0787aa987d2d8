// The firms of a declaration as printed texts.
#pragma once

#include "customs/declaration/declaration_part.h"

class TTresciFirm : public TCzescSADUE<TTresciFirm> {
public:
    static void DajTrescFirmy(TFirma& firma, TStringList& trescFirmy);  // the six lines of a box; cuts the firm's name
    static QString DajLinieOpisuFirmy(const TFirma* firma, int nrLinii);  // 1 to 6, for the import system's sheet
};
