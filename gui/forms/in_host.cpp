#include "gui/forms/in_host.h"
#include "base/core/user_port.h"
#include "base/model/class_kernel.h"
#include "base/system/start_parameters.h"
#include "base/text/string_list.h"
#include "gui/controls/date_entry.h"
#include "gui/controls/gradient_header.h"
#include "gui/forms/messages/message_window.h"
#include "gui/forms/messages/operation_window.h"
#include "gui/forms/modeless_windows.h"
#include "gui/forms/open_save_dialogs.h"
#include "gui/forms/page_control.h"
#include "gui/forms/pickers/calculator_window.h"
#include "gui/forms/pickers/calendar_window.h"
#include "gui/forms/pickers/time_window.h"
#include "gui/kit/application.h"
#include "services/threads.h"
#include <QAbstractEventDispatcher>
#include <QApplication>
#include <QWindow>

TZdarzeniaOkien& ZdarzeniaOkien() {
    static TZdarzeniaOkien zdarzenia;
    return zdarzenia;
}

namespace {

// The texts of the port are plain: they quote errors and the names of files.
class TPortOkien : public TPortUzytkownika {
public:
    void PokazKomunikat(const QString& tytul, const QString& tekst, TRodzajKomunikatu rodzaj) override {
        static constexpr std::pair<TMsgDlgType, TTypKomunikatu> typy[] = {
            {mtInformation, tkInformacja}, {mtWarning, tkOstrzezenie}, {mtError, tkBlad}};
        if (!MoznaPokazac()) return TPortUzytkownika::PokazKomunikat(tytul, tekst, rodzaj);
        PokazOknoKomunikatu(typy[rodzaj].second, Dane(tytul, tekst, typy[rodzaj].first));
    }

    TOdpowiedz ZadajPytanie(const QString& tytul, const QString& pytanie, const std::vector<TOdpowiedz>& mozliwe,
        TOdpowiedz domyslna) override {
        if (!MoznaPokazac()) return domyslna;
        return Zapytaj(Dane(tytul, pytanie, mtConfirmation), mozliwe, domyslna);
    }

    TOdpowiedz ZadajPytanieZObjasnieniem(const QString& pytanie, const QString& objasnienie,
        const std::vector<TOdpowiedz>& mozliwe, TOdpowiedz domyslna) override {
        if (!MoznaPokazac()) return domyslna;
        return Zapytaj({.Komunikat = pytanie, .Podpowiedz = objasnienie}, mozliwe, domyslna);
    }

    std::optional<QString> ZapytajOTekst(
        const QString& tytul, const QString& pytanie, const QString& propozycja) override {
        return MoznaPokazac() ? PokazOknoTekstu(tytul, pytanie, propozycja) : std::nullopt;
    }

    // Not a posted Quit event: Qt drops that as soon as a modal window opens.
    void ZakonczSesje() override {
        if (QCoreApplication::instance())
            QMetaObject::invokeMethod(QCoreApplication::instance(), &QCoreApplication::quit, Qt::QueuedConnection);
    }

    void PokazPostep(const QString& tytul) override { RozpocznijOperacje(tytul); }
    void ZmienTekstPostepu(const QString& tekst) override { UstawOpisOperacji(tekst.isEmpty() ? u" "_s : tekst); }
    void ZmienProcentPostepu(int procent) override { UstawPostepOperacji(procent); }
    bool PrzerwanoPostep() override { return CzyPrzerwanoOperacje(); }
    void UkryjPostep() override { ZakonczOperacje(); }

    void UdostepnijOkno(bool dostepne) override {
        if (!JestAplikacjaOkien()) return;
        if (!dostepne) {
            QWidget* okno = QApplication::activeWindow();
            FWylaczone.push_back({okno && okno->isEnabled() ? okno : nullptr, QApplication::focusWidget()});
            if (okno) okno->setEnabled(false);
        } else if (!FWylaczone.empty()) {
            const TWylaczone ostatnie = FWylaczone.back();
            FWylaczone.pop_back();
            if (ostatnie.Okno) ostatnie.Okno->setEnabled(true);
            if (ostatnie.Fokus) ostatnie.Fokus->setFocus();
        }
    }
    void PrzetworzKomunikaty() override { OdswiezOknaWTrakciePracy(); }

private:
    struct TWylaczone {
        QPointer<QWidget> Okno, Fokus;
    };

    static bool MoznaPokazac() { return !CzyTrybCichy() && ZapewnijAplikacje(); }
    static TDaneKomunikatu Dane(const QString& tytul, const QString& tekst, TMsgDlgType typ) {
        TDaneKomunikatu dane = RozbierzKomunikat(TekstDoslowny(tekst), typ);
        if (!tytul.isEmpty()) dane.Naglowek = tytul;
        return dane;
    }

    static TOdpowiedz Zapytaj(TDaneKomunikatu dane, const std::vector<TOdpowiedz>& mozliwe, TOdpowiedz domyslna) {
        dane.Przyciski.clear();
        for (const TMsgDlgBtn przycisk : {mbYes, mbYesToAll, mbNo, mbOK, mbCancel}) {
            const auto odpowiedz = TOdpowiedz(WynikPrzycisku(przycisk));
            if (std::ranges::count(mozliwe, odpowiedz)) dane.Przyciski.push_back(przycisk);
            if (odpowiedz == domyslna) dane.Domyslny = przycisk;
        }
        const auto odpowiedz = TOdpowiedz(KomunikatPytanie(dane));
        return std::ranges::count(mozliwe, odpowiedz) ? odpowiedz : domyslna;
    }

    std::vector<TWylaczone> FWylaczone;
};

TPortOkien& PortOkien() {
    static TPortOkien& port = *new TPortOkien;  // never freed: a thread of the host may still be inside
    return port;
}

bool NaszeOkno(const QWidget* okno) { return okno && okno->inherits("TQVFormBazowe"); }

// Ties the plug-in to the application's loop, from the first need of a window to the end of either.
class TLacznik : public QObject {
public:
    TLacznik() : QObject(qApp) {
        qApp->installEventFilter(this);
        connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::aboutToBlock, this,
            &TLacznik::Bezczynnosc);
        connect(qApp, &QGuiApplication::focusWindowChanged, this, [](const QWindow* okno) {
            if (okno && NaszeOkno(QWidget::find(okno->winId())) && ZdarzeniaOkien().OnZmianaAktOkna)
                WykonajWOknie(ZdarzeniaOkien().OnZmianaAktOkna);
        });
        UstawBudzenieWatkuGlownego([this] { Obudz(); });
        Obudz();
    }
    ~TLacznik() override { UstawBudzenieWatkuGlownego({}); }

private:
    void Obudz() { QMetaObject::invokeMethod(this, &TLacznik::WykonajWywolania, Qt::QueuedConnection); }

    // In the middle of a long work only those run for which a thread is waiting.
    void WykonajWywolania() {
        constexpr int PonowienieMs = 100;
        if (TrwaOdswiezanieOkien()) FPonowienie.StartRaz(PonowienieMs);
        WykonajWOknie([] { CheckSynchronize(TrwaOdswiezanieOkien() ? kwOczekiwane : kwWszystkie); });
    }

    void Bezczynnosc() {
        if (!ZdarzeniaOkien().OnBezczynnosc || !NaszeOkno(QApplication::activeModalWidget())) return;
        static bool trwa = false;  // the host may show a window of its own meanwhile
        if (std::exchange(trwa, true)) return;
        WykonajMimoBledow(u"Bezczynność okien", [] {
            if (!ZdarzeniaOkien().OnBezczynnosc()) QAbstractEventDispatcher::instance()->wakeUp();
        });
        trwa = false;
    }

    // A key comes once to its window of the system, and then to a control and each of its parents.
    bool eventFilter(QObject* obiekt, QEvent* e) override {
        if (e->type() != QEvent::KeyPress || !obiekt->isWindowType() || !ZdarzeniaOkien().OnKlawisz) return false;
        if (!NaszeOkno(QApplication::activeWindow()) || TrwaOdswiezanieOkien()) return false;
        const auto& klawisz = static_cast<QKeyEvent&>(*e);
        bool zuzyty = false;
        WykonajWOknie([&] { zuzyty = ZdarzeniaOkien().OnKlawisz(klawisz.key(), klawisz.modifiers()); });
        return zuzyty;
    }

    TTimer FPonowienie{[this] { Obudz(); }};
};

QPointer<TLacznik>& Lacznik() {
    static QPointer<TLacznik> lacznik;
    return lacznik;
}

}  // namespace

bool PokazListeBledow(
    const QString& tytul, const QString& naglowek, const QString& tresc, const QString& szczegoly, bool pytaj) {
    TDaneKomunikatu dane{
        .Naglowek = tytul, .Komunikat = naglowek, .Podpowiedz = TekstDoslowny(tresc), .Szczegoly = szczegoly};
    if (pytaj) dane.Przyciski = {mbYes, dane.Domyslny = mbNo};
    return KomunikatInfo(dane) == mrYes;
}

QMargins DajRamkeOkna() {
    if (!JestAplikacjaOkien()) return {};
    for (const QWindow* okno : QGuiApplication::topLevelWindows())
        if (okno->isVisible() && !okno->frameMargins().isNull()) return okno->frameMargins();
    return {};
}

bool InicjujOkna() {
    JadroKlas().RejestrujKlasy({&TOperacja::KlasaStat(), &TListaOperacji::KlasaStat(), &TFormatZapisu::KlasaStat(),
        &TListaFormatowZapisu::KlasaStat(), &TDaneZapisu::KlasaStat()});
    const TPortUzytkownika& port = PortUzytkownika();
    const bool wolny = typeid(port) == typeid(TPortUzytkownika);
    if (wolny) UstawPortUzytkownika(&PortOkien());
    NaglowekZawszeAktywny = JestParametrProgramu(u"v");
    TloNaglowkaDomyslne = NaglowekZawszeAktywny ? ttGradient : ttSzklo;
    ZarejestrujOknoKomunikatu();
    KlasaOknaZapisu() = [] { return std::unique_ptr<TSaveDialog>(std::make_unique<TQVSaveDialog>()); };
    ObslugaKalendarza() = &TOknoKalendarza::Wybierz;
    ObslugaGodzMin() = &TfrmEdycjaGodzMin::Edytuj;
    GdyJestAplikacja = [] {
        if (!Lacznik()) Lacznik() = new TLacznik;
    };
    if (JestAplikacjaOkien()) ZapewnijAplikacje();
    return wolny;
}

void ZamknijOknaProgramu() {
    if (!JestAplikacjaOkien()) return;
    ZakonczWszystkieOperacje();
    ZamknijKalkulator();
    TObslugaOkienNiemodalnych::ZamknijOkna();
    // Closed windows wait for Qt's loop to free them, and by then the services that they hold would be gone.
    const QWidgetList okna = QApplication::topLevelWidgets();
    for (const auto& okno : QList<QPointer<QWidget>>(okna.begin(), okna.end())) {
        if (NaszeOkno(okno)) QApplication::sendPostedEvents(okno, QEvent::DeferredDelete);
    }
}

void ZakonczOkna() {
    ZamknijOknaProgramu();
    GdyJestAplikacja = nullptr;
    ZdarzeniaOkien() = {};
    UstawBudzenieWatkuGlownego({});
    if (JestAplikacjaOkien()) {
        delete Lacznik().data();
    } else if (TLacznik* lacznik = std::exchange(Lacznik(), nullptr)) {
        lacznik->deleteLater();
    }
    if (&PortUzytkownika() == &PortOkien()) UstawPortUzytkownika(nullptr);
    WyrejestrujOknoKomunikatu();
    KlasaOknaZapisu() = {};
    ObslugaKalendarza() = {};
    ObslugaGodzMin() = {};
    KonfiguracjaOkien().Clear();
    KonfiguracjeZakladek().Clear();
}
