/*
 * Supplies the KLASA_DEF and LISTA_DEF counterparts of the goods item classes, each element class
 * ahead of its list.
 */
#include "customs/messages/export/export_goods.h"

namespace Wywoz {

KLASA_DEF(TIloscTowaru);
LISTA_DEF(TListaIloscTowaru);
KLASA_DEF(TOpakowanie);
LISTA_DEF(TListaOpakowanie);
KLASA_DEF(TKontener);
LISTA_DEF(TListaKontener);
KLASA_DEF(TKodDodatkowyUE);
LISTA_DEF(TListaKodDodatkowyUE);
KLASA_DEF(TKodDodatkowyPL);
LISTA_DEF(TListaKodDodatkowyPL);
KLASA_DEF(TPozycjaDokumentu);
LISTA_DEF(TListaPozycjaDokumentu);
KLASA_DEF(TDokumentPoprzedni);
LISTA_DEF(TListaDokumentPoprzedni);
KLASA_DEF(TDokumentWymagany);
LISTA_DEF(TListaDokumentWymagany);
KLASA_DEF(TInformacjaDodatkowa);
LISTA_DEF(TListaInformacjaDodatkowa);
KLASA_DEF(TKorekta);
LISTA_DEF(TListaKorekta);
// No LISTA_DEF follows, because a goods item holds a single TWartoscTowaru; the repetition is in
// its corrections.
KLASA_DEF(TWartoscTowaru);
KLASA_DEF(TOplata);
LISTA_DEF(TListaOplata);
KLASA_DEF(TIE529Towar);
LISTA_DEF(TListaTowar);

}  // namespace Wywoz
