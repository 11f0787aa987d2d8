/*
 * Defines both filter classes and has the document list sorted, ignoring case and duplicates.
 */
#include "customs/messages/transmissions/view_filter.h"

KLASA_DEF(TFiltrWysylkiKom);
KLASA_DEF(TDaneSterOknaWysKom);

void TDaneSterOknaWysKom::UstawOpcjeList(int nrPola) {
    if (nrPola == nrListaDok) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
}
