// The one order in which interfaces are looked for on behalf of an object, which may be none:
// the object itself, its own IQVDostep, the default access, the class kernel.
#pragma once

#include "services/interfaces/access.h"

// The platform puts itself here for as long as it lives.
void UstawDostepDomyslny(TRef<IQVDostep> dostep);
TRef<IQVDostep> DostepDomyslny();

TRef<IInterface> DajInterfejsObiektu(const TOpisInterfejsu& opis, IInterface* obiekt, const QString& ident);
bool JestInterfejsObiektu(const TOpisInterfejsu& opis, IInterface* obiekt, const QString& ident);

template<class I> TRef<I> DajInterfejsObiektu(IInterface* obiekt, const QString& ident = {}) {
    return JakoInterfejs<I>(DajInterfejsObiektu(OpisInterfejsu<I>, obiekt, TObslugaInterfejsow::DajIdent<I>(ident)));
}
template<class I> bool JestInterfejsObiektu(IInterface* obiekt, const QString& ident = {}) {
    return JestInterfejsObiektu(OpisInterfejsu<I>, obiekt, TObslugaInterfejsow::DajIdent<I>(ident));
}
template<class I> bool DajInterfejsObiektuGdyBrak(TRef<I>& interfejs, IInterface* obiekt, const QString& ident = {}) {
    if (!interfejs) interfejs = DajInterfejsObiektu<I>(obiekt, ident);
    return bool(interfejs);
}
template<class I>
TRef<I> DajInterfejsWymagany(IInterface* obiekt, const QString& wzorBledu = {}, const QString& ident = {}) {
    return InterfejsLubBlad(DajInterfejsObiektu<I>(obiekt, ident), wzorBledu);
}

// For code that may have no access at hand: TQVDostep::DajLubBlad<IUstawWspolne>(). If `dostep` is given, only that one
// is asked.
class TQVDostep {
public:
    template<class I> static TRef<I> Daj(IQVDostepBazowy* dostep = nullptr, const QString& ident = {}) {
        return dostep ? dostep->DajInterfejs<I>(ident) : DajInterfejsObiektu<I>(nullptr, ident);
    }
    template<class I> static TRef<I> DajLubBlad(IQVDostepBazowy* dostep = nullptr, const QString& ident = {}) {
        return InterfejsLubBlad(Daj<I>(dostep, ident));
    }
};

// The object's own configuration, else that of the default access, else none.
TObiekt* DajKonfigProgDla(IInterface* obiekt);
TObiekt* DajKonfigUzytDla(IInterface* obiekt);

TDateTime DajDateZSerweraCzasu(bool wymagany = false);  // without a server an error, or this machine's date
