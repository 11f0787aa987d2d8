/*
 * Writes a report to a PDF or CSV file and passes that file on to the mail or to the document
 * repository. WyslijRaportDo is the common path: ZapiszRaport prepares the pages if needed,
 * settles the file name and writes, and an unavailable printer ends as an empty path instead of an
 * exception. Temporary files handed to others are noted in the shared state and deleted by
 * ZakonczRaporty, since their readers may open them late. The same state holds the print lock,
 * which a thread may take repeatedly, and the printer settings remembered for each report.
 */
#include "gui/reports/report_jobs.h"
#include "base/core/date_text.h"
#include "base/core/format_settings.h"
#include "base/model/class_kernel.h"
#include "base/records/hints.h"
#include "base/system/folders.h"
#include "base/system/process.h"
#include "base/system/start_parameters.h"
#include "base/system/version_info.h"
#include "customs/messages/channels/mail_accounts.h"
#include "customs/messages/internet/letter_sending.h"
#include "export/reports/report.h"
#include "gui/forms/messages/markup.h"
#include "gui/forms/open_save_dialogs.h"
#include "gui/kit/application.h"
#include "gui/kit/cursor.h"
#include "gui/kit/dialogs.h"
#include "services/interfaces/access.h"
#include "services/interfaces/document_store.h"
#include "services/interfaces/program_config.h"
#include <QApplication>
#include <QFileInfo>
#include <QRegularExpression>
#include <QWidget>
#include <condition_variable>

KLASA_DEF(TOpcjeWysylkiEmaili);

namespace {

// Drukujacy has a meaning just while IleRazyZajete is above 0. The count lets the holding thread
// take the lock again.
struct TStanRaportow {
    std::mutex Zamek;
    std::condition_variable Zwolniono;
    std::thread::id Drukujacy;
    int IleRazyZajete = 0;
    QStringList Oddane;  // temporary files that others read whenever they like
    QMap<QString, QString> Konfiguracje;
};

TStanRaportow& Stan() {
    // Made on the first call and never destroyed, so it can still be used while other static
    // objects are being torn down at exit.
    static auto& stan = *new TStanRaportow;
    return stan;
}

// The title comes from data: nothing of it may lead into another folder.
QString NazwaPlikuRaportu(const TRaport& raport) {
    QString nazwa = raport.ReportTitle;
    // Each run of other signs than letters, digits and hyphens becomes one underscore: "Spis
    // ../1/2024" gives "Spis_1_2024".
    nazwa.replace(QRegularExpression(u"[^\\p{L}\\p{Nd}-]+"_s), u"_"_s);
    return nazwa.isEmpty() ? u"Raport"_s : nazwa.left(100);
}

// An earlier file of the same name may still wait to be sent.
QString NowyPlikTymczasowy(const QString& nazwa, const QString& rozszerzenie) {
    QString plik = DajPlikTymczasowy(u'.' + rozszerzenie, nazwa);
    if (plik.isEmpty()) ZglosBlad(u"Brak katalogu tymczasowego systemu."_s);
    // Numbers are tried until a name is free: "Spis", then "Spis_1", then "Spis_2". A name that
    // already ends with an underscore does not get a second one.
    const QString przedNumerem = nazwa.endsWith(u'_') ? nazwa : nazwa + u'_';
    for (int numer = 1; QFile::exists(plik); ++numer)
        plik = DajPlikTymczasowy(u'.' + rozszerzenie, przedNumerem + QString::number(numer));
    return plik;
}

void UsunNaKoniec(const QString& plik) {
    // Letters can be sent from several threads, so the list is extended under the lock.
    const std::lock_guard blokada(Stan().Zamek);
    Stan().Oddane += plik;
}

QString ZapytajOPlik(const TRaport& raport, const QString& rozszerzenie) {
    // The save dialog belongs to the main thread. A background job has to bring a file name, or it
    // ends with this error.
    if (!JestWatekGlowny()) ZglosBlad(u"Błędne wywołanie WyslijRaportDo"_s);
    TQVSaveDialog okno;
    okno.DefaultExt = rozszerzenie;
    okno.DefIDFormatu = u"RaportDo"_s + rozszerzenie.toUpper();
    okno.Filter = Format(u"Pliki %s|*.%s", {rozszerzenie.toUpper(), rozszerzenie});
    okno.FileName = NazwaPlikuRaportu(raport);
    return okno.Execute() ? okno.FileName : QString();
}

// The parameter is a percentage: 150 gives 1.5. When it is missing, 0 or negative the scale is 1;
// text that is no number reads as 0, so it also gives 1, after a hint.
double SkalaPDF() {
    const std::optional<QString> parametr = DajWartoscParametru(u"SkalaRapPDF");
    if (!parametr) return 1;
    bool liczba = false;
    const int procent = parametr->toInt(&liczba);
    if (!liczba) {
        PokazPodpowiedz({.Tekst = Format(u"Nieprawidłowa wartość parametru SkalaRapPDF \"%s\" podana z linii komend "
                                         u"podczas uruchamiania programu.",
                             {TekstDoslowny(*parametr)}),
            .MaxSzerOkna = 400});
    }
    return procent > 0 ? procent / 100.0 : 1;
}

QString ZapiszRaport(bool plikTymczasowy, TRaport& raport, const QString& nazwaPliku, const QString& rozszerzenie) {
    if (!raport.Available() && !raport.OnPreview) {  // a preview makes the pages itself
        ZapewnijAplikacje();
        // With no printer chosen, the report is prepared for the default one.
        if (JestWatekGlowny() && raport.PrinterSettings.NazwaDrukarki().isEmpty())
            raport.PrinterSettings.PrinterIndex = DrukarkaDomyslna;
        raport.Prepare();
    }
    // Reached also when a preview is still making its pages or was cancelled. An empty path then
    // tells the caller that nothing was written.
    if (!raport.Available()) {
        if (JestWatekGlowny())
            PokazPodpowiedz({.Tekst = u"Uwaga!\rWydruk nie jest jeszcze gotowy.\rSpróbuj ponownie."_s,
                .MaxSzerOkna = 400,
                .MaxCzasWSek = 5});
        return {};
    }

    // A temporary file ignores nazwaPliku. Otherwise the given name is used, and the user is asked
    // when there is none; a cancelled dialog ends quietly with an empty path.
    QString plik = plikTymczasowy ? NowyPlikTymczasowy(NazwaPlikuRaportu(raport), rozszerzenie)
        : nazwaPliku.isEmpty()    ? ZapytajOPlik(raport, rozszerzenie)
                                  : nazwaPliku;
    if (plik.isEmpty()) return {};
    // A name without a suffix gets one, so "spis" becomes "spis.csv", while an existing suffix
    // stays. The format depends on rozszerzenie, not on the suffix of the name.
    if (QFileInfo(plik).suffix().isEmpty()) plik += u'.' + rozszerzenie;
    const bool csv = rozszerzenie.compare(u"csv", Qt::CaseInsensitive) == 0;
    if (csv ? raport.ZapiszCSV(plik) : raport.ZapiszPDF(plik, SkalaPDF())) return plik;
    PokazPodpowiedz(
        {.Tekst = Format(u"Uwaga!\rPliku [clBlue]%s[] nie udało się utworzyć. Prawdopodobnie jest używany przez inną "
                         u"aplikację, np. przeglądarkę Adobe Reader. Zamknij tą inną aplikację i spróbuj ponownie.",
             {TekstDoslowny(plik)}),
            .MaxSzerOkna = 400});
    return {};
}

bool WyslijZalacznik(const TRaport& raport, const QString& plik, IQVDostep* okno) {
    // Noted before sending, so the file is deleted at the end even if the letter fails or an
    // exception is thrown.
    UsunNaKoniec(plik);
    TDaneListu list;
    list.TematListu = raport.ReportTitle;
    list.TrescListu = u"W załączniku raport w formacie PDF"_s;
    list.Zalaczniki = {{QFileInfo(plik).fileName(), plik}};

    const TRef<IKonfigProgramu> konfiguracja = okno ? okno->DajInterfejs<IKonfigProgramu>() : nullptr;
    // Without a window, without its configuration, or with the parameter at 0, empty or not a
    // number, the letter goes through MAPI. Past this point okno cannot be null, because the
    // configuration was obtained from it.
    if (!konfiguracja || konfiguracja->OdczytajParametr(u"MechanizmWysylkiPoczty"_s).toInt() == 0) {
        const QWidget* aktywne = JestAplikacjaOkien() ? QApplication::activeWindow() : nullptr;
        return WyslijPrzezMAPI(list, aktywne ? aktywne->winId() : 0, true);
    }
    TOpcjeWysylkiEmaili opcje;
    opcje.SetWyslijEmailPrzez(0);
    return okno->DajInterfejsLubBlad<IWysylkaEmaili>()->WyslijList(list, opcje, okno, 0);
}

QString Parametr(QStringView nazwa) { return DajWartoscParametru(nazwa).value_or(QString()); }

// Empty unless the error names a file of code other than the program itself.
QString OpisBleduSterownika(const QString& blad) {
    // Takes the bare file name out of the message: "in module 'C:\x\druk.dll'" gives "druk.dll".
    // If that is the program's own file, the driver is not to blame and the result is empty.
    const QString modul = QRegularExpression(u"in module '(?:[^']*[\\\\/])?([^']*)'"_s).match(blad).captured(1);
    if (modul.isEmpty() || modul.compare(QFileInfo(DajNazwePlikuProgramu()).fileName(), Qt::CaseInsensitive) == 0)
        return {};
    return Format(u"Uwaga!\rPodczas generowania wydruku wystąpił wyjątek o treści:\r\r%s\r\rPrzyczyną wyjątku jest "
                  u"plik %s (pewnie sterownik drukarki).\rProszę spróbować pobrać z internetu i zainstalować nowszy "
                  u"sterownik.\rJeśli to nie rozwiąże problemu i wyjątek nadal się będzie pojawiał,\r%s",
        {blad, modul, u"proszę zadzwonić do producenta programu %1"_s.arg(Parametr(u"TelefonPomocy")).simplified()});
}

}  // namespace

void WyslijRaportDo(
    bool plikTymczasowy, TRaport& raport, const QString& nazwaPliku, QString& plik, const QString& rozszerzenie) {
    try {
        plik = ZapiszRaport(plikTymczasowy, raport, nazwaPliku, rozszerzenie);
    } catch (const Exception& blad) {
        // Cleared before the error is passed on, so the caller does not keep an old path. For an
        // unavailable printer the empty path is the whole answer; the main thread shows a hint as
        // well.
        plik.clear();
        if (!blad.Message.contains(BladNiedostepnejDrukarki)) throw;
        if (JestWatekGlowny())
            PokazPodpowiedz(
                {.Tekst = Format(
                     u"Uwaga!\rPodczas generowania pliku wydruku pojawił się błąd:[Size=4]\r[]\r[clYellow]%s[]",
                     {TekstDoslowny(blad.Message)}),
                    .MaxSzerOkna = 400});
    }
}

bool ZapiszRaportWPliku(bool email, TRaport& raport, const QString& nazwaPliku, IQVDostep* okno, const QString&,
    const QString& rozszerzenie) {
    QString plik;
    WyslijRaportDo(email, raport, nazwaPliku, plik, rozszerzenie);
    // Without mail a written file is success; with mail the letter must have been accepted too.
    return !plik.isEmpty() && (!email || WyslijZalacznik(raport, plik, okno));
}

void ZapiszRaportWSkladnicy(TRaport& raport, IQVDostep& okno) {
    const TRef<IZapisDoSkladDok> skladnica = okno.DajInterfejs<IZapisDoSkladDok>();
    if (!skladnica) ZglosBladFmt(u"Brak interfejsu %s", {u"IZapisDoSkladDok"});
    // Asked before the PDF is made, so no file is produced for a repository that cannot take it. A
    // missing interface is an error, but a repository that is not ready ends the call silently.
    if (!skladnica->GotowaDoZapisu(IZapisDoSkladDok::RodzajWydruk)) return;
    QString plik;
    // The new temporary name is passed as a given one, so the report's title has no part in it and
    // no dialog opens.
    WyslijRaportDo(false, raport, NowyPlikTymczasowy(u"ExpQR"_s, u"pdf"_s), plik, u"pdf"_s);
    if (plik.isEmpty()) return;
    UsunNaKoniec(plik);
    // The first entry of Description and the present time form the document's name, as in
    // WYDRINFO_ followed by eight digits, an underscore and six more.
    const QString nazwa = Format(
        u"%s_%s", {raport.Description.value(0), FormatDateTime(u"yyyymmdd_hhnnss", Now(), UstawieniaProgramu())});
    skladnica->ZapiszPlik(nazwa, raport.Description.value(1), plik, nazwa + u".pdf"_s);
}

bool ObsluzBladRaportu(const std::exception& blad) {
    constexpr int szerokosc = 450;
    const QString tresc = QString::fromUtf8(blad.what());
    // The message about an unavailable printer is shown as it is; other errors are described when
    // they name a foreign module, and for the rest the text is empty.
    const QString tekst = TekstDoslowny(tresc.contains(BladNiedostepnejDrukarki) ? tresc : OpisBleduSterownika(tresc));
    if (!tekst.isEmpty()) {
        // Generation may run under the wait cursor, so the message box gets an arrow. Other
        // threads show a hint instead of a box.
        if (JestWatekGlowny())
            WykonajZKursorem([&] { PokazKomunikatOK(tekst, mtWarning); }, Qt::ArrowCursor);
        else
            PokazPodpowiedz({.Tekst = tekst, .MaxSzerOkna = szerokosc});
        return true;
    }
    // An error that names the program's own module is not recorded here; the false result leaves
    // it to the caller.
    if (!tresc.contains(u"in module '")) {
        ZapiszRaportBledu(blad);
        PokazPodpowiedz({.Tekst = Format(u"Uwaga!\rPodczas generowania wydruku wystąpił błąd.\rProszę przesłać "
                                         u"producentowi programu plik [clBlue]%s[] %s",
                             {TekstDoslowny(DajPlikRaportow()), TekstDoslowny(Parametr(u"AdresPomocy"))}),
            .MaxSzerOkna = szerokosc});
    }
    return false;
}

// Each true must be matched by one ZwolnijDrukRaportow on the same thread, also when the lock is
// taken twice in a row. After false nothing is to be released, as the cursor is already restored.
bool ZajmijDrukRaportow() {
    TStanRaportow& stan = Stan();
    const auto wolny = [&] { return stan.IleRazyZajete == 0 || stan.Drukujacy == std::this_thread::get_id(); };
    UstawKursor(Qt::WaitCursor);
    std::unique_lock blokada(stan.Zamek);
    // The mutex is free during the wait. After five seconds without success a background thread
    // simply waits again, and the main thread asks the user.
    while (!stan.Zwolniono.wait_for(blokada, std::chrono::seconds(5), wolny)) {
        if (!JestWatekGlowny()) continue;
        // The mutex must not be held while the question is open, or the job in the background
        // could not release the lock.
        blokada.unlock();
        if (PokazPytanie(
                u"Mechanizm druku raportów jest zajęty\rprzez zadanie wykonywane w tle.\rCzy chcesz jeszcze chwilę zaczekać?"_s,
                mtConfirmation, {mbYes, mbNo}, 0, mbNo)
            != mrYes) {
            PrzywrocKursor();
            return false;
        }
        blokada.lock();
    }
    stan.Drukujacy = std::this_thread::get_id();
    ++stan.IleRazyZajete;
    return true;
}

void ZwolnijDrukRaportow() {
    PrzywrocKursor();
    const std::lock_guard blokada(Stan().Zamek);
    // Waiting threads are woken when the count falls to 0, so after two takings the first release
    // wakes nobody.
    if (Stan().IleRazyZajete > 0 && --Stan().IleRazyZajete == 0) Stan().Zwolniono.notify_all();
}

QMap<QString, QString>& KonfiguracjeRaportow() { return Stan().Konfiguracje; }

void InicjujRaporty() { JadroKlas().RejestrujKlasy({&TOpcjeWysylkiEmaili::KlasaStat()}); }

void ZakonczRaporty() {
    KonfiguracjeRaportow().clear();
    // The list is emptied before the deleting starts, so a second call finds nothing to do. A file
    // that is already gone is passed over.
    for (const QString& plik : std::exchange(Stan().Oddane, {})) {
        if (QFile::exists(plik) && !QFile::remove(plik))
            PokazKomunikatFmt(
                u"Nie udało się usunąć pliku tymczasowego.\rUsuń plik %s ręcznie.", {TekstDoslowny(plik)}, mtWarning);
    }
}
