// How instances of an interface are shared, as the object pool and its objects see it.
#pragma once

#include "base/core/interfaces.h"
#include <limits>

enum TTypInstancjiInt : quint8 {
    tiSingleCall,          // one user at a time, then the next
    tiThreadSingleton,     // one for each thread, which alone uses it and lets go of it
    tiSingleton,           // one for all
    tiSingleCallNoPooling  // a new one each time
};

struct TCechyInterfejsu {
    static constexpr quint32 BezKonca = std::numeric_limits<quint32>::max();

    TTypInstancjiInt TypInstancji = tiSingleCall;
    quint32 IleMSekWCache = 60000;  // how long an instance that nobody uses stays in the pool
};

class IPulowany : public virtual IInterface {
public:
    static constexpr QUuid IID = "{C48563FA-8C47-4D82-B86A-90BE83AF103E}"_guid;
    virtual void OznaczZPuli() = 0;   // one of its references is the pool's: it cleans itself when the others are gone
    virtual void OdlaczOdPuli() = 0;  // the pool is about to let go: the reference that stays may be a user's
    virtual TTypInstancjiInt DajTypInstancji() const = 0;
};
