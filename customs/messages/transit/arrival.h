// IE07, the notice that goods in transit have arrived.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/transit/headers.h"

class TIE07InneZdarzenie;
class TIE07ListaZdarzenie;
class TIE07Lokalizacja;
class TIE07MiejsceData;
class TIE07PrzedstawiajacyOdbiorca;
class TIE07Przedstawiciel;
class TIE07Przeladunek;
class TIE07Rodzaj;
class TIE07Transport;
class TIE07UC;
class TIE07ZawiadomienieOPrzybyciu;
class TIE44ZamknieciaCelne;

class TIE07 : public TObiekt {
    KLASA(TIE07, TObiekt);
    POLE(0, xmlns, TPoleString);
    POLE(1, typyxmlns, TPoleString, .xml = u"xmlns:typy");
    POLE(2, EmailPodmiotu, TPoleString, .rozmiar = 70);
    PODOBIEKT(3, Naglowek, TNaglowekMrnKanalZwrotny);
    PODOBIEKT(4, ZawiadomienieOPrzybyciu, TIE07ZawiadomienieOPrzybyciu);
    POLE(5, DoPUESC, TPoleBoolean, .pomijaneWXML = true);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
    bool CzyPU() const;                                                   // under the simplified procedure
    void UstawDaneNCTS1LUB2() { UstawFormeNCTS(*this, DoPUESC(), u"IE07w2r0.xsd", u"/schematy/NCTS2/IE007/2013/10/"); }
    void PrzepiszDaneNCTS2DoNCTS() { PrzepiszNaglowekNCTSDoTresci(*this); }
    QString DajNrMRN() const { return DajMRNKomunikatuNCTS(*this); }

    void WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    QString AliasXMLPolaNr(int nrPola) const override;
    bool MoznaCzytacDaneTypu(QStringView nazwaTypu) const override;
};

class TIE07ZawiadomienieOPrzybyciu : public TObiekt {
    KLASA(TIE07ZawiadomienieOPrzybyciu, TObiekt);
    POLE(0, NrWlasny, TPoleString, .rozmiar = 14);
    POLE(1, MRN, TPoleString, .rozmiar = 18);
    PODOBIEKT(2, Rodzaj, TIE07Rodzaj);
    PODOBIEKT(3, UC, TIE07UC);
    PODOBIEKT(4, PrzedstawiajacyOdbiorca, TIE07PrzedstawiajacyOdbiorca);
    PODOBIEKT(5, Zdarzenie, TIE07ListaZdarzenie);
    PODOBIEKT(6, MiejsceData, TIE07MiejsceData);
};

class TIE07Zdarzenie : public TObiekt {
    KLASA(TIE07Zdarzenie, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 35);
    POLE(1, Kraj, TPoleString, .rozmiar = 2);
    POLE(2, WSystemie, TPoleBoolean);
    PODOBIEKT(3, Przeladunek, TIE07Przeladunek);
    PODOBIEKT(4, InneZdarzenie, TIE07InneZdarzenie);
    PODOBIEKT(5, ZamknieciaCelne, TIE44ZamknieciaCelne);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
};

class TIE07ListaZdarzenie : public TListaTyp<TIE07Zdarzenie> {
    LISTA(TIE07ListaZdarzenie);
};

class TIE07Rodzaj : public TObiekt {
    KLASA(TIE07Rodzaj, TObiekt);
    POLE(0, PU, TPoleBoolean, .xml = u"ProceduraUproszczona");
    POLE(1, NrPozwolenia, TPoleString, .rozmiar = 35);
};

class TIE07UC : public TObiekt {
    KLASA(TIE07UC, TObiekt);
    POLE(0, UCPrzedstawienia, TPoleString, .rozmiar = 8);
    PODOBIEKT(1, Lokalizacja, TIE07Lokalizacja);
};

class TIE07Lokalizacja : public TObiekt {
    KLASA(TIE07Lokalizacja, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 17, .xml = u"MiejsceWskazaneWPozwoleniu");
    POLE(1, Opis, TPoleString, .rozmiar = 35, .xml = u"OpisLokalizacji");
};

class TIE07PrzedstawiajacyOdbiorca : public TObiekt {
    KLASA(TIE07PrzedstawiajacyOdbiorca, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 35);
    POLE(1, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(4, Kraj, TPoleString, .rozmiar = 2);
    POLE(5, TIN, TPoleString, .rozmiar = 17);
    PODOBIEKT(6, Przedstawiciel, TIE07Przedstawiciel, .xml = u"typy:Przedstawiciel");

    QString AliasXMLPolaNr(int nrPola) const override;  // without the prefix in a message of the older form
};

class TIE07Przedstawiciel : public TObiekt {
    KLASA(TIE07Przedstawiciel, TObiekt);
    POLE(0, TIN, TPoleString, .rozmiar = 17);
};

class TIE07MiejsceData : public TObiekt {
    KLASA(TIE07MiejsceData, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 35);
    POLE(1, Data, TPoleDateTime);
};

class TIE44Kontener : public TObiekt {
    KLASA(TIE44Kontener, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 17);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
};

class TIE44ListaKontener : public TListaTyp<TIE44Kontener> {
    LISTA(TIE44ListaKontener);
};

class TIE07Przeladunek : public TObiekt {
    KLASA(TIE07Przeladunek, TObiekt);
    POLE(0, DataAdnotacji, TPoleDateTime);
    POLE(1, WladzeAdnotacji, TPoleString, .rozmiar = 35);
    POLE(2, MiejsceAdnotacji, TPoleString, .rozmiar = 35);
    POLE(3, KrajAdnotacji, TPoleString, .rozmiar = 2);
    PODOBIEKT(4, Transport, TIE07Transport);
    PODOBIEKT(5, Kontener, TIE44ListaKontener);
};

class TIE07Transport : public TObiekt {
    KLASA(TIE07Transport, TObiekt);
    POLE(0, Znaki, TPoleString, .rozmiar = 27);
    POLE(1, Kraj, TPoleString, .rozmiar = 2);
};

class TIE07InneZdarzenie : public TObiekt {
    KLASA(TIE07InneZdarzenie, TObiekt);
    POLE(0, InneZdarzenie, TPoleBoolean);
    POLE(1, Opis, TPoleString, .rozmiar = 350);
    POLE(2, DataAdnotacji, TPoleDateTime);
    POLE(3, WladzeAdnotacji, TPoleString, .rozmiar = 35);
    POLE(4, MiejsceAdnotacji, TPoleString, .rozmiar = 35);
    POLE(5, KrajAdnotacji, TPoleString, .rozmiar = 2);
};

class TIE44Zamkniecie : public TObiekt {
    KLASA(TIE44Zamkniecie, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 20);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
};

class TIE44ListaZamkniecie : public TListaTyp<TIE44Zamkniecie> {
    LISTA(TIE44ListaZamkniecie);
};

class TIE44ZamknieciaCelne : public TObiekt {
    KLASA(TIE44ZamknieciaCelne, TObiekt);
    POLE(0, Ilosc, TPoleSmallint);
    PODOBIEKT(1, Zamkniecie, TIE44ListaZamkniecie);

    // The seals carry the prefix "typy:" only in a TIE07 for PUESC; reading takes both names.
    QString AliasXMLPolaNr(int nrPola) const override;
    int NrPolaOAliasieXML(QAnyStringView nazwa) const override;
};
