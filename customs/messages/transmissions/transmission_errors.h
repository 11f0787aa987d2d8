// Errors that a customs system has found in a document, and the host's report of a sending that has failed.
#pragma once

#include "base/model/lists/lists.h"

// Waga is 1 for a critical error.
class TVizovoWysylkaBlad : public TObiekt {
    KLASA(TVizovoWysylkaBlad, TObiekt);
    POLE(0, TypBledu, TPoleString);
    POLE(1, TrescBledu, TPoleString);
    POLE(2, Waga, TPoleSmallint);
};

class TVizovoWysylkaListaBledow : public TListaTyp<TVizovoWysylkaBlad> {
    LISTA(TVizovoWysylkaListaBledow);

    int IleBledow() const { return GetIleObiektow(); }
    TVizovoWysylkaBlad* Bledy(int nr) const { return (*this)[nr]; }
    TVizovoWysylkaBlad& DodajBlad(std::unique_ptr<TVizovoWysylkaBlad> nowyElem = nullptr, int gdzie = NaKoniec) {
        return static_cast<TVizovoWysylkaBlad&>(DodajObiekt(std::move(nowyElem), gdzie));
    }
};

class TVizovoBladWysylkiKom : public TObiekt {
    KLASA(TVizovoBladWysylkiKom, TObiekt);
    POLE(0, TrescKom, TPoleString);
    PODOBIEKT(1, BladWysylki, TVizovoWysylkaBlad);
};
