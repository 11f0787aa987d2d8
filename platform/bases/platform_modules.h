// Components of a plug-in that open and close with its platform.
#pragma once

#include "base/component/component.h"
#include "base/core/interfaces.h"

class IModulPluginu : public virtual IInterface {
public:
    static constexpr QUuid IID = "{2F8D5B13-6A47-4C90-B3E1-D94C07A6528F}"_guid;

    // An error text beside the answer true is a warning.
    virtual bool OtworzModulPluginu(QString& blad, bool nowaWersjaDB, bool naprawa) = 0;
    virtual void ZamknijModulPluginu() = 0;
};

class IModulPluginuOpcjonalny : public virtual IInterface {
public:
    static constexpr QUuid IID = "{E63A09C4-1D58-47F2-8B6D-50F7C2A3B91E}"_guid;

    virtual bool MoznaPominacBladOtwarcia() const = 0;
};

class TRejestratorModulowPlatformy {
public:
    explicit TRejestratorModulowPlatformy(TComponent& owner) : FOwner(owner) {}

    // Made by the first call. Asking for another class afterwards is an error.
    template<std::derived_from<TComponent> T> T& PlatformaDomyslna() {
        if (!FPlatformaDomyslna) Przyjmij(Nowy<T>(&FOwner));
        SprawdzKlase(typeid(T));
        return static_cast<T&>(*FPlatformaDomyslna);
    }

private:
    void Przyjmij(TComponent& platforma);
    void SprawdzKlase(const std::type_info& klasa) const;

    TComponent& FOwner;
    TComponent* FPlatformaDomyslna = nullptr;
};
