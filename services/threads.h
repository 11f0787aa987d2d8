// Threads of the program, and calls that they hand to the main thread.
#pragma once

#include "base/core/events.h"
#include <atomic>
#include <functional>
#include <thread>

// ---- Any thread, also one of the host

// Unlike the system's number, never that of an earlier thread. Above 0.
qint64 IDBiezacegoWatku();
bool CzyWatekZakonczony(qint64 idWatku);  // does not wait; true for a number that no thread had

// ---- Calls on the main thread

// In the middle of something else it is safer to run only the calls of Synchronize: the others may open windows.
enum TKtoreWywolania { kwWszystkie, kwOczekiwane };

// Runs what other threads have left for the main thread; on those it does nothing. Whether there was anything.
bool CheckSynchronize(TKtoreWywolania ktore = kwWszystkie);
void WykonajWWatkuGlownym(std::function<void()> procedura);  // later; its errors go to the log

// For a loop of events: told of each call that is left, on the thread that leaves it. It may only post an event.
void UstawBudzenieWatkuGlownego(std::function<void()> budzenie);

// For the end of the program: ends the threads that free themselves, and drops the calls that are left.
// False: one is still stuck after the limit; it is named in the log and left behind.
bool ZakonczWatkiWCzasie(int ms);
inline void ZakonczWatki() { ZakonczWatkiWCzasie(10'000); }

// ---- Threads of our own

enum TThreadPriority { tpLower, tpNormal, tpHigher };

// Runs Execute once Start is called. A descendant's destructor begins with Zatrzymaj: Execute needs the whole object.
class TThread {
public:
    explicit TThread(QString nazwa);
    virtual ~TThread();
    Q_DISABLE_COPY(TThread)

    void Start();
    void Terminate();  // a request, which Execute has to look at
    bool Terminated() const { return FTerminated; }
    bool Finished() const;
    bool WaitFor(int ms = -1);  // whether it has finished; the main thread serves Synchronize meanwhile

    // From now on nobody owns it: it is freed after its end. This is also how a thread gets rid of itself.
    static void ZwolnijPoZakonczeniu(std::unique_ptr<TThread> watek);

    qint64 ThreadID() const { return FThreadID; }
    const QString& NazwaWatku() const { return FNazwaWatku; }
    virtual QString CoRobi() const { return {}; }  // for the log, when it does not end
    void SetPriority(TThreadPriority priorytet);

    // Runs on the main thread, and passes its error on. False: the thread was terminated before its turn came.
    bool Synchronize(const std::function<void()>& procedura);
    void Queue(std::function<void()> procedura);  // without waiting; dropped when this object goes first

protected:
    virtual void Execute() = 0;
    virtual void Run() { Execute(); }  // what a family of threads does around Execute
    virtual void Obudz() {}            // after Terminate: ends what Execute may be waiting for
    void Zatrzymaj();                  // Terminate and WaitFor

private:
    void Praca() noexcept;
    void ZastosujPriorytet() const;

    const QString FNazwaWatku;
    const qint64 FThreadID;
    std::atomic<bool> FTerminated = false;

    // Under the lock that all threads share.
    TThreadPriority FPriorytet = tpNormal;
    int FNumerWSystemie = 0;  // while it runs
    bool FStarted = false;
    bool FFinished = false;
    std::thread FWatek;
};
