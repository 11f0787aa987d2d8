// What a grid sums up: its summary columns, and the rows that hold their results.
#pragma once

#include "gui/grid/columns.h"
#include "gui/grid/rows.h"

class TAgregatPola : public TObiekt {
    KLASA(TAgregatPola, TObiekt);
};

class TListaAgregatowPola : public TListaTyp<TAgregatPola> {
    LISTA(TListaAgregatowPola);
};

class TWierszSum : public TStopka {
    KLASA(TWierszSum, TStopka);
    PODOBIEKT(0, Agregaty, TListaAgregatowPola);  // one for each summary column, in their order
};

class TKolumnaAgregujaca : public TKolumnaGrida {
    KLASA(TKolumnaAgregujaca, TKolumnaGrida);
    POLE(0, TypWyniku, TPoleWord);  // 1: the values were counts of list elements
};

class TListaKolumnAgregujacych : public TListaTyp<TKolumnaAgregujaca, TListaKolumnGrida> {
    LISTA(TListaKolumnAgregujacych);
};

class TDaneAgregowania : public TObiekt {
    KLASA(TDaneAgregowania, TObiekt);
    PODOBIEKT(0, KolumnyAgreguj, TListaKolumnAgregujacych);
    PODOBIEKT(1, WierszSum, TWierszSum);  // the totals of an ungrouped view
    PODOBIEKT(2, SumyZaznacz, TWierszSum);
    POLE_REF(3, RefSumyWierszy, TWierszSum);  // the row that the footer shows

    bool UsunKolGrida(const TQVLGColumn& kolumna);  // with its aggregates; false: it is no summary column
};
