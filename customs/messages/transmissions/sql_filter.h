// Conditions and an order for the sending database, as objects that can travel in a message.
// They may come from outside, so JakoSQL raises for a column, a number or a list that is something else.
#pragma once

#include "base/records/additional_fields.h"

// These numbers are stored.
enum TWarunekFiltra : quint8 {
    wfRowne,
    wfRozne,  // or NULL
    wfWieksze,
    wfMniejsze,
    wfWiekszeRowne,
    wfMniejszeRowne,
    wfLike,
    wfNaLiscie,  // the value is a list of SQL literals
    wfWiekszeRowneLubNull,
    wfMniejszeRowneLubNull,
};

// NazwaPola is the column. TypPola tells how the value is written: pdInteger, pdDouble, pdDate, or else as a text.
class TPoleFiltra : public TPoleDod {
    KLASA(TPoleFiltra, TPoleDod);
    POLE(7, Warunek, TPoleByte);
    POLE(8, CaseIns, TPoleBoolean);
};

class TListaPolFiltra : public TListaTyp<TPoleFiltra, TListaPolDod> {
    LISTA(TListaPolFiltra);

    void DodajFiltr(
        const QString& nazPola, const QString& wartPola, quint8 typ, quint8 warunekPola, bool bezMaleDuzeLit = false);
};

// All conditions have to hold.
class TFiltrujWg : public TObiekt {
    KLASA(TFiltrujWg, TObiekt);
    PODOBIEKT(0, PolaFiltra, TListaPolFiltra);

    QString JakoSQL(const QString& maskaDaty, bool pominWhere = false) const;  // the mask brings the quotes of a date
};

class TDaneSortKol : public TObiekt {
    KLASA(TDaneSortKol, TObiekt);
    POLE(0, NazwaKol, TPoleString);
    POLE(1, Malejaco, TPoleBoolean);
};

class TListaDaneSortKol : public TListaTyp<TDaneSortKol> {
    LISTA(TListaDaneSortKol);

    TDaneSortKol& DodajSortowanie(const QString& nazwaKol, bool malejaco = false);
};

class TSortujWg : public TObiekt {
    KLASA(TSortujWg, TObiekt);
    PODOBIEKT(0, SortKolumny, TListaDaneSortKol);

    QString JakoSQL(bool pominOrderBy = false) const;
};
