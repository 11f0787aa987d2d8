#include "gui/kit/view_mode.h"
#include "gui/controls/gradient_header.h"
#include "gui/kit/any_control.h"
#include <QComboBox>
#include <QLineEdit>
#include <QPushButton>
#include <QTabWidget>

static constexpr QStringView SlowoEdycja = u"Edycja", SlowoPodglad = u"Podgląd", SlowoEdytuj = u"Edytuj";

static bool JestKlasy(const QWidget& w, std::initializer_list<const char*> klasy) {
    return std::ranges::any_of(klasy, [&](const char* klasa) { return w.inherits(klasa); });
}

static bool JestPrzelacznik(const QWidget& w) {
    return JestKlasy(w, {"QCheckBox", "TQVRadioGroup", "QRadioButton", "QAbstractSpinBox", "TSpinButton"});
}

static bool JestWielowierszowa(const QWidget& w) { return JestKlasy(w, {"TMultiLineEdit", "TMultiLineEditWide"}); }
static bool JestWykluczona(const QWidget* w, const TWykluczone& wykluczone) {
    return std::ranges::count(wykluczone, w) > 0;
}

// The inner widgets of Qt's own controls are none.
static QList<QWidget*> Dzieci(const QWidget& w) {
    if (JestEdycja(w) || JestKlasy(w, {"QComboBox", "QAbstractSpinBox", "QAbstractItemView", "TQVRadioGroup"}))
        return {};
    QList<QWidget*> dzieci = w.findChildren<QWidget*>(Qt::FindDirectChildrenOnly);
    dzieci.removeIf([](const QWidget* dziecko) { return dziecko->isWindow(); });
    return dzieci;
}

static bool JestRamkaZNapisem(const QWidget& w) {
    return w.inherits("QGroupBox") || (w.inherits("TQVPanel") && Dzieci(w).isEmpty());
}

static QString ZamienPierwsze(QString tekst, QStringView stare, QStringView nowe) {
    const qsizetype gdzie = tekst.indexOf(stare);
    return gdzie < 0 ? tekst : tekst.replace(gdzie, stare.size(), nowe.toString());
}

static void UstawTytul(QWidget& okno, const std::optional<QString>& tytul, QStringView stare, QStringView nowe) {
    if (okno.inherits("QDialog")) okno.setWindowTitle(tytul.value_or(ZamienPierwsze(okno.windowTitle(), stare, nowe)));
}

static void PrzepnijSasiadow(QWidget& w, const QWidget* stary, QWidget* nowy) {
    TKontrolkaBazowa* kontrolka = JakoKontrolka(&w);
    for (const int nr : {sasDol, sasNastepny}) {
        if (kontrolka && stary && kontrolka->DajSasiada(nr) == stary) kontrolka->UstawSasiada(nr, nowy);
    }
}

void UstawTrybPodgladuOkna(QWidget& okno, const TWykluczone& wykluczone, const std::optional<QString>& tytul) {
    UstawTytul(okno, tytul, SlowoEdycja, SlowoPodglad);
    QWidget* ok = Komponent(okno, u"butOk"_s);
    QWidget* anuluj = Komponent(okno, u"butAnuluj"_s);
    const bool okZostaje = ok && JestWykluczona(ok, wykluczone);
    for (QWidget* w : Komponenty(okno)) {
        if (w->objectName() == u"butZamknij" || w->objectName() == u"butKoniec") continue;
        PrzelaczKontrolkeNaPodglad(*w, wykluczone, false);
        if (okZostaje) PrzepnijSasiadow(*w, ok, anuluj);
    }
    if (okZostaje || !anuluj) return;
    anuluj->setEnabled(true);
    UstawTekstKontrolki(*anuluj, u"Zamknij"_s);
    UstawWlasciwosc(*anuluj, "Cancel", true);
    if (ok) ok->hide();
}

void UstawPodgladFormy(QWidget& okno, const std::optional<QString>& tytul) { UstawTrybPodgladuOkna(okno, {}, tytul); }

void UstawTrybEdycjiOkna(QWidget& okno, const std::optional<QString>& tytul) {
    UstawTytul(okno, tytul, SlowoPodglad, SlowoEdycja);
    if (auto* naglowek = qobject_cast<TQVGradientBazowy*>(Komponent(okno, u"Naglowek"_s))) {
        naglowek->SetColor(clNavy);
        naglowek->SetEndColor(KolorKoncaNaglowka);
    }
    QWidget* ok = Komponent(okno, u"butOk"_s);
    QWidget* anuluj = Komponent(okno, u"butAnuluj"_s);
    for (QWidget* w : Komponenty(okno)) {
        if (const TKontrolkaBazowa* kontrolka = JakoKontrolka(w); kontrolka && kontrolka->Tag != 0) continue;
        PrzelaczKontrolkeNaEdycje(*w, false);
        if (ok) PrzepnijSasiadow(*w, anuluj, ok);
    }
    if (anuluj) anuluj->setEnabled(true);
}

// The style's grey is too pale for what the user has come to read.
static void WylaczCzytelnie(QWidget& w) {
    QPalette paleta = w.palette();
    paleta.setColor(QPalette::Disabled, QPalette::WindowText, clGrayText);
    paleta.setColor(QPalette::Disabled, QPalette::Text, clGrayText);
    w.setPalette(paleta);
    w.setEnabled(false);
}

// A button that opens an editor opens it for viewing instead; any other would change data.
static void PrzyciskNaPodglad(QPushButton& przycisk) {
    const QString bezSkrotu = UsunZnakiSkrotu(przycisk.text());
    if (przycisk.text().contains(SlowoEdytuj))
        przycisk.setText(ZamienPierwsze(przycisk.text(), SlowoEdytuj, SlowoPodglad));
    else if (bezSkrotu.contains(SlowoEdytuj))
        przycisk.setText(ZamienPierwsze(bezSkrotu, SlowoEdytuj, u"&Podgląd"));
    else if (bezSkrotu != SlowoPodglad)
        przycisk.setEnabled(false);
}

void PrzelaczKontrolkeNaPodglad(QWidget& w, const TWykluczone& wykluczone, bool zDziecmi) {
    constexpr TColor KoniecNaglowkaWPodgladzie{0xA0A0A0};
    if (JestWykluczona(&w, wykluczone)) return;
    auto* strony = qobject_cast<QTabWidget*>(&w);
    if (zDziecmi && !strony) {
        for (QWidget* dziecko : Dzieci(w))
            PrzelaczKontrolkeNaPodglad(*dziecko, wykluczone, true);
    }
    auto* lista = qobject_cast<QComboBox*>(&w);
    if (w.inherits("QLabel") || JestPrzelacznik(w)) {
        WylaczCzytelnie(w);
    } else if (JestEdycja(w) || lista) {
        if (lista)
            lista->setEnabled(false);
        else
            UstawTylkoDoOdczytu(w, true);
        UstawKolorTekstu(w, clGreen);
        if (lista && lista->lineEdit()) lista->lineEdit()->deselect();
        if (auto* zTowarzyszami = dynamic_cast<IKontrolkaTrybPodgladu*>(&w))
            zTowarzyszami->WejdzWTrybPodgladu(wykluczone);
    } else if (w.inherits("TQVButton")) {
        if (w.actions().isEmpty()) PrzyciskNaPodglad(static_cast<QPushButton&>(w));
    } else if (JestRamkaZNapisem(w)) {
        UstawKolorTekstu(w, DajKolorTekstu(w) == clMaroon || DajKolorTekstu(w) == clNavy ? clBlack : clGray);
    } else if (JestKlasy(w, {"TQVFormPapier", "TQVListGridFilter"})) {
        UstawWlasciwosc(w, "TrybPodgladu", true);
    } else if (w.inherits("TQVFrameBazowa")) {
        UstawTrybPodgladuOkna(w, wykluczone);
    } else if (JestWielowierszowa(w)) {
        UstawWlasciwosc(w, "TylkoPodglad", true);
        UstawKolorTekstu(w, clGreen);
    } else if (strony) {
        for (int nr = 0; nr < strony->count(); ++nr)
            PrzelaczKontrolkeNaPodglad(*strony->widget(nr), wykluczone, zDziecmi);
    } else if (auto* naglowek = qobject_cast<TQVGradientBazowy*>(&w)) {
        naglowek->SetColor(clBlack);
        naglowek->SetEndColor(KoniecNaglowkaWPodgladzie);
    }
}

void UstawPodgladKontrolki(QWidget& w) { PrzelaczKontrolkeNaPodglad(w, {}, false); }

void PrzelaczKontrolkeNaEdycje(QWidget& w, bool zDziecmi) {
    if (zDziecmi) {
        for (QWidget* dziecko : Dzieci(w))
            PrzelaczKontrolkeNaEdycje(*dziecko, true);
    }
    if (w.inherits("QLabel") || JestPrzelacznik(w)) {
        w.setEnabled(true);
    } else if (JestEdycja(w) || w.inherits("QComboBox")) {
        UstawKolorTekstu(w, clBlue);
        if (JestEdycja(w))
            UstawTylkoDoOdczytu(w, false);
        else
            w.setEnabled(true);
        if (auto* zTowarzyszami = dynamic_cast<IKontrolkaTrybPodgladu*>(&w)) zTowarzyszami->WyjdzZTrybuPodgladu();
    } else if (auto* przycisk = qobject_cast<QPushButton*>(&w)) {
        if (!w.actions().isEmpty()) return;
        if (przycisk->text().contains(SlowoPodglad))
            przycisk->setText(ZamienPierwsze(przycisk->text(), SlowoPodglad, SlowoEdytuj));
        else
            przycisk->setEnabled(true);
    } else if (JestRamkaZNapisem(w)) {
        UstawKolorTekstu(w, DajKolorTekstu(w) == clGray ? clBlack : clNavy);
    } else if (JestWielowierszowa(w)) {
        UstawWlasciwosc(w, "TylkoPodglad", false);
        UstawKolorTekstu(w, clBlue);
    } else if (w.inherits("TQVFormPapier")) {
        UstawWlasciwosc(w, "TrybPodgladu", false);
    }
}
