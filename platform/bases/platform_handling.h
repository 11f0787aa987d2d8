// What the database platform needs of its edition: the pool of databases and the class of the login options.
#pragma once

#include "base/component/component.h"
#include "base/core/interfaces.h"
#include <functional>

class IQVDatabasePool;
class TKlasa;

// Stands in the class kernel for as long as it lives.
class TObslugaPlatformyPluginu : public TComponent, public TNieliczony {
public:
    using TComponent::TComponent;
    using TRejestracjaBaz = std::function<bool(IQVDatabasePool& pula)>;

    // Answers what `rejestruj` does for the new pool. A pool that is there already is an error.
    virtual bool TworzPuleBazDanych(TRef<IQVDatabasePool>& pula, const TRejestracjaBaz& rejestruj) = 0;
    virtual const TKlasa& DajKlaseOpcjeLogow() const = 0;

protected:
    void AfterConstruction() override;
    void BeforeDestruction() override;
};

// SQL Server, and the embedded database that stands in for it.
class TObslugaPlatformyPluginuMS : public TObslugaPlatformyPluginu {
public:
    using TObslugaPlatformyPluginu::TObslugaPlatformyPluginu;

    bool TworzPuleBazDanych(TRef<IQVDatabasePool>& pula, const TRejestracjaBaz& rejestruj) override;
    const TKlasa& DajKlaseOpcjeLogow() const override;
};

// return KlasaObslugiPlatformy<TObslugaPlatformyPluginuMS>;
using TKlasaObslugiPlatformy = TObslugaPlatformyPluginu& (*)(TComponent& owner);
template<class T> TObslugaPlatformyPluginu& KlasaObslugiPlatformy(TComponent& owner) { return Nowy<T>(&owner); }
