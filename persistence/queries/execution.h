// Runs an object query over a list in memory.
//
//     const auto wynik = Utworz<TImplemIQVObjSelectResult>();
//     TQVObjQuery::QVObjQuery(towary, u"select KodCN where Ilosc > :od order by KodCN"_s, {5}, *wynik, true);
#pragma once

#include "persistence/queries/object_filter.h"
#include "persistence/queries/results.h"

class TQVObjQuery {
public:
    // An empty text means the query that the filter has. Without a filter, or without its class, that of the first
    // object is taken. `select` asks for a selection, and needs a TImplemIQVObjSelectResult for its cursor.
    // `od` and `koniec` are both included; NaKoniec is the last object.
    // `czyscNiewybrane` removes from the list what is not in the result, and clears the fields that are not selected.
    //
    // A long list is shared among threads, and the caller waits for them. The error of one of them is the query's.
    static void QVObjQuery(TListaBazowa& lista, const QString& zapytanie, const TArrayOfVariant& parametry,
        TImplemIQVObjFilterResult& wynik, bool select, TQVObjectFilter* filtr = nullptr, int od = 0,
        int koniec = NaKoniec, bool czyscNiewybrane = false);

    static int WorkerCount(int ileObiektow, int ileProcesorow);  // 0: the caller does the work
};
