/*
 * Fetches a file over HTTP or HTTPS with libcurl and puts it in place of its target once it is
 * whole. PobierzZInternetu tries one or two addresses, with a fresh TProba for each, and answers
 * with a text that is empty on success. TPobieraczZInternetu runs it on a thread and passes
 * progress to the main thread, and PobierzZInternetuZOknem picks a window, a progress loop or a
 * direct call. The mutex SekcjaKryt guards the handler and the flag FKoniecDanych, which together
 * settle whether a stop still comes in time.
 */
#include "customs/messages/internet/download.h"
#include "base/core/user_port.h"
#include "base/system/process.h"
#include "base/system/start_parameters.h"
#include "services/work_mode.h"
#include <QDeadlineTimer>
#include <QFile>
#include <QSaveFile>
#include <QScopeGuard>
#include <QUrl>
#include <curl/curl.h>

// A parameter that is not given leaves its host empty, and AdresyProb then offers no second
// address. The last, empty member keeps curl's own choice of authorities.
TSerweryPobierania TSerweryPobierania::ZParametrow() {
    return {DajWartoscParametru(u"HostProducenta").value_or(QString()),
        DajWartoscParametru(u"HostAlternatywny").value_or(QString()), JestParametrProgramu(u"SerwerAlternatywny"), {}};
}

// With both switches set the first one wins, which makes no difference to Pobierz: it only asks
// whether the result is wtNajnowsza.
TWersjaTLS WybranaWersjaTLS() {
    if (JestParametrProgramu(u"TLS_1_0")) return wtTLS_1_0;
    return JestParametrProgramu(u"TLS_1_2") ? wtTLS_1_2 : wtNajnowsza;
}

// The result does not depend on whether the message was shown. It is left out in silent mode and
// off the main thread, where nobody could answer it or a window must not be opened.
bool SprawdzTrybOffline(bool powiadom) {
    if (!TrybOffline()) return false;
    if (powiadom && TrybPracyAplikacji() != TrybCichy && JestWatekGlowny())
        PortUzytkownika().PokazKomunikat({}, u"Funkcja niedostępna w trybie offline."_s, rkInformacja);
    return true;
}

// ---- One attempt

namespace {

// One attempt at one address. If it is destroyed before commit, QSaveFile throws away what was
// written. Postep is a reference, so the caller's function has to outlive the attempt.
struct TProba {
    QSaveFile Plik;
    const TFunPostepuPobierania& Postep;
    qint64 Maksimum = 0;
    std::exception_ptr Wyjatek = {};  // it cannot pass through the library

    // The library passes 1 as the element size, so `ile` is a count of bytes. Returning less than
    // that makes it stop with CURLE_WRITE_ERROR.
    static std::size_t Zapisz(char* dane, std::size_t, std::size_t ile, void* proba) {
        return static_cast<TProba*>(proba)->Plik.write(dane, qint64(ile)) == qint64(ile) ? ile : 0;
    }

    // A result other than 0 stops the transfer with CURLE_ABORTED_BY_CALLBACK. Without a Postep
    // the result is 0 and the transfer goes on.
    static int Zglos(void* kto, curl_off_t maksimum, curl_off_t postep, curl_off_t, curl_off_t) {
        TProba& proba = *static_cast<TProba*>(kto);
        proba.Maksimum = maksimum;
        try {
            return proba.Postep && !proba.Postep(postep, maksimum, false);
        } catch (...) {
            proba.Wyjatek = std::current_exception();
            return 1;
        }
    }

    CURLcode Pobierz(const QString& adres, const QString& plikCA);
};

CURLcode TProba::Pobierz(const QString& adres, const QString& plikCA) {
    // Both are long because curl_easy_setopt is variadic and reads a long for these options. There
    // is no limit on the whole time: a big file may take hours as long as bytes keep coming.
    constexpr long SekundyCiszy = 60, NajwiecejPrzekierowan = 20;
    if (!Plik.open(QIODevice::WriteOnly)) return CURLE_WRITE_ERROR;
    CURL* curl = curl_easy_init();
    curl_slist* naglowki = curl_slist_append(curl_slist_append(nullptr, "Pragma: no-cache"), "Cache-Control: no-cache");
    // Set before the check for null, so the headers are freed on that path too; both functions
    // accept null. The library does not copy the header list, so it has to live until the transfer
    // is over.
    const QScopeGuard zwolnij([&] {
        curl_easy_cleanup(curl);
        curl_slist_free_all(naglowki);
    });
    if (!curl) return CURLE_FAILED_INIT;

    // The library copies string options, so the temporary array may die at the end of the
    // statement.
    curl_easy_setopt(curl, CURLOPT_URL, QUrl(adres).toEncoded().constData());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");  // also holds after a redirection
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, NajwiecejPrzekierowan);
    // A status of 400 or more becomes an error, so the server's error page is not saved as the
    // file.
    curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, naglowki);
    // The option joins a lowest version with a highest one. The lowest is always TLS 1.2, so
    // capping the highest at 1.2 as well leaves exactly that version.
    const long najwyzsza =
        WybranaWersjaTLS() == wtNajnowsza ? CURL_SSLVERSION_MAX_DEFAULT : CURL_SSLVERSION_MAX_TLSv1_2;
    curl_easy_setopt(curl, CURLOPT_SSLVERSION, long(CURL_SSLVERSION_TLSv1_2) | najwyzsza);
    if (!plikCA.isEmpty()) curl_easy_setopt(curl, CURLOPT_CAINFO, QFile::encodeName(plikCA).constData());
    // Keeps the library from using signals for its timeouts, which would be unsound here because
    // downloads also run on other threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, SekundyCiszy);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, SekundyCiszy);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &Zapisz);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    // Progress is off by default; without this line Zglos would not be called and a download could
    // not be stopped.
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, &Zglos);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, this);

    const CURLcode kod = curl_easy_perform(curl);
    // Has to come before the look at `kod`, which would otherwise pass the exception off as a stop
    // by the user.
    if (Wyjatek) std::rethrow_exception(Wyjatek);
    if (kod != CURLE_OK) return kod;
    constexpr long PierwszePrzekierowanie = 300;  // one that leads nowhere has no file to give
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    if (status >= PierwszePrzekierowanie) return CURLE_HTTP_RETURNED_ERROR;
    // The last question before the target is replaced. After a yes, only commit remains, and that
    // can no longer be stopped.
    if (Postep && !Postep(Plik.pos(), Maksimum, true)) return CURLE_ABORTED_BY_CALLBACK;
    return Plik.commit() ? CURLE_OK : CURLE_WRITE_ERROR;
}

}  // namespace

// The second address exists only if both hosts are known and the address contains Host, whatever
// its case. With Host "host" and HostAlternatywny "alt", "host/x.zip" gives "alt/download/x.zip".
static QStringList AdresyProb(const QString& adres, const TSerweryPobierania& serwery) {
    if (serwery.Host.isEmpty() || serwery.HostAlternatywny.isEmpty()
        || !adres.contains(serwery.Host, Qt::CaseInsensitive))
        return {adres};
    const QString inny =
        QString(adres).replace(serwery.Host, serwery.HostAlternatywny + u"/download"_s, Qt::CaseInsensitive);
    return serwery.NajpierwAlternatywny ? QStringList{inny, adres} : QStringList{adres, inny};
}

// Only a failure of the transfer leads on to the next address. A stop by the user or a file that
// cannot be written would be no different with another server, so both end the loop at once.
QString PobierzZInternetu(
    const QString& adres, const QString& plik, const TFunPostepuPobierania& postep, const TSerweryPobierania& serwery) {
    if (TrybOffline()) return u"włączony tryb offline"_s;
    QStringList kody;
    for (const QString& skad : AdresyProb(adres, serwery)) {
        // The attempt is built in place and dies with this statement, so the next one starts with
        // an empty file.
        const CURLcode kod = TProba{QSaveFile(plik), postep}.Pobierz(skad, serwery.PlikCA);
        if (kod == CURLE_OK) return {};
        if (kod == CURLE_ABORTED_BY_CALLBACK) return PrzerwanoPobieranie.toString();
        // Only the file's name: the rest of an address may hold a password or a token.
        if (kod == CURLE_WRITE_ERROR)
            return Format(u"błąd kopiowania pliku %s z cache do %s", {QUrl(skad).fileName(), plik});
        // Codes are collected in the order of the attempts: an unresolved host (6) and then a
        // timeout (28) end the text with "6, 28".
        kody.append(QString::number(kod));
    }
    return u"błąd pobierania URLDownloadToCacheFile: "_s + kody.join(u", ");
}

// ---- The thread

TPobieraczZInternetu::TPobieraczZInternetu(QString nazwaSkad, TPostepOper postepOper, QString nazwaGdzie)
    : TThread(u"Pobieranie"_s), NazwaSkad(std::move(nazwaSkad)), NazwaGdzie(std::move(nazwaGdzie)),
      PostepOper(std::move(postepOper)) {
    // Comes last, when the members that Execute uses have been initialised.
    Start();
}

// The thread is stopped here and not left to the base class, whose destructor runs when the mutex
// and the handler are already gone.
TPobieraczZInternetu::~TPobieraczZInternetu() {
    Przerwij();
    Zatrzymaj();
}

// Terminate comes before the lock. The report in Execute tests Terminated under the same lock
// before it sets FKoniecDanych, so either it sees the stop and refuses, or the flag is already set
// and the answer here is false.
bool TPobieraczZInternetu::Przerwij() {
    Terminate();
    const std::lock_guard blokada(SekcjaKryt);
    PostepOper = {};
    return !FKoniecDanych;
}

void TPobieraczZInternetu::Zglos(qint64 postep, qint64 maksimum, const QString& tekst) {
    Synchronize([&] {
        // The handler is copied under the lock but called without it: it may call Przerwij, which
        // takes the same mutex and would otherwise wait for itself.
        std::unique_lock blokada(SekcjaKryt);
        const TPostepOper zdarzenie = PostepOper;
        blokada.unlock();
        if (zdarzenie) zdarzenie(postep, maksimum, tekst);
    });
}

void TPobieraczZInternetu::Execute() {
    constexpr int MsMiedzyRaportami = 100;  // each of them waits for the main thread
    // Expired from the start, so the first progress above 0 is reported at once.
    QDeadlineTimer nastepny(0);
    const auto raport = [&](qint64 postep, qint64 maksimum, bool koniecDanych) {
        if (postep > 0 && (koniecDanych || nastepny.hasExpired())) {
            // Koniec is kept for the final report, so a real progress of 2147483647 bytes is sent
            // as 2147483646.
            Zglos(postep == Koniec ? postep - 1 : postep, maksimum);
            nastepny.setRemainingTime(MsMiedzyRaportami);
        }
        // Taken only after Zglos has returned. Zglos waits for the main thread, which may itself
        // be waiting for this mutex in Przerwij.
        const std::lock_guard blokada(SekcjaKryt);
        if (Terminated()) return false;
        FKoniecDanych = koniecDanych;
        return true;
    };
    try {
        // An exception thrown in `raport` also arrives here, carried past the library by TProba,
        // and becomes a text below.
        FWynik = PobierzZInternetu(NazwaSkad, NazwaGdzie, raport);
    } catch (const std::exception& blad) {
        FWynik = u"błąd pobierania: "_s + QString::fromUtf8(blad.what());
    }
    // Sent directly, not through `raport`, so the time limit cannot swallow it. After Przerwij the
    // handler is empty and nothing is called.
    Zglos(Koniec, FWynik.isEmpty() ? 0 : -1, FWynik);
}

// ---- With the user

static TOknoPobierania OknoPobierania = nullptr;

// While this is not set, the main thread uses PobierzZPostepem.
void UstawOknoPobierania(TOknoPobierania okno) { OknoPobierania = okno; }

static QString PobierzZPostepem(const QString& adres, const QString& plik, const QString& tytul) {
    constexpr int MsMiedzyKomunikatami = 20;
    TPostep postep(tytul);
    const auto pokaz = [&](qint64 ile, qint64 maksimum, const QString&) {
        // Skips an unknown size as well as the final report, whose maximum is 0 or -1.
        if (maksimum > 0) postep.Krok(ile, maksimum);
    };
    auto watek = std::make_unique<TPobieraczZInternetu>(adres, pokaz, plik);
    // Waits in slices of 20 ms, so that the program keeps responding and a wish to stop is
    // noticed.
    while (!watek->WaitFor(MsMiedzyKomunikatami)) {
        PortUzytkownika().PrzetworzKomunikaty();
        // When Przerwij answers false the loop goes on and the real result is returned. When it
        // answers true it has removed `pokaz`, so the thread may outlive `postep`, to which that
        // function refers.
        if (postep.Przerwano() && watek->Przerwij()) {
            TThread::ZwolnijPoZakonczeniu(std::move(watek));  // a silent server must not hold the user
            return PrzerwanoPobieranie.toString();
        }
    }
    return watek->Wynik();
}

bool PobierzZInternetuZOknem(const QString& adres, const QString& plik, QString& wynik, const QString& tytul) {
    wynik.clear();
    if (TrybOffline()) return false;
    const QString naglowek = tytul.isEmpty() ? u"Trwa pobieranie danych z Internetu..."_s : tytul;
    // A window and a progress bar are for the main thread only. Other threads download directly,
    // without progress, and `naglowek` is not used.
    if (OknoPobierania && JestWatekGlowny()) return OknoPobierania(adres, plik, wynik, naglowek);
    wynik = JestWatekGlowny() ? PobierzZPostepem(adres, plik, naglowek) : PobierzZInternetu(adres, plik);
    return wynik.isEmpty();
}
