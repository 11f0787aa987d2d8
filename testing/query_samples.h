// For tests of object queries: a class with a field of each kind, four of its objects, and short ways to ask them.
#pragma once

#include "example/goods.h"
#include "persistence/queries/execution.h"
#include "testing/printing.h"

class TPrzesylkaProbna : public TObiekt {
    KLASA(TPrzesylkaProbna, TObiekt);
    POLE(0, Nr, TPoleInteger);
    POLE(1, Kod, TPoleString);
    POLE(2, Masa, TPoleDouble);
    POLE(3, Dzien, TPoleDate);
    POLE(4, Pilna, TPoleBoolean);
    POLE(5, Opis, TPoleWideString);
    POLE(6, Duza, TPoleInt64);
    POLE(7, Kwota, TPoleCurrency);
    POLE(8, Bajt, TPoleByte);
    PODOBIEKT(9, Tagi, TPoleStrList);
    PODOBIEKT(10, Liczby, TPoleIntList);
    PODOBIEKT(11, Glowny, TTowar);
    PODOBIEKT(12, Towary, TListaTowarow);
    PODOBIEKT(13, Zwroty, TListaTowarow);

    int Podwojony() const { return 2 * Nr(); }
    int Niejawny() const { return Nr(); }  // not listed, so no query may call it
};

class TListaPrzesylekProbnych : public TListaTyp<TPrzesylkaProbna> {
    LISTA(TListaPrzesylekProbnych);
};

class TTestZapytan : public testing::Test {
protected:
    TTestZapytan();

    QString Numery(QStringView zapytanie, const TArrayOfVariant& parametry = {});  // of those that pass: "1 3"
    QString Numery(TQVObjectFilter& filtr);
    TRef<IQVObjSelectResult> Wybierz(QStringView zapytanie, bool czysc = false);
    QString Tabela(QStringView zapytanie);  // flattened: "1,A|2,B"
    QString Blad(QStringView zapytanie);    // of reading and running it, without the place

    TListaPrzesylekProbnych Lista;
    TQVObjectFilter Filtr;  // has the class
};
