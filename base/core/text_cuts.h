// Small routines under everything else: blanks, beginnings and ends of texts, cuts, digits, rounding.
// A blank is a character with a code up to 32. Positions in texts count from 1.
// What returns a view allocates nothing; the view lives as long as the text that was passed.
#pragma once

#include <QByteArray>
#include <QString>
#include <limits>
#include <utility>

class TKlasa;
class TPole;

enum TQVFunResult : quint8 { tfrTrue, tfrFalse, tfrUnknown };

// ---- Blanks

// Without the blanks at both ends; of what follows the leading ones, `ile` characters at most (0: all).
QStringView PrzytnijBiale(QStringView tekst, qsizetype ile = 0);
QString PrzytnijTekst(const QString& tekst, qsizetype ile = 0);
inline qsizetype DlugoscBezBialych(QStringView tekst, qsizetype ile = 0) { return PrzytnijBiale(tekst, ile).size(); }

bool CzyFragmentPusty(
    QStringView tekst, qsizetype odPozycji = 1, qsizetype doPozycji = std::numeric_limits<qsizetype>::max());

// One line from several: each line break with the blanks around it becomes a space, and so do other runs of blanks
// unless `zostawBiale`. Nothing is left of them at the ends. A tab alone between words is no reason for a change.
QString ZlaczWiersze(const QString& tekst, bool zostawBiale = false);

QString UsunZnakiSterujace(QString tekst);  // all but tabs and line breaks

// ---- Comparing

enum TZgodnoscLiter : quint8 {
    zlDokladna,        // A and a differ
    zlBezWielkosciAZ,  // a to z equal their capitals
    zlBezWielkosci,    // so do Polish and other letters
};

// The difference of the first two characters that differ as capitals, 0 for equal beginnings of `ile` characters.
int PorownajBezWielkosciLiter(QStringView pierwszy, QStringView drugi, qsizetype ile);

bool TekstZaczynaSieOd(
    QStringView tekst, QStringView poczatek, TZgodnoscLiter litery = zlDokladna, bool pominBiale = false);
bool TekstKonczySieNa(
    QStringView tekst, QStringView koniec, TZgodnoscLiter litery = zlDokladna, bool pominSterujace = false);
bool TekstMaNaPozycji(QStringView tekst, qsizetype pozycja, QStringView czesc, TZgodnoscLiter litery = zlDokladna);
bool AnsiZaczynaSieOd(
    QByteArrayView tekst, QByteArrayView poczatek, TZgodnoscLiter litery = zlDokladna, bool pominBiale = false);

// ---- Cutting at the first occurrence of a character; `przytnij` removes the blanks around each part

QStringView TekstPrzedZnakiem(QStringView tekst, QChar znak, bool przytnij = false);  // empty without the character
QStringView TekstPoZnaku(QStringView tekst, QChar znak, bool przytnij = false);       // the whole text without it
QByteArrayView AnsiPoZnaku(QByteArrayView tekst, char znak, bool przytnij = false);
std::pair<QStringView, QStringView> PodzielTekstNaZnaku(QStringView tekst, QChar znak, bool przytnij = false);

// ---- Numbers

constexpr int DlugoscLiczby(qint64 liczba) {  // in characters, with the minus sign
    int dlugosc = liczba < 0 ? 2 : 1;
    while (liczba /= 10)
        ++dlugosc;
    return dlugosc;
}

constexpr uint BrakCyfry = 255;
constexpr uint CyfraSzesnastkowa(QChar znak) {  // in both cases of a letter
    const char16_t kod = znak.unicode();
    if (kod >= u'0' && kod <= u'9') return kod - u'0';
    const char16_t mala = kod | 0x20;
    return mala >= u'a' && mala <= u'f' ? mala - u'a' + 10 : BrakCyfry;
}

// A half goes away from zero, and so does what lies below it only because decimal fractions are not exact.
double ZaokraglijLiczbe(int miejsca, double liczba);

QString OpisRozmiaru(qint64 bajty, bool bezDokladnej = false);  // "1 536 (1,5 kB)" as the user writes numbers

void UstawBitWTablicy(QByteArray& tablica, int bit, bool wartosc);  // grows for a bit that is set

// ---- Classes

// By name, since the host has classes of its own under the names of ours.
bool KlasaDziedziczyPoNazwie(const TKlasa& klasa, QStringView nazwa);

QByteArray NazwaKlasyAnsi(const TKlasa& klasa);
QByteArray TekstPustegoObiektu(const TPole& obiekt);  // the object text of one without values
