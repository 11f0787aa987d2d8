#include "customs/messages/export/exit_arrival.h"

KLASA_DEF(TIE507);
KLASA_DEF(TIE507ZawiadomienieOPrzybyciu);
KLASA_DEF(TIE507Towar);
LISTA_DEF(TListaIE507Towar);
KLASA_DEF(TIE507InformacjaDodatkowa);
LISTA_DEF(TIE507ListaInformacjiDodatkowych);
KLASA_DEF(TIE507Przedstawiajacy);
KLASA_DEF(TIE507Opakowanie);
LISTA_DEF(TListaIE507Opakowanie);
KLASA_DEF(TIE507Lokalizacja);
KLASA_DEF(TIE507MiejsceSkladowania);
KLASA_DEF(TIE507MiejsceData);
