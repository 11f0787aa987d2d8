// Threads that initialise OLE for themselves. This system has none to initialise, but the calls must still come in
// pairs, and the host wants to hear of each such thread's end.
#pragma once

#include "services/threads.h"

bool InicjujOLE();
void ZwolnijOLE();
int IleInicjacjiOLE();  // in the whole process

// The system's part of InicjujOLE; it answers 0, 1 when done before, or an error code. None: it always succeeds.
void UstawInicjacjeOLE(int (*inicjuj)());

// For the start and the end of the program. The end tells the user what somebody has forgotten to give back.
void RozpocznijOLE();
void ZakonczOLE();

// Told on the thread that has ended, or on the one that killed it. Setting it waits for notices under way.
using TPowiadomienieOKoncuWatku = TZdarzenie<void(qint64 idWatku, bool zabity)>;
void UstawPowiadomienieOKoncuWatku(TPowiadomienieOKoncuWatku powiadomienie);

class TQVOLEThread : public TThread {
public:
    using TThread::TThread;

    // To be started by the caller; frees itself after its end, so the reference is good until Start.
    static TQVOLEThread& CreateAnonymousThread(std::function<void()> procedura, QString nazwa);

    // Gives the thread up: it counts as ended from now on. It cannot be torn out of what it does without leaving its
    // locks taken, so it is terminated, and really ends when it next looks.
    void ZabijWatek();

protected:
    void Run() final;
    virtual void CoInitializeFail(bool& wykonac) { wykonac = false; }

private:
    std::atomic<bool> FMaOLE = false;
    std::atomic<bool> FZabity = false;
};
