// The platform's life and its interfaces. Its configuration stands in plugin_platform_config.cpp.
#include "platform/bases/plugin_platform.h"
#include "base/core/number_text.h"
#include "base/model/class_kernel.h"
#include "base/text/text_queries.h"
#include "persistence/contexts/operations.h"
#include "platform/bases/stored_texts.h"
#include "platform/clients/error_log.h"
#include "platform/clients/program_config.h"
#include "platform/clients/user_rights.h"
#include "platform/clients/versioner.h"
#include "services/access.h"
#include "services/object_pool.h"
#include "services/service_registrar.h"
#include "services/waiting.h"
#include "services/work_mode.h"
#include <QFileInfo>
#include <QScopeGuard>

constexpr int CoIleCzyscicPuleMs = 60'000;

static constinit std::atomic<bool> WUruchamiaczu = false;

void RozpoznajUruchamiacz(const QString& plikProgramu) {
    // Compares the bare file name without regard to case. The constructor reads the flag, so this
    // must run before a platform is made.
    WUruchamiaczu = QFileInfo(plikProgramu).fileName().compare(u"rundll32.exe", Qt::CaseInsensitive) == 0;
}

TPlatformaPluginu::TPlatformaPluginu(const TTworzenie& tworzenie)
    : TObslugaKomunikatow(tworzenie), FRejestratorUslug(Utworz<TQVRejestratorUslug>(this)) {
    // Under rundll32 both pointers stay null. Opening, configuring and interface lookup therefore
    // test them before use.
    if (!WUruchamiaczu) {
        Nowy<TPlugWersjonator>(this);
        FKonfigProgramu = &Nowy<TPlugKonfigProgramu>(this);
        FPrawaUzytkownika = &Nowy<TPlugPrawaUzytkownika>(this);
    }
    FZapisWyjatku = &Nowy<TPlugZapisWyjatku>(this);
}

TPlatformaPluginu::~TPlatformaPluginu() = default;

void TPlatformaPluginu::AfterConstruction() {
    TObslugaKomunikatow::AfterConstruction();
    JadroKlas().RejestrujInterfejs(FDaneInfoPluginu);
    UstawDostepDomyslny(this);
    // The check stands first in the `||` so that it runs, and caches the description, even when
    // the plug-in has already set the flag.
    DanePluginu.SetMaKonfig(DaneSterKonfiguracjiPoprawne() || DanePluginu.MaKonfig());
}

// The host may unload the plug-in without an end of work. Nobody would hear what is saved now.
void TPlatformaPluginu::BeforeDestruction() {
    FWczytanoKonfigGlobalne = false;
    WykonajMimoBledow(u"ZamknijPlatforme", [this] { ZamknijPlatforme(); });
    UstawDostepDomyslny({});
    JadroKlas().WyrejestrujInterfejs(FDaneInfoPluginu);
    TObslugaKomunikatow::BeforeDestruction();
}

// Takes a component out of the provider list so that DajUchwyt no longer finds it there. For a
// component that is no provider the cast gives null, which matches nothing.
void TPlatformaPluginu::Notification(TComponent& komponent) {
    const std::lock_guard blokada(FSekcjaPuli);
    std::erase(FDostawcy, dynamic_cast<IQVPobierzInt*>(&komponent));
}

template<class I> std::vector<I*> TPlatformaPluginu::KomponentyZ() const {
    std::vector<I*> wybrane;
    for (TComponent* komponent : Components())
        if (auto* interfejs = dynamic_cast<I*>(komponent)) wybrane.push_back(interfejs);
    return wybrane;
}

// ---- Opening

bool TPlatformaPluginu::OtworzModul() {
    const auto konfig = DajInterfejsLubBlad<IKonfigProgramu>();
    UstawTrybPracyAplikacji(TryStrToInt(konfig->OdczytajParametr(u"TrybPracyAplikacji"_s)).value_or(TrybInteraktywny));
    // Needs exactly "True"; "true" or "1" leaves offline mode off.
    UstawTrybOffline(konfig->OdczytajParametr(u"TrybOffline"_s) == u"True");
    // Comes before the opening, so that a configuration completed here is already stored when the
    // modules open.
    KonfigurujPlugin();
    if (FKonfigProgramu) FDaneInfoPluginu.Inicjuj(*konfig);
    return ZmienStan(FDaneInfoPluginu.AktUzyt(), [this] {
        RejestrujModulyPlatformy(FRejestratorModulowPlatformy);
        return TObslugaKomunikatow::OtworzModul();
    });
}

// Answers whether the platform is open in the end. While another thread is at it that is not certain: it asks the host,
// which may be serving nobody but the thread that waits for it here.
bool TPlatformaPluginu::ZmienStan(const TDlaKogo& cel, const std::function<bool()>& przygotuj) {
    constexpr int CierpliwoscMs = 1000;
    std::unique_lock blokada(FSekcjaStanu);
    const bool nieznany = cel && cel->isEmpty();  // a host that has not answered has not changed the user either
    // An unknown user replaces the aim only when there is none. Open for "A", a greeting with an
    // empty name keeps "A"; when closed, it opens for the empty name. The end of work has no value
    // at all and does replace the aim.
    if (!nieznany || !FCel) FCel = cel;
    const TDlaKogo mojCel = FCel;
    // A change is already running and will pick up the aim set above. A call from inside it
    // returns at once, since it would wait for itself; other threads wait up to 1000 ms and answer
    // true when that runs out.
    if (FWatekZmiany) {
        const auto gotowe = [this] { return !FWatekZmiany; };
        const bool zWnetrza = FWatekZmiany == IDBiezacegoWatku();
        if (zWnetrza || !CzekajNaWatki(FKoniecZmiany, blokada, gotowe, QDeadlineTimer(CierpliwoscMs), kwOczekiwane))
            return true;
        return FOtwartaDla.has_value();
    }

    FWatekZmiany = IDBiezacegoWatku();
    // Declared after `blokada`, so it runs while the mutex is still held, also after an exception.
    // It brings the aim back to the real state and wakes the waiting threads.
    const QScopeGuard koniec([this] {
        FCel = FOtwartaDla;
        FWatekZmiany = 0;
        FKoniecZmiany.notify_all();
    });
    // Runs a step with the mutex released, because the step may lead back into ZmienStan, which
    // locks it again. The inner guard relocks even when the step throws.
    const auto bezBlokady = [&](const auto& krok) {
        blokada.unlock();
        const QScopeGuard zBlokada([&] { blokada.lock(); });
        return krok();
    };
    const bool gotowa = bezBlokady(przygotuj);
    // A failed preparation cancels this call's aim, but not a different one set while the mutex
    // was free.
    if (!gotowa && FCel == mojCel) FCel = FOtwartaDla;
    // Repeats until the state meets the aim, which may move during a step. Going from "A" to "B",
    // the first pass closes for the previous user and the second opens for "B".
    while (FCel != FOtwartaDla) {
        const TDlaKogo nowy = FCel;
        if (FOtwartaDla) {
            // Cleared before the closing, so that a closing that throws leaves the platform marked
            // as closed.
            FOtwartaDla.reset();
            bezBlokady([&] { nowy ? ZamknijDlaPoprzedniego() : ZamknijPlatforme(); });
        } else if (bezBlokady([&] { return OtworzLubWycofaj(); })) {
            FOtwartaDla = nowy;
        } else if (FCel == nowy) {
            // Drops the aim that failed, or the loop would try the same opening again and again. A
            // different aim stays and gets its turn.
            FCel.reset();
        }
    }
    return gotowa && FOtwartaDla;
}

// A failed opening leaves nothing behind, so that the next greeting starts like the first.
bool TPlatformaPluginu::OtworzLubWycofaj() {
    bool otwarta = false;
    // Acts on a false answer and on an exception alike, since `otwarta` turns true only after
    // OtworzPlatforme has returned true.
    const QScopeGuard wycofaj([&] {
        if (!otwarta) WykonajMimoBledow(u"ZamknijPlatforme", [this] { ZamknijPlatforme(); });
    });
    return otwarta = OtworzPlatforme();
}

bool TPlatformaPluginu::OtworzPlatforme() {
    if (!MoznaOtworzycPlatforme() || !PrzygotujPlatforme()) return false;
    {
        const std::lock_guard blokada(FSekcjaPuli);
        FPulaObiektow = Utworz<TPulaObiektow>(NazwaTypu(typeid(*this)), this, CoIleCzyscicPuleMs);
        FDostawcy = KomponentyZ<IQVPobierzInt>();
    }
    RejestrujKlasy(*FRejestratorUslug);
    SprawdzTypyInstancji();
    if (!MoznaOtworzycModuly() || !SprawdzModul() || !ModulSprawdzony()) return false;
    WczytajKonfigGlobalne();
    // Set once the reading is over, so that a failure up to this point closes without saving. A
    // refusal from WynikOtwarcia does save.
    FWczytanoKonfigGlobalne = true;
    return WynikOtwarcia();
}

// Rejects a class whose traits ask for a higher instance type than it was registered with. The
// default UstawCechyKlasy sets the registered limit itself, so a mismatch needs an override.
void TPlatformaPluginu::SprawdzTypyInstancji() {
    TCechyInterfejsu cechy;
    for (const TKlasaUslugi* klasa : FRejestratorUslug->DajListeKlas()) {
        UstawCechyKlasy(*klasa, cechy);
        if (klasa->Rodzina != TRodzinaKlasy::Inna && klasa->MaxTypInstancji < cechy.TypInstancji)
            ZglosBladFmt(u"Niezgodność typu instacji klasy %s a fabryki %s", {klasa->Nazwa(), Name});
    }
}

bool TPlatformaPluginu::OtworzModuly() {
    QString blad;
    for (IModulPluginu* modul : KomponentyZ<IModulPluginu>()) {
        blad.clear();
        if (modul->OtworzModulPluginu(blad, FDaneInfoPluginu.NowaWersjaPluginuDB(), FDaneInfoPluginu.Naprawa()))
            continue;
        // A module that may fail is passed over. Any other refusal ends the loop; the modules
        // opened so far are closed when OtworzLubWycofaj undoes the opening.
        const auto* opcjonalny = dynamic_cast<IModulPluginuOpcjonalny*>(modul);
        if (opcjonalny && opcjonalny->MoznaPominacBladOtwarcia()) continue;
        UstawBladOtwarcia(blad);
        return false;
    }
    if (!JestPusty(blad))
        ZapiszWyjatek(Format(u"Wystąpiły błędy podczas otwierania modułów pluginu %s:\r%s", {NazwaProduktu, blad}),
            /*pokaz=*/true, {}, /*logujStos=*/true);
    return true;
}

void TPlatformaPluginu::WczytajKonfigGlobalne() {
    if (const auto konfig = DajInterfejs<IKonfigProgramu>()) WczytajTekstyUstawien(*konfig, NazwaProduktu);
}

// ---- Closing

void TPlatformaPluginu::KoniecPracy(const QString& powod) {
    // An aim without a value means closed. If another thread is opening, it finds this aim after
    // its current step and turns to closing.
    ZmienStan({}, [] { return true; });
    TObslugaKomunikatow::KoniecPracy(powod);
}

// The host would take the settings for those of the user who has just come.
void TPlatformaPluginu::ZamknijDlaPoprzedniego() {
    FWczytanoKonfigGlobalne = false;
    ZamknijPlatforme();
}

void TPlatformaPluginu::ZamknijPlatforme() {
    // The pool marks a platform that is open, wholly or in part, so a second closing returns here.
    // The local reference keeps it at hand after the field is cleared.
    const TRef<IPulaObiektow> pula = PulaObiektow();
    if (!pula) return;
    FModulSprawdzony = false;
    {
        const std::lock_guard blokada(FSekcjaKonfiguracji);
        FKonfigPluginu.reset();  // half of it belongs to the user
    }
    // Settings that were never read would take the place of the user's.
    if (std::exchange(FWczytanoKonfigGlobalne, false))
        WykonajMimoBledow(u"ZapiszKonfigGlobalne", [this] { ZapiszKonfigGlobalne(); });
    // The modules close while the services and the pool still stand, so that they can use them for
    // their closing work.
    for (IModulPluginu* modul : KomponentyZ<IModulPluginu>())
        WykonajMimoBledow(u"ZamknijModulPluginu", [modul] { modul->ZamknijModulPluginu(); });
    FRejestratorUslug->WyrejestrujUslugi();
    // Called without FSekcjaPuli, because an object that looks for an interface while it ends
    // would lock it again through PulaObiektow.
    pula->Zakoncz();
    const std::lock_guard blokada(FSekcjaPuli);
    FPulaObiektow = {};
    FDostawcy.clear();
}

void TPlatformaPluginu::ZapiszKonfigGlobalne() {
    if (const auto konfig = DajInterfejs<IKonfigProgramu>()) ZapiszTekstyUstawien(*konfig, NazwaProduktu);
}

// ---- Interfaces

IQVRejestratorUslugEx& TPlatformaPluginu::RejestratorUslug() const { return *FRejestratorUslug; }

TRef<IPulaObiektow> TPlatformaPluginu::PulaObiektow() const {
    const std::lock_guard blokada(FSekcjaPuli);
    return FPulaObiektow;
}

std::vector<IQVPobierzInt*> TPlatformaPluginu::Dostawcy() const {
    const std::lock_guard blokada(FSekcjaPuli);
    return FDostawcy;
}

TRef<IInterface> TPlatformaPluginu::DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    if (TRef<IInterface> wlasny = DajInterfejsWlasny(opis, ident)) return wlasny;
    if (const TRef<IPulaObiektow> pula = PulaObiektow())
        if (TRef<IInterface> instancja = pula->DajUchwyt(opis, nullptr, ident)) return instancja;
    return TObslugaKomunikatow::DajInterfejsWgOpisu(opis, ident);
}

TRef<IInterface> TPlatformaPluginu::DajInterfejsWlasny(const TOpisInterfejsu& opis, const QString&) {
    if (FKonfigProgramu && opis.Jest(*FKonfigProgramu)) return FKonfigProgramu;
    return {};
}

bool TPlatformaPluginu::JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    const auto ma = [&](const IQVPobierzInt* dostawca) {
        return dostawca->Aktywny() && dostawca->JestInterfejs(opis.IID, ident);
    };
    return FRejestratorUslug->JestInterfejs(opis.IID) || std::ranges::any_of(Dostawcy(), ma)
        || DajRepozytoriumKlas()->JestZarejestrowany(opis.IID, ident)
        || TObslugaKomunikatow::JestInterfejsWgOpisu(opis, ident);
}

TRef<IInterface> TPlatformaPluginu::DajUchwyt(const TZamowienie& zamowienie, TCechyInterfejsu* cechy) {
    const auto [instancja, klasa] = FRejestratorUslug->DajInstancje(zamowienie.Interfejs, zamowienie.Ident);
    if (instancja) {
        if (cechy && klasa) UstawCechyKlasy(*klasa, *cechy);
        if (const auto nazwana = JakoInterfejs<IQVIdentyfikacja>(instancja))
            nazwana->SetIdentyfikacja(zamowienie.Ident);
        // An instance that PrzygotujInstancje refuses gives null; the providers and the repository
        // are not asked in its place.
        return PrzygotujInstancje(*instancja, zamowienie.Interfejs.IID, zamowienie.Ident) ? instancja : nullptr;
    }
    for (IQVPobierzInt* dostawca : Dostawcy()) {
        if (!dostawca->Aktywny()) continue;
        if (TRef<IInterface> jego = dostawca->DajUchwyt(zamowienie, cechy)) return jego;
    }
    TZamowienie bezOwnera = zamowienie;
    bezOwnera.Owner = nullptr;
    return DajRepozytoriumKlas()->DajUchwyt(bezOwnera, cechy);
}

// For the family Inna the registered limit is ignored. SprawdzTypyInstancji and DajUchwyt both
// come here, so an override affects the check and the delivered traits together.
void TPlatformaPluginu::UstawCechyKlasy(const TKlasaUslugi& klasa, TCechyInterfejsu& cechy) {
    cechy.TypInstancji = klasa.Rodzina == TRodzinaKlasy::Inna ? tiSingleCall : klasa.MaxTypInstancji;
}

// ---- Errors

int TPlatformaPluginu::ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) {
    return FZapisWyjatku->ZapiszWyjatek(PrzygotujTekstWyjatku(wyjatek), pokaz, komunikat, logujStos);
}

int TPlatformaPluginu::ZapiszWyjatekFmt(
    QStringView wzor, TStale dane, bool pokaz, const QString& komunikat, bool logujStos) {
    return ZapiszWyjatek(PrzygotujTekstWyjatku(Format(wzor, dane)), pokaz, komunikat, logujStos);
}

void TPlatformaPluginu::WyslijPlikBledowDoQV() { FZapisWyjatku->WyslijPlikBledowDoQV(); }
