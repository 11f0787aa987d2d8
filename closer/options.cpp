#include "closer/options.h"
#include "base/records/hints.h"
#include "closer/closing_records.h"
#include "services/access.h"
#include "services/interfaces/shared_settings.h"

static QString KluczOpcji() { return u"OpcjeZorvan"_s; }

// A damaged text counts as none. As an error it would cost every record at every station, and the window that could
// mend it would not open.
static bool Rozpakuj(const QString& tekst, TZorvanKonfig& opcje) {
    TZorvanKonfig zapisane;
    try {
        zapisane.SetJakoString(tekst);
    } catch (const Exception& blad) {
        ZapiszWLogu(KluczOpcji(), blad);
        return false;
    }
    opcje.KopiujDane(zapisane);
    return true;
}

bool WczytajOpcjeZorvan(TZorvanKonfig& opcje, bool bezInfo) {
    QString tekst;
    if (TQVDostep::DajLubBlad<IUstawWspolne>()->WczytajUstawWspolne(KluczOpcji(), tekst) && Rozpakuj(tekst, opcje))
        return true;
    if (!bezInfo)
        PokazPodpowiedz({.Tekst = u"Moduł Zorvan nie jest skonfigurowany.\r"
                                  u"Aby go skonfigurować wybierz plugin Zorvan z listy modułów \r"
                                  u"w menu: [clBlue]Opcje -> Konfiguracja modułów[]\r"
                                  u"i kliknij przycisk \"Konfiguruj\"."_s,
            .MaxSzerOkna = 400,
            .Flagi = fpOstrzezenieWybor,
            .MaxCzasWSek = CzasDoZamkniecia,
            .PozX = MiejsceUwag,
            .PozY = MiejsceUwag});
    return false;
}

void EdytujOpcjeZorvan() {
    constexpr int WedlugHosta = -1;
    TZorvanKonfig opcje;
    for (int nr = 0; nr <= TZorvanKonfig::nrUzyjIdentyfikatora; ++nr)  // with no values there would be nothing to store
        opcje.Pisz<TPoleBoolean>(nr, false);
    WczytajOpcjeZorvan(opcje, /*bezInfo=*/true);
    if (!opcje.EdytujDane()) return;
    if (TQVDostep::DajLubBlad<IUstawWspolne>()->ZapiszUstawWspolne(KluczOpcji(), opcje.GetJakoString())) return;
    PokazPodpowiedz({.Tekst = u"Wystąpił błąd podczas zapisu opcji, dane nie zostały zmienione."_s,
        .MaxSzerOkna = WedlugHosta,
        .Flagi = WedlugHosta,
        .MaxCzasWSek = CzasDoZamkniecia,
        .PozX = MiejsceNowosci,
        .PozY = MiejsceNowosci});
}
