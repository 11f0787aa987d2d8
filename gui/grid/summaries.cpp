#include "gui/grid/summaries.h"

KLASA_DEF(TAgregatPola);              // not registered: never stored
LISTA_DEF(TListaAgregatowPola);       // not registered: never stored
KLASA_DEF(TWierszSum);                // not registered: never stored
KLASA_DEF(TKolumnaAgregujaca);        // not registered: never stored
LISTA_DEF(TListaKolumnAgregujacych);  // not registered: never stored
KLASA_DEF(TDaneAgregowania);          // not registered: never stored

bool TDaneAgregowania::UsunKolGrida(const TQVLGColumn& kolumna) {
    const TZnalezione miejsce = KolumnyAgreguj().JestKolGrida(&kolumna);
    if (!miejsce) return false;
    KolumnyAgreguj().UsunObiekt(miejsce.Gdzie);
    WierszSum().Agregaty().UsunObiekt(miejsce.Gdzie);
    SumyZaznacz().Agregaty().UsunObiekt(miejsce.Gdzie);
    return true;
}
