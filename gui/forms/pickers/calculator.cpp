#include "gui/forms/pickers/calculator.h"
#include "base/core/number_text.h"
#include "gui/forms/messages/markup.h"
#include "gui/kit/dialogs.h"
#include <cmath>

constexpr double NajwiekszyPokazywany = 1e16, NajwiekszyLiczony = 1e12;
constexpr int KolumnaPrzecinka = 22, DlugoscKreski = 29;

static QString Kreska() { return {DlugoscKreski, u'-'}; }

QString TKalkulator::Formatuj(double wartosc) {
    if (!(std::abs(wartosc) <= NajwiekszyPokazywany)) return u"Wynik za duży"_s;
    const TFormatSettings& ustawienia = UstawieniaUzytkownika();
    QString tekst = FormatFloat(u"###' '###' '###' '###' '##0.00##", wartosc, ustawienia).trimmed();
    if (tekst.startsWith(u'-')) tekst = u'-' + tekst.mid(1).trimmed();
    return QString(KolumnaPrzecinka - 1 - tekst.indexOf(ustawienia.DecimalSeparator), u' ') + tekst;
}

QString TKalkulator::Wynik() const { return FormatFloat(u"0.00##", Rejestr, UstawieniaUzytkownika()); }

static double WartoscWpisana(const QString& wejscie) {
    const TFormatSettings& ustawienia = UstawieniaUzytkownika();
    QString cyfry = wejscie;
    cyfry.removeIf([&](QChar znak) { return !znak.isDigit() && znak != ustawienia.DecimalSeparator; });
    if (const std::optional<double> wartosc = TryStrToFloat(cyfry, ustawienia)) return *wartosc;
    PokazKomunikat(TekstDoslowny(wejscie) + u" nie jest poprawną liczbą!"_s, mtInformation, {mbOK}, 0);
    return 0;
}

void TKalkulator::Wykonaj(QString& wejscie) {
    if (Operacja == u'=') return;
    const double wartosc = WartoscWpisana(wejscie);
    if (Operacja == u'/' && wartosc == 0) return;
    const double wynik = Operacja == u'+' ? Rejestr + wartosc
        : Operacja == u'-'                ? Rejestr - wartosc
        : Operacja == u'*'                ? Rejestr * wartosc
                                          : Rejestr / wartosc;
    if (!std::isfinite(wynik)) return;
    DodajLinie(Operacja, wartosc);
    Rejestr = wynik;
    wejscie.clear();
}

void TKalkulator::ObsluzZnak(char16_t znak, QString& wejscie) {
    const bool rowne = znak == u'=';
    if (Stan == stan0) {
        if (wejscie.isEmpty() || rowne) return;
        Rejestr = WartoscWpisana(wejscie);
        Operacja = znak;
        DodajLinie(u' ', Rejestr);
        Stan = stan1;
    } else if (Stan == stan2) {
        Tasma += Kreska();
        Stan = rowne ? stan0 : stan1;
        if (!rowne) {
            Operacja = znak;
            DodajLinie(u' ', Rejestr);
            ObsluzZnak(znak, wejscie);
        }
    } else if (wejscie.isEmpty()) {
        Operacja = znak;
    } else {
        Wykonaj(wejscie);
        if (Rejestr > NajwiekszyLiczony) {
            DodajLinie(u' ', Rejestr);
            Tasma += Kreska();
            Stan = stan0;
            return;
        }
        if (rowne || znak != Operacja) DodajLinie(u'=', Rejestr);
        if (rowne)
            Stan = stan2;
        else
            Operacja = znak;
    }
    wejscie.clear();
}

void TKalkulator::Kasuj() {
    Stan = stan0;
    Operacja = u' ';
    Tasma.clear();
}
