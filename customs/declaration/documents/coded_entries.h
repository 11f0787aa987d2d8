// What the lists of documents and information do alike with the codes of their entries.
#pragma once

#include "base/model/lists/lists.h"

// Removes the entries whose code passes the test, and answers whether there were any.
template<class TTest> bool UsunWpisyWgKodu(TListaObiektow& lista, int poleKodu, TTest test) {
    return lista.UsunObiektyWgFun(
        [&](int nr) { return test(static_cast<TObiekt*>(lista.GetObiekty(nr))->Czytaj<TPoleString>(poleKodu)); });
}

// Appends the numbers of the entries that pass the test. Without a list it only answers whether there are any.
template<class TLista, class TTest>
bool DajNumeryWpisow(const TLista& wpisy, int poleNumeru, bool zeruj, TStringList* numery, TTest test) {
    if (numery && zeruj) numery->Clear();
    bool sa = false;
    for (const auto& wpis : wpisy) {
        if (!test(wpis)) continue;
        if (!numery) return true;
        numery->Add(wpis.GetTekstowo(poleNumeru));
        sa = true;
    }
    return sa;
}

inline QString TakLubNie(bool wartosc) { return wartosc ? u"Tak"_s : u"Nie"_s; }
