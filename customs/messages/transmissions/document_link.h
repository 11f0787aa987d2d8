// A document that a letter does not bring, but points at by a link.
#pragma once

#include "base/model/objects/object.h"

class TDokumZLink : public TObiekt {
    KLASA(TDokumZLink, TObiekt);
    POLE(0, Cialo, TPoleString);
    POLE(1, Link, TPoleString);
    POLE(2, Data, TPoleDateTime);
    POLE(3, TypDokum, TPoleString);
    POLE(4, NrWlasDokLink, TPoleString, .rozmiar = 27, .zapisywane = false);
    POLE(5, LinkWin10, TPoleString);

    // Fills the fields from the body of the letter, and tells whether its second link names a known kind of document.
    // Links of our own link service, whose address is the parameter AdresUslugiLinkow, end differently from others.
    bool DajDaneZCiala(const QString& cialo);
};
