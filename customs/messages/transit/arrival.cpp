#include "customs/messages/transit/arrival.h"
#include "customs/messages/transit/headers.h"

KLASA_DEF(TIE07);
KLASA_DEF(TIE07ZawiadomienieOPrzybyciu);
KLASA_DEF(TIE07Zdarzenie);
LISTA_DEF(TIE07ListaZdarzenie);
KLASA_DEF(TIE07Rodzaj);
KLASA_DEF(TIE07UC);
KLASA_DEF(TIE07Lokalizacja);
KLASA_DEF(TIE07PrzedstawiajacyOdbiorca);
KLASA_DEF(TIE07Przedstawiciel);
KLASA_DEF(TIE07MiejsceData);
KLASA_DEF(TIE44Kontener);
LISTA_DEF(TIE44ListaKontener);
KLASA_DEF(TIE07Przeladunek);
KLASA_DEF(TIE07Transport);
KLASA_DEF(TIE07InneZdarzenie);
KLASA_DEF(TIE44Zamkniecie);
LISTA_DEF(TIE44ListaZamkniecie);
KLASA_DEF(TIE44ZamknieciaCelne);
