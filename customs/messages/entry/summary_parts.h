// The parties, goods and documents of an entry summary declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/entry/common_parts.h"

// Named here for the TransportNaGranicy sub-object of TIE315Towar, its one use in this header.
class TListaICS_ECSTransportNaGranicyTow;

// This and the other party classes below add no fields to TOsobaICS_ECS and differ only in type,
// so a change to that base reaches all of them.
class TIE315Nadawca : public TOsobaICS_ECS {
    KLASA(TIE315Nadawca, TOsobaICS_ECS);
};

class TIE315Odbiorca : public TOsobaICS_ECS {
    KLASA(TIE315Odbiorca, TOsobaICS_ECS);
};

// Holds several recipients, whereas a single goods item has just one TIE315Odbiorca.
class TListaIE315Odbiorcy : public TListaTyp<TIE315Odbiorca> {
    LISTA(TListaIE315Odbiorcy);
};

class TIE315Skladajacy : public TOsobaICS_ECS {
    KLASA(TIE315Skladajacy, TOsobaICS_ECS);
};

class TIE315PrzedstawicielPodmiotu : public TOsobaICS_ECS {
    KLASA(TIE315PrzedstawicielPodmiotu, TOsobaICS_ECS);
};

class TIE315PodmiotWprowadzajacy : public TOsobaICS_ECS {
    KLASA(TIE315PodmiotWprowadzajacy, TOsobaICS_ECS);
};

class TIE315OsobaKontaktowa : public TOsobaICS_ECS {
    KLASA(TIE315OsobaKontaktowa, TOsobaICS_ECS);
};

class TIE315Trasa : public TObiekt {
    KLASA(TIE315Trasa, TObiekt);
    POLE(0, Kraj, TPoleString, .rozmiar = 2, .etykieta = u"Kraj");

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TListaIE315Trasa : public TListaTyp<TIE315Trasa> {
    LISTA(TListaIE315Trasa);
};

class TIE315Kontener : public TObiekt {
    KLASA(TIE315Kontener, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 17, .etykieta = u"Numer kontenera");
    // Kept with the container in the program but left out of the XML message.
    POLE(1, NrWagonu, TPoleString, .pomijaneWXML = true);
};

class TListaIE315Kontener : public TListaTyp<TIE315Kontener> {
    LISTA(TListaIE315Kontener);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

// Rodzaj decides which count may be filled in: neither for goods in bulk, LiczbaSztuk for unpacked
// goods, LiczbaOpakowan for other kinds. A new rule for a kind has to be considered in both
// methods, as each branches on Rodzaj separately.
class TIE315Opakowanie : public TObiekt {
    KLASA(TIE315Opakowanie, TObiekt);
    // An entered 0 is a valid answer and differs from an empty field, which DokumentPoprawny
    // reports for ordinary packages.
    POLE(0, LiczbaOpakowan, TPoleInteger, .etykieta = u"Liczba opakowań");
    POLE(1, Rodzaj, TPoleString, .rozmiar = 2, .etykieta = u"Rodzaj");
    // May stay empty for bulk and unpacked goods; for other kinds the enclosing message decides
    // whether it is required.
    POLE(2, Znaki, TPoleString, .rozmiar = 140, .etykieta = u"Znaki");
    POLE(3, LiczbaSztuk, TPoleInteger, .etykieta = u"Liczba sztuk");

    int DajLiczbeOpakowan() const;  // pieces for unpacked goods, 1 for goods in bulk
    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // errors are always shown
};

class TListaIE315Opakowanie : public TListaTyp<TIE315Opakowanie> {
    LISTA(TListaIE315Opakowanie);

    // Adds up DajLiczbeOpakowan of the entries, so unpacked goods count by pieces and each bulk
    // entry counts as 1.
    int SumaOpakowan() const;

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TIE315DokumentWymagany : public TObiekt {
    KLASA(TIE315DokumentWymagany, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 35, .etykieta = u"Nr");
    POLE(1, Kod, TPoleString, .rozmiar = 4, .etykieta = u"Kod");
};

class TListaIE315DokumentWymagany : public TListaTyp<TIE315DokumentWymagany> {
    LISTA(TListaIE315DokumentWymagany);
};

class TIE315InformacjaDodatkowa : public TObiekt {
    KLASA(TIE315InformacjaDodatkowa, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 5, .etykieta = u"Kod");
};

class TListaIE315InformacjaDodatkowa : public TListaTyp<TIE315InformacjaDodatkowa> {
    LISTA(TListaIE315InformacjaDodatkowa);
};

class TIE315KolejnyUrzadWprowadzenia : public TObiekt {
    KLASA(TIE315KolejnyUrzadWprowadzenia, TObiekt);
    POLE(0, UC, TPoleString, .rozmiar = 8, .etykieta = u"UC wprowadzenia");
};

class TListaIE315KolejnyUrzadWprowadzenia : public TListaTyp<TIE315KolejnyUrzadWprowadzenia> {
    LISTA(TListaIE315KolejnyUrzadWprowadzenia);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TIE315Zamkniecie : public TObiekt {
    KLASA(TIE315Zamkniecie, TObiekt);
    POLE(0, Nr, TPoleWideString, .rozmiar = 20, .etykieta = u"Numer");

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TListaIE315Zamkniecie : public TListaTyp<TIE315Zamkniecie> {
    LISTA(TListaIE315Zamkniecie);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TIE315MiejsceData : public TObiekt {
    KLASA(TIE315MiejsceData, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 35, .etykieta = u"Miejsce");
    POLE(1, Data, TPoleDateTime, .etykieta = u"Data");

    QString NazwaEdycjiPolaNr(int nrPola) const override;

    // Needed beside the title above, because the XML name "MiejsceData" and the name shown for
    // editing are different texts for the same object.
    QString AliasXMLPolaNr(int nrPola) const override;
};

// One goods item with its parties, packages and documents. The numbers 0 to 16 are used here and
// TQVIE315Towar continues from 17, so a field added after 16 would collide with that class unless
// its fields are renumbered too.
class TIE315Towar : public TObiekt {
    KLASA(TIE315Towar, TObiekt);
    // TQVListaIE315Towar looks items up by this number in JestTowarONumerze.
    POLE(0, Nr, TPoleWord, .etykieta = u"Nr pozycji towarowej");
    POLE(1, CRN, TPoleWideString, .rozmiar = 70, .etykieta = u"CRN");
    POLE(2, OplatyTransportoweMP, TPoleString, .rozmiar = 1, .etykieta = u"Kod metody płatności opłat transp.");
    // DostosujDaneDlaICS reaches this field and MiejsceZaladunku by name in a template that also
    // handles the declaration, so both classes must keep the same two names.
    POLE(3, MiejsceWyladunku, TPoleString, .rozmiar = 35, .etykieta = u"Miejsce wyładunku");
    POLE(4, MasaBrutto, TPoleDouble, .etykieta = u"Masa brutto");
    POLE(5, TowarNiebezpieczny, TPoleString, .rozmiar = 4);
    POLE(6, MiejsceZaladunku, TPoleString, .rozmiar = 35, .etykieta = u"Miejsce załadunku");
    // The size 280 is the one source of the limit: ZaDlugiOpisTowaru and PrzytnijOpis both read it
    // from this field, so changing it here changes the test and the trimming together.
    POLE(7, OpisTowaru, TPoleString, .rozmiar = 280, .etykieta = u"Opis towaru");
    POLE(8, KodTowarowy, TPoleString, .rozmiar = 12, .etykieta = u"Kod towarowy");
    PODOBIEKT(9, Nadawca, TIE315Nadawca);
    PODOBIEKT(10, Odbiorca, TIE315Odbiorca);
    PODOBIEKT(11, OsobaKontaktowa, TIE315OsobaKontaktowa);
    PODOBIEKT(12, TransportNaGranicy, TListaICS_ECSTransportNaGranicyTow);
    PODOBIEKT(13, Kontener, TListaIE315Kontener);
    // A list in spite of its singular name, like the containers, documents and additional
    // information around it; its SumaOpakowan gives the package total of the item.
    PODOBIEKT(14, Opakowanie, TListaIE315Opakowanie);
    PODOBIEKT(15, DokumentWymagany, TListaIE315DokumentWymagany);
    PODOBIEKT(16, InformacjaDodatkowa, TListaIE315InformacjaDodatkowa);

    // The description is measured as it will stand in XML, where "&" takes five characters.
    bool ZaDlugiOpisTowaru() const;
    // Changes no item: it returns a shortened copy, which the caller has to store. Lines are
    // joined before measuring, so a text that already fits can still come back altered.
    static QString PrzytnijOpis(const QString& opis);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

// Base of TQVListaIE315Towar, which holds the items with status fields, so the mass total serves
// both lists.
class TListaIE315Towar : public TListaTyp<TIE315Towar> {
    LISTA(TListaIE315Towar);

    double DajSumeMasBruttoTow() const;
};
