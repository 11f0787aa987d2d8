// The host's end of the line, passed with every message. The host includes this too, so it is plain C++.
#pragma once

#include <cstdint>

class IInterface;
class IOdbiorcaWiad;
class ITlumaczEx;

// What a receiver says to a message.
enum TWynikWiad : std::int32_t { wwNieobsluzona = 0, wwObsluzona = 1, wwBlad = 2 };

// Texts are zero-terminated bytes in Windows-1250, read during the call only.
class ITlumacz {
public:
    virtual ITlumaczEx* Rozszerzony() = 0;  // this very object, or none when it knows no more than what stands here
    virtual int AddRef() = 0;
    virtual int Release() = 0;

    // To the sender of the message that is being handled.
    virtual void Odpowiedz(const char* adres, const char* dane) = 0;
    // To whoever listens. Answers come as messages of their own, on this thread, before the call returns.
    virtual std::int32_t WyslijPrzezCentrum(const char* adres, const char* dane) = 0;

protected:
    ~ITlumacz() = default;
};

class ITlumaczEx : public ITlumacz {
public:
    // As WyslijPrzezCentrum, with another receiver of the answers.
    virtual std::int32_t WyslijPrzezCentrumDo(const char* adres, const char* dane, IOdbiorcaWiad* odbiorca) = 0;
    virtual void NadajPrzezCentrum(const char* adres, const char* dane) = 0;  // nobody waits for it

    // The object behind a number that the host has put into the message being handled; none for any other number.
    // The host keeps it alive during that message; the plug-in takes a reference of its own.
    virtual IInterface* DajInterfejsHosta(const char* numer) = 0;

protected:
    ~ITlumaczEx() = default;
};
