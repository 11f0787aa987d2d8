// Records that all customs documents share: errors of fields and positions, transport, place and date, delivery terms.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"

class TBladPola : public TObiekt {
    KLASA(TBladPola, TObiekt);
    POLE(0, TypBledu, TPoleByte);
    POLE(1, KodBledu, TPoleSmallint);
    POLE(2, OpisBledu, TPoleString);
    POLE(3, NrPola, TPoleByte);
    POLE_REF(4, RefPola, TObiekt);
    POLE(5, DodDaneBledu, TPoleString);
    POLE(6, NazKoduBledu, TPoleString);
};

class TListaBledowPola : public TListaTyp<TBladPola> {
    LISTA(TListaBledowPola);
};

class TBledyPozycji : public TObiekt {
    KLASA(TBledyPozycji, TObiekt);
    POLE(0, PozDokum, TPoleInteger);
    PODOBIEKT(1, Bledy, TListaBledowPola);
};

class TListaBledowPozDokum : public TListaTyp<TBledyPozycji> {
    LISTA(TListaBledowPozDokum);
};

class TTransport : public TObiekt {
    KLASA(TTransport, TObiekt);
    POLE(0, Rodzaj, TPoleString, .rozmiar = 1);
    POLE(1, Znaki, TPoleString, .rozmiar = 27);
    POLE(2, Kraj, TPoleString, .rozmiar = 2);
};

class TTransportZOznacz : public TTransport {
    KLASA(TTransportZOznacz, TTransport);
    POLE(3, OznSrodTransp, TPoleString, .rozmiar = 2, .etykieta = u"Oznacz. środka transp.");
};

class TMiejsceData : public TObiekt {
    KLASA(TMiejsceData, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 35);
    POLE(1, Data, TPoleDateTime);
    POLE(2, NazwiskoImie, TPoleString, .rozmiar = 35);
    POLE(3, Stanowisko, TPoleString, .rozmiar = 35);
    POLE(4, Telefon, TPoleString, .rozmiar = 35);
    POLE(5, Email, TPoleString);
};

class TZglaszPrzedst : public TObiekt {
    KLASA(TZglaszPrzedst, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    POLE(1, RodzKon, TPoleString, .rozmiar = 1);
    POLE(2, Nazwa, TPoleString, .rozmiar = 35);
    POLE(3, Imie, TPoleString, .rozmiar = 30);
    POLE(4, Nazwisko, TPoleString, .rozmiar = 30);
    POLE(5, UlicaDom, TPoleString, .rozmiar = 35);
    POLE(6, KodPoczt, TPoleString, .rozmiar = 9);
    POLE(7, Miasto, TPoleString, .rozmiar = 35);
    POLE(8, Kraj, TPoleString, .rozmiar = 2);
    POLE(9, NIP, TPoleString, .rozmiar = 13);
    POLE(10, REGON, TPoleString, .rozmiar = 14);
    POLE(11, TIN, TPoleString, .rozmiar = 17);
    POLE(12, EORI, TPoleString, .rozmiar = 17);
    POLE(13, NieGenEORI, TPoleBoolean);
    POLE(14, GUIDFirmy, TPoleString, .rozmiar = 22);
    POLE(15, NrSwiadAEO, TPoleString, .rozmiar = 4);
    POLE(16, PESEL, TPoleString, .rozmiar = 11);
    POLE(17, EmailPodmiotu, TPoleString, .rozmiar = 70);
    POLE(18, Identyfikator, TPoleString, .rozmiar = 30);
};

class TDataGodzina : public TObiekt {
    KLASA(TDataGodzina, TObiekt);
    POLE(0, Data, TPoleDateTime);
    POLE(1, Godzina, TPoleDateTime);
};

class TAutoDataGodzina : public TDataGodzina {
    KLASA(TAutoDataGodzina, TDataGodzina);
    POLE(2, Automat, TPoleBoolean);
};

class TWarDostawy : public TObiekt {
    KLASA(TWarDostawy, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 3);
    POLE(1, Miejsce, TPoleString, .rozmiar = 35);
    POLE(2, KodMiejsca, TPoleString, .rozmiar = 1);
};

class TOperDokum : public TObiekt {
    KLASA(TOperDokum, TObiekt);
};
