#include "base/system/programs.h"
#include "base/core/errors.h"
#include "base/core/user_port.h"
#include "base/system/process.h"
#include <QDeadlineTimer>
#include <QFileInfo>
#include <QProcess>
#include <poll.h>
#include <spawn.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

constexpr int MsMiedzyKomunikatami = 50;

static TWynikProgramu UruchomBezCzekania(const QString& program, const QStringList& parametry) {
    QProcess proces;
    proces.setProgram(program);
    proces.setArguments(parametry);
    if (proces.startDetached()) return {true, {}};
    return {false, proces.errorString()};
}

// QProcess would end the program as soon as nobody waits for it any more.
static int Uruchom(const QStringList& polecenie, pid_t& pid) {
    std::vector<QByteArray> teksty(polecenie.size());
    std::vector<char*> argumenty(polecenie.size() + 1);  // the last one stays empty
    for (qsizetype i = 0; i < polecenie.size(); ++i) {
        teksty[i] = polecenie[i].toLocal8Bit();
        argumenty[i] = teksty[i].data();
    }

    posix_spawnattr_t cechy;
    posix_spawnattr_init(&cechy);
    posix_spawnattr_setflags(&cechy, POSIX_SPAWN_SETPGROUP);
    const int blad = posix_spawnp(&pid, argumenty[0], nullptr, &cechy, argumenty.data(), environ);
    posix_spawnattr_destroy(&cechy);
    return blad;
}

namespace {

class TNiedostepneOkno {
public:
    TNiedostepneOkno() { PortUzytkownika().UdostepnijOkno(false); }
    ~TNiedostepneOkno() { PortUzytkownika().UdostepnijOkno(true); }
    Q_DISABLE_COPY(TNiedostepneOkno)
};

}  // namespace

// Whether the program has ended in time.
static bool Zaczekaj(int uchwytProcesu, QDeadlineTimer koniec, bool zKomunikatami) {
    std::optional<TNiedostepneOkno> okno;
    if (zKomunikatami) okno.emplace();
    while (true) {
        const qint64 zostalo = koniec.isForever() ? -1 : koniec.remainingTime();
        const bool krotko = zKomunikatami && (zostalo < 0 || zostalo > MsMiedzyKomunikatami);
        pollfd zdarzenie{uchwytProcesu, POLLIN, 0};
        if (poll(&zdarzenie, 1, krotko ? MsMiedzyKomunikatami : int(zostalo)) > 0) return true;
        if (koniec.hasExpired()) return false;
        if (zKomunikatami) WykonajMimoBledow(u"UruchomProgram", [] { PortUzytkownika().PrzetworzKomunikaty(); });
    }
}

TWynikProgramu UruchomProgram(
    const QString& program, const QStringList& parametry, int limitSekund, bool zKomunikatami) {
    if (limitSekund == BezCzekania) return UruchomBezCzekania(program, parametry);

    const auto niepowodzenie = [&](const QString& powod) {
        return TWynikProgramu{false, u"Błąd uruchomienia:\r"_s + program + u'\r' + powod};
    };
    pid_t pid = 0;
    if (const int blad = Uruchom(QStringList(program) + parametry, pid)) return niepowodzenie(qt_error_string(blad));
    const int uchwyt = int(syscall(SYS_pidfd_open, pid, 0));
    if (uchwyt < 0) return niepowodzenie(qt_error_string());
    const QDeadlineTimer koniec =
        limitSekund < 0 ? QDeadlineTimer(QDeadlineTimer::Forever) : QDeadlineTimer(qint64(limitSekund) * 1000);
    const bool zakonczony = Zaczekaj(uchwyt, koniec, zKomunikatami && JestWatekGlowny());
    close(uchwyt);
    if (!zakonczony) {
        // Somebody has to ask for its end, or the system goes on listing it.
        std::thread([pid] { waitpid(pid, nullptr, 0); }).detach();
        return niepowodzenie(Format(u"Czas minął (TimeOut = %d sek.)", {limitSekund}));
    }
    int stan = 0;
    const bool maKod = waitpid(pid, &stan, 0) == pid && WIFEXITED(stan);
    return {true, maKod ? QString::number(WEXITSTATUS(stan)) : QString()};
}

bool OtworzPlik(const QString& plik) {
    const QString cel = QFileInfo::exists(plik) ? QFileInfo(plik).absoluteFilePath() : plik;
    return !cel.startsWith(u'-') && UruchomProgram(u"xdg-open"_s, {cel}).Udany;
}

bool OtworzAdres(const QString& adres) {
    const auto maProtokol = [&](QStringView protokol) { return adres.startsWith(protokol, Qt::CaseInsensitive); };
    if (maProtokol(u"http://") || maProtokol(u"https://")) return OtworzPlik(adres);
    return !adres.contains(u"://") && OtworzPlik(u"http://"_s + adres);
}
