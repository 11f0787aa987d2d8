// What the class kernel tells of a class, as objects of the model: for windows and reports. To read only.
#pragma once

#include "base/model/lists/lists.h"

class TWlasciwosc : public TObiekt {
    KLASA(TWlasciwosc, TObiekt);
    POLE(0, Nazwa, TPoleString);

    const TKlasa* Typ = nullptr;
};

// A field's number is its place here.
class TListaWlasciwosci : public TListaTyp<TWlasciwosc> {
    LISTA(TListaWlasciwosci);
    int JestPoleONazwie(QStringView nazwa) const;  // -1: none
};

class TOpisKlasy : public TObiekt {
    KLASA(TOpisKlasy, TObiekt);
    POLE(0, Nazwa, TPoleString);
    POLE(1, Modul, TPoleString);
    PODOBIEKT(2, ListaWlasciwosci, TListaWlasciwosci);
};

std::unique_ptr<TOpisKlasy> NowyOpisKlasy(const TKlasa& klasa);
