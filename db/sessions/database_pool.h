// The open database sessions of the process, with their connections and named locks:
//     TRef<IQVDatabasePool> pula = Utworz<TImplemIQVDatabasePoolMS>();
// It needs a GUID before the first lock, and so before the first schema.
#pragma once

#include "base/core/type_names.h"
#include "db/sessions/database_ms.h"

class TBlokadyPuli;
class TUslugiTablic;

// The class of the sessions that a pool makes.
struct TKlasaBazyDanych {
    QString Nazwa;
    bool JestMS = false;
    TRef<TdtmQVDatabase> (*Nowa)(const TZasobyPuliBaz& zasoby) = nullptr;
};

template<std::derived_from<TdtmQVDatabase> T> TKlasaBazyDanych KlasaBazyDanych() {
    return {NazwaTypu(typeid(T)), std::derived_from<T, TdtmQVDatabaseMS>,
        [](const TZasobyPuliBaz& zasoby) -> TRef<TdtmQVDatabase> { return Utworz<T>(zasoby); }};
}

class TImplemIQVDatabasePool : public IQVDatabasePoolEx, public TLiczony {
public:
    ~TImplemIQVDatabasePool() override;

    int GetMaxConnections() const override;
    int GetGarbageInterval() const override;
    int GetConnectionInactivityTimeout() const override;
    void SetMaxConnections(int ile) override;
    void SetGarbageInterval(int sekundy) override;
    void SetConnectionInactivityTimeout(int sekundy) override;

    TRef<IQVDatabase> GetDatabase(IQVDBSchema* schema, const TOpcjeLogowBazy* opcje, const QString& sesja,
        bool tworzBaze = false, bool komunikaty = true, bool naprawa = false) override;
    std::vector<TRef<IQVDatabase>> DajBazyDanych() override;
    TRef<IQVDatabase> GetSession(const QString& sesja) override;
    TRef<IQVDatabase> RegisterSession(
        const TOpcjeLogowBazy& opcje, const QString& sesja, bool tworzBaze = false, bool komunikaty = true) override;
    void UnregisterSession(const QString& sesja) override;
    bool SessionExists(const QString& sesja) override;
    void ReleaseDatabase(TRef<IQVDatabase>& baza) override;

    bool AcquireLock(const QString& idBlokady, const QString& sesja) override;
    bool AcquireLockFor(const QString& idBlokady, IQVDatabase& baza) override;
    void ReleaseLock(const QString& idBlokady, const QString& sesja) override;
    void ReleaseLockFor(const QString& idBlokady, IQVDatabase& baza) override;
    bool LockExists(const QString& idBlokady, const QString& sesja) override;
    bool LockExistsFor(const QString& idBlokady, IQVDatabase& baza) override;
    TRef<ISQLWgBazy> GetSQLDialect() const override { return FZasoby.Dialekt; }

    QString GetGUID() const override;
    void SetGUID(const QString& guid) override;
    bool GetShowMessages() const override { return FShowMessages; }
    void SetShowMessages(bool komunikaty) override { FShowMessages = komunikaty; }

protected:
    TImplemIQVDatabasePool(
        TKlasaBazyDanych klasa, std::unique_ptr<TUslugiTablic> uslugi, const TOtoczenieBaz& otoczenie);
    void ZatrzymajBlokady();  // a descendant's destructor begins with it: their thread calls the pool

private:
    const TKlasaBazyDanych FQVDatabaseClass;
    const std::unique_ptr<TUslugiTablic> FUslugiTablic;
    const TZasobyPuliBaz FZasoby;
    TQVListaInterfejsow FListaBazDanych;  // by their names in capitals
    std::unique_ptr<TBlokadyPuli> FBlokady;
    std::atomic<bool> FShowMessages = true;
    std::atomic<int> FIleRejestracji = 0;
};

class TImplemIQVDatabasePoolMS final : public TImplemIQVDatabasePool, public IQVDatabasePoolMS {
public:
    explicit TImplemIQVDatabasePoolMS(
        const TKlasaBazyDanych& klasa = KlasaBazyDanych<TdtmQVDatabaseMS>(), const TOtoczenieBaz& otoczenie = {});
    ~TImplemIQVDatabasePoolMS() override { ZatrzymajBlokady(); }

    const TKlasa& GetLoginOptionsClass() const override;
    TWynikOtwarciaBazy OpenConnection(TPolaczenieBazy& polaczenie, int timeout, int timeoutBlokadMs,
        bool ustawOpcjeBazy, bool komunikaty, TTworzenieBazy tworzenie, const TOpcjeLogowBazy& opcje) override;
};
