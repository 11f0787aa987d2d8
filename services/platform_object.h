// Bases of services, contexts and their helpers: objects that find what they need on behalf of their owner.
//
//     class TKursy : public TObiektPlatformyRC, public IKursy {
//     public:
//         using TObiektPlatformyRC::TObiektPlatformyRC;
//         TYP_INSTANCJI(tiThreadSingleton);
#pragma once

#include "base/core/auto_free.h"
#include "services/access.h"
#include "services/interface_cache.h"
#include "services/service_class.h"

// The widest sharing that objects of a class can bear: known of the class before there is one, and of each object.
#define TYP_INSTANCJI(TYP) \
    TTypInstancjiInt DajTypInstancji() const override { return TYP; } \
    static constexpr TTypInstancjiInt MaxTypInstancji = TYP

// Lives as long as whoever made it wants. References are counted only to notice one that is left.
class TObiektPlatformy : public virtual IQVDostep, public IPulowany {
public:
    explicit TObiektPlatformy(IInterface* owner = nullptr) : FOwner(owner) {}  // the owner lives longer
    ~TObiektPlatformy() override;
    Q_DISABLE_COPY(TObiektPlatformy)

    TYP_INSTANCJI(tiSingleCall);
    static constexpr TRodzinaKlasy Rodzina = TRodzinaKlasy::Inna;

    IInterface* Owner() const { return FOwner; }
    IAutoFreePool& DajAutoFreePool() { return PobierzPuleAutoFree(FAutoFreePool); }
    void SprawdzZwolnienie() const;  // an error while somebody holds a reference

    // Through IZapisWyjatku, whose answer it gives. Without one the log takes the text, and the answer is 0.
    int ZapiszWyjatek(const QString& tekst, bool pokaz = false, const QString& naglowek = {}, bool logujStos = false);

    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    bool JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    TObiekt* DajKonfigProg() override { return DajKonfigProgDla(FOwner); }
    TObiekt* DajKonfigUzyt() override { return DajKonfigUzytDla(FOwner); }

    void OznaczZPuli() override { FZPuli = true; }
    void OdlaczOdPuli() override { FZPuli = false; }

    int AddRef() override;
    int Release() override;

protected:
    virtual bool JestCacheInterfejsow() const { return false; }  // true: what it has found once, it keeps
    virtual void OddajDoPuli();                                  // lets go of what the next user must not find

private:
    friend class TObiektPlatformyRC;

    IInterface* const FOwner;
    std::atomic<int> FRefCount = 0;
    std::atomic<bool> FZPuli = false;
    TListaCacheInterfejsow FCacheInterfejsy;
    TRef<IAutoFreePool> FAutoFreePool;
};

// Instead of reset: one that is still in use refuses, and stays.
template<std::derived_from<TObiektPlatformy> T> void Zwolnij(std::unique_ptr<T>& obiekt) {
    if (obiekt) obiekt->SprawdzZwolnienie();
    obiekt.reset();
}

// Made by Utworz, lives while a TRef holds it, and may be kept by the object pool.
class TObiektPlatformyRC : public TObiektPlatformy, public TLiczony {
public:
    explicit TObiektPlatformyRC(IInterface* owner = nullptr);
    ~TObiektPlatformyRC() override;

    int AddRef() override;
    int Release() override;
};

// A part of its controller, which owns it: a reference to the part keeps the controller alive.
class TObiektPlatformyAggregate : public virtual IQVDostep {
public:
    explicit TObiektPlatformyAggregate(IInterface* kontroler) : FKontroler(kontroler) {}
    Q_DISABLE_COPY(TObiektPlatformyAggregate)

    IInterface* Controller() const { return FKontroler; }
    IAutoFreePool& DajAutoFreePool() { return PobierzPuleAutoFree(FAutoFreePool); }

    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    // These three ask the controller and nobody else.
    bool JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override;
    TObiekt* DajKonfigProg() override;
    TObiekt* DajKonfigUzyt() override;

    int AddRef() override { return FKontroler ? FKontroler->AddRef() : -1; }
    int Release() override { return FKontroler ? FKontroler->Release() : -1; }

private:
    IQVDostep* DostepKontrolera() const { return dynamic_cast<IQVDostep*>(FKontroler); }

    IInterface* const FKontroler;
    TRef<IAutoFreePool> FAutoFreePool;
};
