// IE347, the notice that goods have arrived, and the request to send it.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/entry/common_parts.h"

// The declaration is enough for this header; goods_arrival.cpp includes the full definition for
// the class definition of TDaneZawPrzybPlug.
class TOpcjeEksportuCeliny;

// Adds nothing to the common party, but the notice demands a TIN from this one.
class TIE347PodmiotWprowadzajacy : public TOsobaICS_ECS {
    KLASA(TIE347PodmiotWprowadzajacy, TOsobaICS_ECS);
};

// Despite its name it holds the carrier, Przewoznik, in the notice. Its TIN may stay empty.
class TIE347PrzedstawicielPodmiotu : public TOsobaICS_ECS {
    KLASA(TIE347PrzedstawicielPodmiotu, TOsobaICS_ECS);
};

// The lowest of the three levels on which Wprowadzenie may stand.
class TIE347Szczegoly : public TObiekt {
    KLASA(TIE347Szczegoly, TObiekt);
    POLE(0, NrTowar, TPoleInteger, .etykieta = u"Numer pozycji towaru");
    // The checks ask GetMaWartosc whether this is filled, so an unfilled field is told apart from
    // a value, here and on the two higher levels.
    POLE(1, Wprowadzenie, TPoleByte);
};

class TListaIE347Szczegoly : public TListaTyp<TIE347Szczegoly> {
    LISTA(TListaIE347Szczegoly);
};

// Details make sense only under an element with an MRN or a country code; otherwise the check
// reports them.
class TIE347DaneCelne : public TObiekt {
    KLASA(TIE347DaneCelne, TObiekt);
    PODOBIEKT(0, Szczegoly, TListaIE347Szczegoly);
    POLE(1, MRN, TPoleString, .rozmiar = 18, .etykieta = u"Numer MRN");
    // May stay empty when characters 3 and 4 of the MRN match the country of the office in
    // UCFWprowadzenia.
    POLE(2, KodKrajuDeklaracji, TPoleString, .rozmiar = 2, .etykieta = u"Kraj UC wprowadzenia");
    POLE(3, Wprowadzenie, TPoleByte);
};

class TListaIE347DaneCelne : public TListaTyp<TIE347DaneCelne> {
    LISTA(TListaIE347DaneCelne);
};

// Kod and Nr must be filled together or both left empty.
class TIE347DokumentPrzewozowy : public TObiekt {
    KLASA(TIE347DokumentPrzewozowy, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 4, .etykieta = u"Kod");
    POLE(1, Nr, TPoleWideString, .rozmiar = 35, .etykieta = u"Numer");

    QString AliasXMLPolaNr(int nrPola) const override;
};

class TIE347PrzedstawienieTowaru : public TObiekt {
    KLASA(TIE347PrzedstawienieTowaru, TObiekt);
    PODOBIEKT(0, DokumentPrzewozowy, TIE347DokumentPrzewozowy);
    PODOBIEKT(1, DaneCelne, TListaIE347DaneCelne);
    // Set by DokumentPoprawny to the position in the list, from 1; a number entered by hand is
    // lost.
    POLE(2, Nr, TPoleInteger, .etykieta = u"Numer");
    // The top level: when it is filled, the field must be empty in the customs data and details
    // below.
    POLE(3, Wprowadzenie, TPoleByte);
};

class TListaIE347PrzedstawienieTowaru : public TListaTyp<TIE347PrzedstawienieTowaru> {
    LISTA(TListaIE347PrzedstawienieTowaru);
};

// The first character of Rodzaj governs the rest: whether Znaki is required, what form it has and
// whether each customs data element needs an MRN.
class TIE347TransportNaGranicy : public TObiekt {
    KLASA(TIE347TransportNaGranicy, TObiekt);
    POLE(0, Rodzaj, TPoleString, .rozmiar = 2);
    POLE(1, Znaki, TPoleString, .rozmiar = 27);
};

class TIE347ZawiadomienieOPrzybyciu : public TObiekt {
    KLASA(TIE347ZawiadomienieOPrzybyciu, TObiekt);
    POLE(0, UCFPWprowadzenia, TPoleString, .rozmiar = 8);
    // Its first two characters serve as the country against which the MRNs are compared.
    POLE(1, UCFWprowadzenia, TPoleString, .rozmiar = 8, .etykieta = u"faktyczny UC wprowadzenia");
    POLE(2, LiczbaPozycji, TPoleInteger, .etykieta = u"Liczba pozycji");
    POLE(3, LiczbaOpakowan, TPoleInteger, .etykieta = u"Liczba opakowań");
    POLE(4, MasaBrutto, TPoleDouble, .etykieta = u"Masa brutto");
    POLE(5, KodKrajuDeklaracji, TPoleString, .rozmiar = 2, .etykieta = u"Kraj UC wprowadzenia");
    POLE(6, DataPrzybycia, TPoleDateTime, .etykieta = u"Data przybycia");
    // Must have both day and time. It is also the date for which the dictionary is asked whether
    // the rule on Wprowadzenie values applies.
    POLE(7, DataPrzedstawienia, TPoleDateTime, .etykieta = u"Data przedstawienia");
    PODOBIEKT(8, PodmiotWprowadzajacy, TIE347PodmiotWprowadzajacy);
    PODOBIEKT(9, Przewoznik, TIE347PrzedstawicielPodmiotu);
    PODOBIEKT(10, TransportNaGranicy, TIE347TransportNaGranicy);
    PODOBIEKT(11, PrzedstawienieTowaru, TListaIE347PrzedstawienieTowaru);
    POLE(12, MRZ, TPoleString, .rozmiar = 18);

    QString AliasXMLPolaNr(int nrPola) const override;
};

// Numbers start at 1 because the base class holds field 0.
class TIE347 : public TKomICS_ECS_SEAP {
    KLASA(TIE347, TKomICS_ECS_SEAP);
    POLE(1, PlacowkaPodmiotu, TPoleString, .rozmiar = 2);
    POLE(2, NrWlasny, TPoleString, .rozmiar = 22, .etykieta = u"Numer własny");
    POLE(3, EmailPodmiotu, TPoleString, .rozmiar = 70, .etykieta = u"Adres e-mail");
    POLE(4, EmailPodmiotuWprowadzajacego, TPoleString, .rozmiar = 70, .etykieta = u"Adres e-mail wprowadzającego");
    POLE(5, xmlns, TPoleString, .rozmiar = 255);
    PODOBIEKT(6, ZawiadomienieOPrzybyciu, TIE347ZawiadomienieOPrzybyciu);

    void NadajNrWlasny();
    // Also numbers the presentations anew. With pokazInfo it offers to clear Wprowadzenie where it stands on two
    // levels.
    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);
};

// Bundles one notice with its export options and a text for an error.
class TDaneZawPrzybPlug : public TObiekt {
    KLASA(TDaneZawPrzybPlug, TObiekt);
    PODOBIEKT(0, ZawPrzyb, TIE347);
    POLE(1, Blad, TPoleString);
    PODOBIEKT(2, OpcjeEksportu, TOpcjeEksportuCeliny);
    POLE(3, ProcAwar, TPoleBoolean);
};
