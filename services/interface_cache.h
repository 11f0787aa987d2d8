// Interfaces that an object has found and keeps. For one thread at a time.
#pragma once

#include "services/interfaces/access.h"
#include <map>

// An interface and the identifier of its provider.
struct TKluczInterfejsu {
    QUuid IID;
    QString Ident;

    // In the order of the GUIDs' texts, without making them.
    bool operator<(const TKluczInterfejsu& inny) const;
};

QString GUIDJakoTekst(const QUuid& guid);  // "{0123ABCD-…}"

class TListaCacheInterfejsow {
public:
    // What is not kept yet is looked for on behalf of the object.
    TRef<IInterface> DajInterfejs(const TOpisInterfejsu& opis, IInterface* obiekt, const QString& ident);
    bool JestInterfejs(const TOpisInterfejsu& opis, IInterface* obiekt, const QString& ident) const;
    void Oproznij();

private:
    std::map<TKluczInterfejsu, TRef<IInterface>> FInstancje;
};
