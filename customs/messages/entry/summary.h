// IE315, the entry summary declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/entry/common_parts.h"

class TICS_ECSTransportNaGranDekl;
class TIE315MiejsceData;
class TIE315Nadawca;
class TIE315Odbiorca;
class TIE315OsobaKontaktowa;
class TIE315PodmiotWprowadzajacy;
class TIE315PrzedstawicielPodmiotu;
class TIE315Skladajacy;
class TListaIE315KolejnyUrzadWprowadzenia;
class TListaIE315Towar;
class TListaIE315Trasa;
class TListaIE315Zamkniecie;

class TIE315DeklaracjaPrzywozowa : public TObiekt {
    KLASA(TIE315DeklaracjaPrzywozowa, TObiekt);
    POLE(0, UCWprowadzenia, TPoleString, .rozmiar = 8, .etykieta = u"UC wprowadzenia");
    POLE(1, PrzedstawienieTowaru, TPoleByte, .etykieta = u"Przedstawienie towaru");
    POLE(2, LiczbaPozycji, TPoleInteger, .etykieta = u"Liczba pozycji");
    POLE(3, LiczbaOpakowan, TPoleInteger, .etykieta = u"Liczba opakowań");
    POLE(4, CRN, TPoleWideString, .rozmiar = 70, .etykieta = u"CRN");
    POLE(5, SpecyficzneOkolicznosci, TPoleString, .rozmiar = 1, .etykieta = u"Specyficzne okoliczności");
    POLE(6, OplatyTransportoweMP, TPoleString, .rozmiar = 1, .etykieta = u"Kod metody płatności opłat transp.");
    POLE(7, MiejsceWyladunku, TPoleString, .rozmiar = 35, .etykieta = u"Miejsce wyładunku");
    POLE(8, NrPrzewozowy, TPoleString, .rozmiar = 35, .etykieta = u"Numer przewozowy");
    POLE(9, MasaBrutto, TPoleDouble, .etykieta = u"Masa brutto");
    POLE(10, MiejsceZaladunku, TPoleString, .rozmiar = 35, .etykieta = u"Miejsce załadunku");
    POLE(11, DataPrzybycia, TPoleDateTime, .etykieta = u"Data i godzina przybycia");
    PODOBIEKT(12, Nadawca, TIE315Nadawca);
    PODOBIEKT(13, Odbiorca, TIE315Odbiorca);
    PODOBIEKT(14, Skladajacy, TIE315Skladajacy);
    PODOBIEKT(15, OsobaKontaktowa, TIE315OsobaKontaktowa);
    PODOBIEKT(16, PrzedstawicielPodmiotu, TIE315PrzedstawicielPodmiotu);
    PODOBIEKT(17, PodmiotWprowadzajacy, TIE315PodmiotWprowadzajacy);
    PODOBIEKT(18, TransportNaGranicy, TICS_ECSTransportNaGranDekl);
    PODOBIEKT(19, Trasa, TListaIE315Trasa);
    PODOBIEKT(20, Towary, TListaIE315Towar, .xml = u"Towar");
    PODOBIEKT(21, KolejnyUrzadWprowadzenia, TListaIE315KolejnyUrzadWprowadzenia);
    PODOBIEKT(22, Zamkniecie, TListaIE315Zamkniecie);
    PODOBIEKT(23, MiejsceData, TIE315MiejsceData);
    POLE(24, MRN, TPoleString, .rozmiar = 18, .etykieta = u"Numer MRN");

    QString AliasXMLPolaNr(int nrPola) const override;
    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TIE315 : public TKomICS_ECS_SEAP {
    KLASA(TIE315, TKomICS_ECS_SEAP);
    POLE(1, EmailPrzedstawicielaPodmiotu, TPoleString, .rozmiar = 70, .etykieta = u"Adres e-mail przedstawiciela");
    POLE(2, EmailPodmiotu, TPoleString, .rozmiar = 70, .etykieta = u"Adres e-mail składającego dekl.");
    POLE(3, PlacowkaPodmiotu, TPoleString);
    POLE(4, EmailPodmiotuWprowadzajacego, TPoleString, .rozmiar = 70, .etykieta = u"Adres e-mail wprowadzającego");
    POLE(5, NrWlasny, TPoleString, .rozmiar = 22, .etykieta = u"Numer własny");
    POLE(6, xmlns, TPoleString, .rozmiar = 255);
    PODOBIEKT(7, DeklaracjaPrzywozowa, TIE315DeklaracjaPrzywozowa);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);  // also numbers the goods anew
};
