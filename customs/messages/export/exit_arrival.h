// IE507, the notice that goods have arrived at the office of exit.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/entry/common_parts.h"

class TIE507ListaInformacjiDodatkowych;
class TIE507Lokalizacja;
class TIE507MiejsceData;
class TIE507MiejsceSkladowania;
class TIE507Przedstawiajacy;
class TIE507ZawiadomienieOPrzybyciu;
class TListaIE507Opakowanie;
class TListaIE507Towar;

class TIE507 : public TKomICS_ECS_SEAP {
    KLASA(TIE507, TKomICS_ECS_SEAP);
    POLE(1, xmlns, TPoleString, .rozmiar = 255);
    POLE(2, NrWlasny, TPoleString, .rozmiar = 22);
    POLE(3, EmailPodmiotu, TPoleString, .rozmiar = 70);
    PODOBIEKT(4, ZawiadomienieOPrzybyciu, TIE507ZawiadomienieOPrzybyciu);
    POLE(5, PlacowkaPodmiotu, TPoleString);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);
    void UstawECS2(const QString& idOddzialu) { SetPlacowkaPodmiotu(idOddzialu); }
};

class TIE507ZawiadomienieOPrzybyciu : public TObiekt {
    KLASA(TIE507ZawiadomienieOPrzybyciu, TObiekt);
    POLE(0, MRN, TPoleString, .rozmiar = 35);
    POLE(1, DeklaracjaECS, TPoleBoolean);
    POLE(2, ZgloszenieECS, TPoleBoolean, .etykieta = u"Zgłoszenie w ECS");
    POLE(3, UCWyprowadzenia, TPoleString, .rozmiar = 8, .etykieta = u"UC wyprowadzenia");
    POLE(4, Skladowanie, TPoleBoolean, .etykieta = u"Składowanie");
    POLE(5, Tranzyt, TPoleBoolean);
    PODOBIEKT(6, Przedstawiajacy, TIE507Przedstawiajacy, .etykieta = u"Przedstawiający");
    PODOBIEKT(7, Lokalizacja, TIE507Lokalizacja);
    PODOBIEKT(8, MiejsceSkladowania, TIE507MiejsceSkladowania, .etykieta = u"Miejsce składowania");
    PODOBIEKT(9, Towar, TListaIE507Towar, .etykieta = u"Towary");
    PODOBIEKT(10, MiejsceData, TIE507MiejsceData, .etykieta = u"Miejsce i data");
    PODOBIEKT(11, InformacjaDodatkowa, TIE507ListaInformacjiDodatkowych);
};

class TIE507Towar : public TObiekt {
    KLASA(TIE507Towar, TObiekt);
    POLE(0, Nr, TPoleSmallint);
    POLE(1, KodTowarowy, TPoleString, .rozmiar = 22, .etykieta = u"Kod towarowy");
    POLE(2, OpisTowaru, TPoleString, .rozmiar = 280);
    POLE(3, MasaBrutto, TPoleString, .etykieta = u"Masa brutto");
    PODOBIEKT(4, Opakowanie, TListaIE507Opakowanie);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr);
};

class TListaIE507Towar : public TListaTyp<TIE507Towar> {
    LISTA(TListaIE507Towar);
};

class TIE507InformacjaDodatkowa : public TObiekt {
    KLASA(TIE507InformacjaDodatkowa, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 5);
    POLE(1, Tekst, TPoleString, .rozmiar = 70);

    // With a list, the answer and the window are for all that it holds. The errors name a number above 0.
    bool DokumentPoprawny(
        bool pokazInfo, bool pytajOIgnorowanieBledow, int nrPoz = 0, TStringList* zewnListaBledow = nullptr);
};

class TIE507ListaInformacjiDodatkowych : public TListaTyp<TIE507InformacjaDodatkowa> {
    LISTA(TIE507ListaInformacjiDodatkowych);
};

class TIE507Przedstawiajacy : public TObiekt {
    KLASA(TIE507Przedstawiajacy, TObiekt);
    POLE(0, TIN, TPoleString, .rozmiar = 17);
    POLE(1, Nazwa, TPoleString, .rozmiar = 35);
    POLE(2, UlicaNumer, TPoleString, .rozmiar = 35, .etykieta = u"Ulica");
    POLE(3, KodPocztowy, TPoleString, .rozmiar = 9, .etykieta = u"Kod pocztowy");
    POLE(4, Miejscowosc, TPoleString, .rozmiar = 35, .etykieta = u"Miejscowość");
    POLE(5, Kraj, TPoleString, .rozmiar = 2);
    POLE(6, EORI, TPoleString, .rozmiar = 17);
    POLE(7, EmailPodmiotu, TPoleString, .rozmiar = 70);
    POLE(8, PESEL, TPoleString);
    POLE(9, InnyIdent, TPoleString);
};

class TIE507Opakowanie : public TObiekt {
    KLASA(TIE507Opakowanie, TObiekt);
    POLE(0, Rodzaj, TPoleString, .rozmiar = 2);
    POLE(1, LiczbaOpakowan, TPoleInteger, .etykieta = u"Liczba opakowań");
    POLE(2, LiczbaSztuk, TPoleInteger, .etykieta = u"Liczba Sztuk");

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr);
};

class TListaIE507Opakowanie : public TListaTyp<TIE507Opakowanie> {
    LISTA(TListaIE507Opakowanie);
};

class TIE507Lokalizacja : public TObiekt {
    KLASA(TIE507Lokalizacja, TObiekt);
    POLE(0, UC, TPoleString, .rozmiar = 8);
    POLE(1, Miejsce, TPoleString, .rozmiar = 17);
    POLE(2, Opis, TPoleString, .rozmiar = 35);
};

class TIE507MiejsceSkladowania : public TObiekt {
    KLASA(TIE507MiejsceSkladowania, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 17);
    POLE(1, Opis, TPoleString, .rozmiar = 35);
};

class TIE507MiejsceData : public TObiekt {
    KLASA(TIE507MiejsceData, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 35);
    POLE(1, Data, TPoleDateTime);
};
