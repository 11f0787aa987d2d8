// One open database session, whatever the server. The pool makes it; callers see it as IQVDatabase.
#pragma once

#include "db/interface_list.h"
#include "db/interfaces.h"
#include "db/sessions/surroundings.h"

struct TWzorzecTablicy;

// What a pool gives each of its databases.
struct TZasobyPuliBaz {
    IQVDatabasePool* Pula = nullptr;
    std::shared_ptr<TQVDBConnectionPool> Polaczenia;
    TRef<ISQLWgBazy> Dialekt;
    TOtoczenieBaz Otoczenie;
};

class TdtmQVDatabase : public IQVDatabaseEx,
                       public IQVDatabaseStructure,
                       public IQVDatabaseStatistics,
                       public TLiczony {
public:
    ~TdtmQVDatabase() override;

    // ---- For the pool.
    // Connects at the first call, then brings the schema up to date. Failures are shown or logged.
    bool OtworzTabliceBazy(const TOpcjeLogowBazy& opcje, const QString& sesja, bool tworzBaze, bool komunikaty,
        bool naprawa, IQVDBSchema* schema);
    void OdlaczOdPuli();  // the pool ends: whoever still holds this database gets no more locks
    int NrRejestracji = 0;

    // ---- For the upgrade of a schema.
    virtual bool RestructureTable(const TWzorzecTablicy& wzorzec, bool naprawa, IQVDBSchema& schema) = 0;
    virtual bool CreateRecordVersionTrigger(const QString& tablica, const QString& poleKlucza) = 0;
    bool PokazujKom() const { return FPokazujKom; }
    void Komunikat(QStringView wzor, TStale dane) const;  // shown, or only logged
    IQVDatabasePool& Pula() const;

    // ---- IQVDatabase and IQVDatabaseEx.
    bool UpdateSchema(IQVDBSchema& schema, bool naprawa, bool komunikaty) override;
    int GetSchemaVersion(const QString& modul) override;

    TRef<IQVDBConnection> GetDBConnection(int timeout = BezLimituCzasu, bool autoRelease = true) override;
    TRef<IQVDBConnection> GetDBConnectionSP(int timeout = BezLimituCzasu, bool autoRelease = true) override;
    void ReleaseDBConnection(TRef<IQVDBConnection>& polaczenie, bool zabij) override;
    QString RegisterConnection(const TRef<IQVDBConnection>& polaczenie) override;
    bool UnregisterConnection(const QString& id) override;
    TRef<IQVDBConnection> GetRegisteredConnection(const QString& id) override;

    QString GetSessionName() const override { return FSessionName; }
    void GetLoginOptions(TOpcjeLogowBazy& cel) const override;
    TQVDBProperties GetDBProperties() const override { return FQVDBProperties; }
    int GetDBId() const override { return FDBId; }
    TRef<ISQLWgBazy> GetSQLDialect() const override { return FDialekt; }
    QString BuildInsertReturningIdSQL(const QString& tabela, const QString& pola, const QString& poleId) override;

    TRef<IQVSQL> CreateSQL(TPolaczenieLubNic polaczenie) override;
    TRef<IQVStoredProc> CreateStoredProc(TPolaczenieLubNic polaczenie) override;
    TRef<IQVDataSetROEx> CreateDataSetRO(TPolaczenieLubNic polaczenie) override;
    int ExecSQL(const QString& sql, TWartosciSQL wartosci = {}, int timeout = BezLimituCzasu,
        TPolaczenieLubNic polaczenie = {}) override;
    int ExecSQLInList(const QString& poczatekSQL, TWartosciSQL wartosci, int timeout, TPolaczenieLubNic polaczenie,
        int ileNaRaz, const QStringList& lista, const QString& pole) override;
    int TryExecSQLQuery(const QString& sql, TWartosciSQL wartosci, int timeout, TPolaczenieLubNic polaczenie,
        int minPrzerwaMs, int ileProb) override;
    void InsertRecordEx(const QString& tabela, const QString& pola, int timeout, TPolaczenieLubNic polaczenie,
        TWartosciSQL wartosci, const QString& poleId) override;
    int InsertReturningIdEx(const QString& tabela, const QString& pola, int timeout, TPolaczenieLubNic polaczenie,
        TWartosciSQL wartosci, const QString& poleId) override;
    TRef<IQVDataSetRO> OpenSQL(const QString& sql, TWartosciSQL wartosci = {}, int timeout = BezLimituCzasu,
        bool tylkoNaprzod = true, int ileWierszy = WszystkieWiersze, TPolaczenieLubNic polaczenie = {}) override;
    TRef<IQVParamsSQLRO> ExecStoredProc(
        const QString& nazwa, TWartosciSQL wartosci, int timeout, TPolaczenieLubNic polaczenie) override;
    TDateTime GetServerDateTime(TPolaczenieLubNic polaczenie) override;

    bool AcquireLock(const QString& idBlokady, const QString& sesja) override;
    void ReleaseLock(const QString& idBlokady, const QString& sesja) override;
    bool LockExists(const QString& idBlokady, const QString& sesja) override;

    bool ObjectFilterUDFExists() override { return false; }
    TRef<IQVDatabaseStructure> GetStructure() override { return this; }
    TRef<IQVDatabaseStatistics> GetStatistics() override { return this; }
    TdtmQVDatabase& GetDatabaseObject() override { return *this; }
    TQVDBConnectionPool& GetConnectionPool() override { return *FDBConnPool; }

    // ---- IQVDatabaseStructure.
    bool TableExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    bool ViewExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    bool ProcedureExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    bool FunctionExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    bool TriggerExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    bool TableIsEmpty(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    TWynikUsuniecia DropTable(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    TWynikUsuniecia DropView(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    TWynikUsuniecia DropProcedure(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    TWynikUsuniecia DropFunction(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    TWynikUsuniecia DropTrigger(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    bool SequenceExists(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    void CreateSequence(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    TWynikUsuniecia DropSequence(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;
    int NextSequenceValue(TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout) override;

    // ---- IQVDatabaseStatistics.
    qint64 FreeSpaceMB() override { return TdtmQVDatabase::FreeSpaceMBFor(*FOpcjeLogow); }
    qint64 FreeSpaceMBFor(const TOpcjeLogowBazy& opcje) override;
    qint64 DatabaseSizeMB() override { return -1; }
    qint64 DatabaseSizeMBFor(const TOpcjeLogowBazy&) override { return -1; }

protected:
    TdtmQVDatabase(const TZasobyPuliBaz& zasoby, const TPolaczenieBazy& wzorzecPolaczen);

    virtual void CloseDatabase() = 0;
    virtual bool SameLoginOptions(const TOpcjeLogowBazy& jedne, const TOpcjeLogowBazy& drugie) const = 0;
    virtual TWynikOtwarciaBazy ConnectDatabase(TOpcjeLogowBazy& opcje, TTworzenieBazy tworzenie) = 0;
    virtual void SetSessionName(const QString& sesja) { FSessionName = sesja; }

    const TOtoczenieBaz FOtoczenie;
    TQVDBProperties FQVDBProperties;

private:
    bool Polacz(const TOpcjeLogowBazy& opcje, const QString& sesja, bool tworzBaze, const QString& opisBledu);
    void PonawiajPolaczenie(TOpcjeLogowBazy& opcje, TTworzenieBazy tworzenie, const QString& opisBledu);
    bool AktualizujScheme(IQVDBSchema& schema, bool naprawa);
    bool AktualizujWersjonator(bool naprawa);

    void SprawdzZapis() const;
    TRef<IQVDBConnection> NowePolaczenie(int timeout, bool autoRelease, bool savepoints);
    template<class TPraca> auto NaPolaczeniu(int timeout, TPolaczenieLubNic polaczenie, TPraca praca);
    bool DajeWiersz(const QString& sql, TPolaczenieLubNic polaczenie, int timeout);
    TWynikUsuniecia Usun(QStringView rodzaj, TNazwa nazwa, TPolaczenieLubNic polaczenie, int timeout);
    QString SesjaBlokad(const QString& sesja) const;

    std::atomic<IQVDatabasePool*> FQVDatabasePool;
    const std::shared_ptr<TQVDBConnectionPool> FDBConnPool;
    const TRef<ISQLWgBazy> FDialekt;
    const TPolaczenieBazy& FDBConnTemplate;
    TQVListaInterfejsow FListaPolaczen;

    // These are settled by the first opening, before anybody else has the database.
    std::unique_ptr<TOpcjeLogowBazy> FOpcjePodane;  // the store of server logins may have changed their password
    std::unique_ptr<TOpcjeLogowBazy> FOpcjeLogow;
    QString FSessionName;
    int FDBId = -1;
    bool FTylkoDoOdczytu = false;
    bool FBylaOtwartaBaza = false;

    std::recursive_mutex FSekcjaOtwarciaBazy;  // for all below; the steps of a schema come back here
    bool FPokazujKom = false;
    bool FBylaRestrWersjonatora = false;
    qint64 FOstOdczytCzasu = 0;
    TDateTime FOstCzasBazy;
};
