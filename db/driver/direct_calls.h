// Statements on a bare connection, for those who work below the pool. Errors keep the driver's numbers.
#pragma once

#include "db/driver/query.h"
#include <functional>

// Values meet the parameters in their order, and take their types from their kinds.
TTypPolaBazy TypParametruWprost(const TVariant& wartosc);
int WykonajWprost(TPolaczenieBazy& polaczenie, const QString& sql, const TArrayOfVariant& wartosci = {});
std::unique_ptr<TZapytanieBazy> OtworzWprost(
    TPolaczenieBazy& polaczenie, const QString& sql, const TArrayOfVariant& wartosci = {});
TVariant WartoscWprost(  // the first value of the first row; Null without rows
    TPolaczenieBazy& polaczenie, const QString& sql, const TArrayOfVariant& wartosci = {});

// Commits what `praca` has done; a failure undoes all of it.
void WTransakcjiWprost(TPolaczenieBazy& polaczenie, const std::function<void()>& praca);
void WycofajLubRozlacz(TPolaczenieBazy& polaczenie) noexcept;  // no transaction is open afterwards
