/*
 * Keeps the permit numbers and their document lists as two parallel sequences: index nr in one
 * belongs to index nr in the other, so each change is made to both at the same place.
 */
#include "customs/declaration/permits/permit_numbers.h"
#include "customs/declaration/documents/box44_documents.h"

TListaNumPozw::TListaNumPozw() {
    FNumery.SetCaseSensitive(true);
    FNumery.SetSorted(true);
}

TListaNumPozw::~TListaNumPozw() = default;

bool TListaNumPozw::DodajNumPozw(const QString& numer, int& nr) {
    // Find sets nr to the place of the number, or else to the place where inserting it keeps the
    // order.
    if (FNumery.Find(numer, nr)) return false;
    FNumery.InsertItem(nr, numer);
    FDokumenty.insert(FDokumenty.begin() + nr, std::make_unique<TListaDanychDokPola44>());
    return true;
}

TListaDanychDokPola44& TListaNumPozw::GetDokPola44(int nr) { return *FDokumenty.at(nr); }

void TListaNumPozw::Delete(int nr) {
    FNumery.Delete(nr);
    FDokumenty.erase(FDokumenty.begin() + nr);
}

void TListaNumPozw::Clear() {
    FNumery.Clear();
    FDokumenty.clear();
}
