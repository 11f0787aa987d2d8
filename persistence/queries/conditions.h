// The WHERE part of an object query: a flat list of entries as they were written, and the tree made of it.
#pragma once

#include "persistence/queries/query_fields.h"

class TQVConditionNodeList;
class TQVObjectFilter;

// A field among the conditions.
class TQVObjectFieldRef : public TObiekt {
    KLASA(TQVObjectFieldRef, TObiekt);
    POLE_WSK(0, OFRef, TQVObjectField);
};

class TQVOperator : public TObiekt {
    KLASA(TQVOperator, TObiekt);
    POLE(0, OpType, TPoleByte, .xml = u"Type");  // TQVOperatorType
};

class TQVFunction : public TObiekt {
    KLASA(TQVFunction, TObiekt);
    POLE(0, FunType, TPoleByte);  // TQVFunctionType
};

class TQVFunctionIn : public TQVFunction {
    KLASA(TQVFunctionIn, TQVFunction);
    PODOBIEKT(1, Args, TQVValueList);
};

class TQVFunctionExists : public TQVFunction {
    KLASA(TQVFunctionExists, TQVFunction);
    PODOBIEKT(1, QVOFExists, TQVObjectFilter);  // the sub-query over the elements of the list
    POLE_WSK(2, WskExistsFieldRef, TQVObjectField);

    TQVObjectField* ExistsFieldRef() const { return WskExistsFieldRef(); }
    void SetExistsFieldRef(TQVObjectField* pole) { SetWskExistsFieldRef(pole); }
};

class TListaRefQVFunctionExists : public TQVQueryList<TQVFunctionExists, TListaWskObiektow> {
    KLASA(TListaRefQVFunctionExists, TQVQueryList);
};

// Holds TQVObjectFieldRef, TQVValue, TQVOperator and TQVFunction.
class TQVConditionsCollection : public TKolekcjaObiektow {
    KLASA(TQVConditionsCollection, TKolekcjaObiektow);
    TObiektBazowy* Last() const { return GetObiekty(GetIleObiektow() - 1); }
};

class TQVConditionNode : public TObiekt {
    KLASA(TQVConditionNode, TObiekt);
    POLE_WSK(0, NodeObjectRef, TObiektBazowy);  // the entry; for a field its TQVObjectField
    PODOBIEKT(1, SubNodes, TQVConditionNodeList);
    POLE(2, NodeObjectType, TPoleByte);  // TQVNodeType

    // The same at hand for the evaluation, which asks for each object. Filled when the tree is built.
    struct TSkrot {
        TObiektBazowy* Wpis = nullptr;
        int Rodzaj = 0;
        int Kod = 0;  // of the operator or function
        const TQVConditionNode* Lewy = nullptr;
        const TQVConditionNode* Prawy = nullptr;
        int Wysokosc = 0;
    } Skrot;
};

class TQVConditionNodeList : public TQVQueryList<TQVConditionNode> {
    KLASA(TQVConditionNodeList, TQVQueryList);
};

// An entry that is refused is not appended; those before it stay.
class TQVWhereConditions : public TObiekt {
    KLASA(TQVWhereConditions, TObiekt);
    PODOBIEKT(0, Conditions, TQVConditionsCollection);
    PODOBIEKT(1, FunExistsRefList, TListaRefQVFunctionExists);

    void AddOperator(TQVOperatorType typ);
    TQVValue& AddValue(const TVariant& wartosc);  // typed by the nearest field or value before it
    void AddFunction(TQVFunctionType typ);
    TQVValueList& AddFunctionIn(const TArrayOfVariant& wartosci);
    void AddEntry(std::unique_ptr<TObiekt> wpis);  // unchecked
    void RemoveLastEntry();

    // The root of the tree. It is built on first use and kept until the conditions change.
    TQVConditionNode& ConditionsStructure();
    static constexpr int MaxTreeHeight = 2000;  // walking and freeing the tree call themselves

    void ZerujDane() override;
    void UstawNiepuste(int nrPola, bool niepuste) override;

private:
    std::unique_ptr<TQVConditionNode> FQVConditionNode;
};
