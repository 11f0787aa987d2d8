#include "db/driver/sqlite/one_computer.h"
#include "db/driver/error_numbers.h"
#include "db/driver/provider.h"
#include <QDeadlineTimer>
#include <QFile>
#include <QThread>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

TWylacznoscKomputera::TWylacznoscKomputera(const QString& plikBazy, const QString& komputer)
    : FNazwa(QFile::encodeName(plikBazy + u"-komputer"_s)) {
    constexpr int NaWpisanieNazwyMs = 5000;
    const QByteArray wlasny = komputer.toUtf8();
    for (const QDeadlineTimer termin(NaWpisanieNazwyMs);; QThread::msleep(5)) {
        if (Utworz(wlasny)) return;
        const QByteArray czyj = Dolacz(wlasny);
        if (FPlik >= 0) return;
        if (czyj == wlasny || (czyj.isEmpty() && !termin.hasExpired())) continue;
        const QString nazwa = QFile::decodeName(FNazwa);
        if (czyj.isEmpty() && !QFile::exists(nazwa)) return;  // none can be made: SQLite fails too, and tells why
        const QString ktory = czyj.isEmpty() ? u"bez nazwy"_s : QString::fromUtf8(czyj).section(u'\n', 0, 0);
        throw EBladSterownika(BladDostepuDoPliku,
            u"%1: z bazy na dysku sieciowym korzysta komputer %2; kilka komputerów może pracować tylko z bazą na "
            "serwerze SQL (jeśli tamten już z niej nie korzysta, usuń plik %3)"_s.arg(plikBazy, ktory, nazwa));
    }
}

// Whoever comes while the file is being removed waits for its lock, and then finds that it is gone.
TWylacznoscKomputera::~TWylacznoscKomputera() {
    if (FPlik < 0) return;
    flock(FPlik, LOCK_UN);
    if (flock(FPlik, LOCK_EX | LOCK_NB) == 0) unlink(FNazwa.constData());
    close(FPlik);
}

bool TWylacznoscKomputera::Utworz(const QByteArray& komputer) {
    FPlik = open(FNazwa.constData(), O_RDWR | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    if (FPlik < 0) return false;
    flock(FPlik, LOCK_SH);
    fchmod(FPlik, 0666);  // all users of this computer share it
    // Other computers see the name once it is on the disk.
    if (write(FPlik, komputer.constData(), komputer.size()) == komputer.size() && fsync(FPlik) == 0) return true;
    unlink(FNazwa.constData());
    close(std::exchange(FPlik, -1));
    return false;
}

QByteArray TWylacznoscKomputera::Dolacz(const QByteArray& komputer) {
    constexpr int NajdluzszaNazwa = 1000;
    FPlik = open(FNazwa.constData(), O_RDWR | O_CLOEXEC);
    if (FPlik < 0) return {};
    QByteArray czyj(NajdluzszaNazwa, Qt::Uninitialized);
    czyj.resize(std::max<qsizetype>(read(FPlik, czyj.data(), czyj.size()), 0));
    if (czyj == komputer) {
        struct stat otwarty = {}, obecny = {};
        flock(FPlik, LOCK_SH);
        if (fstat(FPlik, &otwarty) == 0 && stat(FNazwa.constData(), &obecny) == 0 && otwarty.st_ino == obecny.st_ino)
            return czyj;
    }
    close(std::exchange(FPlik, -1));
    return czyj;
}
