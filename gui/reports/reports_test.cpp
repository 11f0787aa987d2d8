/*
 * Drives the preview, the export functions, the print lock and the information window with
 * simulated keys and mouse, a fake clock and substitute printers. The fixture replaces the global
 * printer and message handlers and registers itself as the hint service, so the texts meant for
 * the user end up in lists that tests can compare. WPodgladzie queues the actions for the modal
 * window before opening it, and advancing the clock is what starts generation. TUslugiHosta plays
 * the mail and the repository of the host program.
 */
#include "base/model/class_kernel.h"
#include "base/records/hints.h"
#include "base/system/start_parameters.h"
#include "customs/messages/internet/letter_sending.h"
#include "export/pdf/pdf_document.h"
#include "gui/controls/plain.h"
#include "gui/forms/caption_bar.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/dialogs.h"
#include "gui/reports/info_report.h"
#include "gui/reports/info_window.h"
#include "gui/reports/page_view.h"
#include "gui/reports/preview.h"
#include "gui/reports/report_jobs.h"
#include "services/interfaces/document_store.h"
#include "services/interfaces/program_config.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/gui_test.h"
#include "testing/sample_services.h"
#include "testing/station.h"
#include <QFileInfo>
#include <QPrinter>
#include <QPushButton>
#include <QRegularExpression>
#include <QScrollBar>
#include <QTextBlock>
#include <future>

namespace {

// The handlers replaced here are global to the process, so the destructor has to put them back for
// the tests that follow.
class Raporty : public TStanowisko, public TNieliczony, public IPodpowiedzi {
protected:
    Raporty() {
        JadroKlas().RejestrujInterfejs(*this);
        // The functions give the printer names, the default one, and the set-up of a QPrinter,
        // which here prints to a PDF named after the printer in the test folder.
        Drukarki() = {[this] { return Nazwy; }, [] { return u"Biuro"_s; },
            [this](
                QPrinter& drukarka, const QString& nazwa) { drukarka.setOutputFileName(Katalog + nazwa + u".pdf"_s); }};
        ObslugaKomunikatu() = [this](const QString& tekst, TMsgDlgType, TMsgDlgButtons, int) {
            Komunikaty += tekst;
            return int(mrOk);
        };
    }
    ~Raporty() override {
        // Goes first, while the message handler is still in place to catch a complaint about a
        // file that cannot be deleted. It also clears the remembered printers, so that they do not
        // leak into the next test.
        ZakonczRaporty();
        ObslugaKomunikatu() = {};
        Drukarki() = FDrukarki;
        JadroKlas().WyrejestrujInterfejs(*this);
    }

    bool PokazPodpowiedz(const TDanePodpowiedzi& dane) override {
        Podpowiedzi += dane.DajTresc();
        return true;
    }
    void UkryjPodpowiedz(const TDanePodpowiedzi&) override {}

    // Returns the result of the preview, that is, whether printing was tried.
    bool WPodgladzie(const std::function<void(TQVForm&, TPodgladStron&)>& akcja) {
        WOknieModalnym([&](QWidget& okno) {
            // The 100 ms are the delay of the timer in Pokaz, so generation runs within this call
            // and the action normally finds all pages ready. An action that has closed the window
            // itself gets no Esc.
            Zegar.Przesun(100);
            akcja(static_cast<TQVForm&>(okno), *okno.findChild<TPodgladStron*>());
            if (okno.isVisible()) Klawisz(Qt::Key_Escape);
        });
        return PodgladWydruku(Raport, true);
    }

    TSztucznyZegar Zegar;
    // The title holds signs that may not reach a file name, and the 150 lines fill the three pages
    // that the tests count on.
    TfrmRaportInfo Raport{u"Spis ../1/2024"_s, u"Żółty wiersz\r"_s.repeated(150), true};
    QStringList Nazwy = {u"Biuro"_s, u"Magazyn"_s}, Podpowiedzi;

private:
    // Initialised before the constructor body runs, so it keeps the handlers from before the
    // replacement.
    const TDrukarki FDrukarki = Drukarki();
};

// The host's mail and repository. They note what they are given.
struct TUslugiHosta : TNieliczony, IKonfigProgramu, IWysylkaEmaili, IZapisDoSkladDok {
    QString OdczytajParametr(const QString& nazwa) override {
        // A value other than 0 leads the letter to WyslijList instead of MAPI.
        return nazwa == u"MechanizmWysylkiPoczty" ? u"1"_s : QString();
    }
    void ZapiszParametr(const QString&, const QString&) override {}
    bool WyslijList(const TDaneListu& list, const TOpcjeWysylkiEmaili&, IQVDostep*, int) override {
        Opisy += list.TematListu + u'|' + list.AdresAdresata;
        Pliki += list.Zalaczniki.at(0).SciezkaDoZalacznika;
        return true;
    }
    bool GotowaDoZapisu(int) override { return true; }
    void ZapiszPlik(
        const QString& nazwa, const QString& opis, const QString& plik, const QString& nazwaPliku) override {
        Opisy += nazwa + u'|' + opis + u'|' + nazwaPliku;
        Pliki += plik;
    }

    QStringList Opisy, Pliki;
};

}  // namespace

TEST_F(Raporty, PodgladPrzewracaStronyPowiekszaIDrukuje) {
    EXPECT_TRUE(WPodgladzie([&](TQVForm& okno, TPodgladStron& strony) {
        EXPECT_EQ(okno.DajNaglowek()->Caption(), u"Strona 1/3 "_s);
        // End goes to page 3, where the next-page button is disabled and Page Down has no effect;
        // Page Up then gives page 2.
        Klawisz(Qt::Key_End);
        Klawisz(Qt::Key_PageDown);
        Klawisz(Qt::Key_PageUp);
        EXPECT_EQ(okno.DajNaglowek()->Caption(), u"Strona 2/3 "_s);
        Odpowiedzi = {u"1"_s};
        Klawisz(Qt::Key_F5);
        EXPECT_EQ(strony.PageNumber(), 1);

        strony.UstawZoom(198);
        Klawisz(Qt::Key_Plus);
        EXPECT_EQ(strony.Zoom(), 200);
        Klawisz(Qt::Key_Down);
        Przeciagnij(*strony.viewport(), {100, 100}, {100, 60});
        // The Down key scrolls by 32 and the drag from 100 to 60 by another 40, together 72.
        EXPECT_EQ(strony.verticalScrollBar()->value(), 72);
        strony.Dopasuj(tpCalaStrona);
        QApplication::processEvents();  // the bars go
        // With the whole page in view there is nothing to scroll, so the wheel turns the page.
        Kolko(*strony.viewport(), -1);
        EXPECT_EQ(strony.PageNumber(), 2);
        Kliknij(*okno.findChild<QPushButton*>(u"butDrukuj"_s));
    }));
    EXPECT_EQ(Raport.Tag, 1);
    TQVQuickPDF pdf;
    pdf.LoadFromFile(Katalog + u"Biuro.pdf"_s);
    EXPECT_EQ(pdf.PageCount(), 3);
    EXPECT_EQ(Komunikaty + Podpowiedzi, QStringList());
}

TEST_F(Raporty, PamietaDrukarkeAZaginionaZastepujeDomyslna) {
    // Index 1 is Magazyn. Closing this preview stores that printer and the two copies under the
    // report's name.
    Raport.PrinterSettings = {.PrinterIndex = 1, .Copies = 2};
    EXPECT_FALSE(WPodgladzie([](TQVForm&, TPodgladStron&) {}));
    // The report's own settings are emptied, so the title in the next preview can come just from
    // the remembered ones.
    Raport.PrinterSettings = {};
    WPodgladzie([](TQVForm& okno, TPodgladStron&) {
        EXPECT_EQ(okno.windowTitle(), u"Raport \"Spis ../1/2024\"   drukarka : Magazyn   kopie : 2"_s);
    });
    EXPECT_TRUE(Podpowiedzi.isEmpty());

    // The remembered printer is now missing from the list, and the preview falls back to Biuro
    // while it reads the configuration.
    Nazwy.removeLast();
    WPodgladzie([](TQVForm& okno, TPodgladStron&) { EXPECT_TRUE(okno.windowTitle().contains(u"Biuro")); });
    // A remembered configuration would overwrite the index set below. Index 7 lies outside the
    // list of one printer, so here the fallback happens in Generuj, on the second attempt.
    KonfiguracjeRaportow().clear();
    Raport.PrinterSettings.PrinterIndex = 7;
    WPodgladzie([](TQVForm& okno, TPodgladStron&) { EXPECT_EQ(okno.DajNaglowek()->Caption(), u"Strona 1/3 "_s); });
    // One hint for each of the two switches. Ending with the printer's name shows that no advice
    // to try again was added.
    ASSERT_EQ(Podpowiedzi.size(), 2);
    EXPECT_TRUE(Podpowiedzi[0].endsWith(u"Biuro"));
}

TEST_F(Raporty, DlugieGenerowanieMoznaPrzerwacAUkonczoneMowiIleTrwalo) {
    Raport.OnNeedData = [&](bool& saDane) {
        saDane = true;
        // Esc arrives while the third page is being made, that is, from inside Generuj, and must
        // leave the report incomplete.
        if (Raport.PageNumber() == 3) Klawisz(Qt::Key_Escape);
    };
    WPodgladzie([&](TQVForm&, TPodgladStron&) { EXPECT_FALSE(Raport.Available()); });

    // Seven seconds exceed the limit of five above which the time is reported.
    Raport.OnNeedData = [&](bool&) { Zegar.Czekaj(7000); };
    WPodgladzie([](TQVForm&, TPodgladStron&) {});
    EXPECT_EQ(Podpowiedzi, QStringList{u"Czas generowania: 00:00:07"_s});
}

TEST_F(Raporty, BladSterownikaZamykaPodglad) {
    // The message names a file other than the program, so the driver is blamed and the window
    // closes with mrAbort before the action runs.
    Raport.BeforePrint = [] { ZglosBlad(u"Access violation in module 'C:\\x\\druk.dll'"_s); };
    WPodgladzie([](TQVForm& okno, TPodgladStron&) { EXPECT_FALSE(okno.isVisible()); });
    EXPECT_TRUE(Komunikaty.join(u' ').contains(u"Przyczyną wyjątku jest plik druk.dll"));
}

TEST_F(Raporty, ZalacznikMaBezpiecznaNazweIZyjeDoKoncaPracy) {
    // Static, so that the lambda can write to it without capturing anything.
    static QString zalacznik;
    UstawProgramPocztowy([](const TListDlaProgramu& list) {
        zalacznik = list.Zalaczniki.at(0).SciezkaDoZalacznika;
        return 0;
    });
    // There is no window to ask for a configuration, so the letter takes the MAPI way to the
    // substitute mail program.
    EXPECT_TRUE(ZapiszRaportWPliku(true, Raport, {}, nullptr, {}, u"pdf"_s));
    UstawProgramPocztowy(nullptr);
    EXPECT_TRUE(QFileInfo(zalacznik).fileName().startsWith(u"Spis_1_2024")) << QStringView(zalacznik);
    EXPECT_TRUE(zalacznik.endsWith(u".pdf") && !zalacznik.contains(u"..") && QFile::exists(zalacznik));
    ZakonczRaporty();
    EXPECT_FALSE(QFile::exists(zalacznik));

    // The folder does not exist, so writing fails; the hint shows that the suffix was added to the
    // name before that.
    EXPECT_FALSE(ZapiszRaportWPliku(false, Raport, Katalog + u"nie/ma"_s, nullptr, {}, u"pdf"_s));
    EXPECT_TRUE(Podpowiedzi.join(u' ').contains(u"nie/ma.pdf nie udało się utworzyć"));
}

TEST_F(Raporty, KazdyListIKazdyZapisWSkladnicyMaSwojPlik) {
    TUslugiHosta host;
    TDostepTestowy okno;
    okno.Oferta = static_cast<IKonfigProgramu*>(&host);
    // The second round would reuse the names of the first if existing files were not avoided.
    for (int raz = 0; raz < 2; ++raz) {
        EXPECT_TRUE(ZapiszRaportWPliku(true, Raport, {}, &okno, u"kto@x.pl"_s, u"pdf"_s));
        ZapiszRaportWSkladnicy(Raport, okno);
    }
    ASSERT_EQ(host.Opisy.size(), 4);
    // Nothing follows the bar, because the address passed in the call is not put into the letter.
    EXPECT_EQ(host.Opisy[0], u"Spis ../1/2024|"_s);
    // The back reference demands that the file name repeat the document's name with its time.
    EXPECT_TRUE(
        host.Opisy[1].contains(QRegularExpression(uR"(^(WYDRINFO_\d{8}_\d{6})\|Wydruk informacji\|\1\.pdf$)"_s)));
    EXPECT_EQ(host.Pliki.removeDuplicates(), 0);  // the first letter may not have gone out yet
    for (const QString& plik : std::as_const(host.Pliki))
        EXPECT_EQ(TQVQuickPDF().LoadFromFile(plik), 1);
    ZakonczRaporty();
    for (const QString& plik : std::as_const(host.Pliki))
        EXPECT_FALSE(QFile::exists(plik)) << QStringView(plik);

    // Without the interface the export must end with an error, not silently.
    okno.Oferta = nullptr;
    EXPECT_EQ(TrescBledu([&] { ZapiszRaportWSkladnicy(Raport, okno); }), u"Brak interfejsu IZapisDoSkladDok"_s);
}

TEST_F(Raporty, NieudanyWydrukZostawiaStronyWPodgladzie) {
    EXPECT_TRUE(WPodgladzie([&](TQVForm& okno, TPodgladStron&) {
        // Set after the pages are ready, so generation succeeds and it is the printing that fails.
        // The preview still returns true, while Tag stays 0.
        Raport.BeforePrint = [] { ZglosBlad(u"brak danych"_s); };
        Kliknij(*okno.findChild<QPushButton*>(u"butDrukuj"_s));
        EXPECT_EQ(okno.DajNaglowek()->Caption(), u"Strona 1/3 "_s);
        EXPECT_TRUE(Raport.Available());
        EXPECT_EQ(Raport.PageCount(), 3);
    }));
    EXPECT_EQ(Komunikaty, QStringList{u"brak danych"_s});
    EXPECT_EQ(Raport.Tag, 0);
}

TEST_F(Raporty, PodgladInformacjiNieZaslaniaKursoraDoPrzesuwania) {
    WOknieModalnym([&](QWidget&) {
        // The wait cursor is there before generation starts and must be gone once the first page
        // is displayed.
        EXPECT_NE(QApplication::overrideCursor(), nullptr);
        Zegar.Przesun(100);
        EXPECT_EQ(QApplication::overrideCursor(), nullptr);
        Klawisz(Qt::Key_Escape);
    });
    DrukujInformacje(u"Tytuł"_s, u"tekst"_s, false);
    EXPECT_EQ(QApplication::overrideCursor(), nullptr);
}

TEST_F(Raporty, SkalaPDFNieWiekszaOdZeraJestPomijana) {
    const auto strona = [&](const QStringList& parametry) {
        // The parameters are global: they are loaded for one export and cleared at once, so that
        // the next call starts without them.
        WczytajParametry(parametry);
        EXPECT_TRUE(ZapiszRaportWPliku(false, Raport, Katalog + u"skala"_s, nullptr, {}, u"pdf"_s));
        WczytajParametry({});
        TQVQuickPDF pdf;
        return pdf.LoadFromFile(Katalog + u"skala.pdf"_s) == 1 ? pdf.GetPageContentToString(1) : QByteArray();
    };
    const QByteArray zwykla = strona({});
    // 0 and -50 must give the same page content as no parameter at all, and 150 a different one.
    for (const int procent : {0, -50, 150})
        EXPECT_EQ(strona({u"-(SkalaRapPDF)%1"_s.arg(procent)}) == zwykla, procent <= 0) << procent;
}

TEST_F(Raporty, ZadanieWTleCzekaNaSwojaKolejIZapisujePlik) {
    ASSERT_TRUE(ZajmijDrukRaportow());
    // An ordinary bool is enough: it is written before the lock is released and read after the
    // other thread has taken it, and the mutex orders the two.
    bool zwolniony = false;
    auto wTle = std::async(std::launch::async, [&] {
        QString plik;
        EXPECT_TRUE(ZajmijDrukRaportow());
        EXPECT_TRUE(zwolniony);
        // Without a file name the save dialog would be needed, which a background thread may not
        // open.
        EXPECT_EQ(TrescBledu([&] { WyslijRaportDo(false, Raport, {}, plik, u"csv"_s); }),
            u"Błędne wywołanie WyslijRaportDo"_s);
        WyslijRaportDo(false, Raport, Katalog + u"spis"_s, plik, u"csv"_s);
        ZwolnijDrukRaportow();
        return plik;
    });
    // The report is prepared while the main thread still holds the lock, so the background job
    // finds the pages ready and just writes them.
    Raport.Prepare();
    zwolniony = true;
    ZwolnijDrukRaportow();
    EXPECT_EQ(wTle.get(), QString(Katalog + u"spis.csv"_s));
}

TEST_F(Raporty, OknoInformacjiSzukaZapisujeIOdpowiada) {
    WOknieModalnym([&](QWidget& okno) {
        // The search ignores case: "ŁOŚ" finds "łoś" in the last line and colours it red. The
        // second word is not found, and the colour goes, which leaves the line with one format.
        Odpowiedzi = {u"ŁOŚ"_s, u"kot"_s};
        Klawisz(Qt::Key_F, Qt::ControlModifier);
        const QTextDocument& tresc = *okno.findChild<TQVMemo*>(u"reTresc"_s)->document();
        EXPECT_EQ(tresc.lastBlock().textFormats().last().format.foreground().color(), QColor(Qt::red));
        Klawisz(Qt::Key_F, Qt::ControlModifier);
        EXPECT_EQ(tresc.lastBlock().textFormats().size(), 1);
        EXPECT_EQ(Komunikaty, QStringList{u"Tekstu nie odnaleziono."_s});
        static_cast<TfrmInfo&>(okno).ZapiszDoPliku(Katalog + u"k.txt"_s);
        Kliknij(*okno.findChild<QPushButton*>(u"butOk"_s));
    });
    EXPECT_TRUE(PokazOknoInfo(u"Nagłówek"_s, u"łoś Ж\rdrugi łoś"_s, u"Dalej?"_s, false));
    // The saved file has the heading, an empty line and the text, with each \r turned into \r\n.
    EXPECT_TRUE(Tresc(Katalog + u"k.txt"_s).endsWith(u"Nagłówek\r\n\r\nłoś Ж\r\ndrugi łoś\r\n"));
}

TEST_F(Raporty, ListaOddajeObiektWybranegoWiersza) {
    TStringList wiersze;
    wiersze.AddObject(u"pierwszy"_s, 7);
    wiersze.AddObject(u"drugi"_s, 8);
    TfrmInfo okno;
    TObiektLinii wybrany = {};
    okno.FPowiadomienie = [&](const TObiektLinii& obiekt) { wybrany = obiekt; };
    WOknieModalnym([&](QWidget& w) {
        auto& lista = *w.findChild<TQVListBox*>();
        // A double click on the second row reports the object stored with it. The window stays
        // open, so it still answers the keys that follow, and Esc makes the result false.
        KliknijDwaRazy(*lista.viewport(), lista.visualItemRect(lista.item(1)).center());
        Klawisz(Qt::Key_C, Qt::ControlModifier);
        EXPECT_EQ(DajSchowek().GetAsWideText(), u"drugi"_s);
        okno.ZapiszDoPliku(Katalog + u"k.txt"_s);
        Klawisz(Qt::Key_Escape);
    });
    EXPECT_FALSE(okno.WyswietlOkno({}, {}, wiersze, true));
    // The heading is empty, so the file starts with a single empty line before the rows.
    EXPECT_EQ(Tresc(Katalog + u"k.txt"_s), u"\r\npierwszy\r\ndrugi\r\n"_s);
    EXPECT_TRUE(wybrany == wiersze.Objects(1));
}
