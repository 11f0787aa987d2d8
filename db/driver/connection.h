// A connection to a database of any kind, with the commands that are attached to it. For one thread at a time.
#pragma once

#include "base/core/events.h"
#include "db/driver/provider.h"

class TPolaczenieBazy;

inline bool JestSerweremWbudowanym(QStringView serwer) { return serwer.compare(u"sqlite", Qt::CaseInsensitive) == 0; }

EBladSterownika BrakPolaczeniaZBaza();

// What runs on a connection. Either of the two may end first.
class TKlientPolaczenia {
public:
    TKlientPolaczenia() = default;
    virtual ~TKlientPolaczenia();
    Q_DISABLE_COPY_MOVE(TKlientPolaczenia)

    TPolaczenieBazy* Connection() const { return FPolaczenie; }
    void SetConnection(TPolaczenieBazy* polaczenie);

protected:
    TPolaczenieBazy& Polaczenie() const;  // an error without one

private:
    friend class TPolaczenieBazy;
    virtual void OpuscSesje() noexcept = 0;               // drops all that belongs to the session
    virtual void UtracSesje() noexcept { OpuscSesje(); }  // the same, though its user has not asked for it
    virtual void Doczytaj() noexcept {}                   // the session is needed: rows that wait in it go into memory

    TPolaczenieBazy* FPolaczenie = nullptr;
};

// It never connects by itself: what follows a lost connection must not run outside the transaction that was lost.
class TPolaczenieBazy {
public:
    TPolaczenieBazy() = default;
    ~TPolaczenieBazy();
    Q_DISABLE_COPY_MOVE(TPolaczenieBazy)

    TUstawieniaPolaczenia Ustawienia;
    TDostawcaBazy* Dostawca = nullptr;  // none: the embedded one for the server "sqlite", otherwise ODBC
    TQVTransIsolationLevel IsolationLevel = QVTILReadCommited;
    TZdarzenie<void()> OnConnectionLost;
    void PrzejmijUstawienia(const TPolaczenieBazy& wzorzec);  // all of the above; disconnects
    bool ReadOnly = false;  // the transaction's mark for the monitor; nothing enforces it

    void Connect();
    void Disconnect() noexcept;  // an open transaction is rolled back; results keep the rows they have read
    bool Connected() const { return FSesja && !FZerwane; }
    void OdlaczKlientow() noexcept;
    std::vector<TKlientPolaczenia*> Klienci() const { return FKlienci; }

    bool InTransaction() const { return FWTransakcji; }
    void StartTransaction();
    void Commit();  // after a failure the transaction is still to be rolled back
    void Rollback();
    void Savepoint(const QString& nazwa);
    void RollbackToSavepoint(const QString& nazwa);

    QString ServerVersion();
    QString ClientVersion();

    // The only way to the session: a step of the provider, once no rows wait in it.
    template<class TKrok> auto WSesji(TKrok krok) {
        ZwolnijSesje();
        return Pilnuj([&] { return krok(*FSesja); });
    }

private:
    friend class TKlientPolaczenia;
    friend class TZapytanieBazy;

    template<class TKrok> auto Pilnuj(TKrok krok) {
        try {
            return krok();
        } catch (const EBladSterownika& blad) {
            if (blad.Numer == BladZerwanePolaczenie) Zerwano();
            throw;
        }
    }
    void ZwolnijSesje();
    void Zerwano();
    void SprawdzTransakcje() const;

    std::unique_ptr<TSesjaSterownika> FSesja;
    std::shared_ptr<const void> FWylacznosc;  // outlives the session, so that the file stays ours until the next one
    std::vector<TKlientPolaczenia*> FKlienci;
    TKlientPolaczenia* FCzytajacy = nullptr;
    bool FZerwane = false;
    bool FWTransakcji = false;
};

// ---- For diagnostics: hears of transactions on all connections, afterwards and in their threads.

enum TKrokTransakcji : quint8 { ktStart, ktCommit, ktRollback };

// With an error: that step has failed. Setting it waits for the notices under way.
using TMonitorTransakcji = TZdarzenie<void(const TPolaczenieBazy& polaczenie, TKrokTransakcji, const Exception* blad)>;
void UstawMonitorTransakcji(TMonitorTransakcji monitor);
void PowiadomMonitor(const TPolaczenieBazy& polaczenie, TKrokTransakcji krok, const Exception* blad = nullptr) noexcept;
