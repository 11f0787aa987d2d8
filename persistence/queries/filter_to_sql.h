// An object query as SQL, so that the database chooses the rows. Its rules hold there: see evaluation.h.
#pragma once

#include "persistence/queries/object_filter.h"

class ISQLWgBazy;
class TMaperObiektTabelaDB;
class TQVDaneFiltraBazowe;
class TZapytSQL;

// Replaces the conditions of the query and appends the values of the parameters. A filter without conditions changes
// nothing. An error for a field that is not mapped, for EXISTS, for bit operators and for amounts.
void FiltrObiektowDoSQL(TQVObjectFilter& filtr, TZapytSQL& zapytanie, const ISQLWgBazy& dialekt, bool zAliasem,
    const TMaperObiektTabelaDB& maper);

// The selected fields, TOP, DISTINCT and the order.
void UstawDaneFiltraZObjQuery(TQVObjectFilter& filtr, TQVDaneFiltraBazowe& daneFiltra);

QString WartoscFiltraDoSQL(const TQVValue& wartosc, const ISQLWgBazy& dialekt);
TVariant WartoscFiltraDoVariant(const TQVValue& wartosc);
