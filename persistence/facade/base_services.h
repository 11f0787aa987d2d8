// What every service needs of its surroundings: a database, the message centre, the task thread and the time.
#pragma once

#include "persistence/contexts/listener.h"
#include "persistence/contexts/operations.h"

class IWatekZadan;
class TNakladkaObiekt;
class TPole;

class IQVUslugiBazowe : public virtual IQVDostep {
public:
    static constexpr QUuid IID = "{BB098317-409A-4243-A72E-D610F8E18B85}"_guid;
    virtual bool WykonajMetode(const QString& nazwa, TWartosciSQL parametry = {}) = 0;
    virtual TDateTime DajBiezacyCzas() = 0;
};

class TQVUslugiBazowe : public TObiektPlatformyRC, public virtual IQVUslugiBazowe, public IQVIdentyfikacja {
public:
    explicit TQVUslugiBazowe(IInterface* owner = nullptr);
    ~TQVUslugiBazowe() override;
    static constexpr TRodzinaKlasy Rodzina = TRodzinaKlasy::Uslugi;

    QString GetIdentyfikacja() const override { return FIdent; }
    void SetIdentyfikacja(const QString& identyfikacja) override { FIdent = identyfikacja; }

    // Each may be none. The last two are kept until the service goes back to the pool.
    virtual TRef<IQVDatabase> DajBaze(const QString& nazwa = {}) { return DajInterfejs<IQVDatabase>(nazwa); }
    virtual TRef<ICentrumWiad> DajCentrumWiad();
    virtual TRef<IWatekZadan> DajWatekZadan();

    bool WykonajMetode(const QString&, TWartosciSQL = {}) override { return false; }
    TDateTime DajBiezacyCzas() override;  // of the database, else of the time service, else of this machine
    virtual TDateTime DajBiezacaDate() { return DajBiezacyCzas().Data(); }

    std::unique_ptr<TPole> QVCreateObject(const TKlasa& klasa);  // its parent in name leads back to this service

protected:
    void OddajDoPuli() override;

private:
    template<class I> TRef<I> DajZachowany(TRef<I>& zachowany);

    QString FIdent;
    TRef<TNakladkaObiekt> FNakladkaObiekt;
    TRef<ICentrumWiad> FCentrumWiad;
    TRef<IWatekZadan> FWatekZadan;
};

// May listen to the message centre: see TZeSluchaczem.
class TQVUslugiCW : public TQVUslugiBazowe, public TWlascicielObslugiCW {
public:
    using TQVUslugiBazowe::TQVUslugiBazowe;
    QString DajIdentSluchacza() const override { return IdentSluchaczaOwnera(Owner()); }
    virtual QUuid DajIGUIDIntSluchaczaSingleton() const { return {}; }
};
