#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/records/customs_offices.h"
#include "customs/declaration/records/errors_and_places.h"

KLASA_DEF(TWPR1);
KLASA_DEF(TWPR1Pozycja);
KLASA_DEF(TWPR1PoleC1);
KLASA_DEF(TWPR1Pole9);
KLASA_DEF(TWPR1Pole53);
KLASA_DEF(TWPR1Pole49);
KLASA_DEF(TWPR1Pole31);
KLASA_DEF(TWPR1Pole44);
KLASA_DEF(TWPR1Skladnik);
LISTA_DEF(TWPR1TListaSkladn47);
KLASA_DEF(TWPR1SwiadRefun);
LISTA_DEF(TWPR1ListaSwiadRefun);
KLASA_DEF(TWPR1DeklUzup);
LISTA_DEF(TWPR1ListaDeklUzup);
KLASA_DEF(TWPR1PoleC49);
KLASA_DEF(TWPR1Zawiadom);
KLASA_DEF(TWPR1ZawiadPole1);
KLASA_DEF(TWPR1ZawiadPole2);
KLASA_DEF(TWPR1ZawiadPole5);
KLASA_DEF(TWPR1ZawiadPole10);
KLASA_DEF(TWPR1ZawiadPole11);
KLASA_DEF(TWPR1ZawiadOpcje);
