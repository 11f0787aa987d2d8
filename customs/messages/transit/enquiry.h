// IE141, the answer to an enquiry about a transit.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/transit/headers.h"

class TIE141GlownyZobowiazany;
class TIE141GlownyZobowiazanyPrzedstawiciel;
class TIE141Poszukiwanie;
class TIE141PoszukiwanieTranzytu;
class TIE141RzeczywistyOdbiorca;
class TIE141UC;

class TIE141 : public TObiekt {
    KLASA(TIE141, TObiekt);
    POLE(0, xmlns, TPoleString, .rozmiar = 60);
    POLE(1, typyxmlns, TPoleString, .xml = u"xmlns:typy");
    POLE(2, EmailPodmiotu, TPoleString, .rozmiar = 70);
    PODOBIEKT(3, Naglowek, TNaglowekMrnKanalZwrotny);
    PODOBIEKT(4, PoszukiwanieTranzytu, TIE141PoszukiwanieTranzytu);
    POLE(5, DoPUESC, TPoleBoolean, .pomijaneWXML = true);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);
    void UstawDaneNCTS1LUB2() { UstawFormeNCTS(*this, DoPUESC(), u"IE141w2r0.xsd", u"/schematy/NCTS2/IE141/2013/10/"); }
    void PrzepiszDaneNCTS2DoNCTS() { PrzepiszNaglowekNCTSDoTresci(*this); }

    void WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
};

class TIE141PoszukiwanieTranzytu : public TObiekt {
    KLASA(TIE141PoszukiwanieTranzytu, TObiekt);
    POLE(0, NrWlasny, TPoleString, .rozmiar = 10);
    POLE(1, MRN, TPoleString, .rozmiar = 18);
    PODOBIEKT(2, GlownyZobowiazany, TIE141GlownyZobowiazany);
    PODOBIEKT(3, UC, TIE141UC);
    PODOBIEKT(4, RzeczywistyOdbiorca, TIE141RzeczywistyOdbiorca);
    PODOBIEKT(5, Poszukiwanie, TIE141Poszukiwanie);
};

class TIE141GlownyZobowiazany : public TObiekt {
    KLASA(TIE141GlownyZobowiazany, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 35);
    POLE(1, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(4, Kraj, TPoleString, .rozmiar = 2);
    POLE(5, TIN, TPoleString, .rozmiar = 17);
    POLE(6, TIRholder, TPoleBoolean);
    PODOBIEKT(7, Przedstawiciel, TIE141GlownyZobowiazanyPrzedstawiciel, .xml = u"typy:Przedstawiciel");

    QString AliasXMLPolaNr(int nrPola) const override;  // without the prefix in a message of the older form
};

class TIE141GlownyZobowiazanyPrzedstawiciel : public TObiekt {
    KLASA(TIE141GlownyZobowiazanyPrzedstawiciel, TObiekt);
    POLE(0, TIN, TPoleString, .atrybut = true);
};

class TIE141UC : public TObiekt {
    KLASA(TIE141UC, TObiekt);
    POLE(0, UCPoszukiwania, TPoleString, .rozmiar = 8);
    POLE(1, UCOkazania, TPoleString, .rozmiar = 8);
};

class TIE141RzeczywistyOdbiorca : public TObiekt {
    KLASA(TIE141RzeczywistyOdbiorca, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 35);
    POLE(1, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(4, Kraj, TPoleString, .rozmiar = 2);
    POLE(5, TIN, TPoleString, .rozmiar = 17);
};

class TIE141Poszukiwanie : public TObiekt {
    KLASA(TIE141Poszukiwanie, TObiekt);
    POLE(0, DataDostarczeniaTC11, TPoleDateTime);
    POLE(1, Informacja, TPoleString, .rozmiar = 1024);
    POLE(2, CzyInformacjaNaPapierze, TPoleBoolean);
};
