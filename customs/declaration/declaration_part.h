// The declaration, the position and the set have too many operations for one header. Those of one subject form a class
// without data, from which the whole derives; the bases below lead from such a class back to the whole.
// A name stands in one of these classes only, with all its overloads.
#pragma once

#include "base/core/values.h"
#include "base/model/class_info.h"
#include "customs/declaration/declaration_fwd.h"

template<class C> class TCzescSADUE {
protected:
    TSADUE& sad() { return static_cast<TSADUE&>(static_cast<C&>(*this)); }
    const TSADUE& sad() const { return static_cast<const TSADUE&>(static_cast<const C&>(*this)); }
};

template<class C> class TCzescPozycji {
protected:
    TSADPozycjaSADu& pozycja() { return static_cast<TSADPozycjaSADu&>(static_cast<C&>(*this)); }
    const TSADPozycjaSADu& pozycja() const { return static_cast<const TSADPozycjaSADu&>(static_cast<const C&>(*this)); }
};

template<class C> class TCzescZestawu {
protected:
    TSADZestawSAD& zestaw() { return static_cast<TSADZestawSAD&>(static_cast<C&>(*this)); }
    const TSADZestawSAD& zestaw() const { return static_cast<const TSADZestawSAD&>(static_cast<const C&>(*this)); }
};

template<class C> class TCzescListyZestawow {
protected:
    TSADListaZestawowSAD& zestawy() { return static_cast<TSADListaZestawowSAD&>(static_cast<C&>(*this)); }
    const TSADListaZestawowSAD& zestawy() const {
        return static_cast<const TSADListaZestawowSAD&>(static_cast<const C&>(*this));
    }
};

// For reading through objects that may be missing, without creating them: LubPusty(pozycja.P44DodInfoLubNic()).
template<class T> const T& LubPusty(const T* obiekt) {
    return obiekt ? *obiekt : static_cast<const T&>(T::KlasaStat().Wzor());
}
