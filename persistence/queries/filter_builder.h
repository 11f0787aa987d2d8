// A query written as a chain of calls. Each call returns a state that offers only what may follow:
//
//     filtr.Select({u"KodCN"}).Where().Field(u"Ilosc")._GT(5)._AND().Field(u"KodCN")._Like(u"84%").OrderBy({0},
//     {true});
//
// A field is given by its path or its number. A state must not outlive its filter.
#pragma once

#include "persistence/queries/data_types.h"

class TQVObjectFilter;
class TQVOF_AND;
class TQVOF_Exists;
class TQVOF_Field;
class TQVOF_NOT;
class TQVOF_OB;
class TQVOF_OR;
class TQVOF_Upper;

// NOLINTBEGIN(bugprone-reserved-identifier): the underscore sets the words of the language apart

class TQVOF_State {
public:
    explicit TQVOF_State(TQVObjectFilter& filtr) : FQVObjectFilter(&filtr) {}

protected:
    TQVObjectFilter& Dopisz(TQVOperatorType op) const;
    TQVObjectFilter& Dopisz(TQVFunctionType funkcja) const;

    TQVObjectFilter* FQVObjectFilter;
};

// A condition is complete.
class TQVOF_CB : public TQVOF_State {
public:
    using TQVOF_State::TQVOF_State;
    TQVOF_AND _AND() const;
    TQVOF_OR _OR() const;
    TQVOF_CB _CB() const;
    void OrderBy(const TArrayOfVariant& pola, const std::vector<bool>& malejaco = {}) const;
};

class TQVOF_Exists : public TQVOF_CB {
public:
    using TQVOF_CB::TQVOF_CB;
};

class TQVOF_FieldOperator : public TQVOF_State {
public:
    using TQVOF_State::TQVOF_State;
    TQVOF_CB Field(const TVariant& pole) const;
    TQVOF_FieldOperator _Upper() const;
};

// Three forms of an operator: _EQ(value), _EQ() and _EQ_Field(field).
#define QVOF_OPERATOR(NAZWA, KOD) \
    TQVOF_CB NAZWA(const TVariant& wartosc) const { return ZWartoscia(Dopisz(KOD), wartosc); } \
    TQVOF_FieldOperator NAZWA() const { return TQVOF_FieldOperator(Dopisz(KOD)); } \
    TQVOF_Field NAZWA##_Field(const TVariant& pole) const { return ZPolem(Dopisz(KOD), pole); }

class TQVOF_Field : public TQVOF_State {
public:
    using TQVOF_State::TQVOF_State;
    QVOF_OPERATOR(_EQ, qopEqual)
    QVOF_OPERATOR(_NOT_EQ, qopNotEqual)
    QVOF_OPERATOR(_GT, qopGreater)
    QVOF_OPERATOR(_GET, qopGreaterOrEqual)
    QVOF_OPERATOR(_LT, qopLess)
    QVOF_OPERATOR(_LET, qopLessOrEqual)
    QVOF_OPERATOR(_ADD, qopAdd)
    QVOF_OPERATOR(_SUBTRACT, qopSubtract)
    QVOF_OPERATOR(_MULTIPLY, qopMultiply)
    QVOF_OPERATOR(_DIVIDE, qopDivide)
    QVOF_OPERATOR(_BAND, qopBitAnd)
    QVOF_OPERATOR(_BOR, qopBitOr)
    QVOF_OPERATOR(_BNOT, qopBitNot)
    TQVOF_CB _Like(const TVariant& wzorzec) const { return ZWartoscia(Dopisz(qfnLike), wzorzec); }
    TQVOF_Field _Like_Field(const TVariant& pole) const { return ZPolem(Dopisz(qfnLike), pole); }
    TQVOF_CB _IN(const TArrayOfVariant& wartosci) const;

private:
    static TQVOF_CB ZWartoscia(TQVObjectFilter& filtr, const TVariant& wartosc);
    static TQVOF_Field ZPolem(TQVObjectFilter& filtr, const TVariant& pole);
};

#undef QVOF_OPERATOR

class TQVOF_Upper : public TQVOF_State {
public:
    using TQVOF_State::TQVOF_State;
    TQVOF_Field Field(const TVariant& pole) const;
};

// A condition begins.
class TQVOF_NOT : public TQVOF_State {
public:
    using TQVOF_State::TQVOF_State;
    TQVOF_Field Field(const TVariant& pole) const;
    TQVOF_OB _OB() const;
    TQVOF_Upper _Upper() const;
    TQVOF_Exists _Exists(const TVariant& pole, const QString& zapytanie, const TArrayOfVariant& parametry = {}) const;
};

// A condition begins, and may be negated.
class TQVOF_OB : public TQVOF_NOT {
public:
    using TQVOF_NOT::TQVOF_NOT;
    TQVOF_NOT _NOT() const;
};

class TQVOF_AND : public TQVOF_OB {
public:
    using TQVOF_OB::TQVOF_OB;
};

class TQVOF_OR : public TQVOF_OB {
public:
    using TQVOF_OB::TQVOF_OB;
};

class TQVOF_Where : public TQVOF_OB {
public:
    using TQVOF_OB::TQVOF_OB;
    TQVOF_AND _AND_IfConditionsExist() const;
    TQVOF_OR _OR_IfConditionsExist() const;
};

class TQVOF_Select : public TQVOF_State {
public:
    using TQVOF_State::TQVOF_State;
    TQVOF_Where Where() const;
    void OrderBy(const TArrayOfVariant& pola, const std::vector<bool>& malejaco = {}) const;
};

// NOLINTEND(bugprone-reserved-identifier)
