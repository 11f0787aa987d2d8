// The numbers of the permits that a declaration names, each with the documents that name it.
#pragma once

#include "base/text/string_list.h"
#include "customs/declaration/declaration_fwd.h"
#include <memory>

// Sorted, without duplicates; letter case counts.
class TListaNumPozw {
public:
    TListaNumPozw();
    ~TListaNumPozw();
    Q_DISABLE_COPY_MOVE(TListaNumPozw)

    const TStringList& Numery() const { return FNumery; }
    int Count() const { return FNumery.Count(); }
    const QString& operator[](int nr) const { return FNumery[nr]; }

    bool DodajNumPozw(const QString& numer, int& nr);  // false: it was there already, at `nr`
    TListaDanychDokPola44& GetDokPola44(int nr);
    void Delete(int nr);
    void Clear();

private:
    TStringList FNumery;
    std::vector<std::unique_ptr<TListaDanychDokPola44>> FDokumenty;  // in the order of the numbers
};
