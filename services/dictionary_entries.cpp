#include "services/dictionary_entries.h"

KLASA_DEF(TZakresDat);
LISTA_DEF(TListaZakresowDat);
LISTA_DEF(TListaPolDodPozSl);
KLASA_DEF(TPozycja);
KLASA_DEF(TPozycjaKraj);
