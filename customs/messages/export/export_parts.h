// What export messages tell of a consignment as a whole: parties, transport, places, terms, seals.
// The names are those of the messages' schemas and common words, so they have a namespace of their own.
#pragma once

#include "base/model/lists/lists.h"

namespace Wywoz {

// ---- Parties

class TZglaszajacyPrzedstawiciel : public TObiekt {
    // Does not derive from TPodmiotIE529 although it has the same kinds of fields, and the numbers
    // differ: Regon is 7 here and 1 there. Code that works by number cannot treat the two alike.
    KLASA(TZglaszajacyPrzedstawiciel, TObiekt);
    // With .atrybut the field stays an XML attribute even when the object is written in the row
    // layout, tzxWierszowy. A field added without it would not be covered by that promise.
    POLE(0, Miejscowosc, TPoleString, .rozmiar = 35, .atrybut = true);
    POLE(1, KodPocztowy, TPoleString, .rozmiar = 9, .atrybut = true);
    POLE(2, Kraj, TPoleString, .rozmiar = 2, .atrybut = true);
    POLE(3, UlicaNumer, TPoleString, .rozmiar = 35, .atrybut = true);
    POLE(4, Nazwa, TPoleString, .rozmiar = 35, .atrybut = true);
    POLE(5, TIN, TPoleString, .rozmiar = 17, .atrybut = true);
    POLE(6, DataWpisu, TPoleDateTime, .atrybut = true);
    POLE(7, Regon, TPoleString, .rozmiar = 14, .atrybut = true);
    POLE(8, Przedstawicielstwo, TPoleString, .rozmiar = 1, .atrybut = true);
    POLE(9, Wskaznik, TPoleString, .rozmiar = 5, .atrybut = true);
    POLE(10, NrWpisu, TPoleString, .rozmiar = 35, .atrybut = true);
    POLE(11, EORI, TPoleString, .rozmiar = 17, .atrybut = true);
    POLE(12, EmailPodmiotu, TPoleString, .rozmiar = 70, .atrybut = true);

    // These two are the form defaults of XML Schema: local elements belong to the target
    // namespace, local attributes carry no prefix. A reader can thus look for plain Nazwa.
    TFormDefaultXML ElemFormDefaultXML() const override { return fdxQualified; }
    TFormDefaultXML AttrFormDefaultXML() const override { return fdxUnqualified; }
};

// The common part of sender and recipient. It takes the numbers 0 to 7, so a field added here
// would collide with number 8 in TNadawca.
class TPodmiotIE529 : public TObiekt {
    KLASA(TPodmiotIE529, TObiekt);
    POLE(0, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(1, Regon, TPoleString, .rozmiar = 14);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Kraj, TPoleString, .rozmiar = 2);
    POLE(4, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(5, Nazwa, TPoleString, .rozmiar = 35);
    POLE(6, TIN, TPoleString, .rozmiar = 17);
    POLE(7, EORI, TPoleString, .rozmiar = 17);
};

class TNadawca : public TPodmiotIE529 {
    KLASA(TNadawca, TPodmiotIE529);
    // Goes on where the base class stops. TOdbiorca has no such field, so code written for the
    // base cannot ask for an e-mail address.
    POLE(8, EmailPodmiotu, TPoleString, .rozmiar = 70);
};

// Adds no field, but as a type of its own it cannot be mistaken for a TNadawca.
class TOdbiorca : public TPodmiotIE529 {
    KLASA(TOdbiorca, TPodmiotIE529);
};

// Only a name and an address, without the identifiers TIN, EORI and Regon. Leaving out Regon also
// shifts the numbers: KodPocztowy is 1 here and 2 in TPodmiotIE529.
class TOdbiorcaKarty3 : public TObiekt {
    KLASA(TOdbiorcaKarty3, TObiekt);
    POLE(0, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(1, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(2, Kraj, TPoleString, .rozmiar = 2);
    POLE(3, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(4, Nazwa, TPoleString, .rozmiar = 35);
};

// UC sits between the address fields, so from KodPocztowy on the numbers are one higher than in
// TOdbiorcaKarty3.
class TUCKontrolny : public TObiekt {
    KLASA(TUCKontrolny, TObiekt);
    POLE(0, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(1, UC, TPoleString, .rozmiar = 8);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Kraj, TPoleString, .rozmiar = 2);
    POLE(4, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(5, Nazwa, TPoleString, .rozmiar = 35);
};

// ---- Transport and places

class TMiejsceSkladowania : public TObiekt {
    // Miejsce and Opis have the same lengths as in TLokalizacja, but Opis is number 1 here and 2
    // there, where UC comes between them.
    KLASA(TMiejsceSkladowania, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 17, .atrybut = true);
    POLE(1, Opis, TPoleString, .rozmiar = 35, .atrybut = true);

    // The same pair of form defaults as in TZglaszajacyPrzedstawiciel, the other class here whose
    // fields are all marked .atrybut.
    TFormDefaultXML ElemFormDefaultXML() const override { return fdxQualified; }
    TFormDefaultXML AttrFormDefaultXML() const override { return fdxUnqualified; }
};

class TTransportWewnetrzny : public TObiekt {
    KLASA(TTransportWewnetrzny, TObiekt);
    POLE(0, Rodzaj, TPoleString, .rozmiar = 2);
    // ZnakiGr has the same length, 27, so a finding can be compared with it directly. ZnakiGrK is
    // a text of up to 100 characters and may not fit in either.
    POLE(1, Znaki, TPoleString, .rozmiar = 27);
    POLE(2, ZnakiGrK, TPoleString, .rozmiar = 100);
    POLE(3, ZnakiGr, TPoleString, .rozmiar = 27);
};

class TTransportNaGranicy : public TObiekt {
    KLASA(TTransportNaGranicy, TObiekt);
    POLE(0, Rodzaj, TPoleString, .rozmiar = 2);
    // Longer than the Znaki of TTransportWewnetrzny, 31 against 27: a copy in that direction can
    // be too long.
    POLE(1, Znaki, TPoleString, .rozmiar = 31);
    POLE(2, Kraj, TPoleString, .rozmiar = 2);
};

class TLokalizacja : public TObiekt {
    KLASA(TLokalizacja, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 17);
    POLE(1, UC, TPoleString, .rozmiar = 8);
    POLE(2, Opis, TPoleString, .rozmiar = 35);
};

// One country of the route. The route itself is the order of the elements in TListaTrasa, so
// sorting that list would change its meaning.
class TTrasa : public TObiekt {
    KLASA(TTrasa, TObiekt);
    POLE(0, Kraj, TPoleString, .rozmiar = 2);
};

class TListaTrasa : public TListaTyp<TTrasa> {
    LISTA(TListaTrasa);
};

// Miejsce takes 35 characters here, but 17 in TLokalizacja and TMiejsceSkladowania, where it is
// Opis that has 35.
class TSkladCelny : public TObiekt {
    KLASA(TSkladCelny, TObiekt);
    POLE(0, Typ, TPoleString, .rozmiar = 1);
    POLE(1, Miejsce, TPoleString, .rozmiar = 35);
    POLE(2, Kraj, TPoleString, .rozmiar = 2);
};

// ---- Terms and payment

class TWarunkiDostawy : public TObiekt {
    // The place can be given as text in Miejsce and as a one-character code in MiejsceKod; nothing
    // in the class keeps the two in step.
    KLASA(TWarunkiDostawy, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 3);
    POLE(1, Miejsce, TPoleString, .rozmiar = 35);
    POLE(2, MiejsceKod, TPoleString, .rozmiar = 1);
};

// Wartosc is a bare number whose currency is in Waluta. Kurs is only stored beside them and no
// conversion takes place here.
class TTransakcja : public TObiekt {
    KLASA(TTransakcja, TObiekt);
    POLE(0, Waluta, TPoleString, .rozmiar = 3);
    POLE(1, Wartosc, TPoleDouble);
    POLE(2, Rodzaj, TPoleString, .rozmiar = 2);
    POLE(3, Kurs, TPoleDouble);
};

// A class for a single number, so that TListaPlatnoscOdroczona can hold several of them as
// objects.
class TPlatnoscOdroczona : public TObiekt {
    KLASA(TPlatnoscOdroczona, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 17);
};

class TListaPlatnoscOdroczona : public TListaTyp<TPlatnoscOdroczona> {
    LISTA(TListaPlatnoscOdroczona);
};

// ---- Control and signing

// A remark of the office at the border.
class TGrK : public TObiekt {
    KLASA(TGrK, TObiekt);
    POLE(0, Tekst, TPoleString, .rozmiar = 100);
};

class TListaGrK : public TListaTyp<TGrK> {
    LISTA(TListaGrK);
};

// Termin is a date with a time of day. The border office's counterpart, TWynikKontroliGr, has no
// such field.
class TWynikKontroli : public TObiekt {
    KLASA(TWynikKontroli, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 2);
    POLE(1, Termin, TPoleDateTime);
};

class TZamkniecie : public TObiekt {
    KLASA(TZamkniecie, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 20);
};

class TListaZamkniecie : public TListaTyp<TZamkniecie> {
    LISTA(TListaZamkniecie);
};

class TZamknieciaCelne : public TObiekt {
    KLASA(TZamknieciaCelne, TObiekt);
    // A field of its own, not the length of the list below. Whoever adds or removes a seal has to
    // set it too.
    POLE(0, Liczba, TPoleInteger);
    PODOBIEKT(1, Zamkniecie, TListaZamkniecie);
};

// Data may carry a time of day, while DataWyprowadzenia of the exit result is a pure date; compare
// only the day part of the two.
class TIE529MiejsceData : public TObiekt {
    KLASA(TIE529MiejsceData, TObiekt);
    POLE(0, Telefon, TPoleString, .rozmiar = 15);
    POLE(1, Miejsce, TPoleString, .rozmiar = 35);
    POLE(2, NazwiskoImie, TPoleString, .rozmiar = 35);
    POLE(3, Stanowisko, TPoleString, .rozmiar = 35);
    POLE(4, Data, TPoleDateTime);
};

}  // namespace Wywoz
