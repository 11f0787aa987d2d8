// Entries of the host's dictionaries.
#pragma once

#include "base/records/additional_fields.h"

class TZakresDat : public TObiekt {
    KLASA(TZakresDat, TObiekt);
    POLE(0, DataOd, TPoleDate);
    POLE(1, DataDo, TPoleDate);
};

class TListaZakresowDat : public TListaTyp<TZakresDat> {
    LISTA(TListaZakresowDat);
};

class TListaPolDodPozSl : public TListaTyp<TPoleDod, TListaPolDod> {
    LISTA(TListaPolDodPozSl);
};

class TPozycja : public TObiekt {
    KLASA(TPozycja, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 70);
    POLE(1, Opis, TPoleString, .rozmiar = 2395);
    POLE(2, OpisEN, TPoleString, .rozmiar = 802);
    POLE(3, WaznyOd, TPoleDateTime);
    POLE(4, WaznyDo, TPoleDateTime);
    POLE(5, Kontekst, TPoleSmallint);
    PODOBIEKT(6, PolaDod, TListaPolDodPozSl);
};

class TPozycjaKraj : public TPozycja {
    KLASA(TPozycjaKraj, TPozycja);
    POLE(7, KodUE, TPoleString, .rozmiar = 3);
    POLE(8, TypKraju, TPoleSmallint);
    PODOBIEKT(9, OkresyWPT, TListaZakresowDat);
    PODOBIEKT(10, OkresyUE, TListaZakresowDat);
};
