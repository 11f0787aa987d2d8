#include "closer/exports.h"
#include "closer/closer_handler.h"
#include "closer/host_gate.h"
#include "closer/start_up.h"

static TBrama& Brama() {
    static TBrama brama(StartProgramu(), 10'000);
    return brama;
}

std::int32_t OdbierzWiad(const char* adres, const char* dane, ITlumacz* tlumacz) {
    if (!tlumacz) return 0;
    TBrama::TWywolanie wywolanie(Brama());
    if (qstricmp(adres, "FreeLibrary") == 0) wywolanie.ZakonczProgram();
    return wywolanie ? GlobalnaObslugaKom()->OdbierzWiad(adres, dane, tlumacz) : 0;
}

std::int32_t IleMasekWiad() {
    const TBrama::TWywolanie wywolanie(Brama());
    return wywolanie ? GlobalnaObslugaKom()->IleMasekWiad() : 0;
}

void DaneMasekWiad(std::int32_t nrMaski, const char** maska) {
    if (!maska) return;
    const TBrama::TWywolanie wywolanie(Brama());
    *maska = wywolanie ? GlobalnaObslugaKom()->DaneMasekWiad(nrMaski) : "";
}
