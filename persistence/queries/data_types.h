// The codes of object queries: types of data, operators and functions. The numbers appear in messages.
#pragma once

#include "base/model/fields/field.h"

// Each is also the number of the field of TQVValue that holds such a value.
enum TQVDataType : quint8 {
    qdtUnknown = 0,
    qdtByte = 2,
    qdtBoolean = 3,
    qdtString = 4,
    qdtRawByteString = 5,
    qdtWideString = 6,
    qdtSmallint = 7,
    qdtWord = 8,
    qdtInteger = 9,
    qdtCardinal = 10,
    qdtInt64 = 11,
    qdtDouble = 12,
    qdtDate = 13,
    qdtTime = 14,
    qdtDateTime = 15,
    qdtStrList = 16,
    qdtWideStrList = 17,
    qdtIntList = 18,
    qdtInt64List = 19,
    qdtDoubleList = 20,
    qdtObject = 21,
    qdtCurrency = 23,
    qdtCurrencyList = 24,
    qdtObjectList = 25,
};

enum TQVOperatorType : quint8 {
    qopAnd = 0,
    qopOr = 1,
    qopNot = 2,
    qopEqual = 3,
    qopGreater = 4,
    qopGreaterOrEqual = 5,
    qopLess = 6,
    qopLessOrEqual = 7,
    qopOpeningBracket = 8,
    qopClosingBracket = 9,
    qopNotEqual = 10,
    qopAdd = 11,
    qopSubtract = 12,
    qopMultiply = 13,
    qopDivide = 14,
    qopBitAnd = 15,
    qopBitOr = 16,
    qopBitNot = 17,
};

enum TQVFunctionType : quint8 { qfnLike = 0, qfnIn = 1, qfnUpper = 2, qfnExists = 3 };
enum TQVNodeType : quint8 { qntOperator = 1, qntFunction = 2, qntValue = 3, qntField = 4 };

constexpr bool JestOperatoremPorownania(int op) {
    return (op >= qopEqual && op <= qopLessOrEqual) || op == qopNotEqual;
}
constexpr bool JestTypemListyWartosci(int typ) {
    return (typ >= qdtStrList && typ <= qdtDoubleList) || typ == qdtCurrencyList;
}

TQVDataType TypDanychKlasy(const TKlasa& klasaPola);  // an error for a class that queries do not know
TQVDataType TypDanychVariantu(const TVariant& wartosc);
TVariant DomyslnaWartoscTypu(int typ);  // what an empty value counts as; an error for lists and objects

// Arithmetic and bit operators. Null gives Null; "+" joins two texts; "~" looks at `a` only.
TVariant DzialanieNaVariantach(int op, const TVariant& a, const TVariant& b = {});

// -1, 0 or 1. A text beside a number or a date is read as one.
int PorownajVariantyZapytania(const TVariant& a, const TVariant& b);
bool SpelniaPorownanie(int op, int wynikPorownania);  // for all comparisons but "<>"

// The value of a query's field in one object: the object's own field, or a computed one that lives as long as this.
class TFieldRef {
public:
    TFieldRef(TPole* pozyczone = nullptr) : FPole(pozyczone) {}
    explicit TFieldRef(std::unique_ptr<TPole> wlasne) : FPole(wlasne.get()), FWlasne(std::move(wlasne)) {}
    static TFieldRef Obliczone(int typ, const TVariant& wartosc);

    TPole* Wsk() const { return FPole; }
    TPole* operator->() const { return FPole; }
    TPole& operator*() const { return *FPole; }
    explicit operator bool() const { return FPole; }

private:
    TPole* FPole;
    std::shared_ptr<TPole> FWlasne;
};
