// A part whose requests can carry the caller's connection, so that the host's service works in the caller's
// transaction. Whether connections may go to the host at all is for the database platform to say.
#pragma once

#include "platform/plugin_part.h"

class IQVDBConnection;
class TObiektBazowy;

class IQVPlatformaPluginuDB : public virtual IInterface {
public:
    static constexpr QUuid IID = "{DD702A32-E435-4EF9-86CB-7BE8943B286E}"_guid;

    virtual bool UzywaPuliBazDanychAplikacji() const = 0;
};

class TPlugBazowyDB : public TPlugBazowy {
public:
    explicit TPlugBazowyDB(const TTworzenie& tworzenie);  // asks its owner, once

protected:
    // Empty for no connection. An error for one that the host cannot use, because it is not from its own pool.
    QString PolaczenieNaTekst(IQVDBConnection* polaczenie) const;

    // Whether there is an answer. None clears the target; without a target nothing is read.
    static bool WczytajOdpowiedz(TObiektBazowy* cel, const QByteArray& odpowiedz);

private:
    bool FPulaBazDanychAplikacji = false;
};
