/*
 * Shows the sample documents and turns clicks into messages to the plug-in, whose own messages
 * come back through Odbierz. Wyslij carries the first direction and shows errors; Odbierz acts on
 * a message and returns the answers, handing menu and settings requests to two helpers. The window
 * must be started with RozpocznijPrace before its buttons have a plug-in to talk to. The row
 * selected in the list ties both directions together: it chooses the file of an event and the
 * document number that the plug-in gets.
 */
#include "host/window/main_window.h"
#include <QApplication>
#include <QBoxLayout>
#include <QHeaderView>
#include <QLabel>
#include <QMenuBar>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QRegularExpression>
#include <QTreeWidget>
#include <fstream>
#include <iostream>
#include <sstream>

namespace {

// Wywoz is null for a document without that event; the export button is then disabled, so that the
// null never becomes part of a path.
struct TDokument {
    const char *Id, *Rodzaj, *Numer, *Towar;
    const char *Zwolnienie, *Wywoz;  // the files of its events
};

// The order here is that of the rows in the list, as NrBiezacego indexes both.
constexpr TDokument Dokumenty[] = {
    {"15", "Wywóz, 2 zestawy", "24PL301010E0000017", "Mąka pszenna, kasza", "export_released.txt", "ie599.txt"},
    {"16", "Przywóz, procedura uproszczona", "20240328-212/540", "Blacha stalowa", "import_released.txt", nullptr},
};
// Counted from 0, so it is the fifth heading, Stan.
constexpr int KolumnaStanu = 4;

QString Tekst(const std::string& utf8) { return QString::fromStdString(utf8); }

// A file that is missing or cannot be read gives an empty text, not an error.
std::string WczytajPlik(const std::filesystem::path& plik) {
    return (std::ostringstream() << std::ifstream(plik, std::ios::binary).rdbuf()).str();
}

// Nothing means another beginning; an empty string means that the address ends right after it.
std::optional<std::string> Reszta(const std::string& adres, std::string_view poczatek) {
    return adres.starts_with(poczatek) ? std::optional(adres.substr(poczatek.size())) : std::nullopt;
}

TRozmowa::TOdpowiedzi Odpowiedz(std::string adres, std::string dane) {
    return std::vector{TWiadomosc{std::move(adres), std::move(dane)}};
}

// A text field of an object text: its quoted pieces and character codes, which may run over several lines.
QString PoleTekstowe(const std::string& dane, const std::string& nazwa) {
    // \G ties each piece to the end of the one before, so reading stops at the first thing that is
    // no quote, code, blank or plus, which is where the next field begins. Without it the quotes
    // of later fields would be gathered too.
    static const QRegularExpression czesc(Tekst("\\G[\\s+]*(?:\"([^\"]*)\"|'([^']*)'|#(\\d+))"));
    const std::size_t gdzie = dane.find('\n' + nazwa + '=');
    if (gdzie == std::string::npos) return {};
    // The 2 stands for the line break before the name and the = after it.
    const QString reszta = Tekst(dane.substr(gdzie + nazwa.size() + 2));
    QString tresc;
    // A piece is either a character code or a quoted text. Of the two captures for quotes at most
    // one is filled, so joining them gives the right one.
    for (const auto& jedna : czesc.globalMatch(reszta))
        tresc +=
            jedna.hasCaptured(3) ? QString(QChar(jedna.captured(3).toUShort())) : jedna.captured(1) + jedna.captured(2);
    return tresc;
}

// Drops bracketed marks made of word characters and commas, then folds line breaks and runs of
// blanks into one: "[b,i]Two  words" becomes "Two words".
QString BezZnacznikow(QString tekst) {
    static const QRegularExpression znacznik(Tekst("\\[[\\w,]*\\]"));
    return tekst.remove(znacznik).simplified();
}

}  // namespace

TOknoHosta::TOknoHosta(const std::string& biblioteka, std::filesystem::path skrypty, const TOpcjeOdtwarzania& opcje)
    : FSkrypty(std::move(skrypty)), FUstawienia(opcje.KatalogDanych / "settings"), lgrDokumenty(new QTreeWidget),
      memPodpowiedzi(new QPlainTextEdit), FOdtwarzacz(biblioteka, std::cout, opcje) {
    setObjectName(Tekst("OknoTarvex"));
    setWindowTitle(Tekst("Tarvex (program zastępczy)"));
    resize(1100, 640);

    lgrDokumenty->setRootIsDecorated(false);
    lgrDokumenty->setHeaderLabels(Tekst("Id|Rodzaj|Numer|Towar|Stan").split(u'|'));
    lgrDokumenty->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
    for (const TDokument& d : Dokumenty)
        new QTreeWidgetItem(
            lgrDokumenty, {Tekst(d.Id), Tekst(d.Rodzaj), Tekst(d.Numer), Tekst(d.Towar), Tekst("wysłany")});
    memPodpowiedzi->setReadOnly(true);

    auto* przyciski = new QHBoxLayout;
    const auto przycisk = [&](const char* napis, const std::function<void()>& polecenie) {
        auto* nowy = new QPushButton(Tekst(napis));
        connect(nowy, &QPushButton::clicked, this, polecenie);
        przyciski->addWidget(nowy);
        return nowy;
    };
    // The document is looked up at the click, so the button follows the selection.
    przycisk("&Zwolnij",
        [this] { Zglos("BazaSADow.ZwolnionoDoProc", Dokumenty[NrBiezacego()].Zwolnienie, Tekst("zwolniony")); });
    QPushButton* butWywoz = przycisk("Potwierdź &wywóz",
        [this] { Zglos("OdbieraczWiadNCTS.OdebranoWiadomosc", Dokumenty[NrBiezacego()].Wywoz, Tekst("wywieziony")); });
    przycisk("&Kopiuj", [this] { Kopiuj("butKopiuj"); });
    przyciski->addStretch();
    // Connected before the first row is selected below, so that this selection already sets the
    // state of the button.
    connect(lgrDokumenty, &QTreeWidget::currentItemChanged, this,
        [this, butWywoz] { butWywoz->setEnabled(Dokumenty[NrBiezacego()].Wywoz); });
    lgrDokumenty->setCurrentItem(lgrDokumenty->topLevelItem(0));

    QMenu* plik = menuBar()->addMenu(Tekst("&Plik"));
    plik->addAction(Tekst("&Kopiuj dokument"), this, [this] { Kopiuj("opcKopiuj"); });
    plik->addAction(Tekst("&Zakończ"), this, &QWidget::close);
    opcNarzedzia = menuBar()->addMenu(Tekst("&Narzędzia"));
    menuBar()->addMenu(Tekst("&Opcje"))->addAction(Tekst("&Konfiguracja modułów: Zorvan..."), this, [this] {
        Wyslij("QVPluginy.Konfiguruj.ZorvanMS");
    });

    setCentralWidget(new QWidget);
    // The layout belongs to the central widget, which thereby becomes the parent of the list, the
    // buttons and the hints and deletes them with itself.
    auto* uklad = new QVBoxLayout(centralWidget());
    uklad->addLayout(przyciski);
    uklad->addWidget(lgrDokumenty, 2);
    uklad->addWidget(new QLabel(Tekst("Podpowiedzi:")));
    uklad->addWidget(memPodpowiedzi, 1);
    lgrDokumenty->setFocus();
}

// ---- What the host says

void TOknoHosta::RozpocznijPrace() {
    std::filesystem::create_directories(FUstawienia);
    TRozmowa& rozmowa = FOdtwarzacz.Rozmowa();
    // Set before the script is played, so that what the plug-in sends during it reaches the window
    // as well.
    rozmowa.Sluchacz = [this](const TWiadomosc& wiadomosc) { return Odbierz(wiadomosc); };
    FOdtwarzacz.Odegraj(FSkrypty / "window/start.txt");
    // Odbierz fills FPowitanie while the greeting is being sent, so the reply can be examined
    // right after. If it has the field BladOtwarcia, its text becomes the exception that main
    // shows.
    if (!Wyslij("QVPluginy.Halo")) throw std::runtime_error("the greeting has failed");
    if (const auto blad = PoleObiektu(FPowitanie, "BladOtwarcia")) throw std::runtime_error(*blad);
    Wyslij("QVPlugMenu.OnCreate.OknoTarvex");
    // The thread is joined at once, so the window waits. Hints that come from another thread
    // meanwhile are queued and appear once the event loop runs.
    std::thread([&] { rozmowa.Wyslij("worker", {}); }).join();  // the daily task, once for each run
}

void TOknoHosta::ZakonczPrace() {
    Wyslij("QVPluginy.ZarazKoniec");
    Wyslij("QVPluginy.KoniecPracy");
}

// An error is shown in a modal box before the return, so a caller that gets false need not report
// it again.
bool TOknoHosta::Wyslij(const std::string& adres, const std::string& dane) {
    const TWynik wynik = FOdtwarzacz.Rozmowa().Wyslij("main", {adres, dane});
    FOdtwarzacz.Rozmowa().ZabierzOtrzymane();  // only scripts read them
    if (wynik.Blad) PokazBlad(Tekst(*wynik.Blad));
    return !wynik.Blad;
}

void TOknoHosta::PokazBlad(const QString& blad) {
    // The active window becomes the parent, so the box lies above a dialog that may be open. Plain
    // text keeps Qt from reading markup into the message.
    QMessageBox okno(QMessageBox::Critical, Tekst("Błąd modułu"), blad, QMessageBox::Ok, QApplication::activeWindow());
    okno.setTextFormat(Qt::PlainText);
    okno.exec();
}

void TOknoHosta::Zglos(const std::string& zdarzenie, const char* plik, const QString& stan) {
    // The state in the list changes only when the message went through without an error.
    if (Wyslij(zdarzenie, WczytajPlik(FSkrypty / "day" / plik)))
        lgrDokumenty->topLevelItem(NrBiezacego())->setText(KolumnaStanu, stan);
}

// Sends the key that ObsluzMenu kept when the plug-in took over the clicks of this control.
void TOknoHosta::Kopiuj(const std::string& kontrolka) { Wyslij("QVPlugMenu.OnClick." + FPrzejete[kontrolka]); }

void TOknoHosta::Podpowiedz(const QString& tekst) {
    // On the window's own thread this runs at once, on another it is queued for the event loop.
    // The text is captured by value because the caller may be gone by then.
    QMetaObject::invokeMethod(this, [this, tekst] { memPodpowiedzi->appendPlainText(tekst); });
}

// Without a current item the row is -1, which max turns into the first document.
int TOknoHosta::NrBiezacego() const { return std::max(lgrDokumenty->currentIndex().row(), 0); }

// ---- What the plug-in says

TOknoHosta::TOdpowiedzi TOknoHosta::Odbierz(const TWiadomosc& wiadomosc) {
    const auto& [adres, dane] = wiadomosc;
    // The messages up to the handle request are only noted or shown. They fall through to the last
    // line, where no address matches and the answer is empty.
    if (adres == "QVPluginy.Jestem") FPowitanie = dane;
    if (adres == "Podpowiedzi.PokazPodpowiedz") Podpowiedz(BezZnacznikow(PoleTekstowe(dane, "Podpowiedz")));
    if (adres.starts_with("ZapisWyjatku.ZapiszWyjatek.")) {
        const QString blad = PoleTekstowe(dane, "Wyjatek");
        Podpowiedz(Tekst("Błąd: ") + blad.simplified());
        // Called on the window's thread, the box holds up the plug-in until it is closed; from
        // another thread the plug-in goes on.
        if (PoleObiektu(dane, "Pokaz") == "T") QMetaObject::invokeMethod(this, [this, blad] { PokazBlad(blad); });
    }
    // What follows the prefix is returned in the answer's address, so that it can be matched:
    // Application.GetValue.x1 is answered by Application.ValueOf.x1.
    if (const auto znak = Reszta(adres, "Application.GetValue."); znak && dane == "MainForm.Handle")
        return Odpowiedz("Application.ValueOf." + *znak, std::to_string(winId()));
    return adres.starts_with("QVPlugMenu.") ? ObsluzMenu(wiadomosc) : ObsluzUstawienia(wiadomosc);
}

TOknoHosta::TOdpowiedzi TOknoHosta::ObsluzMenu(const TWiadomosc& wiadomosc) {
    const auto& [adres, dane] = wiadomosc;
    // Here the data, not the address, tells where the answer goes.
    if (adres == "QVPlugMenu.GetValue.lgrDokumenty@CurListItem.IDSADUE")
        return Odpowiedz("QVPlugMenu.ValueOf." + dane, Dokumenty[NrBiezacego()].Id);
    // For butKopiuj@OnClick with the data K1, K1 is kept under butKopiuj, and a click then sends
    // QVPlugMenu.OnClick.K1.
    if (const auto cel = Reszta(adres, "QVPlugMenu.SetValue."); cel && cel->ends_with("@OnClick"))
        FPrzejete[cel->substr(0, cel->find('@'))] = dane;
    if (adres == "QVPlugMenu.AddOption.opcNarzedzia") {
        // The caption stands before the # and the key after it. Without a #, npos + 1 wraps to 0
        // and the whole text serves as both.
        const std::size_t krzyzyk = dane.find('#');
        opcNarzedzia->addAction(Tekst(dane.substr(0, krzyzyk)), this,
            [this, klucz = dane.substr(krzyzyk + 1)] { Wyslij("QVPlugMenu.OnClick." + klucz); });
    }
    if (adres.starts_with("QVPlugMenu.RunDefEvent")) Podpowiedz(Tekst("Moduł pozwolił skopiować dokument."));
    return {};
}

TOknoHosta::TOdpowiedzi TOknoHosta::ObsluzUstawienia(const TWiadomosc& wiadomosc) const {
    // A slash in a name would lead into a subfolder that nobody creates, so it becomes an
    // underscore. Reading and writing share this rule and so meet in the same file.
    const auto plik = [this](const std::string& nazwa) { return FUstawienia / Podstaw(nazwa, {{"/", "_"}}); };
    const auto zapisz = [&](const std::string& nazwa) {
        // Flushed before the stream is tested, so that a failed write counts as well as a failed
        // opening.
        return bool(std::ofstream(plik(nazwa), std::ios::binary) << wiadomosc.Dane << std::flush);
    };
    const auto odczytaj = [&](const std::string& odpowiedz) -> TOdpowiedzi {
        // A setting never saved gets no answer at all, which differs from an answer with an empty
        // value.
        if (!std::filesystem::is_regular_file(plik(wiadomosc.Dane))) return {};
        return Odpowiedz(odpowiedz, WczytajPlik(plik(wiadomosc.Dane)));
    };

    const std::string& adres = wiadomosc.Adres;
    // When reading, the data names the setting and the address ends with the request's id; when
    // saving, the address holds the name and the data the content.
    if (const auto id = Reszta(adres, "KonfigProgramu.OdczytajParametr."))
        return odczytaj("KonfigProgramu.WartoscParam." + *id);
    if (const auto id = Reszta(adres, "UstawWspolne.WczytajUstawWspolne."))
        return odczytaj("UstawWspolne.DaneUstaw." + *id);
    if (const auto nazwa = Reszta(adres, "KonfigProgramu.ZapiszParametr.")) zapisz(*nazwa);
    // For a rest of A.7 the file is A, cut at the first dot, and the answer's address carries A.7
    // whole. Unlike the saving of a parameter above, this one reports whether it succeeded.
    if (const auto nazwaIId = Reszta(adres, "UstawWspolne.ZapiszUstawWspolne."))
        return Odpowiedz("UstawWspolne.DaneZapisano." + *nazwaIId,
            zapisz(nazwaIId->substr(0, nazwaIId->find('.'))) ? "True" : "False");
    return {};
}
