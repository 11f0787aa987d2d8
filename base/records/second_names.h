// Other names of routines, for older callers. New code uses the routines themselves and does not include this.
#pragma once

#include "base/model/class_names.h"
#include "base/text/customs_numbers.h"
#include "base/text/identifiers.h"
#include "base/text/line_operations.h"
#include "base/text/text_changes.h"
#include "base/text/text_fields.h"
#include "base/text/text_queries.h"

// The arguments change places: the fragment comes first here and second in ZawieraFragment. Both
// have the same type, so the compiler will not notice a mix-up. ZawieraTekst(u"b", u"abc") asks
// whether "abc" contains "b".
inline bool ZawieraTekst(QStringView fragment, QStringView tekst) { return ZawieraFragment(tekst, fragment); }
// The defaults are written out here and passed on, so a caller who gives none gets exact letters
// and white space that counts, whatever defaults the routine itself has.
inline bool ZaczynaSieOd(
    QStringView tekst, QStringView poczatek, TZgodnoscLiter litery = zlDokladna, bool pominBiale = false) {
    return TekstZaczynaSieOd(tekst, poczatek, litery, pominBiale);
}
inline bool KonczySieNa(  // line ends and their like may be left out of account, but not spaces
    QStringView tekst, QStringView koniec, TZgodnoscLiter litery = zlDokladna, bool pominSterujace = false) {
    return TekstKonczySieNa(tekst, koniec, litery, pominSterujace);
}
inline bool JestTekstNaPozycji(
    QStringView tekst, qsizetype pozycja, QStringView fragment, TZgodnoscLiter litery = zlDokladna) {
    return TekstMaNaPozycji(tekst, pozycja, fragment, litery);
}
// The array is passed by reference, so the caller's own data may change; the result is handed back
// untouched.
inline bool UsunNiedozwoloneZnakiXML(QByteArray& xml) { return UsunZakazaneEncjeXML(xml); }
inline QString ObetnijBialeZnaki(const QString& tekst, bool zostawBiale = false) {
    return ZlaczWiersze(tekst, zostawBiale);
}
// The text is taken by value and moved on: the caller's string stays as it was, and a temporary is
// not copied.
inline QString CytujPoleCSV(QString tekst, QChar separator) { return PoleCSV(std::move(tekst), separator); }
inline QString ZamienObceZnakiDiakrytyczne(QString tekst) { return UsunObceZnaki(std::move(tekst)); }
inline bool TekstyPodobne(const QString& jeden, const QString& drugi, bool uprosc = false) {
    return PodobneTeksty(jeden, drugi, uprosc);
}
inline QString SkrocWyrazy(QStringView tekst, int maxDlugosc, bool bezKropki = false) {
    return SkrocTekst(tekst, maxDlugosc, bezKropki);
}
// A view owns no characters, so do not keep the result longer than the text it may point into.
inline QStringView CzescPoZnaku(QStringView tekst, QChar znak, bool przytnij = false) {
    return TekstPoZnaku(tekst, znak, przytnij);
}
// The same holds for both halves of the pair: keep the source text alive while they are used.
inline std::pair<QStringView, QStringView> PodzielNaZnaku(QStringView tekst, QChar znak, bool przytnij = false) {
    return PodzielTekstNaZnaku(tekst, znak, przytnij);
}
inline TCzesciAdresu PodzielUliceNumer(const QString& adres) { return PodzielAdres(adres); }
inline bool CzyPoprawnyTIN(QStringView numer) { return CzyPoprawnyNumerVAT(numer); }
inline bool CzyPoprawnyMRNLubAwaryjny(QStringView numer, bool moze35 = false) { return CzyMRNLubNumerA(numer, moze35); }
inline bool CzyPoprawnyKodCN(QStringView kod, int maksDlugosc) { return CzyKodTowarowy(kod, maksDlugosc); }
// Only the text and a length go in, so this judges the form of a PIN and compares it with no
// stored one.
inline bool CzyPoprawnyPIN(QStringView pin, int dlugosc) { return CzyCyfryDlugosci(pin, dlugosc); }
inline bool CzyNumerUC(QStringView numer) { return CzyNumerXX000000(numer); }
// The two locator names lead to different routines, so one cannot stand in for the other.
inline bool CzyNumerLokalizatoraSENT(QStringView numer) { return CzyNumerZAUM(numer); }
inline bool CzyNumerLokalizatoraMobilnegoSENT(QStringView numer) { return CzyNumerAMU(numer); }
inline bool CzyPoprawnyGRN(QStringView numer) { return CzyPoprawnyNumerReferencyjny(numer); }
inline QString DajWierszListyWide(const TWideStringList& lista, int nrWiersza) {
    return DajWierszListy(lista, nrWiersza);
}
// The two flags are neighbours of the same type, so their order must stay that of
// PolaczTekstyListy; swapped, they would still compile.
inline QString PolaczTeksty(
    const TStringList& lista, QStringView separator, bool przytnij = false, bool pominPuste = false) {
    return PolaczTekstyListy(lista, separator, przytnij, pominPuste);
}
inline QString DajSrodkowyTekst(const TStringList& lista) { return DajMedianeTekstu(lista); }
inline bool DziedziczyPoNazwie(const TKlasa& klasa, QStringView nazwa) { return KlasaDziedziczyPoNazwie(klasa, nazwa); }
