#include "gui/kit/dialogs.h"
#include "base/core/user_port.h"
#include "base/system/start_parameters.h"
#include "base/text/text_queries.h"
#include "export/reports/printers.h"
#include "gui/kit/application.h"
#include "gui/kit/desktop.h"
#include "gui/kit/layout.h"
#include "gui/kit/owner_window.h"
#include "gui/kit/window_palette.h"
#include "services/work_mode.h"
#include <QApplication>
#include <QCheckBox>
#include <QCommandLinkButton>
#include <QDialogButtonBox>
#include <QInputDialog>
#include <QMessageBox>
#include <QScopeGuard>

TObslugaKomunikatu& ObslugaKomunikatu() {
    static TObslugaKomunikatu obsluga;
    return obsluga;
}

TObslugaPytania& ObslugaPytania() {
    static TObslugaPytania obsluga;
    return obsluga;
}

static std::atomic<bool> WlaczonoTrybCichy = false;

namespace {

struct TOpisPrzycisku {
    TModalResult Wynik = {};
    QStringView Napis;
};

}  // namespace

// In the order of TMsgDlgBtn.
static constexpr TOpisPrzycisku Przyciski[] = {{mrYes, u"&Tak"}, {mrNo, u"&Nie"}, {mrOk, u"&OK"}, {mrCancel, u"Anuluj"},
    {mrAbort, u"&Przerwij"}, {mrRetry, u"P&onów"}, {mrIgnore, u"&Ignoruj"}, {mrAll, u"&Wszystkie"},
    {mrNoToAll, u"Ni&e dla wszystkich"}, {mrYesToAll, u"T&ak dla wszystkich"}, {mrNone, u"Po&moc"},
    {mrNone, u"&Zamknij"}};

TModalResult WynikPrzycisku(TMsgDlgBtn przycisk) { return Przyciski[przycisk].Wynik; }

bool CzyTrybCichy() { return WlaczonoTrybCichy || TrybPracyAplikacji() == TrybCichy || JestTrybUslugi(); }
void UstawTrybCichy(bool cichy) { WlaczonoTrybCichy = cichy; }

// ---- Messages and questions

static QString TytulKomunikatu(TMsgDlgType typ) {
    static constexpr QStringView tytuly[] = {u"Ostrzeżenie", u"Błąd", u"Informacja", u"Potwierdzenie", u"Komunikat"};
    return tytuly[typ].toString();
}

// `domyslny` is also the answer where nothing can be shown.
static int PokazZwykleOkno(const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski, TMsgDlgBtn domyslny) {
    if (CzyTrybCichy()) return WynikPrzycisku(domyslny);
    if (!ZapewnijAplikacje()) {
        const TRodzajKomunikatu rodzaj = typ == mtError ? rkBlad : typ == mtWarning ? rkOstrzezenie : rkInformacja;
        TPortUzytkownika().PokazKomunikat(TytulKomunikatu(typ), tekst, rodzaj);
        return WynikPrzycisku(domyslny);
    }
    static constexpr QMessageBox::Icon ikony[] = {QMessageBox::Warning, QMessageBox::Critical, QMessageBox::Information,
        QMessageBox::Question, QMessageBox::NoIcon};
    QMessageBox okno(ikony[typ], TytulKomunikatu(typ), ZKoncamiLiniiQt(tekst));
    okno.setTextFormat(Qt::PlainText);
    for (int nr = mbYes; nr <= mbClose; ++nr) {
        if (!przyciski.Ma(TMsgDlgBtn(nr))) continue;
        QPushButton* przycisk = okno.addButton(Przyciski[nr].Napis.toString(), QMessageBox::ActionRole);
        if (nr == domyslny) okno.setDefaultButton(przycisk);
        if (nr == mbNo || nr == mbCancel || nr == mbClose) okno.setEscapeButton(przycisk);
        if (Przyciski[nr].Wynik != mrNone) przycisk->setProperty("ModalResult", int(Przyciski[nr].Wynik));
    }
    CzekajNaZwolnienieEnter();
    const auto poZamknieciu = qScopeGuard(CzekajNaZwolnienieEnter);
    PrzypnijDoWlasciciela(okno);
    UstawPaleteOkna(okno);
    okno.exec();
    const QVariant wynik = okno.clickedButton() ? okno.clickedButton()->property("ModalResult") : QVariant();
    return wynik.isValid() ? wynik.toInt() : mrCancel;
}

int PokazKomunikat(const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski, int kontekstPomocy) {
    if (ObslugaKomunikatu()) return ObslugaKomunikatu()(tekst, typ, przyciski, kontekstPomocy);
    return PokazZwykleOkno(tekst, typ, przyciski, przyciski.Ma(mbOK) ? mbOK : przyciski.Ma(mbYes) ? mbYes : mbCancel);
}

int PokazKomunikatTyp(const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski) {
    return PokazKomunikat(tekst, typ, przyciski, 0);
}
int PokazKomunikatOK(const QString& tekst, TMsgDlgType typ) { return PokazKomunikatTyp(tekst, typ, {mbOK}); }
int PokazKomunikatFmt(QStringView wzor, TStale dane, TMsgDlgType typ) {
    return PokazKomunikatOK(Format(wzor, dane), typ);
}

int PokazKomunikatFmtZPrzyciskami(
    QStringView wzor, TStale dane, TMsgDlgType typ, TMsgDlgButtons przyciski, int kontekstPomocy) {
    return PokazKomunikat(Format(wzor, dane), typ, przyciski, kontekstPomocy);
}

int PokazPytanie(
    const QString& tekst, TMsgDlgType typ, TMsgDlgButtons przyciski, int kontekstPomocy, TMsgDlgBtn domyslny) {
    if (ObslugaPytania()) return ObslugaPytania()(tekst, typ, przyciski, kontekstPomocy, domyslny);
    return PokazZwykleOkno(tekst, typ, przyciski, domyslny);
}

int PokazPytanieFmt(
    QStringView wzor, TStale dane, TMsgDlgType typ, TMsgDlgButtons przyciski, int kontekstPomocy, TMsgDlgBtn domyslny) {
    return PokazPytanie(Format(wzor, dane), typ, przyciski, kontekstPomocy, domyslny);
}

// ---- Prompts

bool ZapytajOTekst(const QString& tytul, const QString& pytanie, QString& tekst) {
    const std::optional<QString> wpisany = PortUzytkownika().ZapytajOTekst(tytul, pytanie, tekst);
    if (wpisany) tekst = *wpisany;
    return wpisany.has_value();
}

QString PobierzTekst(const QString& tytul, const QString& pytanie, const QString& domyslny) {
    return PortUzytkownika().ZapytajOTekst(tytul, pytanie, domyslny).value_or(domyslny);
}

std::optional<QString> PokazOknoTekstu(const QString& tytul, const QString& pytanie, const QString& propozycja) {
    if (!ZapewnijAplikacje()) return {};
    QInputDialog okno;
    okno.setWindowTitle(tytul);
    okno.setLabelText(ZKoncamiLiniiQt(pytanie));
    okno.setTextValue(propozycja);
    constexpr int PrzyciskiRamki = 160;  // beside the title
    auto* napis = okno.findChild<QLabel*>();
    napis->setTextFormat(Qt::PlainText);
    // The layout overrides a minimum width of the window.
    napis->setMinimumWidth(okno.fontMetrics().horizontalAdvance(tytul) + PrzyciskiRamki);
    PrzypnijDoWlasciciela(okno);
    UstawPaleteOkna(okno);
    return okno.exec() == QDialog::Accepted ? std::optional(okno.textValue()) : std::nullopt;
}

int PokazWyborPolecenia(const QString& naglowek, const QString& tytul, const QString& tekst, const QString& rozwiniecie,
    const QStringList& napisy, const std::vector<int>& wyniki) {
    bool weryfikacja = false;
    return PokazDialogZadania(naglowek, tytul, tekst, rozwiniecie, {}, napisy, wyniki, weryfikacja);
}

static QLabel* DodajAkapit(QDialog& okno, const QString& nazwa, const QString& tekst) {
    QLabel* akapit = Napis(ZKoncamiLiniiQt(tekst));
    akapit->setObjectName(nazwa);
    akapit->setWordWrap(true);
    okno.layout()->addWidget(akapit);
    if (tekst.isEmpty()) akapit->hide();
    return akapit;
}

static void DodajPolecenia(QDialog& okno, const QStringList& napisy, const std::vector<int>& wyniki) {
    bool pierwsze = true;
    for (qsizetype nr = 0; nr < napisy.size(); ++nr) {
        if (JestPusty(napisy[nr])) continue;
        auto* polecenie = new QCommandLinkButton(
            napisy[nr].section(u'\r', 0, 0), ZKoncamiLiniiQt(napisy[nr].section(u'\r', 1)).trimmed());
        okno.layout()->addWidget(polecenie);
        QObject::connect(polecenie, &QPushButton::clicked, &okno, [&okno, wynik = wyniki[nr]] { okno.done(wynik); });
        if (!std::exchange(pierwsze, false)) continue;
        polecenie->setDefault(true);
        polecenie->setFocus();
    }
}

int PokazDialogZadania(const QString& naglowek, const QString& tytul, const QString& tekst, const QString& rozwiniecie,
    const QString& tekstWeryfikacji, const QStringList& napisy, const std::vector<int>& wyniki, bool& weryfikacja) {
    constexpr int SzerokoscOkna = 440;
    if (std::ssize(wyniki) < napisy.size()) throw ERangeError(u"PokazDialogZadania: mniej wyników niż przycisków"_s);
    if (!ZapewnijAplikacje()) return mrCancel;

    QDialog okno;
    okno.setWindowTitle(naglowek);
    auto* uklad = new QVBoxLayout(&okno);
    uklad->setSizeConstraint(QLayout::SetFixedSize);
    uklad->addStrut(SzerokoscOkna);
    QLabel* labTytul = DodajAkapit(okno, u"labTytul"_s, tytul);
    QFont czcionka = labTytul->font();
    czcionka.setBold(true);
    labTytul->setFont(czcionka);
    UstawKolorTekstu(*labTytul, clNavy);
    DodajAkapit(okno, u"labTekst"_s, tekst);
    QLabel* labRozwiniecie = DodajAkapit(okno, u"labRozwiniecie"_s, rozwiniecie);
    labRozwiniecie->hide();
    DodajPolecenia(okno, napisy, wyniki);

    auto* szczegoly = Nowa<QPushButton>(u"butSzczegoly"_s, u"&Szczegóły"_s);
    auto* chbWeryfikacja = Nowa<QCheckBox>(u"chbWeryfikacja"_s, tekstWeryfikacji);
    auto* anuluj = Nowa<QPushButton>(u"butAnuluj"_s, u"Anuluj"_s);
    uklad->addLayout(Wiersz({szczegoly, chbWeryfikacja, {}, anuluj}));
    szczegoly->setCheckable(true);
    szczegoly->setHidden(rozwiniecie.isEmpty());
    chbWeryfikacja->setChecked(weryfikacja);
    chbWeryfikacja->setHidden(tekstWeryfikacji.isEmpty());
    QObject::connect(szczegoly, &QPushButton::toggled, labRozwiniecie, &QWidget::setVisible);
    QObject::connect(anuluj, &QPushButton::clicked, &okno, &QDialog::reject);

    PrzypnijDoWlasciciela(okno);
    UstawPaleteOkna(okno);
    const int wynik = okno.exec();
    if (wynik == mrNone) return mrCancel;
    weryfikacja = chbWeryfikacja->isChecked();
    return wynik;
}

// ---- Printers

bool SprawdzBladDrukarki(const Exception& blad) {
    if (blad.Message == BladBrakuDrukarki) {
        PokazKomunikatOK(u"W systemie nie wybrano domyślnej drukarki.\rProszę wejdź w Start->Ustawienia->Drukarki,\r"
                         u"wybierz domyślną drukarkę i spróbuj ponownie."_s,
            mtInformation);
        return true;
    }
    if (!blad.Message.contains(u"List index out of bounds")) return false;
    PokazKomunikatOK(
        u"Jedna z zainstalowanych drukarek jest niedostępna.\rSprawdź konfigurację drukarek w systemie Windows.\r"
        u"Po poprawnym skonfigurowaniu drukarek zrestartuj program."_s,
        mtInformation);
    return true;
}

// ---- Keyboard

void CzekajNaZwolnienieKlawisza(int klawisz) {
    if (JestAplikacjaOkien()) PominPowtorzenia(klawisz);
}

void CzekajNaZwolnienieEnter() { CzekajNaZwolnienieKlawisza(Qt::Key_Return); }
bool CzyShiftWcisniety() { return Pulpit().Modyfikatory().testFlag(Qt::ShiftModifier); }
bool CzyCtrlWcisniety() { return Pulpit().Modyfikatory().testFlag(Qt::ControlModifier); }
bool CzyShiftICtrlWcisniete() { return CzyShiftWcisniety() && CzyCtrlWcisniety(); }
