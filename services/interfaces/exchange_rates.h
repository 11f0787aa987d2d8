// The host's tables of exchange rates.
#pragma once

#include "base/core/date_time.h"
#include "base/core/interfaces.h"

class TKursWaluty;

constexpr int RodzajKursuCelnego = 1;

// Both fill Waluta, KursWaluty and Mnoznik of a record whose Waluta is set, and answer whether they did.
class ISerwisKursowWalut : public virtual IInterface {
public:
    static constexpr QUuid IID = "{89EDC917-418A-4154-A34E-A2938E4B6CAF}"_guid;

    virtual bool DajKursWaluty(TKursWaluty& kurs, TDateTime data, int rodzajKursu = RodzajKursuCelnego) = 0;
    virtual bool WybierzKursWaluty(TKursWaluty& kurs, TDateTime data) = 0;  // the user chooses, also the currency
};
