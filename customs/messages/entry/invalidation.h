// WOU, the request to invalidate a declaration.
#pragma once

#include "base/model/lists/lists.h"

// Declared ahead because the classes below name their parts before those are defined.
class TWOUMiejsceData;
class TWOUUC;
class TWOUWniosekOUniewaznienie;
class TWOUZglaszajacy;

// The outer message; the request itself is in WniosekOUniewaznienie.
class TWOU : public TObiekt {
    KLASA(TWOU, TObiekt);
    POLE(0, xmlns, TPoleString, .rozmiar = 255);
    POLE(1, EmailPodmiotu, TPoleString, .rozmiar = 35);
    PODOBIEKT(2, WniosekOUniewaznienie, TWOUWniosekOUniewaznienie);
    // This field and the two after it are marked as not saved, so they must be set again after
    // loading.
    POLE(3, IdDokZr, TPoleInteger, .zapisywane = false);
    POLE(4, TypDokZr, TPoleSmallint, .zapisywane = false);
    POLE(5, NrZestawu, TPoleByte, .zapisywane = false);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);
};

class TWOUWniosekOUniewaznienie : public TObiekt {
    KLASA(TWOUWniosekOUniewaznienie, TObiekt);
    // Must begin with two digits of the current year and WOU.
    POLE(0, NrWlasny, TPoleString, .rozmiar = 14);
    POLE(1, UniewaznianyNrVizovo, TPoleString, .rozmiar = 40);
    POLE(2, Powod, TPoleString, .rozmiar = 1024);
    PODOBIEKT(3, UC, TWOUUC);
    PODOBIEKT(4, Zglaszajacy, TWOUZglaszajacy);
    PODOBIEKT(5, MiejsceData, TWOUMiejsceData);
};

// Holds only the office code, which must be exactly 8 characters.
class TWOUUC : public TObiekt {
    KLASA(TWOUUC, TObiekt);
    POLE(0, UCZgloszenia, TPoleString, .rozmiar = 8);
};

// The check requires every field except Regon once any data of the declarant is given.
class TWOUZglaszajacy : public TObiekt {
    KLASA(TWOUZglaszajacy, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 35);
    POLE(1, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(4, Kraj, TPoleString, .rozmiar = 2);
    POLE(5, TIN, TPoleString, .rozmiar = 17);
    POLE(6, Regon, TPoleString, .rozmiar = 14);
};

// All three fields are required by TWOU::DokumentPoprawny.
class TWOUMiejsceData : public TObiekt {
    KLASA(TWOUMiejsceData, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 35);
    POLE(1, Data, TPoleDateTime);
    POLE(2, NazwiskoImie, TPoleString, .rozmiar = 35);
};
