#include "base/records/error_reporting.h"
#include "base/core/user_port.h"
#include "base/model/class_kernel.h"
#include "base/system/log_file.h"
#include "base/system/process.h"
#include "base/system/version_info.h"
#include <QFileInfo>

int ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) {
    if (const auto zapis = JadroKlas().DajInterfejs<IZapisWyjatku>())
        return zapis->ZapiszWyjatek(wyjatek, pokaz, komunikat, logujStos);
    ZapiszWyjatekWLogu(wyjatek, komunikat);
    if (pokaz && JestWatekGlowny()) {
        const QString program = QFileInfo(DajNazwePlikuProgramu()).fileName();
        PortUzytkownika().PokazKomunikat(program, komunikat.isEmpty() ? wyjatek : komunikat, rkBlad);
    }
    return 0;
}

int ZapiszWyjatekFmt(QStringView wzor, TStale dane, bool pokaz, const QString& komunikat, bool logujStos) {
    return ZapiszWyjatek(Format(wzor, dane), pokaz, komunikat, logujStos);
}

void ZapiszWyjatekWLogu(const QString& wyjatek, const QString& komunikat) {
    DopiszDoLogu(komunikat.isEmpty() ? wyjatek : komunikat + u'\r' + wyjatek, {}, ZwyklyLimitLogu, /*zWersja=*/true);
}
