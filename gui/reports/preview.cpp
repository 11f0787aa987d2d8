/*
 * Shows a report in a modal window while its pages are still being made, and from there prints it
 * or hands it to the export functions. PodgladWydruku builds the window and Pokaz runs it; a
 * one-shot timer then calls Generuj from inside the modal loop. The report answers through
 * OnPreview and OnPageAvailable, and PoNowejStronie lets the event loop run, so user input can
 * arrive in the middle of generation. OtwarcieOkna marks the time before the first page is
 * displayed, FTrwaWydrukDoPliku the time a print or export runs, and the buttons follow both. When
 * the window closes, the printer settings are kept under the report's name for its next preview.
 */
#include "gui/reports/preview.h"
#include "base/core/value_texts.h"
#include "base/records/hints.h"
#include "export/reports/report.h"
#include "gui/controls/zoom_panel.h"
#include "gui/forms/caption_bar.h"
#include "gui/forms/messages/markup.h"
#include "gui/kit/application.h"
#include "gui/kit/desktop.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/gui_services.h"
#include "gui/kit/layout.h"
#include "gui/kit/popup_menu.h"
#include "gui/reports/page_view.h"
#include "gui/reports/report_jobs.h"
#include <QApplication>
#include <QPrintDialog>
#include <QPrinter>
#include <QScopeGuard>

namespace {

// A hint is hidden by the code it was shown with, so the same constant has to go to
// PokazPodpowiedz and to UkryjPodpowiedz.
constexpr QStringView KodCzasuGenerowania = u"RaportCzasGenerowania1";
constexpr QStringView KodPrzepieciaDrukarki = u"RaportPrzepDrukarki001";

void UkryjCzasGenerowania() { UkryjPodpowiedz(KodCzasuGenerowania.toString()); }

TQVButton* PrzyciskPodgladu(
    const QString& nazwa, const QString& napis, const QString& hint, const QString& ikona = {}) {
    auto* przycisk = Nowa<TQVBitBtn>(nazwa, napis);
    if (!ikona.isEmpty()) przycisk->setIcon(Ikona(u"reports/"_s + ikona));
    UstawHintKontrolki(*przycisk, hint);
    return przycisk;
}

// An empty name in the report's settings stands for the system default, so the title can name a
// real printer in that case too.
QString DrukarkaRaportu(const TRaport& raport) {
    const QString wlasna = raport.PrinterSettings.NazwaDrukarki();
    return wlasna.isEmpty() ? Drukarki().Domyslna() : wlasna;
}

}  // namespace

bool PodgladWydruku(
    TRaport& raport, bool moznaDrukowac, bool zamknijPoWydruku, IQVDostep* dostep, bool moznaCSV, bool trybWYSWIG) {
    // Without an application there can be no window; the caller gets the same false as after a
    // preview closed without printing.
    if (!ZapewnijAplikacje()) return false;
    TOknoPodgladuRaportu okno(raport, dostep);
    okno.TrybWYSWIG = trybWYSWIG;
    okno.ZamknijPoWydruku = zamknijPoWydruku;
    okno.UstawMozliwosci(moznaDrukowac, moznaCSV);
    return okno.Pokaz();
}

// The report is held by reference and must outlive the window. Its callbacks are single slots that
// the constructor overwrites, so one report can serve one preview at a time.
TOknoPodgladuRaportu::TOknoPodgladuRaportu(TRaport& raport, IQVDostep* dostep)
    : TQVForm(u"OknoPodgladuRaportu"_s, u"Podgląd raportu"_s, nullptr, dostep), Raport(raport) {
    auto* zpaPrzyciski = Nowa<TQVZoomPanel>(u"zpaPrzyciski"_s);
    auto* butWybierzDrukarke = PrzyciskPodgladu(
        u"butWybierzDrukarke"_s, {}, u"wybór drukarki, stron do wydruku, ilości kopii"_s, u"printer"_s);
    setLayout(Kolumna({
        qrpPodglad = Nowa<TPodgladStron>(u"qrpPodglad"_s),
        Wiersz({
            butNaPoczatek = PrzyciskPodgladu(u"butNaPoczatek"_s, {}, u"pierwsza strona - Home"_s, u"first"_s),
            butPoprzedniaStrona =
                PrzyciskPodgladu(u"butPoprzedniaStrona"_s, {}, u"poprzednia strona - Page Up"_s, u"previous"_s),
            butNastepnaStrona =
                PrzyciskPodgladu(u"butNastepnaStrona"_s, {}, u"następna strona - Page Down"_s, u"next"_s),
            butOstatniaStrona = PrzyciskPodgladu(u"butOstatniaStrona"_s, {}, u"ostatnia strona - End"_s, u"last"_s),
            zpaPrzyciski,
            {},
            butWybierzDrukarke,
            butInne = Nowa<TQVButton>(u"butInne"_s, u"&Inne..."_s),
            butDrukuj = PrzyciskPodgladu(u"butDrukuj"_s, u"&Drukuj"_s, u"drukowanie raportu"_s),
            butKoniec = Zamykajacy(u"butKoniec"_s, u"&Koniec"_s, mrCancel),
        }),
    }));
    DodajNaglowek(u"Czekaj..."_s);
    // Has to be done before UstawMozliwosci, which dereferences the actions created here.
    DodajMenu();
    UstawHintKontrolki(*butKoniec, u"Esc - koniec drukowania"_s);
    setMinimumSize(700, 400);
    DefWindowState = wsMaximized;

    connect(butNaPoczatek, &QPushButton::clicked, [this] { qrpPodglad->UstawStrone(1); });
    // The page number is not checked here or in the next handler: OdswiezStrone disables the
    // buttons at both ends, and Qt ignores a click on a disabled button, also when KeyDown sends
    // it.
    connect(
        butPoprzedniaStrona, &QPushButton::clicked, [this] { qrpPodglad->UstawStrone(qrpPodglad->PageNumber() - 1); });
    connect(
        butNastepnaStrona, &QPushButton::clicked, [this] { qrpPodglad->UstawStrone(qrpPodglad->PageNumber() + 1); });
    connect(butOstatniaStrona, &QPushButton::clicked, [this] { qrpPodglad->UstawStrone(Raport.PageCount()); });
    connect(butWybierzDrukarke, &QPushButton::clicked, [this] { WybierzDrukarke(); });
    connect(butDrukuj, &QPushButton::clicked, [this] { Drukuj(); });
    connect(butInne, &QPushButton::clicked, [this] {
        UkryjCzasGenerowania();
        if (SprawdzGotowosc()) popWyslijDoPDF->Popup(butInne->mapToGlobal(butInne->rect().bottomLeft()), butInne);
    });
    // Page changes during the opening come from the program itself. Later ones mean that somebody
    // is reading, and the generation time hint may go.
    connect(qrpPodglad, &TPodgladStron::Zmieniono, [this] {
        if (!OtwarcieOkna) UkryjCzasGenerowania();
        OdswiezStrone();
    });
    zpaPrzyciski->OnZoomBtnClick = [this](QWidget&, TQVZoomButton przycisk) {
        switch (przycisk) {
        case zbZoomIn: return qrpPodglad->Powieksz();
        case zbZoomOut: return qrpPodglad->Pomniejsz();
        case zbZoomNormal: return qrpPodglad->UstawZoom(100);
        case zbZoomAll: return qrpPodglad->Dopasuj(tpCalaStrona);
        case zbZoomWidth: return qrpPodglad->Dopasuj(tpSzerokosc);
        }
    };
    Timer.OnTimer = [this] { Generuj(); };
    timOdswiezNaglowek.OnTimer = [this] { OdswiezStrone(); };

    // Tag tells the caller how printing went: it is 0 from here on and becomes 1 in Drukuj when
    // the print call returns without an exception.
    Raport.Tag = 0;
    // The half-second timer keeps the page count in the caption current until Generuj stops it.
    // That this callback is set also tells ZapiszRaport not to prepare the report on its own.
    Raport.OnPreview = [this] {
        timOdswiezNaglowek.Start(500);
        qrpPodglad->UstawRaport(&Raport);
    };
    Raport.OnPageAvailable = [this] { PoNowejStronie(); };
    // The timer is not running and no page is displayed yet, so the count is taken as 0: all four
    // page buttons go grey and the caption stays at "Czekaj...".
    OdswiezStrone();
}

TOknoPodgladuRaportu::~TOknoPodgladuRaportu() {
    // Both callbacks capture this window, and the report lives on after it.
    Raport.OnPreview = {};
    Raport.OnPageAvailable = {};
}

void TOknoPodgladuRaportu::DodajMenu() {
    popWyslijDoPDF = new TQVPopupMenu(this);
    popWyslijDoPDF->setObjectName(u"popWyslijDoPDF"_s);
    // Every task goes through WykonajZadanie, which locks the window meanwhile. The task is
    // captured by value, because the action fires long after DodajMenu has returned.
    const auto opcja = [this](const QString& nazwa, const QString& napis, const std::function<void()>& zadanie) {
        QAction* akcja = popWyslijDoPDF->addAction(napis);
        akcja->setObjectName(nazwa);
        connect(akcja, &QAction::triggered, [this, zadanie] { WykonajWOknie([&] { WykonajZadanie(zadanie); }); });
        return akcja;
    };
    const auto doPliku = [this](bool email, const QString& rozszerzenie) {
        // The extension and the mail flag are copied into the function, since the arguments are
        // gone by the time the menu calls it.
        return [=, this] { ZapiszRaportWPliku(email, Raport, {}, this, {}, rozszerzenie); };
    };
    opcZapiszWPlikuPDF = opcja(u"opcZapiszWPlikuPDF"_s, u"&zapisz wydruk w pliku PDF ..."_s, doPliku(false, u"pdf"_s));
    opcZapiszWPlikuSCV = opcja(u"opcZapiszWPlikuSCV"_s, u"zapisz wydruk w pliku &CSV ..."_s, doPliku(false, u"csv"_s));
    opcWyslijPrzezEmail =
        opcja(u"opcWyslijPrzezEmail"_s, u"&wyślij wydruk przez e-mail ..."_s, doPliku(true, u"pdf"_s));
    // Needs two entries in Description: ZapiszRaportWSkladnicy takes the first for the document's
    // name and the second for its description.
    opcja(u"opcEksportDoSkladDok"_s, u"eksport do składnicy &dokumentów ..."_s, [this] {
        ZapiszRaportWSkladnicy(Raport, *this);
    })->setVisible(Raport.Description.size() > 1);
}

// CSV needs both permissions and is hidden without them, while the other choices are greyed. The
// Inne button stays enabled in either case.
void TOknoPodgladuRaportu::UstawMozliwosci(bool moznaDrukowac, bool moznaCSV) {
    butDrukuj->setEnabled(moznaDrukowac);
    opcZapiszWPlikuPDF->setEnabled(moznaDrukowac);
    opcWyslijPrzezEmail->setEnabled(moznaDrukowac);
    opcZapiszWPlikuSCV->setVisible(moznaDrukowac && moznaCSV);
}

// Returns BylWydruk, which Drukuj sets after a failed attempt as well. How the printing ended is
// told by the report's Tag.
bool TOknoPodgladuRaportu::Pokaz() {
    // Settings remembered from an earlier preview replace those the caller has put into the
    // report. This comes before OdswiezTytul, so that the title shows the right printer and
    // copies.
    if (const auto zapamietana = KonfiguracjeRaportow().constFind(Raport.Name);
        zapamietana != KonfiguracjeRaportow().cend())
        UstawKonfigBiezRap(*zapamietana);
    OdswiezTytul();
    if (auto* forma = qobject_cast<QWidget*>(Raport.ParentForm); forma && GlobalnaObslugaFormy()) {
        // An exception from the global form handler is shown to the user and does not keep the
        // preview from opening.
        try {
            GlobalnaObslugaFormy()(*forma);
        } catch (const std::exception& blad) {
            PokazKomunikatFmt(
                u"PodgladWydruku.g_LoaderPluginow:%s", {TekstDoslowny(QString::fromUtf8(blad.what()))}, mtError);
        }
    }
    if (butDrukuj->isEnabled()) butDrukuj->setFocus();
    // The delay lets ShowModal start its loop first. Generuj needs that loop, since it may end the
    // window with done(mrAbort).
    Timer.StartRaz(100);
    // The wait cursor normally goes with the first page or at the end of Generuj. The reset after
    // ShowModal covers a window closed before either; resetting an empty optional does nothing.
    FKlepsydra.emplace();
    const bool przerwany = ShowModal() == mrAbort;
    FKlepsydra.reset();

    // Must precede the storing of the configuration, or the next preview would start with the
    // printer that has just failed.
    if (przerwany) Raport.PrinterSettings.PrinterIndex = DrukarkaDomyslna;
    KonfiguracjeRaportow()[Raport.Name] = KonfigBiezRap();
    // After an abort a switch not yet announced is reported together with the advice to try again.
    // After a normal end the notice about the switch is no longer needed.
    if (przerwany)
        PowiadomOPrzepieciu(true);
    else
        UkryjPodpowiedz(KodPrzepieciaDrukarki.toString());
    UkryjCzasGenerowania();
    return BylWydruk;
}

QString TOknoPodgladuRaportu::KonfigBiezRap() const {
    const TUstawieniaDrukarki& ustawienia = Raport.PrinterSettings;
    return Format(u"Printer=%s|Duplex=%d|OutputBin=%d|Copies=%d",
        {ustawienia.NazwaDrukarki(), ustawienia.Duplex, ustawienia.OutputBin, ustawienia.Copies});
}

// Entries may come in any order. Unknown names are skipped, and a setting without an entry keeps
// its value.
void TOknoPodgladuRaportu::UstawKonfigBiezRap(const QString& konfiguracja) {
    TUstawieniaDrukarki& ustawienia = Raport.PrinterSettings;
    for (const QString& wpis : konfiguracja.split(u'|')) {
        // The value is everything after the first equals sign, so "Printer=A=B" gives the name
        // "Printer" and the value "A=B".
        const QString nazwa = wpis.section(u'=', 0, 0), wartosc = wpis.section(u'=', 1);
        if (nazwa == u"Printer") {
            ustawienia.UstawDrukarke(wartosc);
            // A name was given, yet the settings ended on the default index: the remembered
            // printer was not found. Here this is just noted; PowiadomOPrzepieciu tells the user
            // when the first page is ready.
            FPrzepietoDrukarke = !wartosc.isEmpty() && ustawienia.PrinterIndex == DrukarkaDomyslna;
        }
        bool jestLiczba = false;
        const int liczba = wartosc.toInt(&jestLiczba);
        // Text that is not a number leaves the setting alone: "Copies=x" keeps the present number
        // of copies. A printer name ends here too, unless it is a number, and then no name below
        // matches.
        if (!jestLiczba) continue;
        if (nazwa == u"Duplex") ustawienia.Duplex = liczba;
        if (nazwa == u"OutputBin") ustawienia.OutputBin = liczba;
        if (nazwa == u"Copies") ustawienia.Copies = liczba;
    }
}

void TOknoPodgladuRaportu::OdswiezTytul() {
    setWindowTitle(Format(u"Raport \"%s\"   drukarka : %s   kopie : %d",
        {Raport.ReportTitle, DrukarkaRaportu(Raport), Raport.PrinterSettings.Copies}));
}

void TOknoPodgladuRaportu::Generuj() {
    // Runs on every way out, exceptions included, and after PoWygenerowaniu, so the caption is
    // refreshed once more while the timer still counts as enabled.
    const auto koniec = qScopeGuard([this] {
        FKlepsydra.reset();
        timOdswiezNaglowek.Stop();
    });
    FPoczatek = ZegarOkien().Milisekundy();
    try {
        // The inner block gives the report a second chance on the default printer. A failure of
        // that attempt, or any other error, reaches the outer one.
        try {
            Raport.Preview();
        } catch (const Exception& blad) {
            // An unusable printer shows itself in three ways: a bad printer number, the message
            // about an unavailable printer, or a string list error, as with index 7 in a list of
            // one printer.
            const bool brakDrukarki = blad.Message == BladNumeruDrukarki
                || blad.Message.contains(BladNiedostepnejDrukarki) || dynamic_cast<const EStringListError*>(&blad);
            if (!brakDrukarki) throw;
            // Both are set before the second attempt: with the old index it would fail again, and
            // the flag has to be up when the first page arrives, so that PoNowejStronie announces
            // the switch.
            Raport.PrinterSettings.PrinterIndex = DrukarkaDomyslna;
            FPrzepietoDrukarke = true;
            Raport.Preview();
        }
    } catch (const std::exception& blad) {
        // True means that the user already knows, so the window closes with mrAbort, which makes
        // Pokaz return to the default printer. Other errors go on to the caller of the timer
        // handler.
        if (!ObsluzBladRaportu(blad)) throw;
        return done(mrAbort);
    }
    PoWygenerowaniu();
}

void TOknoPodgladuRaportu::PoNowejStronie() {
    // Printing may make the pages anew; those must not change the zoom or the page being viewed,
    // nor let events in during the task.
    if (FTrwaWydrukDoPliku) return;
    PowiadomOPrzepieciu(false);
    // Done once, for the first page: it gets its zoom, is displayed, and the wait cursor goes. The
    // flag falls last, so that page changes raised by these calls still count as part of the
    // opening.
    if (OtwarcieOkna) {
        if (PowiekszeniePodgladu == tpCalaStrona || PowiekszeniePodgladu == tpSzerokosc)
            qrpPodglad->Dopasuj(PowiekszeniePodgladu);
        else
            qrpPodglad->UstawZoom(100);
        qrpPodglad->UstawStrone(1);
        FKlepsydra.reset();
        OtwarcieOkna = false;
    }
    QApplication::processEvents();  // the user may read the first pages, or give up, while the others are made
}

void TOknoPodgladuRaportu::PoWygenerowaniu() {
    OdswiezStrone();
    const qint64 trwalo = ZegarOkien().Milisekundy() - FPoczatek;
    // The time is shown for a complete report that took more than five seconds; an interrupted one
    // is not Available.
    if (!Raport.Available() || trwalo <= 5000) return;
    // CzasNaTekst takes a fraction of a day: 7000 ms divided by 86,400,000 is shown as 00:00:07.
    constexpr double milisekundWDobie = 86'400'000;
    // A time below ten seconds is shown for 3 seconds, a longer one for CzasDoZamkniecia.
    PokazPodpowiedz({.Tekst = Format(u"Czas generowania: %s", {CzasNaTekst({double(trwalo) / milisekundWDobie})}),
        .MaxSzerOkna = 300,
        .Kod = KodCzasuGenerowania.toString(),
        .MaxCzasWSek = trwalo < 10'000 ? 3 : CzasDoZamkniecia});
}

void TOknoPodgladuRaportu::OdswiezStrone() {
    // The count is 0 until the report has called OnPreview, which keeps the waiting caption. On
    // page 2 of 3 all four buttons are enabled and the caption reads "Strona 2/3", with dots after
    // it while pages are still being made.
    const int strona = qrpPodglad->PageNumber(),
              ile = timOdswiezNaglowek.Enabled() || !OtwarcieOkna ? Raport.PageCount() : 0;
    for (TQVButton* przycisk : {butNaPoczatek, butPoprzedniaStrona})
        przycisk->setEnabled(!FTrwaWydrukDoPliku && strona > 1);
    for (TQVButton* przycisk : {butNastepnaStrona, butOstatniaStrona})
        przycisk->setEnabled(!FTrwaWydrukDoPliku && strona < ile);
    if (ile > 0 && !FTrwaWydrukDoPliku)
        DajNaglowek()->SetCaption(Format(u"Strona %d/%d %s", {strona, ile, Raport.Available() ? QString() : u"..."_s}));
}

void TOknoPodgladuRaportu::PowiadomOPrzepieciu(bool ponow) {
    // Reading the flag clears it, so one switch is announced once, however many pages follow.
    if (!std::exchange(FPrzepietoDrukarke, false)) return;
    const QString drukarka = Drukarki().Domyslna();
    // The default printer is entered by its name, so the title and the stored configuration name
    // the printer really used.
    Raport.PrinterSettings.UstawDrukarke(drukarka);
    OdswiezTytul();
    QString tekst = Format(u"Uwaga!\rDrukarka poprzednio używana dla tego raportu\rjest niedostepna. Program "
                           u"przełączył się\rna domyślną drukarkę w systemie, tj.[Size=4]\r[]\r[clBlue,fsBold]%s[]",
        {drukarka.isEmpty() ? u"(brak drukarki)"_s : TekstDoslowny(drukarka)});
    if (ponow) tekst += u"\r\rSpróbuj ponownie."_s;
    PokazPodpowiedz({.Tekst = tekst, .MaxSzerOkna = 400, .Kod = KodPrzepieciaDrukarki.toString()});
}

// Setting the key to 0 marks it as used up. Keys not handled here go to the base class unchanged,
// and so does F4 without Alt.
void TOknoPodgladuRaportu::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    constexpr int krok = 32;
    switch (klawisz) {
    case Qt::Key_Home: butNaPoczatek->click(); break;
    case Qt::Key_PageUp: butPoprzedniaStrona->click(); break;
    case Qt::Key_PageDown: butNastepnaStrona->click(); break;
    case Qt::Key_End: butOstatniaStrona->click(); break;
    case Qt::Key_Left: qrpPodglad->Przesun({-krok, 0}); break;
    case Qt::Key_Right: qrpPodglad->Przesun({krok, 0}); break;
    case Qt::Key_Up: qrpPodglad->Przesun({0, -krok}); break;
    case Qt::Key_Down: qrpPodglad->Przesun({0, krok}); break;
    case Qt::Key_Plus: qrpPodglad->Powieksz(); break;
    case Qt::Key_Minus: qrpPodglad->Pomniejsz(); break;
    case Qt::Key_F5: ZapytajOStrone(); break;
    default:
        if (klawisz != Qt::Key_F4 || !(mod & Qt::AltModifier)) return TQVForm::KeyDown(klawisz, mod);
        done(mrCancel);
    }
    klawisz = 0;
}

// Cancelling leaves the page as it is, and text that is not a whole number gives a beep. The range
// is left to UstawStrone.
void TOknoPodgladuRaportu::ZapytajOStrone() {
    QString tekst = QString::number(qrpPodglad->PageNumber());
    if (!ZapytajOTekst(u"Podaj numer strony raportu:"_s, u"Nr strony:"_s, tekst)) return;
    bool jestLiczba = false;
    const int strona = tekst.toInt(&jestLiczba);
    if (jestLiczba)
        qrpPodglad->UstawStrone(strona);
    else
        Pulpit().DzwiekSystemowy({});
}

bool TOknoPodgladuRaportu::CloseQuery() {
    // WykonajZadanie disables butKoniec, so the window refuses to close while a print or export
    // still uses it. Nothing is stopped before the base class has agreed as well.
    if (!butKoniec->isEnabled() || !TQVForm::CloseQuery()) return false;
    // A generation still waiting for its timer will not start, one under way is cancelled, and the
    // view lets go of the report.
    Timer.Stop();
    Raport.Cancel();
    qrpPodglad->UstawRaport(nullptr);
    return true;
}

void TOknoPodgladuRaportu::WybierzDrukarke() {
    UkryjCzasGenerowania();
    // The QPrinter just carries the settings to the dialog and back; they return to the report
    // when the dialog is accepted.
    QPrinter drukarka;
    Raport.PrinterSettings.WpiszDo(drukarka);
    QPrintDialog okno(&drukarka, this);
    okno.setOption(QAbstractPrintDialog::PrintToFile, false);  // the menu does that
    // Before the first page the count may be 0, and a range from 1 to 0 would make no sense, so
    // the upper end is at least 1.
    okno.setMinMax(1, std::max(Raport.PageCount(), 1));
    if (okno.exec() == QDialog::Accepted) Raport.PrinterSettings.WczytajZ(drukarka);
    OdswiezTytul();
}

// Asked before printing and before the menu opens, because a report still in the making would come
// out with pages missing.
bool TOknoPodgladuRaportu::SprawdzGotowosc() {
    const bool gotowy = !OtwarcieOkna && Raport.Available();
    if (!gotowy) PokazKomunikatOK(u"Wydruk nie jest jeszcze gotowy."_s, mtInformation);
    return gotowy;
}

void TOknoPodgladuRaportu::WykonajZadanie(const std::function<void()>& zadanie) {
    // The flag is changed first, because OdswiezStrone reads it to enable or disable the page
    // buttons.
    const auto ustaw = [this](bool trwa) {
        FTrwaWydrukDoPliku = trwa;
        butKoniec->setEnabled(!trwa);
        qrpPodglad->setEnabled(!trwa);
        OdswiezStrone();
    };
    ustaw(true);
    // Unlocks the window after an exception too; otherwise it could not be closed any more.
    const auto koniec = qScopeGuard([&] { ustaw(false); });
    zadanie();
}

void TOknoPodgladuRaportu::Drukuj() {
    if (!SprawdzGotowosc()) return;
    // A local copy, because an interrupted print closes the window even when the caller did not
    // ask for that.
    bool zamknij = ZamknijPoWydruku;
    try {
        // Either the pages on display go to the printer as they are, or Print runs the report
        // again.
        WykonajZadanie([this] { TrybWYSWIG ? Raport.DrukujGotoweStrony() : Raport.Print(); });
        Raport.Tag = 1;
    } catch (const Exception& blad) {
        if (blad.Message == BladPrzerwaniaWydruku) {
            PokazKomunikatOK(u"Wydruk został przerwany - okno podglądu\rwydruku zostanie zamknięte."_s, mtInformation);
            zamknij = true;
        } else if (!SprawdzBladDrukarki(blad)) {
            PokazKomunikatOK(TekstDoslowny(blad.Message), mtCustom);
        }
    }
    // Reached after errors as well: the result of Pokaz says that printing was tried, not that it
    // succeeded.
    BylWydruk = true;
    // By now WykonajZadanie has enabled butKoniec again, which CloseQuery insists on.
    if (zamknij) done(mrCancel);
}
