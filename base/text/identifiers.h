// Identifiers with check digits: companies, persons, goods, bank accounts, containers, guarantees.
#pragma once

#include "base/core/text.h"

bool CzyPoprawnyNIP(QStringView nip);  // ten digits, also in the two ways to write them with dashes
QString NormalizujNIP(const QString& nip);
bool CzyPoprawnyREGON(QStringView regon);
bool CzyPoprawnyPESEL(QStringView pesel);
bool CzyPoprawnyEAN(QStringView ean);

// The EORI number of a Polish company; empty when the two numbers do not make one.
QString UstalEORI(const QString& nipZKrajem, QStringView regon);

// Polish accounts may lack the country. `pelny` tells whether the account has all characters of a Polish one.
bool CzyPoprawnyIBAN(const QString& rachunek, bool* pelny = nullptr);
bool CzyPustyLubPoprawnyRachunek(const QString& rachunek);

bool CzyPoprawnyNumerKontenera(const QString& numer);
QString KomunikatBlednegoNumeruKontenera(const QString& numer, const QString& wzor = {});  // with one %s
int WartoscZnakuISO6346(QChar znak);  // -1 for all but digits and capitals
int CyfraKontrolnaISO6346(QStringView znaki);

bool CzyPoprawnyNumerReferencyjny(QStringView numer);  // of a guarantee
