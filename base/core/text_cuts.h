// Blanks, beginnings and ends of texts, and cuts at a character.
// A blank is a character with a code up to 32. Positions in texts count from 1.
// What returns a view allocates nothing; the view lives as long as the text that was passed.
#pragma once

#include <QByteArray>
#include <QString>
#include <limits>
#include <utility>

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
