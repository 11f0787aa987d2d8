// New texts from given ones. A blank is a character with a code up to 32.
#pragma once

#include "base/core/text.h"
#include "base/core/text_cuts.h"
#include <array>

// Occurrences are found from the left and do not overlap. With `doSkutku` the result is searched again until nothing
// is left to replace; the new text must then not hold the searched one.
QString ZamienTekst(QString tekst, QStringView szukany, QStringView nowy, bool doSkutku = false);
inline void ZamienZnak(QString& tekst, QChar znak, QChar nowy) { tekst.replace(znak, nowy); }

QString ZostawZnaki(QString tekst, QStringView dozwolone);
QString TylkoCyfry(QString tekst);
QString TylkoLitery(QString tekst);  // a to z, A to Z
QString TylkoCyfryILitery(QString tekst);

QString UsunZnaki(QString tekst, QStringView zbedne);
QString UsunZnak(QString tekst, QChar zbedny);
QString UsunZnakiSterujaceWide(QString tekst);  // all below the space, line ends too
QString UsunKonceLinii(QString tekst);
QString UsunOstatniZnak(QChar znak, QString tekst);  // only if it is that one
QString UsunZnakiSkrotu(QString napis);              // "&Zapisz" to "Zapisz"; a doubled "&" stays
// Drops references to control characters, which no XML document may hold, and tells whether there were any.
bool UsunZakazaneEncjeXML(QByteArray& xml);

QString PodwojZnak(QChar znak, QString tekst);
inline QString PodwojApostrofy(QString tekst) { return PodwojZnak(u'\'', std::move(tekst)); }
QString PoleCSV(QString tekst, QChar separator);  // in double quotes where it needs them
QString PolaczZSeparatorem(
    const QString& jeden, const QString& drugi, QStringView separator);  // none beside an empty text

// Case is mapped character by character, so positions stay.
QChar DuzaLitera(QChar znak);
QString DuzeLitery(QString tekst);
QString MaleLitery(QString tekst);

QChar BezPolskiegoZnaku(QChar znak);
QString UsunPolskieZnaki(QString tekst);
QString UsunObceZnaki(QString tekst);  // ä, č ... become plain, Polish letters stay
// Plain capital letters and digits, and of the rest only what is allowed.
QString UproscTekstZeZnakami(QString tekst, QStringView dozwolone);
QString UproscTekst(QString tekst, bool zOdstepami = false);

// The least cost of turning the first text into the second, when each change of a character costs so much.
int OdlegloscEdycyjna(QStringView jeden, QStringView drugi, int wstawienie, int zamiana, int usuniecie);
// The second may have a few characters more or one other, but must not lack any.
bool PodobneTeksty(const QString& jeden, const QString& drugi, bool uprosc = false);

// Code pages: 0 plain letters, 1 Windows-1250, 2 Mazovia, 3 CP852, 4 ISO-8859-2, 5 to 7 further old ones.
// The table holds the new byte for each one; only Polish letters change.
std::array<char, 256> BudujTabliceZnakow(int zKodowania, int naKodowanie);
QString ObnizKodyZnakow(QString tekst);  // each by one; at most 255 characters

QString Spacje(int ile);
QString Zera(int ile);
inline QString DopelnijDoDlugosci(const QString& tekst, int dlugosc, bool utnij = false, QChar znak = u' ') {
    return tekst.leftJustified(dlugosc, znak, utnij);
}
inline QString DopelnijDoDlugosciZLewej(const QString& tekst, int dlugosc, bool utnij = false, QChar znak = u' ') {
    return tekst.rightJustified(dlugosc, znak, utnij);
}
QString WysrodkujTekst(const QString& tekst, int szerokosc, bool utnij = false);
// Abbreviates only what is longer than `maxDlugosc`: "towarowy" to "towar."
QString SkrocWyraz(const QString& wyraz, int maxDlugosc, bool bezKropki = false);
QString SkrocTekst(QStringView tekst, int maxDlugosc, bool bezKropki = false);  // word by word
