#include "persistence/queries/object_query.h"

KLASA_DEF(TQVSelectFields);   // not registered: no text names it
KLASA_DEF(TQVSorting);        // not registered: no text names it
KLASA_DEF(TQVSortingList);    // not registered: no text names it
KLASA_DEF(TQVOrderByFields);  // not registered: no text names it
KLASA_DEF(TQVObjectQuery);    // not registered: no text names it

void TQVSelectFields::ZerujDane() {
    if (const TQVObjectFieldRefList* pola = FieldsToSelectLubNic()) {
        for (TQVObjectField& pole : *pola) {
            pole.ZerujDanePol({TQVObjectField::nrSelected, TQVObjectField::nrStartListIndex,
                TQVObjectField::nrEndListIndex, TQVObjectField::nrQVFieldAlias});
        }
    }
    TObiekt::ZerujDane();
}

void TQVSortingList::AddSorting(TQVObjectField& pole, bool malejaco) {
    TQVSorting& sortowanie = Dodaj();
    sortowanie.SetObjectFieldRef(&pole);
    sortowanie.SetDesc(malejaco);
}

TQVOFParam& TQVObjectQuery::ParamByName(QStringView nazwa) {
    for (TQVOFParam& parametr : Params())
        if (nazwa.compare(parametr.ParamName(), Qt::CaseInsensitive) == 0) return parametr;
    ZglosBladFmt(u"there is no parameter of name \"%s\"", {nazwa});
}

void TQVObjectQuery::ZerujDane() {
    UstawNiepuste(nrSelectFields, false);  // first: it looks at the fields
    TObiekt::ZerujDane();
}

void TQVObjectQuery::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    ZerujDane();
    TObiekt::WykonajKopiowanie(zrodlo, kopier);
}
