// The types that columns have on the server, and how the values of a column go into one of another type.
#pragma once

#include "services/table_template.h"

struct TTypKolumny {
    TTypPolaBazy Typ = {};
    QStringView SQL;
    QStringView Domyslna;  // for the rows that stand when a required column is added
};
const TTypKolumny& TypKolumny(TTypPolaBazy typ);  // an error for a type that no column has

constexpr bool JestNapisem(TTypPolaBazy typ) { return typ == ftString || typ == ftWideString; }
constexpr bool JestMemo(TTypPolaBazy typ) { return typ == ftMemo || typ == ftWideMemo; }

// An expression for the column `dawna`. What becomes a text is the shortest that gives the same value back; where the
// new column has no room for it, the server's usual one, which may have fewer digits.
QString WartoscWInnymTypie(const TFieldDef& dawna, const TFieldDef& nowa);
