// How values stand in the embedded file (UTF-8, strict tables).
//   integers, Booleans  INTEGER; true is 1
//   floats              REAL
//   amounts             REAL: the one nearest to the amount, so that equal amounts are equal numbers
//   dates and times     REAL: days since 1899-12-30 on a straight line, the one nearest to the whole millisecond
//   texts               TEXT; 8-bit ones hold only characters of Windows-1250
//   blobs               BLOB
// Whatever does not fit is an EBladSterownika.
#pragma once

#include "db/driver/provider.h"
#include "db/driver/server_types.h"

struct sqlite3_value;

constexpr int MsDnia = 86'400'000;

// Unlike in a TDateTime, 6 o'clock on 1899-12-29 is -0.75: stored dates can be compared and added to.
double DataDoZapisu(TDateTime data);
TDateTime DataZZapisu(double dni);
// A computed number as a value of that type: ftDate loses the time, ftTime the day, all are rounded to the millisecond.
double WyrownajDate(double dni, TTypPolaBazy typ = ftDateTime);

// Every amount up to 549 755 813 888 has its own REAL. A greater one is refused, unless it comes back unchanged.
double KwotaDoZapisu(Currency kwota);
Currency KwotaZZapisu(double liczba);  // a half goes away from zero

QByteArrayView BajtyZZapisu(sqlite3_value* wartosc);  // of a blob or a text
QString TekstDo8Bitow(const QString& tekst);          // "?" for what Windows-1250 lacks
QString TekstZZapisu(QByteArrayView utf8);            // a leading U+FEFF is a character like any other
