#include "base/records/goods.h"

KLASA_DEF(TNazwaObca);
LISTA_DEF(TListaNazwObcych);
KLASA_DEF(TOpisTowaru);
LISTA_DEF(TListaOpisowTowarow);
