// The platform of a plug-in that works on the suite's database. It takes the host's pool of databases or makes its
// own, brings the plug-in's tables up to date, and gives each context its database.
#pragma once

#include "platform/bases/platform_handling.h"
#include "platform/bases/plugin_platform.h"
#include "platform/database_part.h"

class QLockFile;
class TOpcjeLogowBazy;
class TQVUniSQLMonitor;

class TPlatformaPluginuDB : public TPlatformaPluginu, public IQVPlatformaPluginuDB, public IQVDostepEx {
public:
    explicit TPlatformaPluginuDB(const TTworzenie& tworzenie);
    ~TPlatformaPluginuDB() override;

    TRef<IQVDatabase> DajBazeDanych(const QString& nazwa) override;  // an empty name means the default one; or none
    TDateTime DajBiezacyCzas() override;                             // of the server, if there is one
    bool UzywaPuliBazDanychAplikacji() const override { return false; }
    const TQVUniSQLMonitor* UniSQLMonitor() const { return FUniSQLMonitor.get(); }

protected:
    void RejestrujMaski() override;
    int ObsluzWiad(const TWiadomosc& wiadomosc) override;
    void PoKoncuPracy() override;
    bool PrzygotujPlatforme() override;
    bool SprawdzModul() override { return SprawdzSchematyBazy() && TPlatformaPluginu::SprawdzModul(); }
    void ZamknijPlatforme() override;
    void ZamknijDlaPoprzedniego() override;
    TRef<IInterface> DajInterfejsWlasny(const TOpisInterfejsu& opis, const QString& ident) override;
    bool PrzygotujInstancje(IInterface& instancja, const QUuid& iid, const QString& ident) override;

    virtual TKlasaObslugiPlatformy DajKlaseObslugiPlatformy() const = 0;
    virtual bool BazaDanychWymagana() const { return true; }
    virtual bool PonawiajRejestracjeBazy() const { return false; }  // after the user has edited the configuration
    virtual QString DajNazweBazyDanych() const;
    virtual bool RejestrujBazyDanych(IQVDatabasePool& pula);  // in a pool of its own
    virtual void WczytajOpcjeLogowania(TOpcjeLogowBazy& opcje);
    virtual bool SprawdzSchematyBazy();

private:
    bool UtworzWlasnaPule();
    bool RejestrujBazeDomyslna(IQVDatabasePool& pula);
    void UstawIdentPuli(IQVDatabasePool& pula);
    QString ZajmijIdent(const QString& ident, IQVDatabasePool& pula);
    TRef<IQVDatabasePool> PulaBazDanych() const;
    void UstawPuleBazDanych(TRef<IQVDatabasePool> pula);

    TObslugaPlatformyPluginu* FObslugaPlatformy = nullptr;
    std::unique_ptr<TQVUniSQLMonitor> FUniSQLMonitor;
    std::unique_ptr<QLockFile> FPlikIdentu;  // with a pool of its own

    mutable std::mutex FSekcjaPuliBaz;
    TRef<IQVDatabasePool> FPulaBazDanych;
    std::atomic<bool> FPulaHosta = false;
};
