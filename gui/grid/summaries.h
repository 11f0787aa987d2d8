// What a grid sums up: its summary columns, and the rows that hold their results.
#pragma once

#include "gui/grid/columns.h"
#include "gui/grid/rows.h"
#include <QHash>

class TDaneAgregowania;

// The result of one column over some rows. Values go in one by one; it is right only after PoAgregowaniu.
class TAgregatPola : public TObiekt {
    KLASA(TAgregatPola, TObiekt);

    TVariant WartAgregatu;  // "###" when the values cannot be added or compared
    int IleWierszy = 0;
    QHash<QString, int> Wartosci;  // how often each text was met; only until the result is known

    void Agreguj(const TVariant& wartosc, TQVLGSummaryType rodzaj, int ileWierszy = 1);
    void PoAgregowaniu(TQVLGSummaryType rodzaj, TAgregatPola* sumaRodzica);  // also hands its values up
    void ZerujDane() override;
};

class TListaAgregatowPola : public TListaTyp<TAgregatPola> {
    LISTA(TListaAgregatowPola);
};

class TWierszSum : public TStopka {
    KLASA(TWierszSum, TStopka);
    PODOBIEKT(0, Agregaty, TListaAgregatowPola);  // one for each summary column, in their order

    void PrzedAgregowaniem(TDaneAgregowania& dane);
    void AgregujDane(TListaWierszy& wiersze, TDaneAgregowania& dane, TWierszSum* sumyRodzica);  // and finishes
    void PoAgregowaniu(TDaneAgregowania& dane, TWierszSum* sumyRodzica);
    void UsunAgregat(int ktory) { Agregaty().UsunObiekt(ktory); }
};

class TKolumnaAgregujaca : public TKolumnaGrida {
    KLASA(TKolumnaAgregujaca, TKolumnaGrida);
    POLE(0, TypWyniku, TPoleWord);

    static constexpr quint16 LiczbaElementow = 1;  // as TypWyniku: the values were lengths of lists
};

class TListaKolumnAgregujacych : public TListaTyp<TKolumnaAgregujaca, TListaKolumnGrida> {
    LISTA(TListaKolumnAgregujacych);
};

class TDaneAgregowania : public TObiekt {
    KLASA(TDaneAgregowania, TObiekt);
    PODOBIEKT(0, KolumnyAgreguj, TListaKolumnAgregujacych);
    PODOBIEKT(1, WierszSum, TWierszSum);  // the totals of an ungrouped view
    PODOBIEKT(2, SumyZaznacz, TWierszSum);
    POLE_REF(3, RefSumyWierszy, TWierszSum);

    TWierszSum* SumyWierszy() const { return RefSumyWierszy(); }  // the row that the footer shows
    void PrzedAgregowaniem();
    TZnalezione JestKolGrida(const TQVLGColumn* kolumna) { return KolumnyAgreguj().JestKolGrida(kolumna); }
    bool UsunKolGrida(const TQVLGColumn& kolumna);  // with its aggregates; false: it is no summary column
};
