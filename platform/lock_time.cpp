#include "platform/lock_time.h"
#include "base/core/number_text.h"
#include "base/system/files.h"
#include "base/system/folders.h"

constexpr int NajkrotszaBlokada = 240, NajdluzszaBlokada = 900;

static constinit std::atomic<int> CzasBlokady = NajkrotszaBlokada;

int CzasBlokadyWSek() { return CzasBlokady; }

void WczytajCzasBlokady() {
    const QString tekst = WczytajPlikCP1250(DajKatalogDanych() + u"NaIleSekBlokada"_s).value_or(QString());
    CzasBlokady = std::clamp(TryStrToInt(tekst.trimmed()).value_or(0), NajkrotszaBlokada, NajdluzszaBlokada);
}
