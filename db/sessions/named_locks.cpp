/*
 * Keeps named locks as rows of a table that all stations share, and a registry of the rows this
 * pool holds. The first operation builds the registry and starts a thread; the thread prolongs the
 * held rows, deletes expired ones, closes lock databases without locks and finally ends itself. A
 * unique index lets one station insert a name, and the GUID in the row tells whose it is.
 * FSekcjaBlokad guards registry, GUID and thread: the entry points take it, the helpers they call
 * rely on it being held. A holder that cannot prolong in time ends the program, because others may
 * then take its names.
 */
#include "db/sessions/named_locks.h"
#include "base/core/number_text.h"
#include "base/crypto/hashes.h"
#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "base/records/login_options.h"
#include "base/system/log_file.h"
#include "base/system/start_parameters.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "db/database_error.h"
#include "db/driver/server_texts.h"
#include "db/schema/schema_upgrade.h"
#include "db/sessions/lock_records.h"
#include "db/transaction.h"
#include "services/interfaces/program_config.h"
#include "services/task_thread.h"
#include "services/work_mode.h"
#include <QRandomGenerator>
#include <QScopeGuard>

namespace {

constexpr int NajdluzszyId = 60;
constexpr int LimitCzasuS = 30;
// In days, as the SQL adds it to a date: 1/360 of a day is 240 seconds, which leaves 15 seconds
// after the limit below.
constexpr double CzasBlokadyWDniach = 1.0 / 360;
constexpr qint64 NajdluzejBezProlongatyMs = 225'000;  // soon afterwards the rows expire
static_assert(NajdluzejBezProlongatyMs < CzasBlokadyWDniach * 86'400'000);

void Diagnoza(QStringView wzor, TStale dane) {
    if (DajFlagePrzelacznika()) DopiszDoLoguFmt(wzor, dane);
}

// A missing record counts too, since another station may have removed the row in the meantime.
bool JestKonfliktem(const EQVDBError& blad) {
    return blad.KodBledu == kbRekordZablokowany || blad.KodBledu == kbBrakRekordu;
}

// As the table keeps and compares it. Two spellings of one row would let the registry and the table drift apart.
QString IdWTabeli(const QString& id) {
    // The round trip replaces characters that the code page lacks, and trailing spaces are
    // dropped, so "A  " and "A" are one lock.
    QString zapisany = PolskiAnsiNaString(StringNaPolskiAnsi(id));
    while (zapisany.endsWith(u' '))
        zapisany.chop(1);
    return zapisany;
}

TStringList& Trzymane(TQVSBazaBlokad& blokady) { return blokady.ListaBlokad().Wartosc; }
// A thread that is stopping or paused must start no further work on the table, so this is asked
// again before each attempt.
bool Pracuje(const IWatekZadan& watek) { return !watek.Terminated() && !watek.CzyWstrzymany(); }

QStringList LiteralyTrzymanych(TQVSBazaBlokad& blokady) {
    QStringList literaly;
    for (const QString& id : Trzymane(blokady))
        literaly.append(LiteralSQL(id));
    return literaly;
}

// Two long names may differ only in what the column would cut off.
QString JakoGUIDBlokad(const QString& guid) {
    constexpr int CyfrSkrotu = 8;
    if (guid.size() <= RozmiarGUIDuBlokady) return guid;
    // The checksum covers the whole name and is padded to 8 digits, so a name of 70 characters
    // becomes its first 52 plus 8, exactly the 60 of the column.
    const QString skrot = QString::number(CRC32(guid.toUtf8()), 16).rightJustified(CyfrSkrotu, u'0');
    return guid.left(RozmiarGUIDuBlokady - CyfrSkrotu) + skrot;
}

QString OpisBazy(IQVDatabase& baza) {
    const auto opcje = Przejmij<TOpcjeLogowBazy>(baza.GetLoginOptionsClass().Utworz());
    baza.GetLoginOptions(*opcje);
    return opcje->OpisOpcji();
}

bool NaprawiacTabliceBlokad() {
    // Without a user to ask, the answer is no whatever the settings say; otherwise either of the
    // two switches is enough.
    if (!MoznaPytacUzytkownika()) return false;
    if (ZaznaczonoNaprawaTablic()) return true;
    const auto konfig = JadroKlas().DajInterfejs<IKonfigProgramu>();
    return konfig && konfig->OdczytajParametr(u"KontekstProg.NaprawaTablic"_s) == u"T";
}

}  // namespace

TBlokadyPuli::TBlokadyPuli(IQVDatabasePool& pula, const TOtoczenieBaz& otoczenie)
    : FPula(pula), FOtoczenie(otoczenie) {}

// Defined here because destroying the owned TQVBlokady needs its complete type, which
// lock_records.h supplies.
TBlokadyPuli::~TBlokadyPuli() = default;

// ---- Starting and stopping

void TBlokadyPuli::Inicjuj() {
    // The registry is the sign that everything runs. It is assigned only after the thread has been
    // scheduled, so a failure before that leaves it empty and the next operation starts over.
    if (FQVBlokady) return;
    try {
        // Rows are told apart by the GUID, so holders with an empty one would prolong and delete
        // each other's rows.
        if (FGUID.isEmpty()) ZglosBlad(u"pusty GUID"_s);
        const TRef<ISQLWgBazy> dialekt = FPula.GetSQLDialect();
        // Both are pieces of SQL. The database evaluates the time, so the clocks of the stations
        // have no say in when a lock expires.
        const QString teraz = dialekt->AktDataCzas(), noweId = dialekt->GenId(u"QVBlokady"_s);
        const QString czasBlokady = FloatToStr(CzasBlokadyWDniach, UstawieniaProgramu());
        FSQLUsunPrzetermBlok = u"delete from QVBlokady where BlokadaDo < "_s + teraz;
        FSQLPrzedluzBlok = Format(u"update QVBlokady set BlokadaDo=%s + %s where GUID=:0", {teraz, czasBlokady});
        // Where the dialect gives no expression for a new id, both the column and its value are
        // left out; otherwise both come first, ahead of GUID.
        FSQLZalozBlok = Format(u"insert into QVBlokady (%sGUID,IDBlokady,BlokadaDo) values (%s:0,:1,%s + %s)",
            {noweId.isEmpty() ? QString() : u"id,"_s, noweId.isEmpty() ? QString() : noweId + u',', teraz,
                czasBlokady});

        // An earlier thread has ended itself, and needs the section no more.
        FWatekBlokad = std::make_unique<TWatekZadan>(tpHigher, u"blokad dla "_s + FGUID);
        Zaplanuj(*FWatekBlokad, FOtoczenie.OkresOdswiezaniaBlokadMs);
        FQVBlokady = std::make_unique<TQVBlokady>();
        Diagnoza(u"Zainicjowano mechanizm blokad dla GUID=%s", {FGUID});
    } catch (Exception& blad) {
        blad.Message.prepend(u"Błąd inicjowania mechanizmu blokad: "_s);
        throw;
    }
}

// The thread may be waiting for the section, so the caller frees it only outside.
std::unique_ptr<TWatekZadan> TBlokadyPuli::Wylacz() {
    FQVBlokady.reset();
    if (FWatekBlokad) FWatekBlokad->Terminate();
    return std::move(FWatekBlokad);
}

void TBlokadyPuli::Zatrzymaj() {
    // Declared before the guard and therefore destroyed after it, when the section is free again.
    // The rows are not deleted here: those still held stay until they expire or a holder with the
    // same GUID clears them.
    std::unique_ptr<TWatekZadan> watek;
    const std::lock_guard blokada(FSekcjaBlokad);
    if (FQVBlokady) Diagnoza(u"Niszczenie listy blokad (GUID=%s, blokady=%s)", {FGUID, FQVBlokady->GetJakoString()});
    watek = Wylacz();
}

QString TBlokadyPuli::GUID() const {
    const std::lock_guard blokada(FSekcjaBlokad);
    return FGUID;
}

void TBlokadyPuli::SetGUID(const QString& pelny) {
    const QString guid = JakoGUIDBlokad(pelny);
    std::unique_ptr<TWatekZadan> watek;
    const std::lock_guard blokada(FSekcjaBlokad);
    // Compares the shortened forms, because that is what FGUID keeps.
    if (guid == FGUID) return;
    // Held rows carry the old GUID, and neither prolonging nor releasing would find them under a
    // new one, so the change is refused. With nothing held, the mechanism is shut down and the
    // next operation starts it with the new GUID.
    if (FQVBlokady) {
        for (TQVSBazaBlokad& blokady : FQVBlokady->ListaModulowBazBlokad())
            if (Trzymane(blokady).Count() > 0)
                ZglosBladFmt(u"nie można zmienić GUID-u blokad, jeśli są założone blokady (sesja: %s): %s",
                    {blokady.BazaBlokad->GetSessionName(), Trzymane(blokady).CommaText()});
        Diagnoza(u"Zmiana GUID-u puli baz danych z %s na %s", {FGUID, guid});
        watek = Wylacz();
    }
    FGUID = guid;
}

// ---- Sessions and their databases

bool TBlokadyPuli::JestSesja(const QString& nazwa) const {
    const std::lock_guard blokada(FSekcjaBlokad);
    return FQVBlokady && FQVBlokady->ListaSesjiBlokad().JestObiekt({TQVSSesja::nrNazwaSesji}, {DuzeLitery(nazwa)});
}

// Sessions of one physical database share one record, found by the database id and not by the
// session name. Opening comes before the session is noted, so a failure to open leaves no trace of
// it.
TQVSBazaBlokad& TBlokadyPuli::BazaBlokadSesji(const TSesjaBlokady& sesja, bool naprawa) {
    const QString nazwa = DuzeLitery(sesja.Nazwa);
    const TRef<IQVDatabase> baza = sesja.Baza ? TRef(sesja.Baza) : FPula.GetSession(nazwa);
    TQVSBazaBlokad* blokady = nullptr;
    for (TQVSBazaBlokad& otwarte : FQVBlokady->ListaModulowBazBlokad())
        if (otwarte.WyroznikOpcjiLogow() == baza->GetDBId()) blokady = &otwarte;
    if (!blokady) blokady = &OtworzBazeBlokad(*baza, nazwa, naprawa);

    for (const TQVSSesja& znana : blokady->ListaSesji())
        if (znana.NazwaSesji() == nazwa) return *blokady;
    TQVSSesja& nowa = blokady->ListaSesji().Dodaj();
    nowa.SetNazwaSesji(nazwa);
    // The record owns the session; this second list only refers to it, for lookups by name across
    // all databases.
    FQVBlokady->ListaSesjiBlokad().DodajObiekt(nowa);
    return *blokady;
}

TQVSBazaBlokad& TBlokadyPuli::OtworzBazeBlokad(IQVDatabase& baza, const QString& sesja, bool naprawa) {
    const auto opcje = Przejmij<TOpcjeLogowBazy>(FPula.GetLoginOptionsClass().Utworz());
    // The locks get a session of their own, for example QVLOCKS_3 for database 3, so a lock is
    // committed apart from any transaction of the caller.
    const QString nazwa = u"QVLOCKS_"_s + QString::number(baza.GetDBId());
    // One that is still open keeps its login, which may be that of another session of this database.
    (FPula.SessionExists(nazwa) ? *FPula.GetSession(nazwa) : baza).GetLoginOptions(*opcje);
    const TRef<IQVDBSchema> schema = TdtmQVDBSchema::GetDBSchema<TdtmQVDBSchemaBlokady>();
    const TRef<IQVDatabase> bazaBlokad = FPula.GetDatabase(schema.Wsk(), opcje.get(), nazwa, false, true, naprawa);
    if (!bazaBlokad) ZglosBlad(u"błąd restrukturyzacji bazy blokad"_s);
    // Done before the record joins the registry: if it throws, no half-opened database is left
    // there for the thread to serve.
    UsunPozostaleWiersze(*bazaBlokad, sesja);

    TQVSBazaBlokad& blokady = FQVBlokady->ListaModulowBazBlokad().Dodaj();
    blokady.SetWyroznikOpcjiLogow(baza.GetDBId());
    blokady.BazaBlokad = bazaBlokad;
    return blokady;
}

// Those that have expired, and those that an earlier run of this holder has left. Names that are held now are spared:
// this may be a database that the pool already uses under another address.
void TBlokadyPuli::UsunPozostaleWiersze(IQVDatabase& baza, const QString& sesja) {
    QStringList zywe;
    for (TQVSBazaBlokad& blokady : FQVBlokady->ListaModulowBazBlokad())
        zywe += LiteralyTrzymanych(blokady);
    QString sqlDawnych = u"delete from QVBlokady where GUID=:0"_s;
    // An empty list would give "not in ()", so the condition is added only when something is held.
    if (!zywe.isEmpty()) sqlDawnych += Format(u" and IDBlokady not in (%s)", {zywe.join(u',')});

    const TRef<IQVDBConnection> polaczenie = baza.GetDBConnection(LimitCzasuS);
    // Both deletions form one transaction. A conflict rolls back the pair and the next attempt
    // repeats it whole.
    const bool usuniete = PonawiajPoKonflikcie([&] {
        TTransakcja transakcja(polaczenie);
        baza.ExecSQL(FSQLUsunPrzetermBlok, {}, LimitCzasuS, polaczenie);
        baza.ExecSQL(sqlDawnych, {FGUID}, LimitCzasuS, polaczenie);
        transakcja.Commit();
    });
    if (usuniete)
        Diagnoza(u"Usunięto blokady dla GUID=%s w bazie %s", {FGUID, OpisBazy(baza)});
    else
        ZapiszWyjatekFmt(u"konflikt podczas usuwania blokad (GUID=%s, sesja=%s)", {FGUID, sesja});
}

// The name is compared as it comes with names kept in capitals, so the caller has to pass
// capitals.
void TBlokadyPuli::UsunSesje(const QString& sesja) {
    const std::lock_guard blokada(FSekcjaBlokad);
    if (!FQVBlokady) return;
    for (TQVSSesja& znana : FQVBlokady->ListaSesjiBlokad()) {
        if (znana.NazwaSesji() != sesja) continue;
        TQVSBazaBlokad& blokady = znana.KontekstBlokad();
        // While other sessions use the same record, only the name goes. The last one takes the
        // record with it, and is refused while locks are held, since nothing would prolong them
        // any more.
        if (blokady.ListaSesji().GetIleObiektow() > 1) {
            blokady.ListaSesji().UsunObiekty({TQVSSesja::nrNazwaSesji}, {sesja});
        } else if (Trzymane(blokady).Count() > 0) {
            ZglosBladFmt(u"nie można usunąć sesji, w której są założone blokady: %s", {Trzymane(blokady).CommaText()});
        } else {
            FQVBlokady->ListaModulowBazBlokad().UsunObiekty(
                {TQVSBazaBlokad::nrWyroznikOpcjiLogow}, {blokady.WyroznikOpcjiLogow()});
        }
        // The lists have just changed, so the loop must not go on.
        return;
    }
}

// False when each of the attempts has met another station.
bool TBlokadyPuli::PonawiajPoKonflikcie(const std::function<void()>& proba) const {
    // Ten attempts have nine pauses of 150 to 399 ms, about 3.6 seconds at the most. The random
    // part keeps two colliding stations from meeting again in step. A caller inside the section
    // holds it throughout.
    constexpr int IleProb = 10, PrzerwaMs = 150, RozrzutMs = 250;
    for (int nr = 1;; ++nr) {
        try {
            proba();
            return true;
        } catch (const EQVDBError& blad) {
            // Only conflicts are worth another try; other errors go straight to the caller.
            if (!JestKonfliktem(blad)) throw;
        }
        if (nr == IleProb) return false;
        FOtoczenie.Spij(PrzerwaMs + QRandomGenerator::global()->bounded(RozrzutMs));
    }
}

// ---- Locks

template<class TPraca>
auto TBlokadyPuli::WBazieBlokad(QStringView operacja, const QString& id, const TSesjaBlokady& sesja, TPraca praca) {
    // Asked before the section is taken, because JestSesja takes it itself.
    const bool naprawa = !JestSesja(sesja.Nazwa) && NaprawiacTabliceBlokad();
    const std::lock_guard blokada(FSekcjaBlokad);
    try {
        // Needed in each operation, since the thread may have dismantled an empty registry after
        // the previous one.
        Inicjuj();
        return praca(BazaBlokadSesji(sesja, naprawa), IdWTabeli(id));
    } catch (Exception& blad) {
        // Adds the operation, lock and session to the message; the bare throw keeps the type of
        // the exception.
        blad.Message = Format(u"TImplemIQVDatabasePool.%s (%s, %s): %s", {operacja, id, sesja.Nazwa, blad.Message});
        throw;
    }
}

bool TBlokadyPuli::Zaloz(const QString& id, const TSesjaBlokady& sesja) {
    // Tests the stored form, so a name made only of spaces is refused as well.
    if (IdWTabeli(id).isEmpty()) ZglosBlad(u"ID blokady nie może być pusty"_s);
    if (id.size() > NajdluzszyId) ZglosBladFmt(u"za długi ID blokady (dopuszczalne %d znaków): %s", {NajdluzszyId, id});
    return WBazieBlokad(u"InternalAcquireLock", id, sesja, [&](TQVSBazaBlokad& blokady, const QString& zapisany) {
        // A lock is not re-entrant: a second request from the same pool gets false, just as one
        // from another station would.
        if (Trzymane(blokady).IndexOf(zapisany) >= 0) return false;
        try {
            if (blokady.BazaBlokad->ExecSQL(FSQLZalozBlok, {FGUID, zapisany}, LimitCzasuS) < 1)
                ZglosBlad(u"błąd wstawiania rekordu"_s);
        } catch (const EQVDBError& blad) {
            // The unique index has met a row with this name, or another station is busy with it.
            // Either way the lock is not ours, and there is no retry. The expiry time is not
            // consulted, so an expired row still blocks until it is deleted.
            if (blad.KodBledu == kbJuzIstnieje || JestKonfliktem(blad)) return false;
            throw;
        }
        Trzymane(blokady).Add(zapisany);
        // The first lock starts the clock. After ten idle minutes the old tick would be 600,000 ms
        // back, over the limit, and a single failed prolongation would close the program. Further
        // locks leave it alone, because the older rows still depend on it.
        if (Trzymane(blokady).Count() == 1) blokady.OstUdanaProl = FOtoczenie.TaktMs();
        return true;
    });
}

void TBlokadyPuli::Zdejmij(const QString& id, const TSesjaBlokady& sesja) {
    bool bezKonfliktu = false;
    int wierszy = 0;
    WBazieBlokad(u"InternalReleaseLock", id, sesja, [&](TQVSBazaBlokad& blokady, const QString& zapisany) {
        // Forgotten before the row is deleted: if the deletion fails, the thread prolongs the row
        // no longer and it simply expires.
        if (const int nr = Trzymane(blokady).IndexOf(zapisany); nr >= 0) Trzymane(blokady).Delete(nr);
        bezKonfliktu = PonawiajPoKonflikcie([&] {
            try {
                // The GUID in the condition protects a row that another holder has inserted under
                // this name since ours was lost.
                wierszy = blokady.BazaBlokad->ExecSQL(
                    u"delete from QVBlokady where IDBlokady=:0 and GUID=:1"_s, {zapisany, FGUID}, LimitCzasuS);
            } catch (const EQVDBError& blad) {
                // A row that is already gone is no reason to try again; the count stays 0 and is
                // reported below.
                if (blad.KodBledu != kbBrakRekordu) throw;
            }
        });
    });
    // Reported after the section has been left, as GUID() takes it again.
    if (!bezKonfliktu)
        ZapiszWyjatekFmt(u"konflikt podczas usuwania blokady (GUID=%s, LockID=%s)", {GUID(), id});
    else if (wierszy != 1)
        ZapiszWyjatekFmt(u"Nie znaleziono blokady (LockID=%s, GUID=%s).\rKoniecznie powiadom Velmor Software.",
            {id, GUID()}, false, {}, /*logujStos=*/true);
}

bool TBlokadyPuli::Istnieje(const QString& id, const TSesjaBlokady& sesja) {
    return WBazieBlokad(u"InternalLockExists", id, sesja, [&](TQVSBazaBlokad& blokady, QString szukany) {
        const auto jestWiersz = [&](const QString& sql) {
            return !blokady.BazaBlokad->OpenSQL(sql, {szukany}, LimitCzasuS)->JestPusty();
        };
        const TStringList& wlasne = Trzymane(blokady);
        // Without a wildcard the pool's own list may settle the matter with no query at all.
        if (!szukany.contains(u'%'))
            return wlasne.IndexOf(szukany) >= 0 || jestWiersz(u"select id from QVBlokady where IDBlokady=:0"_s);
        for (const QString& wlasna : wlasne)
            if (PasujeDoWzorca(wlasna, szukany)) return true;
        // "A_1%" becomes "A[_]1%". The bracket is replaced first, or those added for the
        // underscore would be escaped in turn.
        szukany.replace(u'[', u"[[]"_s).replace(u'_', u"[_]"_s);  // "%" is the only wildcard
        return jestWiersz(u"select id from QVBlokady where IDBlokady like :0"_s);
    });
}

// ---- The thread

void TBlokadyPuli::Zaplanuj(IWatekZadan& watek, int opoznienieMs) {
    // Plans a single run; each run plans the next, so two never overlap.
    watek.PlanujMetode(Metoda<&TBlokadyPuli::OdswiezBlokady>(this), {}, opoznienieMs);
}

void TBlokadyPuli::OdswiezBlokady(IWatekZadan& watek, const TVariant&) {
    int opoznienieMs = FOtoczenie.OkresOdswiezaniaBlokadMs;
    try {
        const std::lock_guard blokada(FSekcjaBlokad);
        // The section may have been awaited while the pool was shutting down. Wylacz drops the
        // registry and terminates the thread within one section, so a thread still working here is
        // sure to find the registry.
        if (Pracuje(watek)) opoznienieMs = OdswiezWszystkie(watek);
    } catch (const Exception& blad) {
        // Stops here, so that an error does not cost the next run and with it the prolongation.
        ZapiszWyjatek(u"TImplemIQVDatabasePool.OdswiezBlokady: "_s + blad.Message);
    }
    if (!watek.Terminated()) Zaplanuj(watek, opoznienieMs);
}

// Answers the delay of the next run.
int TBlokadyPuli::OdswiezWszystkie(IWatekZadan& watek) {
    int opoznienieMs = FOtoczenie.OkresOdswiezaniaBlokadMs;
    TListaQVSKontekstowBazBlokad& bazy = FQVBlokady->ListaModulowBazBlokad();
    // Backwards, because closing a database removes its record from the list.
    for (int nr = bazy.GetIleObiektow() - 1; nr >= 0 && Pracuje(watek); --nr) {
        TQVSBazaBlokad& blokady = *bazy[nr];
        const bool saBlokady = Trzymane(blokady).Count() > 0;
        try {
            OdswiezBaze(watek, blokady);
            // A database without locks gets one last clean-up and is then closed; the next lock
            // opens it again.
            if (!saBlokady) ZamknijBazeBlokad(nr);
        } catch (const Exception& blad) {
            ZapiszWyjatekFmt(u"błąd odświeżania blokad: %s", {blad.Message});
            if (!saBlokady) continue;  // nothing is at stake, so there is no hurry
            // Failures are tolerated while the last success is recent enough. Past 225 seconds the
            // rows are about to expire, and other stations could take names that this program
            // still believes it holds.
            if (FOtoczenie.TaktMs() - blokady.OstUdanaProl > NajdluzejBezProlongatyMs) {
                ZapiszWyjatek(u"Przeterminowana prolongata blokad"_s);
                watek.ZakonczProgram(u"Przeterminowana prolongata blokad.\rProgram zostanie zamknięty!\r"
                                     "Skontaktuj się z Velmor Software."_s,
                    DoZamkniecia);
                return FOtoczenie.OkresOdswiezaniaBlokadMs;
            }
            opoznienieMs = FOtoczenie.PonowienieOdswiezaniaMs;
        }
    }
    if (bazy.GetIleObiektow() == 0) {
        Diagnoza(u"Niszczenie pustej listy blokad (GUID=%s)", {FGUID});
        // The thread is running this very method, so it is only told to end; its object stays
        // until Inicjuj replaces it or Wylacz hands it over.
        FWatekBlokad->Terminate();
        FQVBlokady.reset();
    }
    return opoznienieMs;
}

void TBlokadyPuli::OdswiezBaze(IWatekZadan& watek, TQVSBazaBlokad& blokady) {
    IQVDatabase& baza = *blokady.BazaBlokad;
    TRef<IQVDBConnection> polaczenie = baza.GetDBConnection(LimitCzasuS, /*autoRelease=*/false);
    // Stays true if anything below throws, so a connection in an unknown state is closed and does
    // not return to the pool.
    bool zabij = true;
    const auto oddaj = qScopeGuard([&] { baza.ReleaseDBConnection(polaczenie, zabij); });
    // Own rows are prolonged first, or the clean-up could delete those that have just expired.
    if (Trzymane(blokady).Count() == 0 || Przedluz(watek, blokady, polaczenie))
        UsunPrzeterminowane(watek, baza, polaczenie);
    zabij = false;
}

// False when rows are missing: somebody else may already be working on what they guarded.
bool TBlokadyPuli::Przedluz(IWatekZadan& watek, TQVSBazaBlokad& blokady, TPolaczenieLubNic polaczenie) {
    IQVDatabase& baza = *blokady.BazaBlokad;
    const QStringList literaly = LiteralyTrzymanych(blokady);
    const QString sql = Format(u"%s and IDBlokady in (%s)", {FSQLPrzedluzBlok, literaly.join(u',')});
    const QString sesja = baza.GetSessionName(), lista = Trzymane(blokady).CommaText();

    bool przedluzone = false;
    const bool bezKonfliktu = PonawiajPoKonflikcie([&] {
        // A normal return ends the attempts with przedluzone still false, so a stopping thread is
        // not taken for a conflict.
        if (!Pracuje(watek)) return;
        // Read before the update: time spent waiting for the server then counts against the limit
        // and a row is not thought fresher than it is.
        const qint64 takt = FOtoczenie.TaktMs();
        TTransakcja transakcja(polaczenie);
        // Holding three names, the update must touch three rows. With fewer, the transaction is
        // left without a commit and the program is closed.
        if (baza.ExecSQL(sql, {FGUID}, LimitCzasuS, polaczenie) != literaly.size())
            return watek.ZakonczProgram(Format(u"Nie udało się przedłużyć blokad.\rProgram zostanie zamknięty!\r"
                                               "Skontaktuj się z Velmor Software.\r(GUID=%s, sesja=%s, blokady=%s)",
                                            {FGUID, sesja, lista}),
                DoZamkniecia);
        transakcja.Commit();
        blokady.OstUdanaProl = takt;
        przedluzone = true;
        Diagnoza(u"Odświeżono blokady (GUID=%s, sesja=%s, baza=%s, blokady=%s)", {FGUID, sesja, OpisBazy(baza), lista});
    });
    // Thrown rather than logged, so that OdswiezWszystkie weighs the time since the last success
    // and chooses an earlier retry.
    if (!bezKonfliktu)
        ZglosBladFmt(u"Wystąpił konflikt podczas przedłużania blokad (GUID=%s, sesja=%s).", {FGUID, sesja});
    return przedluzone;
}

void TBlokadyPuli::UsunPrzeterminowane(IWatekZadan& watek, IQVDatabase& baza, TPolaczenieLubNic polaczenie) {
    const bool bezKonfliktu = PonawiajPoKonflikcie([&] {
        if (!Pracuje(watek)) return;
        TTransakcja transakcja(polaczenie);
        baza.ExecSQL(FSQLUsunPrzetermBlok, {}, LimitCzasuS, polaczenie);
        transakcja.Commit();
        Diagnoza(u"Usunięto przeterminowane blokady (GUID=%s, sesja=%s, baza=%s)",
            {FGUID, baza.GetSessionName(), OpisBazy(baza)});
    });
    // Only logged: expired rows can wait for a later run, and the held ones have been prolonged
    // already.
    if (!bezKonfliktu)
        ZapiszWyjatekFmt(u"Wystąpił konflikt z innym użytkownikiem podczas usuwania przeterminowanych blokad.\r"
                         "(GUID=%s, sesja=%s).",
            {FGUID, baza.GetSessionName()});
}

void TBlokadyPuli::ZamknijBazeBlokad(int nr) {
    TListaQVSKontekstowBazBlokad& bazy = FQVBlokady->ListaModulowBazBlokad();
    // Taken out first, since removing the record would destroy its reference and the pool still
    // needs it for the release.
    TRef<IQVDatabase> baza = std::move(bazy[nr]->BazaBlokad);
    bazy.UsunObiekt(nr);
    FPula.ReleaseDatabase(baza);
}
