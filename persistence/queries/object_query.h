// An object query as a tree of model objects. ObjectFields owns every field; all other parts point into it.
#pragma once

#include "persistence/queries/conditions.h"

class TQVSelectFields : public TObiekt {
    KLASA(TQVSelectFields, TObiekt);
    PODOBIEKT(0, FieldsToSelect, TQVObjectFieldRefList);
    POLE(1, SelectAll, TPoleBoolean);
    POLE(2, TopCount, TPoleInteger);  // 0: no limit
    POLE(3, Distinct, TPoleBoolean);
    PODOBIEKT(4, FieldAliases, TQVObjectFieldRefList);
    PODOBIEKT(5, ExistsFields, TQVObjectFieldRefList);  // the selected lists of EXISTS functions

    void ZerujDane() override;  // its fields also stop being selected
};

class TQVSorting : public TObiekt {
    KLASA(TQVSorting, TObiekt);
    POLE_WSK(0, ObjectFieldRef, TQVObjectField);
    POLE(1, Desc, TPoleBoolean);
};

class TQVSortingList : public TQVQueryList<TQVSorting> {
    KLASA(TQVSortingList, TQVQueryList);
    void AddSorting(TQVObjectField& pole, bool malejaco);
};

class TQVOrderByFields : public TObiekt {
    KLASA(TQVOrderByFields, TObiekt);
    PODOBIEKT(0, FieldsToOrderBy, TQVSortingList);
};

// It has a part when that field has a value; SetMaWartosc(nrConditionsSet, false) takes a part away.
class TQVObjectQuery : public TObiekt {
    KLASA(TQVObjectQuery, TObiekt);
    PODOBIEKT(0, ObjectClasses, TPoleStrList);  // the class and its ancestors below TObiekt
    PODOBIEKT(1, SelectFields, TQVSelectFields);
    PODOBIEKT(2, ConditionsSet, TQVWhereConditions);
    PODOBIEKT(3, OrderByFields, TQVOrderByFields);
    PODOBIEKT(4, Params, TQVOFParamList);
    PODOBIEKT(5, ObjectFields, TQVObjectFieldList);  // sorted by name

    TQVOFParam& ParamByName(QStringView nazwa);
    TQVConditionNode& ConditionsStructure() { return ConditionsSet().ConditionsStructure(); }

    void ZerujDane() override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;
};
