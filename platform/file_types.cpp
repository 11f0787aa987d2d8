/*
 * Makes a library the viewer of a file extension by storing a rundll32 command in the settings
 * under the root of classes. RejestrujTypPliku follows the extension to its current class and from
 * there to the library named in the open command. It writes new entries only when there is no
 * class yet or that library's file is gone.
 */
#include "platform/file_types.h"
#include "base/core/values.h"
#include "base/system/settings_store.h"
#include <QFileInfo>

constexpr QStringView Uruchamiacz = u"rundll32.exe ";
constexpr QStringView Funkcja = u",PodgladPliku";

static QString Czytaj(const QString& klucz) { return TRegDefaults(krKlasy, klucz).ReadString({}); }

static void Pisz(const QString& klucz, const QString& wartosc) {
    TRegDefaults(krKlasy, klucz).WriteString({}, wartosc);
}

static QString KluczPolecenia(const QString& klasa) { return klasa + u"\\shell\\open\\command"_s; }

// None for a command of another kind.
static std::optional<QString> BibliotekaPolecenia(const QString& polecenie) {
    const qsizetype koniec = polecenie.indexOf(Funkcja);
    // The launcher's prefix holds no comma, so a found end lies at 13 or further and the slicing
    // below stays in range.
    if (!polecenie.startsWith(Uruchamiacz, Qt::CaseInsensitive) || koniec < 0) return {};
    return polecenie.first(koniec).sliced(Uruchamiacz.size()).remove(u'"').trimmed();
}

static void OdswiezIkone(const QString& klasa, const QString& modul, int nrIkony) {
    const QString klucz = klasa + u"\\DefaultIcon"_s;
    const QString ikona = Format(u"%s,%d", {modul, nrIkony});
    if (nrIkony >= 0 && Czytaj(klucz).compare(ikona, Qt::CaseInsensitive) != 0) Pisz(klucz, ikona);
}

void RejestrujTypPliku(const QString& rozszerzenie, const QString& modul, int nrIkony) {
    const QString typ = u'.' + rozszerzenie.toLower();
    // "SAD" and "Pierwszy.so" give the class "Pierwszy.sad".
    const QString klasa = QFileInfo(modul).completeBaseName() + typ;
    if (const QString obecnaKlasa = Czytaj(typ); !obecnaKlasa.isEmpty()) {
        const auto biblioteka = BibliotekaPolecenia(Czytaj(KluczPolecenia(obecnaKlasa)).trimmed());
        // A class with no open command lands here too and is left alone.
        if (!biblioteka) return;
        if (QFileInfo::exists(*biblioteka)) {
            if (biblioteka->compare(modul, Qt::CaseInsensitive) == 0) OdswiezIkone(klasa, modul, nrIkony);
            return;
        }
    }
    Pisz(KluczPolecenia(klasa), Format(u"%s\"%s\"%s %%1", {Uruchamiacz, modul, Funkcja}));
    OdswiezIkone(klasa, modul, nrIkony);
    // The extension comes last, so it never points to a class whose command is still unwritten.
    Pisz(typ, klasa);
}
