#include "customs/messages/transit/enquiry.h"
#include "customs/messages/transit/headers.h"

KLASA_DEF(TIE141);
KLASA_DEF(TIE141PoszukiwanieTranzytu);
KLASA_DEF(TIE141GlownyZobowiazany);
KLASA_DEF(TIE141GlownyZobowiazanyPrzedstawiciel);
KLASA_DEF(TIE141UC);
KLASA_DEF(TIE141RzeczywistyOdbiorca);
KLASA_DEF(TIE141Poszukiwanie);
