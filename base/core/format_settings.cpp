#include "base/core/format_settings.h"
#include <QLocale>
#include <mutex>

static TFormatSettings& Uzytkownika() {
    static TFormatSettings ustawienia = [] {
        TFormatSettings systemu;
        const QString separator = QLocale::system().decimalPoint();
        if (!separator.isEmpty()) systemu.DecimalSeparator = separator[0];
        return systemu;
    }();
    return ustawienia;
}

namespace {

struct TUstawieniaCSV {
    std::mutex Zamek;
    TFormatSettings Ustawienia;
};

}  // namespace

static TUstawieniaCSV& CSV() {
    static TUstawieniaCSV csv;
    return csv;
}

const TFormatSettings& UstawieniaProgramu() {
    static const TFormatSettings& ustawienia = *new TFormatSettings;  // never freed: the log needs it to the last
    return ustawienia;
}

const TFormatSettings& UstawieniaUzytkownika() { return Uzytkownika(); }
void ZmienUstawieniaUzytkownika(const TFormatSettings& ustawienia) { Uzytkownika() = ustawienia; }

TFormatSettings DefFormatDatyCSV() {
    const std::scoped_lock blokada(CSV().Zamek);
    return CSV().Ustawienia;
}

void UstawDefFormatDatyCSV(const TFormatSettings& ustawienia) {
    const std::scoped_lock blokada(CSV().Zamek);
    CSV().Ustawienia = ustawienia;
}
