#include "base/system/process.h"
#include "base/core/errors.h"
#include "base/system/main_thread.h"
#include <QDateTime>
#include <QFile>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <mutex>
#include <unistd.h>

static constinit std::atomic<pid_t> WatekGlowny = 0;

void UstawWatekGlowny() {
    pid_t zaden = 0;
    WatekGlowny.compare_exchange_strong(zaden, gettid());
}

void ZapomnijWatekGlowny() { WatekGlowny = 0; }

bool JestWatekGlowny() {
    static thread_local const pid_t biezacy = gettid(), pierwszy = getpid();
    const pid_t wskazany = WatekGlowny.load(std::memory_order_relaxed);
    return biezacy == (wskazany ? wskazany : pierwszy);
}

static QString NazwaCpp(const char* symbol) {
    const std::unique_ptr<char, decltype(&std::free)> nazwa(
        abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr), &std::free);
    return QString::fromUtf8(nazwa ? nazwa.get() : symbol);
}

QString StosWywolan() {
    std::array<void*, 100> adresy{};
    const int ile = backtrace(adresy.data(), int(adresy.size()));
    QString stos;
    for (int i = 1; i < ile; ++i)  // 0 is this function
        stos += OpisAdresuKodu(adresy[i]) + u'\n';
    return stos;
}

QString OpisAdresuKodu(const void* adres) {
    Dl_info opis;
    if (!dladdr(adres, &opis)) return u"?"_s;
    const auto przesuniecie = quintptr(adres) - quintptr(opis.dli_fbase);
    const QString miejsce = QString::fromUtf8(opis.dli_fname) + u"+0x"_s + QString::number(przesuniecie, 16);
    return opis.dli_sname ? miejsce + u' ' + NazwaCpp(opis.dli_sname) : miejsce;
}

struct TPlikRaportow {
    std::mutex Zamek;
    QString Nazwa;
};

static TPlikRaportow& PlikRaportow() {
    static TPlikRaportow& plik = *new TPlikRaportow;  // never freed: the log needs it to the last
    return plik;
}

void UstawPlikRaportow(const QString& plik) {
    const std::lock_guard blokada(PlikRaportow().Zamek);
    PlikRaportow().Nazwa = QString(plik);  // moved: the thread checker does not see the counting inside Qt's own copy
}

QString DajPlikRaportow() {
    const std::lock_guard blokada(PlikRaportow().Zamek);
    return PlikRaportow().Nazwa;
}

void ZapiszRaportBledu(const std::exception& blad) {
    constexpr QStringView kto = u"Raport błędu";
    WykonajMimoBledow(kto, [&] {
        const QString raport = QDateTime::currentDateTime().toString(Qt::ISODateWithMs) + u' '
            + NazwaCpp(typeid(blad).name()) + u": "_s + QString::fromUtf8(blad.what()) + u'\n' + StosWywolan() + u'\n';
        QFile plik(DajPlikRaportow());
        if (plik.fileName().isEmpty()
            || !plik.open(QIODevice::Append | QIODevice::Unbuffered, QFile::ReadOwner | QFile::WriteOwner)
            || plik.write(raport.toUtf8()) < 0)
            ZapiszWLogu(kto, QVException(raport));
    });
}

void ZglosWyjatek(const QString& komunikat) { ZapiszRaportBledu(QVException(komunikat)); }
