// Waiting for other threads to leave something.
#pragma once

#include "services/threads.h"
#include <QDeadlineTimer>
#include <condition_variable>
#include <mutex>

// They may themselves be waiting for the main thread, so that one serves them meanwhile. Whether the condition came.
template<class TWarunek>
bool CzekajNaWatki(std::condition_variable& zmiana, std::unique_lock<std::mutex>& blokada, TWarunek warunek,
    QDeadlineTimer termin = QDeadlineTimer::Forever, TKtoreWywolania ktore = kwWszystkie) {
    while (!zmiana.wait_for(blokada, std::chrono::milliseconds(5), warunek)) {
        if (termin.hasExpired()) return false;
        blokada.unlock();
        CheckSynchronize(ktore);
        blokada.lock();
    }
    return true;
}
