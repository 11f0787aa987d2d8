#include "base/system/folders.h"
#include "base/core/user_port.h"
#include "base/system/log_file.h"
#include "base/system/process.h"
#include "base/system/version_info.h"
#include "base/text/numbers.h"
#include "base/text/unique_ids.h"
#include <QDir>
#include <QStandardPaths>
#include <QStorageInfo>
#include <sys/stat.h>
#include <sys/sysmacros.h>
#include <unistd.h>

static QString Katalog(QStandardPaths::StandardLocation miejsce) {
    const QString katalog = QStandardPaths::writableLocation(miejsce);
    return katalog.isEmpty() ? katalog : katalog + u'/';
}

QString DajKatalogProgramu() { return QFileInfo(DajNazwePlikuProgramu()).path() + u'/'; }
QString DajKatalogKonfiguracji() { return Katalog(QStandardPaths::GenericConfigLocation) + u"VelmorSoftware/"_s; }
QString DajKatalogWspolnychDanych() { return Katalog(QStandardPaths::GenericDataLocation); }

QString DajKatalogDanychDomyslny() {
    const QString wspolne = DajKatalogWspolnychDanych();
    return wspolne.isEmpty() ? DajKatalogProgramu() : wspolne + u"VelmorSoftware/"_s;
}

struct TKatalogDanych {
    std::mutex Zamek;
    QString Katalog;
};

static TKatalogDanych& KatalogDanych() {
    static TKatalogDanych& katalog = *new TKatalogDanych;  // never freed: the log needs it to the last
    return katalog;
}

QString DajKatalogDanych() {
    TKatalogDanych& dane = KatalogDanych();
    const std::lock_guard blokada(dane.Zamek);
    return dane.Katalog;
}

void UstawKatalogDanych(const QString& katalog) {
    TKatalogDanych& dane = KatalogDanych();
    const std::lock_guard blokada(dane.Zamek);
    dane.Katalog = katalog;
}

QString DajKatalogTymczasowy() { return Katalog(QStandardPaths::TempLocation); }

// Somebody else may have put a folder or a link of this name into a folder that all share.
static QString KatalogPrywatny(const QString& katalog) {
    const QByteArray bajty = QFile::encodeName(katalog.chopped(1));
    const char* nazwa = bajty.data();
    struct stat stan {};
    const bool wlasny = (mkdir(nazwa, S_IRWXU) == 0 || errno == EEXIST) && lstat(nazwa, &stan) == 0
        && S_ISDIR(stan.st_mode) && stan.st_uid == geteuid() && chmod(nazwa, S_IRWXU) == 0;
    return wlasny ? katalog : QString();
}

static QString PodkatalogPrywatny(const QString& katalog, const QString& nazwa) {
    return katalog.isEmpty() ? katalog : KatalogPrywatny(katalog + nazwa + u'/');
}

QString DajKatalogTymczasowyFirmy() {
    return PodkatalogPrywatny(DajKatalogTymczasowy(), u"VelmorSoftware-"_s + QString::number(geteuid()));
}

QString DajKatalogTymczasowyProcesu() {
    return PodkatalogPrywatny(DajKatalogTymczasowyFirmy(), u"Proc_"_s + QString::number(getpid()));
}

QString DajPodkatalogDanych(const QString& nazwa, bool sprawdzZapis) {
    const QString tymczasowy = DajKatalogTymczasowyFirmy();
    QString katalog = PodkatalogPrywatny(tymczasowy.isEmpty() ? DajKatalogDanych() : tymczasowy, nazwa);
    if (katalog.isEmpty()) {
        DopiszDoLogu(u"Brak katalogu tymczasowego systemu."_s);
    } else if (sprawdzZapis && !CzyKatalogZapisywalny(katalog)) {
        DopiszDoLogu(u"Brak uprawnień do zapisu w katalogu tymczasowym systemu: "_s + katalog);
        return {};
    }
    return katalog;
}

QString DajPlikTymczasowy(const QString& rozszerzenie, const QString& nazwa) {
    const QString katalog = DajPodkatalogDanych(u"PlikiTymczasowe"_s, true);
    return katalog.isEmpty() ? katalog : katalog + nazwa + rozszerzenie;
}

bool UtworzKatalog(const QString& katalog) { return !katalog.isEmpty() && QDir().mkpath(katalog); }

bool CzyKatalogZapisywalny(const QString& katalog) {
    const QByteArray tekst = "QV Testowy tekst";
    QFile plik(katalog + NowyIdentyfikator() + u".lock"_s);
    if (katalog.isEmpty() || !plik.open(QFile::NewOnly | QFile::ReadWrite | QFile::Unbuffered)) return false;
    const bool zgodny = plik.write(tekst) == tekst.size() && plik.seek(0) && plik.readAll() == tekst;
    return plik.remove() && zgodny;
}

bool UsunKatalog(const QString& katalog, bool doKosza, bool poCichu) {
    // An empty name would be the current folder.
    if (katalog.isEmpty() || !QFileInfo(katalog).isDir()) return false;
    std::optional<TPostep> postep;
    if (!poCichu && JestWatekGlowny()) postep.emplace(u"Trwa usuwanie zbędnych katalogów ..."_s);
    return doKosza ? QFile::moveToTrash(katalog) : QDir(katalog).removeRecursively();
}

qint64 WolneMiejsceNaDysku(const QString& katalog) { return QStorageInfo(katalog).bytesAvailable(); }

// Found by the device. By its folder a share that is mounted on demand would be an "autofs", which stands there too.
QByteArray RodzajDysku(const QString& plik) {
    struct stat opis = {};
    QFile dyski(u"/proc/self/mountinfo"_s);
    if (stat(QFile::encodeName(plik).constData(), &opis) != 0 || !dyski.open(QFile::ReadOnly)) return {};
    const QByteArray urzadzenie = QByteArray::number(major(opis.st_dev)) + ':' + QByteArray::number(minor(opis.st_dev));
    for (const QByteArray& wiersz : dyski.readAll().split('\n')) {
        const QList<QByteArray> pola = wiersz.split(' ');
        if (pola.value(2) == urzadzenie) return pola.value(pola.indexOf("-") + 1);
    }
    return {};
}
