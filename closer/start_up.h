// What has to be set up before the program can work, and put away at its end.
#pragma once

#include <QString>
#include <atomic>
#include <mutex>
#include <span>

struct TKrokStartu {
    QStringView Nazwa;  // tells in the log which step failed
    void (*Start)() = nullptr;
    void (*Koniec)() = nullptr;
};

// Takes the steps in their order and ends them backwards. Afterwards it can begin anew.
class TStart {
public:
    explicit TStart(std::span<const TKrokStartu> kroki) : FKroki(kroki) {}

    // Does its work on the first call only; other threads wait for it. When a step fails, those before it are ended,
    // and the answer stays false until Zakoncz.
    bool Uruchom();
    void Zakoncz() noexcept;
    const QString& Blad() const { return FBlad; }  // the step and its error, once Uruchom has said false

private:
    enum class TStan { Spoczywa, Dziala, Nieudany };

    bool WykonajKroki();
    void CofnijKroki() noexcept;

    const std::span<const TKrokStartu> FKroki;
    std::size_t FWykonane = 0;
    QString FBlad;
    std::atomic<TStan> FStan = TStan::Spoczywa;
    std::mutex FZamek;
};

TStart& StartProgramu();

// The plug-in leaves its hints to a host, so the start fails outside a library. A program that links the plug-in and
// plays the host itself says so before the start.
inline bool ProgramZastepujeHosta = false;
