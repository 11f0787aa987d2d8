#include "closer/exports.h"
#include "base/system/main_thread.h"
#include "base/system/version_info.h"
#include "base/text/literal_text.h"
#include "closer/closer_handler.h"
#include "closer/host_gate.h"
#include "closer/start_up.h"
#include "closer/version_info.h"
#include "closer/window_hooks.h"
#include <cstdlib>

constexpr const char* AdresPowitania = "QVPluginy.Halo";

namespace {

// The version lines as an ELF note, for a host that has not loaded the library yet.
struct TNotkaWersji {
    static constexpr std::size_t Wyrownanie = 4;

    consteval TNotkaWersji() {
        std::ranges::copy(NazwaNotkiWersji, Nazwa);
        for (qsizetype nr = 0; nr < InfoWersji.size(); ++nr) {
            if (InfoWersji.utf16()[nr] > 0x7F) throw "the version lines are ASCII";  // stops the build
            Tresc[nr] = char(InfoWersji.utf16()[nr]);
        }
    }

    std::uint32_t RozmiarNazwy = sizeof NazwaNotkiWersji;
    std::uint32_t RozmiarTresci = InfoWersji.size();
    std::uint32_t Typ = TypNotkiWersji;
    char Nazwa[(sizeof NazwaNotkiWersji + Wyrownanie - 1) / Wyrownanie * Wyrownanie] = {};
    char Tresc[(InfoWersji.size() + Wyrownanie - 1) / Wyrownanie * Wyrownanie] = {};
};

#ifdef __clang__
[[clang::no_sanitize("address")]]  // the checker's padding would stand in the file as further notes
#endif
[[gnu::section(".note.qvplug"), gnu::used, gnu::aligned(TNotkaWersji::Wyrownanie)]] constexpr TNotkaWersji Notka;

}  // namespace

static TBrama& Brama() {
    static TBrama brama(StartProgramu(), 10'000);
    return brama;
}

// Handlers of the exit run backwards, so this one comes before those of all that the program has used until now.
static void CzekajPrzyKoncuProcesu() {
    constexpr int CierpliwoscMs = 2000;
    static const int wynik = on_exit([](int, void*) { Brama().ZamknijNaKoniecProcesu(CierpliwoscMs); }, nullptr);
    Q_UNUSED(wynik)
}

// There is no handler to do it. Nobody may go on working in the belief that the module does its part.
static void PowiedzONieudanymStarcie(ITlumacz& tlumacz) {
    const QString blad = StartProgramu().Blad();
    const QByteArray podpowiedz =
        PodpowiedzJakoTekst({.Tekst = Format(u"Uwaga!\rModuł [fsBold]%s[] nie został uruchomiony.\r%s",
                                 {DajNazweProduktu(), TekstDoslowny(blad)}),
            .MaxSzerOkna = 450,
            .MaxCzasWSek = CzasDoZamkniecia,
            .PozX = MiejsceUwag,
            .PozY = MiejsceUwag});
    tlumacz.WyslijPrzezCentrum("Podpowiedzi.PokazPodpowiedz", podpowiedz.constData());

    TModulDod modul;
    modul.WpiszDaneModulu();
    modul.SetBladOtwarcia(blad);
    tlumacz.Odpowiedz("QVPluginy.Jestem", modul.GetJakoQVAnsiString().constData());
}

std::int32_t OdbierzWiad(const char* adres, const char* dane, ITlumacz* tlumacz) {
    if (!tlumacz) return 0;
    TBrama::TWywolanie wywolanie(Brama());
    if (qstricmp(adres, "FreeLibrary") == 0) wywolanie.ZakonczProgram();
    const bool powitanie = qstricmp(adres, AdresPowitania) == 0;
    if (wywolanie && powitanie) {
        UstawWatekGlowny();
        PodlaczPetleHosta();
    }
    if (wywolanie) {
        const std::int32_t wynik = GlobalnaObslugaKom()->OdbierzWiad(adres, dane, tlumacz);
        if (powitanie) CzekajPrzyKoncuProcesu();
        return wynik;
    }
    if (wywolanie.NieudanyStart() && powitanie) PowiedzONieudanymStarcie(*tlumacz);
    return 0;
}

std::int32_t IleMasekWiad() {
    const TBrama::TWywolanie wywolanie(Brama());
    if (wywolanie) return GlobalnaObslugaKom()->IleMasekWiad();
    return wywolanie.NieudanyStart() ? 1 : 0;
}

void DaneMasekWiad(std::int32_t nrMaski, const char** maska) {
    if (!maska) return;
    const TBrama::TWywolanie wywolanie(Brama());
    if (wywolanie)
        *maska = GlobalnaObslugaKom()->DaneMasekWiad(nrMaski);
    else
        *maska = wywolanie.NieudanyStart() && nrMaski == 1 ? AdresPowitania : "";
}
