// The user, the application and the branch, as the host tells them at its greeting.
#pragma once

#include "services/interfaces/access.h"
#include "services/interfaces/plugin_info.h"
#include <mutex>
#include <optional>

class IKonfigProgramu;

class TAplikacjaTypu : public TNieliczony, public IAplikacjaQV {
public:
    TAplikacjeQV TypAplikacji() const override { return FAplikacjaQV; }
    void UstawAplikacjeQV(const QString& nazwa);  // "Tarvex"; an unknown one is an error

private:
    std::atomic<TAplikacjeQV> FAplikacjaQV = tahTarvex;
};

// A member of the handler. Thread-safe.
class TDaneInfoPluginu : public TNieliczony, public IInfoDanePluginu {
public:
    explicit TDaneInfoPluginu(IQVDostepBazowy& dostep) : FDostep(dostep) {}

    void Inicjuj(IKonfigProgramu& konfig);
    void UstawOddzial(const QString& kod);
    void UstawNowaWersjaPluginuDB(bool nowa) { FNowaWersjaPluginuDB = nowa; }
    QString DajOpisPluginu();

    QString AktUzyt() const override { return Dane().AktUzyt; }
    QString NazwaAplikacji() const override { return Dane().NazwaAplikacji; }
    uint WersjaAplikacji() const override { return Dane().WersjaAplikacji; }
    QString KodOddzialu() override;  // asks the host until it is known
    int IdOddzialu() const override { return Dane().IdOddzialu; }
    bool Naprawa() const override { return Dane().Naprawa; }
    bool NowaWersjaAplikacji() const override { return Dane().NowaWersjaAplikacji; }
    bool NowaWersjaPluginuDB() const override { return FNowaWersjaPluginuDB; }
    IAplikacjaQV& AplikacjaQV() override { return FAplikacjaQV; }

private:
    struct TDanePowitania {
        QString AktUzyt;
        QString NazwaAplikacji;
        uint WersjaAplikacji = 0;
        int IdOddzialu = 0;
        bool Naprawa = false;
        bool NowaWersjaAplikacji = false;
    };
    TDanePowitania Dane() const;

    IQVDostepBazowy& FDostep;
    TAplikacjaTypu FAplikacjaQV;
    std::atomic<bool> FNowaWersjaPluginuDB = false;

    mutable std::mutex FSekcja;  // never held while the host is asked
    TDanePowitania FDane;
    std::optional<QString> FKodOddzialu;
};
