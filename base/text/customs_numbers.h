// Numbers of customs and trade documents and parties, and what may stand in a field.
#pragma once

#include "base/core/values.h"

// The VAT number of a company in the EU, with the country in front.
bool CzyPoprawnyNumerVAT(QStringView numer);
bool ZnakKontrolnyIE(QStringView numer);  // does the check letter of an Irish VAT number fit?
bool CzyBlednyIdentyfikatorOsoby(QStringView identyfikator);

bool CzyPoprawnyMRN(QStringView mrn, bool moze35 = false);
bool CzyMRNLubNumerA(QStringView numer, bool moze35 = false);  // or the number of the emergency procedure
int RodzajZnakuMRN(QStringView mrn);  // the letter at position 11 by its place in "MIDLEN", 6 for any other

bool CzyKodTowarowy(QStringView kod, int maksDlugosc);
bool CzyCyfryDlugosci(QStringView tekst, int dlugosc);

bool CzyNumerXX000000(QStringView numer);
bool CzyNumerXX(QStringView numer);
bool CzyRokNaKoncu(QStringView numer);
bool CzyNumerOGL(QStringView numer);
bool CzyNumerPWD(QStringView numer);
// Polish permits carry the year of their date; without a date any year will do.
bool CzyPoprawnyNumerWIT(QStringView numer, TDateTime data);
bool CzyPoprawnyNumerBOI(QStringView numer, TDateTime data);

// Numbers of the transport register. Most may stand anywhere in the text.
bool CzyNumerKRSD(QStringView numer);
bool CzyNumerKS(QStringView numer);
bool CzyNumerKD(QStringView numer);
bool CzyNumerKR(QStringView numer);
bool CzyNumerZSL(QStringView numer);
bool CzyNumerZAUM(QStringView numer);
bool CzyNumerAMU(QStringView numer);
bool CzyNumerSENT(QStringView numer);
bool CzyNumerSENTZB(QStringView numer);

// Numbers as the user writes them. No limit: 0 for the digits (all of them, also behind the point), -1 for the
// decimals.
bool CzyPoprawnaLiczbaTekst(QStringView tekst, int maksCyfr, int maksMiejsc, bool moznaUjemna, bool bezLimitow = false);
bool CzyPoprawnaLiczba(int maksCyfr, int maksMiejsc, bool moznaUjemna, double x);

bool JestZnakiemNiedozwolonym(QChar znak);
// What is wrong with the text of a field, in words that follow its name; empty when nothing is.
QString SprawdzDlugoscIZnaki(QStringView tekst, int maksDlugosc);

bool CzyZnakiAdresuEmail(QStringView adres);
bool CzyPoprawneAdresyEmail(QStringView adresy);  // separated by ";" or by ",", without blanks
bool CzyPoprawnaNazwaPliku(QStringView nazwa);
bool CzyPoprawnaSciezkaPliku(QStringView sciezka);
bool CzyPoprawnyAdresIP(QStringView adres);  // "*" may stand for the last parts
