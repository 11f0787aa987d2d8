#include "customs/messages/transit/unloading.h"
#include "customs/messages/transit/arrival.h"
#include "customs/messages/transit/headers.h"

KLASA_DEF(TIE44);
KLASA_DEF(TIE44OpcjeEdycji);
KLASA_DEF(TIE44UwagiRozladunkowe);
KLASA_DEF(TIE44Towar);
LISTA_DEF(TIE44ListaTowar);
KLASA_DEF(TIE44WK);
LISTA_DEF(TIE44ListaWK);
KLASA_DEF(TIE44UwagiDoRozladunku);
KLASA_DEF(TIE44UC);
KLASA_DEF(TIE44Transport);
KLASA_DEF(TIE44UpowaznionyOdbiorca);
KLASA_DEF(TIE44Przedstawiciel);
KLASA_DEF(TIE44TowarWrazliwy);
LISTA_DEF(TIE44ListaTowarWrazliwy);
KLASA_DEF(TIE44Opakowanie);
LISTA_DEF(TIE44ListaOpakowanie);
KLASA_DEF(TIE44DokumentWymaganyWPT);
LISTA_DEF(TIE44ListaDokumentWymaganyWPT);
