// What the program asks of the server's own catalogue, known by the exact texts.
#pragma once

#include "db/driver/sqlite/step.h"

std::unique_ptr<TKrokPartii> RozpoznajPytanieOSerwer(TBazaSQLite& baza, TTekstKroku tekst);  // nullptr for another text
