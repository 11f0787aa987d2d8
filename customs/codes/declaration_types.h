// The type letters of declarations.
#pragma once

#include "base/core/text.h"

// Both bounds count. The length is tested first, so an empty type never has its first letter read,
// and a longer one is refused.
constexpr bool JestTypSADuOdDo(QStringView typ, char16_t pierwszy, char16_t ostatni) {
    return typ.size() == 1 && typ[0] >= pierwszy && typ[0] <= ostatni;
}

constexpr bool JestTypSADuAdoE(QStringView typ) { return JestTypSADuOdDo(typ, u'A', u'E'); }  // export
// G belongs to none of these three ranges.
constexpr bool JestTypSADuF(QStringView typ) { return JestTypSADuOdDo(typ, u'F', u'F'); }     // transit
constexpr bool JestTypSADuHdoK(QStringView typ) { return JestTypSADuOdDo(typ, u'H', u'K'); }  // import
