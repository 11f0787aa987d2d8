// A service, as all of them are written: an interface with a GUID, a class behind it, and a line that registers it.
#pragma once

#include "base/core/interfaces.h"

class IQVRejestratorUslug;
class TFakturaCelna;

// Callers see only this, and find it by DajInterfejs<IWazenie>().
class IWazenie : public virtual IInterface {
public:
    static constexpr QUuid IID = "{3F1B6C0E-52D7-4A89-B1E4-7C9A20D8E615}"_guid;

    // The mass of the invoice's goods with the tare of each, which the user may have set in the host.
    virtual qint64 DajGramyBrutto(const TFakturaCelna& faktura) = 0;
};

void RejestrujWazenie(IQVRejestratorUslug& rejestrator);
