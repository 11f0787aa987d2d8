#include "base/system/log_file.h"
#include "base/core/date_text.h"
#include "base/system/folders.h"
#include "base/system/process.h"
#include "base/system/version_info.h"
#include "base/text/dates.h"
#include <QFile>
#include <QFileInfo>
#include <QSaveFile>
#include <QScopedValueRollback>
#include <deque>
#include <thread>

constexpr qint64 ZwyklyRozmiar = 2097152;
constexpr qint64 ZwyklyRozmiarPoPrzycieciu = 524288;
constexpr quint64 MsMiedzyPrzycieciami = 600000;
constexpr int ProbyZapisu = 3;
constexpr auto PrzerwaMiedzyProbami = std::chrono::milliseconds(150);
constexpr qint64 DlugoscKoncaLinii = 2;

struct TLog {
    std::mutex Zamek;
    std::function<bool(const QString&, qint64)> CzyUsunac;
    std::optional<quint64> OstatniePrzyciecie;
};

static TLog& Log() {
    static TLog& log = *new TLog;  // never freed: errors also happen while the process ends
    return log;
}

void UstawPrzycinanieLogu(std::function<bool(const QString&, qint64)> czyUsunac) {
    const std::lock_guard blokada(Log().Zamek);
    Log().CzyUsunac = std::move(czyUsunac);
    Log().OstatniePrzyciecie.reset();
}

QString DajPlikBledow() { return DajKatalogDanych() + u"Errors.txt"_s; }

void InicjujPlikBledow() { UstawPlikRaportow(DajPlikBledow()); }

// Older programs have written Windows-1250 into the same files.
static std::deque<QByteArray> WczytajLinieLogu(QByteArrayView tresc) {
    std::deque<QByteArray> linie;
    while (!tresc.isEmpty()) {
        const auto koniec = std::ranges::find_if(tresc, [](char znak) { return znak == '\r' || znak == '\n'; });
        const qsizetype dlugosc = koniec - tresc.begin();
        linie.push_back(UTF8LubAnsiNaString(tresc.first(dlugosc)).toUtf8());
        tresc = tresc.sliced(dlugosc);
        if (!tresc.isEmpty()) tresc = tresc.sliced(tresc.startsWith("\r\n") ? 2 : 1);
    }
    return linie;
}

// The old file stays whole when the shorter one cannot be written.
static void PrzytnijLog(const QString& nazwa, qint64 rozmiarDocelowy) {
    QFile stary(nazwa);
    if (!stary.open(QFile::ReadOnly)) return;
    std::deque<QByteArray> linie = WczytajLinieLogu(stary.readAll());

    qint64 rozmiar = 0;
    for (const QByteArray& linia : linie)
        rozmiar += linia.size() + DlugoscKoncaLinii;
    const auto zbedna = [&](const QByteArray& linia) {
        return Log().CzyUsunac ? Log().CzyUsunac(QString::fromUtf8(linia), rozmiar) : rozmiar > rozmiarDocelowy;
    };
    while (!linie.empty() && zbedna(linie.front())) {
        rozmiar -= linie.front().size() + DlugoscKoncaLinii;
        linie.pop_front();
    }

    QSaveFile nowy(nazwa);
    if (!nowy.open(QFile::WriteOnly)) return;
    for (const QByteArray& linia : linie)
        nowy.write(linia + "\r\n");
    nowy.commit();
}

static bool ZapiszLinieLogu(const QString& nazwa, const QByteArray& linia, qint64 limit) {
    const quint64 teraz = DajCzasMs64();
    auto& ostatnie = Log().OstatniePrzyciecie;
    if (limit != BezLimituLogu && QFileInfo(nazwa).size() > (limit == ZwyklyLimitLogu ? ZwyklyRozmiar : limit)
        && (!ostatnie || teraz - *ostatnie >= MsMiedzyPrzycieciami)) {
        ostatnie = teraz;
        PrzytnijLog(nazwa, limit == ZwyklyLimitLogu ? ZwyklyRozmiarPoPrzycieciu : limit / 2);
    }
    QFile plik(nazwa);
    return plik.open(QFile::Append | QFile::Unbuffered) && plik.write(linia) == linia.size();
}

static QByteArray LiniaLogu(const QString& tekst, TDateTime chwila) {
    const QString czas = FormatDateTime(u"yyyy-mm-dd hh:nn:ss", chwila, UstawieniaProgramu());
    return (u"-> "_s + czas + u'\t' + tekst + u"\r\n"_s).toUtf8();
}

static bool DopiszLinie(const QString& nazwa, const QByteArray& linia, qint64 limit, int proby) {
    // The program's rule of trimming runs under the lock, and may itself have something to log.
    static constinit thread_local bool wTrakcie = false;
    if (wTrakcie) return false;
    const QScopedValueRollback straznik(wTrakcie, true);

    const std::lock_guard blokada(Log().Zamek);
    for (int proba = 1; !ZapiszLinieLogu(nazwa, linia, limit); ++proba) {
        if (proba == proby) return false;
        std::this_thread::sleep_for(PrzerwaMiedzyProbami);
    }
    return true;
}

bool DopiszDoLogu(const QString& tekst, const QString& plik, qint64 limit, bool zWersja, TDateTime chwila) {
    if (DajKatalogDanych().isEmpty() && !plik.contains(u'/')) return false;
    const QString nazwa = plik.isEmpty() ? DajPlikBledow() : plik.contains(u'/') ? plik : DajKatalogDanych() + plik;
    const QString wersja = zWersja ? u"V "_s + DajTekstWersjiModulu() + u'\t' : QString();
    return DopiszLinie(nazwa, LiniaLogu(wersja + tekst, chwila == TDateTime() ? Now() : chwila), limit, ProbyZapisu);
}

bool DopiszDoLoguFmt(QStringView wzor, TStale dane) { return DopiszDoLogu(Format(wzor, dane)); }

// Destructors call it, often many in a row: it neither throws nor waits to try again.
void ZapiszWLogu(QStringView kto, const std::exception& blad) {
    const QString tekst = kto.toString() + u": "_s + QString::fromUtf8(blad.what());
    try {
        const QString plik = DajPlikRaportow();
        if (!plik.isEmpty() && DopiszLinie(plik, LiniaLogu(tekst, Now()), ZwyklyLimitLogu, 1)) return;
    } catch (const std::exception& bladLogu) {
        qCritical("%s", bladLogu.what());
    }
    qCritical("%s", qUtf8Printable(tekst));
}
