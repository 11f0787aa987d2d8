#include "base/system/system_info.h"
#include "base/system/version_info.h"
#include <QFile>
#include <QFileInfo>
#include <QSysInfo>
#include <QThread>
#include <arpa/inet.h>
#include <ifaddrs.h>
#include <malloc.h>
#include <net/if.h>
#include <syslog.h>
#include <unistd.h>

// Taken once: another network may rename the computer while the program works, and others know it by the first name.
QString DajNazweKomputera() {
    static const QString nazwa = QSysInfo::machineHostName().trimmed();
    return nazwa;
}

QString DajAdresIP() {
    ifaddrs* adresy = nullptr;
    if (getifaddrs(&adresy) != 0) return {};
    const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> zwolnij(adresy, &freeifaddrs);
    for (const ifaddrs* adres = adresy; adres; adres = adres->ifa_next) {
        const bool wlasciwy = adres->ifa_addr && adres->ifa_addr->sa_family == AF_INET && adres->ifa_flags & IFF_UP
            && !(adres->ifa_flags & IFF_LOOPBACK);
        if (!wlasciwy) continue;
        std::array<char, INET_ADDRSTRLEN> tekst{};
        const auto* ip = reinterpret_cast<const sockaddr_in*>(adres->ifa_addr);
        return QString::fromLatin1(inet_ntop(AF_INET, &ip->sin_addr, tekst.data(), tekst.size()));
    }
    return {};
}

int DajLiczbeProcesorow() { return QThread::idealThreadCount(); }

qint64 DajZajetaPamiec() {
    QFile plik(u"/proc/self/statm"_s);
    if (!plik.open(QFile::ReadOnly)) return DajZajetaPamiecMM();
    const QList<QByteArray> strony = plik.readAll().split(' ');  // all, resident ...
    return strony.value(1).toLongLong() * sysconf(_SC_PAGESIZE);
}

qint64 DajZajetaPamiecMM() {
    const auto pamiec = mallinfo2();
    return qint64(pamiec.uordblks) + qint64(pamiec.hblkhd);
}

void ZapiszWDziennikuZdarzen(const QString& tekst, TRodzajZdarzenia rodzaj, const QString& zrodlo) {
    constexpr int waznosci[] = {LOG_ERR, LOG_WARNING, LOG_INFO};
    const QString czyj = zrodlo.isEmpty() ? DajNazwePlikuProgramu() : zrodlo;
    syslog(LOG_USER | waznosci[rodzaj], "%s: %s", qUtf8Printable(czyj), qUtf8Printable(tekst));
}

bool JestBibliotekaWHoscie() { return DajNazwePlikuModulu() != DajNazwePlikuProgramu(); }
