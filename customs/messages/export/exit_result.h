// IE599, the result of an export case: the goods of an MRN have left the customs territory on a day.
// It is only received. TVizovoWysylkaSAD::WpiszZeStatusuLubPlikuDo loads it from its transmission.
#pragma once

#include "customs/messages/export/export_goods.h"

namespace Wywoz {

// Not a variant of TWynikKontroli in export_parts.h: StanZamkniec takes number 0 here, so Kod is
// 1, while Kod is 0 there. TPotwierdzenieWywozu holds one of each, at 46 and 43.
class TWynikKontroliGr : public TObiekt {
    KLASA(TWynikKontroliGr, TObiekt);
    POLE(0, StanZamkniec, TPoleByte);
    POLE(1, Kod, TPoleString, .rozmiar = 2);
};

// Fields that end in Gr or GrK hold what the office at the border has found.
class TPotwierdzenieWywozu : public TObiekt {
    // POLE and PODOBIEKT share one row of numbers, 0 to 48 without a gap. Callers ask for a field
    // through a constant such as nrDataWyprowadzenia, so a new member needs a number that is still
    // free.
    KLASA(TPotwierdzenieWywozu, TObiekt);
    // Kept as text, like DataPrzyjecia, so it cannot be compared with a date such as
    // DataWyprowadzenia without parsing it first.
    POLE(0, DataZwolnienia, TPoleString, .rozmiar = 22);
    POLE(1, KrajPrzeznaczenia, TPoleString, .rozmiar = 2);
    POLE(2, CRN, TPoleString, .rozmiar = 70);
    POLE(3, SpecyficzneOkolicznosci, TPoleString, .rozmiar = 1);
    POLE(4, LiczbaPozycjiGr, TPoleSmallint);
    POLE(5, Kontenery, TPoleByte);
    POLE(6, UCWyprowadzeniaGr, TPoleString, .rozmiar = 8);
    POLE(7, LiczbaOpakowan, TPoleInteger);
    POLE(8, LiczbaOpakowanGr, TPoleInteger);
    POLE(9, SumaOplat, TPoleDouble);
    POLE(10, LiczbaPozycji, TPoleSmallint);
    POLE(11, UCWywozu, TPoleString, .rozmiar = 8);
    // The 18 characters are exactly the length of a movement reference number, such as
    // 24PL301010E0000001 in the test.
    POLE(12, MRN, TPoleString, .rozmiar = 18);
    POLE(13, KrajWysylki, TPoleString, .rozmiar = 2);
    POLE(14, Skladowanie, TPoleByte);
    // The GrK variants of mass and counts are text of up to 100 characters, beside the numeric Gr
    // variants. They cannot stand in for each other in a sum.
    POLE(15, MasaBruttoGrK, TPoleString, .rozmiar = 100);
    POLE(16, LiczbaPozycjiGrK, TPoleString, .rozmiar = 100);
    POLE(17, LiczbaOpakowanGrK, TPoleString, .rozmiar = 100);
    POLE(18, MasaBruttoGr, TPoleDouble);
    POLE(19, MasaBrutto, TPoleDouble);
    POLE(20, TowarNiebezpieczny, TPoleString, .rozmiar = 4);
    POLE(21, P1a, TPoleString, .rozmiar = 2);
    POLE(22, P1b, TPoleString, .rozmiar = 1);
    POLE(23, NrWlasny, TPoleString, .rozmiar = 22);
    POLE(24, DataZatrzymania, TPoleDateTime);
    POLE(25, UCWyprowadzenia, TPoleString, .rozmiar = 8);
    POLE(26, DataPrzyjecia, TPoleString, .rozmiar = 22);
    POLE(27, DataWyprowadzenia, TPoleDate);
    PODOBIEKT(28, Nadawca, TNadawca);
    PODOBIEKT(29, Odbiorca, TOdbiorca);
    PODOBIEKT(30, ZglaszajacyPrzedstawiciel, TZglaszajacyPrzedstawiciel);
    PODOBIEKT(31, TransportWewnetrzny, TTransportWewnetrzny);
    PODOBIEKT(32, TransportNaGranicy, TTransportNaGranicy);
    PODOBIEKT(33, Lokalizacja, TLokalizacja);
    PODOBIEKT(34, MiejsceSkladowania, TMiejsceSkladowania);
    PODOBIEKT(35, Trasa, TListaTrasa);
    PODOBIEKT(36, WarunkiDostawy, TWarunkiDostawy);
    PODOBIEKT(37, Transakcja, TTransakcja);
    // The goods items are repeated Towar elements directly below this one, with no element around
    // them.
    PODOBIEKT(38, Towar, TListaTowar);
    PODOBIEKT(39, UCKontrolny, TUCKontrolny);
    PODOBIEKT(40, PlatnoscOdroczona, TListaPlatnoscOdroczona);
    PODOBIEKT(41, SkladCelny, TSkladCelny);
    PODOBIEKT(42, OdbiorcaKarty3, TOdbiorcaKarty3);
    PODOBIEKT(43, WynikKontroli, TWynikKontroli);
    PODOBIEKT(44, ZamknieciaCelne, TZamknieciaCelne);
    PODOBIEKT(45, MiejsceData, TIE529MiejsceData);
    PODOBIEKT(46, WynikKontroliGr, TWynikKontroliGr);
    PODOBIEKT(47, GrK, TListaGrK);
    POLE(48, drukEAD, TPoleByte);
};

}  // namespace Wywoz

using Wywoz::TPotwierdzenieWywozu;
using Wywoz::TWynikKontroliGr;

// The root of the message. It stands in the global namespace, so the using declarations above
// serve callers that name its parts without Wywoz.
class TIE599 : public TObiekt {
    KLASA(TIE599, TObiekt);
    POLE(0, EmailPodmiotu, TPoleString, .rozmiar = 70);
    // A separate field from the NrWlasny of TPotwierdzenieWywozu, which takes 22 characters
    // instead of 2.
    POLE(1, NrWlasny, TPoleString, .rozmiar = 2);
    POLE(2, xmlns, TPoleString, .rozmiar = 43);
    // A colon cannot stand in a C++ name, so .xml gives the name used in the document. The plain
    // xmlns above needs no such help.
    POLE(3, xmlns_n2, TPoleString, .rozmiar = 47, .xml = u"xmlns:n2");
    POLE(4, xmlns_ds, TPoleString, .rozmiar = 34, .xml = u"xmlns:ds");
    PODOBIEKT(5, PotwierdzenieWywozu, TPotwierdzenieWywozu);
    POLE(6, PlacowkaPodmiotu, TPoleString);
};
