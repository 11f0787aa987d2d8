/*
 * Runs planned tasks one after another on a thread of their own. Callers put tasks into a list
 * sorted by due moment; the thread's loop takes the first one that is due, holds it as the current
 * task while it runs, then clears it. One mutex guards the list, the current task and the pause
 * flag, and one condition variable announces new, withdrawn and finished tasks both to the loop
 * and to callers who wait. Messages and errors that need a dialog are passed to the main thread.
 */
#include "services/task_thread.h"
#include "base/core/user_port.h"
#include "base/core/value_order.h"
#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "base/records/hints.h"
#include "base/system/folders.h"
#include "base/system/process.h"
#include "base/text/dates.h"
#include "base/text/text_queries.h"
#include "services/waiting.h"
#include "services/work_mode.h"
#include <QFile>
#include <QScopeGuard>

using std::chrono::milliseconds;

namespace {

// Shared by all task threads, which read it around each method they run, hence atomic.
std::atomic<bool> Diagnostyka = false;

bool TenSamParametr(const TVariant& a, const TVariant& b) {
    const auto tablica = [](const TVariant& wartosc) { return (wartosc.Typ() & varArray) != 0; };
    // Interfaces are the same only when they are the same object, so they must be told apart
    // before values are compared.
    if (a.Typ() == varUnknown || b.Typ() == varUnknown)
        return a.Typ() == b.Typ() && a.JakoInterfejs().Wsk() == b.JakoInterfejs().Wsk();
    // Arrays match element by element, nested ones too; {1} and {1, "a"} differ by length, and an
    // array never equals a single value.
    if (tablica(a) || tablica(b))
        return tablica(a) && tablica(b) && std::ranges::equal(a.JakoTablica(), b.JakoTablica(), TenSamParametr);
    try {
        return PorownajVariantyDokladnie(a, b) == 0;
    } catch (const EConvertError&) {  // a word beside a number
        return false;
    }
}

// Carries a message to the main thread as a callable that holds its own copy of the text, so it
// does not depend on the task that sent it.
struct TKomunikatZWatku {
    QString TrescKomunikatu;
    int CzasWSek = DoZamkniecia;
    bool ZakonczSesje = false;

    // On the main thread.
    void operator()() const {
        // The log entry comes first and the end of the session last, so the reason is recorded and
        // shown before the session goes.
        if (ZakonczSesje) {
            const QString powod = TrescKomunikatu.isEmpty() ? QString() : u':' + TrescKomunikatu;
            ZapiszWyjatek(u"ZakonczAplikacje"_s + powod, false, {}, true);
        }
        if (NiePustyTekst(TrescKomunikatu) && TrybPracyAplikacji() == TrybInteraktywny) {
            if (CzasWSek == DoZamkniecia)
                PortUzytkownika().PokazKomunikat({}, TrescKomunikatu, rkInformacja);
            else
                PokazJakoPodpowiedz();
        }
        if (ZakonczSesje) PortUzytkownika().ZakonczSesje();
    }

    void PokazJakoPodpowiedz() const {
        PokazPodpowiedz({.Tekst = TrescKomunikatu,
            .MaxSzerOkna = 450,
            .Flagi = ZakonczSesje ? fpKoniecSesji : fpKomunikatZadania,
            .MaxCzasWSek = CzasWSek,
            .PozX = MiejsceUwag,
            .PozY = MiejsceUwag});
    }
};

}  // namespace

void InicjujDiagnostykeZadan() { Diagnostyka = QFile::exists(DajKatalogDanych() + u"DiagZadan"_s); }

// With wstrzymany false the thread may be running tasks before this constructor returns.
TWatekZadan::TWatekZadan(TThreadPriority priorytet, QString nazwa, bool wstrzymany) : TQVOLEThread(std::move(nazwa)) {
    SetPriority(priorytet);
    if (!wstrzymany) Start();
}

TWatekZadan::~TWatekZadan() {
    SetPriority(tpNormal);
    Zatrzymaj();
    // Needed for a thread that was never started, whose Execute has not emptied the list. Tasks
    // freed here may still call back into this object, so they must go while the lock and the list
    // are whole.
    TWatekZadan::OproznijListeZadan();
}

// ---- Planning

int TWatekZadan::PlanujMetode(
    const TMetodaObiektu& metoda, const TVariant& parametr, int opoznienie, bool tylkoGdyBrak) {
    const std::lock_guard blokada(FSekcja);
    // Only waiting tasks count: when the same one is already running, another is planned. A task
    // found keeps its old moment, whatever opoznienie says.
    if (tylkoGdyBrak) {
        const auto zadanie = std::ranges::find_if(FListaZadan, TaMetoda(metoda, parametr, false));
        if (zadanie != FListaZadan.end()) return zadanie->IDZadania;
    }
    return Wstaw({.MetodaWyk = metoda, .Parametry = parametr}, opoznienie);
}

int TWatekZadan::PlanujProc(TProceduraModulu procedura, const TVariant& parametr, int opoznienie) {
    const std::lock_guard blokada(FSekcja);
    return Wstaw({.Procedura = procedura, .Parametry = parametr}, opoznienie);
}

int TWatekZadan::Przeplanuj(
    const TMetodaObiektu& metoda, const TVariant& parametr, int opoznienie, bool dodajGdyBrak, bool pominParametr) {
    const std::lock_guard blokada(FSekcja);
    // A running task is not found here. With pominParametr the waiting task keeps its own
    // parameter and the one passed in serves only for a task newly added.
    const auto miejsce = std::ranges::find_if(FListaZadan, TaMetoda(metoda, parametr, pominParametr));
    if (miejsce == FListaZadan.end())
        return dodajGdyBrak ? Wstaw({.MetodaWyk = metoda, .Parametry = parametr}, opoznienie) : 0;
    TZadanie zadanie = std::move(*miejsce);
    FListaZadan.erase(miejsce);
    // The task gets a new number, so Wykonano reports the old one as done.
    return Wstaw(std::move(zadanie), opoznienie);
}

bool TWatekZadan::WykonajMetode(const TMetodaObiektu& metoda, const TVariant& parametr, int czekaj) {
    const auto wykonane = std::make_shared<bool>(false);  // a task that is withdrawn is gone too, but has not run
    std::unique_lock blokada(FSekcja);
    // The lock is held from here to the wait, so the task cannot start and finish unnoticed in
    // between.
    const TWarunek to = TenNumer(Wstaw({.MetodaWyk = metoda, .Parametry = parametr, .Wykonane = wykonane}, 0));
    // After Terminated the loop takes no more tasks, so one still in the list would be waited for
    // in vain; only a running one is worth the wait.
    const auto koniec = [&] { return Terminated() ? !Trwa(to) : !CzekaLubTrwa(to); };
    if (czekaj > 0) CzekajNaWatki(FZmiana, blokada, koniec, QDeadlineTimer(czekaj), kwOczekiwane);
    // With czekaj 0 or less this is false, as the thread has had no chance to take the task. After
    // a timeout the task stays planned and may still run.
    return *wykonane;
}

int TWatekZadan::Wstaw(TZadanie zadanie, int opoznienie) {
    // Numbers go from 1 to the largest int and then start at 1 again: 5 gives 6, the largest gives
    // 0 + 1. Zero is never issued, which lets Przeplanuj return it for "nothing found".
    FIDOstZadania = FIDOstZadania % std::numeric_limits<int>::max() + 1;
    zadanie.IDZadania = FIDOstZadania;
    zadanie.KiedyAkcja = opoznienie > 0 ? DajCzasMs64() + quint64(opoznienie) : 0;
    // Keeps the list sorted by moment. A delay of 1000 at 5000 ms gives 6000 and goes behind tasks
    // already set for 6000; a delay of 0 or less goes to the very front, so the newest immediate
    // task runs first.
    const auto miejsce = opoznienie > 0
        ? std::ranges::upper_bound(FListaZadan, zadanie.KiedyAkcja, {}, &TZadanie::KiedyAkcja)
        : FListaZadan.begin();
    FListaZadan.insert(miejsce, std::move(zadanie));
    // The loop may be sleeping until a later moment than that of the new task and has to work out
    // its wait again.
    FZmiana.notify_all();
    return FIDOstZadania;
}

// ---- Asking

bool TWatekZadan::Zaplanowano(const TMetodaObiektu& metoda, const TVariant& parametr, bool pominParametr) const {
    const std::lock_guard blokada(FSekcja);
    return CzekaLubTrwa(TaMetoda(metoda, parametr, pominParametr));
}

bool TWatekZadan::Wykonano(int idZadania) const {
    const std::lock_guard blokada(FSekcja);
    // Means only "neither waiting nor running", so it is also true for a number that was
    // withdrawn, replanned or never issued.
    return !CzekaLubTrwa(TenNumer(idZadania));
}

bool TWatekZadan::TrwaWykonanieZadania() const {
    const std::lock_guard blokada(FSekcja);
    return FBiezaceZadanie.has_value();
}

bool TWatekZadan::TrwaWykonanie(const TMetodaObiektu& metoda, const TVariant& parametr, bool pominParametr) const {
    const std::lock_guard blokada(FSekcja);
    return Trwa(TaMetoda(metoda, parametr, pominParametr));
}

TWatekZadan::TWarunek TWatekZadan::TaMetoda(
    const TMetodaObiektu& metoda, const TVariant& parametr, bool pominParametr) {
    // Captures copies, so the condition stays valid after the caller's arguments are gone.
    return [=](const TZadanie& zadanie) {
        return zadanie.MetodaWyk == metoda && (pominParametr || TenSamParametr(zadanie.Parametry, parametr));
    };
}

TWatekZadan::TWarunek TWatekZadan::TenNumer(int idZadania) {
    return [=](const TZadanie& zadanie) { return zadanie.IDZadania == idZadania; };
}

bool TWatekZadan::Trwa(const TWarunek& warunek) const { return FBiezaceZadanie && warunek(*FBiezaceZadanie); }

bool TWatekZadan::CzekaLubTrwa(const TWarunek& warunek) const {
    return Trwa(warunek) || std::ranges::any_of(FListaZadan, warunek);
}

// ---- Withdrawing

bool TWatekZadan::WycofajMetode(const TMetodaObiektu& metoda, int czekaj) {
    return Wycofaj(TaMetoda(metoda, {}, true), czekaj);
}

bool TWatekZadan::WycofajMetodeZParam(const TMetodaObiektu& metoda, const TVariant& parametr, int czekaj) {
    return Wycofaj(TaMetoda(metoda, parametr, false), czekaj);
}

bool TWatekZadan::WycofajProc(TProceduraModulu procedura) {
    return Wycofaj([=](const TZadanie& zadanie) { return zadanie.Procedura == procedura; }, 0);
}

bool TWatekZadan::Wycofaj(const TWarunek& warunek, int czekaj) {
    const bool zZadania = IDBiezacegoWatku() == ThreadID();  // which cannot wait for its own end
    // Declared before the lock so that it is destroyed after it: the withdrawn task is freed with
    // the mutex released.
    TZadania wycofane;
    std::unique_lock blokada(FSekcja);
    // Takes out one task at most, the earliest that matches.
    if (const auto zadanie = std::ranges::find_if(FListaZadan, warunek); zadanie != FListaZadan.end()) {
        wycofane.splice(wycofane.end(), FListaZadan, zadanie);
        FZmiana.notify_all();
    }
    if (czekaj != 0 && !zZadania && Trwa(warunek)) {
        // Waits for the number that is running now, not for the condition, so a later run of the
        // same method does not prolong the wait.
        const auto skonczone = [this, to = TenNumer(FBiezaceZadanie->IDZadania)] { return !Trwa(to); };
        CzekajNaWatki(FZmiana, blokada, skonczone, QDeadlineTimer(std::max(czekaj, -1)), kwOczekiwane);  // -1: no limit
    }
    // Tells whether a waiting task was removed; having waited for a running one does not make it
    // true.
    return !wycofane.empty();
}

void TWatekZadan::OproznijListeZadan() {
    // Freed after the lock is released, as in Wycofaj. The running task is left alone.
    TZadania wycofane;
    const std::lock_guard blokada(FSekcja);
    wycofane.swap(FListaZadan);
    FZmiana.notify_all();
}

// ---- Pausing and ending

bool TWatekZadan::WstrzymajPrace(int czekaj) {
    if (Finished()) return true;
    std::unique_lock blokada(FSekcja);
    // Set before the wait, so the loop cannot take another task once the current one ends.
    FWstrzymany = true;
    const auto stoi = [this] { return !FBiezaceZadanie; };
    if (CzekajNaWatki(FZmiana, blokada, stoi, QDeadlineTimer(czekaj), kwOczekiwane)) return true;
    // WznowPrace takes the same mutex, which is not recursive, so it has to be released first.
    blokada.unlock();
    WznowPrace();
    return false;
}

void TWatekZadan::WznowPrace() {
    const std::lock_guard blokada(FSekcja);
    FWstrzymany = false;
    FZmiana.notify_all();
}

bool TWatekZadan::CzyWstrzymany() const {
    const std::lock_guard blokada(FSekcja);
    return FWstrzymany;
}

void TWatekZadan::ZakonczPraceWatku() {
    constexpr int Chwila = 240;
    if (Terminated()) return;
    Terminate();
    WaitFor(Chwila);
}

void TWatekZadan::Autodestrukcja(std::unique_ptr<TWatekZadan> watek) {
    // Ends the thread without blocking the caller: a thread already finished is destroyed here,
    // while a running one is handed over with its ownership.
    watek->Terminate();
    watek->OproznijListeZadan();
    if (!watek->WaitFor(0)) ZwolnijPoZakonczeniu(std::move(watek));
}

// Also lifts a pause. Since WznowPrace takes the lock, its notification cannot fall between the
// check of Terminated in WezZadanie and the wait that follows.
void TWatekZadan::Obudz() { TWatekZadan::WznowPrace(); }

// ---- Speaking to the user

void TWatekZadan::Synchronize(const std::function<void()>& metoda) {
    WykonajMimoBledow(NazwaWatku(), [&] { TThread::Synchronize(metoda); });
}

void TWatekZadan::Komunikat(const QString& tekst, int czasWSek) {
    if (Terminated()) return;
    const TKomunikatZWatku komunikat{tekst, czasWSek};
    // Only a message that stays until closed needs the main thread; a timed one is passed on as a
    // hint from the calling thread.
    if (czasWSek == DoZamkniecia)
        WykonajWWatkuGlownym(komunikat);
    else
        komunikat.PokazJakoPodpowiedz();
}

void TWatekZadan::ZakonczProgram(const QString& opis, int czasWSek) {
    if (Terminated()) return;
    // Logged at once on this thread; the queued message writes its own entry when the main thread
    // gets to it.
    ZglosWyjatek(u"ZakonczProgram: "_s + opis);
    Queue(TKomunikatZWatku{opis, czasWSek, true});
}

QString TWatekZadan::CoRobi() const {
    std::unique_lock blokada(FSekcja);
    // Works on a copy, because the task may end meanwhile and DajOpisMetody is virtual and should
    // not run under the lock.
    const std::optional<TZadanie> zadanie = FBiezaceZadanie;
    blokada.unlock();
    if (!zadanie) return {};
    if (zadanie->Procedura) return OpisAdresuKodu(reinterpret_cast<const void*>(zadanie->Procedura));
    return DajOpisMetody(zadanie->MetodaWyk, zadanie->Parametry);
}

void TWatekZadan::ZapiszWLogu(const QString& tekst, bool pokaz, bool logujStos) {
    // Without the host's log, the main thread has shown the text by now.
    const bool pokazany = JestWatekGlowny() && !JadroKlas().DajInterfejs<IZapisWyjatku>();
    // A result of 0 is taken as an entry nobody confirmed, so the text is shown from here unless
    // that has been done.
    if (ZapiszWyjatek(tekst, pokaz, {}, logujStos) == 0 && pokaz && !pokazany) Komunikat(tekst, DoZamkniecia);
}

void TWatekZadan::CoInitializeFail(bool& wykonac) {
    TQVOLEThread::CoInitializeFail(wykonac);
    ZapiszWLogu(u"TWatekZadan.CoInitializeFail"_s, false, true);
    ZakonczProgram(u"CoInitializeFail"_s, DoZamkniecia);
}

// ---- The thread itself

void TWatekZadan::Execute() {
    // Runs on every way out, including exceptions that the catch below does not take. The list is
    // emptied last, so tasks planned by the end handler go too, and callers waiting for them are
    // woken.
    const QScopeGuard koniec([this] {
        WykonajMimoBledow(NazwaWatku(), [this] { KoniecPracyWatku(); });
        OproznijListeZadan();
    });
    // Errors of single tasks are dealt with in WykonajZadanie; what arrives here, such as a
    // failure of the start handler, ends the thread.
    try {
        PoczatekPracyWatku();
        WykonujZadania();
    } catch (const std::exception& blad) {
        ObsluzWyjatekZadania(
            QVException(Format(u"wyjątek w wątku %s: %s", {NazwaWatku(), QString::fromUtf8(blad.what())})));
    }
}

void TWatekZadan::WykonujZadania() {
    while (const std::optional<TZadanie> zadanie = WezZadanie()) {
        // The flag and the current task change under one lock, so a waiting caller sees both. The
        // loop's own copy of the task outlives this guard, and what the task holds is let go after
        // the lock is released.
        const QScopeGuard koniec([&] {  // also when the task ends the thread
            const std::lock_guard blokada(FSekcja);
            if (zadanie->Wykonane) *zadanie->Wykonane = true;
            FBiezaceZadanie.reset();
            FZmiana.notify_all();
        });
        WykonajZadanie(*zadanie);
    }
}

// Waits until one is due. None when the thread is to end.
std::optional<TWatekZadan::TZadanie> TWatekZadan::WezZadanie() {
    std::unique_lock blokada(FSekcja);
    // Everything is checked afresh after each wake, as the list, the pause or Terminated may have
    // changed, or nothing at all.
    while (!Terminated()) {
        const quint64 teraz = DajCzasMs64();
        if (FWstrzymany || FListaZadan.empty()) {
            FZmiana.wait(blokada);
        } else if (const quint64 kiedy = FListaZadan.front().KiedyAkcja; kiedy > teraz) {
            // Sleeps just for the time left: due at 6000, now 5400, gives 600 ms. The branch
            // condition keeps the unsigned difference from wrapping.
            FZmiana.wait_for(blokada, milliseconds(kiedy - teraz));
        } else {
            // Moved from the list to the current task under one lock; otherwise Wykonano could
            // find it in neither place and call it done.
            FBiezaceZadanie = std::move(FListaZadan.front());
            FListaZadan.pop_front();
            return FBiezaceZadanie;
        }
    }
    return {};
}

void TWatekZadan::WykonajZadanie(const TZadanie& zadanie) {
    const auto slad = [&](const QString& etap) {
        if (Diagnostyka) ZapiszWLogu(etap + DajOpisMetody(zadanie.MetodaWyk, zadanie.Parametry), false, false);
    };
    try {
        // Plain procedures leave no trace in the diagnostics.
        if (zadanie.Procedura) return zadanie.Procedura(*this, zadanie.Parametry);
        slad(u"start "_s);
        zadanie.MetodaWyk(*this, zadanie.Parametry);
        slad(u"koniec "_s);
    } catch (const std::exception& blad) {
        ObsluzWyjatekZadania(blad);
    }
}

QString TWatekZadan::DajOpisMetody(const TMetodaObiektu& metoda, const TVariant&) const {
    return OpisAdresuKodu(metoda.AdresKodu());
}

void TWatekZadan::PoczatekPracyWatku() {
    if (OnPoczatekPracy) OnPoczatekPracy(*this);
}

void TWatekZadan::KoniecPracyWatku() {
    if (OnKoniecPracy) OnKoniecPracy(*this);
}

void TWatekZadan::ObsluzWyjatekZadania(const std::exception& blad) {
    ZapiszRaportBledu(blad);
    if (TrybPracyAplikacji() != TrybInteraktywny) return;
    // The text is copied, since the exception is gone by the time the main thread shows it.
    WykonajWWatkuGlownym(
        [tekst = QString::fromUtf8(blad.what())] { PortUzytkownika().PokazKomunikat(u"Błąd"_s, tekst, rkBlad); });
}
