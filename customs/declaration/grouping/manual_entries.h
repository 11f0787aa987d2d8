// An entry of box 40 or 44 was made by hand when it neither comes from the invoices nor stands everywhere.
#pragma once

#include "customs/declaration/positions/position_reading.h"

inline bool WpisanyRecznie(const TSADDokumPoprz& dok) { return !dok.JestWgFaktur() && !dok.JestWszedzie(); }
inline bool WpisanyRecznie(const TSADDokumPoprzWPT& dok) { return !dok.WgFakturWPT() && !dok.JestWszedzieWPT(); }
inline bool WpisanyRecznie(const TSADDokumPola44& dok) { return !dok.WgFaktur() && !dok.Wszedzie(); }
inline bool WpisanyRecznie(const TSADDokWymagWPT& dok) { return !dok.WgFaktur() && !dok.Wszedzie(); }
inline bool WpisanyRecznie(const TSADInfoDod& info) { return !info.WgFaktur() && !info.Wszedzie(); }
inline bool WpisanyRecznie(const TSADInfoDodWPT& info) { return !info.WgFaktur() && !info.WszedzieWPT(); }

template<class TLista> bool SaWpisyReczne(const TLista* lista) {
    return lista && PierwszyTaki(*lista, [](const auto& wpis) { return WpisanyRecznie(wpis); });
}

// Hands each entry of a list to the function, from the last one on. Those for which it answers true
// are deleted. Answers whether there were any.
template<class TLista, class TFunkcja> bool WyprowadzWpisy(TLista& lista, const TFunkcja& przejmij) {
    return lista.UsunObiektyWgFun([&](int nr) { return przejmij(*lista[nr]); });
}

void DodajKorektyTowarow(TSADListaKorekt& korekty, const TSADPozycjaSADu& pozycja);  // as those from invoices

// While grouping is manual, each good remembers the corrections that its position has from it: others were entered in
// it later. For when the positions have just taken them over. A changed good may still wait for that and remembers
// nothing, unless `takzeZmienionych`. In automatic grouping all forget them.
void ZapamietajKorektyTowarow(TSADUE& sad, bool takzeZmienionych = false);

// While grouping is manual, what the positions have from their goods is the user's, and the goods have it too. These
// mark it as the invoices' again, so that it does not count twice. The amounts of the positions hold: what exceeds the
// goods' corrections stays the user's own, and what is missing, the goods lose. Only kept splits are made anew over the
// goods.
void OddajKorektyFakturom(TSADUE& sad);
void OddajWpisyFakturom(TSADUE& sad);  // the corrections, and the documents of box 44
