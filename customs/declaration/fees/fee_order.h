// The order of the types of fees, in box 47 and in its summaries.
#pragma once

#include "base/core/value_order.h"
#include "customs/declaration/records/small_records.h"

// Duties, excise, VAT and the rest. Within a kind the codes that begin with "A" go first.
inline int PorownajOplatyWgRodzaju(QStringView typ, QStringView inny) {
    if (const int wynik = RodzajOplatyWgKodu(typ) - RodzajOplatyWgKodu(inny)) return wynik;
    const auto naA = [](QStringView kod) { return int(kod.startsWith(u'A', Qt::CaseInsensitive)); };
    if (const int wynik = naA(inny) - naA(typ)) return wynik;
    return PorownajTeksty(typ, inny);
}
