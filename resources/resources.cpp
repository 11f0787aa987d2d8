#include "resources/resources.h"
#include "base/core/errors.h"
#include "base/core/values.h"
#include <QResource>

// Taken in as bytes, because the code that Qt generates for them would run when the library is loaded.
asm(".pushsection .rodata\n"
    "ZasobyBiblioteki: .incbin \"" PLIK_ZASOBOW "\"\n"
    ".popsection");
extern "C" [[gnu::visibility("hidden")]] const uchar ZasobyBiblioteki[];

void RejestrujZasoby() {
    if (!QResource::registerResource(ZasobyBiblioteki)) ZglosBlad(u"Uszkodzone zasoby biblioteki"_s);
}

void WyrejestrujZasoby() { QResource::unregisterResource(ZasobyBiblioteki); }
