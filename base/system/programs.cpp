#include "base/system/programs.h"
#include "base/core/errors.h"
#include "base/core/user_port.h"
#include "base/system/process.h"
#include <QFileInfo>
#include <QProcess>
#include <csignal>
#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <sys/mman.h>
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
static int Uruchom(const QStringList& polecenie, pid_t& pid, const posix_spawn_file_actions_t* pliki = nullptr) {
    std::vector<QByteArray> teksty(polecenie.size());
    std::vector<char*> argumenty(polecenie.size() + 1);  // the last one stays empty
    for (qsizetype i = 0; i < polecenie.size(); ++i) {
        teksty[i] = polecenie[i].toLocal8Bit();
        argumenty[i] = teksty[i].data();
    }

    posix_spawnattr_t cechy;
    posix_spawnattr_init(&cechy);
    posix_spawnattr_setflags(&cechy, POSIX_SPAWN_SETPGROUP);
    const int blad = posix_spawnp(&pid, argumenty[0], pliki, &cechy, argumenty.data(), environ);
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

// Whether it happened in time: a process ended, or a pipe has something to read.
static bool Zaczekaj(int uchwyt, QDeadlineTimer koniec, bool zKomunikatami) {
    std::optional<TNiedostepneOkno> okno;
    if (zKomunikatami) okno.emplace();
    while (true) {
        const qint64 zostalo = koniec.isForever() ? -1 : koniec.remainingTime();
        const bool krotko = zKomunikatami && (zostalo < 0 || zostalo > MsMiedzyKomunikatami);
        pollfd zdarzenie{uchwyt, POLLIN, 0};
        if (poll(&zdarzenie, 1, krotko ? MsMiedzyKomunikatami : int(zostalo)) > 0) return true;
        if (koniec.hasExpired()) return false;
        if (zKomunikatami) WykonajMimoBledow(u"UruchomProgram", [] { PortUzytkownika().PrzetworzKomunikaty(); });
    }
}

static QString OpisBledu(const QString& program, const QString& powod) {
    return u"Błąd uruchomienia:\r"_s + program + u'\r' + powod;
}

TWynikProgramu UruchomProgram(
    const QString& program, const QStringList& parametry, int limitSekund, bool zKomunikatami) {
    if (limitSekund == BezCzekania) return UruchomBezCzekania(program, parametry);

    const auto niepowodzenie = [&](const QString& powod) { return TWynikProgramu{false, OpisBledu(program, powod)}; };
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

namespace {

struct TUchwyt {
    ~TUchwyt() {
        if (Numer >= 0) close(Numer);
    }
    int Numer = -1;
};

// Its input lies in memory as a file, so that nobody has to feed it while it answers.
class TPytanyProgram {
public:
    TPytanyProgram(const QStringList& polecenie, QByteArrayView wejscie) {
        const TUchwyt plik{memfd_create("wejscie", MFD_CLOEXEC)};
        std::array<int, 2> rura{-1, -1};
        if (pwrite(plik.Numer, wejscie.data(), size_t(wejscie.size()), 0) != wejscie.size()
            || pipe2(rura.data(), O_CLOEXEC) != 0)
            ZglosBlad(OpisBledu(polecenie.first(), qt_error_string()));
        FWyjscie.Numer = rura[0];
        const TUchwyt drugiKoniec{rura[1]};
        fcntl(drugiKoniec.Numer, F_SETPIPE_SZ, DlugoscRury);

        posix_spawn_file_actions_t pliki;
        posix_spawn_file_actions_init(&pliki);
        posix_spawn_file_actions_adddup2(&pliki, plik.Numer, STDIN_FILENO);
        posix_spawn_file_actions_adddup2(&pliki, drugiKoniec.Numer, STDOUT_FILENO);
        posix_spawn_file_actions_addopen(&pliki, STDERR_FILENO, "/dev/null", O_WRONLY, 0);
        posix_spawn_file_actions_addclosefrom_np(&pliki, STDERR_FILENO + 1);  // the host's files are no business of it
        const int blad = Uruchom(polecenie, FPid, &pliki);
        posix_spawn_file_actions_destroy(&pliki);
        if (blad) ZglosBlad(OpisBledu(polecenie.first(), qt_error_string(blad)));
        FProces.Numer = int(syscall(SYS_pidfd_open, FPid, 0));
        if (FProces.Numer >= 0) return;
        const QString powod = qt_error_string();
        kill(FPid, SIGKILL);
        waitpid(FPid, nullptr, 0);
        ZglosBlad(OpisBledu(polecenie.first(), powod));
    }
    ~TPytanyProgram() {
        syscall(SYS_pidfd_send_signal, FProces.Numer, SIGKILL, nullptr, 0);  // by its number it might hit another one
        waitpid(FPid, nullptr, 0);
    }
    Q_DISABLE_COPY(TPytanyProgram)

    // False when there is no more.
    bool CzytajDalej(QByteArray& odpowiedz) {
        std::array<char, 65536> blok{};
        const ssize_t ile = read(FWyjscie.Numer, blok.data(), blok.size());
        if (ile > 0) odpowiedz.append(blok.data(), ile);
        return ile > 0;
    }
    int Wyjscie() const { return FWyjscie.Numer; }
    int Proces() const { return FProces.Numer; }  // can be read when it has ended

    // The system's loader ends a program with this code when it does not find one of its libraries.
    bool ZabrakloBiblioteki() const {
        constexpr int kodLadowania = 127;
        siginfo_t koniec{};
        return waitid(P_PID, id_t(FPid), &koniec, WEXITED | WNOHANG | WNOWAIT) == 0 && koniec.si_code == CLD_EXITED
            && koniec.si_status == kodLadowania;
    }

private:
    static constexpr int DlugoscRury = 1 << 20;  // a busy machine changes slowly between reader and writer

    TUchwyt FWyjscie, FProces;
    pid_t FPid = 0;
};

}  // namespace

QByteArray ZapytajProgram(const QString& program, const QStringList& parametry, QByteArrayView wejscie,
    QDeadlineTimer koniec, qsizetype najwiecej) {
    TPytanyProgram pytany(QStringList(program) + parametry, wejscie);
    QByteArray odpowiedz;
    while (odpowiedz.size() <= najwiecej && !koniec.hasExpired() && Zaczekaj(pytany.Wyjscie(), koniec, false))
        if (!pytany.CzytajDalej(odpowiedz)) break;
    if (odpowiedz.isEmpty() && Zaczekaj(pytany.Proces(), koniec, false) && pytany.ZabrakloBiblioteki())
        ZglosBlad(OpisBledu(program, u"brak biblioteki, której potrzebuje"_s));
    return odpowiedz;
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
