// Objects that live as long as their owner: a window, a part of the program. What only one function needs stands in a
// unique_ptr of its own.
//
//     PobierzPuleAutoFree(FPula).Add(FTabela, std::make_unique<TTabela>());
//     FPula->FreeAutoFreeObject(FTabela);  // before the others
#pragma once

#include "base/core/errors.h"
#include "base/core/values.h"
#include <memory>
#include <mutex>

// Guards one object of any class.
class IAutoFree : public virtual IInterface {
public:
    static constexpr QUuid IID = "{7D235D0C-1280-479A-8230-E27DC50E9B90}"_guid;

    template<class T> T& Obj(std::unique_ptr<T> obiekt) {
        T& wynik = *obiekt;
        Przejmij({obiekt.release(), [](void* adres) { delete static_cast<T*>(adres); }});
        return wynik;
    }
    virtual void* AutoFreeObj() const = 0;
    virtual void ClearAutoFreeObj() = 0;  // the caller owns the object from now on

protected:
    using TDowolnyObiekt = std::unique_ptr<void, void (*)(void*)>;
    virtual void Przejmij(TDowolnyObiekt obiekt) = 0;
};
TRef<IAutoFree> UtworzAutoFree();

// Several threads may use it. The objects go in the opposite order of their coming.
class IAutoFreePool : public virtual IInterface {
public:
    static constexpr QUuid IID = "{25C55F6F-30FD-41FA-865D-2184A388BBBE}"_guid;

    // `zmienna` must be empty. It is a member of the pool's owner, so the two end together.
    template<class T> T& Add(T*& zmienna, std::unique_ptr<std::type_identity_t<T>> obiekt) {
        if (zmienna) ZglosBlad(u"TAutoFreePool: obiekt jest już zainicjowany!"_s);
        const TRef<IAutoFree> straznik = UtworzAutoFree();
        T& wynik = straznik->Obj(std::move(obiekt));
        Dodaj(straznik);
        zmienna = &wynik;
        return wynik;
    }
    // Empties the variable, too.
    template<class T> void FreeAutoFreeObject(T*& zmienna) {
        if (!zmienna) return;
        const TRef<IAutoFree> straznik = Wyjmij(zmienna);
        zmienna = nullptr;
    }
    virtual void ClearAutoFreeObjects() = 0;

protected:
    virtual void Dodaj(TRef<IAutoFree> straznik) = 0;
    virtual TRef<IAutoFree> Wyjmij(const void* obiekt) = 0;
};

// Makes the owner's pool when it is asked for first.
IAutoFreePool& PobierzPuleAutoFree(TRef<IAutoFreePool>& pula);
