#include "closer/exports.h"
#include "base/system/version_info.h"
#include "closer/closer_handler.h"
#include "closer/host_gate.h"
#include "closer/start_up.h"

constexpr const char* Powitanie = "QVPluginy.Halo";

static TBrama& Brama() {
    static TBrama brama(StartProgramu(), 10'000);
    return brama;
}

// There is no handler to do it. Nobody may go on working in the belief that the module does its part.
static void PowiedzONieudanymStarcie(ITlumacz& tlumacz) {
    const QString blad = StartProgramu().Blad();
    const QByteArray podpowiedz = PodpowiedzJakoTekst(
        {.Tekst = Format(u"Uwaga!\rModuł [fsBold]%s[] nie został uruchomiony.\r%s", {DajNazweProduktu(), blad}),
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
    if (wywolanie) return GlobalnaObslugaKom()->OdbierzWiad(adres, dane, tlumacz);
    if (wywolanie.NieudanyStart() && qstricmp(adres, Powitanie) == 0) PowiedzONieudanymStarcie(*tlumacz);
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
        *maska = wywolanie.NieudanyStart() && nrMaski == 1 ? Powitanie : "";
}
