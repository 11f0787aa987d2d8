/*
 * Runs threads that can hand work to the main thread, and ends the unowned ones when the program
 * closes. One mutex guards the shared lists and the state of the thread objects; whoever changes
 * what another may wait for signals the one condition variable, and waiters then look again. Calls
 * go into one list, from which the main thread takes them in CheckSynchronize or, inside WaitFor,
 * only those that a worker waits for. A released thread frees its own object at its end and leaves
 * its handle for Start or ZakonczWatkiWCzasie to join.
 */
#include "services/threads.h"
#include "base/system/process.h"
#include <QDeadlineTimer>
#include <condition_variable>
#include <list>
#include <pthread.h>
#include <sys/resource.h>
#include <unistd.h>
#include <unordered_set>

namespace {

// Of a thread that waits for its call.
struct TOczekiwanie {
    bool Zaczete = false;
    bool Skonczone = false;
    std::exception_ptr Blad;
};

struct TWywolanie {
    std::function<void()> Procedura;
    const TThread* Watek = nullptr;
    // Lies on the stack of Synchronize. Null for a call that nobody waits for, and that difference
    // decides who gets its error.
    TOczekiwanie* Oczekiwanie = nullptr;
};

// Modules tell each other of their threads' ends by number, and each counts for itself. So ours begin at a number
// made of this module's place in memory, and lie above all that the system gives to a thread.
qint64 PoczatekNumerow() {
    // Example: two modules on neighbouring pages start 2^27 = 134,217,728 numbers apart, so
    // neither reaches the other's range before that many threads. A 47-bit address gives a page
    // number of 35 bits, and 35 + 27 = 62 stays below the bit that lifts the numbers.
    constexpr int BityStrony = 12, BityLicznika = 27;
    constexpr qint64 PonadSystemowymi = qint64(1) << 62;
    const auto strona = reinterpret_cast<quintptr>(&PoczatekNumerow) >> BityStrony;
    return PonadSystemowymi | qint64(strona << BityLicznika);
}

// All of this is rare and brief, so one lock and one signal serve it.
struct TWspolne {
    std::mutex Zamek;
    std::condition_variable Zmiana;
    qint64 OstatniID = PoczatekNumerow();
    std::unordered_set<qint64> Zywe;
    std::list<TWywolanie> Wywolania;
    std::atomic<bool> SaWywolania = false;  // asked at every message of the host, without the lock
    std::function<void()> Budzenie;
    std::vector<std::shared_ptr<TThread>> Bezpanskie;
    // A thread cannot join itself, so its handle waits here for another to do it.
    std::unordered_map<qint64, std::thread> DoZlaczenia;  // of those that have freed themselves
};

using TBlokadaWspolnych = std::unique_lock<std::mutex>;

TWspolne& Wspolne() {
    static TWspolne& wspolne = *new TWspolne;  // never freed: the host's threads may outlive every static object
    return wspolne;
}

qint64 NowyID() {
    const std::lock_guard blokada(Wspolne().Zamek);
    Wspolne().Zywe.insert(++Wspolne().OstatniID);
    return Wspolne().OstatniID;
}

void ZapomnijID(qint64 id) {
    const std::lock_guard blokada(Wspolne().Zamek);
    Wspolne().Zywe.erase(id);
    Wspolne().Zmiana.notify_all();
}

// Its destructor runs as the thread exits, after Praca has returned, so a number counts as live
// until a self-freeing thread has freed its object.
struct TNumerWatku {
    qint64 ID = 0;
    ~TNumerWatku() { ZapomnijID(ID); }
};
thread_local TNumerWatku Biezacy;

// False when the time is over.
bool CzekajNaZmiane(TBlokadaWspolnych& blokada, const QDeadlineTimer& termin) {
    if (termin.hasExpired()) return false;
    if (termin.isForever())
        Wspolne().Zmiana.wait(blokada);
    else
        Wspolne().Zmiana.wait_for(blokada, termin.remainingTimeAsDuration());
    return true;
}

void Dodaj(TWywolanie wywolanie) {
    const std::lock_guard blokada(Wspolne().Zamek);
    Wspolne().Wywolania.push_back(std::move(wywolanie));
    Wspolne().SaWywolania = true;
    // The lock is held here and is not recursive: a callback that queued or ran calls would block
    // on it.
    if (Wspolne().Budzenie) Wspolne().Budzenie();
    Wspolne().Zmiana.notify_all();
}

// The caller lets them go outside the lock: what a closure holds may do anything at its end.
template<class TWarunek> std::list<TWywolanie> Wyjmij(TWarunek warunek) {
    const std::lock_guard blokada(Wspolne().Zamek);
    std::list<TWywolanie> wyjete;
    for (auto miejsce = Wspolne().Wywolania.begin(); miejsce != Wspolne().Wywolania.end();)
        if (const auto biezace = miejsce++; warunek(*biezace))
            wyjete.splice(wyjete.end(), Wspolne().Wywolania, biezace);
    return wyjete;
}

void Wykonaj(const TWywolanie& wywolanie) {
    if (!wywolanie.Oczekiwanie) return WykonajMimoBledow(u"Wątek główny", wywolanie.Procedura);
    try {
        wywolanie.Procedura();
    } catch (...) {
        wywolanie.Oczekiwanie->Blad = std::current_exception();
    }
}

// Enters and leaves with the lock held but drops it during the call, so the list may change
// meanwhile, and the call may itself queue others or run them.
bool WykonajPierwsze(TBlokadaWspolnych& blokada, TKtoreWywolania ktore) {
    std::list<TWywolanie>& wywolania = Wspolne().Wywolania;
    const auto miejsce =
        ktore == kwOczekiwane ? std::ranges::find_if(wywolania, &TWywolanie::Oczekiwanie) : wywolania.begin();
    if (miejsce == wywolania.end()) return false;

    TWywolanie wywolanie = std::move(*miejsce);
    wywolania.erase(miejsce);
    TOczekiwanie* const oczekiwanie = wywolanie.Oczekiwanie;
    if (oczekiwanie) oczekiwanie->Zaczete = true;
    blokada.unlock();
    Wykonaj(wywolanie);
    wywolanie = {};  // also outside the lock
    blokada.lock();
    // Under the lock, and the last use of the pointer: the waiter may return and take the object
    // with it as soon as the lock is free.
    if (oczekiwanie) oczekiwanie->Skonczone = true;
    Wspolne().Zmiana.notify_all();
    return true;
}

void ZlaczZakonczone() {
    std::vector<std::thread> zakonczone;
    {
        const std::lock_guard blokada(Wspolne().Zamek);
        for (auto& [id, watek] : Wspolne().DoZlaczenia)
            if (!Wspolne().Zywe.contains(id)) zakonczone.push_back(std::move(watek));
        std::erase_if(Wspolne().DoZlaczenia, [](const auto& wpis) { return !wpis.second.joinable(); });
    }
    for (std::thread& watek : zakonczone)
        watek.join();
}

void ZglosZawieszenie(const TThread& watek) {
    QString opis = Format(u"wątek %s nie kończy pracy", {watek.NazwaWatku()});
    if (const QString praca = watek.CoRobi(); !praca.isEmpty()) opis += u": "_s + praca;
    ZglosWyjatek(opis);
}

// Whether all of them have finished in time.
bool ZakonczBezpanskie(const QDeadlineTimer& termin) {
    TBlokadaWspolnych blokada(Wspolne().Zamek);
    // Copied, because Terminate and WaitFor take the lock themselves and ending threads erase
    // their entries. The copies also keep each object alive through both loops.
    const std::vector<std::shared_ptr<TThread>> watki = Wspolne().Bezpanskie;
    blokada.unlock();

    for (const auto& watek : watki)
        watek->Terminate();
    bool wszystkie = true;
    for (const auto& watek : watki) {
        if (watek->WaitFor(int(termin.remainingTime()))) {
            const std::lock_guard naChwile(Wspolne().Zamek);
            std::erase(Wspolne().Bezpanskie, watek);  // still there when it was never started
        } else {
            ZglosZawieszenie(*watek);
            wszystkie = false;
        }
    }
    return wszystkie;
}

// Waits until the finished threads have freed themselves. Answers whether that has left others without an owner.
bool PoczekajNaZwolnienie(const QDeadlineTimer& termin) {
    const auto zyje = [](const auto& wpis) { return Wspolne().Zywe.contains(wpis.first); };
    TBlokadaWspolnych blokada(Wspolne().Zamek);
    // A thread's end may release further threads, so the answer about Bezpanskie counts only after
    // the destructors have run.
    while (std::ranges::any_of(Wspolne().DoZlaczenia, zyje) && CzekajNaZmiane(blokada, termin)) {
    }
    return !Wspolne().Bezpanskie.empty();
}

}  // namespace

qint64 IDBiezacegoWatku() {
    if (!Biezacy.ID) Biezacy.ID = NowyID();
    return Biezacy.ID;
}

bool CzyWatekZakonczony(qint64 idWatku) {
    const std::lock_guard blokada(Wspolne().Zamek);
    return !Wspolne().Zywe.contains(idWatku);
}

bool CheckSynchronize(TKtoreWywolania ktore) {
    if (!Wspolne().SaWywolania || !JestWatekGlowny()) return false;
    TBlokadaWspolnych blokada(Wspolne().Zamek);
    bool bylo = false;
    // Not those that come meanwhile: a call that queues itself again must not hold the main thread.
    for (std::size_t ile = Wspolne().Wywolania.size(); ile > 0 && WykonajPierwsze(blokada, ktore); --ile)
        bylo = true;
    Wspolne().SaWywolania = !Wspolne().Wywolania.empty();
    return bylo;
}

void UstawBudzenieWatkuGlownego(std::function<void()> budzenie) {
    const std::lock_guard blokada(Wspolne().Zamek);
    Wspolne().Budzenie = std::move(budzenie);
}

void WykonajWWatkuGlownym(std::function<void()> procedura) { Dodaj({std::move(procedura)}); }

bool ZakonczWatkiWCzasie(int ms) {
    const QDeadlineTimer termin(ms);
    bool wszystkie = ZakonczBezpanskie(termin);
    while (wszystkie && PoczekajNaZwolnienie(termin))
        wszystkie = ZakonczBezpanskie(termin);
    ZlaczZakonczone();
    // Calls with a waiter stay, or a Synchronize not yet terminated would wait for a call that is
    // no longer in the list.
    Wyjmij([](const TWywolanie& wywolanie) { return !wywolanie.Oczekiwanie; });
    return wszystkie;
}

TThread::TThread(QString nazwa) : FNazwaWatku(std::move(nazwa)), FThreadID(NowyID()) {}

TThread::~TThread() {
    // Not joinable on the thread's own way out, since Praca has moved the handle away.
    if (FWatek.joinable()) FWatek.join();
    if (!FStarted) ZapomnijID(FThreadID);
    Wyjmij([this](const TWywolanie& wywolanie) { return wywolanie.Watek == this; });
}

void TThread::Start() {
    ZlaczZakonczone();
    const std::lock_guard blokada(Wspolne().Zamek);
    if (FStarted) ZglosBladFmt(u"wątek %s został już uruchomiony", {FNazwaWatku});
    // The lock keeps the new thread from passing its own first lock in Praca until FWatek and
    // FStarted are set; otherwise it could finish and move a handle not yet stored.
    FWatek = std::thread(&TThread::Praca, this);
    FStarted = true;
}

void TThread::Terminate() {
    {
        // The flag is atomic, yet set under the lock: Synchronize could otherwise read it as false
        // and miss the signal just before it falls asleep.
        const std::lock_guard blokada(Wspolne().Zamek);
        FTerminated = true;
        Wspolne().Zmiana.notify_all();
    }
    Obudz();
}

bool TThread::Finished() const {
    const std::lock_guard blokada(Wspolne().Zamek);
    return FFinished;
}

bool TThread::WaitFor(int ms) {
    const QDeadlineTimer termin(ms);
    const bool wlasny = IDBiezacegoWatku() == FThreadID;
    TBlokadaWspolnych blokada(Wspolne().Zamek);
    while (FStarted && !FFinished) {
        // A thread that waited for itself would never finish, so it gets its answer at once.
        if (wlasny || termin.hasExpired()) return false;
        if (!JestWatekGlowny() || !WykonajPierwsze(blokada, kwOczekiwane)) CzekajNaZmiane(blokada, termin);
    }
    return true;
}

void TThread::ZwolnijPoZakonczeniu(std::unique_ptr<TThread> watek) {
    const std::lock_guard blokada(Wspolne().Zamek);
    // Praca sets FFinished under this lock, so either it finds itself in the list or the object
    // dies with the parameter, after the lock is released.
    if (!watek->FFinished) Wspolne().Bezpanskie.push_back(std::move(watek));
}

void TThread::SetPriority(TThreadPriority priorytet) {
    const std::lock_guard blokada(Wspolne().Zamek);
    FPriorytet = priorytet;
    // Zero would mean the caller itself to setpriority.
    if (FNumerWSystemie) ZastosujPriorytet();
}

bool TThread::Synchronize(const std::function<void()>& procedura) {
    if (JestWatekGlowny()) {
        procedura();
        return true;
    }
    TOczekiwanie oczekiwanie;
    Dodaj({std::ref(procedura), this, &oczekiwanie});

    TBlokadaWspolnych blokada(Wspolne().Zamek);
    // Before its turn the call can be given up on Terminate; once begun it is waited for to the
    // end, because it refers to procedura and oczekiwanie here. The same lock then covers the
    // removal, so the call cannot start in between.
    Wspolne().Zmiana.wait(blokada, [&] { return oczekiwanie.Zaczete ? oczekiwanie.Skonczone : Terminated(); });
    Wspolne().Wywolania.remove_if([&](const TWywolanie& wywolanie) { return wywolanie.Oczekiwanie == &oczekiwanie; });
    if (oczekiwanie.Blad) std::rethrow_exception(oczekiwanie.Blad);
    return oczekiwanie.Skonczone;
}

void TThread::Queue(std::function<void()> procedura) { Dodaj({std::move(procedura), this}); }

void TThread::Zatrzymaj() {
    constexpr int Cierpliwosc = 10'000;
    Terminate();
    if (WaitFor(Cierpliwosc)) return;
    ZglosZawieszenie(*this);
    WaitFor();  // it still uses this object
}

void TThread::Praca() noexcept {
    // Linux takes 15 bytes and a terminating zero, and refuses longer names. The cut is in UTF-8
    // bytes, so 15 letters with accents may not fit.
    constexpr int NajdluzszaNazwa = 15;
    Biezacy.ID = FThreadID;
    pthread_setname_np(pthread_self(), FNazwaWatku.toUtf8().left(NajdluzszaNazwa).constData());
    TBlokadaWspolnych blokada(Wspolne().Zamek);
    FNumerWSystemie = gettid();
    ZastosujPriorytet();
    blokada.unlock();

    try {
        Run();
    } catch (const std::exception& blad) {
        ZglosWyjatek(Format(u"wyjątek w wątku %s: %s", {FNazwaWatku, QString::fromUtf8(blad.what())}));
    } catch (...) {
        ZglosWyjatek(Format(u"wyjątek w wątku %s: nieznany błąd", {FNazwaWatku}));
    }

    std::shared_ptr<TThread> ja;
    blokada.lock();
    FNumerWSystemie = 0;
    // From the unlock below on, WaitFor lets an owner destroy the object, so nothing after it may
    // touch a member.
    FFinished = true;
    auto& bezpanskie = Wspolne().Bezpanskie;
    if (const auto miejsce = std::ranges::find(bezpanskie, this, &std::shared_ptr<TThread>::get);
        miejsce != bezpanskie.end()) {
        ja = std::move(*miejsce);
        bezpanskie.erase(miejsce);
        Wspolne().DoZlaczenia.emplace(FThreadID, std::move(FWatek));
    }
    Wspolne().Zmiana.notify_all();
    // Explicit, because ja is destroyed before blokada, and the destructor that it may start takes
    // the same lock.
    blokada.unlock();
}

// A wish only: the system lets few users raise a priority.
void TThread::ZastosujPriorytet() const {
    const int procesu = getpriority(PRIO_PROCESS, id_t(getpid()));
    // A smaller number means more priority: with the process at 5, tpLower gives 5 + 1 - 0 = 6 and
    // tpHigher 5 + 1 - 2 = 4.
    setpriority(PRIO_PROCESS, id_t(FNumerWSystemie), procesu + tpNormal - FPriorytet);
}
