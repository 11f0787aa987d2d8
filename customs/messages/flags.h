// Flags that are stored as the bits of one field.
#pragma once

#include "base/model/objects/object.h"

// One bit of a numeric field as a Boolean: Wyslany() and SetWyslany(x).
#define FLAGA_POLA(NAZWA, FLAGI, BIT) \
    bool NAZWA() const { return FLAGI() & (BIT); } \
    void Set##NAZWA(bool wartosc) { \
        const TBlokada blokada(*this); \
        Set##FLAGI(decltype(FLAGI())(wartosc ? FLAGI() | (BIT) : FLAGI() & ~(BIT))); \
    } \
    static_assert((BIT) > 0)
