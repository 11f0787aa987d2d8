#include "closer/window_hooks.h"
#include "base/system/process.h"
#include "closer/closer_handler.h"
#include "gui/forms/in_host.h"
#include "gui/kit/application.h"
#include "gui/kit/balloon.h"
#include "gui/kit/owner_window.h"
#include "persistence/facade/document_errors.h"

void PodlaczOkna() {
    if (!InicjujOkna()) return;
    UstawOknoBledowDokumentu([](const TOknoBledowDokumentu& okno) {
        return PokazListeBledow(okno.Tytul, okno.Naglowek, okno.Tresc, okno.Szczegoly, okno.Pytaj);
    });
}

void OdlaczOkna() {
    UstawOknoBledowDokumentu({});
    ZakonczOkna();
}

static constinit TDymek* Dymek = nullptr;

static void PoznanoOknoHosta(qint64 uchwyt) {
    UstawOknoAplikacji(uchwyt);
    if (JestWatekGlowny() && !Dymek) Dymek = &Nowy<TDymek>(nullptr);
}

void PodlaczOknaDoObslugi() {
    TObslugaKomunikatow* obsluga = GlobalnaObslugaKom();
    obsluga->OnOknoGlowne = PoznanoOknoHosta;
    obsluga->OnPokazKalkulator = PokazKalkulator;
    obsluga->OnDajRamkeOkna = DajRamkeOkna;
    ZdarzeniaOkien() = {
        .OnKlawisz = Metoda<&TObslugaKomunikatow::WcisnietoKlawisz>(obsluga),
        .OnBezczynnosc = Metoda<&TObslugaKomunikatow::Bezczynnosc>(obsluga),
        .OnZmianaAktOkna = Metoda<&TObslugaKomunikatow::ZmianaAktOkna>(obsluga),
        .OnWidocznoscOperacji = Metoda<&TObslugaKomunikatow::ZmianaWidocznosciOperacji>(obsluga),
    };
}

// Open windows may use the handler's services, and their places are saved with its settings.
void OdlaczOknaOdObslugi() {
    ZamknijOknaProgramu();
    ZdarzeniaOkien() = {};
    UstawOknoAplikacji(0);
    if (Dymek) Zwolnij(*std::exchange(Dymek, nullptr));
}

void PodlaczPetleHosta() {
    if (JestAplikacjaOkien()) ZapewnijAplikacje();
}
