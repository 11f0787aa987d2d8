// VAT settled in the tax return, and other documents to attach.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

class TRozliczVAT : public TObiekt {
    KLASA(TRozliczVAT, TObiekt);
    POLE(0, VATNaDeklar, TPoleBoolean);
    POLE(1, VATNaDeklarRozlicz, TPoleSmallint);
    POLE(2, VATNaDeklarData, TPoleDateTime);
};

class TDokDoZalaczeniaInne : public TObiekt {
    KLASA(TDokDoZalaczeniaInne, TObiekt);
    POLE(0, KodDokum, TPoleString);
    POLE(1, NrDokum, TPoleString);
    POLE(2, DataDokum, TPoleDateTime);
};
