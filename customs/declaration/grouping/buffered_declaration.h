// The buffered declaration, and conversions of its documents.
#pragma once

#include "customs/declaration/declaration_part.h"

class TBuforowanieSADu : public TCzescSADUE<TBuforowanieSADu> {
public:
    // ---- One declaration out of several: create, join each of them, close.
    void UtworzSADZBuf();
    void DolaczDoSADZBuf(TSADUE& dolaczany, bool pierwszy);  // takes data away from it: it is of no use afterwards
    void ZamknijSADZBuf();
    void PosortujPozSADuUzup();

    // ---- Import documents in box 40 ("ZZZ" of the type "IM", and "MRN"). In a transit they become "ZZZ".
    bool SaDokumZZZIMlubMRNwPolu40() const;
    void PrzeniesZZZIMzPola40do40();
    void PrzeniesZZZIMzPola40do44();
    void UsunZZZIMlubMRNzPola40();
    void PrzeniesZZZIMzPola40doDokWymWPTTow();
    void PrzeniesZZZIMzPola40doDokPoprzWPTTow();

    // ---- Between the national codes and those of the transit form, as far as the host's dictionaries know them.
    // These answer whether they have converted anything.
    bool KonwertujDokWymDoWPT();
    bool KonwertujDokPoprzDoWPT();
    bool KonwertujDokWPTDoWym();
};
