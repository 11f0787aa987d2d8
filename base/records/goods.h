// Goods as the user describes them once for many declarations.
#pragma once

#include "base/model/lists/text_list_field.h"
#include "base/records/database_object.h"

// A name in the language of another country.
class TNazwaObca : public TObiekt {
    KLASA(TNazwaObca, TObiekt);
    POLE(0, KodKraju, TPoleString, .rozmiar = 2);
    POLE(1, NazwaObca, TPoleWideString);
    POLE(2, KodDod, TPoleString);
    POLE(3, Rodzaj, TPoleByte);
};

class TListaNazwObcych : public TListaTyp<TNazwaObca> {
    LISTA(TListaNazwObcych);
};

class TOpisTowaru : public TObiektDB {
    KLASA(TOpisTowaru, TObiektDB);
    POLE(3, KodCN, TPoleString, .rozmiar = 8);
    POLE(4, KodTaric, TPoleString, .rozmiar = 2);
    POLE(5, Opis, TPoleString, .rozmiar = 255);
    PODOBIEKT(6, Kontekst, TPoleStrList);
    PODOBIEKT(7, NazwyObce, TListaNazwObcych);
};

class TListaOpisowTowarow : public TListaTyp<TOpisTowaru> {
    LISTA(TListaOpisowTowarow);
};
