// The server's conversions and arithmetic, on values as they are stored. What fails is an EBladSterownika.
#pragma once

#include "db/driver/sqlite/values/storage.h"
#include <variant>

// Null first; then in the order of TKlasaZapisu.
using TWartoscSQL = std::variant<std::monostate, qint64, double, QString, QByteArray>;

constexpr double DzienZeroSerwera = 2;  // 1900-01-01: the date that the number 0 and an empty text stand for

qint64 WZakresie(__int128_t liczba, TTypPolaBazy typ);  // of a whole type; any but 0 is the Boolean 1

// Whether the server converts at all, only where CAST or CONVERT says so, or by itself.
enum TSposobPrzeksztalcenia : quint8 { spZaden, spJawny, spSamoczynny };
TSposobPrzeksztalcenia SposobPrzeksztalcenia(TTypPolaBazy z, TTypPolaBazy na);
TWartoscSQL Przeksztalc(const TWartoscSQL& wartosc, TTypPolaBazy z, TTypPolaBazy na);

// One of + - * / % on two numbers or dates of that type, neither of them Null.
TWartoscSQL Oblicz(const TWartoscSQL& a, char dzialanie, const TWartoscSQL& b, TTypPolaBazy typ);
