// What the databases of a pool take from outside. Tests put their own provider, clock and sleep here.
#pragma once

#include <QtGlobal>
#include <chrono>
#include <functional>
#include <thread>

class TDostawcaBazy;

struct TOtoczenieBaz {
    TDostawcaBazy* Dostawca = nullptr;  // none: the address chooses one
    std::function<qint64()> TaktMs = [] {
        return std::chrono::steady_clock::now().time_since_epoch() / std::chrono::milliseconds(1);
    };
    std::function<void(int ms)> Spij = [](int ms) { std::this_thread::sleep_for(std::chrono::milliseconds(ms)); };
    int OkresOdswiezaniaBlokadMs = 110'000;
    int PonowienieOdswiezaniaMs = 1'000;  // after a failure
};
