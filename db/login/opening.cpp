/*
 * Opens a SQL Server or embedded database and creates a missing one when that is allowed.
 * OtworzBazeMS completes the login and hands it to TOtwieranieBazy, which connects, checks server
 * and database, and then switches on row versioning. Failures travel as exceptions up to Otworz,
 * which turns them into the text of the result; a refused login or a missing driver may first lead
 * to a question and a new attempt. LiczbaOBazie works apart from this, over a connection of its
 * own.
 */
#include "db/login/opening.h"
#include "base/core/user_port.h"
#include "base/records/error_reporting.h"
#include "base/system/log_file.h"
#include "base/system/process.h"
#include "base/system/version_info.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "db/driver/direct_calls.h"
#include "db/driver/error_numbers.h"
#include "db/driver/long_work.h"
#include "db/driver/server_texts.h"
#include "db/login/client_driver.h"
#include "db/login/login_windows.h"
#include "db/login/mssql_options.h"
#include "db/login/server_logins.h"
#include "db/tables/mssql_data_set.h"
#include <QScopeGuard>

namespace {

constexpr int BladLogowania = 18456;
constexpr int SQLServer2012 = 11;
constexpr QStringView PomocOAktualizacjiSerwera = u"https://pomoc.velmor.example/aktualizacja-serwera";

// Kolumna is a column of sys.databases that reads 0 while the setting is off; Zmiana is the
// statement that turns it on, with %s for the quoted name.
struct TUstawienieBazy {
    QStringView Kolumna, Zmiana;
};
constexpr TUstawienieBazy OdczytZMigawki{
    u"is_read_committed_snapshot_on", u"ALTER DATABASE %s SET READ_COMMITTED_SNAPSHOT ON WITH NO_WAIT"};
constexpr TUstawienieBazy IzolacjaMigawki{
    u"snapshot_isolation_state", u"ALTER DATABASE %s SET ALLOW_SNAPSHOT_ISOLATION ON"};
constexpr TUstawienieBazy MigawkaTabelWPamieci{
    u"is_memory_optimized_elevate_to_snapshot_on", u"ALTER DATABASE %s SET MEMORY_OPTIMIZED_ELEVATE_TO_SNAPSHOT = ON"};

QString WCudzyslowie(const QString& nazwa) { return u'"' + PodwojZnak(u'"', nazwa) + u'"'; }

class TOtwieranieBazy {
public:
    TOtwieranieBazy(TPolaczenieBazy& polaczenie, TOpcjeLogowMSSQL& opcje, const TSposobOtwarciaBazy& sposob)
        : FPolaczenie(polaczenie), FOpcje(opcje), FSposob(sposob), FBaza(opcje.NazwaBazyDlaSterownika()) {}

    TWynikOtwarciaBazy Otworz();

private:
    bool PolaczLubZapytaj();
    void Polacz();
    void SprawdzWersjeSerwera();
    void SprawdzBaze();
    void WlaczWersjonowanieWierszy();
    bool MoznaWlaczyc(const TUstawienieBazy& ustawienie);
    bool Wlacz(const TUstawienieBazy& ustawienie);
    void Zmien(QStringView wzor) { WykonajWprost(FPolaczenie, Format(wzor, {WCudzyslowie(FBaza)})); }

    bool UtworzGdyWolno();
    bool ZgodaNaUtworzenie() const;
    void UtworzBaze();
    QString TekstTworzenia() const;

    // Databases that are read-only or external are neither checked, altered nor created.
    bool Cudza() const { return FOpcje.TylkoDoOdczytu() || FOpcje.BazaZewnetrzna(); }
    void Zanotuj(const QString& blad) { FBlad = Format(u"Błąd otwarcia bazy %s: %s", {FBaza, blad}); }

    TPolaczenieBazy& FPolaczenie;
    TOpcjeLogowMSSQL& FOpcje;
    const TSposobOtwarciaBazy FSposob;
    const QString FBaza;
    int FWersjaSerwera = 0;
    QString FBlad;
};

TWynikOtwarciaBazy TOtwieranieBazy::Otworz() {
    try {
        if (PolaczLubZapytaj()) return {true, {}};
    } catch (const EBladSterownika& blad) {
        if (blad.Numer != BladOtwarciaBazy)
            FBlad =
                Format(u"Nieoczekiwany błąd otwarcia bazy (nr: %d, baza: %s): %s", {blad.Numer, FBaza, blad.Message});
        else if (UtworzGdyWolno())
            return {true, {}};
    } catch (const Exception& blad) {
        Zanotuj(blad.Message);
    }
    // The failures caught above end here with the connection closed. FBlad may be empty, as when
    // the user declined to create the database.
    FPolaczenie.Disconnect();
    return {false, FBlad};
}

bool TOtwieranieBazy::PolaczLubZapytaj() {
    FBlad.clear();
    try {
        Polacz();
        return true;
    } catch (const EBladSterownika& blad) {
        // Each retry runs the whole method again, so it may ask again; an error it throws goes up
        // to Otworz.
        const auto ponow = [this] { return PolaczLubZapytaj(); };
        // A new password is asked for only on the main thread with messages allowed, and not for a
        // local server. Otherwise the login error goes up by the throw below.
        if (blad.Numer == BladLogowania && FSposob.Komunikaty && DaneLogSerw() && JestWatekGlowny()
            && !JestSerweremLokalnym(FOpcje.NazwaSerwera()))
            return ZapytajOZmianeHasla(FOpcje) && ponow();
        // The missing provider is recognised by its exact message; any other wording ends in the
        // throw.
        if (blad.Message != u"Required provider is not installed") throw;
        return ZaproponujSterownikMS(FOpcje.Klient(), FBlad, ponow);
    }
}

void TOtwieranieBazy::Polacz() {
    const auto okna = OknaLogowania();
    if (okna) okna->PokazKlepsydre(true);
    // Hides the hourglass on each way out, exceptions included, as the calls must come in pairs.
    const auto przywrocKursor = qScopeGuard([&] {
        if (okna) okna->PokazKlepsydre(false);
    });
    // Must come before the two timeouts, because it writes its own values for both.
    UstawPolaczenieMS(FPolaczenie, &FOpcje);
    FPolaczenie.Ustawienia.SpecificOptions[u"ConnectionTimeout"_s] = QString::number(FSposob.ConnectionTimeout);
    FPolaczenie.Ustawienia.SpecificOptions[u"LockTimeout"_s] = QString::number(FSposob.LockTimeoutMs);
    FPolaczenie.Connect();
    SprawdzWersjeSerwera();
    // The server's version matters for foreign databases too, the checks and changes below only
    // for our own.
    if (Cudza()) return;
    SprawdzBaze();
    if (FSposob.WersjonowanieWierszy && !TekstWTablicy(DuzeLitery(FBaza), {u"MASTER", u"MODEL", u"MSDB", u"TEMPDB"}))
        WlaczWersjonowanieWierszy();
}

void TOtwieranieBazy::SprawdzWersjeSerwera() {
    // Kept for later connections of this attempt. Only the major number counts: 11.0 gives 11;
    // text that is no number gives 0 and is refused as too old.
    if (FWersjaSerwera == 0) FWersjaSerwera = FPolaczenie.ServerVersion().section(u'.', 0, 0).toInt();
    if (FWersjaSerwera < SQLServer2012)
        ZglosBladFmt(u"\r\n\r\nDo uruchomienia programu wymagany jest serwer bazy danych\rMicrosoft SQL "
                     "Server 2012 lub nowszy.\r\rTutaj znajdziesz więcej informacji o aktualizacji serwera "
                     "bazy danych:\r%s",
            {PomocOAktualizacjiSerwera});
}

void TOtwieranieBazy::SprawdzBaze() {
    const QString porzadek =
        WartoscWprost(FPolaczenie, u"SELECT DATABASEPROPERTYEX(DB_NAME(), 'Collation')"_s).JakoTekst();
    if (porzadek.compare(u"Polish_CI_AS", Qt::CaseInsensitive) != 0)
        ZglosBlad(u"Do uruchomienia programu wymagane jest Collation = Polish_CI_AS w bazie danych."_s);
    // SQL Server creates objects named without a schema in the user's default schema, so one other
    // than dbo would scatter them. An empty answer passes.
    const QString schema = WartoscWprost(FPolaczenie, u"select schema_name()"_s).JakoTekst().trimmed();
    if (!schema.isEmpty() && schema.compare(u"dbo", Qt::CaseInsensitive) != 0)
        ZglosBladFmt(u"Niepoprawna schema \"%s\" (wymagana \"dbo\") użytkownika \"%s\"\rw bazie danych SQL Server:\r%s",
            {schema, FPolaczenie.Ustawienia.Username, FPolaczenie.Ustawienia.Server + u':' + FBaza});
}

void TOtwieranieBazy::WlaczWersjonowanieWierszy() {
    // A setting that is on already or has to wait is passed over, but a refused change ends the
    // whole round; a later start tries again.
    for (const TUstawienieBazy& ustawienie : {OdczytZMigawki, IzolacjaMigawki})
        if (MoznaWlaczyc(ustawienie) && !Wlacz(ustawienie)) return;
    // The column and the setting came with the version after 2012, so 11 stops here and 12 goes
    // on.
    if (FWersjaSerwera <= SQLServer2012 || !MoznaWlaczyc(MigawkaTabelWPamieci)) return;
    try {
        Zmien(MigawkaTabelWPamieci.Zmiana);
    } catch (const Exception& blad) {
        ZapiszWyjatek(u"Błąd ustawiania snapshot dla memory tables: "_s + blad.Message);
    }
}

// The changes need the database for themselves, so they wait for a start without other users. A login without the right
// to see these believes that it is alone, and learns of them by a refusal.
bool TOtwieranieBazy::MoznaWlaczyc(const TUstawienieBazy& ustawienie) {
    bool mozna = false;
    WTransakcjiWprost(FPolaczenie, [&] {
        const auto liczba = [&](const QString& sql) {
            return WartoscWprost(FPolaczenie, sql, {DuzeLitery(FBaza)}).JakoInteger();
        };
        // A column name cannot be a query parameter, so it goes in by Format, unlike the database
        // name. The count allows 1 for our own session; at 2 somebody else is there.
        mozna = liczba(Format(u"SELECT %s FROM sys.databases WHERE Upper(name) = :0", {ustawienie.Kolumna})) == 0
            && liczba(u"SELECT count(*) FROM sys.sysprocesses WHERE dbid > 0 and program_name <> '' and "
                      "UPPER(program_name) <> 'TARVEXGUARDIB.EXE' and UPPER(program_name) <> 'QVSERWER.EXE' and "
                      "Upper(DB_NAME(dbid))=:0"_s)
                < 2;
    });
    return mozna;
}

// False means that others stood in the way and the connection is still usable; errors of other
// kinds are thrown on.
bool TOtwieranieBazy::Wlacz(const TUstawienieBazy& ustawienie) {
    try {
        Zmien(ustawienie.Zmiana);
        return true;
    } catch (const EBladSterownika& blad) {
        // Reconnects because the callers go on working over this connection.
        if (blad.Numer == BladZerwanePolaczenie)
            FPolaczenie.Connect();  // the server has waited for the transactions of others until the time was over
        else if (!LiczbaWTablicy(blad.Numer, {BladBazaWUzyciu, BladBlokadyBazy, BladCzasBlokady}))
            throw;
        return false;
    }
}

bool TOtwieranieBazy::UtworzGdyWolno() {
    // Otworz calls this from inside a handler, where its other handlers no longer catch, so errors
    // have to be caught here.
    try {
        if (Cudza()) ZglosBlad(u"baza nie istnieje"_s);
        if (!ZgodaNaUtworzenie()) return false;
        UtworzBaze();
        return true;
    } catch (const Exception& blad) {
        Zanotuj(blad.Message);
        return false;
    }
}

bool TOtwieranieBazy::ZgodaNaUtworzenie() const {
    // tbTak creates without a question; tbZapytaj without messages means no.
    if (FSposob.Tworzenie != tbZapytaj || !FSposob.Komunikaty) return FSposob.Tworzenie == tbTak;
    const QString opis = Format(u"%s %s: %s", {DajNazweProgramu(), DajTekstWersjiModulu(), FBaza});
    const QString pytanie = Format(u"Uwaga!\rBaza danych (%s) nie istnieje.\rCzy chcesz ją utworzyć?", {opis});
    // An embedded file is how a fresh installation starts, also one that has nobody to ask.
    const TOdpowiedz domyslna = FOpcje.JestWbudowana() ? odpTak : odpNie;
    return PortUzytkownika().ZadajPytanie({}, pytanie, {odpTak, odpNie}, domyslna) == odpTak;
}

void TOtwieranieBazy::UtworzBaze() {
    DopiszDoLoguFmt(u"Tworzenie bazy %s", {FBaza});
    FPolaczenie.Disconnect();
    // A connection cannot start in a database that does not exist, so this one goes without a
    // name.
    FPolaczenie.Ustawienia.Database.clear();
    FPolaczenie.Connect();
    bool utworzona = true;
    try {
        const TDlugaPraca praca;
        WykonajWprost(FPolaczenie, TekstTworzenia());
    } catch (const EBladSterownika& blad) {
        if (blad.Numer != BladBazaIstnieje) throw;
        utworzona = false;  // another station was quicker, and its settings are its own business
    }
    // Polacz sets the cleared name again and checks the database of the other station like one
    // found in place.
    if (!utworzona) return Polacz();

    FPolaczenie.Disconnect();
    FPolaczenie.Ustawienia.Database = FBaza;
    FPolaczenie.Connect();
    Zmien(u"ALTER DATABASE %s SET RECOVERY SIMPLE");
    if (!FSposob.WersjonowanieWierszy) return;
    // MoznaWlaczyc is not asked for a database just created. If the first change is refused, the
    // second is left to a later start.
    if (Wlacz(OdczytZMigawki)) Wlacz(IzolacjaMigawki);
}

QString TOtwieranieBazy::TekstTworzenia() const {
    const QString plik = FOpcje.NazwaPliku();
    if (plik.isEmpty() || FOpcje.JestWbudowana())
        return Format(u"CREATE DATABASE %s COLLATE Polish_CI_AS", {WCudzyslowie(FBaza)});
    const qsizetype kropka = plik.lastIndexOf(u'.');
    // A dot in a folder name is no extension: D:\a.b\Clo gives D:\a.b\Clo.ldf, and D:\Bazy\Clo.mdf
    // gives D:\Bazy\Clo.ldf.
    const bool maRozszerzenie = kropka > std::max(plik.lastIndexOf(u'\\'), plik.lastIndexOf(u'/'));
    const QString plikLogu = (maRozszerzenie ? plik.first(kropka) : plik) + u".ldf"_s;
    // Without sizes the files are as large as those of the server's model; smaller ones it refuses.
    return Format(u"CREATE DATABASE %s ON PRIMARY (NAME = %s, FILENAME = %s, FILEGROWTH = 5MB) "
                  "LOG ON (NAME = %s, FILENAME = %s, FILEGROWTH = 5MB) COLLATE Polish_CI_AS",
        {WCudzyslowie(FBaza), WCudzyslowie(FBaza + u"_dat"_s), LiteralSQL(plik), WCudzyslowie(FBaza + u"_log"_s),
            LiteralSQL(plikLogu)});
}

// Returns -1 for wrong options, a failed connection, a failed query and an empty answer alike, so
// callers cannot tell them apart.
qint64 LiczbaOBazie(const TOpcjeLogowMSSQL& opcje, TDostawcaBazy* dostawca, QStringView sql) {
    try {
        TPolaczenieBazy polaczenie;
        polaczenie.Dostawca = dostawca;
        UstawPolaczenieMS(polaczenie, &opcje);
        polaczenie.Connect();
        const TVariant liczba = WartoscWprost(polaczenie, sql.toString(), {polaczenie.Ustawienia.Database});
        return liczba.Pusty() ? -1 : liczba.JakoInt64();
    } catch (const Exception&) {
        return -1;
    }
}

}  // namespace

TWynikOtwarciaBazy OtworzBazeMS(
    TPolaczenieBazy& polaczenie, TOpcjeLogowMSSQL& opcje, const TSposobOtwarciaBazy& sposob) {
    // With DaneLogSerw the login may still be incomplete, so the check waits for
    // UstawPolaczenieMS.
    if (QString bledy; !DaneLogSerw() && !opcje.OpcjeLogowPoprawne(bledy)) return {false, bledy};
    UzupelnijHasloZSerwera(opcje, tbsMSSQL);
    TWynikOtwarciaBazy wynik = TOtwieranieBazy(polaczenie, opcje, sposob).Otworz();
    if (wynik.Otwarta) ZapamietajLoginSerwera(opcje, tbsMSSQL);
    return wynik;
}

void UstawPolaczenieMS(TPolaczenieBazy& polaczenie, const TOpcjeLogowMSSQL* opcje) {
    // The check comes before closing, so bad options leave an open connection as it was.
    if (QString bledy; opcje && !opcje->OpcjeLogowPoprawne(bledy))
        ZglosBladFmt(u"niepoprawne opcje logowania do bazy MS SQL: %s", {bledy});
    ZamknijPolaczenieMS(polaczenie, true);
    TUstawieniaPolaczenia& ustawienia = polaczenie.Ustawienia;
    // Null keeps server, database and login and renews only the common options below.
    if (opcje) {
        const bool windows = opcje->AutentykacjaWin();
        ustawienia.Server = opcje->NazwaSerwera();
        ustawienia.Database = opcje->NazwaBazyDlaSterownika();
        ustawienia.Username = windows ? QString() : opcje->LoginBazy();
        ustawienia.Password = windows ? QString() : opcje->HasloBazy();
        ustawienia.SpecificOptions[u"Authentication"_s] = windows ? u"auWindows"_s : u"auServer"_s;
        ustawienia.SpecificOptions[u"Provider"_s] = opcje->DajProvideraJakoString();
    }
    ustawienia.SpecificOptions.insert({{u"AutoTranslate"_s, u"False"_s}, {u"ConnectionTimeout"_s, u"30"_s},
        {u"LockTimeout"_s, u"2000"_s}, {u"MultipleActiveResultSets"_s, u"True"_s}});
}

void ZamknijPolaczenieMS(TPolaczenieBazy& polaczenie, bool zamknijTabele) {
    // Data sets are closed while the connection still stands; other clients are passed over.
    if (zamknijTabele && polaczenie.Connected())
        for (TKlientPolaczenia* klient : polaczenie.Klienci())
            if (auto* tabela = dynamic_cast<TQVMSSQLDataSet*>(klient)) tabela->ZamknijZPrywatnymi();
    polaczenie.Disconnect();
}

qint64 WolneMiejsceBazyMB(const TOpcjeLogowMSSQL& opcje, TDostawcaBazy* dostawca) {
    return LiczbaOBazie(opcje, dostawca, ZapytanieOWolneMiejsceMS);
}

qint64 RozmiarBazyMB(const TOpcjeLogowMSSQL& opcje, TDostawcaBazy* dostawca) {
    return LiczbaOBazie(opcje, dostawca, ZapytanieORozmiarBazyMS);
}
