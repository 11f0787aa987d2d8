// The memory that values, objects and lists report.
#pragma once

#include "base/core/memory_blocks.h"
#include <vector>

class TPole;
class TStala;
class TStringList;
class TVariant;
using TWideStringList = TStringList;

qint64 PamiecVariantu(const TVariant& wartosc);  // what it holds outside of itself
qint64 PamiecVarRec(const TStala& stala);

qint64 PamiecObiektu(const TPole* obiekt);  // without what it holds elsewhere; 0 for none

template<class T> qint64 PamiecListy(const std::vector<T*>& lista) {
    return RozmiarBlokuPamieci(sizeof lista) + PamiecTablicy(4, qint64(lista.capacity()));
}
qint64 PamiecListyTekstow(const TStringList& lista);
qint64 PamiecListyWide(const TWideStringList& lista);
