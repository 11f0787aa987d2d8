/*
 * Gives out the named keys of this installation, kept in a file as lines of name=key.
 * DajKluczInstalacji answers from memory if it can; otherwise it reads the file under a lock and
 * adds a missing key, taken from the template or drawn at random. The state is one for the process
 * and guarded by its mutex. A file that cannot be read or understood raises an error before
 * anything is written.
 */
#include "base/crypto/key_file.h"
#include "base/core/errors.h"
#include "base/core/values.h"
#include "base/system/files.h"
#include "base/system/folders.h"
#include <QDir>
#include <QFile>
#include <QLockFile>
#include <QRandomGenerator>
#include <map>
#include <sys/stat.h>
#include <unistd.h>

constexpr int DlugoscKlucza = 30;
constexpr int MsCzekania = 10000;  // for another program that is just adding a key

using TKlucze = std::map<QString, QByteArray>;

// Zamek guards the other fields; both functions that use them take it first.
struct TPlikKluczy {
    std::mutex Zamek;
    QString Plik = DajKatalogKonfiguracji() + u"keys"_s;
    QString Szablon;
    TKlucze Klucze;
};

static TPlikKluczy& PlikKluczy() {
    static TPlikKluczy plik;
    return plik;
}

void UstawPlikKluczy(const QString& plik, const QString& szablon) {
    TPlikKluczy& klucze = PlikKluczy();
    const std::lock_guard blokada(klucze.Zamek);
    klucze.Plik = plik;
    klucze.Szablon = szablon;
    // Keys of the former file must not answer for the new one.
    klucze.Klucze.clear();
}

// A line that is not understood may be the key of stored data: better no key than a new one.
static TKlucze OdczytajKlucze(const QByteArray& tresc, const QString& nazwaPliku) {
    TKlucze klucze;
    int nrWiersza = 0;
    for (const QByteArray& wiersz : tresc.split('\n')) {
        ++nrWiersza;
        if (wiersz.isEmpty() || wiersz.startsWith('#')) continue;
        // The first "=" divides the line, so a key may contain that character but a name may not:
        // "a=b=c" is the key "b=c" of "a".
        const qsizetype rownosc = wiersz.indexOf('=');
        // Below 1 means no "=" at all (-1) or an empty name (0); the other case is an empty key.
        if (rownosc < 1 || rownosc == wiersz.size() - 1)
            ZglosBladFmt(u"Błędny wiersz %d pliku kluczy %s.", {nrWiersza, nazwaPliku});
        klucze[QString::fromUtf8(wiersz.first(rownosc))] = wiersz.sliced(rownosc + 1);
    }
    return klucze;
}

static QByteArray WczytajPlik(const QString& nazwa, bool tylkoWlasny) {
    QFile plik(nazwa);
    if (!plik.open(QFile::ReadOnly)) ZglosBladFmt(u"Błąd odczytu pliku kluczy %s: %s", {nazwa, plik.errorString()});
    struct stat stan {};
    // Asks about the opened file and not its name, so the file examined is the one that is read.
    if (tylkoWlasny && (fstat(plik.handle(), &stan) != 0 || stan.st_uid != geteuid()))
        ZglosBladFmt(u"Plik kluczy %s należy do innego użytkownika.", {nazwa});
    // Any right of the group or of others is refused: 0600 passes, 0640 does not. The template is
    // read without these conditions.
    if (tylkoWlasny && stan.st_mode & (S_IRWXG | S_IRWXO))
        ZglosBladFmt(u"Plik kluczy %s jest dostępny dla innych użytkowników. Nadaj mu prawa 0600.", {nazwa});
    return plik.readAll();
}

static void ZapiszPlik(const QString& nazwa, const QByteArray& tresc) {
    QString blad;
    if (!ZapiszPlikWlasciciela(tresc, nazwa, blad)) ZglosBladFmt(u"Błąd zapisu pliku kluczy %s: %s", {nazwa, blad});
}

static QByteArray LosowyKlucz() {
    std::array<quint32, DlugoscKlucza> liczby{};
    QRandomGenerator::system()->fillRange(liczby.data(), liczby.size());
    // 120 random bytes give 160 characters, of which 30 stay, worth 180 bits. Base64 brings in no
    // line break, so the key fits on its line.
    return QByteArray(reinterpret_cast<const char*>(liczby.data()), sizeof liczby).toBase64().first(DlugoscKlucza);
}

static QByteArray NowyKlucz(const QString& nazwa, const QString& szablon) {
    if (!szablon.isEmpty()) {
        const TKlucze wzorcowe = OdczytajKlucze(WczytajPlik(szablon, false), szablon);
        const auto wzorcowy = wzorcowe.find(nazwa);
        // A name missing from the template falls through to a random key.
        if (wzorcowy != wzorcowe.end()) return wzorcowy->second;
    }
    return LosowyKlucz();
}

QByteArray DajKluczInstalacji(const QString& nazwa) {
    TPlikKluczy& plik = PlikKluczy();
    const std::lock_guard blokada(plik.Zamek);
    if (const auto znany = plik.Klucze.find(nazwa); znany != plik.Klucze.end()) return znany->second;

    // The lock file lies in the same folder, which must therefore exist first.
    QDir().mkpath(QFileInfo(plik.Plik).path());
    // The mutex holds back only threads of this process; this lock is for other programs. The file
    // is read after taking it, so a key that another program has just added is found and not made
    // twice.
    QLockFile wylacznosc(plik.Plik + u".lock"_s);
    if (!wylacznosc.tryLock(MsCzekania)) ZglosBladFmt(u"Brak dostępu do pliku kluczy %s.", {plik.Plik});
    QByteArray tresc = QFile::exists(plik.Plik) ? WczytajPlik(plik.Plik, true) : QByteArray();
    TKlucze klucze = OdczytajKlucze(tresc, plik.Plik);
    if (!klucze.contains(nazwa)) {
        const QByteArray nowy = NowyKlucz(nazwa, plik.Szablon);
        // Without this the new key would join an unfinished last line.
        if (!tresc.isEmpty() && !tresc.endsWith('\n')) tresc += '\n';
        // The key is given out only once it is written: a failure here raises, so nothing gets
        // enciphered with a key that would be lost.
        ZapiszPlik(plik.Plik, tresc + nazwa.toUtf8() + '=' + nowy + '\n');
        klucze[nazwa] = nowy;
    }
    plik.Klucze = std::move(klucze);
    return plik.Klucze[nazwa];
}
