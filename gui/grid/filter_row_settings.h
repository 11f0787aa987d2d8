// What the filter rows of grids remember while the library is loaded.
#pragma once

#include "base/model/lists/lists.h"

class TQVLGFilterData : public TObiekt {
    KLASA(TQVLGFilterData, TObiekt);
    POLE(0, FilterPath, TPoleString);
    POLE(1, FieldName, TPoleString);
    POLE(2, Anywhere, TPoleBoolean);  // no value for false, as in the next
    POLE(3, Filter, TPoleBoolean);
};

class TListaQVLGFilterData : public TListaTyp<TQVLGFilterData> {
    LISTA(TListaQVLGFilterData);
};

class TQVLGFilterConfig : public TObiekt {
    KLASA(TQVLGFilterConfig, TObiekt);
    PODOBIEKT(0, Filters, TListaQVLGFilterData);
};
