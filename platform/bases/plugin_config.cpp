/*
 * Defines the configuration classes and checks a plug-in's description of its configuration,
 * gathering the faults in one pass.
 */
#include "platform/bases/plugin_config.h"
#include "base/text/text_queries.h"

KLASA_DEF(TUstawUzytkownikaKonfigPluginu);
KLASA_DEF(TUstawWspolneKonfigPluginu);
KLASA_DEF(TKonfigPluginu);
KLASA_DEF(TDaneSterKonfiguracjiPluginu);

bool TDaneSterKonfiguracjiPluginu::DanePoprawne(TStringList& bledy) const {
    bledy.Clear();
    if (JestPusty(NazwaUstawien())) bledy.Add(u"brak nazwy ustawień"_s);
    if (!KlasaKonfigPluginu) bledy.Add(u"nie podano klasy konfiguracji modułu"_s);
    // A window given without an editing function differs from no window at all, and gets its own
    // message.
    if (!KlasaOknaKonfigPluginu)
        bledy.Add(u"nie podano okna konfiguracji modułu"_s);
    else if (!KlasaOknaKonfigPluginu->EdytujKonfigPluginu)
        bledy.Add(u"podane okno konfiguracji modułu nie dziedziczy po TfrmEdytujKonfigPluginu"_s);
    return bledy.Count() == 0;
}
