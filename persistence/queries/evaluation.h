// Whether one object passes the conditions of a query.
//
// Unlike in SQL, two empty values are equal, "<>" is true when only one side is empty, letter case counts,
// and a pattern of LIKE knows only "%".
#pragma once

#include "persistence/queries/conditions.h"

// Nodes for intermediate results, used again for each object. It serves one thread.
class TQVValuePool {
public:
    TQVValue& GetQVValue();
    void ReleaseQVValue(TQVValue& wartosc);  // leaves a constant of the query alone
    int PoolSize() const { return FQVValueList.Count(); }
    void SetPoolSize(int rozmiar);

private:
    TQVValue& NowaWartosc();

    TQVValueList FQVValueList;
    std::vector<TQVValue*> FUnusedList;
};

// Changes no object, unless a selected EXISTS field is told to clear what its sub-query does not select.
bool EvaluateConditions(
    TObiektBazowy& obiekt, const TQVConditionNode& korzen, TQVValuePool* pula = nullptr, bool czyscNiewybrane = false);
