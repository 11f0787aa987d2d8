// IE14, the request to cancel a transit declaration.
#pragma once

#include "base/model/lists/lists.h"

class TIE14GlownyZobowiazany;
class TIE14Przedstawiciel;
class TIE14UC;
class TIE14WniosekOUniewaznienie;
class TNaglowekMrnKanalZwrotny;

class TIE14 : public TObiekt {
    KLASA(TIE14, TObiekt);
    POLE(0, xmlns, TPoleString);
    POLE(1, typyxmlns, TPoleString, .xml = u"xmlns:typy");
    POLE(2, EmailPodmiotu, TPoleString, .rozmiar = 70);
    PODOBIEKT(3, Naglowek, TNaglowekMrnKanalZwrotny);
    PODOBIEKT(4, WniosekOUniewaznienie, TIE14WniosekOUniewaznienie);
    POLE(5, DoPUESC, TPoleBoolean);  // never written to XML
};

class TIE14WniosekOUniewaznienie : public TObiekt {
    KLASA(TIE14WniosekOUniewaznienie, TObiekt);
    POLE(0, NrWlasny, TPoleString, .rozmiar = 14);
    POLE(1, MRN, TPoleString, .rozmiar = 18);
    POLE(2, DataWniosku, TPoleDateTime);
    POLE(3, Powod, TPoleString, .rozmiar = 350);
    PODOBIEKT(4, UC, TIE14UC);
    PODOBIEKT(5, GlownyZobowiazany, TIE14GlownyZobowiazany);
};

class TIE14UC : public TObiekt {
    KLASA(TIE14UC, TObiekt);
    POLE(0, UCZgloszenia, TPoleString, .rozmiar = 8);
};

class TIE14GlownyZobowiazany : public TObiekt {
    KLASA(TIE14GlownyZobowiazany, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 35);
    POLE(1, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(4, Kraj, TPoleString, .rozmiar = 2);
    POLE(5, TIN, TPoleString, .rozmiar = 17);
    POLE(6, TIRholder, TPoleBoolean);
    PODOBIEKT(7, Przedstawiciel, TIE14Przedstawiciel);  // XML name is "typy:Przedstawiciel" when the principal lies inside a TIE14
};

class TIE14Przedstawiciel : public TObiekt {
    KLASA(TIE14Przedstawiciel, TObiekt);
    POLE(0, TIN, TPoleString);
};
