#include "db/sessions/database_pool.h"
#include "base/records/error_reporting.h"
#include "base/text/text_changes.h"
#include "db/connection_pool.h"
#include "db/login/mssql_options.h"
#include "db/login/opening.h"
#include "db/sessions/named_locks.h"
#include "db/tables/table_services.h"

TImplemIQVDatabasePool::TImplemIQVDatabasePool(
    TKlasaBazyDanych klasa, std::unique_ptr<TUslugiTablic> uslugi, const TOtoczenieBaz& otoczenie)
    : FQVDatabaseClass(std::move(klasa)),
      FUslugiTablic(std::move(uslugi)), FZasoby{this, std::make_shared<TQVDBConnectionPool>(),
                                            FUslugiTablic->SQLWgBazy(), otoczenie},
      FBlokady(std::make_unique<TBlokadyPuli>(*this, FZasoby.Otoczenie)) {}

TImplemIQVDatabasePool::~TImplemIQVDatabasePool() {
    ZatrzymajBlokady();
    for (const TRef<TdtmQVDatabase>& baza : FListaBazDanych.DajInterfejsy<TdtmQVDatabase>())
        WykonajMimoBledow(u"TImplemIQVDatabasePool", [&] { baza->OdlaczOdPuli(); });
}

void TImplemIQVDatabasePool::ZatrzymajBlokady() {
    WykonajMimoBledow(u"TImplemIQVDatabasePool", [&] { FBlokady->Zatrzymaj(); });
}

int TImplemIQVDatabasePool::GetMaxConnections() const { return FZasoby.Polaczenia->MaxConnections(); }
int TImplemIQVDatabasePool::GetGarbageInterval() const { return FZasoby.Polaczenia->GarbageInterval(); }
void TImplemIQVDatabasePool::SetMaxConnections(int ile) { FZasoby.Polaczenia->SetMaxConnections(ile); }
void TImplemIQVDatabasePool::SetGarbageInterval(int sekundy) { FZasoby.Polaczenia->SetGarbageInterval(sekundy); }

int TImplemIQVDatabasePool::GetConnectionInactivityTimeout() const {
    return FZasoby.Polaczenia->ConnectionInactivityTimeout();
}

void TImplemIQVDatabasePool::SetConnectionInactivityTimeout(int sekundy) {
    FZasoby.Polaczenia->SetConnectionInactivityTimeout(sekundy);
}

// ---- Sessions

TRef<IQVDatabase> TImplemIQVDatabasePool::GetDatabase(IQVDBSchema* schema, const TOpcjeLogowBazy* opcje,
    const QString& sesja, bool tworzBaze, bool komunikaty, bool naprawa) {
    komunikaty = komunikaty && FShowMessages;
    try {
        std::unique_ptr<TOpcjeLogowBazy> domyslne;
        if (!opcje) {
            domyslne = Przejmij<TOpcjeLogowBazy>(GetLoginOptionsClass().Utworz());
            GetSessionLoginOptions(*domyslne, SesjaDomyslna.toString());
            opcje = domyslne.get();
        }
        const QString nazwa = DuzeLitery(sesja);
        TRef<TdtmQVDatabase> baza = FListaBazDanych.DajInterfejs<TdtmQVDatabase>(nazwa);
        const bool nowa = !baza;
        if (nowa) {
            baza = FQVDatabaseClass.Nowa(FZasoby);
            baza->NrRejestracji = ++FIleRejestracji;  // before the session of the locks, which its schema may open
        }
        if (!baza->OtworzTabliceBazy(*opcje, nazwa, tworzBaze, komunikaty, naprawa, schema)) return {};
        if (nowa) FListaBazDanych.DodajInterfejs(nazwa, baza);
        return baza;
    } catch (const Exception& blad) {
        ZapiszWyjatek(u"TImplemIQVDatabasePool.GetDatabase:\r"_s + blad.Message, komunikaty);
        return {};
    }
}

std::vector<TRef<IQVDatabase>> TImplemIQVDatabasePool::DajBazyDanych() {
    std::vector<TRef<TdtmQVDatabase>> sesje = FListaBazDanych.DajInterfejsy<TdtmQVDatabase>();
    std::ranges::sort(sesje, {}, [](const TRef<TdtmQVDatabase>& sesja) { return sesja->NrRejestracji; });
    std::vector<TRef<IQVDatabase>> bazy;
    for (const TRef<TdtmQVDatabase>& sesja : sesje)
        if (std::ranges::none_of(bazy, [&](const auto& baza) { return baza->GetDBId() == sesja->GetDBId(); }))
            bazy.emplace_back(sesja);
    return bazy;
}

TRef<IQVDatabase> TImplemIQVDatabasePool::GetSession(const QString& sesja) {
    TRef<IQVDatabase> baza = FListaBazDanych.DajInterfejs<IQVDatabase>(DuzeLitery(sesja));
    if (!baza) ZglosBladFmt(u"nie znaleziono sesji: %s", {sesja});
    return baza;
}

TRef<IQVDatabase> TImplemIQVDatabasePool::RegisterSession(
    const TOpcjeLogowBazy& opcje, const QString& sesja, bool tworzBaze, bool komunikaty) {
    if (SessionExists(sesja)) ZglosBladFmt(u"nie można ponownie zarejestrować sesji o tej samej nazwie: %s", {sesja});
    return GetDatabase(nullptr, &opcje, sesja, tworzBaze, komunikaty, false);
}

void TImplemIQVDatabasePool::UnregisterSession(const QString& sesja) {
    TRef<IQVDatabase> baza = GetSession(sesja);
    ReleaseDatabase(baza);
}

bool TImplemIQVDatabasePool::SessionExists(const QString& sesja) {
    return FListaBazDanych.JestInterfejs(DuzeLitery(sesja));
}

void TImplemIQVDatabasePool::ReleaseDatabase(TRef<IQVDatabase>& baza) {
    constexpr int WolajacyIPula = 2;
    if (!baza) return;
    const QString sesja = baza->GetSessionName();
    try {
        if (sesja == SesjaDomyslna) ZglosBlad(u"nie można usunąć interfejsu domyślnej sesji QVDATABASE"_s);
        if (dynamic_cast<TLiczony&>(*baza).RefCount() > WolajacyIPula)
            ZglosBlad(u"nie można zwolnić interfejsu IQVDatabase, ponieważ jest używany"_s);
        FBlokady->UsunSesje(sesja);
        FListaBazDanych.UsunInterfejs(sesja);
        baza = {};
    } catch (Exception& blad) {
        blad.Message = Format(u"InternalReleaseDatabase (%s): %s", {sesja, blad.Message});
        throw;
    }
}

// ---- Locks

bool TImplemIQVDatabasePool::AcquireLock(const QString& idBlokady, const QString& sesja) {
    return FBlokady->Zaloz(idBlokady, {sesja});
}

bool TImplemIQVDatabasePool::AcquireLockFor(const QString& idBlokady, IQVDatabase& baza) {
    return FBlokady->Zaloz(idBlokady, {baza.GetSessionName(), &baza});
}

void TImplemIQVDatabasePool::ReleaseLock(const QString& idBlokady, const QString& sesja) {
    FBlokady->Zdejmij(idBlokady, {sesja});
}

void TImplemIQVDatabasePool::ReleaseLockFor(const QString& idBlokady, IQVDatabase& baza) {
    FBlokady->Zdejmij(idBlokady, {baza.GetSessionName(), &baza});
}

bool TImplemIQVDatabasePool::LockExists(const QString& idBlokady, const QString& sesja) {
    return FBlokady->Istnieje(idBlokady, {sesja});
}

bool TImplemIQVDatabasePool::LockExistsFor(const QString& idBlokady, IQVDatabase& baza) {
    return FBlokady->Istnieje(idBlokady, {baza.GetSessionName(), &baza});
}

QString TImplemIQVDatabasePool::GetGUID() const { return FBlokady->GUID(); }

void TImplemIQVDatabasePool::SetGUID(const QString& guid) {
    FBlokady->SetGUID(guid);
    FZasoby.Polaczenia->SetGUID(guid);
}

// ---- SQL Server

TImplemIQVDatabasePoolMS::TImplemIQVDatabasePoolMS(const TKlasaBazyDanych& klasa, const TOtoczenieBaz& otoczenie)
    : TImplemIQVDatabasePool(klasa, std::make_unique<TUslugiTablicMSBazowe>(), otoczenie) {
    if (!klasa.JestMS)
        ZglosBladFmt(u"niewłaściwa klasa QVDatabase: %s, wymagana: %s", {klasa.Nazwa, u"TdtmQVDatabaseMS"});
}

const TKlasa& TImplemIQVDatabasePoolMS::GetLoginOptionsClass() const { return TOpcjeLogowMSSQL::KlasaStat(); }

TWynikOtwarciaBazy TImplemIQVDatabasePoolMS::OpenConnection(TPolaczenieBazy& polaczenie, int timeout,
    int timeoutBlokadMs, bool ustawOpcjeBazy, bool komunikaty, TTworzenieBazy tworzenie, const TOpcjeLogowBazy& opcje) {
    return OtworzBazeMS(polaczenie, *Klonuj(JakoLubBlad<TOpcjeLogowMSSQL>(opcje)),
        {timeout, timeoutBlokadMs, ustawOpcjeBazy, komunikaty && GetShowMessages(), tworzenie});
}
