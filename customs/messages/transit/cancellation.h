// IE14, the request to cancel a transit declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/transit/headers.h"

class TIE14GlownyZobowiazany;
class TIE14Przedstawiciel;
class TIE14UC;
class TIE14WniosekOUniewaznienie;

class TIE14 : public TObiekt {
    KLASA(TIE14, TObiekt);
    POLE(0, xmlns, TPoleString);
    POLE(1, typyxmlns, TPoleString, .xml = u"xmlns:typy");
    POLE(2, EmailPodmiotu, TPoleString, .rozmiar = 70);
    PODOBIEKT(3, Naglowek, TNaglowekMrnKanalZwrotny);
    PODOBIEKT(4, WniosekOUniewaznienie, TIE14WniosekOUniewaznienie);
    POLE(5, DoPUESC, TPoleBoolean, .pomijaneWXML = true);

    void DajListeBledow(TStringList& listaBledow);                        // appends
    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
    void UstawDaneNCTS1LUB2() { UstawFormeNCTS(*this, DoPUESC(), u"IE14w2r0.xsd", u"/schematy/NCTS2/IE014/2013/10/"); }
    void PrzepiszDaneNCTS2DoNCTS() { PrzepiszNaglowekNCTSDoTresci(*this); }
    QString DajNrMRN() const { return DajMRNKomunikatuNCTS(*this); }

    void WczytajXMLCalosc(TOdczytywaczXML& odczytywacz) override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    QString AliasXMLPolaNr(int nrPola) const override;
    bool MoznaCzytacDaneTypu(QStringView nazwaTypu) const override;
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
    PODOBIEKT(7, Przedstawiciel, TIE14Przedstawiciel);

    // The representative carries the prefix "typy:" only in a message for PUESC; reading takes both names.
    QString AliasXMLPolaNr(int nrPola) const override;
    int NrPolaOAliasieXML(QAnyStringView nazwa) const override;
};

class TIE14Przedstawiciel : public TObiekt {
    KLASA(TIE14Przedstawiciel, TObiekt);
    POLE(0, TIN, TPoleString);
};
