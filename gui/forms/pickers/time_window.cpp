#include "gui/forms/pickers/time_window.h"
#include "gui/controls/plain.h"
#include "gui/forms/caption_bar.h"
#include "gui/kit/application.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include <QToolButton>

constexpr int WWierszu = 12, Godzin = 24, Minut = 60, KrokMinut = 5;
constexpr int MarginesCzasu = 18, GoraNapisuGodzin = 46, WysokoscNapisu = 13, MarginesKolumny = 8;
constexpr int NajmniejszaSzer = 500, PoczatkowaSzer = 560, NajwiekszaSzer = 750;
constexpr QSize RozmiarPrzyciskuCzasu(80, 25);

// The user's choices, for as long as the library is loaded.
static bool WyborMinutyZamyka = false, WszystkieMinuty = false;

TUkladGodzMin::TUkladGodzMin(int szerokosc) {
    const int jednostka = (szerokosc - 2 * MarginesCzasu - RozmiarPrzyciskuCzasu.width()) / WWierszu;
    Rozm = jednostka * 10 / 12;
    Odstep = jednostka - Rozm;
}

QRect TUkladGodzMin::Godzina(int godzina) const {
    const QPoint pierwsza(MarginesCzasu, GoraNapisuGodzin + WysokoscNapisu + 2 * Odstep);
    return {pierwsza + QPoint(godzina % WWierszu, godzina / WWierszu) * (Rozm + Odstep), QSize(Rozm, Rozm)};
}

int TUkladGodzMin::GoraNapisuMinut() const { return Godzina(WWierszu).y() + Rozm + 2 * Odstep; }

QRect TUkladGodzMin::Minuta(int minuta) const {
    const int wiersz = minuta % KrokMinut;
    const QPoint pierwsza(MarginesCzasu, GoraNapisuMinut() + WysokoscNapisu + (wiersz > 0 ? 3 : 2) * Odstep);
    return {pierwsza + QPoint(minuta / KrokMinut, wiersz) * (Rozm + Odstep), QSize(Rozm, Rozm)};
}

int TUkladGodzMin::Wysokosc(bool wszystkieMinuty) const {
    return Minuta(wszystkieMinuty ? KrokMinut - 1 : 0).y() + Rozm + MarginesCzasu;
}

template<class T> T* TfrmEdycjaGodzMin::Dodaj(const QString& nazwa, const QString& napis) {
    auto* w = new T(this);
    w->setObjectName(nazwa);
    w->setText(napis);
    return w;
}

TfrmEdycjaGodzMin::TfrmEdycjaGodzMin() : TQVForm(u"frmEdycjaGodzMin"_s, u"Edycja godziny"_s) {
    Position = poOwnerFormCenter;
    DodajNaglowek(u"Wybierz godzinę: "_s);
    labGodziny = Dodaj<QLabel>(u"labGodziny"_s, u"Godziny:"_s);
    labMinuty = Dodaj<QLabel>(u"labMinuty"_s, u"Minuty:"_s);
    for (QLabel* napis : {labGodziny, labMinuty}) {
        napis->setFont(Czcionka(u"Tahoma"_s, -11, fsBold));
        UstawKolorTekstu(*napis, clNavy);
    }
    labGodzCien = Dodaj<QLabel>(u"labGodzCien"_s, {});
    labGodzina = Dodaj<QLabel>(u"labGodzina"_s, {});
    for (QLabel* napis : {labGodzCien, labGodzina}) {
        napis->setFont(Czcionka(u"Arial"_s, -29, fsBold | fsItalic));
        napis->setAttribute(Qt::WA_TransparentForMouseEvents);
        UstawKolorTekstu(*napis, napis == labGodzina ? clYellow : clBlack);
    }
    FKolumna = {Dodaj<TQVButton>(u"butOk"_s, u"&OK"_s), Dodaj<TQVButton>(u"butAnuluj"_s, u"Anuluj"_s),
        Dodaj<TQVButton>(u"butBiezaca"_s, u"&Bieżąca"_s), Dodaj<TQVButton>(u"butZeruj"_s, u"&Zeruj"_s)};
    chbWyborMinutyZamyka = Dodaj<TQVCheckBox>(
        u"chbWyborMinutyZamyka"_s, u"z&amknij okno po wyborze minuty lub kliknięciu \"Bieżąca\", \"Zeruj\" "_s);
    butWiecej = Dodaj<TQVBitBtn>(u"butWiecej"_s, u"W&ięcej"_s);
    butMniej = Dodaj<TQVBitBtn>(u"butMniej"_s, u"Mn&iej"_s);
    DodajPrzyciski(FPrzyciskiGodz, Godzin, u"sbtGodz"_s, FWybranaGodz);
    DodajPrzyciski(FPrzyciskiMin, Minut, u"sbtMin"_s, FWybranaMin);

    FKolumna[1]->ModalResult = mrCancel;
    FKolumna[1]->Cancel = true;
    TQVButton* poprzedni = nullptr;
    for (TQVButton* przycisk : {FKolumna[0], FKolumna[1], FKolumna[2], FKolumna[3], butWiecej, butMniej}) {
        przycisk->UstawSasiada(sasGora, std::exchange(poprzedni, przycisk));
        przycisk->UstawSasiada(sasLewo, chbWyborMinutyZamyka);
    }
    connect(FKolumna[0], &QPushButton::clicked, this, &TfrmEdycjaGodzMin::Zatwierdz);
    connect(FKolumna[2], &QPushButton::clicked, this, [this] { UstawIZakoncz(Now(), true); });
    connect(FKolumna[3], &QPushButton::clicked, this, [this] { UstawIZakoncz({}, false); });
    for (TQVButton* przycisk : {butWiecej, butMniej}) {
        connect(przycisk, &QPushButton::clicked, this, [this] {
            WszystkieMinuty = !WszystkieMinuty;
            Rozmiesc();
            (WszystkieMinuty ? butMniej : butWiecej)->setFocus();
        });
    }
    setWindowFlag(Qt::WindowMaximizeButtonHint, false);
    setMinimumWidth(NajmniejszaSzer);
    setMaximumWidth(NajwiekszaSzer);
    resize(PoczatkowaSzer, height());
    RozpakujDane({}, false);
}

void TfrmEdycjaGodzMin::DodajPrzyciski(
    std::vector<QToolButton*>& przyciski, int ile, const QString& nazwa, int& wybrany) {
    for (int nr = 0; nr < ile; ++nr) {
        const QString napis = u"%1"_s.arg(nr, 2, 10, QChar(u'0'));
        auto* przycisk = przyciski.emplace_back(Dodaj<QToolButton>(nazwa + napis, napis));
        przycisk->setCheckable(true);
        przycisk->setFocusPolicy(Qt::NoFocus);
        connect(przycisk, &QToolButton::clicked, this, [this, nr, &wybrany](bool wcisniety) {
            wybrany = wcisniety ? nr : -1;
            PokazWybor();
            if (&wybrany == &FWybranaMin && wcisniety && FWybranaGodz >= 0 && chbWyborMinutyZamyka->isChecked())
                Zatwierdz();
        });
    }
}

void TfrmEdycjaGodzMin::Rozmiesc() {
    const TUkladGodzMin uklad(width());
    setFixedHeight(uklad.Wysokosc(WszystkieMinuty));
    TQVNaglowek& naglowek = *DajNaglowek();
    naglowek.setGeometry(0, 0, width(), naglowek.WysokoscNapisu());
    const QRect czas(naglowek.SzerNapisu() + MarginesCzasu, 0, width() / 3, naglowek.height());
    labGodzina->setGeometry(czas);
    labGodzCien->setGeometry(czas.translated(1, 1));
    labGodziny->setGeometry({QPoint(MarginesCzasu, GoraNapisuGodzin), labGodziny->sizeHint()});
    labMinuty->setGeometry({QPoint(MarginesCzasu, uklad.GoraNapisuMinut()), labMinuty->sizeHint()});
    for (int nr = 0; nr < Godzin; ++nr)
        FPrzyciskiGodz[nr]->setGeometry(uklad.Godzina(nr));
    for (int nr = 0; nr < Minut; ++nr) {
        FPrzyciskiMin[nr]->setGeometry(uklad.Minuta(nr));
        FPrzyciskiMin[nr]->setVisible(WszystkieMinuty || nr % KrokMinut == 0);
    }

    const int x = width() - RozmiarPrzyciskuCzasu.width() - MarginesKolumny,
              goraWiecej = uklad.Minuta(0).bottom() + 1 - RozmiarPrzyciskuCzasu.height();
    for (TQVButton* przycisk : {butWiecej, butMniej}) {
        przycisk->setGeometry({QPoint(x, goraWiecej), RozmiarPrzyciskuCzasu});
        przycisk->setVisible((przycisk == butMniej) == WszystkieMinuty);
    }
    const int przerwa = std::min((goraWiecej - GoraNapisuGodzin - 4 * RozmiarPrzyciskuCzasu.height()) / 4, 6);
    for (int nr = 0; nr < std::ssize(FKolumna); ++nr)
        FKolumna[nr]->setGeometry(
            {QPoint(x, GoraNapisuGodzin + nr * (RozmiarPrzyciskuCzasu.height() + przerwa)), RozmiarPrzyciskuCzasu});

    // In a narrow window its long caption gets a smaller font.
    const int lewa = labMinuty->geometry().right() + MarginesKolumny;
    for (int piksele = 11; piksele >= 9; --piksele) {
        chbWyborMinutyZamyka->setFont(Czcionka(u"Tahoma"_s, piksele));
        if (chbWyborMinutyZamyka->sizeHint().width() <= x - lewa) break;
    }
    chbWyborMinutyZamyka->setGeometry(lewa, labMinuty->y() - 2, x - lewa, WysokoscNapisu + 4);
    PokazWybor();
}

void TfrmEdycjaGodzMin::PokazWybor() {
    const int wysokosc = TUkladGodzMin(width()).WysokoscCzcionki();
    const auto pokaz = [&](const std::vector<QToolButton*>& przyciski, int wybrany) {
        for (int nr = 0; nr < std::ssize(przyciski); ++nr) {
            przyciski[nr]->setChecked(nr == wybrany);
            przyciski[nr]->setFont(Czcionka(u"Arial"_s, wysokosc, nr == wybrany ? fsBold : 0));
        }
        return wybrany < 0 ? u"??"_s : przyciski[wybrany]->text();
    };
    labGodzina->setText(pokaz(FPrzyciskiGodz, FWybranaGodz) + u':' + pokaz(FPrzyciskiMin, FWybranaMin) + u' ');
    labGodzCien->setText(labGodzina->text());
}

void TfrmEdycjaGodzMin::RozpakujDane(TDateTime godzMin, bool maWartosc) {
    const auto [godzina, minuta, sekunda, milisekunda] = DecodeTime(godzMin);
    FWybranaGodz = maWartosc ? godzina : -1;
    FWybranaMin = maWartosc ? minuta : -1;
    if (maWartosc && minuta % KrokMinut != 0) WszystkieMinuty = true;
    Rozmiesc();
}

void TfrmEdycjaGodzMin::SpakujDane(TDateTime& godzMin, bool& maWartosc) const {
    maWartosc = FWybranaGodz >= 0 && FWybranaMin >= 0;
    godzMin = maWartosc ? EncodeTime(FWybranaGodz, FWybranaMin, 0) : TDateTime();
}

void TfrmEdycjaGodzMin::UstawIZakoncz(TDateTime godzMin, bool maWartosc) {
    RozpakujDane(godzMin, maWartosc);
    if (chbWyborMinutyZamyka->isChecked()) done(mrOk);
}

void TfrmEdycjaGodzMin::Zatwierdz() {
    if (FWybranaGodz >= 0 && FWybranaMin >= 0) return done(mrOk);
    PokazKomunikatOK(FWybranaGodz < 0 ? u"Wybierz godzinę."_s : u"Wybierz minutę."_s, mtInformation);
}

void TfrmEdycjaGodzMin::DoShow() {
    chbWyborMinutyZamyka->setChecked(WyborMinutyZamyka);
    TQVForm::DoShow();
}

void TfrmEdycjaGodzMin::DoClose(TCloseAction& akcja) {
    WyborMinutyZamyka = chbWyborMinutyZamyka->isChecked();
    TQVForm::DoClose(akcja);
}

bool TfrmEdycjaGodzMin::Edytuj(TDateTime& godzMin, bool& maWartosc) {
    if (!ZapewnijAplikacje()) return false;
    TfrmEdycjaGodzMin okno;
    okno.RozpakujDane(godzMin, maWartosc);
    if (okno.ShowModal() != mrOk) return false;
    okno.SpakujDane(godzMin, maWartosc);
    return true;
}
