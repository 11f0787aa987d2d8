// The expression of an EVAL field: eval(Pos('A', Self.KodCN) + Self.Skladniki[0].Ilosc * 2)
//
// It knows numbers, 'texts', True, False and MaxInt; or, xor, and, not, comparisons, + - * / div mod; Pos and
// RegEx_IsMatch; and behind Self fields, list elements, properties and registered functions (class_functions.h).
#pragma once

#include "persistence/queries/data_types.h"

// Keeps nothing of an evaluation, so that copies of a filter and threads can share it.
class TQVEvalExpression {
public:
    struct TWynik {
        TVariant Wartosc = {};         // empty for an object, and for a function named without brackets
        TQVDataType Typ = qdtUnknown;  // known where a field or a function tells it
        TFieldRef Obiekt = {};
    };
    struct TOtoczenie {
        TObiektBazowy& Self;
        bool Proba = false;  // on an empty object: every branch is walked, and dividing by 0 is no error
    };
    using TWezel = std::function<TWynik(const TOtoczenie&)>;

    // Also tries it on an empty object of the class, so that a wrong name is an error at once.
    TQVEvalExpression(const QString& tekst, const TKlasa& klasa);

    TWynik Oblicz(TObiektBazowy& self) const { return FKorzen({self}); }

private:
    TWezel FKorzen;
};
