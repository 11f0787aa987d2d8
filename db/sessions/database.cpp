// Opening, connections and locks of a database. Its statements stand in database_statements.cpp.
#include "db/sessions/database.h"
#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "base/records/login_options.h"
#include "base/system/folders.h"
#include "base/text/unique_ids.h"
#include "db/connection_handle.h"
#include "db/connection_pool.h"
#include "db/schema/schema_upgrade.h"
#include "services/db_schema.h"
#include "services/interfaces/program_config.h"

TdtmQVDatabase::TdtmQVDatabase(const TZasobyPuliBaz& zasoby, const TPolaczenieBazy& wzorzecPolaczen)
    : FOtoczenie(zasoby.Otoczenie), FQVDatabasePool(zasoby.Pula), FDBConnPool(zasoby.Polaczenia),
      FDialekt(zasoby.Dialekt), FDBConnTemplate(wzorzecPolaczen) {}

TdtmQVDatabase::~TdtmQVDatabase() = default;

// Registered connections hold their database, so they have to go before it can.
void TdtmQVDatabase::OdlaczOdPuli() {
    // From here on Pula() reports an error, and with it the calls for locks.
    FQVDatabasePool = nullptr;
    if (FListaPolaczen.IleInterfejsow() == 0) return;
    // Emptied before the error is reported, so that the connections are let go in that case too.
    FListaPolaczen.Zeruj();
    ZglosBlad(u"niezwolnione transakcje w bazie danych:\r"_s + FOpcjeLogow->OpisOpcji());
}

IQVDatabasePool& TdtmQVDatabase::Pula() const {
    // Read once, so that the pointer tested is also the one returned.
    IQVDatabasePool* pula = FQVDatabasePool;
    if (!pula) ZglosBlad(u"pula baz danych już nie istnieje"_s);
    return *pula;
}

void TdtmQVDatabase::Komunikat(QStringView wzor, TStale dane) const { ZapiszWyjatekFmt(wzor, dane, FPokazujKom); }

void TdtmQVDatabase::SprawdzZapis() const {
    if (FTylkoDoOdczytu) ZglosBlad(u"baza tylko do odczytu"_s);
}

// ---- Opening

bool TdtmQVDatabase::OtworzTabliceBazy(const TOpcjeLogowBazy& opcje, const QString& sesja, bool tworzBaze,
    bool komunikaty, bool naprawa, IQVDBSchema* schema) {
    // Held through connecting and the schema's upgrade, and also guards FPokazujKom, which each
    // call sets anew for the methods below it.
    const std::lock_guard blokada(FSekcjaOtwarciaBazy);
    FPokazujKom = komunikaty;
    const auto opisBledu = [&] {
        return Format(u"Błąd otwarcia bazy (%s), sesja: %s, schema: %s, wersja: %d",
            {opcje.OpisOpcji(), sesja, schema ? schema->DajNazweSchemy() : QString(),
                schema ? schema->DajWersjeSchemy() : -1});
    };
    try {
        if (!FBylaOtwartaBaza) {
            if (!Polacz(opcje, sesja, tworzBaze, opisBledu())) return false;
        } else if (!SameLoginOptions(*FOpcjeLogow, opcje) && !SameLoginOptions(*FOpcjePodane, opcje)) {
            ZglosBlad(u"niezgodne opcje logowania"_s);
        }
        // Without a schema a successful opening is all that was asked.
        return !schema || AktualizujScheme(*schema, naprawa);
    } catch (const Exception& blad) {
        Komunikat(u"%s:\r%s", {opisBledu(), blad.Message});
        return false;
    }
}

// A service may start before its database server does.
static bool PracujeWTle() {
    const auto konfig = JadroKlas().DajInterfejs<IKonfigProgramu>();
    if (!konfig) return false;
    const QString tryb = konfig->OdczytajParametr(u"TrybPracy"_s);
    // Any mode but these two counts as background work, an empty one included. Without a
    // configuration the answer is no.
    return tryb != u"tpAktywna" && tryb != u"tpAplikacja";
}

bool TdtmQVDatabase::Polacz(
    const TOpcjeLogowBazy& opcje, const QString& sesja, bool tworzBaze, const QString& opisBledu) {
    // If the database may be created, the user is asked when messages are shown, and it is created
    // without asking when they are not.
    const TTworzenieBazy tworzenie = !tworzBaze ? tbNie : FPokazujKom ? tbZapytaj : tbTak;
    // Connecting works on a clone, so the caller's options stay as given and can be kept in
    // FOpcjePodane.
    auto uzupelnione = Klonuj(opcje);
    CloseDatabase();
    if (const TWynikOtwarciaBazy wynik = ConnectDatabase(*uzupelnione, tworzenie); !wynik.Otwarta) {
        CloseDatabase();
        if (FPokazujKom && wynik.Blad.isEmpty()) return false;
        // With messages on, or in a program that does not work in the background, the first
        // failure is final. A silent background program goes on to try again.
        if (FPokazujKom || !PracujeWTle()) ZglosBlad(wynik.Blad);
        PonawiajPolaczenie(*uzupelnione, tworzenie, opisBledu);
    }
    CloseDatabase();  // from now on it is only the template of the pool's connections
    SetSessionName(sesja);
    FOpcjePodane = Klonuj(opcje);
    FOpcjeLogow = std::move(uzupelnione);
    FDBId = FDBConnPool->RegisterDatabase(opcje.DajAdresBazy());
    FTylkoDoOdczytu = opcje.TylkoDoOdczytu();
    // Set last, after connecting has succeeded and the other fields are filled; after a failure it
    // stays as it was, and the next call connects afresh.
    FBylaOtwartaBaza = true;
    return true;
}

// Waits before each try, since one has just failed: 60 tries, 60,000 ms apart, make an hour or
// more. Each failure is logged and the last is also reported. OtworzTabliceBazy holds its lock all
// that time, so other callers that open this database wait too.
void TdtmQVDatabase::PonawiajPolaczenie(TOpcjeLogowBazy& opcje, TTworzenieBazy tworzenie, const QString& opisBledu) {
    constexpr int IleProb = 60, PrzerwaMs = 60'000;
    for (int proba = 1;; ++proba) {
        FOtoczenie.Spij(PrzerwaMs);
        const TWynikOtwarciaBazy wynik = ConnectDatabase(opcje, tworzenie);
        if (wynik.Otwarta) return;
        ZapiszWyjatekFmt(u"%s, próba nr: %d", {opisBledu + u":\r"_s + wynik.Blad, proba});
        if (proba == IleProb) ZglosBlad(wynik.Blad);
    }
}

// Needs a database that has been opened, as Polacz is where FOpcjeLogow is filled.
void TdtmQVDatabase::GetLoginOptions(TOpcjeLogowBazy& cel) const { cel.KopiujDane(*FOpcjeLogow); }

// ---- Schemas

bool TdtmQVDatabase::UpdateSchema(IQVDBSchema& schema, bool naprawa, bool komunikaty) {
    const std::lock_guard blokada(FSekcjaOtwarciaBazy);
    FPokazujKom = komunikaty;
    return AktualizujScheme(schema, naprawa);
}

// Takes no lock itself, so the caller must hold FSekcjaOtwarciaBazy. If the Wersjonator schema
// cannot be brought up to date, the requested one is not touched.
bool TdtmQVDatabase::AktualizujScheme(IQVDBSchema& schema, bool naprawa) {
    SprawdzZapis();
    return AktualizujWersjonator(naprawa) && AktualizujSchemeBazy(*this, schema, naprawa);
}

// Runs until it succeeds once and is skipped from then on; after a failure the next call tries
// again.
bool TdtmQVDatabase::AktualizujWersjonator(bool naprawa) {
    if (!FBylaRestrWersjonatora)
        FBylaRestrWersjonatora =
            AktualizujSchemeBazy(*this, *TdtmQVDBSchema::GetDBSchema<TdtmQVDBSchemaWersjonator>(), naprawa);
    return FBylaRestrWersjonatora;
}

int TdtmQVDatabase::GetSchemaVersion(const QString& modul) { return WersjaSchemyWBazie(*this, modul).value_or(0); }

// ---- Connections

TRef<IQVDBConnection> TdtmQVDatabase::GetDBConnection(int timeout, bool autoRelease) {
    return NowePolaczenie(timeout, autoRelease, false);
}

TRef<IQVDBConnection> TdtmQVDatabase::GetDBConnectionSP(int timeout, bool autoRelease) {
    return NowePolaczenie(timeout, autoRelease, true);
}

TRef<IQVDBConnection> TdtmQVDatabase::NowePolaczenie(int timeout, bool autoRelease, bool savepoints) {
    // Multiplied in 64 bits, as an int would overflow from 2,147,484 upwards.
    return Utworz<TImplemIQVDBConnection>(
        this, savepoints, autoRelease, FDBConnPool->GetDBConnection(FDBId, FDBConnTemplate, qint64(timeout) * 1000));
}

// An empty reference is ignored. A connection of another database, or one that releases itself, is
// refused; otherwise the caller's reference is cleared, so it cannot be used after its return.
void TdtmQVDatabase::ReleaseDBConnection(TRef<IQVDBConnection>& polaczenie, bool zabij) {
    if (!polaczenie) return;
    auto* pelne = dynamic_cast<IQVDBConnectionEx*>(polaczenie.Wsk());
    if (!pelne || pelne->GetDatabaseEx() != this) ZglosBlad(u"nie można zwolnić połączenia z innej bazy danych"_s);
    if (pelne->GetAutoRelease())
        ZglosBlad(u"nie można użyć ReleaseDBConnection gdy IQVDBConnection.GetAutoRelease = True"_s);
    pelne->OddajPolaczenie(zabij);
    polaczenie = {};
}

// The list keeps the connection alive under the new identifier until UnregisterConnection; those
// still there when the pool lets go are reported by OdlaczOdPuli.
QString TdtmQVDatabase::RegisterConnection(const TRef<IQVDBConnection>& polaczenie) {
    if (!polaczenie) ZglosBlad(u"próba rejestracji niezainicjowanego połączenia"_s);
    QString id = NowyIdentyfikator();
    FListaPolaczen.DodajInterfejs(id, polaczenie);
    return id;
}

bool TdtmQVDatabase::UnregisterConnection(const QString& id) {
    if (id.isEmpty()) ZglosBlad(u"pusty GUID połączenia do bazy danych"_s);
    return FListaPolaczen.UsunInterfejs(id);
}

TRef<IQVDBConnection> TdtmQVDatabase::GetRegisteredConnection(const QString& id) {
    return FListaPolaczen.DajInterfejs<IQVDBConnection>(id);
}

// ---- Locks

QString TdtmQVDatabase::SesjaBlokad(const QString& sesja) const {
    // Tested here so that taking, releasing and asking about a lock are all refused on a read-only
    // database.
    SprawdzZapis();
    return sesja.isEmpty() ? FSessionName : sesja;
}

// A schema's step may ask while its database is being opened, and is not yet known to the pool by its name.
bool TdtmQVDatabase::AcquireLock(const QString& idBlokady, const QString& sesja) {
    if (SesjaBlokad(sesja) == FSessionName) return Pula().AcquireLockFor(idBlokady, *this);
    // An empty sesja does not get this far, as SesjaBlokad turns it into FSessionName and the line
    // above takes it.
    return Pula().AcquireLock(idBlokady, sesja);
}

void TdtmQVDatabase::ReleaseLock(const QString& idBlokady, const QString& sesja) {
    // Has to choose between the two ways just as AcquireLock does, so that a lock is sought where
    // it was taken.
    if (SesjaBlokad(sesja) == FSessionName) return Pula().ReleaseLockFor(idBlokady, *this);
    Pula().ReleaseLock(idBlokady, sesja);
}

bool TdtmQVDatabase::LockExists(const QString& idBlokady, const QString& sesja) {
    if (SesjaBlokad(sesja) == FSessionName) return Pula().LockExistsFor(idBlokady, *this);
    return Pula().LockExists(idBlokady, sesja);
}

qint64 TdtmQVDatabase::FreeSpaceMBFor(const TOpcjeLogowBazy& opcje) {
    constexpr qint64 Megabajt = 1 << 20;
    const QString dysk = opcje.DajDyskLokalnejBazy();
    const qint64 bajtow = dysk.isEmpty() ? -1 : WolneMiejsceNaDysku(dysk);
    // -1 means unknown, also for a database that is not on a local disk. It is kept apart from the
    // division, which would turn it into 0, a full disk. Parts of a megabyte are dropped:
    // 1,572,864 bytes give 1.
    return bajtow < 0 ? -1 : bajtow / Megabajt;
}
