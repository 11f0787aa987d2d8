#include "db/connection_handle.h"
#include "base/records/error_reporting.h"
#include "db/connection_pool.h"
#include "db/driver/command.h"

TImplemIQVDBConnection::TImplemIQVDBConnection(
    TRef<IQVDatabaseCore> baza, bool savepoints, bool autoRelease, std::shared_ptr<TQVDBConnection> polaczenie)
    : FBaza(std::move(baza)), FDBConnObj(std::move(polaczenie)), FSavePoints(savepoints), FAutoRelease(autoRelease) {
    Polaczenie().OnConnectionLost = [this] { FKill = true; };
}

TImplemIQVDBConnection::~TImplemIQVDBConnection() {
    if (FAutoRelease) OddajPolaczenie(false);
    if (FDBConnObj) FDBConnObj->DatabaseConnection.OnConnectionLost = {};
}

void TImplemIQVDBConnection::OddajPolaczenie(bool zabij) noexcept {
    if (!FDBConnObj) return;
    TPolaczenieBazy& polaczenie = FDBConnObj->DatabaseConnection;
    polaczenie.OdlaczKlientow();
    if (polaczenie.InTransaction()) {  // its locks would stay, and the next user could start nothing
        WykonajMimoBledow(u"OddajPolaczenie",
            [] { ZapiszWyjatek(u"połączenie wróciło do puli z otwartą transakcją, która zostaje wycofana"_s); });
        WykonajMimoBledow(u"Rollback", [&] { DoRollback(); });
        polaczenie.OdlaczKlientow();  // those that the procedures after the rollback have made
    }
    polaczenie.OnConnectionLost = {};
    if (zabij || FKill || polaczenie.InTransaction() || !polaczenie.Connected()) {
        polaczenie.Disconnect();
        FDBConnObj->Kill();
    }
    std::exchange(FDBConnObj, nullptr)->UnlockConnection();
}

void TImplemIQVDBConnection::Start(TQVTransIsolationLevel poziom, bool sprawdzPoziom, bool tylkoDoOdczytu) {
    if (!InTransaction()) {
        BeginTransaction(poziom, tylkoDoOdczytu);
        FIsolationLevel = poziom;
        FReadOnly = tylkoDoOdczytu;
        FNiewycofanyPoziom = false;
    } else {
        if (sprawdzPoziom && poziom != FIsolationLevel) ZglosBlad(u"niepoprawny poziom izolacji transakcji"_s);
        if (FSavePoints) MakeSavepoint();
    }
    FPopLicznik = FLicznikZatwierdzen++;
}

// A connection that has died in the pool shows it now, while it can still be replaced without any loss.
static void Sonduj(TPolaczenieBazy& polaczenie) {
    TPolecenieBazy sonda;
    sonda.SetConnection(&polaczenie);
    sonda.SetSQL(u"select 0 where 0=1"_s);
    sonda.Execute();
}

void TImplemIQVDBConnection::BeginTransaction(TQVTransIsolationLevel poziom, bool tylkoDoOdczytu) {
    TPolaczenieBazy& polaczenie = Polaczenie();
    if (polaczenie.Connected() && polaczenie.InTransaction()) ZglosBlad(u"transakcja jest już aktywna"_s);
    if (poziom > QVTILReadUncommited) ZglosBladFmt(u"nieznany rodzaj transakcji: %d", {int(poziom)});
    polaczenie.IsolationLevel = poziom;
    polaczenie.ReadOnly = tylkoDoOdczytu;
    try {
        polaczenie.StartTransaction();
        Sonduj(polaczenie);
    } catch (const Exception&) {
        FKill = true;
        const bool zerwane = !polaczenie.Connected();
        polaczenie.Disconnect();  // no transaction stays that the levels do not count
        if (!zerwane) throw;
        polaczenie.Connect();
        polaczenie.StartTransaction();
        FKill = false;
    }
}

static QString NazwaPunktu(int poziom) {
    constexpr QStringView znaki = u"1234567890abcdefghijklmnopqrstuwyz";
    if (poziom > znaki.size()) return u'T' + QString::number(poziom);
    const QChar nazwa[] = {u'T', znaki[poziom - 1]};
    return QStringView(nazwa, 2).toString();
}

void TImplemIQVDBConnection::MakeSavepoint() {
    try {
        Polaczenie().Savepoint(NazwaPunktu(FLicznikZatwierdzen));
    } catch (...) {
        FKill = true;
        throw;
    }
}

void TImplemIQVDBConnection::RollbackToSavepoint() {
    WykonajCofniecia();
    try {
        Polaczenie().RollbackToSavepoint(NazwaPunktu(FLicznikZatwierdzen));
    } catch (...) {
        FKill = FNiewycofanyPoziom = true;
        throw;
    }
}

void TImplemIQVDBConnection::Commit() {
    if (FLicznikZatwierdzen > 0) --FLicznikZatwierdzen;
    FLicznikZatwierdzen == 0 ? DoCommit() : PrzekazCofniecia();
}

void TImplemIQVDBConnection::Rollback() {
    const bool zatwierdzony = FPopLicznik >= FLicznikZatwierdzen;
    if (FPopLicznik > 0) --FPopLicznik;
    if (zatwierdzony) return;
    if (--FLicznikZatwierdzen == 0)
        DoRollback();
    else if (FSavePoints)
        RollbackToSavepoint();
    else
        PrzekazCofniecia();
}

void TImplemIQVDBConnection::DodajCofniecie(std::function<void()> procedura) {
    if (FLicznikZatwierdzen > 0) FCofniecia.push_back({FLicznikZatwierdzen, std::move(procedura)});
}

// The work of the level that has ended now belongs to the one around it.
void TImplemIQVDBConnection::PrzekazCofniecia() {
    for (auto wpis = FCofniecia.rbegin(); wpis != FCofniecia.rend() && wpis->Poziom > FLicznikZatwierdzen; ++wpis)
        wpis->Poziom = FLicznikZatwierdzen;
}

void TImplemIQVDBConnection::WykonajCofniecia() {
    while (!FCofniecia.empty() && FCofniecia.back().Poziom > FLicznikZatwierdzen) {
        const auto procedura = std::move(FCofniecia.back().Procedura);
        FCofniecia.pop_back();
        WykonajMimoBledow(u"Rollback", procedura);
    }
}

void TImplemIQVDBConnection::CancelTransaction() {
    if (InTransaction()) Rollback();
}

// Both lists end with their transaction. They are taken out first, for a procedure may begin the next one.
void TImplemIQVDBConnection::DoCommit() {
    const TProcedury procedury = std::exchange(FAfterCommitProcList, {});
    TPolaczenieBazy& polaczenie = Polaczenie();
    try {
        SprawdzPolaczenie();
        if (FNiewycofanyPoziom) ZglosBlad(u"nie można zatwierdzić transakcji, której części nie udało się wycofać"_s);
        polaczenie.Commit();
    } catch (const Exception& blad) {
        PowiadomMonitor(polaczenie, ktCommit, &blad);
        if (!polaczenie.Connected()) polaczenie.Disconnect();  // nobody knows how the transaction has ended
        if (polaczenie.InTransaction()) WykonajMimoBledow(u"Rollback", [&] { DoRollback(); });
        FAfterRollbackProcList.clear();
        FCofniecia.clear();
        FBaza->RaiseDBError(std::current_exception());
        throw;
    }
    FAfterRollbackProcList.clear();
    FCofniecia.clear();
    for (const auto& procedura : procedury)
        procedura();
}

void TImplemIQVDBConnection::DoRollback() {
    FLicznikZatwierdzen = FPopLicznik = 0;
    WykonajCofniecia();
    FAfterCommitProcList.clear();
    const TProcedury procedury = std::exchange(FAfterRollbackProcList, {});
    TPolaczenieBazy& polaczenie = Polaczenie();
    try {
        SprawdzPolaczenie();
        polaczenie.Rollback();
    } catch (const Exception& blad) {
        FKill = true;
        PowiadomMonitor(polaczenie, ktRollback, &blad);
        polaczenie.Disconnect();  // the one other way to end the transaction
        throw;
    }
    for (const auto& procedura : procedury)
        procedura();
}

void TImplemIQVDBConnection::SprawdzPolaczenie() {
    if (Polaczenie().Connected()) return;
    FKill = true;
    const TUstawieniaPolaczenia& ustawienia = Polaczenie().Ustawienia;
    const bool loginSerwera = ustawienia.SpecificOptions.value(u"Authentication"_s) == u"auServer";
    ZglosBladFmt(u"utracono połączenie z bazą danych \"%s:%s\" (login: %s)",
        {ustawienia.Server, ustawienia.Database, loginSerwera ? ustawienia.Username : u"[windows authentication]"_s});
}

int TImplemIQVDBConnection::AddAfterCommitProc(std::function<void()> procedura) {
    FAfterCommitProcList.push_back(std::move(procedura));
    return int(FAfterCommitProcList.size()) - 1;
}

int TImplemIQVDBConnection::AddAfterRollbackProc(std::function<void()> procedura) {
    FAfterRollbackProcList.push_back(std::move(procedura));
    return int(FAfterRollbackProcList.size()) - 1;
}

TQVDBConnection& TImplemIQVDBConnection::GetDBConnObj() const {
    if (!FDBConnObj) ZglosBlad(u"połączenie do bazy danych wróciło już do puli"_s);
    return *FDBConnObj;
}

TPolaczenieBazy& TImplemIQVDBConnection::Polaczenie() const { return GetDBConnObj().DatabaseConnection; }
