// Knows how to make an instance for an interface and an identifier.
// No code of others runs under its lock: a constructor, or an entry's end, may use this repository or any other.
#pragma once

#include "services/interface_cache.h"
#include "services/interfaces/repository.h"
#include <mutex>

class TKontroler;

class TRepozytoriumKlas : public TLiczony, public virtual IRepozytoriumKlas {
public:
    explicit TRepozytoriumKlas(IInterface* owner) : FOwner(owner) {}  // of what it makes; lives longer

    using IRepozytoriumKlas::DajUchwyt;
    using IRepozytoriumKlas::RejestrujObiekt;

    void RejestrujObiekt(TDaneObiektu dane) override;
    void WyrejestrujObiekt(const QUuid& iid, const QString& ident) override;
    void WyrejestrujInterfejsyKlasy(const TKlasaUslugi& klasa) override;
    void WyrejestrujObiekty(const std::function<bool(const TDaneObiektu&)>& warunek = {});  // without one: all

    TRef<IInterface> DajUchwyt(const TZamowienie& zamowienie, TCechyInterfejsu* cechy) override;
    bool JestZarejestrowany(const QUuid& iid, const QString& ident) const override;
    TKonstruktor DajKonstruktor(const QUuid& iid, const QString& ident) const override;
    QStringList DajListeIdentyfikatorow(const QUuid& iid) const override;
    std::optional<QUuid> DajIIDWgKlasy(const TKlasaUslugi& klasa) const override;

protected:
    using TWpis = std::shared_ptr<const TDaneObiektu>;  // stays whole for whoever has got it

    TWpis Wpis(const QUuid& iid, const QString& ident) const;
    TWpis PierwszyWpis(const QUuid& iid) const;  // whatever its identifier
    std::vector<TWpis> Wpisy() const;            // by GUID and identifier

    IInterface* const FOwner;
    mutable std::mutex FLock;

private:
    std::map<TKluczInterfejsu, TWpis> FLista;
};

// ---- The repository of the process, and the controller that is its owner. Made when they are first asked for.

TRef<IRepozytoriumKlas> DajRepozytoriumKlas();
TRef<TKontroler> DajKontroler();

// A step of the program's start, and its undoing.
void InicjujRepozytoriumKlas();
void ZwolnijRepozytoriumKlas();
