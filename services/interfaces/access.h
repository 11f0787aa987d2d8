// How any object of the plug-in gets at interfaces, at the configurations and at the time:
//     if (const auto konfig = obiekt.DajInterfejs<IKonfigProgramu>()) …
// An identifier tells apart the providers of one interface, such as databases; empty is the default one.
#pragma once

#include "base/core/date_time.h"
#include "base/core/errors.h"
#include "base/core/type_names.h"
#include "base/core/values.h"

class IQVDatabase;
class TObiekt;

// All instances of a template of interfaces share one GUID, so their names travel in the identifier.
template<class I> constexpr bool InterfejsGeneryczny = false;
template<template<class...> class I, class... T> inline constexpr bool InterfejsGeneryczny<I<T...>> = true;

class TObslugaInterfejsow {
public:
    struct TIdent {
        QString NazwaGeneryczna;
        QString Ident;
    };

    static QString KodujIdentGeneryczny(const QString& nazwa, const QString& ident);  // "IRejestr<TFaktura>|ident"
    static TIdent DekodujIdent(const QString& ident);

    // The identifier under which I is asked for.
    template<class I> static QString DajIdent(const QString& ident) {
        if constexpr (InterfejsGeneryczny<I>) {
            static const QString nazwa = NazwaTypu(typeid(I));
            return ident.isEmpty() ? nazwa : KodujIdentGeneryczny(nazwa, ident);
        }
        return ident;
    }
};

template<class I> TRef<I> JakoInterfejs(const TRef<IInterface>& obiekt) { return dynamic_cast<I*>(obiekt.Wsk()); }

template<class I> TRef<I> InterfejsLubBlad(TRef<I> interfejs, const QString& wzorBledu = {}) {
    if (!interfejs) ZglosBrakInterfejsu(I::IID, wzorBledu);
    return interfejs;
}

class IQVDostepBazowy : public virtual IInterface {
public:
    static constexpr QUuid IID = "{09C067A4-FB6A-41B6-A948-C3AFFD9A721E}"_guid;

    template<class I> TRef<I> DajInterfejs(const QString& ident = {}) {
        return JakoInterfejs<I>(DajInterfejsWgOpisu(OpisInterfejsu<I>, TObslugaInterfejsow::DajIdent<I>(ident)));
    }
    template<class I> bool DajInterfejsGdyBrak(TRef<I>& interfejs, const QString& ident = {}) {
        if (!interfejs) interfejs = DajInterfejs<I>(ident);
        return bool(interfejs);
    }
    template<class I> TRef<I> DajInterfejsLubBlad(const QString& wzorBledu = {}, const QString& ident = {}) {
        return InterfejsLubBlad(DajInterfejs<I>(ident), wzorBledu);
    }
    template<class I> bool JestInterfejs(const QString& ident = {}) {
        return JestInterfejsWgOpisu(OpisInterfejsu<I>, TObslugaInterfejsow::DajIdent<I>(ident));
    }

    // What a provider writes. Named apart, or they would hide the templates in its class.
    virtual TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) = 0;
    virtual bool JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) = 0;  // makes no object
};

class IQVDostep : public virtual IQVDostepBazowy {
public:
    static constexpr QUuid IID = "{7B63D20F-74FF-48D4-9D87-E039E1EF34EE}"_guid;
    virtual TObiekt* DajKonfigProg() = 0;  // or none, as is the next one
    virtual TObiekt* DajKonfigUzyt() = 0;
};

class IQVDostepEx : public virtual IQVDostep {
public:
    static constexpr QUuid IID = "{8F0B6C4A-0402-41A9-9A08-5459B67B5FC5}"_guid;
    virtual TRef<IQVDatabase> DajBazeDanych(const QString& nazwa) = 0;
};

class ISerwerCzasu : public virtual IInterface {
public:
    static constexpr QUuid IID = "{0656F4F9-6CC8-483E-B9EB-26F3F67D3D18}"_guid;
    virtual TDateTime DajBiezacyCzas() = 0;
    virtual TDateTime DajBiezacaDate() = 0;
};
