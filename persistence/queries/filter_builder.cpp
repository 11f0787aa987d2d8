/*
 * Turns a chain of calls into entries of the filter's condition set. Each state holds a pointer to
 * the same filter, appends its operator, function, field or value there, and returns the state for
 * what may come next. The entries therefore stand in the order in which the calls run, and the
 * states keep nothing else.
 */
#include "persistence/queries/object_filter.h"

static TQVWhereConditions& Warunki(TQVObjectFilter& filtr) { return filtr.QVObjectQuery().ConditionsSet(); }

TQVObjectFilter& TQVOF_State::Dopisz(TQVOperatorType op) const {
    Warunki(*FQVObjectFilter).AddOperator(op);
    return *FQVObjectFilter;
}

TQVObjectFilter& TQVOF_State::Dopisz(TQVFunctionType funkcja) const {
    Warunki(*FQVObjectFilter).AddFunction(funkcja);
    return *FQVObjectFilter;
}

TQVOF_AND TQVOF_CB::_AND() const { return TQVOF_AND(Dopisz(qopAnd)); }
TQVOF_OR TQVOF_CB::_OR() const { return TQVOF_OR(Dopisz(qopOr)); }
TQVOF_CB TQVOF_CB::_CB() const { return TQVOF_CB(Dopisz(qopClosingBracket)); }
void TQVOF_CB::OrderBy(const TArrayOfVariant& pola, const std::vector<bool>& malejaco) const {
    FQVObjectFilter->OrderBy(pola, malejaco);
}

// The field on the right of an operator completes the condition, so a logical operator or a sort
// may follow.
TQVOF_CB TQVOF_FieldOperator::Field(const TVariant& pole) const {
    FQVObjectFilter->AddField(pole);
    return TQVOF_CB(*FQVObjectFilter);
}

TQVOF_FieldOperator TQVOF_FieldOperator::_Upper() const { return TQVOF_FieldOperator(Dopisz(qfnUpper)); }

// The filter passed in is the result of Dopisz, which means that the operator is already in the
// set when the value goes in after it.
TQVOF_CB TQVOF_Field::ZWartoscia(TQVObjectFilter& filtr, const TVariant& wartosc) {
    Warunki(filtr).AddValue(wartosc);
    return TQVOF_CB(filtr);
}

// Returns a field state rather than a finished condition, so the right side can go on, as in a = b
// + 1.
TQVOF_Field TQVOF_Field::ZPolem(TQVObjectFilter& filtr, const TVariant& pole) { return TQVOF_NOT(filtr).Field(pole); }

TQVOF_CB TQVOF_Field::_IN(const TArrayOfVariant& wartosci) const {
    Warunki(*FQVObjectFilter).AddFunctionIn(wartosci);
    return TQVOF_CB(*FQVObjectFilter);
}

TQVOF_Field TQVOF_Upper::Field(const TVariant& pole) const { return TQVOF_NOT(*FQVObjectFilter).Field(pole); }

TQVOF_Field TQVOF_NOT::Field(const TVariant& pole) const {
    FQVObjectFilter->AddField(pole);
    return TQVOF_Field(*FQVObjectFilter);
}

TQVOF_OB TQVOF_NOT::_OB() const { return TQVOF_OB(Dopisz(qopOpeningBracket)); }
TQVOF_Upper TQVOF_NOT::_Upper() const { return TQVOF_Upper(Dopisz(qfnUpper)); }

TQVOF_Exists TQVOF_NOT::_Exists(
    const TVariant& pole, const QString& zapytanie, const TArrayOfVariant& parametry) const {
    TQVParamBinding wiazanie(FQVObjectFilter->QVObjectQuery().Params(), parametry);
    FQVObjectFilter->AddExists(pole, zapytanie, wiazanie);
    return TQVOF_Exists(*FQVObjectFilter);
}

TQVOF_NOT TQVOF_OB::_NOT() const { return TQVOF_NOT(Dopisz(qopNot)); }

TQVOF_AND TQVOF_Where::_AND_IfConditionsExist() const {
    // With no conditions yet the operator is left out, since nothing would stand on its left. The
    // chain continues the same way in both cases.
    return TQVOF_AND(FQVObjectFilter->HasConditions() ? Dopisz(qopAnd) : *FQVObjectFilter);
}

TQVOF_OR TQVOF_Where::_OR_IfConditionsExist() const {
    return TQVOF_OR(FQVObjectFilter->HasConditions() ? Dopisz(qopOr) : *FQVObjectFilter);
}

TQVOF_Where TQVOF_Select::Where() const { return FQVObjectFilter->Where(); }
void TQVOF_Select::OrderBy(const TArrayOfVariant& pola, const std::vector<bool>& malejaco) const {
    FQVObjectFilter->OrderBy(pola, malejaco);
}
