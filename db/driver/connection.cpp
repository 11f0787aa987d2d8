/*
 * Keeps one session with the database and the list of clients that have statements in it. Client
 * and connection point at each other, and both SetConnection and the destructors keep the two
 * sides in step. Work goes through WSesji, and transactions are tracked by a flag here, with each
 * start and end reported to one monitor for the whole program. Disconnect drops the clients'
 * statements before the session, but the clients stay attached and can go on after the next
 * Connect.
 */
#include "db/driver/connection.h"
#include "db/driver/odbc/odbc_provider.h"
#include "db/driver/sqlite/sqlite_provider.h"
#include <mutex>
#include <shared_mutex>

EBladSterownika BrakPolaczeniaZBaza() { return {BladZerwanePolaczenie, u"brak połączenia z bazą danych"_s}; }

TKlientPolaczenia::~TKlientPolaczenia() {
    if (FPolaczenie) std::erase(FPolaczenie->FKlienci, this);
}

void TKlientPolaczenia::SetConnection(TPolaczenieBazy* polaczenie) {
    // Setting the same connection again keeps the driver's statement and its preparation.
    if (polaczenie == FPolaczenie) return;
    if (FPolaczenie) {
        OpuscSesje();
        std::erase(FPolaczenie->FKlienci, this);
    }
    FPolaczenie = polaczenie;
    if (FPolaczenie) FPolaczenie->FKlienci.push_back(this);
}

TPolaczenieBazy& TKlientPolaczenia::Polaczenie() const {
    if (!FPolaczenie) ZglosBlad(u"polecenie nie ma połączenia z bazą danych"_s);
    return *FPolaczenie;
}

TPolaczenieBazy::~TPolaczenieBazy() { OdlaczKlientow(); }

void TPolaczenieBazy::PrzejmijUstawienia(const TPolaczenieBazy& wzorzec) {
    // The open session belongs to the old settings; the new ones count from the next Connect.
    Disconnect();
    Ustawienia = wzorzec.Ustawienia;
    Dostawca = wzorzec.Dostawca;
    IsolationLevel = wzorzec.IsolationLevel;
    OnConnectionLost = wzorzec.OnConnectionLost;
}

static TDostawcaBazy& DostawcaSerwera(QStringView serwer) {
    static TDostawcaSQLite wbudowany;
    static TDostawcaODBC odbc;
    if (JestSerweremWbudowanym(serwer)) return wbudowany;
    return odbc;
}

void TPolaczenieBazy::Connect() {
    if (Connected()) return;
    // A session marked by Zerwano is still held, so its statements and the transaction flag are
    // cleared before a new one replaces it.
    Disconnect();
    FSesja = (Dostawca ? *Dostawca : DostawcaSerwera(Ustawienia.Server)).Polacz(Ustawienia);
    FWylacznosc = FSesja->Wylacznosc();
}

void TPolaczenieBazy::Disconnect() noexcept {
    // UtracSesje and not OpuscSesje: a prepared statement remembers that it was, and is prepared
    // anew in the next session.
    for (TKlientPolaczenia* klient : FKlienci)
        klient->UtracSesje();
    FSesja.reset();
    FZerwane = false;
    // A transaction still open ends with its session, so the monitor hears of a rollback although
    // none was sent from here.
    if (std::exchange(FWTransakcji, false)) PowiadomMonitor(*this, ktRollback);
}

void TPolaczenieBazy::OdlaczKlientow() noexcept {
    // Each call takes the client off FKlienci, which would upset a loop over the list itself but
    // brings this one to its end.
    while (!FKlienci.empty())
        FKlienci.back()->SetConnection(nullptr);
}

void TPolaczenieBazy::StartTransaction() {
    if (FWTransakcji) ZglosBlad(u"transakcja jest już aktywna"_s);
    WSesji([&](TSesjaSterownika& sesja) { sesja.StartTransaction(IsolationLevel); });
    FWTransakcji = true;
    PowiadomMonitor(*this, ktStart);
}

void TPolaczenieBazy::Commit() {
    SprawdzTransakcje();
    WSesji([](TSesjaSterownika& sesja) { sesja.Commit(); });
    // Reached only if the session did not throw; after a failed commit the transaction still
    // counts as active and Rollback can be called.
    FWTransakcji = false;
    PowiadomMonitor(*this, ktCommit);
}

void TPolaczenieBazy::Rollback() {
    SprawdzTransakcje();
    WSesji([](TSesjaSterownika& sesja) { sesja.Rollback(); });
    FWTransakcji = false;
    PowiadomMonitor(*this, ktRollback);
}

void TPolaczenieBazy::Savepoint(const QString& nazwa) {
    SprawdzTransakcje();
    WSesji([&](TSesjaSterownika& sesja) { sesja.Savepoint(nazwa); });
}

void TPolaczenieBazy::RollbackToSavepoint(const QString& nazwa) {
    SprawdzTransakcje();
    WSesji([&](TSesjaSterownika& sesja) { sesja.RollbackToSavepoint(nazwa); });
}

QString TPolaczenieBazy::ServerVersion() {
    return WSesji([](TSesjaSterownika& sesja) { return sesja.ServerVersion(); });
}

QString TPolaczenieBazy::ClientVersion() {
    return WSesji([](TSesjaSterownika& sesja) { return sesja.ClientVersion(); });
}

void TPolaczenieBazy::ZwolnijSesje() {
    // Rows still unread are fetched first, to free the session for the next statement. This can
    // itself lose the connection, so the check comes after it.
    if (FCzytajacy) FCzytajacy->Doczytaj();
    if (!Connected()) throw BrakPolaczeniaZBaza();
}

// The session stays until Disconnect: one of its statements is still running.
void TPolaczenieBazy::Zerwano() {
    FZerwane = true;
    if (OnConnectionLost) OnConnectionLost();
}

void TPolaczenieBazy::SprawdzTransakcje() const {
    if (!FWTransakcji) ZglosBlad(u"transakcja nie jest aktywna"_s);
}

namespace {

struct TMonitor {
    std::shared_mutex Blokada;
    TMonitorTransakcji Zdarzenie;
};

TMonitor& Monitor() {
    static TMonitor monitor;
    return monitor;
}

}  // namespace

void UstawMonitorTransakcji(TMonitorTransakcji monitor) {
    const std::lock_guard blokada(Monitor().Blokada);
    Monitor().Zdarzenie = std::move(monitor);
}

void PowiadomMonitor(const TPolaczenieBazy& polaczenie, TKrokTransakcji krok, const Exception* blad) noexcept {
    WykonajMimoBledow(u"PowiadomMonitor", [&] {
        const std::shared_lock blokada(Monitor().Blokada);
        // Runs under the shared lock: several threads may be in the handler at once, and it must
        // not call UstawMonitorTransakcji, which would wait for this very lock.
        if (Monitor().Zdarzenie) Monitor().Zdarzenie(polaczenie, krok, blad);
    });
}
