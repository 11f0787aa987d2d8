// Named locks among the sessions of this process, given in the order of asking.
// Between processes only SQLite's lock of the whole file holds. It knows no queue and no holder: a session that waits
// for it may starve, or wait for its own thread.
#pragma once

#include <QSet>
#include <QString>
#include <atomic>
#include <thread>

class TBlokadySesji {
public:
    ~TBlokadySesji() { ZwolnijWszystkie(); }

    // Error 1222 after `limitMs` (negative: never), and at once when the holder's thread is the caller's.
    void Zajmij(const QString& nazwa, int limitMs);
    void Zwolnij(const QString& nazwa) noexcept;
    void ZwolnijWszystkie() noexcept;

    // A session may be handed from thread to thread: it counts as that of the last one which has used it.
    void ZaznaczWatek() { FWatek.store(std::this_thread::get_id(), std::memory_order_relaxed); }

private:
    QSet<QString> FZajete;
    std::atomic<std::thread::id> FWatek;
};
