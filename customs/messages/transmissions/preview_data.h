// What the window that shows a message is given: the contents of its tabs, and their captions.
#pragma once

#include "base/model/objects/object.h"

class TDanePodgladuKomun : public TObiekt {
    KLASA(TDanePodgladuKomun, TObiekt);
    POLE(0, OpisTekst, TPoleString);
    POLE(1, XMLDane, TPoleRawByteString);
    POLE(2, XMLPelny, TPoleRawByteString);
    POLE(3, XMLBledy, TPoleRawByteString);
    POLE(4, HTMLPodlad, TPoleRawByteString);
    POLE(5, NazwaZaklOpisTekst, TPoleString);
    POLE(6, NazwaZaklXMLDane, TPoleString);
    POLE(7, NazwaZaklXMLBledy, TPoleString);
    POLE(8, NazwaZaklXMLPelny, TPoleString);
    POLE(9, NazwaZaklHTMLPodlad, TPoleString);
    POLE(10, TempKat, TPoleString);
    POLE(11, HTTPZInfo, TPoleBoolean);
    POLE(12, ZapytanieoHTTP, TPoleBoolean);
    POLE(13, OdbierzKomZLink, TPoleBoolean);
    POLE(14, WTrakcieOdbierania, TPoleBoolean);
};
