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
        Utworz(wlasny);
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
    // Another one that ended meanwhile may have removed it, and the next computer have put its own there.
    if (flock(FPlik, LOCK_EX | LOCK_NB) == 0 && StoiPodNazwa()) unlink(FNazwa.constData());
    close(FPlik);
}

// The name is written before anybody locks the file: on SMB a locked file takes no writing, not even from its holder.
void TWylacznoscKomputera::Utworz(const QByteArray& komputer) {
    const int plik = open(FNazwa.constData(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0666);
    if (plik < 0) return;
    fchmod(plik, 0666);  // all users of this computer share it
    // Other computers see the name once it is on the disk.
    const bool zapisany = write(plik, komputer.constData(), komputer.size()) == komputer.size() && fsync(plik) == 0;
    close(plik);
    if (!zapisany) unlink(FNazwa.constData());
}

QByteArray TWylacznoscKomputera::Dolacz(const QByteArray& komputer) {
    constexpr int NajdluzszaNazwa = 1000;
    FPlik = open(FNazwa.constData(), O_RDWR | O_CLOEXEC);
    // It may be the file of another user, on a share where this one may only read.
    if (FPlik < 0 && errno != ENOENT) FPlik = open(FNazwa.constData(), O_RDONLY | O_CLOEXEC);
    if (FPlik < 0) return {};
    QByteArray czyj(NajdluzszaNazwa, Qt::Uninitialized);
    czyj.resize(std::max<qsizetype>(read(FPlik, czyj.data(), czyj.size()), 0));
    if (czyj == komputer) {
        flock(FPlik, LOCK_SH);
        if (StoiPodNazwa()) return czyj;
    }
    close(std::exchange(FPlik, -1));
    return czyj;
}

bool TWylacznoscKomputera::StoiPodNazwa() const {
    struct stat otwarty = {}, obecny = {};
    return fstat(FPlik, &otwarty) == 0 && stat(FNazwa.constData(), &obecny) == 0 && otwarty.st_ino == obecny.st_ino;
}
