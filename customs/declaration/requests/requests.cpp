#include "customs/declaration/requests/requests.h"
#include "base/records/periods.h"

KLASA_DEF(TDaneFiltraSAD);
KLASA_DEF(TDaneWczytSAD);
KLASA_DEF(TDaneZapisuSAD);
KLASA_DEF(TDaneFiltraDokSAD);
KLASA_DEF(TFiltrDokSAD);
LISTA_DEF(TListaFiltrDokSAD);
KLASA_DEF(TDaneDokSADTypKodDok);
LISTA_DEF(TListaDaneDokSADTypKodDok);
KLASA_DEF(TZerowanieDokWymPole44);
KLASA_DEF(TOpisyWgKoduCN);
LISTA_DEF(TListaOpisyWgKoduCN);
