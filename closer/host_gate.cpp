#include "closer/host_gate.h"
#include "closer/start_up.h"
#include "platform/translators.h"
#include "services/waiting.h"

static constinit thread_local TBrama::TWywolanie* Najglebsze = nullptr;

TBrama::TWywolanie::TWywolanie(TBrama& brama) : FBrama(brama), FZewnetrzne(std::exchange(Najglebsze, this)) {
    if (FZewnetrzne) {
        FDziala = FZewnetrzne->FDziala;
    } else {
        FWeWlasnejWysylce = AktTlumacz();
        FWpuszczone = FBrama.Wejdz();
        FDziala = FWpuszczone && FBrama.FStart.Uruchom();
    }
}

TBrama::TWywolanie::~TWywolanie() {
    FDziala = false;  // also for what the end itself makes the host send
    if (FWpuszczone) FBrama.Wyjdz(FKonczy);
    Najglebsze = FZewnetrzne;
}

void TBrama::TWywolanie::ZakonczProgram() {
    if (FZewnetrzne)
        FZewnetrzne->ZakonczProgram();
    else if (FWeWlasnejWysylce)  // it needs the program after this call, and we would not see it return
        ZapiszWLogu(u"FreeLibrary", QVException(u"w trakcie wysyłania wiadomości; biblioteka pracuje dalej"_s));
    else if (FWpuszczone && FBrama.Zamknij())
        FKonczy = true;
}

bool TBrama::Wejdz() {
    const std::lock_guard blokada(FZamek);
    if (!FZamknieta) ++FWatkiWSrodku;
    return !FZamknieta;
}

bool TBrama::Zamknij() {
    const std::lock_guard blokada(FZamek);
    return !std::exchange(FZamknieta, true);
}

void TBrama::ZamknijNaKoniecProcesu(int limitCzekaniaMs) {
    std::unique_lock blokada(FZamek);
    FZamknieta = FKoniecProcesu = true;
    const int wlasne = Najglebsze ? 1 : 0;  // the host may end the process from inside a call
    CzekajNaWatki(
        FKtosWyszedl, blokada, [&] { return FWatkiWSrodku <= wlasne; }, QDeadlineTimer(limitCzekaniaMs));
}

void TBrama::Wyjdz(bool zamknal) {
    std::unique_lock blokada(FZamek);
    const auto jestSam = [this] { return FWatkiWSrodku == 1; };
    if (zamknal && !CzekajNaWatki(FKtosWyszedl, blokada, jestSam, QDeadlineTimer(FLimitCzekaniaMs)))
        ZapiszWLogu(u"FreeLibrary", QVException(u"inne wątki nie wyszły z biblioteki, zakończy ją ostatni z nich"_s));
    --FWatkiWSrodku;
    if (!FZamknieta) return;
    FKtosWyszedl.notify_all();
    if (FWatkiWSrodku > 0 || FKoniecProcesu) return;

    blokada.unlock();
    FStart.Zakoncz();
    blokada.lock();
    FZamknieta = false;
}
