// Where instances of interfaces come from: repositories, other providers, and the pool in front of them.
#pragma once

#include "base/model/lists/parameters.h"
#include "services/interfaces/access.h"
#include "services/service_class.h"
#include <functional>
#include <optional>

// A request for an instance.
struct TZamowienie {
    TOpisInterfejsu Interfejs;
    QString Ident{};
    IInterface* Owner = nullptr;  // none: the repository's
    TRef<IQVParam> Parametry{};
    bool NowyObiekt = false;
};

using TKonstruktor = std::function<TRef<IInterface>(const TZamowienie& zamowienie)>;  // may answer none

// An entry of a repository.
struct TDaneObiektu {
    QUuid GUID;
    QString Identyfikator{};
    const TKlasaUslugi* Klasa = nullptr;
    TKonstruktor Konstruktor{};  // without one the class makes the instance
    bool InterfejsGeneryczny = false;

    TRef<IInterface> Utworz(const TZamowienie& zamowienie) const {
        return Konstruktor ? Konstruktor(zamowienie) : Klasa->Utworz(zamowienie.Owner);
    }
};

class IRepozytoriumBazowe : public virtual IInterface {
public:
    static constexpr QUuid IID = "{44668891-8FCF-420B-BE08-1513D9C08E87}"_guid;

    // An object with that interface, or none. Whoever knows how it may be shared says so in `cechy`, if given.
    virtual TRef<IInterface> DajUchwyt(const TZamowienie& zamowienie, TCechyInterfejsu* cechy) = 0;
};

// Of two entries with the same GUID and identifier the first stays.
class IRepozytoriumKlas : public IRepozytoriumBazowe {
public:
    static constexpr QUuid IID = "{BF875F4B-2AC0-4E24-BF02-CCC08E20CA4A}"_guid;

    virtual void RejestrujObiekt(TDaneObiektu dane) = 0;
    template<class I> void RejestrujObiekt(TKonstruktor konstruktor, const QString& ident = {}) {
        RejestrujObiekt({I::IID, ident, nullptr, std::move(konstruktor)});
    }
    template<class I> void RejestrujObiekt(TRef<I> gotowy, const QString& ident = {}) {
        RejestrujObiekt<I>([gotowy](const TZamowienie&) { return gotowy; }, ident);
    }
    template<class T, class... I> void RejestrujInterfejsyKlasy(const TKonstruktor& konstruktor = {}) {
        static_assert((std::derived_from<T, I> && ...));
        (RejestrujObiekt({I::IID, {}, &KlasaUslugi<T>, konstruktor}), ...);
    }

    virtual void WyrejestrujObiekt(const QUuid& iid, const QString& ident) = 0;
    virtual void WyrejestrujInterfejsyKlasy(const TKlasaUslugi& klasa) = 0;

    using IRepozytoriumBazowe::DajUchwyt;
    template<class I> TRef<I> DajUchwyt(const QString& ident = {}, TStale parametry = {}) {
        TZamowienie zamowienie{OpisInterfejsu<I>, ident};
        if (!parametry.empty()) zamowienie.Parametry = NowyParam(parametry);
        return JakoInterfejs<I>(DajUchwyt(zamowienie, nullptr));
    }
    template<class I> TRef<I> DajUchwytLubBlad(const QString& ident = {}, TStale parametry = {}) {
        TRef<I> instancja = DajUchwyt<I>(ident, parametry);
        if (!instancja) ZglosBrakWpisu(I::IID, ident);
        return instancja;
    }

    virtual bool JestZarejestrowany(const QUuid& iid, const QString& ident) const = 0;
    virtual TKonstruktor DajKonstruktor(const QUuid& iid, const QString& ident) const = 0;  // may be empty
    virtual QStringList DajListeIdentyfikatorow(const QUuid& iid) const = 0;                // sorted
    virtual std::optional<QUuid> DajIIDWgKlasy(const TKlasaUslugi& klasa) const = 0;

protected:
    [[noreturn]] static void ZglosBrakWpisu(const QUuid& iid, const QString& ident);
};

// A part of the platform that hands out instances by itself.
class IQVPobierzInt : public virtual IInterface {
public:
    static constexpr QUuid IID = "{ECD9A5F8-7BCB-412F-97F6-FFE7FCD8F3B8}"_guid;
    virtual bool Aktywny() const = 0;
    virtual TRef<IInterface> DajUchwyt(const TZamowienie& zamowienie, TCechyInterfejsu* cechy) = 0;
    virtual bool JestInterfejs(const QUuid& iid, const QString& ident) const = 0;
};

class IPulaObiektow : public virtual IInterface {
public:
    static constexpr QUuid IID = "{392363AA-9AE7-4769-B297-52C1A4F7993B}"_guid;

    // An instance that the pool has, else a new one: from the provider, or without one from the pool's source.
    virtual TRef<IInterface> DajUchwyt(const TOpisInterfejsu& opis, IQVPobierzInt* dostawca, const QString& ident) = 0;

    // Instances that are in use stay with their users.
    virtual void OproznijPuleObiektow() = 0;
    virtual void UsunWgIID(const std::vector<QUuid>& iidy) = 0;

    // Waits for a cleaning under way, empties the pool and keeps nothing from then on. The owner calls it before it
    // lets go: its reference need not be the last one.
    virtual void Zakoncz() = 0;
};
