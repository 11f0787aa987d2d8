// Which boxes a declaration of each kind fills.
#pragma once

#include "customs/declaration/declaration_part.h"
#include "customs/declaration/rules/fill_mode.h"

class TRegulyWypelniania : public TCzescSADUE<TRegulyWypelniania> {
public:
    // The part 0 is the box as a whole. Hundreds in the number, which mark a place on a sheet, do not count.
    // Boxes 2 and 47 of an import may look at all positions: a loop over positions asks before it starts.
    TSposobWypelnienia JakWypelnic(int nrPola, int czesc = 0, QChar kolumna = u'A') const;
    bool EdycjaPolaBezDruku(int nrPola) const;  // the user fills it in, but the form does not show it
    void UstawOpcjeSterGrupowania();            // also moves a box 1c that all invoices share into box 1
};
