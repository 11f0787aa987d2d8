// Events: `TZdarzenie<void(int)> OnZmiana;` holds a method of an object or a closure, or nothing.
#pragma once

#include "base/core/errors.h"
#include "base/core/values.h"
#include <memory>

template<auto METODA, class T> struct TMetoda { T* Obiekt; };

// OnZmiana = Metoda<&TOkno::Odswiez>(this);
template<auto METODA, class T> TMetoda<METODA, T> Metoda(T* obiekt) { return {obiekt}; }

template<class TSygnatura> class TZdarzenie;

template<class TWynik, class... TArgumenty> class TZdarzenie<TWynik(TArgumenty...)> {
public:
    TZdarzenie() = default;
    template<auto METODA, class T> TZdarzenie(TMetoda<METODA, T> metoda) : FObiekt(metoda.Obiekt) {
        FKod = [](void* obiekt, TArgumenty... argumenty) -> TWynik {
            return (static_cast<T*>(obiekt)->*METODA)(std::forward<TArgumenty>(argumenty)...);
        };
    }
    template<std::invocable<TArgumenty...> TFun>
    TZdarzenie(TFun funkcja) : FDomkniecie(std::make_shared<TFun>(std::move(funkcja))) {
        FObiekt = FDomkniecie.get();
        FKod = [](void* obiekt, TArgumenty... argumenty) -> TWynik {
            return (*static_cast<TFun*>(obiekt))(std::forward<TArgumenty>(argumenty)...);
        };
    }

    explicit operator bool() const { return FKod; }
    bool operator==(const TZdarzenie&) const = default;  // the same method of the same object, or the same closure
    const void* AdresKodu() const { return reinterpret_cast<const void*>(FKod); }  // for diagnostics

    TWynik operator()(TArgumenty... argumenty) const {
        if (!FKod) ZglosBlad(u"zdarzenie bez obsługi"_s);
        const TZdarzenie trzymane = *this;  // what runs may replace this event
        return trzymane.FKod(trzymane.FObiekt, std::forward<TArgumenty>(argumenty)...);
    }

private:
    void* FObiekt = nullptr;
    TWynik (*FKod)(void*, TArgumenty...) = nullptr;
    std::shared_ptr<void> FDomkniecie;
};

// Takes the handler off for a scope.
template<class T> class TBezZdarzenia {
public:
    explicit TBezZdarzenia(T& zdarzenie) : FZdarzenie(zdarzenie), FPoprzednie(std::exchange(zdarzenie, T())) {}
    ~TBezZdarzenia() { FZdarzenie = std::move(FPoprzednie); }
    Q_DISABLE_COPY(TBezZdarzenia)

private:
    T& FZdarzenie;
    T FPoprzednie;
};
