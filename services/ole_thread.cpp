#include "services/ole_thread.h"
#include "base/core/user_port.h"
#include "base/records/error_reporting.h"
#include "base/system/process.h"
#include "base/system/version_info.h"
#include <QFileInfo>
#include <QScopeGuard>
#include <shared_mutex>

namespace {

struct TStanOLE {
    std::mutex Zamek;
    int Ile = 0;
    qint64 PierwszyWatek = 0;
    qint64 WatekStartu = 0;
    std::atomic<int (*)()> Inicjuj = nullptr;

    std::shared_mutex ZamekPowiadomien;
    TPowiadomienieOKoncuWatku Powiadomienie;
};

TStanOLE& Stan() {
    static TStanOLE& stan = *new TStanOLE;  // never freed: threads may outlive every static object
    return stan;
}

thread_local int IleWWatku = 0;

void ZglosBladOLE(QStringView funkcja, const QString& powod) {
    const QString tekst = Format(u"Błąd %s : %s", {funkcja, powod});
    ZglosWyjatek(tekst);
    ZapiszWyjatek(tekst + u"\rSkontaktuj się z Velmor Software."_s, true, {}, true);
}

// For a thread that cannot do it itself.
void ZwolnijZaInnyWatek() {
    const std::lock_guard blokada(Stan().Zamek);
    Stan().Ile = std::max(Stan().Ile - 1, 0);
}

void PowiadomOKoncu(qint64 idWatku, bool zabity) {
    const std::shared_lock blokada(Stan().ZamekPowiadomien);
    if (Stan().Powiadomienie) Stan().Powiadomienie(idWatku, zabity);
}

class TQVOLEAnonymousThread : public TQVOLEThread {
public:
    TQVOLEAnonymousThread(std::function<void()> procedura, QString nazwa)
        : TQVOLEThread(std::move(nazwa)), FProc(std::move(procedura)) {}
    ~TQVOLEAnonymousThread() override { Zatrzymaj(); }

private:
    void Execute() override { FProc(); }

    const std::function<void()> FProc;
};

}  // namespace

bool InicjujOLE() {
    const auto inicjuj = Stan().Inicjuj.load();
    if (const int wynik = inicjuj ? inicjuj() : 0; wynik != 0 && wynik != 1) {
        ZglosBladOLE(u"CoInitialize", QString::number(wynik));
        return false;
    }
    const std::lock_guard blokada(Stan().Zamek);
    if (Stan().Ile++ == 0) Stan().PierwszyWatek = IDBiezacegoWatku();
    ++IleWWatku;
    return true;
}

void ZwolnijOLE() {
    QStringList bledy;  // reported without the lock: the report may start or end a thread
    {
        const std::lock_guard blokada(Stan().Zamek);
        if (Stan().Ile == 0)
            bledy.append(u"nadmiarowe wywołanie"_s);
        else if (IleWWatku == 0)
            bledy.append(u"nadmiarowe wywołanie w wątku"_s);
        if (IleWWatku > 0) --IleWWatku;
        if (Stan().Ile > 0 && --Stan().Ile == 0 && Stan().PierwszyWatek != IDBiezacegoWatku())
            bledy.append(u"błędny wątek zamykający"_s);
    }
    for (const QString& blad : bledy)
        ZglosBladOLE(u"CoUninitialize", blad);
}

int IleInicjacjiOLE() {
    const std::lock_guard blokada(Stan().Zamek);
    return Stan().Ile;
}

void UstawInicjacjeOLE(int (*inicjuj)()) { Stan().Inicjuj = inicjuj; }

void RozpocznijOLE() {
    if (InicjujOLE()) Stan().WatekStartu = IDBiezacegoWatku();
}

void ZakonczOLE() {
    // The host need not end the program on the thread that began it.
    const qint64 watekStartu = std::exchange(Stan().WatekStartu, 0);
    if (watekStartu == IDBiezacegoWatku())
        ZwolnijOLE();
    else if (watekStartu)
        ZwolnijZaInnyWatek();

    if (const int zostalo = IleInicjacjiOLE())
        PortUzytkownika().PokazKomunikat(QFileInfo(DajNazwePlikuProgramu()).fileName(),
            Format(u"niezwolnione OLE - %d raz(y)", {zostalo}), rkOstrzezenie);
}

void UstawPowiadomienieOKoncuWatku(TPowiadomienieOKoncuWatku powiadomienie) {
    const std::lock_guard blokada(Stan().ZamekPowiadomien);
    Stan().Powiadomienie = std::move(powiadomienie);
}

TQVOLEThread& TQVOLEThread::CreateAnonymousThread(std::function<void()> procedura, QString nazwa) {
    auto watek = std::make_unique<TQVOLEAnonymousThread>(std::move(procedura), std::move(nazwa));
    TQVOLEThread& wynik = *watek;
    ZwolnijPoZakonczeniu(std::move(watek));
    return wynik;
}

void TQVOLEThread::ZabijWatek() {
    if (FMaOLE.exchange(false)) ZwolnijZaInnyWatek();
    FZabity = true;
    Terminate();
    PowiadomOKoncu(ThreadID(), true);
}

void TQVOLEThread::Run() {
    bool wykonac = true;
    if (InicjujOLE())
        FMaOLE = true;
    else
        CoInitializeFail(wykonac);
    if (!wykonac) return;
    {
        const QScopeGuard zwolnij([this] {
            if (FMaOLE.exchange(false)) WykonajMimoBledow(NazwaWatku(), ZwolnijOLE);
        });
        Execute();
    }
    if (!FZabity) PowiadomOKoncu(ThreadID(), false);
}
