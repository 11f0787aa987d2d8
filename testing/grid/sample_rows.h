// Rows for tests, pictures and measurements of the list grid.
#pragma once

#include "example/goods.h"

class TQVListGrid;

class TPrzesylka : public TObiekt {
    KLASA(TPrzesylka, TObiekt);
    POLE(0, Id, TPoleInteger);
    POLE(1, Odbiorca, TPoleString);
    POLE(2, Kraj, TPoleString);
    POLE(3, Kwota, TPoleCurrency);
    POLE(4, Data, TPoleDate);
    POLE(5, Odprawiona, TPoleBoolean);
    POLE(6, Uwagi, TPoleWideString);
    POLE(7, Masa, TPoleDouble);
    PODOBIEKT(8, Glowny, TTowar);
    PODOBIEKT(9, Towary, TListaTowarow);
};

class TListaPrzesylek : public TListaTyp<TPrzesylka> {
    LISTA(TListaPrzesylek);

    void DodajOdbiorcow(const QStringList& odbiorcy);  // Id counts from 1; nothing else is set
    void DodajPrzykladowe(int ile);                    // the same ones each time
};

// "*", Odbiorca, Kraj, Kwota, Data, Odprawiona: 40, 150, 50, 90, 80 and 60 pixels wide.
void DodajKolumnyPrzesylek(TQVListGrid& grid);
