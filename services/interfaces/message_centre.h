// The host's message centre and those who talk through it. Byte texts are Windows-1250; results are TWynikWiad.
#pragma once

#include "base/core/interfaces.h"
#include "services/interfaces/translator.h"

class IOdbiorcaWiad : public virtual IInterface {
public:
    static constexpr QUuid IID = "{0937DC6D-DF2E-4985-99BD-566C3FAE8159}"_guid;

    // Answers go to the sender, if there is one.
    virtual int OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) = 0;
};

// Receives the messages that fit one of its masks.
class ISluchaczWiad : public IOdbiorcaWiad {
public:
    static constexpr QUuid IID = "{90446852-3CE0-493D-AC0D-2C70A9D38288}"_guid;

    virtual int IleMasekWiad() = 0;
    virtual QByteArray DaneMasekWiad(int nrMaski) = 0;  // counted from 1
};

class ICentrumWiad : public IOdbiorcaWiad {
public:
    static constexpr QUuid IID = "{26AD02FF-99DB-475F-B0C3-EAB97E45ED69}"_guid;

    virtual void RejestrujSluchacza(ISluchaczWiad& sluchacz) = 0;
    virtual void WyrejestrujSluchacza(ISluchaczWiad& sluchacz) = 0;

    // Answers reach the sender on this thread, before the call returns.
    virtual int WyslijWiad(const QString& adres, const QString& dane, IOdbiorcaWiad* nadawca) = 0;
    virtual void NadajWiad(const QString& adres, const QString& dane) = 0;  // nobody waits for it
};

// Tells apart listeners of the same addresses: "QVIdentSluch...", at the end of an address's first field. Mostly empty.
class IIdentSluchacza : public virtual IInterface {
public:
    static constexpr QUuid IID = "{CF249F86-055C-4C9B-943E-FD886CE115DB}"_guid;

    virtual QString DajIdentSluchacza() const = 0;
};
