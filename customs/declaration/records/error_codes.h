// The codes of a declaration's errors that this library reports itself.
#pragma once

#include "base/core/text.h"
#include <optional>

// The host knows the codes from 0 to 714, and a list may hold any of them. Those whose number there is not known stand
// above that range, so that none is taken for another; between programs they travel by their names.
// The comments tell the arguments of the texts.
enum TKodBleduSADu : qint16 {
    bsWPR1ZaDuzoWPolu44 = 0,         // name of the document
    bsBladDocelowegoSADuUzup = 678,  // place, error
    bsBladKrytycznyZPluginu = 714,   // error

    bsWPR1ZaDuzoWPoluC47 = 1001,  // name of the document
    bsWPR1ZaDuzoWPoluC48,         // name of the document
    bsIdentNadOdb,
    bsInneDanePola2NizwBF,  // firm, differences
    bsInneDanePola8NizwBF,  // firm, differences
    bsFirmaNieZarejstrWPDR,
    bsNieWszedzieDokWymagZCertAEO,   // numbers with roles, ending of the noun ("" or "y"), of the verb ("e" or "ą")
    bsDokWymagZCertAEONiepowiazany,  // code, number, role, text of the document
    bsDokWymagZCertAEONiepotrzebny,  // text of the documents
    bsBladnyNrGwarCAL,               // guarantee
    bsBlednaWalutaCAL,               // guarantee, currency, the guarantee's currency
    bsGwarNieGRNCAL,                 // guarantee
    bsBlednaKwotaCAL,                // currency, amount, free amount
    bsZaDuzaKwotaCAL,                // currency
    bsBrakKursuCAL,                  // currency, guarantee
};

// Both are empty for a code that is not listed above.
QStringView WzorBleduSADu(int kod);
QStringView NazwaKoduBleduSADu(int kod);

std::optional<TKodBleduSADu> KodBleduSADuONazwie(QStringView nazwa);  // in any letter case
