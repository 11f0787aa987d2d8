#include "closer/closer_handler.h"
#include "base/core/number_text.h"
#include "base/model/class_kernel.h"
#include "base/system/version_info.h"
#include "platform/clients/error_log.h"
#include "platform/clients/program_config.h"
#include "platform/clients/shared_settings.h"
#include "platform/clients/user_rights.h"
#include "platform/clients/versioner.h"
#include "platform/version_check.h"
#include "services/threads.h"
#include "services/work_mode.h"

constexpr QStringView OknoGlowne = u"OknoTarvex";

TObslugaKomZorvanMS::TObslugaKomZorvanMS(const TTworzenie& tworzenie) : TObslugaKomunikatow(tworzenie) {
    Nowy<TPlugWersjonator>(this);
    Nowy<TPlugKonfigProgramu>(this);
    Nowy<TPlugPrawaUzytkownika>(this);
    Nowy<TPlugZapisWyjatku>(this);
    Nowy<TPlugUstawWspolne>(this);
    PodepnijMetode({.NazwaOkna = OknoGlowne.toString(),
        .Kontrolka = u"opcNarzedzia"_s,
        .Opcja = u"Zorvan..."_s,
        .Metoda = Metoda<&TObslugaKomZorvanMS::PokazDaneZorvan>(this)});
}

void TObslugaKomZorvanMS::AfterConstruction() {
    TObslugaKomunikatow::AfterConstruction();
    JadroKlas().RejestrujInterfejs(FDaneInfoPluginu);
}

void TObslugaKomZorvanMS::BeforeDestruction() {
    JadroKlas().WyrejestrujInterfejs(FDaneInfoPluginu);
    TObslugaKomunikatow::BeforeDestruction();
}

bool TObslugaKomZorvanMS::OtworzModul() {
    const auto konfig = DajInterfejsLubBlad<IKonfigProgramu>();
    UstawTrybPracyAplikacji(TryStrToInt(konfig->OdczytajParametr(u"TrybPracyAplikacji"_s)).value_or(TrybInteraktywny));
    UstawTrybOffline(konfig->OdczytajParametr(u"TrybOffline"_s) == u"True");
    FDaneInfoPluginu.Inicjuj(*konfig);
    return TObslugaKomunikatow::OtworzModul();
}

void TObslugaKomZorvanMS::PoOtwarciuOkna(const QString& nazwaOkna) {
    if (nazwaOkna.compare(OknoGlowne, Qt::CaseInsensitive) != 0 || !DajWeryfikacjeWersji().WersjaZgodna(false)) return;
    ZainstalowanoModul(u"Moduł umożliwia automatyczne zamykanie spraw wywozowych\r"
                       u"w programach Brendol oraz Prelux. Moduł dodaje opcję\r"
                       u"w menu głównym:[clNavy] Narzędzia/Zorvan...[]"_s,
        u"bETPgD3y8ca5ppaI1l2ZWV"_s, fpInformacja);
}

void TObslugaKomZorvanMS::PokazDaneZorvan() {
    ::PokazPodpowiedz({.Tekst = DajInfoWersji(u"Comments"),
        .MaxSzerOkna = 450,
        .Flagi = fpInformacja,
        .MaxCzasWSek = 30,
        .PozX = MiejsceUwag,
        .PozY = MiejsceUwag});
}

static constinit TObslugaKomZorvanMS* Obsluga = nullptr;

TObslugaKomZorvanMS* GlobalnaObslugaKom() { return Obsluga; }

void UtworzObslugeKom() { Obsluga = &Nowy<TObslugaKomZorvanMS>(nullptr); }

// Threads that nobody owns may be using the parts. One that is stuck keeps them: freeing would wait for it for ever,
// or take them from under it.
void ZwolnijObslugeKomWCzasie(int ms) {
    static auto& porzucone = *new std::vector<TComponent*>;
    if (ZakonczWatkiWCzasie(ms))
        Zwolnij(*std::exchange(Obsluga, nullptr));
    else
        porzucone.push_back(std::exchange(Obsluga, nullptr));
}
