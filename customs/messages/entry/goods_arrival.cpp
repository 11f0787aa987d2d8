#include "customs/messages/entry/goods_arrival.h"
#include "customs/messages/channels/export_options.h"

KLASA_DEF(TIE347PodmiotWprowadzajacy);
KLASA_DEF(TIE347PrzedstawicielPodmiotu);
KLASA_DEF(TIE347Szczegoly);
LISTA_DEF(TListaIE347Szczegoly);
KLASA_DEF(TIE347DaneCelne);
LISTA_DEF(TListaIE347DaneCelne);
KLASA_DEF(TIE347DokumentPrzewozowy);
KLASA_DEF(TIE347PrzedstawienieTowaru);
LISTA_DEF(TListaIE347PrzedstawienieTowaru);
KLASA_DEF(TIE347TransportNaGranicy);
KLASA_DEF(TIE347ZawiadomienieOPrzybyciu);
KLASA_DEF(TIE347);
KLASA_DEF(TDaneZawPrzybPlug);
