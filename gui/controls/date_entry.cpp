#include "gui/controls/date_entry.h"
#include "base/core/date_text.h"
#include "base/text/text_queries.h"
#include "gui/controls/validation/field_checks.h"
#include "gui/controls/validation/key_filters.h"
#include "gui/kit/any_control.h"
#include "gui/kit/control.h"

TObslugaKalendarza& ObslugaKalendarza() {
    static TObslugaKalendarza obsluga;
    return obsluga;
}

TObslugaGodzMin& ObslugaGodzMin() {
    static TObslugaGodzMin obsluga;
    return obsluga;
}

bool WybierzDateZKalendarza(TDateTime& data, const QString& tytul, TDateTime minData, TDateTime maxData) {
    return ObslugaKalendarza() && ObslugaKalendarza()(data, tytul, minData, maxData);
}

bool EdytujGodzMin(TDateTime& czas, bool& maWartosc) { return ObslugaGodzMin() && ObslugaGodzMin()(czas, maWartosc); }

TDateTime DataZTekstuLubDzis(QStringView tekst) {
    return OdczytajChwile(tdData, tekst.toString()).value_or(Now().Data());
}

TDateTime DataCzasZTekstuLubTeraz(QStringView tekst) {
    return (JestPusty(tekst) ? std::nullopt : TryStrToDateTime(tekst, UstawieniaUzytkownika())).value_or(Now());
}

bool WybierzDateDoTekstu(QString& tekst, const QString& tytul, TDateTime minData, TDateTime maxData) {
    TDateTime data = DataZTekstuLubDzis(tekst);
    if (!WybierzDateZKalendarza(data, tytul, minData, maxData)) return false;
    tekst = DateToStr(data, UstawieniaUzytkownika());
    return true;
}

// "12:34:__" is 12:34: what is free at the end of a mask need not be typed.
static QString BezPustegoKonca(QString czas) {
    czas.replace(u'_', u' ');
    while (czas.endsWith(u' ') || czas.endsWith(UstawieniaUzytkownika().TimeSeparator))
        czas.chop(1);
    return czas;
}

bool WybierzDateCzasDoTekstu(QString& tekst, const QString& tytul, TDateTime minData, TDateTime maxData) {
    const auto [dzien, godzina] = PodzielChwile(tekst);
    const TDateTime czas = DataCzasZTekstuLubTeraz(BezPustegoKonca(godzina)).Czas();
    TDateTime data = DataZTekstuLubDzis(dzien);
    if (!WybierzDateZKalendarza(data, tytul, minData, maxData)) return false;
    tekst = FormatDateTime(u"YYYY/MM/DD HH:NN:SS", data.OGodzinie(czas), UstawieniaUzytkownika());
    return true;
}

static bool WybierzDoKontrolki(QWidget& w, QWidget* nastepna, decltype(WybierzDateDoTekstu)& wybierz) {
    const QPointer<QWidget> kontrolka = &w, dalej = nastepna;  // either may end while the calendar is open
    QString tekst = DajTekstKontrolki(w);
    if (!wybierz(tekst, {}, {}, {}) || !kontrolka) return false;
    UstawTekstKontrolki(w, tekst);
    AktywujKontrolke(dalej);
    return true;
}

bool WybierzDateDoKontrolki(QWidget& w, QWidget* nastepna) {
    return WybierzDoKontrolki(w, nastepna, WybierzDateDoTekstu);
}
bool WybierzDateCzasDoKontrolki(QWidget& w, QWidget* nastepna) {
    return WybierzDoKontrolki(w, nastepna, WybierzDateCzasDoTekstu);
}
bool SprawdzDateKontrolki(QWidget& w, TColor kolor, bool wymagane, bool pustaMaska) {
    return SprawdzPoleDaty(w, kolor, wymagane, pustaMaska);
}

static void PrzepuscCyfryI(char16_t& znak, const QString& inne) {
    if (!JestZnakSterujacy(znak) && (znak < u'0' || znak > u'9') && !inne.contains(znak)) znak = 0;
}

void FiltrujZnakDaty(char16_t& znak) { PrzepuscCyfryI(znak, UstawieniaUzytkownika().DateSeparator); }

void FiltrujZnakGodziny(char16_t& znak) {
    if (znak == znCtrlX) znak = 0;
    PrzepuscCyfryI(znak, UstawieniaUzytkownika().TimeSeparator);
}

void FiltrujZnakDatyICzasu(char16_t& znak) {
    PrzepuscCyfryI(znak, u" "_s + UstawieniaUzytkownika().DateSeparator + UstawieniaUzytkownika().TimeSeparator);
}
