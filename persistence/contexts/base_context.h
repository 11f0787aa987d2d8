// The bases of contexts: one without a database, one that may listen to the host, and one that runs SQL of its own.
#pragma once

#include "db/transaction.h"
#include "persistence/contexts/listener.h"
#include "persistence/contexts/operations.h"
#include "persistence/sql/sql_query.h"

class TQVKontekstBazowy : public TObiektPlatformyRC,
                          public virtual IQVKontekstBazowy,
                          public virtual IQVBlokadyZasobow,
                          public IQVIdentyfikacja {
public:
    using TObiektPlatformyRC::TObiektPlatformyRC;
    static constexpr TRodzinaKlasy Rodzina = TRodzinaKlasy::Kontekst;

    QString DajIdentKontekstu() const final { return IdentKontekstu(); }
    QString GetIdentyfikacja() const override { return FIdent; }
    void SetIdentyfikacja(const QString& identyfikacja) override { FIdent = identyfikacja; }
    virtual TRef<ICentrumWiad> DajCentrumWiad();

    TRef<IQVDBConnection> DajTransakcje(
        TPolaczenieLubNic = {}, TQVTransIsolationLevel = QVTILReadCommited, bool = false) override {
        return {};
    }
    TDateTime DajBiezacyCzas() override { return Now(); }
    virtual TDateTime DajBiezacaDate() { return DajBiezacyCzas().Data(); }

    // The lock of an identifier is named like "Zorvan_12". Without a database nothing can be locked.
    bool ZablokujZasob(int id) override { return ZablokujZasob(IdentBlokady(id)); }
    void OdblokujZasob(int id) override { OdblokujZasob(IdentBlokady(id)); }
    bool Zablokowano(int id) override { return Zablokowano(IdentBlokady(id)); }
    bool ZablokujZasob(const QString&) override { return false; }
    void OdblokujZasob(const QString&) override {}
    bool Zablokowano(const QString&) override { return false; }
    bool ZablokujZasoby(const TPoleIntList&) override { return false; }
    void OdblokujZasoby(const TPoleIntList&) override {}

protected:
    virtual QString IdentKontekstu() const = 0;
    QString IdentBlokady(int id) const { return IdentKontekstu() + u'_' + QString::number(id); }
    void OddajDoPuli() override;

private:
    QString FIdent;
    TRef<ICentrumWiad> FCentrumWiad;
};

class TQVKontekstCW : public TQVKontekstBazowy, public TWlascicielObslugiCW {
public:
    using TQVKontekstBazowy::TQVKontekstBazowy;
    QString DajIdentSluchacza() const override { return IdentSluchaczaOwnera(Owner()); }
};

// Gets its database from whoever makes it, before the first operation.
class TQVKontekstBazowyDB : public TQVKontekstCW, public IQVKontekstBazowyEx {
public:
    using TQVKontekstCW::TQVKontekstCW;

    TRef<IQVDatabase> DajBazeDanych() override { return FBazaDanych; }
    void UstawBazeDanych(const TRef<IQVDatabase>& baza) override;
    bool PolaczenieTejBazy(TPolaczenieLubNic polaczenie) override;
    TTrybRelacjiMasterDetail GetTrybRelacjiMasterDetail() const override { return FTrybRelacjiMasterDetail; }
    void SetTrybRelacjiMasterDetail(TTrybRelacjiMasterDetail tryb) override { FTrybRelacjiMasterDetail = tryb; }

    TRef<IQVDBConnection> DajTransakcje(TPolaczenieLubNic transakcja = {},
        TQVTransIsolationLevel poziomIzolacji = QVTILReadCommited, bool startujTransakcje = false) override;
    TTransakcja NowyPoziom(TPolaczenieLubNic transakcja = {}) { return TTransakcja(DajTransakcje(transakcja)); }
    TDateTime DajBiezacyCzas() override { return Baza().GetServerDateTime(); }

    using TQVKontekstCW::OdblokujZasob;
    using TQVKontekstCW::Zablokowano;
    using TQVKontekstCW::ZablokujZasob;
    bool ZablokujZasob(const QString& identBlokady) override { return Baza().AcquireLock(identBlokady); }
    void OdblokujZasob(const QString& identBlokady) override { Baza().ReleaseLock(identBlokady); }
    bool Zablokowano(const QString& identBlokady) override { return Baza().LockExists(identBlokady); }
    bool ZablokujZasoby(const TPoleIntList& listaID) override;
    void OdblokujZasoby(const TPoleIntList& listaID) override;

    // ---- SQL of the context's own. Without a connection each runs in a transaction of its own.
    int WykonajSQL(const QString& sql, TWartosciSQL wartosci = {}, TPolaczenieLubNic transakcja = {});  // the rows
    TRef<IQVDataSetRO> OtworzSQL(const QString& sql, TWartosciSQL wartosci = {}, TPolaczenieLubNic transakcja = {});
    int WstawRekord(const QString& tabela, const QString& pola, TPolaczenieLubNic transakcja, TWartosciSQL wartosci,
        const QString& polePK);  // the new key
    virtual TRef<IQVParamsSQLRO> WykonajProcedure(const QString& nazwa, TWartosciSQL wartosci = {},
        int timeout = BezLimituCzasu, TPolaczenieLubNic transakcja = {});
    TRef<ISQLWgBazy> DajSQLWgBazy() { return Baza().GetSQLDialect(); }

    // A new query, or the context's own one cleared.
    virtual TRef<IGenZapytSQL> DajGenZapytSQL(TQVDaneFiltraBazowe* filtr, bool nowe, bool doOdczytu);

protected:
    IQVDatabase& Baza();  // an error without one
    void OdblokujMimoBledow(const std::vector<int>& identyfikatory) noexcept;

private:
    TRef<IGenZapytSQL> FGenZapytSQL;
    TRef<IQVDatabase> FBazaDanych;
    TTrybRelacjiMasterDetail FTrybRelacjiMasterDetail = ttrBezRelacji;
};
