// What a query may call on an object. Query texts come from outside, so they reach only the properties that KLASA_DEF
// lists and the functions that are registered here:
//
//     RejestrujFunkcjeZapytan(TFaktura::KlasaStat(), {u"IleWiekszych"_s, qdtInteger, {{u"Od"_s, qdtInteger}},
//         [](TObiektBazowy& faktura, const TArrayOfVariant& a) -> TVariant { return ...; }});
//
// Every list of objects has GetIleObiektow and ListaPusta.
#pragma once

#include "persistence/queries/data_types.h"
#include <QStringList>

struct TParametrFunkcjiZapytan {
    QString Nazwa;
    TQVDataType Typ = qdtUnknown;
    QStringList Wyliczenie = {};  // the names of the values 0, 1 ... of an enumeration
};

// Several threads may call it at once, each for another object.
struct TFunkcjaZapytan {
    QString Nazwa;
    TQVDataType TypWyniku = qdtUnknown;  // without one it is a procedure, which queries refuse
    std::vector<TParametrFunkcjiZapytan> Parametry;
    std::function<TVariant(TObiektBazowy& obiekt, const TArrayOfVariant& argumenty)> Wywolaj;
};

// Descendants of the class have the function too. It replaces an earlier one of that name. Thread-safe.
void RejestrujFunkcjeZapytan(const TKlasa& klasa, TFunkcjaZapytan funkcja);
std::shared_ptr<const TFunkcjaZapytan> ZnajdzFunkcjeZapytan(const TKlasa& klasa, QStringView nazwa);

// The values for a call from the text between its brackets.
TArrayOfVariant ArgumentyFunkcjiZapytan(const TKlasa& klasa, const TFunkcjaZapytan& funkcja, QStringView tekst);

// The fields of a class that may be abstract.
int NrPolaWKlasie(const TKlasa& klasa, QStringView nazwa);      // -1: none
const TKlasa* TypPolaWKlasie(const TKlasa& klasa, int nrPola);  // none: no such field
