// What the settings of a connection mean for FreeTDS and for the server.
#pragma once

#include "db/driver/provider.h"

QString LancuchFreeTDS(const TUstawieniaPolaczenia& ustawienia);  // holds the password: never for a log or a message
int SekundyNaPolaczenie(const TUstawieniaPolaczenia& ustawienia);
int SekundyNaOdpowiedz(const TUstawieniaPolaczenia& ustawienia);
QString TekstUstawienSesji(const TUstawieniaPolaczenia& ustawienia);
