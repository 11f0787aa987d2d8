// What a kind of database has to offer: sessions that run statements written in the server's dialect of SQL.
// A session and its statements serve one thread at a time.
#pragma once

#include "base/core/database_types.h"
#include "base/core/errors.h"
#include "base/core/values.h"
#include <QMap>
#include <memory>
#include <span>
#include <vector>

// Every provider tells its failures by the numbers of SQL Server.
struct EBladSterownika : Exception {
    EBladSterownika(int numer, QString tekst) : Exception(std::move(tekst)), Numer(numer) {}
    int Numer;
};
constexpr int BladZerwanePolaczenie = 11;

enum TQVTransIsolationLevel : quint8 { QVTILReadCommited, QVTILSnapshot, QVTILReadUncommited };

struct TUstawieniaPolaczenia {
    QString Server;  // "sqlite": Database is the embedded file
    int Port = 0;    // 0: the usual one
    QString Database;
    QString Username;
    QString Password;
    // "Authentication" (auWindows, auServer), "ConnectionTimeout" (s), "QueryTimeout" (s), "LockTimeout" (ms),
    // "Provider", "AutoTranslate", "MultipleActiveResultSets", "QueryIdentity". A provider passes over those that mean
    // nothing to it.
    QMap<QString, QString> SpecificOptions;
};

// Values, in both directions: Null, or by the type
//   all integers         any integer; read as varInteger, ftLargeint as varInt64
//   ftBoolean            varBoolean
//   ftFloat, ftCurrency  varDouble, varCurrency
//   dates and times      varDate, to the millisecond
//   ftString, ftMemo     8-bit text: varUString, in which Windows-1250 has a character for each byte; what it lacks
//                        is stored as "?". A parameter may also bring the bytes themselves, as varString.
//   ftWideString, ftWideMemo  varUString
//   ftBlob               varString
// Only Null goes with ftUnknown. An empty text is not Null.
enum TKierunekParametru : quint8 { ptInput, ptOutput, ptInputOutput, ptResult };

struct TParametrBazy {
    QString Nazwa;  // without the colon
    TTypPolaBazy Typ = ftUnknown;
    TKierunekParametru Kierunek = ptInput;
    TVariant Wartosc = TVariant::Null();
};

struct TKolumnaBazy {
    QString Nazwa;
    TTypPolaBazy Typ = ftUnknown;  // stays so only for a computed column that is Null in the first row
    int Rozmiar = 0;               // characters of ftString and ftWideString
    bool Wymagana = false;
};

// One text of SQL, to be run any number of times. Its parameters are those of NazwyParametrow, in that order.
class TInstrukcjaSterownika {
public:
    virtual ~TInstrukcjaSterownika() = default;

    virtual void Przygotuj() {}  // a hint: it will run often

    // The number of rows that it matched. Output parameters get their values.
    virtual int Wykonaj(std::span<TParametrBazy> parametry) = 0;

    // An error for a statement that gives no rows. Until the rows are read to the end or closed, the caller asks
    // nothing else of the session.
    virtual std::vector<TKolumnaBazy> Otworz(std::span<const TParametrBazy> parametry) = 0;
    virtual bool CzytajWiersz(std::span<TVariant> wiersz) = 0;  // false, and closed, behind the last one
    virtual void Zamknij() noexcept = 0;
};

// An open connection. Outside a transaction each statement is one of its own. Its end rolls back what is open;
// its statements go before it.
class TSesjaSterownika {
public:
    virtual ~TSesjaSterownika() = default;

    virtual std::unique_ptr<TInstrukcjaSterownika> UtworzInstrukcje(const QString& sql) = 0;

    // A stored procedure, as the database describes it: first the return value, then the parameters, without "@".
    virtual std::vector<TParametrBazy> OpiszProcedure(const QString& nazwa) = 0;
    virtual void WykonajProcedure(const QString& nazwa, std::span<TParametrBazy> parametry) = 0;

    // A failed statement is undone alone. When the database itself has ended the transaction, as it does with the loser
    // of a deadlock, everything but Rollback fails from then on: no later statement commits by itself.
    virtual void StartTransaction(TQVTransIsolationLevel poziom) = 0;
    virtual void Commit() = 0;
    virtual void Rollback() = 0;
    virtual void Savepoint(const QString& nazwa) = 0;  // a name that comes again means the newer place
    virtual void RollbackToSavepoint(const QString& nazwa) = 0;

    virtual QString ServerVersion() = 0;
    virtual QString ClientVersion() = 0;

    // What keeps other computers away while somebody holds it; nothing for a database that serves many.
    virtual std::shared_ptr<const void> Wylacznosc() const { return {}; }
};

class TDostawcaBazy {
public:
    virtual ~TDostawcaBazy() = default;
    virtual std::unique_ptr<TSesjaSterownika> Polacz(const TUstawieniaPolaczenia& ustawienia) = 0;  // any thread
};
