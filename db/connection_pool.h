// The physical connections to all databases: lent to one thread at a time, and closed when they lie idle.
#pragma once

#include "db/driver/connection.h"
#include <QSet>
#include <QStringList>
#include <chrono>
#include <condition_variable>
#include <functional>
#include <list>

class TQVDBConnPoolGarbageCol;

struct TZegarPuli {
    using TChwila = std::chrono::steady_clock::time_point;
    std::function<TChwila()> Teraz = std::chrono::steady_clock::now;
    std::chrono::milliseconds Sekunda{1000};  // of the collector's sleep
};

// Shared by the pool, its holder and those who wait for it: it is closed with the last of them.
class TQVDBConnection {
public:
    TQVDBConnection(int dbId, TZegarPuli zegar) : FDBId(dbId), FZegar(std::move(zegar)) {}

    TPolaczenieBazy DatabaseConnection;  // for its holder only
    void OpenConnection(const TPolaczenieBazy& wzorzec);

    bool LockConnection(qint64 timeoutMs);  // below 0: no limit. Those who wait are served in their order.
    void UnlockConnection();                // by any thread
    void Kill();                            // it is never lent again and no longer counts; all waiting ends
    void KillIfIdle(std::chrono::seconds czas);

    bool Locked() const;
    bool LockedByThread(qint64 idWatku) const;
    int LockCount() const;  // the holder and those who wait
    TZegarPuli::TChwila LastUsed() const;
    bool Killed() const;
    int DBId() const { return FDBId; }

private:
    static constexpr qint64 Wolne = -1;

    const int FDBId;
    const TZegarPuli FZegar;
    mutable std::mutex FBlokada;
    std::condition_variable FZmiana;
    std::list<qint64> FKolejka;
    qint64 FThreadID = Wolne;
    TZegarPuli::TChwila FLastUsed;
    bool FKilled = false;
};

// Its lock is never held while a connection is opened, waited for or closed.
class TQVDBConnectionPool {
public:
    using TPolaczenie = std::shared_ptr<TQVDBConnection>;

    explicit TQVDBConnectionPool(TZegarPuli zegar = {});
    ~TQVDBConnectionPool();

    int RegisterDatabase(const QString& adres);  // its id, which equal addresses share

    // Locked for this thread, and never one that it already holds.
    TPolaczenie GetDBConnection(int dbId, const TPolaczenieBazy& wzorzec, qint64 timeoutMs);
    void KillConnection(TPolaczenie& polaczenie);
    void DoGarbageCollection();
    int ConnectionCount() const;

    int MaxConnections() const { return FMaxConnections; }  // over all databases; 0: no bound
    void SetMaxConnections(int ile) { FMaxConnections = ile; }
    int GarbageInterval() const { return FGarbageInterval; }
    void SetGarbageInterval(int sekundy);
    int ConnectionInactivityTimeout() const { return FConnectionInactivityTimeout; }
    void SetConnectionInactivityTimeout(int sekundy) { FConnectionInactivityTimeout = sekundy; }
    QString GUID() const;
    void SetGUID(const QString& guid);

private:
    enum TWybor { wWolne, wNowe, wZajete };
    std::pair<TWybor, TPolaczenie> Wybierz(int dbId);
    std::vector<TPolaczenie> WyjmijZabite();
    void UruchomSprzatanie();

    const TZegarPuli FZegar;
    std::atomic<int> FMaxConnections = 0;
    std::atomic<int> FGarbageInterval = 120;
    std::atomic<int> FConnectionInactivityTimeout = 300;

    mutable std::mutex FBlokada;  // before that of a connection
    std::vector<TPolaczenie> FPolaczenia;
    QSet<int> FUzyteBazy;
    QStringList FDBNameList;
    QString FGUID;
    std::unique_ptr<TQVDBConnPoolGarbageCol> FGarbageCol;
};
