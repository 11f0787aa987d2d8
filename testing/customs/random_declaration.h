// Declarations of any size, and their whole print: for tests and measurements.
#pragma once

#include "testing/customs/declaration_builder.h"
#include <QStringList>

// An import in EUR whose goods are not grouped yet. They stand on invoices in three currencies and have `ileKodow`
// different codes. The same seed gives the same declaration.
std::unique_ptr<TSADUE> LosowySAD(unsigned ziarno, int ileKodow, int ileTowarow);

// Splits an amount in PLN over the goods, and groups them. `rozbijWg` is a TTypRozbicia.
void RozbijKorekte(TSADUE& sad, const QString& kod, double kwota, int rozbijWg);

// Gives every position a duty and VAT at these rates, and computes them.
void NaliczOplaty(TSADUE& sad, double stawkaCla, double stawkaVAT);

// The texts of all boxes of all sheets, and the attachments.
QStringList CalyWydruk(TSADUE& sad);
