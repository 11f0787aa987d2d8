// What the rest of the program sees of databases: the pool of sessions, a database, connections with their
// transactions, statements, results and the dialect of SQL.
//
//     TTransakcja transakcja(baza->GetDBConnection());  // db/transaction.h
//     baza->ExecSQL(u"insert into Towary (Kod) values (:0)"_s, {kod}, BezLimituCzasu, transakcja.Polaczenie());
//     transakcja.Commit();
//     const auto towary = baza->OpenSQL(u"select Kod from Towary where Kod<>:0"_s, {u"A"});
//     for (; !towary->JestKoniec(); towary->Nastepny()) kody += towary->PoleONazwie(u"Kod").AsString();
#pragma once

#include "db/driver/provider.h"
#include <QStringList>
#include <functional>

class IQVDBSchema;
class IQVDataSetRO;
class IQVDatabaseEx;
class IQVStreamWriter;
class TMemoryStream;
class TOpcjeLogowBazy;
class TPolaczenieBazy;
class TQVDBConnection;
class TQVDBConnectionPool;
class TStream;
class TZapytanieBazy;
class TdtmQVDatabase;

enum TQVDBType : quint8 { QVDBFirebird, QVDBMSSQL, QVDBOracle, QVDBDB2, QVDBSybase, QVDBPostgreSQL, QVDBMySQL };
constexpr std::array<QStringView, 7> QVDBTypeNames = {
    u"Firebird", u"MSSQL", u"Oracle", u"DB2", u"Sybase", u"PostgreSQL", u"MySQL"};

struct TQVDBProperties {
    TQVDBType QVDBType = QVDBMSSQL;
    QString QVDBServerVersion;
    QString QVDBClientVersion;
};

constexpr int BezLimituCzasu = -1;  // time-outs are in seconds; only the pool of connections counts milliseconds
constexpr int WszystkieWiersze = -1;
constexpr QStringView SesjaDomyslna = u"QVDATABASE";
constexpr QStringView ParametrNowegoId = u"qvpgenid";  // brings back the identity that an insert has made

// Values for the parameters of a statement, such as {3, u"KodCN", ParamTypowanyMemo(opis)}. They meet the parameters
// in the order in which these first appear in the text, whatever their names. Lives as long as the call.
class TWartosciSQL : public std::span<const TVariant> {
public:
    TWartosciSQL() = default;
    TWartosciSQL(std::initializer_list<TVariant> wartosci) : span(std::data(wartosci), wartosci.size()) {}
    TWartosciSQL(const TArrayOfVariant& wartosci) : span(wartosci) {}
};

// ---- Connections

// All that connections and statements need of the database that made them.
class IQVDatabaseCore : public virtual IInterface {
public:
    virtual void RaiseDBError(const std::exception_ptr& blad) = 0;  // raises it as the program's own
};

// A pooled connection, for one thread at a time. Open and end its levels through TTransakcja (db/transaction.h).
class IQVDBConnection : public virtual IInterface {
public:
    static constexpr QUuid IID = "{3B8E60D7-8291-45EA-B6BB-71794A7F475C}"_guid;

    // A nested level keeps the isolation of the outermost; `checkLevel` makes asking for another one an error.
    virtual void StartTransaction(TQVTransIsolationLevel level = QVTILReadCommited, bool checkLevel = false) = 0;
    virtual void StartReadOnlyTransaction(
        TQVTransIsolationLevel level = QVTILReadCommited, bool checkLevel = false) = 0;
    virtual void Commit() = 0;
    virtual void Rollback() = 0;           // the first call after a nested Commit is for that level: it undoes nothing
    virtual void CancelTransaction() = 0;  // Rollback, when in a transaction
    virtual int IlePoziomow() const = 0;   // that are open
    bool InTransaction() const { return IlePoziomow() > 0; }
    virtual bool GetAutoRelease() const = 0;
    virtual TQVTransIsolationLevel GetIsolationLevel() const = 0;
    virtual bool GetReadOnly() const = 0;
    QString GetName() const { return {}; }
    TRef<IQVDBConnection> GetDBConnectionIntf() { return this; }

    // For the end of the outermost level. The answer is the place in the list.
    virtual int AddAfterCommitProc(std::function<void()> procedura) = 0;
    virtual int AddAfterRollbackProc(std::function<void()> procedura) = 0;
};

class IQVDBConnectionEx : public IQVDBConnection {
public:
    static constexpr QUuid IID = "{90F6017C-6B12-4C36-8B51-0CAE87D77390}"_guid;
    virtual TQVDBConnection& GetDBConnObj() const = 0;  // an error once it is given back
    virtual IQVDatabaseCore& GetDatabase() const = 0;
    IQVDatabaseEx* GetDatabaseEx() const;
    virtual void SetAutoRelease(bool autoRelease) = 0;
    virtual void OddajPolaczenie(bool zabij) noexcept = 0;  // with auto-release the end of this object does it
};

// ---- Parameters and statements

class IQVParamSQLRO : public virtual IInterface {
public:
    static constexpr QUuid IID = "{45DE8E28-596B-450E-B99C-87C768855207}"_guid;
    virtual bool AsBoolean() const = 0;
    virtual TDateTime AsDateTime() const = 0;
    virtual double AsFloat() const = 0;
    virtual Currency AsCurrency() const = 0;
    virtual qint64 AsLargeInt() const = 0;
    virtual int AsInteger() const = 0;
    virtual QString AsString() const = 0;
    virtual QString AsUTF8String() const = 0;
    virtual TVariant AsVariant() const = 0;
    virtual QByteArray AsBlob() const = 0;
    virtual QByteArray AsRawMemo() const = 0;
    virtual TTypPolaBazy DataType() const = 0;
    virtual QString ParamName() const = 0;
};

// Each kind of value has a place of its own: reading converts nothing. An empty memo or blob is sent as NULL.
class IQVParamSQL : public IQVParamSQLRO {
public:
    static constexpr QUuid IID = "{9BEA3853-165D-47E8-BB69-196AFA59BC06}"_guid;
    virtual TMemoryStream& BlobStream() = 0;  // from now on the value is what stands in this stream
    virtual QString AsMemo() const = 0;
    virtual bool IsSetAsBlob() const = 0;
    virtual TRef<IQVStreamWriter> AsStreamWriter() const = 0;
    virtual void SetAsBlob(const QByteArray& bajty) = 0;
    virtual void SetAsBoolean(bool wartosc) = 0;
    virtual void SetAsDateTime(TDateTime wartosc) = 0;
    virtual void SetAsFloat(double wartosc) = 0;
    virtual void SetAsCurrency(Currency wartosc) = 0;
    virtual void SetAsLargeInt(qint64 wartosc) = 0;
    virtual void SetAsInteger(int wartosc) = 0;
    virtual void SetAsString(const QString& tekst) = 0;  // for a column in Windows-1250
    virtual void SetAsMemo(const QString& tekst) = 0;    // for a Unicode column
    virtual void SetAsRawMemo(const QByteArray& bajty) = 0;
    virtual void SetAsUTF8String(const QString& tekst) = 0;  // its UTF-8 bytes, for an 8-bit column
    virtual void SetAsVariant(const TVariant& wartosc) = 0;
    virtual void SetAsStreamWriter(const TRef<IQVStreamWriter>& zapisywacz) = 0;
    virtual void Clear(TTypPolaBazy typ = ftUnknown) = 0;  // without a type, blobs and memos keep theirs
    virtual bool IsNull() const = 0;
};

class IQVParamSQLEx : public IQVParamSQL {
public:
    static constexpr QUuid IID = "{E5991B36-C964-45B1-B131-70526C9112F5}"_guid;
    virtual void SetParamName(const QString& nazwa) = 0;
};

// What statements, queries and stored procedures have in common.
class IQVCommand : public virtual IInterface {
public:
    virtual IQVParamSQL& GetParams(int index) = 0;  // made on demand
    virtual int GetParamCount() const = 0;
    virtual IQVParamSQL& ParamByName(QStringView nazwa) = 0;  // the names are known from the first execution on
    virtual void ClearParams() = 0;
    virtual void CopyParams(TWartosciSQL wartosci) = 0;
    virtual void AttachConnection(const TRef<IQVDBConnection>& polaczenie) = 0;
    virtual void DetachConnection() = 0;
    virtual void Prepare() = 0;
    virtual bool IsPrepared() const = 0;
};

class IQVSQLCommand : public virtual IQVCommand {
public:
    virtual QString GetSQLQuery() const = 0;
    virtual void SetSQLQuery(const QString& sql) = 0;  // drops the parameters
    virtual void SetParamCount(int ile) = 0;
};

// Does not keep its connection: when that goes back to the pool, the statement is detached.
class IQVSQL : public virtual IQVSQLCommand {
public:
    static constexpr QUuid IID = "{F646F1AD-064F-48A7-AA6C-380A3BA9B273}"_guid;
    virtual int Execute() = 0;          // the number of rows
    virtual int ExecuteIdentity() = 0;  // the value of ParametrNowegoId
    int ExecuteParams(TWartosciSQL wartosci);
    int ExecuteIdentityParams(TWartosciSQL wartosci);
};

// The parameters behind the inputs; without any, the return value.
class IQVParamsSQLRO : public virtual IInterface {
public:
    static constexpr QUuid IID = "{8BEAA434-A08E-420A-A849-4BFA256E9B20}"_guid;
    virtual IQVParamSQLRO& GetParams(int index) = 0;
    virtual int GetParamCount() const = 0;
    virtual IQVParamSQLRO& ParamByName(QStringView nazwa) = 0;
};

class IQVStoredProc : public virtual IQVCommand {
public:
    static constexpr QUuid IID = "{9CD88E7A-2389-43DE-8E1D-D0D4DB80F7B1}"_guid;
    virtual QString GetStoredProcName() const = 0;
    virtual void SetStoredProcName(const QString& nazwa) = 0;
    virtual TRef<IQVParamsSQLRO> Execute() = 0;
    TRef<IQVParamsSQLRO> ExecuteParams(TWartosciSQL wartosci);
};

// ---- Results

// A column, by its position, in whatever row its data set stands. NULL reads as 0 or as an empty text.
class IQVFieldRO : public virtual IInterface {
public:
    static constexpr QUuid IID = "{2E600B4B-42D3-4A30-B386-ABD8EDE49844}"_guid;
    virtual bool AsBoolean() const = 0;
    virtual qint64 AsLargeInt() const = 0;
    virtual int AsInteger() const = 0;
    virtual TDateTime AsDateTime() const = 0;
    virtual double AsFloat() const = 0;
    virtual Currency AsCurrency() const = 0;
    virtual QString AsString() const = 0;
    QString AsWideString() const { return AsString(); }
    virtual QString AsUTF8String() const = 0;  // its bytes, read as UTF-8
    virtual TVariant AsVariant() const = 0;    // an 8-bit text is never Null
    virtual QByteArray AsAnsiString() const = 0;
    virtual bool IsNull() const = 0;
    virtual QString FieldName() const = 0;
    virtual TTypPolaBazy DataType() const = 0;
    virtual int Index() const = 0;
    virtual IQVDataSetRO& DataSet() const = 0;
};

// for (; !wynik->JestKoniec(); wynik->Nastepny()) ...
class IQVDataSetRO : public virtual IInterface {
public:
    static constexpr QUuid IID = "{1BCD68FC-0493-41DF-B9BB-F64B5CF20B2E}"_guid;
    TRef<IQVDataSetRO> DajDataSetRO() { return this; }
    virtual IQVFieldRO& PoleNr(int index) = 0;
    virtual QString TekstSQL() const = 0;
    virtual IQVFieldRO& PoleONazwie(QStringView nazwa) = 0;
    virtual IQVFieldRO* ZnajdzPole(QStringView nazwa) = 0;
    virtual bool JestPusty() const = 0;
    virtual void Pierwszy() = 0;  // this, Poprzedni and IleRekordow fail on a forward-only result
    virtual void Ostatni() = 0;
    virtual void Nastepny() = 0;
    virtual void Poprzedni() = 0;
    virtual int IleRekordow() = 0;
    virtual int NrRekordu() const = 0;  // from 1
    virtual bool JestPoczatek() const = 0;
    virtual bool JestKoniec() const = 0;
    virtual std::unique_ptr<TStream> StrumienBloba(int index) = 0;
    virtual int IleKolumn() const = 0;
};

// Keeps its connection.
class IQVDataSetROEx : public virtual IQVDataSetRO, public virtual IQVSQLCommand {
public:
    static constexpr QUuid IID = "{828882B5-AD46-4703-BC4D-07D8840707B4}"_guid;
    virtual TZapytanieBazy& GetDataSet() = 0;
    virtual bool IsUniDirectional() const = 0;
    virtual void SetUniDirectional(bool tylkoNaprzod) = 0;
    virtual void AssignSQL() = 0;  // makes the names of the parameters known before the first Open
    virtual void Open() = 0;
    void OpenParams(TWartosciSQL wartosci);
    virtual void Close() = 0;
    virtual bool Active() const = 0;
};

// ---- The dialect

// Pieces of SQL. Arguments are pieces of SQL as well, but for the names in the queries for existence.
class ISQLWgBazy : public virtual IInterface {
public:
    static constexpr QUuid IID = "{E8E0F555-0D03-4A2F-8C9A-7AB5A22DFF47}"_guid;
    virtual TQVDBType DajTypBazy() const = 0;
    virtual QString First(const QString& zapytanie, int ile) const = 0;
    virtual QString SubString(const QString& tekst, int poczatek, int koniec = 0) const = 0;
    virtual QString SubStringOdDo(const QString& tekst, const QString& poczatek, const QString& koniec = {}) const = 0;
    virtual QString SubStringPos(const QString& szukany, const QString& tekst, const QString& poczatek = {}) const = 0;
    virtual QString GenId(const QString& tabela) const = 0;
    virtual QString MaskaDaty() const = 0;
    virtual QString MaskaDatyGodz() const = 0;
    virtual QString MaskaCzasu() const = 0;
    virtual QString ZlaczTekst() const = 0;
    virtual QString RokZDaty(const QString& pole) const = 0;
    virtual QString MiesiacZDaty(const QString& pole) const = 0;
    virtual QString AktData() const = 0;
    virtual QString AktCzas() const = 0;
    virtual QString AktDataCzas() const = 0;
    virtual QString DodajMiesiaceDoAktDaty(int miesiace) const = 0;
    virtual QString DodajMiesiaceDoAktDatyCzas(int miesiace) const = 0;
    virtual QString DodajDniDoAktDaty(int dni) const = 0;
    virtual QString DodajDniDoAktDatyCzas(int dni) const = 0;
    virtual QString NoLock() const = 0;
    virtual QString DajNowyID(const QString& tabela) const = 0;
    virtual QString InsertInto(
        const QString& tabela, const QString& pola, int wartoscPK = 0, const QString& polePK = {}) const = 0;
    virtual QString DefFrom() const = 0;
    virtual QString UpdateAlias(const QString& tabela, const QString& alias, const QString& przypisania) const = 0;
    virtual QString DeleteAlias(const QString& tabela, const QString& alias) const = 0;
    virtual QString PodmienZnakiSpecWar(const QString& parametr, const QString& wartosc) const = 0;
    virtual QString PodmienZnakiSpecPar(const QString& wartosc) const = 0;
    virtual QString DajAktId(const QString& tabela) const = 0;
    virtual QString PustePoleTekstowe(const QString& pole) const = 0;
    virtual QString NiepustePoleTekstowe(const QString& pole) const = 0;
    virtual QString TabelaIstnieje(const QString& tabela) const = 0;
    virtual QString WidokIstnieje(const QString& widok) const = 0;
    virtual QString ProceduraIstnieje(const QString& procedura) const = 0;
    virtual QString FunkcjaIstnieje(const QString& funkcja) const = 0;
    virtual QString WyzwalaczIstnieje(const QString& wyzwalacz) const = 0;
    virtual QString TabelaJestPusta(const QString& tabela) const = 0;
    virtual QString TworzSekwencje(const QString& sekwencja) const = 0;
    virtual QString SekwencjaIstnieje(const QString& sekwencja) const = 0;
    virtual QString DajNastepnaWartoscSekwencji(const QString& sekwencja) const = 0;
    virtual QString LPad(const QString& pole, int szerokosc, QChar znak) const = 0;
    virtual QString DlugoscTekstu() const = 0;
    virtual QString NormalizujWartoscLike(const QString& wartosc) const = 0;
};

// ---- Databases

// The caller's connection. Without one an operation takes its own, waits for it up to the time-out, and commits.
using TPolaczenieLubNic = const TRef<IQVDBConnection>&;

enum TWynikUsuniecia : quint8 { wuUsuniety, wuNieIstnieje, wuWUzyciu };

class IQVDatabaseStructure : public virtual IInterface {
public:
    static constexpr QUuid IID = "{4CE8BA39-48D6-4FA5-9BE0-56A0DDD0A8A6}"_guid;
    using TNazwa = const QString&;
    virtual bool TableExists(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual bool ViewExists(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual bool ProcedureExists(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual bool FunctionExists(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual bool TriggerExists(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual bool TableIsEmpty(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual TWynikUsuniecia DropTable(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual TWynikUsuniecia DropView(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual TWynikUsuniecia DropProcedure(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual TWynikUsuniecia DropFunction(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual TWynikUsuniecia DropTrigger(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual bool SequenceExists(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual void CreateSequence(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual TWynikUsuniecia DropSequence(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
    virtual int NextSequenceValue(TNazwa nazwa, TPolaczenieLubNic = {}, int timeout = BezLimituCzasu) = 0;
};

// Each answers -1 when it does not know.
class IQVDatabaseStatistics : public virtual IInterface {
public:
    static constexpr QUuid IID = "{99E0777A-AEB4-4882-A63E-FF12A1EAFDAB}"_guid;
    virtual qint64 FreeSpaceMB() = 0;
    virtual qint64 FreeSpaceMBFor(const TOpcjeLogowBazy& opcje) = 0;
    virtual qint64 DatabaseSizeMB() = 0;
    virtual qint64 DatabaseSizeMBFor(const TOpcjeLogowBazy& opcje) = 0;
};

// One open session.
class IQVDatabase : public IQVDatabaseCore {
public:
    static constexpr QUuid IID = "{08F7AB26-4481-407D-8508-BB2F474681E2}"_guid;
    virtual bool UpdateSchema(IQVDBSchema& schema, bool naprawa = false, bool komunikaty = true) = 0;
    virtual int GetSchemaVersion(const QString& modul) = 0;

    // Only with savepoints (SP) can a nested level be rolled back alone.
    virtual TRef<IQVDBConnection> GetDBConnection(int timeout = BezLimituCzasu, bool autoRelease = true) = 0;
    virtual TRef<IQVDBConnection> GetDBConnectionSP(int timeout = BezLimituCzasu, bool autoRelease = true) = 0;
    virtual void ReleaseDBConnection(TRef<IQVDBConnection>& polaczenie, bool zabij = false) = 0;
    virtual QString RegisterConnection(const TRef<IQVDBConnection>& polaczenie) = 0;
    virtual bool UnregisterConnection(const QString& id) = 0;
    virtual TRef<IQVDBConnection> GetRegisteredConnection(const QString& id) = 0;

    virtual QString GetSessionName() const = 0;
    virtual void GetLoginOptions(TOpcjeLogowBazy& cel) const = 0;
    virtual const TKlasa& GetLoginOptionsClass() const = 0;
    virtual TQVDBType GetDBType() const = 0;
    virtual TQVDBProperties GetDBProperties() const = 0;
    virtual int GetDBId() const = 0;
    virtual TRef<ISQLWgBazy> GetSQLDialect() const = 0;
    virtual QString BuildInsertReturningIdSQL(const QString& tabela, const QString& pola, const QString& poleId) = 0;

    virtual TRef<IQVSQL> CreateSQL(TPolaczenieLubNic = {}) = 0;
    virtual TRef<IQVStoredProc> CreateStoredProc(TPolaczenieLubNic = {}) = 0;
    static TVariant TypedBlobParam(TStream& strumien);
    static TVariant TypedBlobDataParam(const QByteArray& bajty);
    static TVariant TypedMemoParam(const QString& tekst);
    static TVariant TypedFmtMemoParam(const QByteArray& bajty);
    static TVariant TypedWideStringParam(const QString& tekst);

    // These three answer the number of rows.
    virtual int ExecSQL(
        const QString& sql, TWartosciSQL wartosci = {}, int timeout = BezLimituCzasu, TPolaczenieLubNic = {}) = 0;
    virtual int ExecSQLInList(const QString& poczatekSQL, TWartosciSQL wartosci, int timeout, TPolaczenieLubNic,
        int ileNaRaz, const QStringList& lista, const QString& pole) = 0;
    virtual int TryExecSQLQuery(
        const QString& sql, TWartosciSQL wartosci, int timeout, TPolaczenieLubNic, int minPrzerwaMs, int ileProb) = 0;

    void InsertRecord(const QString& tabela, const QString& pola, int timeout, TPolaczenieLubNic, TWartosciSQL);
    virtual void InsertRecordEx(const QString& tabela, const QString& pola, int timeout, TPolaczenieLubNic,
        TWartosciSQL wartosci, const QString& poleId) = 0;
    int InsertReturningId(const QString& tabela, const QString& pola, int timeout, TPolaczenieLubNic, TWartosciSQL);
    virtual int InsertReturningIdEx(const QString& tabela, const QString& pola, int timeout, TPolaczenieLubNic,
        TWartosciSQL wartosci, const QString& poleId) = 0;

    virtual TRef<IQVDataSetRO> OpenSQL(const QString& sql, TWartosciSQL wartosci = {}, int timeout = BezLimituCzasu,
        bool tylkoNaprzod = true, int ileWierszy = WszystkieWiersze, TPolaczenieLubNic = {}) = 0;
    void OpenSQLIntf(TRef<IInterface>& wynik, const QString& sql, TWartosciSQL wartosci = {},
        int timeout = BezLimituCzasu, bool tylkoNaprzod = true, int ileWierszy = WszystkieWiersze,
        TPolaczenieLubNic = {});  // a failure leaves `wynik` empty
    virtual TRef<IQVParamsSQLRO> ExecStoredProc(
        const QString& nazwa, TWartosciSQL wartosci = {}, int timeout = BezLimituCzasu, TPolaczenieLubNic = {}) = 0;
    virtual TRef<IQVDataSetROEx> CreateDataSetRO(TPolaczenieLubNic = {}) = 0;
    virtual TDateTime GetServerDateTime(TPolaczenieLubNic = {}) = 0;

    // An empty `sesja` means this session.
    virtual bool AcquireLock(const QString& idBlokady, const QString& sesja = {}) = 0;
    virtual void ReleaseLock(const QString& idBlokady, const QString& sesja = {}) = 0;
    virtual bool LockExists(const QString& idBlokady, const QString& sesja = {}) = 0;

    virtual bool ObjectFilterUDFExists() = 0;
    virtual TRef<IQVDatabaseStructure> GetStructure() = 0;
    virtual TRef<IQVDatabaseStatistics> GetStatistics() = 0;
};

class IQVDatabaseEx : public IQVDatabase {
public:
    static constexpr QUuid IID = "{C9B86450-CA21-41E2-B3A2-D6628AA958CC}"_guid;
    virtual TdtmQVDatabase& GetDatabaseObject() = 0;
    virtual TQVDBConnectionPool& GetConnectionPool() = 0;
};

// The open sessions of the process, by names in whatever letters.
class IQVDatabasePool : public virtual IInterface {
public:
    static constexpr QUuid IID = "{D30C9F41-33A9-4BBB-9EA5-6C2B3E0D5677}"_guid;
    virtual int GetMaxConnections() const = 0;
    virtual int GetGarbageInterval() const = 0;
    virtual int GetConnectionInactivityTimeout() const = 0;
    virtual void SetMaxConnections(int ile) = 0;
    virtual void SetGarbageInterval(int sekundy) = 0;
    virtual void SetConnectionInactivityTimeout(int sekundy) = 0;

    // Without `opcje` those of the default session count. A failure is reported, and the answer is none.
    virtual TRef<IQVDatabase> GetDatabase(IQVDBSchema* schema, const TOpcjeLogowBazy* opcje, const QString& sesja,
        bool tworzBaze = false, bool komunikaty = true, bool naprawa = false) = 0;
    virtual std::vector<TRef<IQVDatabase>> DajBazyDanych() = 0;  // one session of each database
    virtual TRef<IQVDatabase> GetSession(const QString& sesja) = 0;
    TRef<IInterface> GetSessionIntf(const QString& sesja) { return GetSession(sesja); }
    virtual TRef<IQVDatabase> RegisterSession(
        const TOpcjeLogowBazy& opcje, const QString& sesja, bool tworzBaze = false, bool komunikaty = true) = 0;
    virtual void UnregisterSession(const QString& sesja) = 0;
    virtual bool SessionExists(const QString& sesja) = 0;
    virtual void ReleaseDatabase(TRef<IQVDatabase>& baza) = 0;
    TQVDBProperties GetSessionDBProperties(const QString& sesja) { return GetSession(sesja)->GetDBProperties(); }
    int GetSessionDBId(const QString& sesja) { return GetSession(sesja)->GetDBId(); }
    void GetSessionLoginOptions(TOpcjeLogowBazy& cel, const QString& sesja) { GetSession(sesja)->GetLoginOptions(cel); }
    virtual const TKlasa& GetLoginOptionsClass() const = 0;

    virtual bool AcquireLock(const QString& idBlokady, const QString& sesja) = 0;
    virtual bool AcquireLockFor(const QString& idBlokady, IQVDatabase& baza) = 0;
    virtual void ReleaseLock(const QString& idBlokady, const QString& sesja) = 0;
    virtual void ReleaseLockFor(const QString& idBlokady, IQVDatabase& baza) = 0;
    virtual bool LockExists(const QString& idBlokady, const QString& sesja) = 0;  // "%" stands for any text
    virtual bool LockExistsFor(const QString& idBlokady, IQVDatabase& baza) = 0;
    virtual TRef<ISQLWgBazy> GetSQLDialect() const = 0;
};

class IQVDatabasePoolEx : public virtual IQVDatabasePool {
public:
    static constexpr QUuid IID = "{CE157B24-E9C8-46AD-ADF8-B37570CFDC7E}"_guid;
    virtual QString GetGUID() const = 0;  // names this pool's locks
    virtual bool GetShowMessages() const = 0;
    virtual void SetGUID(const QString& guid) = 0;
    virtual void SetShowMessages(bool komunikaty) = 0;
};

enum TTworzenieBazy : quint8 { tbZapytaj = 0, tbTak = 6, tbNie = 7 };  // when it does not exist

struct TWynikOtwarciaBazy {
    bool Otwarta = false;
    QString Blad;  // empty also when the user has declined
};

class IQVDatabasePoolMS : public virtual IQVDatabasePool {
public:
    static constexpr QUuid IID = "{F830A620-9A09-4ECC-9157-A8609461F660}"_guid;
    virtual TWynikOtwarciaBazy OpenConnection(TPolaczenieBazy& polaczenie, int timeout, int timeoutBlokadMs,
        bool ustawOpcjeBazy, bool komunikaty, TTworzenieBazy tworzenie, const TOpcjeLogowBazy& opcje) = 0;
};
