// The way to the host: the translator of the calling thread, and the one that a handler makes for a thread without.
#pragma once

#include "services/interfaces/message_centre.h"

class TObslugaKomunikatowBazowa;

ITlumacz* AktTlumacz();  // none outside of a call of the host

// Holds a translator and makes it the thread's current one for a scope.
class TZTlumaczem {
public:
    explicit TZTlumaczem(ITlumacz& tlumacz);
    ~TZTlumaczem();
    Q_DISABLE_COPY(TZTlumaczem)

private:
    const TRef<ITlumacz> FTlumacz;
    ITlumacz* const FPoprzedni;
};

// Sends straight through the host's message centre, and brings the answers to the handler. For one thread.
class TTlumaczObslKom final : public TLiczony, public ITlumaczEx, public IOdbiorcaWiad {
public:
    TTlumaczObslKom(TObslugaKomunikatowBazowa& obsluga, TRef<ICentrumWiad> centrum);

    int AddRef() override { return TLiczony::AddRef(); }
    int Release() override { return TLiczony::Release(); }
    ITlumaczEx* Rozszerzony() override { return this; }

    int OdbierzWiad(const QByteArray& adres, const QByteArray& dane, IOdbiorcaWiad* nadawca) override;

    void Odpowiedz(const char* adres, const char* dane) override;
    std::int32_t WyslijPrzezCentrum(const char* adres, const char* dane) override;
    std::int32_t WyslijPrzezCentrumDo(const char* adres, const char* dane, IOdbiorcaWiad* odbiorca) override;
    void NadajPrzezCentrum(const char* adres, const char* dane) override;
    IInterface* DajInterfejsHosta(const char*) override { return nullptr; }

private:
    TObslugaKomunikatowBazowa& FObsluga;
    const TRef<ICentrumWiad> FCentrum;
    IOdbiorcaWiad* FNadawca = nullptr;  // of the message being delivered
};
