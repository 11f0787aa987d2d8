#include "db/connection_pool.h"
#include "base/records/error_reporting.h"
#include "services/ole_thread.h"
#include <QDeadlineTimer>
#include <QScopeGuard>

using namespace std::chrono_literals;

void TQVDBConnection::OpenConnection(const TPolaczenieBazy& wzorzec) {
    const bool ole = InicjujOLE();
    const auto zwolnij = qScopeGuard([&] {
        if (ole) ZwolnijOLE();
    });
    DatabaseConnection.PrzejmijUstawienia(wzorzec);
    DatabaseConnection.Connect();
}

static QDeadlineTimer Termin(qint64 timeoutMs) {
    return timeoutMs < 0 ? QDeadlineTimer(QDeadlineTimer::Forever) : QDeadlineTimer(timeoutMs, Qt::PreciseTimer);
}

bool TQVDBConnection::LockConnection(qint64 timeoutMs) {
    constexpr std::chrono::nanoseconds CoIleSprawdzacWatek = 250ms;  // nobody tells that the holder has ended
    const QDeadlineTimer termin = Termin(timeoutMs);
    std::unique_lock blokada(FBlokada);
    const auto miejsce = FKolejka.insert(FKolejka.end(), IDBiezacegoWatku());
    const auto wyjdz = qScopeGuard([&] { FKolejka.erase(miejsce); });

    const auto koniecCzekania = [&] { return FKilled || (FThreadID == Wolne && FKolejka.begin() == miejsce); };
    while (!koniecCzekania()) {
        if (termin.hasExpired()) return false;
        if (FThreadID != Wolne && CzyWatekZakonczony(FThreadID)) {
            FKilled = true;  // else all later requests would come here, where the fewest wait
            FZmiana.notify_all();
            ZglosBlad(u"niezwolniony mutex"_s);
        }
        FZmiana.wait_for(blokada, std::min(termin.remainingTimeAsDuration(), CoIleSprawdzacWatek));
    }
    if (FKilled) return false;
    FThreadID = *miejsce;
    FLastUsed = FZegar.Teraz();
    return true;
}

void TQVDBConnection::UnlockConnection() {
    const std::lock_guard blokada(FBlokada);
    FThreadID = Wolne;
    FLastUsed = FZegar.Teraz();
    FZmiana.notify_all();
}

void TQVDBConnection::Kill() {
    const std::lock_guard blokada(FBlokada);
    FKilled = true;
    FZmiana.notify_all();
}

void TQVDBConnection::KillIfIdle(std::chrono::seconds czas) {
    const std::lock_guard blokada(FBlokada);
    if (FThreadID == Wolne && FKolejka.empty() && (czas <= 0s || FZegar.Teraz() - FLastUsed > czas)) FKilled = true;
}

bool TQVDBConnection::Locked() const { return !LockedByThread(Wolne); }

bool TQVDBConnection::LockedByThread(qint64 idWatku) const {
    const std::lock_guard blokada(FBlokada);
    return FThreadID == idWatku;
}

int TQVDBConnection::LockCount() const {
    const std::lock_guard blokada(FBlokada);
    return int(FKolejka.size()) + (FThreadID == Wolne ? 0 : 1);
}

TZegarPuli::TChwila TQVDBConnection::LastUsed() const {
    const std::lock_guard blokada(FBlokada);
    return FLastUsed;
}

bool TQVDBConnection::Killed() const {
    const std::lock_guard blokada(FBlokada);
    return FKilled;
}

class TQVDBConnPoolGarbageCol : public TQVOLEThread {
public:
    TQVDBConnPoolGarbageCol(const QString& nazwa, TQVDBConnectionPool& pula, std::chrono::milliseconds sekunda)
        : TQVOLEThread(nazwa), FConnPool(pula), FSekunda(sekunda) {}
    ~TQVDBConnPoolGarbageCol() override { Zatrzymaj(); }

private:
    void Execute() override {
        while (Odczekaj())
            WykonajMimoBledow(u"DoGarbageCollection", [&] { FConnPool.DoGarbageCollection(); });
    }

    bool Odczekaj() {
        std::unique_lock blokada(FBlokada);
        return !FStop.wait_for(blokada, FConnPool.GarbageInterval() * FSekunda, [&] { return Terminated(); });
    }

    void Obudz() override {
        const std::lock_guard blokada(FBlokada);
        FStop.notify_all();
    }

    TQVDBConnectionPool& FConnPool;
    const std::chrono::milliseconds FSekunda;
    std::mutex FBlokada;
    std::condition_variable FStop;
};

TQVDBConnectionPool::TQVDBConnectionPool(TZegarPuli zegar) : FZegar(std::move(zegar)) {}

// A connection that somebody still holds is closed when they let go of it.
TQVDBConnectionPool::~TQVDBConnectionPool() {
    FGarbageCol.reset();
    for (const TPolaczenie& polaczenie : FPolaczenia) {
        WykonajMimoBledow(u"KillConnections", [&] {
            if (polaczenie->Locked() && !polaczenie->Killed())
                ZapiszWyjatek(u"zablokowane połączenie do bazy danych"_s, /*pokaz=*/true);
        });
        polaczenie->Kill();
    }
}

// Names of files that differ in the case of a letter are two databases.
static bool TenSamAdres(const QString& a, const QString& b) {
    const QStringView serwer = QStringView(a).left(a.indexOf(u':'));
    if (a.compare(b, Qt::CaseInsensitive) != 0) return false;
    return !JestSerweremWbudowanym(serwer) || b.endsWith(QStringView(a).mid(serwer.size()));
}

int TQVDBConnectionPool::RegisterDatabase(const QString& adres) {
    const std::lock_guard blokada(FBlokada);
    for (int id = 0; id < FDBNameList.size(); ++id)
        if (TenSamAdres(FDBNameList[id], adres)) return id;
    FDBNameList.append(adres);
    return int(FDBNameList.size()) - 1;
}

TQVDBConnectionPool::TPolaczenie TQVDBConnectionPool::GetDBConnection(
    int dbId, const TPolaczenieBazy& wzorzec, qint64 timeoutMs) {
    const QDeadlineTimer termin = Termin(timeoutMs);
    for (;;) {
        const auto [wybor, polaczenie] = Wybierz(dbId);
        if (!polaczenie) break;
        if (wybor == wZajete && !polaczenie->LockConnection(termin.remainingTime())) {
            if (polaczenie->Killed()) continue;  // which has made room for another
            break;
        }
        auto porzuc = qScopeGuard([&wziete = *polaczenie] { wziete.Kill(); });
        if (wybor == wNowe) polaczenie->OpenConnection(wzorzec);
        UruchomSprzatanie();
        porzuc.dismiss();
        return polaczenie;
    }
    ZglosBlad(u"nie udało się pobrać połączenia do bazy danych z puli"_s);
}

static bool KrocejSieCzeka(const TQVDBConnection& a, const TQVDBConnection& b) {
    const int roznica = a.LockCount() - b.LockCount();
    return roznica != 0 ? roznica < 0 : a.LastUsed() > b.LastUsed();
}

// A new connection stands in the list before it is opened: whoever finds the pool full can wait for it.
std::pair<TQVDBConnectionPool::TWybor, TQVDBConnectionPool::TPolaczenie> TQVDBConnectionPool::Wybierz(int dbId) {
    std::vector<TPolaczenie> zabite;  // go after the lock
    const std::lock_guard blokada(FBlokada);
    zabite = WyjmijZabite();
    FUzyteBazy.insert(dbId);

    TPolaczenie najlepsze;
    for (const TPolaczenie& polaczenie : FPolaczenia) {
        if (polaczenie->DBId() != dbId || polaczenie->LockedByThread(IDBiezacegoWatku())) continue;
        if (polaczenie->LockConnection(0)) return {wWolne, polaczenie};
        if (!najlepsze || KrocejSieCzeka(*polaczenie, *najlepsze)) najlepsze = polaczenie;
    }
    if (const int limit = FMaxConnections; limit > 0 && std::ssize(FPolaczenia) >= limit) return {wZajete, najlepsze};

    const TPolaczenie& nowe = FPolaczenia.emplace_back(std::make_shared<TQVDBConnection>(dbId, FZegar));
    nowe->LockConnection(0);
    return {wNowe, nowe};
}

std::vector<TQVDBConnectionPool::TPolaczenie> TQVDBConnectionPool::WyjmijZabite() {
    std::vector<TPolaczenie> zabite;
    for (TPolaczenie& polaczenie : FPolaczenia)
        if (polaczenie->Killed()) zabite.push_back(std::move(polaczenie));
    std::erase(FPolaczenia, nullptr);
    return zabite;
}

void TQVDBConnectionPool::UruchomSprzatanie() {
    const std::lock_guard blokada(FBlokada);
    if (FGarbageCol) return;
    FGarbageCol = std::make_unique<TQVDBConnPoolGarbageCol>(u"puli połączeń dla "_s + FGUID, *this, FZegar.Sekunda);
    FGarbageCol->Start();
}

void TQVDBConnectionPool::KillConnection(TPolaczenie& polaczenie) {
    if (polaczenie->Killed()) return;
    std::vector<TPolaczenie> zabite;
    const std::lock_guard blokada(FBlokada);
    if (!FUzyteBazy.contains(polaczenie->DBId()))
        ZglosBladFmt(u"nie znaleziono bazy danych o id=%d", {polaczenie->DBId()});
    polaczenie->Kill();
    zabite = WyjmijZabite();
    zabite.push_back(std::exchange(polaczenie, nullptr));
}

void TQVDBConnectionPool::DoGarbageCollection() {
    const std::chrono::seconds czas(ConnectionInactivityTimeout());
    std::vector<TPolaczenie> zabite;
    const std::lock_guard blokada(FBlokada);
    for (const TPolaczenie& polaczenie : FPolaczenia)
        polaczenie->KillIfIdle(czas);
    zabite = WyjmijZabite();
}

int TQVDBConnectionPool::ConnectionCount() const {
    const std::lock_guard blokada(FBlokada);
    return int(std::ranges::count(FPolaczenia, false, &TQVDBConnection::Killed));
}

void TQVDBConnectionPool::SetGarbageInterval(int sekundy) {
    constexpr int najmniej = 10;
    if (sekundy < najmniej) ZglosBladFmt(u"GarbageInterval musi być większy bądz równy %d", {najmniej});
    FGarbageInterval = sekundy;
}

QString TQVDBConnectionPool::GUID() const {
    const std::lock_guard blokada(FBlokada);
    return FGUID;
}

void TQVDBConnectionPool::SetGUID(const QString& guid) {
    const std::lock_guard blokada(FBlokada);
    FGUID = guid;
}
