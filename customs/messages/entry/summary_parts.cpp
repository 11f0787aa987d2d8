#include "customs/messages/entry/summary_parts.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TIE315Nadawca);
KLASA_DEF(TIE315Odbiorca);
LISTA_DEF(TListaIE315Odbiorcy);
KLASA_DEF(TIE315Skladajacy);
KLASA_DEF(TIE315PrzedstawicielPodmiotu);
KLASA_DEF(TIE315PodmiotWprowadzajacy);
KLASA_DEF(TIE315OsobaKontaktowa);
KLASA_DEF(TIE315Trasa);
LISTA_DEF(TListaIE315Trasa);
KLASA_DEF(TIE315Kontener);
LISTA_DEF(TListaIE315Kontener);
KLASA_DEF(TIE315Opakowanie);
LISTA_DEF(TListaIE315Opakowanie);
KLASA_DEF(TIE315DokumentWymagany);
LISTA_DEF(TListaIE315DokumentWymagany);
KLASA_DEF(TIE315InformacjaDodatkowa);
LISTA_DEF(TListaIE315InformacjaDodatkowa);
KLASA_DEF(TIE315KolejnyUrzadWprowadzenia);
LISTA_DEF(TListaIE315KolejnyUrzadWprowadzenia);
KLASA_DEF(TIE315Zamkniecie);
LISTA_DEF(TListaIE315Zamkniecie);
KLASA_DEF(TIE315MiejsceData);
KLASA_DEF(TIE315Towar);
LISTA_DEF(TListaIE315Towar);
