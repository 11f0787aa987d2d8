#include "platform/bases/database_platform.h"
#include "base/core/number_text.h"
#include "base/crypto/hashes.h"
#include "base/records/login_options.h"
#include "base/system/folders.h"
#include "base/system/start_parameters.h"
#include "base/system/system_info.h"
#include "base/system/version_info.h"
#include "base/text/text_changes.h"
#include "persistence/contexts/operations.h"
#include "platform/sql_monitor.h"
#include "platform/transaction_diagnostics.h"
#include "services/interfaces/program_config.h"
#include <QLockFile>

constexpr QStringView AdresPuli = u"Application.IQVDatabasePool";
constexpr QStringView AdresWeryfikacji = u"QVPluginy.WeryfikacjaTransakcji";

TPlatformaPluginuDB::TPlatformaPluginuDB(const TTworzenie& tworzenie) : TPlatformaPluginu(tworzenie) {
    RejestrujMaske(AdresPuli);
}

TPlatformaPluginuDB::~TPlatformaPluginuDB() = default;

// ---- Messages

void TPlatformaPluginuDB::RejestrujMaski() {
    TPlatformaPluginu::RejestrujMaski();
    if (DiagnostykaTransakcjiWlaczona()) RejestrujMaske(AdresWeryfikacji);
}

int TPlatformaPluginuDB::ObsluzWiad(const TWiadomosc& wiadomosc) {
    if (wiadomosc.Dotyczy(AdresPuli)) {
        if (auto pula = InterfejsZWiadomosci<IQVDatabasePool>(wiadomosc)) {
            FPulaHosta = true;
            UstawPuleBazDanych(std::move(pula));
        }
        return wwObsluzona;
    }
    if (wiadomosc.Dotyczy(AdresWeryfikacji)) {
        WeryfikujTransakcje(TryStrToInt(wiadomosc.Dane()).value_or(LimitZUstawien));
        return wwObsluzona;
    }
    return TPlatformaPluginu::ObsluzWiad(wiadomosc);
}

void TPlatformaPluginuDB::PoKoncuPracy() {
    WeryfikujTransakcje(0);
    TPlatformaPluginu::PoKoncuPracy();
}

// ---- The pool

TRef<IQVDatabasePool> TPlatformaPluginuDB::PulaBazDanych() const {
    const std::lock_guard blokada(FSekcjaPuliBaz);
    return FPulaBazDanych;
}

void TPlatformaPluginuDB::UstawPuleBazDanych(TRef<IQVDatabasePool> pula) {
    const std::lock_guard blokada(FSekcjaPuliBaz);
    std::swap(FPulaBazDanych, pula);  // the one before goes after the lock: it waits for its threads
}

bool TPlatformaPluginuDB::PrzygotujPlatforme() {
    if (!TPlatformaPluginu::PrzygotujPlatforme()) return false;
    FObslugaPlatformy = &DajKlaseObslugiPlatformy()(*this);
    if (UzywaPuliBazDanychAplikacji()) ZglosBlad(u"Brak CHECKVER_IQVDatabase w Conditional defines!"_s);
    if (!PulaBazDanych() && !UtworzWlasnaPule()) return false;

    const bool podglad = JestParametrProgramu(u"a");
    if (!FUniSQLMonitor && (podglad || DiagnostykaTransakcjiWlaczona())) {
        FUniSQLMonitor = std::make_unique<TQVUniSQLMonitor>();
        FUniSQLMonitor->Active = podglad;
    }
    return true;
}

bool TPlatformaPluginuDB::UtworzWlasnaPule() {
    TRef<IQVDatabasePool> pula;
    const auto rejestruj = [this](IQVDatabasePool& nowa) { return RejestrujBazyDanych(nowa); };
    if (!FObslugaPlatformy->TworzPuleBazDanych(pula, rejestruj) && BazaDanychWymagana()) return false;
    UstawIdentPuli(*pula);
    FPulaHosta = false;
    UstawPuleBazDanych(std::move(pula));
    return true;
}

bool TPlatformaPluginuDB::RejestrujBazyDanych(IQVDatabasePool& pula) {
    while (!RejestrujBazeDomyslna(pula))
        if (!PonawiajRejestracjeBazy() || !EdytujKonfigPluginu()) return false;
    return true;
}

bool TPlatformaPluginuDB::RejestrujBazeDomyslna(IQVDatabasePool& pula) {
    const auto opcje = Przejmij<TOpcjeLogowBazy>(FObslugaPlatformy->DajKlaseOpcjeLogow().Utworz());
    WczytajOpcjeLogowania(*opcje);
    if (!opcje->GetMaWartosc(-1)) {
        UstawBladOtwarcia(u"Brak opcji logowania do bazy danych (KontekstProg.GdzieBaza)."_s);
        return false;
    }
    if (pula.RegisterSession(*opcje, DajNazweBazyDanych(), /*tworzBaze=*/true, /*komunikaty=*/true)) return true;
    UstawBladOtwarcia(Format(u"Nie udało się otworzyć bazy danych %s.", {opcje->DajAdresBazy()}));
    return false;
}

void TPlatformaPluginuDB::WczytajOpcjeLogowania(TOpcjeLogowBazy& opcje) {
    const QString tekst = DajInterfejsLubBlad<IKonfigProgramu>()->OdczytajParametr(u"KontekstProg.GdzieBaza"_s);
    try {
        opcje.SetJakoString(tekst);
    } catch (const Exception&) {  // the reader's error quotes the text, and the password stands in it
        opcje.ZerujDane();
        ZapiszWyjatekFmt(u"Uszkodzone opcje logowania do bazy danych (KontekstProg.GdzieBaza).", {});
    }
}

// By this name a station finds its own locks, also after a restart.
void TPlatformaPluginuDB::UstawIdentPuli(IQVDatabasePool& pula) {
    constexpr int ZnakowAplikacji = 10;
    const QString uzytkownik = DajInterfejsLubBlad<IKonfigProgramu>()->OdczytajParametr(u"KontekstUzyt.Uzytkownik"_s);
    const QString aplikacja = UsunPolskieZnaki(DajNazweProgramu().left(ZnakowAplikacji));
    dynamic_cast<IQVDatabasePoolEx&>(pula).SetGUID(
        ZajmijIdent(DuzeLitery(aplikacja + NazwaProduktu + uzytkownik + u'@' + DajNazweKomputera()), pula));
}

// A second program of this user would delete the live locks of the first as its own old ones. So each program keeps a
// file for its name while it works, and the next one gets "#2". Where no such file can be made they share the name.
QString TPlatformaPluginuDB::ZajmijIdent(const QString& ident, IQVDatabasePool& pula) {
    const QString katalog = DajKatalogTymczasowy();
    if (katalog.isEmpty()) return ident;
    const auto opcje = Przejmij<TOpcjeLogowBazy>(pula.GetLoginOptionsClass().Utworz());
    if (pula.SessionExists(DajNazweBazyDanych())) pula.GetSessionLoginOptions(*opcje, DajNazweBazyDanych());
    for (int nr = 1;; ++nr) {
        QString wolny = nr == 1 ? ident : ident + u'#' + QString::number(nr);
        const QString skrot = HaszBuf((wolny + u' ' + opcje->DajAdresBazy()).toUtf8(), thSHA1, khHex);
        FPlikIdentu = std::make_unique<QLockFile>(katalog + NazwaProduktu + u'-' + skrot);
        FPlikIdentu->setStaleLockTime(0);  // it may work for days; only its end makes the name free
        if (FPlikIdentu->tryLock()) return wolny;
        if (FPlikIdentu->error() != QLockFile::LockFailedError) return ident;
    }
}

void TPlatformaPluginuDB::ZamknijPlatforme() {
    TPlatformaPluginu::ZamknijPlatforme();
    if (!FObslugaPlatformy) return;
    UstawPuleBazDanych({});
    FPlikIdentu.reset();
    Zwolnij(*std::exchange(FObslugaPlatformy, nullptr));
}

// The host's pool is kept: it may have been offered for the greeting that is under way.
void TPlatformaPluginuDB::ZamknijDlaPoprzedniego() {
    const TRef<IQVDatabasePool> hosta = FPulaHosta ? PulaBazDanych() : nullptr;
    TPlatformaPluginu::ZamknijDlaPoprzedniego();
    if (hosta) UstawPuleBazDanych(hosta);
}

// ---- Databases

QString TPlatformaPluginuDB::DajNazweBazyDanych() const { return SesjaDomyslna.toString(); }

TRef<IQVDatabase> TPlatformaPluginuDB::DajBazeDanych(const QString& nazwa) {
    const TRef<IQVDatabasePool> pula = PulaBazDanych();
    if (!pula) return {};
    try {
        return pula->GetSession(nazwa.isEmpty() ? DajNazweBazyDanych() : nazwa);
    } catch (const Exception&) {
        return {};
    }
}

TDateTime TPlatformaPluginuDB::DajBiezacyCzas() {
    const TRef<IQVDatabase> baza = DajBazeDanych({});
    return baza ? baza->GetServerDateTime() : TPlatformaPluginu::DajBiezacyCzas();
}

TRef<IInterface> TPlatformaPluginuDB::DajInterfejsWlasny(const TOpisInterfejsu& opis, const QString& ident) {
    if (opis.IID == IQVDatabase::IID) return DajBazeDanych(ident);
    if (opis.IID == IQVDatabasePool::IID) return PulaBazDanych();
    return TPlatformaPluginu::DajInterfejsWlasny(opis, ident);
}

bool TPlatformaPluginuDB::PrzygotujInstancje(IInterface& instancja, const QUuid&, const QString& ident) {
    auto* kontekst = dynamic_cast<IQVKontekstBazowyEx*>(&instancja);
    if (!kontekst) return true;
    const TRef<IQVDatabase> baza = DajBazeDanych(ident);
    if (baza) kontekst->UstawBazeDanych(baza);
    return bool(baza);
}

// ---- Schemas

static bool NowszaNizWBazie(const IQVDBSchema& schema, IQVDatabase& baza) {
    try {
        return baza.GetSchemaVersion(schema.DajNazweSchemy()) < schema.DajWersjeSchemy();
    } catch (const Exception&) {  // a new database has no table of versions yet
        return true;
    }
}

bool TPlatformaPluginuDB::SprawdzSchematyBazy() {
    const int ileSchem = RejestratorUslug().DajIleDBSchem();
    if (ileSchem == 0) return true;
    const TRef<IQVDatabase> baza = DajBazeDanych({});
    if (!baza) ZglosBlad(u"Błąd pobrania uchwytu do bazy danych w pluginie:\r"_s + NazwaProduktu);
    for (int nr = 0; nr < ileSchem; ++nr) {
        const TRef<IQVDBSchema> schema = RejestratorUslug().DajDBSchema(nr);
        if (!schema) ZglosBlad(u"Błąd pobrania uchwytu do modułu DBSchemy pluginu "_s + NazwaProduktu);
        if (!InfoDanePluginu().NowaWersjaPluginuDB()) UstawNowaWersjaPluginuDB(NowszaNizWBazie(*schema, *baza));
        if (baza->UpdateSchema(*schema, InfoDanePluginu().Naprawa())) continue;
        UstawBladOtwarcia(Format(u"Nie udało się zaktualizować schemy %s w bazie danych.", {schema->DajNazweSchemy()}));
        return false;
    }
    return true;
}
