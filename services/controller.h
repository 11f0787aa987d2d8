// Tells its listeners of named operations. They may register and unregister while they are being told.
#pragma once

#include "base/core/events.h"
#include <mutex>

class IKontrolowany : public virtual IInterface {
public:
    static constexpr QUuid IID = "{B95ADCD1-201C-4E84-AF2E-B853D50CE08E}"_guid;
    virtual void Operacja(const QString& ident) = 0;
    virtual void OdepnijKontroler() = 0;  // the controller is going away
};

class IKontroler : public IKontrolowany {
public:
    static constexpr QUuid IID = "{505D9911-B716-4491-85C3-C87AE8355DBF}"_guid;
    virtual void Rejestruj(IKontrolowany& sluchacz) = 0;  // once, however often it is asked; holds a reference
    virtual void Wyrejestruj(IKontrolowany& sluchacz) = 0;
};

class TKontroler final : public TLiczony, public IKontroler {
public:
    ~TKontroler() override;

    void Rejestruj(IKontrolowany& sluchacz) override;
    void Wyrejestruj(IKontrolowany& sluchacz) override;
    void Operacja(const QString& ident) override;
    void OdepnijKontroler() override;
    void Zakoncz();  // OdepnijKontroler for the last time: nobody is registered afterwards

    TZdarzenie<void(const QString& ident, bool& anuluj)> PrzedOperacja;

private:
    using TSluchacze = std::vector<TRef<IKontrolowany>>;
    TSluchacze Sluchacze() const;

    mutable std::mutex FZamek;
    TSluchacze FLista;
};
