// What the repositories know of a class before there is an object of it: `KlasaUslugi<TKursy>`.
#pragma once

#include "base/core/type_names.h"
#include "services/interfaces/pooled.h"
#include <QStringList>

// Each family's base class names its family in a constant `Rodzina`.
enum class TRodzinaKlasy { Inna, Uslugi, Kontekst };

// There is one for a class, so their addresses can be compared.
struct TKlasaUslugi {
    const std::type_info* Typ = nullptr;
    TRef<IInterface> (*Utworz)(IInterface* owner) = nullptr;
    TTypInstancjiInt MaxTypInstancji = tiSingleCall;
    TRodzinaKlasy Rodzina = TRodzinaKlasy::Inna;
    QStringList (*MaskiWiad)() = nullptr;  // of a listener of the message centre, which has a static function so named

    QString Nazwa() const { return NazwaTypu(*Typ); }
};

template<std::derived_from<TLiczony> T> constexpr TKlasaUslugi OpiszKlaseUslugi() {
    constexpr bool maOwnera = requires(T & obiekt) { obiekt.Owner(); };
    static_assert(!maOwnera || std::constructible_from<T, IInterface*>, "its constructor must take the owner");
    TKlasaUslugi klasa{&typeid(T), [](IInterface* owner) -> TRef<IInterface> {
                           if constexpr (std::constructible_from<T, IInterface*>)
                               return Utworz<T>(owner);
                           else
                               return Utworz<T>();
                       }};
    if constexpr (requires { T::MaxTypInstancji; }) klasa.MaxTypInstancji = T::MaxTypInstancji;
    if constexpr (requires { T::Rodzina; }) klasa.Rodzina = T::Rodzina;
    if constexpr (requires { T::MaskiWiad(); }) klasa.MaskiWiad = &T::MaskiWiad;
    return klasa;
}

template<class T> inline constexpr TKlasaUslugi KlasaUslugi = OpiszKlaseUslugi<T>();
