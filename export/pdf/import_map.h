// Where the data stand on a page of a known form. Places are in millimetres from its upper left corner.
#pragma once

#include "base/model/lists/lists.h"

// A field with the number 0 must show its TrescPola, or the page is of another kind.
class TPoleImportu : public TObiekt {
    KLASA(TPoleImportu, TObiekt);
    POLE(0, NrPola, TPoleSmallint);
    POLE(1, ZnakPola, TPoleString);
    POLE(2, Podpole, TPoleSmallint);
    POLE(3, PozX, TPoleDouble);
    POLE(4, PozY, TPoleDouble);
    POLE(5, SzerPola, TPoleDouble);
    POLE(6, WysPola, TPoleDouble);
    POLE(7, TrescPola, TPoleString);
    POLE(8, UzyjOCR, TPoleBoolean);

    bool Rozpoznajace() const { return NrPola() == 0; }
    QString OpisTekstowy() const override;
};

class TListaPolImportu : public TListaTyp<TPoleImportu> {
    LISTA(TListaPolImportu);

    void PosortujPolaImportu();
    TPoleImportu* DajPole(qint16 nrPola, qint16 podpole, const QString& znakPola = {}, bool tworz = false);
};
